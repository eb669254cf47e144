// Joining a guild, being promoted, and leaving.
#include "game/battle/screen/combat_wnd.h"
#include "game/common/window/set_handler.h"
#include "game/homeland/visit/visit_list_wnd.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/guild/legion_handler.h"
#include "protocol/chat_share.h"
#include "tests/sent.h"
#include "tests/server/ask.h"
#include "tests/social/guild/guild_game.h"

using Office = ELegionOfficial;

namespace {
// Plays the life of a membership: applying, founding, holding an office, being expelled and
// leaving. The player starts inside a guild, so tests about joining get out of it first, mostly by
// beExpelled. Results are read from the client's kLegionHandler, from windows and notices, and
// from the server's guild(). manage gives one confirmation, and expelling or handing over the lead
// needs a second one from the caller. Acceptance and expulsion reach the client with a delay, so
// time has to run before a check.
struct GuildMembership : GuildGame {
    // Opens the first guild in the results, so the sought text has to bring the wanted one to the
    // top.
    void openCard(std::string_view sought) {
        type("input", sought);
        press("search");
        press(row("guilds", 0), "row");
        reaches("tzLegionMemberWnd");
    }
    // create is pressed twice: the first opens the form and the second sends it. After the press
    // on approval, applicants wait in a list for an officer instead of joining at once.
    void found(std::string_view name) {
        open("legion", "tzLegionNoWnd");
        press("create");
        type("input", name);
        press("approval");
        press("create");
        reaches("tzLegionWnd");
    }
    void manage(int place, std::string_view entry) {
        press(row("members", place), "manage");
        press(entry);
        press("confirm");
    }
};
}

TEST_F(GuildMembership, AnApplicantIsAcceptedAndLandsInTheGuild) {
    beExpelled();
    open("legion", "tzLegionNoWnd");
    // The most active guild comes first.
    EXPECT_TRUE(std::ranges::is_sorted(kLegionHandler->recommendList, std::greater(), &LegionBriefInfo::Active));
    type("input", "nobody");
    press("search");
    EXPECT_EQ(notice(), getStringTable(10679));
    // Small letters and blanks around the word still have to find Jade Wolves.
    openCard(" jade ");
    EXPECT_FALSE(shown("tzLegionNoWnd.quick"));
    // The second press asks the same guild again and gets only a notice. The player isn't in yet,
    // because this guild accepts a little later.
    press("apply");
    press("apply");
    EXPECT_EQ(notice(), getStringTable(10670));
    EXPECT_FALSE(kLegionHandler->isJoinedLegion());
    ASSERT_TRUE(reaches("tzLegionWnd", 6));
    EXPECT_EQ(text("name"), "Jade Wolves");
    // The new member holds no office, so the button for applications stays hidden.
    EXPECT_FALSE(shown("applications"));
    back();
    reaches("tzMainWnd");
}

TEST_F(GuildMembership, WhoIsAcceptedDuringABattleStaysInIt) {
    beExpelled();
    open("legion", "tzLegionNoWnd");
    openCard(" jade ");
    press("apply");
    closeWindows();
    showSampleBattle();
    ASSERT_TRUE(until([] { return kLegionHandler->isJoinedLegion(); }));
    // Gives a wrong change of windows the time to happen; without it the check would pass too
    // early.
    run(1);
    EXPECT_EQ(top(), "qnCombatWnd");
}

TEST_F(GuildMembership, WhoLeavesWaitsOrPaysAndThenJoinsQuicklyWhereALinkLeads) {
    open();
    press("menu");
    press("leave");
    press("yes");
    EXPECT_EQ(notice(), getStringTable(10680));
    reaches("tzMainWnd");
    // The link leads to the guild's boss, but without a guild it ends in the window for joining
    // one. The goal is remembered, and the quick join at the end arrives there.
    open("legion_boss", "tzLegionNoWnd");
    press("quick");
    // Leaving starts a wait of twelve hours, of which the first seconds have passed.
    EXPECT_TRUE(text("time").starts_with("11:59:"));
    auto before = diamonds();
    // Paying ends the wait at once, and the price comes from the table.
    press("clear");
    EXPECT_EQ(before - diamonds(), kLegionBaseTable->clearCDDiamond);
    press("quick");
    run(2);
    EXPECT_EQ(top(), "tzLegionBossWnd");
}

TEST_F(GuildMembership, WhoHasLeftAGuildCanAskItAgain) {
    beExpelled();
    // With Confirm at 0 the guild takes an applicant without an officer, so both rounds get in
    // directly.
    editGuild(player().world(), inventedGuilds().front().id).LegionBaseInfo.Confirm = 0;
    for (int time = 0; time < 2; ++time) {
        open("legion", "tzLegionNoWnd");
        openCard(inventedGuilds().front().name);
        press("apply");
        ASSERT_TRUE(reaches("tzLegionWnd"));
        press("menu");
        press("leave");
        press("yes");
        // Sets the time back on the server and on the client. Otherwise the wait after leaving
        // would stand in the way of the second round.
        player()[g_GameData::LegionInfo].JoinTm = g_GameData::LegionInfo.edit().JoinTm = 0;
    }
}

TEST_F(GuildMembership, AQuickJoinInTheFirstMomentAsksForNoWait) {
    beExpelled();
    Sent<GS_Legion_JoinQuick_Req> sent;
    open("legion", "tzLegionNoWnd");
    // Presses the button as soon as it shows, without letting the window settle first.
    until([&] { return shown("quick"); });
    press("quick");
    EXPECT_EQ(sent.size(), 1u);
    reaches("tzLegionWnd");
}

TEST_F(GuildMembership, AnInvitationInTheChatLeadsIntoItsGuildAndTheProfileNamesIt) {
    constexpr int OpenGuild = 3;
    beExpelled();
    // Follows the invitation as a tap on it in the chat would, with the id of the guild as its
    // data.
    send(CS_Chat_ActionData_Req{EChatId::LegionInvite, OpenGuild});
    ASSERT_TRUE(reaches("tzLegionMemberWnd"));
    press("apply");
    ASSERT_TRUE(reaches("tzLegionWnd"));
    closeWindows();
    showSetWnd();
    run(0.5);
    EXPECT_EQ(text("guild"), "Red Cliff");
    press("guildInfo");
    // The card is now that of the player's own guild, so applying there brings only a notice.
    press("apply");
    EXPECT_EQ(notice(), getStringTable(11214));
}

TEST_F(GuildMembership, TheLogHasDateAndTimeOfTheServersZone) {
    constexpr std::int64_t HalfPastElevenOnNewYearsDay = 23 * Hour + 30 * Minute;
    // The time counts from the start of 1970 in UTC, so this is 23:30 on January 1. Eight hours
    // further east it is 07:30 on January 2, which changes the date as well as the hour.
    guild().log = {{HalfPastElevenOnNewYearsDay, {ELegionLog::Joined, {"Ann"}}}};
    open();
    // The zone is global and would reach into later tests, so the old one is kept and put back at
    // the end. The check between is an EXPECT, which goes on after a failure.
    const int zone = std::exchange(g_ServerZone, 8 * Hour);
    press("log");
    // The line written above is looked for in the last row.
    EXPECT_EQ(row("lines", int(guild().log.size()) - 1).part<Label>("time").text(), "01-02 07:30");
    g_ServerZone = zone;
}

TEST_F(GuildMembership, AnExpelledOfficerKeepsNothingOfTheGuild) {
    open();
    // The marks and lists have to be there before the expulsion, or their absence afterwards would
    // prove nothing.
    ASSERT_TRUE(kLegionHandler->hasRedLegionApply());
    // Leaves a window open that is meant for officers, so that the expulsion has something to
    // close.
    press("menu");
    press("terms");
    auto& chat = g_Self::kChatHandler;
    // Puts a line into the guild's chat, which has to vanish together with its mark.
    chat->onNewChatNtf({textLine(EChatType::ELegion, "Between us")});
    beExpelled();
    EXPECT_TRUE(chat->getChatDatasByType(EChatType::ELegion).empty());
    EXPECT_FALSE(chat->notifyChat_legion);
    EXPECT_EQ(notice(), getStringTable(10681));
    EXPECT_EQ(top(), "tzMainWnd");
    EXPECT_FALSE(kLegionHandler->isOfficer() || kLegionHandler->hasRedPoint());
    EXPECT_TRUE(kLegionHandler->memberList.empty() && kLegionHandler->applyList.empty());
}

TEST_F(GuildMembership, WhoIsExpelledDuringALongBreakLearnsItAfterwards) {
    open();
    ASSERT_FALSE(kLegionHandler->memberList.empty());
    server().faults.next("GS_Legion_Data", Fault::Never);  // the whole data tells enough
    // The expulsion happens while the connection is away and an hour passes, so the client can't
    // see it as it happens and has to notice it on its return.
    server().away(1);
    run(0.5);
    clock.advance(Hour);
    dismiss(guild(), player());
    EXPECT_TRUE(until([&] { return notice() == getStringTable(10681); }));
    EXPECT_EQ(top(), "tzMainWnd");
    EXPECT_TRUE(kLegionHandler->memberList.empty());
}

TEST_F(GuildMembership, WhoIsExpelledLeavesTheGuildsWindowsButNotABattle) {
    // Both rounds take the same way to the line-up of the boss fight. The first is expelled there
    // and lands in the main window, the second is already fighting and stays.
    for (bool fights : {false, true}) {
        open("legion_boss", "tzLegionBossWnd");
        press("fight");
        reaches("tzEmbattleWnd");
        run(1);
        if (fights) {
            press("btnFight");
            press("fight");
            reaches("qnCombatWnd");
        }
        // Taken before the expulsion, because guild() goes by the player's membership. It is
        // needed to let the player in again for the next round.
        Guild& left = guild();
        beExpelled();
        EXPECT_EQ(top(), fights ? "qnCombatWnd" : "tzMainWnd");
        admit(left, player());
        run(1.5);
        closeWindows();
    }
}

TEST_F(GuildMembership, WhoLeavesForAnotherGuildFindsAllWaysIntoOne) {
    open();
    press("menu");
    press("browse");
    // A member who browses can't found a guild. Once the player has left, the same window has to
    // offer it.
    EXPECT_FALSE(shown("create"));
    press(row("guilds", 0), "row");
    press("apply");
    // Confirms leaving the old guild, without which there is no application to another.
    press("yes");
    press("close");
    run(1);
    EXPECT_EQ(top(), "tzLegionNoWnd");
    EXPECT_TRUE(shown("create"));
}

TEST_F(GuildMembership, AFounderAcceptsPromotesExpelsHandsOverAndLeaves) {
    beExpelled();
    found(" Night Watch ");
    EXPECT_EQ(text("name"), "Night Watch");
    // Applicants turn up over time, so this may take up to 90 seconds.
    ASSERT_TRUE(until([] { return kLegionHandler->applyList.size() == 3; }, 90));
    press("applications");
    press(row("applications", 0), "accept");
    press("acceptAll");
    EXPECT_TRUE(shown("empty"));
    back();
    reaches("tzLegionWnd");
    // The founder and the three applicants make four.
    EXPECT_TRUE(text("count").ends_with("4/20"));

    // A leader can't leave while others remain, so the first attempt brings a notice. It works at
    // the end, after the lead has been handed over.
    press("menu");
    press("leave");
    press("yes");
    EXPECT_EQ(notice(), getStringTable(11523));
    press("no");
    press("close");
    press("members");
    EXPECT_FALSE(row("members", 0).part("manage").visible);
    // A copy, because the handler's own list changes with each step while the places below refer
    // to this one.
    auto members = kLegionHandler->memberList;
    manage(2, "adviser");
    EXPECT_EQ(kLegionHandler->getOfficeById(members[2].id()), Office::Adviser);
    // Expelling asks twice. One of the four members goes, which leaves 3/20.
    manage(3, "expel");
    press("confirm");
    EXPECT_EQ(text("count"), "3/20");
    manage(1, "leader");
    press("confirm");
    EXPECT_EQ(kLegionHandler->getSelfOffice(), Office::Member);
    press("close");
    press("menu");
    // The new leader has the office now, and the former one no longer sees the terms.
    EXPECT_FALSE(shown("terms"));
    press("leave");
    press("yes");
    reaches("tzMainWnd");
}

TEST(GuildOfficer, LearnsOfApplicationsOnEnteringTheGame) {
    {
        // The first game ends with this block, after the application has been stored. The second
        // starts on the same device and has to learn of it just by entering.
        Game game({.start = Start::InGame});
        Player& officer = game.player();
        officer.world().transact(
            [&] { addApplication(ownGuild(officer), *playersNear(officer.world(), 20, 1).front()); });
    }
    Game game({.start = Start::InGame, .sameDevice = true});
    EXPECT_TRUE(game.until([] { return kLegionHandler->hasRedLegionApply(); }, 2));
}

TEST_F(GuildMembership, WhomAnotherOfficerOrGuildHasAcceptedLeavesTheList) {
    Player& other = player().world().ofAccount("another");
    // The second account gets a role that may accept applicants for the same guild, so it acts as
    // the other officer.
    player().world().transact([&] { makeRole(other, "Marigold", Rich); });
    open();
    press("applications");
    const auto applicant = kLegionHandler->applyList.front().id();
    EXPECT_EQ(refusal(other, GS_Legion_ApplyPass_Req{applicant}), 0);
    run(1.5);
    EXPECT_EQ(std::ranges::count(kLegionHandler->applyList, applicant, &LegionApplyInfo::id), 0);

    constexpr int OtherGuild = 3;
    const auto next = kLegionHandler->applyList.front().id();
    // Here a different guild takes the applicant, and the application to this one has to disappear
    // as well.
    player().world().transact([&] { admit(editGuild(other.world(), OtherGuild), *other.world().find(next)); });
    run(1.5);
    EXPECT_EQ(std::ranges::count(kLegionHandler->applyList, next, &LegionApplyInfo::id), 0);
}

TEST_F(GuildMembership, AnAdviserMayOnlyExpelMembersAndOnlySoManyADay) {
    // The day's limit is already reached, so the attempt at the end is refused however many
    // members there are.
    guild().LegionSetInfo.KickCount = kLegionBaseTable->dailyKickLimit;
    open();
    press("members");
    constexpr int Officers = 4;
    // Places 0 to 3 are officers, whom an adviser can't manage. Place 4 is the first plain member,
    // so the loop includes it.
    for (int place = 0; place <= Officers; ++place)
        EXPECT_EQ(row("members", place).part("manage").visible, place == Officers);
    press(row("members", Officers), "manage");
    EXPECT_FALSE(shown("offices"));
    press("confirm");
    EXPECT_EQ(notice(), getStringTable(10398));
}

TEST_F(GuildMembership, OnlyWhatHasChangedIsChargedAndBadTextsStayHere) {
    open();
    press("crest");
    press("change");
    // Counts the requests for a new name, including any that the two bad names might cause.
    Sent<GS_Legion_NameChange_Req> sent;
    auto before = diamonds();
    // A blank name and one with an accent are stopped in the client, each with a notice of its
    // own.
    for (auto [name, toast] : {std::pair{" ", 10762}, {"Café", 10753}}) {
        type("input", name);
        press("change");
        EXPECT_EQ(notice(), getStringTable(toast));
    }
    // With the blank at its end cut off this is the old name, so only the emblem counts as changed
    // and only its price is charged.
    type("input", "Dawn Guard ");
    press(Panel(*part("emblems").children()[6]), "");
    press("change");
    EXPECT_TRUE(sent.empty());
    EXPECT_EQ(before - diamonds(), kLegionBaseTable->iconChangeDiamond);
    type("input", "Dusk Guard");
    press("change");
    press("close");
    EXPECT_EQ(text("name"), "Dusk Guard");

    press("editNotice");
    press("confirm");
    EXPECT_EQ(notice(), getStringTable(10756));
    // Quotes and outer blanks have to arrive unchanged: unlike a name, a notice isn't trimmed.
    type("input", " \"Rest\" day ");
    press("confirm");
    EXPECT_EQ(guild().LegionSetInfo.LegionSign, " \"Rest\" day ");
}

TEST_F(GuildMembership, TheNoticeBubbleComesAndGoesAndTheLevelPagesGoRound) {
    open();
    run(0.5);
    EXPECT_TRUE(shown("bubble"));
    run(3);
    EXPECT_FALSE(shown("bubble"));
    press("noticeBoard");
    press("levels");
    // Goes down from the guild's own level to page 1; from level 3 that takes two presses. One
    // more press to the left comes round to the highest level.
    for (int page = kLegionHandler->getMyLegionLevel(); page > 1; --page) press("left");
    EXPECT_EQ(text("rolls"), getStringTable(10751));
    press("left");
    EXPECT_EQ(text("page"), getStringTable(13121, maxLegionLevel()));
}

TEST_F(GuildMembership, MembersAndLogAreAskedForAtMostEveryTenSeconds) {
    open();
    Sent<GS_Legion_Members_Req> members;
    Sent<GS_LegionAux_LogList_Req> logs;
    // The pauses add up. At 0 and 4 seconds one request has been sent, and at 10 the second is
    // due.
    for (auto [pause, asked] : {std::pair{0, 1u}, {4, 1u}, {6, 2u}}) {
        run(pause);
        for (auto* button : {"members", "log"}) {
            press(button);
            press("close");
        }
        EXPECT_EQ(members.size(), asked);
        EXPECT_EQ(logs.size(), asked);
    }
    EXPECT_EQ(guildNeighbours().size(), guild().members.size() - 1) << "the lands to visit";
}

TEST_F(GuildMembership, TheHallLeadsToTheShopAndTheChatAndInvitesTheWorld) {
    open();
    for (auto [button, window] : {std::pair{"shop", "tzShopWnd"}, {"chat", "tzChatWnd"}}) {
        press(button);
        reaches(window);
        back();
        run(0.5);
    }
    Sent<CS_Chat_LegionInvite_Req> sent;
    // Two taps without a pause between them, unlike two separate visits to the button.
    for (int taps = 0; taps < 2; ++taps) tap("recruit");
    EXPECT_EQ(notice(), getStringTable(10407));
    EXPECT_EQ(sent.size(), 1) << "a hasty finger posts it once";
}
