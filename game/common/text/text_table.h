#pragma once
#include "engine/std.h"

// Reads a text file in config/. One whose last line has no end was cut off, for example by a broken download.
std::optional<std::string> readConfig(const std::string& name);

// All texts of one language, read from the text modules in its folder (config/language/README.md explains the format).
// They are stored in one block of characters with a flat hash table. Views into it are valid as long as the table.
class TextTable {
public:
    explicit TextTable(const std::string& folder);
    static bool isModule(std::string_view file);  // whether a file such as "hero.txt" is read

    std::optional<std::string_view> find(std::string_view key) const;
    std::vector<std::pair<std::string_view, std::string_view>> entries() const;  // sorted by key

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
