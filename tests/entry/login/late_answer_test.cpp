// The connection breaks right after a tap, for so long that the player is told to try again. The server has served the
// request all the same, and what it cost must not be lost.
#include "game/battle/rules/battle.h"
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/message.h"
#include "protocol/arena.h"
#include "protocol/line_up.h"
#include "server/common/player.h"
#include "tests/patient_game.h"

namespace {
// Starts in the game and closes the windows open by then, as the tests act on whatever is on top.
struct Tunnel : PatientGame {
    Tunnel() : PatientGame({.start = Start::InGame}) { closeWindows(); }

    void open(std::string_view sample) {
        std::ranges::find(windowSamples(), sample, &WindowSample::name)->open();
        run(1);
    }
    // The fault is set before the tap, as it waits for the next such request. The notice has to
    // come within 17 seconds, while the server is still away for 20, so the answer can arrive only
    // after this returns.
    void tapBefore(std::string_view id, const std::string& request) {
        server().faults.next(request, Fault::Lose);
        tap(id);
        server().away(20);
        EXPECT_TRUE(until([&] { return notice() == getStringTable(10663); }, 17));
    }
    // Stops at the line-up with no fight begun; the caller still has to tap btnFight there.
    void fightRival() {
        press("rival5", "btnFight");
        reaches("tzEmbattleWnd");
        run(0.5);
    }
    int fights() { return player().read(g_GameData::ArenaInfo).CombatCount; }
};
}

TEST(LateAnswer, ShowsADrawToWhoHasStayed) {
    Tunnel game;
    game.open("tzBarWnd");
    game.tapBefore("btnTen", "GS_Bar_Draw");
    EXPECT_TRUE(game.reaches("tzBarGetTenWnd"));
}

TEST(LateAnswer, TellsWhoHasGoneWhatTheyHaveDrawn) {
    Tunnel game;
    game.open("tzBarWnd");
    game.tapBefore("btnTen", "GS_Bar_Draw");
    game.backTo("tzMainWnd");
    EXPECT_TRUE(
        game.until([&] { return game.top() == "tzBarGetHeroCardWnd" || game.top().starts_with("tzAward"); }, 15));
}

TEST(LateAnswer, WhoHasGoneBeginsANewFightWithTheirTeamOfNow) {
    Tunnel game;
    game.open("tzArenaWnd");
    const int before = game.fights();
    game.fightRival();
    game.tapBefore("btnFight", "GS_Arena_FightStart");
    game.backTo("tzArenaWnd");
    // Runs past the end of the 20 seconds away, so that a late answer to the first start has time
    // to come and must not open a battle.
    game.run(12);
    EXPECT_FALSE(g_isFighting());
    auto slots = g_GameData::BattleLayout->Layout;
    slots.resize(LineUpSlots);
    std::swap(slots[0], slots[1]);
    GS_Formation_SetLayout_Req moved;
    std::ranges::copy(slots, moved.Layout.begin());
    send(moved);
    game.run(1);
    game.fightRival();
    game.press("btnFight");
    ASSERT_TRUE(g_isFighting());
    // Index counts from 1: the hero with Index 1 must be the one in Layout[0], who stood in
    // slots[1] before the swap. Resuming the first battle would show the old order.
    for (auto& hero : g_CombatSystem->battle().info.Self.front().HeroList)
        EXPECT_EQ(hero.TemplateId, g_GameData::BattleLayout->Layout[hero.Index - 1]);
    EXPECT_EQ(game.fights(), before) << "only a fight that has been fought takes an attempt";
}
