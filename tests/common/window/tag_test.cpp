// What catches the player's eye: red points, "new" badges, unread events.
#include "engine/base/files.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/red_point.h"
#include "game/modes/monopoly/monopoly_handler.h"
#include "tests/expect.h"
#include "tests/game.h"

static std::optional<bool> g_answer = false;  // false leaves the red point to the board game in all other tests
// The fixture doesn't reset this, so a test that counts sets it to 0 first.
static int g_asked = 0;
// The answer has three values: lit, not lit, and empty for unknown.
RED_POINT(Monopoly) {
    ++g_asked;
    return g_answer;
}

namespace {
class TagTest : public testing::Test {
protected:
    TagTest() {
        g_GameData::own.read(Json::map());
        auto& role = g_GameData::RoleBaseInfo.edit();
        // What is kept on the device is filed under this id, as in "77_testUUIDList" below.
        role.RoleId = 77;
        role.Level = 1;
        game.run(1);
    }
    // These are globals that outlive the fixture, so they are put back here, also when a check has
    // failed.
    ~TagTest() override {
        g_Progress = {};
        g_isFighting = isFighting;
        g_answer = false;
    }
    // Saved while the fixture is built, before a test body can swap the function.
    bool (*isFighting)() = g_isFighting;
    Game game{{.start = Start::Empty}};
};
}

TEST_F(TagTest, RedPointsAreAskedOnceASecondAndNeverInBattle) {
    auto lit = [&](std::optional<bool> answer) {
        g_answer = answer;
        // Slightly longer than the one second between questions, so a call brings one new answer.
        game.run(1.05f);
        return hasRedPoint(ERedPointType::Monopoly);
    };
    g_asked = 0;
    EXPECT_TRUE(lit(true));
    EXPECT_EQ(g_asked, 1);
    EXPECT_TRUE(lit({}));  // unknown: the point stays as it is
    EXPECT_FALSE(lit(false));
    g_isFighting = [] { return true; };
    EXPECT_FALSE(lit(true));
    // There were four calls but three questions. In battle the question isn't put, so the answer
    // true goes unheard and the point stays off.
    EXPECT_EQ(g_asked, 3);
}

namespace {
struct RankWnd : qnBaseWnd {
    // Naming a tag here makes opening the window count as having seen it.
    RankWnd() : qnBaseWnd("", {.newTag = ENewTagType::Rank}) {}
};
}

TEST_F(TagTest, ATagMovesOnlyForwardAndIsKept) {
    auto& handler = *g_Self::kNewTagHandler.operator->();
    g_Self::onAfterEnterGame();
    EXPECT_FALSE(handler.isNewTag(ENewTagType::Rank));
    RoleBaseInfo role = *g_GameData::RoleBaseInfo;
    // Rank is not new at level 1 and becomes new on the way to 10.
    role.Level = 10;
    g_Self::updateBaseInfo(role);
    EXPECT_TRUE(handler.isNewTag(ENewTagType::Rank));
    g_Self::onAfterEnterGame();  // the next day
    EXPECT_TRUE(handler.isNewTag(ENewTagType::Rank));
    openWnd<RankWnd>();
    EXPECT_FALSE(handler.isNewTag(ENewTagType::Rank));
    // Neither another day nor the same level again may bring back a tag whose window has been
    // opened.
    g_Self::onAfterEnterGame();
    g_Self::updateBaseInfo(role);
    EXPECT_FALSE(handler.isNewTag(ENewTagType::Rank));
    g_GameData::RoleBaseInfo.edit().RoleId = 78;  // another player on this device
    g_Self::onAfterEnterGame();
    // Role 78 is at level 10 too but has not opened the window, so the tag is new for this role.
    EXPECT_TRUE(handler.isNewTag(ENewTagType::Rank));
}

TEST_F(TagTest, LevelPacksOpenUpToTheVipLevel) {
    auto& packs = g_Self::kNewTagHandler->levelPacks;
    g_GameData::RoleBaseInfo.edit().VipLevel = 2;
    // Entering opens the packs up to the VIP level, here 1 and 2, and leaves 3 closed. One already
    // marked OPENED isn't set back to OPEN.
    g_Self::onAfterEnterGame();
    EXPECT_EQ(packs.get(2), NEWTAG_STATE_OPEN);
    EXPECT_EQ(packs.get(3), NEWTAG_STATE_CLOSE);
    packs.set(2, NEWTAG_STATE_OPENED);
    g_Self::onAfterEnterGame();
    EXPECT_EQ(packs.get(1), NEWTAG_STATE_OPEN);
    EXPECT_EQ(packs.get(2), NEWTAG_STATE_OPENED);
    for (int beyond : {-1, std::numeric_limits<int>::max()}) {  // of another server
        g_GameData::RoleBaseInfo.edit().VipLevel = beyond;
        g_Self::onAfterEnterGame();
        // Levels outside the table must still lead to one that has a record, since callers look
        // the level up.
        EXPECT_TRUE(qnVipTable.getRecord(g_Self::getVipLevel()));
    }
}

TEST_F(TagTest, EventsStayReadUntilTheyAreGone) {
    // Static, so that the lambdas can use it without capturing it.
    static std::vector<std::string> live;
    live = {"12", "123"};
    ReadList list("_testUUIDList", [] { return live; });
    list.load();
    EXPECT_TRUE(list.hasUnread());
    list.setRead("123");
    EXPECT_FALSE(list.isRead("12"));
    // A second list of the same name starts from what the first has saved.
    ReadList later("_testUUIDList", [] { return live; });
    live.clear();
    later.load();  // just after midnight, by a clock that is a little slow: today's events haven't begun yet
    live = {"12", "123"};
    EXPECT_TRUE(later.isRead("123"));
    EXPECT_FALSE(later.isRead("12"));  // only a part of the other id
    live = {"12"};
    // Now that "123" is gone while another event is live, loading drops it from the read ids. That
    // is why the file ends up with "12," alone.
    later.load();
    later.setRead("12");
    EXPECT_FALSE(later.hasUnread());
    EXPECT_EQ(readFile(userPath("77_testUUIDList")), "12,");
}
