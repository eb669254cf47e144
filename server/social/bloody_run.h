// A run of the bloody contest: what the server keeps besides the player's BloodyBaseInfo.
#pragma once
#include "protocol/bloody.h"
#include "server/common/player.h"

struct BloodyRun {
    BloodyTeamInfo team, enemy;
    std::int64_t enemyId = 0;  // whose name the opponent has
    std::vector<BloodyShopSlot> shop;
    std::vector<int> pool;  // heroes offered by its shop: few enough that copies turn up
    int refreshes = 0;      // since the last fight
    FIELDS(BloodyRun, team, enemy, enemyId, shop, pool, refreshes)
};
inline const Kept<BloodyRun> bloodyRun{"BloodyRun"};

// ---- bloody_season.cpp
BloodyBaseInfo& contestOf(Player& player);  // brought up to date; refuses while it is locked for the player
BloodyRun& runOf(Player& player);           // refuses unless a run is under way, in a season that isn't settled yet
BloodyInfo tellContest(Player& player);
void keepTopRun(Player& player);  // for the ranking, if it is the player's best on the top level

// ---- bloody_shop.cpp
void openShop(Player& player);     // at the start of a run
void restockShop(Player& player);  // after a fight: opens the slots earned, and replaces offers that aren't locked

// ---- bloody_fights.cpp
void beginRun(Player& player);
BloodyTeamInfo inventContestTeam(int level, int wins);  // what a player might have bought by then
BattleHeroDetail contestFighter(const BloodyHero& hero, double strength = 1);
std::vector<int> pickContestHeroes(int count);
