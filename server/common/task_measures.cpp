// Measures for tasks that ask how far a player's role, heroes and things have come.
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/force_tables.h"
#include "protocol/challenge.h"
#include "protocol/force.h"
#include "protocol/formation.h"
#include "protocol/hero_soul.h"
#include "protocol/legion.h"
#include "protocol/treasure.h"
#include "server/common/tasks.h"

// A measure reads the player's present state, and updateTask compares the result with the target.
// The start of the task's period plays no part in it.
MEASURE(RoleLevel) { return player.level(); }
MEASURE(FightValue) { return player.read(g_GameData::RoleBaseInfo).FV; }
MEASURE(PeerageId) { return player.read(g_GameData::PeerageInfo).BaseInfo.PeerageId; }
MEASURE(LegionJoin) { return player.read(g_GameData::LegionInfo).LegionId != 0; }

// The chapter before the next level's counts as passed: a next level with fid 4 gives 3. When no
// level is left, the answer is `n`, which is also the target, so the task is fulfilled.
MEASURE(ForcePass) {
    int next = getNextForceLevelId(player.read(g_GameData::ForceInfo).LevelId);
    return next ? qnForceLevelTable[next].fid - 1 : n;
}
// This counts levels, not chapters, so targetOf multiplies `n` by the levels of a chapter.
MEASURE(ForceElitePass) { return qnForceEliteLevelTable[player.read(g_GameData::ForceEliteInfo).LevelId].index; }

// The member pointer chooses which number of the hero is compared. With `n` 3 and `m` 20, heroes
// of level 12, 20 and 35 give 2, one short of the target.
static std::int64_t heroesWith(const Player& player, int HeroBaseInfo::* value, int least) {
    return std::ranges::count_if(player.read(g_GameData::HeroList),
                                 [&](auto& hero) { return hero->HeroBaseInfo.*value >= least; });
}
MEASURE(HeroCount) { return std::ssize(player.read(g_GameData::HeroList)); }
// `n` is the hero's template here. The result is 0 or 1, against a target of 1.
MEASURE(NewHero) { return player.findHero(n) != nullptr; }
// `n` chooses the hero and `m` is the target. A hero that the player lacks has 0 stars.
MEASURE(HeroStar) { return player.findHero(n) ? player.findHero(n)->HeroBaseInfo.Star : 0; }
MEASURE(HeroLevelCount) { return heroesWith(player, &HeroBaseInfo::Level, m); }
MEASURE(HeroQualityLevelCount) { return heroesWith(player, &HeroBaseInfo::QualityLevel, m); }
MEASURE(HeroStarCount) { return heroesWith(player, &HeroBaseInfo::Star, m); }

// Adds up countOf over the pieces that all heroes wear and skips empty places. A condition adds 0
// or 1 for a piece, while GemCount can add several.
static std::int64_t sumOfWorn(const Player& player, const std::function<std::int64_t(const EquipInfo&)>& countOf) {
    std::int64_t sum = 0;
    for (auto& hero : player.read(g_GameData::HeroList))
        for (auto& worn : hero->EquipList)
            if (worn.Equip) sum += countOf(*worn.Equip);
    return sum;
}
MEASURE(HeroEquipQualityCount) {
    return sumOfWorn(player, [=](auto& piece) { return piece.Quality >= m; });
}
MEASURE(FateEquipQualityCount) {
    return sumOfWorn(
        player, [=](auto& piece) { return piece.Quality >= m && !qnEquipTable[piece.TemplateId].fateHero.empty(); });
}
MEASURE(EquipLevelCount) {
    return sumOfWorn(player, [=](auto& piece) { return piece.Level >= m; });
}
MEASURE(GemCount) {
    // The id is checked first, so that an empty hole is not looked up in the table.
    auto fits = [=](const GemHole& hole) { return hole.GemTid > 0 && qnGemTable[hole.GemTid].type >= m; };
    return sumOfWorn(player, [&](auto& piece) { return std::ranges::count_if(piece.GemList, fits); });
}

MEASURE(MowenCount) {
    std::int64_t runes = 0;
    for (auto& hero : player.read(g_GameData::HeroList))
        runes += std::ranges::count_if(hero->MowenList, [](auto& worn) { return worn.Mowen != nullptr; });
    return runes;
}

// Levels are added within a hall, and the best hall counts: halls with souls of 3 and 4, and of
// 10, give 10, not 17.
MEASURE(SoulLevel) {
    int best = 0;
    for (auto& hall : player.read(g_GameData::HeroSoulInfo).HallList) {
        int levels = 0;
        for (auto& soul : hall.HeroList) levels += soul.Level;
        best = std::max(best, levels);
    }
    return best;
}

MEASURE(FormationLevel) {
    int best = 0;
    for (auto& legend : player.read(g_GameData::FormationInfo).FormationList) best = std::max(best, legend.Level);
    return best;
}

// Unlike the soul halls, all halls are added together here.
MEASURE(TreasureCount) {
    std::int64_t awake = 0;
    for (auto& hall : player.read(g_GameData::TreasureInfo).HallList) awake += std::ssize(hall.TreasureList);
    return awake;
}
