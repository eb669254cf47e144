// Finding friends, gifts, duels and likes.
#include "server/social/friends.h"
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/friends/friend_handler.h"
#include "protocol/chat.h"
#include "protocol/like.h"
#include "server/common/calendar.h"
#include "server/common/population.h"
#include "server/common/tasks.h"
#include "server/social/marquee.h"
#include "tests/server/ask.h"
#include "tests/social/social_game.h"

// Checks friendship in two ways: by taps in a whole game, and by requests sent straight to the
// server for a bare player. The g_GameData keys name two copies of the data: used directly they
// give the client's, and through a Player the server's, so a test can compare them or fill only
// one. What the other side decides arrives after some time, hence the waiting with until before a
// result is read. A refusal of 0 means that the request was accepted.
static bool isFriend(int place) { return g_Self::kFriendHandler->isFriendByRoleId(inventedId(place)); }

TEST(Friendship, APlayerSearchesAsksIsAcceptedAndAccepts) {
    SocialGame game;
    game.press("friend");
    game.press("find");
    game.shot("friends_find");
    // The search has to ignore the blanks around the name.
    game.type("input", " " + nameOf(*game.player().world().find(inventedId(7))) + " ");
    game.press("search");
    EXPECT_EQ(game.text("found"), "Search results");
    game.press("foundList", "add");
    EXPECT_TRUE(game.in("foundList").part("add").grey && game.part("applyAll").grey);
    // The invented player accepts without any step of the test, but a little later, so this needs
    // a wait where the grey button didn't.
    EXPECT_TRUE(game.until([] { return isFriend(7); }));

    game.press("others");
    EXPECT_TRUE(game.part("others").grey) << "for ten seconds";
    game.press("applyAll");
    EXPECT_EQ(game.notice(), "Your requests are on their way.");

    game.press("applies");
    game.shot("friends_applies");
    game.press("applyList", "accept");
    EXPECT_TRUE(isFriend(903));
    EXPECT_TRUE(game.shown("noApplies"));
    // This looks at the server's list, not at the window, and waits because the requests of
    // applyAll are answered over time.
    EXPECT_TRUE(game.until([&] { return game.player().read(g_GameData::FriendsRecommendList).empty(); }))
        << "who has become a friend is still recommended";
}

TEST(Friendship, WhoEndsItCanBeAskedAgain) {
    SocialGame game;
    Player& other = *game.player().world().find(inventedId(7));
    game.press("friend");
    game.press("find");
    game.type("input", nameOf(other));
    game.press("search");
    game.press("foundList", "add");
    ASSERT_TRUE(game.until([] { return isFriend(7); }));
    // The other player ends it by a request of their own, so the client has to hear of it from the
    // server, which the next line waits for.
    EXPECT_EQ(refusal(other, GS_Friends_Delete_Req{{game.player().id()}}), 0);
    ASSERT_TRUE(game.until([] { return !isFriend(7); }));
    game.press("search");
    EXPECT_FALSE(game.in("foundList").part("add").grey);

    // Only the client's list is filled, with copies of its first friend, so it must not be empty
    // here. The event makes the open window look at the list again.
    auto& friends = g_GameData::FriendsList.edit();
    friends.resize(MAX_FRIENTS_NUM, friends.front());
    Event_FriendsReferesh.send();
    game.run(0.1);
    EXPECT_TRUE(game.part("applyAll").grey);
    // The full list greys applyAll but doesn't lock the single button, which answers with the
    // reason.
    game.press("foundList", "add");
    EXPECT_EQ(game.notice(), "Your friend list is full.");
}

TEST(Friendship, WhoIsBlockedAsksInVainUntilThePlayerAsksThem) {
    SocialGame game;
    constexpr int Applicant = 903;
    Player& other = *game.player().world().find(inventedId(Applicant));
    // One key serves both sides: through -> it is the client's list, through read the server's.
    auto& waiting = g_GameData::FriendsApplyList;
    // With nobody waiting, the checks for an empty list below would prove nothing.
    ASSERT_EQ(waiting->size(), 1u);
    blockPlayer(other.read(g_GameData::RoleBaseInfo));
    EXPECT_TRUE(game.until([&] { return game.player().read(waiting).empty(); }));
    EXPECT_TRUE(waiting->empty());
    game.press("friend");
    game.press("find");
    game.type("input", nameOf(other));
    game.press("search");
    EXPECT_TRUE(game.part("applyAll").grey) << "asks nobody who is blocked";
    // Asking somebody directly, unlike applyAll, reaches a blocked player and lifts the block.
    game.press("foundList", "add");
    EXPECT_TRUE(game.until([] { return isFriend(Applicant); }));
    EXPECT_FALSE(g_Self::kChatHandler->bShield(other.id())) << "a friend is heard";
}

TEST(Friendship, GiftsAreStillGivenOnceNoneCanBeCollected) {
    SocialGame game;
    // Both copies are set, so that the buttons and the server's answers start from the same count.
    game.player()[g_GameData::FriendsInfo].GainCount = MAX_FRIENTS_ACTION;
    g_GameData::FriendsInfo.edit().GainCount = MAX_FRIENTS_ACTION;
    game.press("friend");
    EXPECT_FALSE(game.part("giveAll").grey);
    EXPECT_TRUE(game.in("friendList").part("collect").grey);
    game.press("giveAll");
    EXPECT_TRUE(game.part("giveAll").grey);
    game.press("applies");
    game.press("applyList", "accept");
    // The new friend stands at the end of the list. The gift is withheld because the player,
    // already at the cap, couldn't collect it.
    EXPECT_EQ(g_GameData::FriendsList->back().ActionMe, EGiftState::Withheld);
}

TEST(Friendship, GiftsBringPointsAndPointsATicket) {
    SocialGame game;
    game.press("friend");
    const auto points = getResourceMoneyByType(EMoneyType::Friendly);
    game.press("friendList", "give");
    EXPECT_EQ(counted(game.player(), ETaskType::FriendGift), 1);
    game.press("friendList", "collect");
    // The friend window has to be on top again before its texts are read.
    game.backTo("tzFriendWnd");
    EXPECT_EQ(game.text("gifts"), "1/20");
    game.press("giveAll");
    game.backTo("tzFriendWnd");
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::Friendly), points + 4);
    EXPECT_FALSE(g_Self::kFriendHandler->hasFriendsAction());

    const auto tickets = getResourceMoneyByType(EMoneyType::BarSoldier);
    game.press("exchange");
    game.backTo("tzFriendWnd");
    // Ten points buy a ticket and the division drops the rest: 26 points and 4 more make 30, which
    // is 3 tickets. Fewer than ten points remain, which is why the second exchange is refused.
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::BarSoldier), tickets + (points + 4) / 10);
    game.press("exchange");
    EXPECT_EQ(game.notice(), "Not enough friendship points.");

    // Moves to the very end of today; the five seconds then carry the open window into the new
    // day.
    game.clock.advance(double(today().end - serverTime()));
    game.run(5);
    game.backTo("tzFriendWnd");
    EXPECT_FALSE(game.in("friendList").part("give").grey) << "a new day, while the window is open";
    EXPECT_EQ(game.text("gifts"), "0/20");
}

TEST(Friendship, AFriendIsFoughtAndDeleted) {
    SocialGame game;
    game.press("friend");
    game.press("friendList", "name");
    game.press("challenge");
    ASSERT_EQ(game.top(), "tzEmbattleWnd");
    game.press("btnFight");
    ASSERT_TRUE(game.until([&] { return game.top() == "qnCombatWnd"; })) << game.top();
    // From here the battle plays itself, without taps.
    g_CombatSystem->setAutoCombat(true);
    // Looks for the end and clears the way to it as a side effect, so it has to be called
    // repeatedly. The prefix accepts any result window, since the test needs an end and not a
    // victory.
    auto hasEnded = [&] {
        if (game.top() == "tzMessageBoxWnd") game.back();  // the fatigue notice of a long fight
        return game.top().starts_with("tzBalance");
    };
    ASSERT_TRUE(game.until(hasEnded, 300));
    EXPECT_EQ(counted(game.player(), ETaskType::FriendsCombat), 1);
    game.closeWindows();
    game.run(0.5);

    game.press("friend");
    game.press("friendList", "name");
    game.press("unfriend");
    game.press("confirm");
    EXPECT_EQ(g_GameData::FriendsList->size(), 1u);
    // Five friends may be deleted in a day, as TheServerKeepsItsCaps shows, and one is gone: 5 - 1
    // = 4.
    EXPECT_EQ(g_Self::kFriendHandler->getDeletesLeft(), 4);
}

TEST(Friendship, ALikeIsReturned) {
    SocialGame game;
    send(GS_Like_RecordList_Req{});
    game.run(0.5);
    EXPECT_EQ(game.text("total"), "6");
    game.press("like1", "like");
    EXPECT_EQ(game.notice(), "Liked! 4 left today");
    EXPECT_FALSE(game.in("like1").part("like").grey);
    // Takes the remaining likes from the client's copy alone; the second of running lets the
    // window notice.
    g_GameData::RoleCommonInfo.edit().DailyLike = 0;
    game.run(1);
    EXPECT_TRUE(game.in("like1").part("like").grey);
}

// Somebody's client may ask again and again: the list doesn't move under the finger, nor is it sent each time.
TEST(Friendship, AskingAgainChangesNothing) {
    TestPlayer player(Rich);
    World& world = player.world();
    // Collects the ids in the order of the list, so that comparing two results also reveals a
    // changed order.
    auto waiting = [&] {
        std::vector<std::int64_t> ids;
        for (auto& one : player.read(g_GameData::FriendsApplyList)) ids.push_back(one.id());
        return ids;
    };
    for (int place : {5, 6}) EXPECT_TRUE(applyTo(player, *world.find(inventedId(place))));
    const auto before = waiting();
    // Throws away what the first two requests have pushed, so that anything found at the end comes
    // from the repetition.
    player.takePushes();
    // A repetition returns true like the first request, although nothing is added.
    EXPECT_TRUE(applyTo(player, *world.find(inventedId(5))));
    EXPECT_EQ(waiting(), before);
    EXPECT_TRUE(player.takePushes().empty());
}

TEST(Friendship, AFriendWhoComesBackIsAnnounced) {
    TestClock clock;
    TestPlayer player(Rich);
    Player& other = player.world().ofAccount("another");
    makeRole(other, "Marigold", Rich);
    applyTo(player, other);
    EXPECT_EQ(refusal(player, GS_Friends_ApplyPass_Req{{other.id()}}), 0);
    // Plays one absence: the other goes offline, the clock moves on and the other enters again.
    // Earlier pushes are taken out first, so that only this return is counted. passTime runs after
    // the count and can't add to it.
    auto isAnnouncedAfter = [&](std::int64_t absence) {
        other.online = false;
        clock.advance(double(absence));
        player.takePushes();
        enterGame(other);
        bool announced = std::ranges::count(player.takePushes(), msgName<CS_Chat_Scroll_Ntf>(), &Message::name) > 0;
        passTime(other);
        return announced;
    };
    EXPECT_TRUE(isAnnouncedAfter(Hour));
    EXPECT_FALSE(isAnnouncedAfter(Minute)) << "only a tunnel";
}

// The steps build on each other: the list is filled, tried while full, shortened by five and then
// extended again.
TEST(Friendship, TheServerKeepsItsCaps) {
    TestClock clock;
    TestPlayer player(Rich);
    EXPECT_EQ(refusal(player, GS_Friends_Apply_Req{{inventedId(121)}}), EErrorCode::AreFriends);
    (*player.world().find(inventedId(903)))[g_GameData::FriendsList].resize(MAX_FRIENTS_NUM);  // the only applicant
    // Accepting everybody fails because the applicant has no room, though the player still has
    // some.
    EXPECT_EQ(refusal(player, GS_Friends_ApplyPassAll_Req{}), EErrorCode::OthersFriendsFull);
    GS_Friends_ApplyBatch_Req batch;
    for (std::size_t place = 1; place <= MAX_FRIENTS_NUM; ++place) batch.IdList.push_back(inventedId(int(place)));
    // The batch names as many players as a full list holds, although the list already has friends
    // in it. It is accepted all the same, and who doesn't fit is left out when the answers come.
    EXPECT_EQ(refusal(player, batch), 0);
    clock.advance(Minute);
    player.world().transact([&] { passTime(player); });
    EXPECT_EQ(player.read(g_GameData::FriendsList).size(), MAX_FRIENTS_NUM);
    EXPECT_EQ(refusal(player, GS_Friends_Apply_Req{{inventedId(99)}}), EErrorCode::FriendsFull);
    // Both lists are full here, the player's and that of 903; the player's own is the one
    // reported.
    EXPECT_EQ(refusal(player, GS_Friends_ApplyPass_Req{{inventedId(903)}}), EErrorCode::FriendsFull);
    EXPECT_EQ(ask<GS_Friends_ActionAll_Ack>(player, GS_Friends_ActionAll_Req{}).FriendsInfo.GainCount,
              MAX_FRIENTS_ACTION);
    EXPECT_NE(refusal(player, GS_Friends_ActionGive_Req{{inventedId(1)}}), 0) << "once a day";
    // Deletions 1 to 5 pass and the sixth is refused, which leaves five free places for the steps
    // below.
    for (int place = 1; place <= 6; ++place)
        EXPECT_EQ(refusal(player, GS_Friends_Delete_Req{{inventedId(place)}}), place <= 5 ? 0 : EErrorCode::NoAttempts);

    const std::int64_t last = batch.IdList.back();  // who found the list full
    EXPECT_EQ(refusal(player, GS_Friends_Apply_Req{{last}}), 0);
    clock.advance(Minute);
    player.world().transact([&] { passTime(player); });
    // New friends are appended, so the one who has just accepted is the last.
    EXPECT_EQ(player.read(g_GameData::FriendsList).back().id(), last);
    EXPECT_EQ(player.read(g_GameData::FriendsList).back().RoleStateInfo.State, ERoleState::Online);
}
