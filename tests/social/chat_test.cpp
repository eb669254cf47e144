// The chat: writing, history, shares, private chats and blocking.
#include "engine/scene/edit_box.h"
#include "game/battle/results/results.h"
#include "game/battle/results/sample_battle.h"
#include "game/common/foundation/self_role.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/chat/chat_wnd.h"
#include "game/social/friends/friend_handler.h"
#include "game/social/mail/mail_handler.h"
#include "protocol/looks.h"
#include "server/common/calendar.h"
#include "server/common/population.h"
#include "server/social/chat_shares.h"
#include "server/social/world_chat.h"
#include "tests/sent.h"
#include "tests/server/ask.h"
#include "tests/social/social_game.h"

// Drives the chat from both ends: lines come in by posts on the server or straight into the
// client's handler, and the tests look at the handler's lists and at the lines on the screen.
// ChatGame opens the chat window, while SocialGame alone leaves it closed. Lines of the world
// channel stand oldest first and stop at CHAT_MAX_LINE, and earlier ones are fetched in pages when
// the list is scrolled to its top. Where something has to outlast a restart, a first game ends in
// its own block and a second one begins on the same device.
static auto& chat = g_Self::kChatHandler;
// This is the handler's live list, so a size has to be copied before the step that may change it.
static const std::deque<ChatInfo>& world() { return chat->getChatDatasByType(EChatType::EWorld); }

namespace {
struct ChatGame : SocialGame {
    explicit ChatGame(bool sameDevice = false) : SocialGame(sameDevice) { press("chat"); }
    ListView& lines() { return dynamic_cast<ListView&>(part("lines")); }
    Panel line(int index) {
        // Scrolls first and lets the game run, so that the line has a cell to return.
        lines().scrollTo(index);
        run(0.5);
        return Panel(*lines().cell(index));
    }
    Panel lastLine() { return line(lines().count() - 1); }
    void write(std::string_view words) {
        type("input", words);
        press("send");
    }
    void readAllHistory() {
        // Each visit to the top asks for an earlier page, and the wait lets it arrive before the
        // next.
        for (int page = 0; page < 3; ++page) {
            lines().scrollTo(0);
            run(1.5);
        }
    }
    Player& neighbour() { return *player().world().find(inventedId(9)); }
};
}

TEST(Chat, APlayerWritesMeetsTheCooldownAndSendsAFace) {
    ChatGame game;
    const std::size_t before = world().size();
    game.press("send");
    EXPECT_EQ(game.notice(), "Write something first.");
    game.write("[color=0xFF0000]Hello[/color]");
    // What a player types is shown as it stands, so the tags appear as text and colour nothing.
    EXPECT_EQ(game.lastLine().part<Label>("words").text(), "[color=0xFF0000]Hello[/color]");
    EXPECT_TRUE(game.lastLine().part<Label>("words").style().plain);
    game.write("Again");
    EXPECT_TRUE(game.notice().starts_with("Wait"));
    EXPECT_EQ(game.text("input"), "Again");
    EXPECT_EQ(world().size(), before + 1) << "the server sends no copy";

    // The guild's channel does not share the cooldown, so the face goes out at once.
    game.press("guild");
    game.press("faces");
    game.press("face54");
    EXPECT_TRUE(game.lastLine().part("face").shown());
    EXPECT_FALSE(game.lastLine().part("translate").shown());
    game.shot("chat_guild");
    // Sent past the client's windows, to show that the server itself keeps the cooldown and the
    // system's channel closed.
    EXPECT_EQ(refusal(game.player(), CS_Chat_Send_Req{EChatType::EWorld, "Fast"}), EErrorCode::Cooling);
    EXPECT_NE(refusal(game.player(), CS_Chat_Send_Req{EChatType::ESystem, "Forged"}), 0);
}

TEST(Chat, AfterTheServersClockWasSetBackNobodyWaitsForIt) {
    // The wait is 1010 less the present time, thus 10.5 at 999.5 and 6 at 1004. A time slightly
    // before WorldCD still counts, but at 500 the rest would be 510 seconds, so the clock is taken
    // as set back and nobody waits.
    const ChatState state{.WorldCD = 1000};
    for (auto [now, wait] : {std::pair{999.5, 10.5}, {1004, 6}, {1010, 0}, {500, 0}})
        EXPECT_EQ(secondsToWait(state, EChatType::EWorld, now), wait) << now;
}

TEST(Chat, WhatIsBeingReadStaysInPlace) {
    ChatGame game;
    const std::size_t firstPage = world().size();
    ASSERT_EQ(firstPage, 15u);
    game.lines().scrollTo(0);
    game.run(0);
    auto placeOf = [&](std::size_t index) { return game.lines().cell(int(index))->screenRect().y; };
    const float before = placeOf(1);
    ASSERT_TRUE(game.until([&] { return world().size() > firstPage; }, 3));
    game.run(0.5);
    // The line at index 1 has moved back by as many lines as came in front. If a page of 15
    // arrived, it is now at 16.
    EXPECT_NEAR(placeOf(world().size() - firstPage + 1), before, 1) << "history has come in front";
    EXPECT_TRUE(std::ranges::is_sorted(world(), {}, &ChatInfo::ChatTm));
    EXPECT_EQ(std::ranges::adjacent_find(world(), {}, [](auto& line) { return line.Content.Label; }), world().end())
        << "nobody repeats the line before";

    while (world().size() < CHAT_MAX_LINE) chat->onNewChatNtf({lineBy(game.neighbour(), "More")});
    const float middle = game.line(60).root().screenRect().y;
    chat->onNewChatNtf({lineBy(game.neighbour(), "One too many")});
    game.run(0.5);
    EXPECT_EQ(world().size(), CHAT_MAX_LINE);
    EXPECT_NEAR(placeOf(59), middle, 1) << "the oldest line has gone";
}

TEST(Chat, HasWhatWasSaidDuringALongBreak) {
    constexpr int Said = 20;  // more than a page
    for (bool readsHistory : {false, true}) {
        SCOPED_TRACE(readsHistory);
        ChatGame game;
        if (readsHistory) {  // asks for more as the line breaks, and again before the data has come
            // This request for history never gets an answer, so it is still open when the
            // connection breaks.
            game.server().faults.next("CS_Chat_Data", Fault::Never);
            game.lines().scrollTo(0);
            game.run(1.2);
            game.server().faults.next("GS_Game_Data", Fault::Late, 1.5);
        }
        game.server().away(1);
        game.run(0.5);
        game.clock.advance(Hour);
        for (int line = 1; line <= Said; ++line)
            post(game.neighbour(), lineBy(game.neighbour(), format("Line %d", line)));
        auto isNews = [](auto& line) { return line.Content.Label.starts_with("Line"); };
        ASSERT_TRUE(game.until([&] { return std::ranges::any_of(world(), isNews); }, 10));
        game.readAllHistory();
        // An exact count shows both a lost line and one that came twice.
        EXPECT_EQ(std::ranges::count_if(world(), isNews), Said);
        EXPECT_TRUE(std::ranges::is_sorted(world(), {}, &ChatInfo::ChatTm));
    }
}

TEST(Chat, WhoeverHadReadItAllStillFindsWhatWasSaidDuringALongBreak) {
    // 5 lines during the break and 12 after it make 17, more than the first page of 15, so the
    // history must supply the rest.
    constexpr int Meanwhile = 5, Afterwards = 12;
    ChatGame game;
    game.readAllHistory();
    hideChat();
    game.server().away(1);
    game.run(0.5);
    game.clock.advance(Hour);
    int said = 0;
    auto hear = [&](int lines) {
        while (lines--) post(game.neighbour(), lineBy(game.neighbour(), format("Line %d", ++said)));
    };
    hear(Meanwhile);
    const std::size_t before = world().size();
    // The list shrinks because the client drops what it had read and starts with a fresh page;
    // otherwise the gap would stay unseen behind a history already read to its start.
    ASSERT_TRUE(game.until([&] { return world().size() < before; }, 10)) << "the chat begins anew";
    hear(Afterwards);
    game.run(1);
    game.press("chat");
    game.readAllHistory();
    EXPECT_EQ(std::ranges::count_if(world(), [](auto& line) { return line.Content.Label.starts_with("Line"); }), said);
}

TEST(Chat, EveryKindOfShareOpensItsWindow) {
    ChatGame game;
    game.readAllHistory();
    shareWithWorld(sampleResult(), {});
    game.run(0.5);
    game.press("confirm");
    for (auto [kind, window] : {std::pair{EChatId::BarShare, "tzChatBarInfoWnd"},
                                {EChatId::SeasonHero, "tzChatBarInfoWnd"},
                                {EChatId::HeroShare, "tzTipHeroWnd"},
                                {EChatId::EquipShare, "tzTipEquipWnd"},
                                {EChatId::FormationShare, "tzChatFormationInfoWnd"},
                                {EChatId::BattleResult, "tzComBalanceDataWnd"},
                                {EChatId::BattleCollect, "tzComBalanceDataWnd"},
                                {EChatId::HeroComment, "tzChatHeroCommentInfoWnd"},
                                {EChatId::LegionInvite, "tzLegionMemberWnd"}}) {
        SCOPED_TRACE(kind);
        auto share = std::ranges::find(world(), kind, &ChatInfo::kind);
        ASSERT_NE(share, world().end());
        Panel cell = game.line(int(share - world().begin()));
        game.shot(format("chat_share%d", kind));
        game.press(cell, "caption");
        ASSERT_EQ(game.top(), window);
        if (game.top() == "tzComBalanceDataWnd") {
            EXPECT_EQ(game.shown("share"), kind == EChatId::BattleCollect);
        }
        if (kind == EChatId::HeroComment) {
            game.press("like");
            EXPECT_EQ(game.textIn("like", "votes"), "1");
        }
        game.backTo("tzChatWnd");
    }
}

TEST(Chat, AMalformedLineShowsNothingOfAnother) {
    ChatGame game;
    ChatInfo hero = heroLine(game.neighbour(), game.neighbour().read(g_GameData::HeroList)[0]->HeroBaseInfo);
    ChatInfo broken = hero;
    broken.Action->Data = "nonsense";
    for (auto& [good, bad, part] : {std::tuple{hero, broken, "thing"},
                                    {lineBy(game.neighbour(), "#001"), lineBy(game.neighbour(), "#999"), "face"}}) {
        // Twenty good lines fill the cells of the list, then twenty bad ones take them over. A
        // part that isn't hidden again would show the picture of the earlier line.
        chat->onNewChatNtf(std::vector(20, good));
        EXPECT_TRUE(game.lastLine().part(part).shown());
        chat->onNewChatNtf(std::vector(20, bad));
        EXPECT_FALSE(game.lastLine().part(part).shown());
    }
}

TEST(Chat, APrivateTalkIsAnsweredAndOutlastsARestart) {
    {
        SocialGame game;
        game.press("friend");
        game.press("friendList", "chat");
        game.type("input", "Hi there");
        game.press("send");
        const auto partner = chat->curPrivateChatPlayerInfo.value().RoleId;
        // The second line is the partner's answer. It came while the talk was open, so it leaves
        // no unread mark.
        ASSERT_TRUE(game.until([=] { return chat->getPrivateChatData(partner).size() == 2; }));
        EXPECT_FALSE(chat->isInPrivateRecord(partner));
    }
    // A new game on the same device has to find the talk again, in the order it was written.
    ChatGame game(true);
    game.press("private");
    game.shot("chat_partners");
    game.press("partner1");
    game.shot("chat_private");
    EXPECT_TRUE(game.line(0).part("ownHead").shown());
    EXPECT_TRUE(game.line(1).part("otherHead").shown());
    game.press("close");
    game.press("partner1", "delete");
    EXPECT_TRUE(game.shown("empty"));
}

TEST(Chat, APrivateLineIsReadOnlyWhileItsTalkIsOnTheScreen) {
    ChatGame game;
    const auto partner = game.neighbour().id();
    // Brings in one line from the neighbour and tells whether it is left unread; isInPrivateRecord
    // is true for a partner with unread lines.
    auto hear = [&] {
        ChatInfo line = lineBy(game.neighbour(), "Where are you?");
        line.ChatType = EChatType::EPrivate;
        chat->onNewChatNtf({line});
        game.run(0.2);
        return chat->isInPrivateRecord(partner);
    };
    showChatPrivate(game.neighbour().read(g_GameData::RoleBaseInfo));
    game.run(0.5);
    EXPECT_FALSE(hear());
    game.press("world");
    EXPECT_TRUE(hear()) << "another channel is being read";
    game.press("private");
    game.press("partner1");
    EXPECT_FALSE(chat->isInPrivateRecord(partner));
    showMailWnd();
    game.run(0.5);
    EXPECT_TRUE(hear()) << "another window covers the chat";
    game.back();
    game.run(0.5);
    EXPECT_FALSE(chat->isInPrivateRecord(partner));

    hideChat();
    EXPECT_TRUE(hear());
    showChatPrivate(game.player().world().find(inventedId(10))->read(g_GameData::RoleBaseInfo));
    game.run(0.5);
    EXPECT_TRUE(chat->isInPrivateRecord(partner)) << "another talk doesn't show it";

    showChatPrivate(game.neighbour().read(g_GameData::RoleBaseInfo));
    while (chat->getPrivateChatData(partner).size() < CHAT_MAX_LINE_PRI) hear();
    const float middle = game.line(20).root().screenRect().y;
    hear();
    EXPECT_NEAR(game.lines().cell(19)->screenRect().y, middle, 1) << "the oldest line has gone";
}

TEST(Chat, WhatWasWrittenToAnAbsentPlayerWaitsForThem) {
    std::int64_t partner = inventedId(9);
    {
        SocialGame game;
        ChatInfo line = lineBy(*game.player().world().find(partner), "Where are you?");
        line.ChatType = EChatType::EPrivate;
        line.TargetId = g_Self::getPlayerId();
        // Nobody is there to receive the line, so the server has to hold it until the next login.
        game.player().online = false;
        game.player().world().transact([&] { post(*game.player().world().find(partner), line); });
    }
    SocialGame game(true);
    game.run(2);
    ASSERT_EQ(chat->getPrivateChatData(partner).size(), 1u);
    EXPECT_EQ(chat->getChatObjectList().size(), 1u);
    EXPECT_TRUE(hasRedPoint(ERedPointType::Chat));
}

TEST(Chat, ABlockedSenderIsSilentUntilUnblocked) {
    ChatGame game;
    auto hears = [&] {
        // Growth tells of a heard line only while the list is shorter than CHAT_MAX_LINE, since a
        // full one keeps its size.
        const std::size_t before = world().size();
        post(game.neighbour(), lineBy(game.neighbour(), "Buy gold"));
        game.run(1.5);
        return world().size() > before;
    };
    ASSERT_TRUE(hears());
    game.press(game.lastLine(), "otherHead");
    game.press("block");
    EXPECT_FALSE(hears());
    game.closeWindows();
    game.run(0.5);
    game.press("friend");
    game.press("blocked");
    game.shot("friends_blocked");
    game.press("unblock");
    EXPECT_TRUE(game.shown("noBlocked"));
    EXPECT_TRUE(hears());
}

TEST(Chat, BlockingLeavesNoUnreadMarkAndKeepsTheOwnLines) {
    SocialGame game;
    const RoleBaseInfo partner = game.player().world().find(inventedId(9))->read(g_GameData::RoleBaseInfo);
    ChatInfo line = textLine(EChatType::EPrivate, "Buy gold");
    line.RoleBaseInfo = partner;
    chat->onNewChatNtf({line});
    EXPECT_TRUE(chat->hasRedPoint());
    blockPlayer(partner);
    EXPECT_FALSE(chat->hasRedPoint());
    line.SendRoleBaseInfo = *g_GameData::RoleBaseInfo;  // as when the player shares a battle
    chat->onNewChatNtf({line});
    // Blocking removes the mark but not the talk, so the first line is still there, and the
    // player's own one joins it.
    EXPECT_EQ(chat->getPrivateChatData(partner.RoleId).size(), 2u);
}

TEST(Chat, BehindABlockedSendersLinesAreOlderOnes) {
    {
        ChatGame game;
        blockPlayer(game.neighbour().read(g_GameData::RoleBaseInfo));
        game.player().world().transact([&] {
            // Forty lines, from 40 seconds ago to one second ago, fill more than two pages of 15.
            // The new game can show none of them, so it must go on to what lies behind them.
            for (int second = -40; second < 0; ++second) {
                ChatInfo line = lineBy(game.neighbour(), "Buy gold");
                line.ChatTm += second;
                post(game.neighbour(), line);
            }
        });
    }
    ChatGame game(true);
    game.run(2);
    EXPECT_FALSE(world().empty());
}

TEST(Chat, BlockedLinesLeaveNoGapInALongTalk) {
    ChatGame game;
    blockPlayer(game.neighbour().read(g_GameData::RoleBaseInfo));
    Player& friendly = *game.player().world().find(inventedId(8));
    int second = 0;
    auto hear = [&](Player& sender) {
        ChatInfo line = lineBy(sender, "Hello");
        line.ChatTm += ++second;
        chat->onNewChatNtf({line});
    };
    for (int time = 0; time < 50; ++time) hear(game.neighbour());
    for (int time = 0; time < 120; ++time) hear(friendly);
    Sent<CS_Chat_Data_Req> pages;
    chat->reqChatData(EChatType::EWorld);
    ASSERT_EQ(pages.size(), 1u);
    // The next page starts behind the lines the client has kept. Were the 50 blocked ones counted
    // as well, the start would lie too far back and the lines between would be left out.
    EXPECT_EQ(pages[0].Start, int(CHAT_MAX_LINE));
}

TEST(Chat, OthersTalkByThemselves) {
    SocialGame game;
    for (int minute = 0; minute < 8; ++minute) {
        game.clock.advance(Minute);
        game.run(0.2);
    }
    EXPECT_FALSE(world().empty());
}

TEST(Chat, TwoRealPlayersTalkAndBefriendEachOther) {
    SocialGame game;
    World& server = game.player().world();
    Player& other = server.ofAccount("another");
    server.transact([&] {
        // The second player has no client; they act by requests to the server alone.
        makeRole(other, "Marigold", Rich);
        enterGame(other);
    });
    const auto self = g_Self::getPlayerId();
    EXPECT_EQ(refusal(other, CS_Chat_Send_Req{EChatType::EPrivate, "Hello", self}), 0);
    EXPECT_EQ(refusal(other, GS_Friends_Apply_Req{{self}}), 0);
    game.run(2.5);
    EXPECT_EQ(chat->getPrivateChatData(other.id()).at(0).Content.Label, "Hello");
    EXPECT_TRUE(hasRedPoint(ERedPointType::Chat));

    game.press("friend");
    game.press("applies");
    game.press("acceptAll");
    EXPECT_EQ(refusal(other, GS_Friends_ActionGive_Req{{self}}), 0);
    game.run(1.5);
    EXPECT_EQ(g_GameData::FriendsList->back().id(), other.id());
    EXPECT_EQ(g_GameData::FriendsList->back().ActionMe, EGiftState::Given);

    EXPECT_EQ(refusal(other, GS_Reset_RoleName_Req{"Larkspur"}), 0);
    EXPECT_EQ(refusal(other, CS_Chat_Send_Req{EChatType::EPrivate, "Guess who", self}), 0);
    game.run(1.5);
    // A partner who was renamed after the first line has to appear under the new name in the list
    // of talks.
    EXPECT_EQ(chat->getChatObjectList().at(0).RoleName, "Larkspur");
}
