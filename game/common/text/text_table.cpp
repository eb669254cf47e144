/*
 * Loads the text modules of a language into one string and finds texts in it by key. The
 * constructor reads all files first, to size the hash table once from their line count, and then
 * parses them in order. `readModule` appends each key and its text to `letters` and notes their
 * place in a slot, and `find` later follows the same probing through `slotOf`. Nothing changes
 * after construction, which keeps the returned views valid.
 */
#include "game/common/text/text_table.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/text.h"

// The text modules in loading order: if two have the same key, the later one wins.
static constexpr std::string_view modules =
    "layoutTexts chatTemp EErrorCode equip flag formation formationSkill functionUnlock grade guideTalk "
    "headFrame hero heroBuff heroIntro heroSkill heroSkillTag item legionAuthority legionUnlock logTemp mailTemp "
    "money operateClient holiday playerStyle props quality scrollTemp seasonChallengeType stringtable taskType "
    "heroAbility vipShop viptdesc peerage box gem artifact heroAttrLang trialBoss mowenSuit report treasure "
    "monopolyLandType monopoly monopolyEventType mainMap heroCountry worldMapNode directShop mainTalk "
    "barSpecialHero slogan heroBuffTag homeBuild wildEventAward wildVillage homeTech homeForceBoss "
    "wildEventFight homeLight artifactFate teamBuff blessCard blessFavor legionNotice";

static std::string prefixOf(std::string_view module) {
    if (module == "layoutTexts") return "";
    if (module == "stringtable") return "stringTable.";
    if (module == "EErrorCode") return "EErrorCode.";
    return format("language.%s.", module);
}

// Runs after trimming, so "\s" is the way to keep a blank at either end of a text.
static std::string unescape(const std::string& text) {
    if (text.find('\\') == text.npos) return text;
    constexpr const char* SoftHyphen = "\u00AD";
    return replaceAll(replaceAll(replaceAll(text, "\\n", "\n"), "\\s", " "), "\\-", SoftHyphen);
}

std::optional<std::string> readConfig(const std::string& name) {
    auto text = readAsset(name);
    // The mark is one character, but three bytes in UTF-8. Left in, it would become part of the
    // first key.
    if (text && text->starts_with("\uFEFF")) text->erase(0, 3);  // a mark that Excel and Notepad put first
    if (text && !text->ends_with('\n')) warning("%s was cut off, or lacks a line break at its end", name);
    return text;
}

bool TextTable::isModule(std::string_view file) {
    return std::ranges::any_of(split(modules, " "), [&](auto& module) { return file == module + ".txt"; });
}

TextTable::TextTable(const std::string& folder) {
    std::vector<std::string> files;
    std::size_t lines = 0;
    auto nameOf = [&](std::string_view module) { return format("%s/%s.txt", folder, module); };
    const auto names = split(modules, " ");
    for (auto& module : names) {
        // A module that can't be read counts as empty. The extra one is for a last line without a
        // line feed.
        files.push_back(readConfig(nameOf(module)).value_or(""));
        lines += std::count(files.back().begin(), files.back().end(), '\n') + 1;
    }
    // A power of two, because `slotOf` wraps around with a bit mask. The added third guarantees
    // free slots, without which the search for an unknown key would never end. For example, 900
    // lines ask for 1200 slots and get 2048.
    slots.resize(std::bit_ceil(lines + lines / 3));
    for (std::size_t i = 0; i < files.size(); ++i) readModule(nameOf(names[i]), prefixOf(names[i]), files[i]);
    letters.shrink_to_fit();
}

void TextTable::readModule(const std::string& file, const std::string& prefix, std::string_view lines) {
    // Entries from here on belong to this file, so a repeated key is reported only within one
    // module. Replacing a text of an earlier module is silent.
    const auto before = letters.size();
    for (int number = 1; !lines.empty(); ++number) {
        const auto end = std::min(lines.find('\n'), lines.size());
        const auto line = trim(lines.substr(0, end));
        // The last line may lack its line feed, and then `end + 1` would lie beyond the text.
        lines.remove_prefix(std::min(end + 1, lines.size()));
        if (line.empty() || line[0] == '#') continue;

        auto split = line.find(" = ");
        // An empty text, as trimming took the blank behind the equals sign.
        if (split == line.npos && line.ends_with(" =")) split = line.size() - 2;
        if (split == line.npos && !prefix.empty()) {  // only texts of layouts may stand for themselves
            warning("%s:%d: no \" = \" between key and text", file, number);
            continue;
        }
        auto key = unescape(trim(line.substr(0, split)));
        // The first separator counts, so a text may contain " = " itself.
        const auto text = split == line.npos ? key : unescape(trim(line.substr(split + 2)));
        // A key that is already complete stays as it is, which lets a module replace texts of
        // another.
        if (!key.starts_with("language.")) key = prefix + key;

        auto& slot = slots[slotOf(key)];
        if (slot.keySize && slot.at >= before) warning("%s:%d: %s stands further up, too", file, number, key);
        // For a known key this redirects the slot to the new text. The old characters stay in
        // `letters`, unused.
        slot = {std::uint32_t(letters.size()), std::uint32_t(key.size()), std::uint32_t(text.size())};
        letters += key;
        letters += text;
    }
}

// The slot that holds the key, or the free one where it belongs.
std::size_t TextTable::slotOf(std::string_view key) const {
    // Starts at the hash and steps on past other keys, from the last slot back to the first.
    auto at = std::hash<std::string_view>()(key) & (slots.size() - 1);
    while (slots[at].keySize && keyOf(slots[at]) != key) at = (at + 1) & (slots.size() - 1);
    return at;
}

std::optional<std::string_view> TextTable::find(std::string_view key) const {
    // An empty key has an empty text, whereas an unknown key yields nullopt, so that callers can
    // tell them apart.
    if (key.empty()) return "";
    const auto& slot = slots[slotOf(key)];
    return slot.keySize ? std::optional(textOf(slot)) : std::nullopt;
}

std::vector<std::pair<std::string_view, std::string_view>> TextTable::entries() const {
    std::vector<std::pair<std::string_view, std::string_view>> found;
    for (auto& slot : slots)
        if (slot.keySize) found.emplace_back(keyOf(slot), textOf(slot));
    std::sort(found.begin(), found.end());
    return found;
}
