// A run of the bloody contest, as the server keeps it beside the player's BloodyBaseInfo.
#pragma once
#include "protocol/bloody.h"
#include "server/common/player.h"

struct BloodyRun {
    BloodyTeamInfo team, enemy;
    std::int64_t enemyId = 0;  // who lends the opponent his name
    std::vector<BloodyShopSlot> shop;
    std::vector<int> pool;  // the heroes who come to its shop: few enough to meet copies
    int refreshes = 0;      // since the last fight
    FIELDS(BloodyRun, team, enemy, enemyId, shop, pool, refreshes)
};
inline const Kept<BloodyRun> bloodyRun{"BloodyRun"};

// ---- bloody_season.cpp
BloodyBaseInfo& contestOf(Player& player);  // as it is by now; refuses while it is locked for him
BloodyRun& runOf(Player& player);           // refuses unless one is under way, in a season that isn't settled
BloodyInfo tellContest(Player& player);
void keepTopRun(Player& player);  // for the ranking, if it is his best on the top level

// ---- bloody_shop.cpp
void openShop(Player& player);     // at the start of a run
void restockShop(Player& player);  // after a fight: opens what his wins have earned, and replaces what isn't locked

// ---- bloody_fights.cpp
void beginRun(Player& player);
BloodyTeamInfo inventContestTeam(int level, int wins);  // what one may have bought by then
BattleHeroDetail contestFighter(const BloodyHero& hero, double strength = 1);
std::vector<int> pickContestHeroes(int count);
