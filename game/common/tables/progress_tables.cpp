/*
 * Works out which progress rewards exist and folds lists of them together. The overlord track is
 * walked level by level: the free awards and the bought line go into one list, which is then
 * merged and sorted for display. The same merging template serves plain and locked awards, each
 * with its own test for equality. Table rows are only read, and the results are copies.
 */
#include "game/common/tables/progress_tables.h"

#include "game/common/tables/force_tables.h"
#include "protocol/rank.h"

// A milestone at the maximum itself is kept. Role levels and force each have their own cap, and
// other types have none.
bool RankAwardRow::kept() const {
    if (type == ERankType::RoleLevel) return value <= g_VersionMgr::getMaxRoleLevel();
    return type != ERankType::Force || value <= getVersionMax();
}

// Each award is searched for among the sums so far, so the first occurrence fixes the position and
// later ones only add to it: counts 5 and 3 of one thing become a single 8.
template <class Award>
static std::vector<Award> merged(const std::vector<Award>& awards, auto same) {
    std::vector<Award> sums;
    for (auto& award : awards) {
        auto known = std::ranges::find_if(sums, [&](auto& sum) { return same(sum, award); });
        if (known == sums.end()) sums.push_back(award);
        else known->Count += award.Count;
    }
    return sums;
}

static bool sameThing(const AwardInfo& a, const AwardInfo& b) { return a.Type == b.Type && a.Id == b.Id; }

AwardList mergeAwards(const AwardList& awards) { return merged(awards, sameThing); }

// The row knows only the number of fragments, so the caller names the hero. Working on a copy
// keeps the table row unchanged.
AwardList OverlordLevelRow::boughtLine(int themeHero) const {
    AwardList line = highAward;
    if (heroFrag > 0) line.push_back({EResourceType::HeroFrag, themeHero, heroFrag});
    return line;
}

AwardList getAllHighAwards(const Table<OverlordLevelRow>& track) {
    AwardList all;
    for (auto& level : track) all.insert(all.end(), level.highAward.begin(), level.highAward.end());
    return all;
}

std::vector<LockedAward> getLevelUpAwardList(int from, int to, bool active, int themeHero) {
    std::vector<LockedAward> all;
    for (auto& level : qnOverlordLevelAwardTable) {
        // Both ends count: from 3 to 5 covers three levels, and from above to gives an empty list.
        if (level.level < from || level.level > to) continue;
        for (auto& award : level.lowAward) all.push_back({award, false});
        for (auto& award : level.boughtLine(themeHero)) all.push_back({award, !active});
    }
    // The lock is part of the comparison, as otherwise a free award would absorb the locked one of
    // the same thing and its count would be wrong.
    all = merged(all, [](auto& a, auto& b) { return sameThing(a, b) && a.locked == b.locked; });
    // False sorts before true, which puts free awards first. The negated type puts higher types
    // first, and the stable sort keeps track order within a type.
    std::ranges::stable_sort(all, {}, [](auto& award) { return std::pair(award.locked, -award.Type); });
    return all;
}
