#pragma once
#include "engine/std.h"

// A file of lines in config/. One without an end to its last line was cut off, as by a broken download.
std::optional<std::string> readConfig(const std::string& name);

// All texts of one language, read from the text modules in its folder (config/language/README.md tells their form).
// They stand in one block of characters with a flat hash over it. Views into it live as long as the table.
class TextTable {
public:
    explicit TextTable(const std::string& folder);
    static bool isModule(std::string_view file);  // "hero.txt" is one of those that are read

    std::optional<std::string_view> find(std::string_view key) const;
    std::vector<std::pair<std::string_view, std::string_view>> entries() const;  // by key

private:
    struct Slot {
        std::uint32_t at = 0, keySize = 0, textSize = 0;
    };

    void readModule(const std::string& file, const std::string& prefix, std::string_view lines);
    std::size_t slotOf(std::string_view key) const;
    std::string_view keyOf(const Slot& slot) const { return {letters.data() + slot.at, slot.keySize}; }
    std::string_view textOf(const Slot& slot) const { return {letters.data() + slot.at + slot.keySize, slot.textSize}; }

    std::string letters;
    std::vector<Slot> slots;
};
