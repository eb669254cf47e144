// When treasures, elite levels and the mirage have something for the player to do.
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/force_tables.h"
#include "game/heroes/treasure/treasure_handler.h"
#include "game/modes/campaign/force_elite_handler.h"
#include "game/modes/mirage/mirage_handler.h"
#include "protocol/force.h"
#include "tests/game.h"

namespace {
// Puts the game's data into chosen states and checks whether the handlers report something to do.
// Each test starts from a role of level 80 that has come as far as campaign chapter 12, and the
// game member runs without a scene of its own. Most tests are tables of cases that replace the
// data they depend on in each round, so no case leans on the one before it.
class ChallengeTest : public testing::Test {
protected:
    // The game member is built before this body runs, so the data is filled in after the start.
    // The data is global and outlives a test, which is why an empty map is read into it first.
    ChallengeTest() {
        g_GameData::own.read(Json::map());
        g_GameData::RoleBaseInfo.edit().Level = 80;
        g_GameData::ForceInfo.edit().LevelId = getMinForceLevelId(12);
        game.run(1);
    }
    Game game{{.start = Start::Empty}};
};
}

TEST_F(ChallengeTest, TreasuresAreWokenAndRaisedWithTheirOwnItem) {
    auto& treasure = qnTreasureTable[1];
    // The limits come from the tables, so the cases lie right at the edge: needed - 1 is too low,
    // needed is enough.
    int cap = qnTreasureQualityTable[treasure.quality].maxLvl, needed = qnTreasureUpgradeTable[2].roleLvl;
    struct Case {
        const char* what;
        int level, copies, roleLevel;  // level 0: asleep
        bool wakes, rises;
    };
    for (auto& [what, level, copies, roleLevel, wakes, rises] : {
             Case{"no copy", 0, 0, 80, false, false},
             {"one wakes it at any role level", 0, 1, 1, true, false},
             {"awake without a copy", 1, 0, 80, false, false},
             {"the role is too low", 1, 9, needed - 1, false, false},
             {"the role is high enough", 1, 9, needed, false, true},
             {"at its highest level", cap, 999, 80, false, false},
         }) {
        SCOPED_TRACE(what);
        g_GameData::RoleBaseInfo.edit().Level = roleLevel;
        g_GameData::ItemList.edit() = {{.Id = treasure.itemId, .Count = copies}};
        g_GameData::TreasureInfo.edit().HallList = {{}, {}};
        // A sleeping treasure is missing from the list; it is not kept there with level 0.
        if (level) g_GameData::TreasureInfo.edit().HallList[1].TreasureList = {{treasure.id, level}};
        EXPECT_EQ(g_Self::kTreasureHandler->isCanActive(treasure), wakes);
        EXPECT_EQ(g_Self::kTreasureHandler->isCanUp(treasure), rises);
        EXPECT_EQ(g_Self::kTreasureHandler->hasRedPoint(), wakes || rises);
        bool first = g_Self::kTreasureHandler->getTreasureListByType(treasure.heroType).front() == &treasure;
        // A treasure that is awake or can be woken comes first in its list; one that is asleep
        // without a copy must not.
        EXPECT_EQ(first, level || wakes);
    }
}

TEST_F(ChallengeTest, TheEliteCampaignWaitsWhereTheCampaignHasOpenedIt) {
    int last = qnForceEliteTable.records().back().id;
    struct Case {
        const char* what;
        int passed, chapter, stamina;
        bool waits;
    };
    // The stamina cases lie side by side: 21 is enough and 20 is not. With the last level of
    // chapter 2 passed, the current chapter is 3, but after the very last one it stays at the last
    // chapter. Chapter 12 is closed even with 999 stamina, because the campaign has only come to
    // its first level.
    for (auto& [what, passed, chapter, stamina, waits] : {
             Case{"nothing passed", 0, 1, 21, true},
             {"too tired", 0, 1, 20, false},
             {"within a chapter", getMinForceEliteLevelId(2), 2, 21, true},
             {"a chapter passed", getMaxForceEliteLevelId(2), 3, 21, true},
             {"the campaign hasn't opened the next one", getMaxForceEliteLevelId(11), 12, 999, false},
             {"all passed", getMaxForceEliteLevelId(last), last, 999, false},
         }) {
        SCOPED_TRACE(what);
        g_GameData::ForceEliteInfo.edit().LevelId = passed;
        g_GameData::MoneyList.edit() = {{.Id = EMoneyType::Tili, .Count = stamina}};
        EXPECT_EQ(g_Self::kForceEliteHandler->getCurForceEliteId(), chapter);
        EXPECT_EQ(g_Self::kForceEliteHandler->hasRedPoint(), waits);
    }
}

TEST_F(ChallengeTest, TheMirageWaitsWithItsAwardsAndOnItsLastDay) {
    constexpr std::int64_t Hour = 3600;
    struct Case {
        const char* what;
        std::int64_t left;
        MirageBaseInfo info;
        bool waits;
    };
    // Layer is the one being played, so Layer 2 means that the award of layer 1 can be had; with
    // Pass set, the current layer counts as done, too. The order of the awards taken doesn't
    // matter, and once all are taken the last day no longer reminds.
    for (auto& [what, left, info, waits] : {
             Case{"just begun", 100 * Hour, {}, false},
             {"the last day", 23 * Hour, {}, true},
             {"over", -Hour, {}, false},
             {"a layer is done", 100 * Hour, {.Layer = 2}, true},
             {"its award is taken", 100 * Hour, {.Layer = 2, .LayerAward = {1}}, false},
             {"passed, the last award waits", 100 * Hour, {.Pass = 1, .Layer = 3, .LayerAward = {1, 2}}, true},
             {"passed, all awards taken", 23 * Hour, {.Pass = 1, .Layer = 3, .LayerAward = {3, 1, 2}}, false},
         }) {
        SCOPED_TRACE(what);
        g_Self::kMirageHandler->haveRedPoint = false;
        g_GameData::MirageBaseInfo.edit() = info;
        // Set after the whole record has been assigned, which would otherwise overwrite it.
        g_GameData::MirageBaseInfo.edit().RestTm = std::int64_t(g_Self::kTimeHandler->getServerTime()) + left;
        EXPECT_EQ(g_Self::kMirageHandler->hasRedPoint(), waits);
    }
    // Assigning a new record also drops the end time, so the layers reached no longer count.
    g_GameData::MirageBaseInfo.edit() = {.Layer = 3};
    EXPECT_FALSE(g_Self::kMirageHandler->hasRedPoint()) << "there is none now";
}

TEST_F(ChallengeTest, EachMirageIsNewOnce) {
    EXPECT_FALSE(g_Self::kMirageHandler->hasMirageNewTag());
    g_GameData::MirageBaseInfo.edit().RestTm = 1000;
    EXPECT_TRUE(g_Self::kMirageHandler->hasMirageNewTag());
    // The end time, written as text, tells one mirage from another. Marking 1000 as read hides the
    // tag for that mirage, also after entering the game again, while 2000 counts as a new one.
    g_Self::kMirageHandler->read.setRead("1000");
    g_Self::onAfterEnterGame();
    EXPECT_FALSE(g_Self::kMirageHandler->hasMirageNewTag());
    g_GameData::MirageBaseInfo.edit().RestTm = 2000;
    EXPECT_TRUE(g_Self::kMirageHandler->hasMirageNewTag());
}
