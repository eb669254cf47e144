// What other players cause: marks on the main screen, chat lines, and updates from the server.
#include "engine/base/clock.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/sync.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "game/common/window/set_handler.h"
#include "game/offers/activity/activity_handler.h"
#include "game/social/arena/arena_handler.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/friends/friend_handler.h"
#include "game/social/grade_race/grade_handler.h"
#include "game/social/guild/legion_handler.h"
#include "game/social/mail/mail_handler.h"
#include "game/social/ranks/rank_handler.h"
#include "protocol/directory.h"
#include "protocol/enums.h"
#include "protocol/rank.h"
#include "tests/game.h"

namespace {
class SocialTest : public testing::Test {
protected:
    Game game{{.start = Start::InGame}};
};
}

TEST_F(SocialTest, MarksTellWhatWaits) {
    auto now = std::int64_t(os_timenow());
    // One season is running, from a minute ago until ten minutes from now, and the other ended a
    // minute ago.
    GradeRaceOpenInfo open{now - 60, now + 600}, over{now - 600, now - 60};
    // The first mail is read and has no awards, so the given one alone decides about the mark.
    auto mail = [](MailInfo info) { g_GameData::MailList.edit() = {{.ReadState = 1}, info}; };
    // Sets the best value on a list and the awards already taken. With a best of 30 and award 1
    // taken, another is due. With 39 and both taken, or with 19 and none, nothing is. The empty
    // RankDetail stands for the player who holds the top place.
    auto ranks = [](int type, int best, std::vector<int> taken) {
        g_GameData::RankTopList.edit() = {{type, best, RankDetail{}}};
        g_GameData::RankAwardInfo.edit().RankAward = {{type, taken}};
    };
    AwardList award{{1, 2, 3}};
    struct Case {
        const char* what;
        const RedPoint& point;
        bool lit;
        std::function<void()> change;
    };
    using namespace ERedPointType;
    // The cases run in this order on one game, and each starts from what the earlier ones left.
    // The friend put in for "a gift to give" is still there in "enough for today", where the
    // used-up actions alone put the mark out. Keep this in mind when moving or inserting a case.
    for (auto& c : {
             Case{"unread mail", Mail, true, [=] { mail({}); }},
             Case{"awards not taken", Mail, true, [=] { mail({.ReadState = 1, .AwardList = award}); }},
             Case{"awards taken", Mail, false, [=] { mail({.ReadState = 1, .AwardState = 1, .AwardList = award}); }},
             Case{"somebody asks", Friend, true, [] { g_GameData::FriendsApplyList.edit() = {{}}; }},
             Case{"nobody asks", Friend, false,
                  [] { g_GameData::FriendsList.edit() = g_GameData::FriendsApplyList.edit() = {}; }},
             Case{"a gift to give", Friend, true,
                  [] { g_GameData::FriendsList.edit() = {{*g_GameData::RoleBaseInfo}}; }},
             Case{"enough for today", Friend, false, [] { g_GameData::FriendsInfo.edit() = {0, MAX_FRIENTS_ACTION}; }},
             Case{"somebody asks a full list", Friend, false,
                  [] {
                      // As many people ask as the list can hold, but it is full already, so nobody
                      // could be accepted. The day's actions are still used up from the case
                      // before, so gifts can't light the mark either.
                      g_GameData::FriendsList.edit() = g_GameData::FriendsApplyList.edit() =
                          Friends(MAX_FRIENTS_NUM, {*g_GameData::RoleBaseInfo});
                  }},
             Case{"attempts left", Arena, true, [] { g_GameData::ArenaInfo.edit() = {4, 5}; }},
             Case{"all fought", Arena, false, [] { g_GameData::ArenaInfo.edit() = {5, 5}; }},
             Case{"fights left", Grade, true, [=] { g_GameData::GradeRaceInfo.edit() = {open, {2, 5, {1}}, {1}}; }},
             Case{"no season", Grade, false, [=] { g_GameData::GradeRaceInfo.edit() = {over, {2, 5, {1}}, {1}}; }},
             Case{"a new grade", Grade, true, [=] { g_GameData::GradeRaceInfo.edit() = {open, {5, 5, {2}}, {3}}; }},
             Case{"the first grade", Grade, false,
                  [=] { g_GameData::GradeRaceInfo.edit() = {open, {5, 5, {0}}, {1}}; }},
             Case{"somebody reached level 30", Rank, true, [=] { ranks(ERankType::RoleLevel, 30, {1}); }},
             Case{"both awards taken", Rank, false, [=] { ranks(ERankType::RoleLevel, 39, {1, 2}); }},
             Case{"nobody is there yet", Rank, false, [=] { ranks(ERankType::RoleLevel, 19, {}); }},
         }) {
        SCOPED_TRACE(c.what);
        c.change();
        // The marks aren't worked out at the moment the data changes, so a little over a second
        // passes before they are read.
        game.run(1.1);
        EXPECT_EQ(hasRedPoint(c.point), c.lit);
    }
}

TEST_F(SocialTest, TheServerTellsAnewWhatHasChanged) {
    // One value for each of the five parts that are emptied below, gathered in a tuple so that a
    // single comparison covers them all.
    auto sections = [] {
        return std::tuple(g_GameData::FriendsList->size(), g_GameData::FriendsApplyList->size(),
                          g_GameData::MailList->size(), g_GameData::ArenaInfo->DailyCount,
                          g_Self::kLegionHandler->getMyLegionLevel());
    };
    auto before = sections();
    // Has to be read before the list is emptied. The player needs at least one friend, as at(0)
    // throws on an empty list.
    const std::int64_t aFriend = g_GameData::FriendsList->at(0).RoleBaseInfo.RoleId;
    EXPECT_TRUE(g_Self::kFriendHandler->isFriendByRoleId(aFriend));
    EXPECT_FALSE(isLegionLockNoTip(1)) << "the guild's level opens its parts";
    // Empties what the client holds. The server keeps its own, which is why asking again can bring
    // everything back.
    g_GameData::FriendsList.edit().clear();
    g_GameData::FriendsApplyList.edit().clear();
    g_GameData::MailList.edit().clear();
    g_GameData::ArenaInfo.edit() = {};
    g_GameData::LegionInfo.edit() = {};
    // Both answers follow the emptied data at once, without a run, so neither may rest on
    // something remembered from before.
    EXPECT_FALSE(g_Self::kFriendHandler->isFriendByRoleId(aFriend));
    EXPECT_TRUE(isLegionLockNoTip(1));
    // One request for each part, in the same order as in the tuple. A part whose answer doesn't
    // refill it would differ from the numbers taken at the start.
    for (auto request : {"GS_Friends_List_Req", "GS_Friends_ApplyList_Req", "GS_Mail_GetList_Req", "GS_Arena_Data_Req",
                         "GS_Legion_Data_Req"})
        SyncMsg(MSG_ID(request));
    game.run(0.5);
    EXPECT_EQ(sections(), before);
}

TEST_F(SocialTest, ChatLinesSpeakThePlayersLanguage) {
    auto& chat = *g_Self::kChatHandler.operator->();
    struct Case {
        ChatInfo line;
        const char* text;
    };
    // The label "6" names a template and its argument fills the brackets. A language key becomes
    // the hero's name, while a plain "Bob" is used as it is. With the Text action the label itself
    // is the line, so "6" stays "6". An unknown template such as "999", or a line without an
    // action, gives an empty text.
    for (auto& [line, text] :
         {Case{{{"6", {"language.hero.name.1001"}}, ChatAction{4}}, "This is the hero [Caesar] I cultivated."},
          Case{{{"6", {"Bob"}}, ChatAction{4}}, "This is the hero [Bob] I cultivated."},
          Case{{{"6", {}}, ChatAction{EChatId::Text}}, "6"}, Case{{{"999", {"Bob"}}, ChatAction{4}}, ""},
          Case{{{"6", {"Bob"}}, {}}, ""}})
        EXPECT_EQ(chat.chatMsgOption(line), text);

    // The text has a percent sign, an ampersand and characters beyond ASCII, which must all
    // survive the way to the server and back. The answer comes later, hence the wait for a text
    // that isn't empty.
    chat.translate("50 % & 「友」", ETranslateType::cht);
    EXPECT_TRUE(game.until([&] { return !chat.endTransStr.empty(); }));
    EXPECT_EQ(chat.endTransStr, "(zh) 50 % & 「友」") << "the local server only names the language";
}

TEST_F(SocialTest, TheElfOffersSomethingNewWhenItsTimeHasCome) {
    // The wait ends in 20 seconds. After 13 of them there must be no item yet, and after 37 the
    // client must have asked for one and received it.
    auto& gift =
        g_GameData::ActivityInfo.edit().BubbleGift.emplace(BubbleGift{.WaitEnd = std::int64_t(os_timenow()) + 20});
    game.run(13);
    EXPECT_FALSE(gift.GoodsItem);
    game.run(24);
    // Looks at the data anew instead of through the reference above, as the server's answer may
    // have replaced the gift.
    ASSERT_TRUE(g_GameData::ActivityInfo->BubbleGift->GoodsItem);
    EXPECT_FALSE(g_Self::kActivityHandler->hasBubbleGiftRandReq());
}

TEST_F(SocialTest, RemindersComeOnceADay) {
    // Returns a copy of the array, so each call shows the state of its moment.
    auto parties = [] { return g_Self::kLegionHandler->partyRequireNotify; };
    EXPECT_EQ(parties(), (std::array{true, true, true}));
    // Parties are counted from 1 here, so 2 switches off the second entry of the array. The
    // reminders for stamina are kept apart and stay on.
    g_Self::kSetHandler->setLegionPartyRequireRed(2);
    game.run(13);
    EXPECT_EQ(parties(), (std::array{true, false, true}));
    EXPECT_EQ(g_Self::kActivityHandler->tiliRequireNotify, (std::array{true, true, true}));
    // A day later the note that a reminder was seen no longer counts. The direct call works the
    // states out again without waiting for the regular refresh.
    game.clock.advance(86400);
    g_Self::kLegionHandler->refreshSetState();
    EXPECT_EQ(parties(), (std::array{true, true, true}));
}
