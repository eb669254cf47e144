// The notices of new functions, the list of them, and the tags on buildings.
#include "game/modes/campaign/new_function.h"

#include "game/city/map/marks.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/force_tables.h"
#include "game/common/tables/player_tables.h"
#include "game/common/window/new_tag.h"
#include "server/common/player.h"
#include "tests/patient_game.h"

namespace {
// Plays the notices of newly opened functions: a test marks a function unclaimed, pushes its
// notice and checks when the notice window comes to the top. The server's player and the client's
// game data each keep a list of claimed functions, so unclaim takes the function out of both.
// Notices wait behind other windows, so the tests close those or go back to the main one before
// they look.
struct NewFunctions : testing::Test {
    void unclaim(int function) {
        std::erase(game.player()[g_GameData::FuncAwardInfo].FuncList, function);
        std::erase(g_GameData::FuncAwardInfo.edit().FuncList, function);
    }
    MainScreenGame game;
};
}

TEST_F(NewFunctions, OneClaimedFromTheListHoldsUpNoOther) {
    game.closeWindows();
    unclaim(EFuncType::Arena);
    showNewFuncListWnd();
    for (int function : {EFuncType::Arena, EFuncType::Pata})
        g_Self::kNewFunctions->pushHomeFunShow(qnFunctionUnlockTable[function]);
    game.run(2);
    game.press("get");
    ASSERT_TRUE(g_Self::isFuncAwardGetted(EFuncType::Arena));
    game.run(3);
    game.shot("new_function_list");

    // Pata is unclaimed here, after Arena has been claimed from the list; its notice, pushed
    // behind Arena's, has to come up by itself.
    unclaim(EFuncType::Pata);
    game.closeWindows();
    game.run(2);
    ASSERT_EQ(game.top(), "tzNewFuncWnd");
    EXPECT_EQ(game.text("name"), std::string(qnFunctionUnlockTable[EFuncType::Pata].name));
}

TEST_F(NewFunctions, OneThatTheServerRefusesIsLeft) {
    game.closeWindows();
    // Forgotten in the client's copy alone, so the client offers a claim that the server, whose
    // list is untouched, turns down.
    std::erase(g_GameData::FuncAwardInfo.edit().FuncList, EFuncType::Arena);
    showNewFuncListWnd();
    g_Self::kNewFunctions->pushHomeFunShow(qnFunctionUnlockTable[EFuncType::Arena]);
    game.run(1);
    game.closeWindows();
    game.run(2);
    ASSERT_EQ(game.top(), "tzNewFuncWnd");
    game.press("get");
    game.run(1);
    EXPECT_EQ(game.top(), "tzMainWnd");
}

TEST_F(NewFunctions, OneClosedByTheBackKeyWaitsForTheNextReturn) {
    unclaim(EFuncType::Arena);
    game.press("menu");
    g_Self::kNewFunctions->pushHomeFunShow(qnFunctionUnlockTable[EFuncType::Arena]);
    game.back();
    ASSERT_TRUE(game.reaches("tzNewFuncWnd"));
    // Closing without claiming keeps the notice pending: the main window stays clear for now, and
    // the notice returns after the next trip to the menu and back.
    game.back();
    game.run(1);
    ASSERT_EQ(game.top(), "tzMainWnd");
    game.press("menu");
    game.back();
    EXPECT_TRUE(game.reaches("tzNewFuncWnd"));
}

TEST_F(NewFunctions, OneThatAChapterOpensDoesntCoverANewLevel) {
    constexpr int Chapter = 5;
    unclaim(qnForceTable[Chapter].desc_funId);
    game.player().give(EResourceType::Money, EMoneyType::RoleExp, getExpNeed(g_Self::getLevel()));
    ASSERT_TRUE(game.reaches("tzShowLevelUpWnd"));
    g_Self::kNewFunctions->announceInCampaign(Chapter);
    game.run(1);
    ASSERT_EQ(game.top(), "tzShowLevelUpWnd");
    game.back();
    EXPECT_TRUE(game.reaches("tzNewFuncWnd"));
}

TEST_F(NewFunctions, ALockedAltarIsNotNewForItsFurnaces) {
    const int opens = qnFunctionUnlockTable[EFuncType::SmeltHeroReset].unlockVal;
    g_Self::kNewTagHandler->tags.set(ENewTagType::SmeltHeroFrag, NEWTAG_STATE_OPEN);
    // The tag is open in both turns, so the level alone decides: with an unlockVal of 30, level 29
    // gives false and 30 gives true.
    for (int level : {opens - 1, opens}) {
        g_GameData::RoleBaseInfo.edit().Level = level;
        EXPECT_EQ(isBuildingNew(EFuncType::SmeltHeroReset), level == opens);
    }
}
