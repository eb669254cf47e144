// Every task leads to the right place, asks for what its text says, and can be done at all.
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/season_tables.h"
#include "protocol/challenge.h"
#include "tests/offers/task_journey.h"
#include "tests/offers/task_types.h"
#include "tests/server/ask.h"

using Task = ETaskType;
using Challenge = ESeasonChallengeType;

namespace {
// Tasks and season challenges are kept apart because their numbers are separate enumerations and
// their links come from different sources. A row without challenges may leave them out.
struct Destination {
    std::string window;
    std::vector<int> tasks, challenges{};
};
}

// clang-format off
static const Destination places[] = {
    {"tzBarWnd", {Task::Bar, Task::BarLimit, Task::HeroCount}},
    {"tzVipShopWnd", {Task::VipExp}},
    {"tzShopWnd", {Task::Shop}},
    {"tzGoldenTouchWnd", {Task::ExchangeGold, Task::ExchangeTili}},
    {"tzForceWnd", {Task::ForceFight, Task::RoleLevel, Task::ForcePass}},
    {"tzForceEliteWnd", {Task::ForceElite, Task::CostTili, Task::ForceElitePass}},
    {"tzWorldWnd", {Task::WorldFight, Task::WorldDungeon}},
    {"tzWorldBossWnd", {Task::WorldBoss}},
    {"tzPataWnd", {Task::Pata, Task::PataLevel}},
    {"tzBgzWnd", {Task::Bgz}, {Challenge::Bgz}},
    {"tzTrialWnd", {Task::Trial}},
    {"tzTrialBossWnd", {Task::TrialBoss}},
    {"tzArenaWnd", {Task::Arena, Task::ArenaRank}, {Challenge::Arena}},
    {"tzGradeSubjectWnd", {Task::GradeHistoryBest}, {Challenge::GradeRace}},
    {"tzFriendWnd", {Task::FriendGift}},
    {"tzLegionWnd", {Task::LegionJoin}},
    {"tzLegionDonateWnd", {Task::LegionDonate}},
    {"tzLegionDinnerWnd", {Task::LegionDinner}},
    {"tzLegionRollingWnd", {Task::LegionRolling}},
    {"tzLegionBossWnd", {Task::LegionBoss}, {Challenge::LegionBoss}},
    {"tzHeroDetailWnd",
     {Task::FightValue, Task::HeroLevelCount, Task::HeroQualityLevelCount, Task::HeroStarCount,
      Task::HeroEquipQualityCount, Task::EquipLevelCount},
     {Challenge::HeroShared, Challenge::HeroStar, Challenge::HeroFateWeapon, Challenge::HeroFates}},
    {"tzHeroSoulListWnd", {Task::SoulLevel}},
    {"tzTechWnd", {Task::FormationLevel}},
    {"tzMowenSuitWnd", {Task::MowenCount}},
    {"tzTreasureWnd", {Task::TreasureCount}},
    {"tzSeasonGiftWnd", {Task::SeasonBar}, {Challenge::SeasonBar, Challenge::HeroDrawn}},
    {"tzMonopolyForceWnd", {}, {Challenge::Voyage}},
    {"tzHomeLandWildWnd", {Task::HomelandWildEventCount}},
    {"tzHomeLandLevelWnd", {}, {Challenge::Invasion}},
};
// clang-format on

TEST(TaskGoals, EveryGoButtonLeadsToItsPlace) {
    // Follows the link of each kind of task and compares the window on top with the one in the
    // table.
    TaskJourney game;
    for (auto& [window, tasks, challenges] : places) {
        // Kinds that share a link are tried once: the set keeps one copy of it.
        std::set<std::string> links;
        for (int type : tasks) links.insert(getTaskLink(type));
        for (int type : challenges) links.insert(qnSeasonChallengeTypeTable[type].link);
        for (auto& link : links) {
            // Without this, a window left open by the previous link could pass for the new one's.
            game.closeWindows();
            game.follow(link);
            EXPECT_TRUE(game.until([&] { return game.top() == window; }, 3)) << link << " led to " << game.top();
        }
    }
}

TEST(TaskGoals, EveryTaskOfEveryListHasItsPlaceAbove) {
    // Logging in and spending have no button. Tasks of the homeland are handled by the tower's window.
    std::set<int> tasks{Task::Login,
                        Task::CostDiamond,
                        Task::HomelandScore,
                        Task::HomelandBuildCount,
                        Task::HomelandBuildLevel,
                        Task::HomelandHeroHoused,
                        Task::HomelandHeroAtWork};
    std::set<int> challenges;
    for (auto& place : places) {
        tasks.insert(place.tasks.begin(), place.tasks.end());
        challenges.insert(place.challenges.begin(), place.challenges.end());
    }
    // Together with the test above this closes the gap: a kind of task that appears in a list but
    // in neither the table nor the exceptions fails here until it gets a place.
    for (auto [type, n, m] : tasksOfAllLists()) EXPECT_TRUE(tasks.contains(type)) << getTaskDesc(type, n, m);
    for (auto& row : qnSeasonChallengeTaskTable) EXPECT_TRUE(challenges.contains(row.type)) << row.id;
}

TEST(TaskGoals, TheEliteCampaignAsksAsManyLevelsAsItsWordsSay) {
    TestPlayer player;
    // The id holds chapter and stage: 1002 is stage 2 of chapter 1, so 2 are done. 2005 is stage 5
    // of chapter 2, which makes 5 + 5 = 10 and meets the target for two chapters.
    for (auto [passed, reach, state] : {std::tuple{1002, 2, ECommonState::NO}, {2005, 10, ECommonState::YES}}) {
        player[g_GameData::ForceEliteInfo].LevelId = passed;
        TaskInfo task;
        updateTask(player, task, Task::ForceElitePass, 2, 0);  // "Clear 10 stages"
        EXPECT_EQ(std::tuple(task.Reach, task.Target, task.State), std::tuple(reach, 10, state));
    }
}

// Checks the tables against each other: a challenge about a hero's fated weapon can be met only if
// such a weapon exists in the quality asked for.
TEST(TaskGoals, EveryHeroOfAMonthHasWhatHisChallengeAsksFor) {
    for (auto& month : qnSeasonHeroTable) {
        int hero = qnSeasonHeroListTable[month.seasonHero].mainHero, bestWeapon = 0;
        // Keeps the best quality among the weapons fated to this hero. It stays 0 if there is
        // none, which fails any challenge that asks for more.
        for (auto& piece : qnEquipTable)
            if (piece.type == EEquipType::Weapon && std::ranges::count(piece.fateHero, hero))
                bestWeapon = std::max(bestWeapon, piece.quality);
        for (auto& task : qnSeasonChallengeTaskTable)
            if (task.type == Challenge::HeroFateWeapon) {
                ASSERT_GE(bestWeapon, task.targetM) << hero;
            }
        // The challenge about fates needs at least one fate on record for the hero.
        EXPECT_FALSE(getHeroFateRecord(hero).empty()) << hero;
    }
}

// A count of 1 is left out of the words, a higher one is told.
TEST(TaskGoals, WhatIsDoneOnceIsSaidSo) {
    EXPECT_EQ(getTaskDesc(Task::Login, 1), "Log in");
    EXPECT_EQ(getTaskDesc(Task::Login, 5), "Log in on 5 days");
    // Here the 1 is the number of a chapter and not a count, so it has to stay in the text.
    EXPECT_EQ(getTaskDesc(Task::ForcePass, 1), "Clear chapter 1 of the campaign");
}
