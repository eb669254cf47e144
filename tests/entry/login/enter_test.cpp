/*
 * Checks what the player owns after each way in: level 1 and some gold for a new account, level 80
 * and more than 50 heroes for the rich one.
 */
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "tests/entry/tutorial/pupil.h"
#include "tests/game.h"

TEST(Enter, ANewPlayerIsInTheGameWithAllTheirData) {
    Game game;
    enterUntaught(game);
    EXPECT_EQ(g_Self::getLevel(), 1);
    EXPECT_GT(getResourceMoneyByType(EMoneyType::Gold), 0);
}

TEST(Enter, TheRichAccountOwnsEverything) {
    Game game({.start = Start::InGame});
    EXPECT_EQ(g_Self::getLevel(), 80);
    EXPECT_GT(g_GameData::HeroList->size(), 50u);
}
