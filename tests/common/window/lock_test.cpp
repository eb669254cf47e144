// What is locked, and where links lead.
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/function_tables.h"
#include "game/common/tables/legion_tables.h"
#include "game/common/tables/scene_tables.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"
#include "tests/expect.h"
#include "tests/game.h"

static std::string g_went;  // where the links have led
// Takes the place of a link's target and records the page and the id, as in "roundKill1304 ".
// Without a page and an id only "0 " is added.
static void noteWhere(const std::string& page, int id) { g_went += page + std::to_string(id) + " "; }

namespace {
class LockTest : public testing::Test {
protected:
    LockTest() {
        // The record is shared by all tests here, so each starts with an empty one.
        g_went.clear();
        // Answers questions about progress from the two numbers below, so a test moves the player
        // by setting them. A chapter is passed once fights is beyond it.
        g_Progress = {.isChapterPass = [this](int chapter) { return chapter < fights; },
                      .getCurForceId = [this] { return fights; },
                      .getMyLegionLevel = [this] { return guild; }};
    }
    // The functions hold a pointer to this fixture and must not outlive it.
    ~LockTest() override { g_Progress = {}; }
    void level(int level) { g_GameData::RoleBaseInfo.edit().Level = level; }
    Game game{{.start = Start::Empty}};
    // At first no chapter from 1 on is passed, and the guild has level 0.
    int fights = 1, guild = 0;
};
}

TEST_F(LockTest, FunctionsOpenByLevelAndByChapter) {
    auto byLevel = qnFunctionUnlockTable[EFuncType::Rank], byChapter = qnFunctionUnlockTable[EFuncType::Arena];
    // The steps below make sense only while the table unlocks one function by level and the other
    // by chapter.
    ASSERT_EQ(byLevel.unlockType, EUnlockType::RoleLevel);
    ASSERT_EQ(byChapter.unlockType, EUnlockType::MainLevel);
    level(byLevel.unlockVal - 1);
    EXPECT_TRUE(isLockNoTip(EFuncType::Rank));
    level(byLevel.unlockVal);
    EXPECT_FALSE(isLockNoTip(EFuncType::Rank));
    fights = byChapter.unlockVal;  // the chapter must be passed, not just reached
    EXPECT_TRUE(isLockNoTip(EFuncType::Arena));
    fights = byChapter.unlockVal + 1;
    EXPECT_FALSE(isLockNoTip(EFuncType::Arena));
    // Asking without a tip has opened no window.
    EXPECT_EQ(game.top(), "");
    EXPECT_TRUE(isLockAndTip(987654));  // no such function: locked, without a message
    EXPECT_EQ(game.top(), "");
}

TEST_F(LockTest, TheTipTellsHowFarItIs) {
    int chapters = qnFunctionUnlockTable[EFuncType::WorldBoss].unlockVal;  // 7
    fights = chapters;
    EXPECT_TRUE(isLockAndTip(EFuncType::WorldBoss));
    // Whoever fights in chapter 7 has passed six, so the tip says 6/7.
    EXPECT_EQ(game.text("passed"), format("chap:%d/%d", chapters - 1, chapters));
    fights = chapters + 3;
    showLockTipWnd(EFuncType::WorldBoss);
    // The count is capped: ten chapters on the way still read 7/7.
    EXPECT_EQ(game.text("passed"), format("chap:%d/%d", chapters, chapters));
    EXPECT_TRUE(isLockAndTip(EFuncType::Rank));  // unlocked by level, so no chapters are shown
    EXPECT_FALSE(game.shown("progress"));
    EXPECT_EQ(game.text("condition"), "Reach level 10 to unlock");
}

TEST_F(LockTest, BattlesAreSkippedOnlyAfterTheirChapter) {
    const RandomSceneRow& kind = *qnRandomSceneTable.begin();
    fights = kind.mainid;
    // Without the second argument the refusal is silent. With true, the notice names the chapter
    // to pass.
    EXPECT_FALSE(combatSkip(kind.id));
    EXPECT_EQ(game.notice(), "");
    EXPECT_FALSE(combatSkip(kind.id, true));
    EXPECT_NE(game.notice().find(std::to_string(kind.mainid)), std::string::npos) << game.notice();
    // An unknown kind may be skipped, the opposite of an unknown function, which counts as locked.
    EXPECT_TRUE(combatSkip(987654)) << "a kind without a row";
    ++fights;
    EXPECT_TRUE(combatSkip(kind.id));
}

TEST_F(LockTest, PartsOfTheGuildOpenWithItsLevel) {
    auto& boss = qnLegionUnlockTable[ElegionFuncType::Boss];
    guild = boss.legionLvl - 1;
    EXPECT_TRUE(isLegionLockAndTip(ElegionFuncType::Boss));
    EXPECT_EQ(game.notice(), getStringTable(10659, boss.legionLvl, std::string(boss.name)));
    guild = boss.legionLvl;
    EXPECT_FALSE(isLegionLockAndTip(ElegionFuncType::Boss));
    // The two calls differ in what they ask. The one with the tip looks at the guild's level,
    // while this one also needs the guild function itself, which is closed until fights rises.
    EXPECT_TRUE(isLegionLockNoTip(ElegionFuncType::Boss));  // the guild itself is still locked
    fights = 99;
    EXPECT_FALSE(isLegionLockNoTip(ElegionFuncType::Boss));
}

TEST_F(LockTest, LinksStopAtTheirLocks) {
    // Puts the recorder in place of both targets and keeps the real ones, which are put back at
    // the end because the targets outlive the test.
    auto boss = std::exchange(linkTarget("worldboss"), noteWhere),
         trial = std::exchange(linkTarget("trial"), noteWhere);
    execLink("worldboss");
    EXPECT_EQ(game.top(), "tzLockTipWnd");
    // The lock is checked before the target is called, so nothing was recorded.
    EXPECT_EQ(g_went, "");
    fights = 99;
    execLink("worldboss");
    // Both spellings lead to the same target.
    execLink("world_boss");
    // The number in the link picks the page roundKill, and the id is handed on with it.
    execLink("trial_1", 1304);
    EXPECT_EQ(g_went, "0 0 roundKill1304 ");
    // Unknown and empty links are ignored without a notice.
    execLink("trial_4");  // doesn't exist
    execLink("");
    EXPECT_EQ(game.notice(), "");
    linkTarget("worldboss") = boss;
    linkTarget("trial") = trial;
}

TEST_F(LockTest, SomeLinksTellWhyTheyLeadNowhere) {
    execLink("vouchershop");
    EXPECT_EQ(game.notice(), getStringTable(13039, kVipBaseTable->voucherShop.vipOpen));
    execLink("flag");
    EXPECT_EQ(game.top(), "");  // locked, without a message
    // This opens the lock, and the link then reports its next obstacle.
    level(99);
    execLink("flag");
    EXPECT_EQ(game.notice(), getStringTable(13116));
    // Five hours before the start, which the notice must give as 5h.
    g_Self::kTimeHandler->setServerTime(1696644000 - 3600 * 5);  // before the grade race began anywhere
    execLink("grade");
    EXPECT_EQ(game.notice(), "Starts in 5h");
}
