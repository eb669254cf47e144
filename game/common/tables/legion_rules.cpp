/*
 * Checks guild names and notices, and prices the daily dice rolls. Faults come back as text
 * numbers, the first one found winning, so the order of the tests decides what the player reads.
 */
#include "game/common/tables/legion_rules.h"

#include "game/common/text/markup.h"

static bool hasBadWords(std::string_view text) { return !isValidText(filter_spec_chars_2(text)); }

int legionNameFault(std::string_view name) {
    if (name.empty()) return 10762;                     // "Enter a name first."
    if (filter_spec_chars(name).removed) return 10753;  // "Only the letters A to Z, digits, spaces and _, please."
    return hasBadWords(name) ? LegionNameHasBadWords : 0;
}

int legionSignFault(std::string_view notice) {
    if (showsNothing(notice)) return 10757;  // "The notice is empty."
    return hasBadWords(notice) ? 10758 : 0;  // "This contains words that aren't allowed."
}

int maxLegionLevel() { return qnLegionLevelTable.size() ? qnLegionLevelTable.records().back().level : 0; }

int freeRolls(int office) {
    auto& free = kLegionBaseTable->rolling.freeNum;
    if (office == ELegionOfficial::Member) return free.member;
    // Any office other than member and adviser gets the leader's number.
    return office == ELegionOfficial::Adviser ? free.adviser : free.leader;
}

int rollPrice(int rolledToday, int office) {
    auto& prices = kLegionBaseTable->rolling.costDiamond;
    // Rolls already made minus free ones is the index of the next price. With 2 free and 3 made it
    // is 1, the second price; past the end, the last price repeats.
    int paid = rolledToday - freeRolls(office);
    return paid < 0 || prices.empty() ? 0 : prices[std::min<std::size_t>(paid, prices.size() - 1)];
}

AwardList rollingAward(int heads) {
    auto& awards = kLegionBaseTable->rolling.rollingAward;
    auto found = std::ranges::find(awards, heads, &LegionRollingAward::headCount);
    return found == awards.end() ? AwardList{} : found->awardList;
}
