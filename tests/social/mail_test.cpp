// The mailbox, from the notice of a new mail to deleting it.
#include "server/common/mail.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/social/chat/broadcast.h"
#include "game/social/mail/mail_handler.h"
#include "protocol/sync.h"
#include "server/common/calendar.h"
#include "tests/server/ask.h"
#include "tests/social/social_game.h"

// Follows mails from the server's list to the player's purse. The first tests tap through the
// mailbox of a running game, where a mail is announced first and its body fetched on reading; the
// last four put requests straight to the server and look at its refusals and its list. A gift ties
// the steps together: until it is claimed, its mail can't be deleted. This one, 50 gold, is shared
// by both kinds of test.
static const AwardList Gold{{EResourceType::Money, EMoneyType::Gold, 50}};

TEST(Mailbox, ANewMailIsAnnouncedReadTranslatedClaimedAndDeleted) {
    SocialGame game;
    // Paused, so that the announcement stays in the queue where it can be looked at.
    g_Broadcast.pause();
    sendMail(game.player(), {EMailTemplate::ArenaRank, {"12"}, Gold, true, "https://example.org/news"});
    ASSERT_TRUE(game.until([] { return !g_Broadcast.turnDataList.empty(); }, 3));
    EXPECT_EQ(g_Broadcast.turnDataList.front().Label, "You have new mail!");
    EXPECT_FALSE(g_GameData::MailList->back().Content) << "the body comes on reading";

    game.press("mail");
    EXPECT_EQ(game.text("count"), "2/3") << "new, and one with a gift";
    game.press("mail1");
    ASSERT_EQ(game.top(), "tzMailDetailWnd");
    const std::string body = game.text("body");
    // The parameter given when sending must turn up within the body.
    EXPECT_NE(body.find(" 12"), body.npos) << body;
    // The gift is unclaimed, so deleting isn't offered yet.
    EXPECT_TRUE(game.shown("link") && !game.shown("delete"));
    game.press("translate");
    EXPECT_EQ(game.text("mailTranslation"), "(en) " + body);
    game.shot("mail_translated");
    game.press("close");

    const auto gold = getResourceMoneyByType(EMoneyType::Gold);
    game.press("get");
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::Gold), gold + 50);
    game.backTo("tzMailDetailWnd");
    game.press("delete");
    EXPECT_EQ(game.top(), "tzMailWnd");
    // The mail is gone, and the two from the start remain, one of them counted.
    EXPECT_EQ(game.text("count"), "1/2");
}

TEST(Mailbox, IsNoNewsOnAServerThatSendsItOnlyOnRequest) {
    SocialGame game;
    g_Broadcast.pause();
    // Now the client has no list at all, and opening the mailbox has to request it. The mails that
    // arrive then are old ones and must not be announced.
    g_GameData::own.erase(g_GameData::MailList);
    game.press("mail");
    EXPECT_EQ(game.text("count"), "1/2");
    EXPECT_TRUE(g_Broadcast.turnDataList.empty());
}

// The counterpart of the test above: the list is known but empty, so its first mail does count as
// new.
TEST(Mailbox, ABeginnersFirstMailIsNews) {
    Game game;
    game.enter();
    sendMail(game.player(), {EMailTemplate::Reservation});
    EXPECT_TRUE(game.until([] { return !g_Broadcast.turnDataList.empty(); }, 3));
}

TEST(Mailbox, AllAreClaimedAndTheReadOnesDeleted) {
    SocialGame game;
    game.press("mail");
    game.press("deleteRead");
    EXPECT_EQ(game.text("count"), "1/1") << "the one with a gift stays";
    game.press("deleteRead");
    EXPECT_EQ(game.notice(), "There is nothing to delete.");
    game.press("takeAll");
    game.backTo("tzMailWnd");
    // The gift was taken a moment ago, so a second claim finds none. Claiming also makes the mail
    // deletable, and the box ends up empty.
    game.press("takeAll");
    EXPECT_EQ(game.notice(), "There is nothing to claim.");
    game.press("deleteRead");
    EXPECT_TRUE(game.shown("empty"));
}

TEST(Mailbox, WhatWasClaimedIsNoLongerOfferedAfterALostLine) {
    SocialGame game;
    game.press("mail");
    game.press("mail1");
    EXPECT_TRUE(game.shown("get"));
    // Marks the gifts as taken on the server only, as if the answer to a claim had been lost. The
    // full data sent next must change the buttons of the open window without a tap.
    for (MailInfo& mail : game.player()[g_GameData::MailList]) mail.AwardState = 1;
    game.player().sync<GS_Game_Data_Req>();
    EXPECT_TRUE(game.until([&] { return game.shown("delete"); }, 2));
}

TEST(Mailbox, TwoOpenRequestsKeepTheirOwnBodies) {
    SocialGame game;
    // Both requests are out before either answer is handled, so each body has to find its mail by
    // id. A mail left without one would make value() throw below.
    for (auto& mail : *g_GameData::MailList) send(GS_Mail_Read_Req{mail.MailId});
    game.run(0.5);
    for (auto& mail : *g_GameData::MailList)
        EXPECT_EQ(mail.Content.value().Label, replaceAll(mail.Title, "title", "content"));
}

TEST(Mailbox, TheServerPaysOnceAndLetsMailsExpire) {
    TestClock clock;
    TestPlayer player;
    sendMail(player, {.templateId = EMailTemplate::Reservation, .awards = Gold});
    const auto id = player.read(g_GameData::MailList).back().MailId;
    player.world().transact([] {});
    EXPECT_NE(refusal(player, GS_Mail_Delete_Req{{id}}), 0) << "its gift would be lost";
    EXPECT_EQ(refusal(player, GS_Mail_GetAward_Req{id}), 0);
    EXPECT_EQ(refusal(player, GS_Mail_GetAward_Req{id}), EErrorCode::AwardTaken);
    clock.advance(31 * Day);
    // Expiry happens as time is passed on the server; moving the clock alone doesn't do it.
    player.world().transact([&] { passTime(player); });
    EXPECT_EQ(refusal(player, GS_Mail_Read_Req{id}), EErrorCode::Expired);
}

TEST(Mailbox, SeveralDaysOfOneRewardAreShownAsOne) {
    TestPlayer player;
    player[g_GameData::MailList].clear();
    for (int day = 0; day < 3; ++day) sendMail(player, {.templateId = EMailTemplate::ArenaRank, .awards = Gold});
    const AwardList shown = ask<GS_Mail_GetAllAward_Ack>(player, GS_Mail_GetAllAward_Req{}).AwardList.value();
    ASSERT_EQ(shown.size(), 1);
    // Three mails of 50 gold come back as one entry of 150.
    EXPECT_EQ(shown[0].Count, 3 * Gold[0].Count);
}

TEST(Mailbox, APieceThatDoesntFitHoldsNoOtherMailBack) {
    TestPlayer player;
    // Fills the equipment bag, so that one more piece doesn't fit.
    player.give(EResourceType::Equip, 140004, 200);
    player[g_GameData::MailList].clear();
    // The piece that doesn't fit comes first, so stopping at the first failure would leave the
    // gold unclaimed. Asked again, only that piece is left, and the request as a whole is refused.
    for (auto& awards : {AwardList{{EResourceType::Equip, 140004, 1}}, Gold})
        sendMail(player, {.templateId = EMailTemplate::Reservation, .awards = awards});
    EXPECT_EQ(refusal(player, GS_Mail_GetAllAward_Req{}), 0);
    auto& mails = player.read(g_GameData::MailList);
    EXPECT_EQ(std::pair(mails[0].AwardState, mails[1].AwardState), std::pair(0, 1));
    EXPECT_EQ(refusal(player, GS_Mail_GetAllAward_Req{}), EErrorCode::BagEquipLimit);
}

TEST(Mailbox, BringsLoyalPlayersTheirFrames) {
    TestClock clock;
    TestPlayer player;
    std::vector<int> days;
    // The clock moves before the player enters, so the first round is already day 2.
    for (int day = 2; day <= 100; ++day) {
        // Emptied daily, so that a frame is counted only on the day it arrives.
        player[g_GameData::MailList].clear();
        clock.advance(Day);
        enterGame(player);
        for (auto& mail : player.read(g_GameData::MailList))
            if (std::ranges::count(mail.AwardList, EResourceType::Props, &AwardInfo::Type)) days.push_back(day);
    }
    EXPECT_EQ(days, (std::vector{2, 30, 100}));
}
