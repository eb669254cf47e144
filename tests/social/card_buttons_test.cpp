// What the buttons on a player's card do, from the list in which the player is tapped to the feature behind them.
#include "game/common/window/link.h"
#include "game/homeland/state/home_handler.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/friends/friend_handler.h"
#include "server/common/population.h"
#include "server/social/guild/guild.h"
#include "tests/social/contest_game.h"

namespace {
// Opens another player's card and presses its buttons, then checks the window or the data that the
// press leads to. The usual target is an invented player, whose card tapStranger opens;
// challengesStranger goes on to the window from which btnFight starts a battle. Battles, answers
// and friendships take time, so the tests let the game run on between such a press and its check.
struct CardGame : ContestGame {
    std::int64_t stranger = inventedId(10);

    void tapStranger() {
        showPlayerCard(stranger);
        ASSERT_TRUE(reaches("tzTipPlayerWnd"));
        run(0.3);  // an open card may still show old data
    }
    bool challengesStranger() {
        tapStranger();
        press("challenge");
        return reaches("tzEmbattleWnd");
    }
    // Needs the card to have been opened before, since the window that is found is used at once.
    bool cardIsOpen() { return Windows::find("tzTipPlayerWnd")->isShow(); }
};
}

TEST(CardButtons, AStrangerIsAskedAndBecomesAFriend) {
    CardGame game;
    game.tapStranger();
    game.press("addFriend");
    // The stranger answers in their own time, so the clock moves on a minute at a time, for at
    // most five, and stops as soon as the friendship is there.
    for (int minutes = 0; minutes < 5 && !g_Self::kFriendHandler->isFriendByRoleId(game.stranger); ++minutes) {
        game.clock.advance(60);
        game.run(2);
    }
    // The card is opened again to see its buttons for a friend.
    game.tapStranger();
    EXPECT_TRUE(game.shown("unfriend"));
    EXPECT_FALSE(game.shown("addFriend"));
}

TEST(CardButtons, APlayerIsWrittenToAndThenBlocked) {
    CardGame game;
    auto& chat = g_Self::kChatHandler;
    game.tapStranger();
    game.press("chat");
    ASSERT_EQ(game.top(), "tzChatWnd");
    EXPECT_FALSE(game.cardIsOpen());
    game.type("input", "Hello");
    game.press("send");
    EXPECT_TRUE(game.until([&] { return !chat->getPrivateChatData(game.stranger).empty(); }));

    game.tapStranger();
    // The second press must neither lift the block nor enter the player twice.
    for (int twice = 0; twice < 2; ++twice) game.press("block");
    EXPECT_TRUE(chat->bShield(game.stranger));
    EXPECT_EQ(chat->shielding.size(), 1u);
}

TEST(CardButtons, AStrangerIsFought) {
    CardGame game;
    ASSERT_TRUE(game.challengesStranger());
    EXPECT_FALSE(game.cardIsOpen());
    game.press("btnFight");
    game.fightOut();
    // The outcome is left open, so only the start of the window's name is compared.
    EXPECT_TRUE(game.until([&] { return game.top().starts_with("tzBalance"); })) << game.top();
}

// "How to get it" leads there from the awards of a result, which stays open beneath.
TEST(CardButtons, AStrangerIsFoughtOverTheResultOfAnotherFight) {
    CardGame game;
    // The second round opens the card while the first result is still in front.
    for (int fights = 0; fights < 2; ++fights) {
        ASSERT_TRUE(game.challengesStranger());
        game.press("btnFight");
        ASSERT_TRUE(game.reaches("qnCombatWnd"));
        game.fightOut();
        ASSERT_TRUE(game.until([&] { return game.top().starts_with("tzBalance"); })) << game.top();
        game.run(3);
    }
    game.back();
    EXPECT_TRUE(game.reaches("tzMainWnd"));  // and not the first result
    EXPECT_FALSE(g_isFighting());
}

// From a skill's tip, it leads out of a battle that goes on.
TEST(CardButtons, AStrangerIsFoughtInsteadOfAnother) {
    CardGame game;
    // Neither battle is fought to its end here, so the second challenge replaces a running one.
    for (int fights = 0; fights < 2; ++fights) {
        ASSERT_TRUE(game.challengesStranger());
        game.run(1);
        game.press("btnFight");
        ASSERT_TRUE(game.reaches("qnCombatWnd"));
    }
    ASSERT_TRUE(game.challengesStranger());
    game.run(1);
    // This time the running battle ends beneath the open window, before btnFight is pressed, so
    // its result must not be lost.
    game.fightOut();
    game.press("btnFight");
    EXPECT_TRUE(game.until([&] { return game.top().starts_with("tzBalance"); })) << "the result comes first";
}

TEST(CardButtons, TheirLandIsVisitedAndLeft) {
    CardGame game;
    game.tapStranger();
    game.press("visit");
    ASSERT_TRUE(game.reaches("tzHomeLandVisitWnd"));
    EXPECT_EQ(home->playerHomeland.RoleBaseInfo.RoleId, game.stranger);
    EXPECT_FALSE(home->playerHomeland.PlayerHomelandInfo.BuildList.empty());
    game.run(2);
    game.press("face");
    ASSERT_TRUE(game.reaches("tzTipPlayerWnd"));
    game.press("visit");  // the player is there already
    EXPECT_EQ(game.top(), "tzHomeLandVisitWnd");
    game.back();
    EXPECT_TRUE(game.reaches("tzMainWnd")) << game.top();
}

TEST(CardButtons, AnOpponentOfTheArenaIsSweptOrFought) {
    CardGame game;
    execLink("arena");
    ASSERT_TRUE(game.reaches("tzArenaWnd"));
    game.run(1);
    // Taken before the sweep, which pays at once and without a battle.
    auto honour = getResourceMoneyByType(EMoneyType::Arena);
    game.press("rival5", "name");
    game.press("arenaSweep");
    EXPECT_FALSE(game.cardIsOpen());
    EXPECT_GT(getResourceMoneyByType(EMoneyType::Arena), honour);

    game.closeWindows();
    execLink("arena");
    game.run(4);
    game.press("rival1", "name");
    game.press("arenaFight");
    ASSERT_TRUE(game.reaches("tzEmbattleWnd"));
    EXPECT_FALSE(game.cardIsOpen());
    game.press("btnFight");
    game.fightOut();
    EXPECT_TRUE(game.until([&] { return game.top().starts_with("tzBalance"); })) << game.top();
}

TEST(CardButtons, TheirGuildShowsItsMembers) {
    CardGame game;
    while (!guildOf(*game.player().world().find(game.stranger))) ++game.stranger;
    // The loop has moved on to the first player from inventedId(10) onwards who belongs to a
    // guild, as guildInfo needs one to show.
    game.tapStranger();
    std::string guild = game.text("guild");
    game.press("guildInfo");
    ASSERT_TRUE(game.reaches("tzLegionMemberWnd"));
    game.shot("card_guild");
    EXPECT_EQ(game.textIn("head", "name"), guild);
    // The first card still lies beneath the list, so tapping a member has to bring the same window
    // forward and fill it with that member.
    std::string member = game.textIn("members", "name");
    game.press("members", "name");
    ASSERT_TRUE(game.reaches("tzTipPlayerWnd")) << "the card comes to the front again";
    EXPECT_EQ(game.textIn("banner", "name"), member);
}

TEST(CardButtons, InThePlayersOwnGuildACardTellsTheOffice) {
    CardGame game;
    execLink("legion");
    ASSERT_TRUE(game.reaches("tzLegionWnd"));
    game.press("members");
    ASSERT_TRUE(game.reaches("tzLegionHallWnd"));
    game.press("members", "name");
    ASSERT_TRUE(game.reaches("tzTipPlayerWnd"));
    game.shot("card_member");
    // For a member of the player's own guild, these two labels carry the office.
    EXPECT_EQ(game.text("seenTitle"), "Role");
    EXPECT_EQ(game.text("seen"), "Leader");
}
