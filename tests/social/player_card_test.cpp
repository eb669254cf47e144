// Tapping a player opens their card, with everything that can be done there.
#include "game/social/players/player_card.h"
#include "game/city/map/city_map.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/openers.h"
#include "game/heroes/collection/hero_wnd.h"
#include "game/homeland/visit/visit_list_wnd.h"
#include "game/social/friends/friend_handler.h"
#include "protocol/arena.h"
#include "protocol/friends.h"
#include "server/common/population.h"
#include "server/social/world_chat.h"
#include "tests/patient_game.h"
#include "tests/sent.h"

// Asks the server directly for a role's card, without tapping anybody, and allows half a second
// for the answer to open it. What param means depends on the kind: below it is a guild's number
// for Legion and a rank for Arena.
static void ask(Game& game, std::int64_t roleId, int kind, std::int64_t param = 0) {
    send(GS_Formation_TipsInfo_Req{.PlayerId = roleId, .kind = kind, .param = param});
    game.run(0.5);
}

TEST(PlayerCard, AWalkerIsShownAsAFriendOrAStranger) {
    MainScreenGame game;
    send(GS_Friends_Recommend_Req{});
    game.run(1);
    auto& walkers = dynamic_cast<CityMap&>(game.part("city")).cityHeroMgr;
    for (auto [walker, isFriend] : {std::pair{walkers.playerHeroF, true}, {walkers.playerHeroR, false}}) {
        // An assertion, since the next line follows the pointer.
        ASSERT_TRUE(walker) << isFriend;
        walker->doClickAction();
        game.run(1);
        ASSERT_EQ(game.top(), "tzTipPlayerWnd");
        EXPECT_EQ(game.shown("unfriend"), isFriend);
        EXPECT_EQ(game.shown("addFriend"), !isFriend);
        game.closeWindows();
    }
}

TEST(PlayerCard, AWalkerIsLookedAtAndLiked) {
    MainScreenGame game;
    showPlayerCard(inventedId(3));
    game.run(1);
    ASSERT_EQ(game.top(), "tzTipPlayerWnd");
    game.shot("player_card");
    // The row may hold more children than are in use, so the visible ones are counted: six heroes.
    auto heroes = game.part("heroes").children();
    EXPECT_EQ(std::ranges::count(heroes, true, &Node::visible), 6);
    EXPECT_TRUE(game.shown("homeScore"));

    // Read before the press, because the expected number is derived from it.
    int likes = std::stoi(game.text("likes"));
    game.press("like");
    EXPECT_EQ(game.text("likes"), std::to_string(likes + 1));

    game.tap(heroes[0]->screenRect().center());
    game.run(0.5);
    EXPECT_EQ(game.top(), "tzTipHeroWnd");
    EXPECT_TRUE(game.shown("attributes"));

    // Nothing runs between this call and the check, so no answer has come for the new player yet.
    // The card must already have dropped the old number.
    showTipPlayerWnd({.RoleBaseInfo = {.RoleId = inventedId(4)}}, EFormationTip::Stranger, 0);
    EXPECT_EQ(game.text("likes"), "");  // not those of the previous player
}

TEST(PlayerCard, ItsButtonsFollowWhomItShows) {
    MainScreenGame game;
    std::int64_t other = inventedId(10), pal = inventedId(11);
    // The player's own rank decides about the arena buttons. An opponent of rank 15 stands above
    // 20 and can just be fought, while one of rank 25 stands below and can be swept too.
    g_GameData::ArenaInfo.edit().Rank = 20;
    // Makes pal a friend on the client, so that "unfriend" takes the place of "addFriend" and
    // "block" in the second case.
    g_GameData::FriendsList.edit() = {{.RoleBaseInfo = {.RoleId = pal}}};
    struct Case {
        std::int64_t role;
        int kind, param;
        std::set<std::string> buttons;
    };
    // The player's own card has to come last, since the press of "like" after the loop acts on the
    // card that is still open.
    for (auto& [role, kind, param, buttons] :
         {Case{other, EFormationTip::Stranger, 0, {"addFriend", "block", "chat", "challenge"}},
          {pal, EFormationTip::Legion, 340, {"unfriend", "chat", "challenge"}},
          {other, EFormationTip::Arena, 15, {"arenaFight"}},
          {other, EFormationTip::Arena, 25, {"arenaFight", "arenaSweep"}},
          {g_Self::getPlayerId(), EFormationTip::Friend, 0, {}}}) {
        ask(game, role, kind, param);
        // Goes through all seven buttons, so that a button shown where it doesn't belong fails as
        // well as a missing one.
        for (auto id : {"addFriend", "block", "unfriend", "chat", "challenge", "arenaFight", "arenaSweep"})
            EXPECT_EQ(game.shown(id), buttons.contains(id)) << id << " of kind " << kind;
        // Compares two truths: the guild's text is "340" for the Legion case and must not be for
        // any other.
        EXPECT_EQ(game.text("guild") == "340", kind == EFormationTip::Legion);
    }
    game.press("like");
    EXPECT_EQ(game.notice(), getStringTable(11979));  // not for oneself
}

TEST(PlayerCard, ALineUpExplainsItself) {
    MainScreenGame game;
    ask(game, g_Self::getPlayerId(), EFormationTip::Stranger);
    game.press("lineUp");
    ASSERT_EQ(game.top(), "tzChatFormationInfoWnd");
    EXPECT_FALSE(game.shown("challenge") || game.shown("share"));  // the player's own line-up
    // The line-up window stays open beneath the tooltips, so this pointer and the parts below can
    // be used throughout the loop.
    Node* firstSkill = game.part("skills").children()[0];
    for (auto [part, tooltip] : {std::pair(&game.part("hero"), "tzTipHeroWnd"),
                                 {firstSkill, "tzTipSkillWnd"},
                                 {&game.part("battleFlag"), "tzTipFlagWnd"},
                                 {&game.part("legend"), "tzTipTechWnd"}}) {
        game.tap(part->screenRect().center());
        game.run(0.5);
        ASSERT_EQ(game.top(), tooltip);
        // The tooltip has to be gone before the next tap, or that tap could meet it instead of the
        // line-up.
        Windows::top()->hide();
        game.run(0.5);
    }

    // Now another player's line-up, which can be challenged, unlike the own one above.
    ask(game, inventedId(3), EFormationTip::Stranger);
    game.press("lineUp");
    game.shot("line_up_view");
    // Set up before the press that it has to record.
    Sent<GS_Friends_FightPreview_Req> challenged;
    game.press("challenge");
    ASSERT_EQ(challenged.size(), 1u);
    // The request must name the player whose card led here, which shows that the id was handed on
    // from the card to the line-up window.
    EXPECT_EQ(challenged[0].PlayerId, inventedId(3));
    EXPECT_EQ(game.top(), "tzEmbattleWnd");
}

TEST(PlayerCard, ThePlayersOwnLineUpIsShared) {
    MainScreenGame game;
    showHeroWndTab(EHeroWndTab::Formation);
    game.run(1);
    // The two buttons share an id: this one in the hero window opens the line-up, and the next
    // one, inside that line-up, sends it to the world chat.
    game.press("share");
    ASSERT_EQ(game.top(), "tzChatFormationInfoWnd");
    game.press("share");
    // Reads the chat as the server keeps it, so the line has really been sent and not just drawn
    // on the client.
    auto& lines = game.player().world().read(worldChat);
    ASSERT_FALSE(lines.empty());
    // The action's data is general, so it goes through JSON to become a TipsInfo whose heroes can
    // be counted.
    EXPECT_EQ(fromJson<TipsInfo>(toJson(lines.back().Action->Data)).HeroList.size(), 6u);
}

TEST(PlayerCard, AFriendIsAskedOnce) {
    MainScreenGame game;
    ask(game, inventedId(10), EFormationTip::Stranger);
    Sent<GS_Friends_Apply_Req> asked;
    // The second press comes at once, with no run in between, and must not send another request.
    // The button turns grey instead.
    for (int i = 0; i < 2; ++i) game.press("addFriend");
    EXPECT_EQ(asked.size(), 1u);
    EXPECT_TRUE(game.part("addFriend").grey);
}

TEST(PlayerCard, FriendsAreFriendsToTheirNeighbours) {
    MainScreenGame game;
    showHomeLandVisitListWnd();
    game.run(1);
    // This card is opened from the list of homes to visit and not through ask, so the kind comes
    // from that window. It must still know its player as a friend.
    game.press("card");
    game.reaches("tzTipPlayerWnd");
    EXPECT_TRUE(game.shown("unfriend"));
    EXPECT_FALSE(game.shown("addFriend"));
}
