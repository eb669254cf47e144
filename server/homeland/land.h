// A player's homeland on the server. Nothing runs in the background: each rule first brings the land up to date.
//
//     SERVE(GS_Homeland_Something) {
//         HomelandInfo& land = openLand(player);
//         player.pay(cost);       // from what the client shows: new output is added later
//         closeLand(player);      // or recount(player), if the answer has no data change
//         ack.MapInfo = land.MapInfo;
//     }
#pragma once
#include "game/common/tables/home_grid.h"
#include "game/common/tables/home_tables.h"
#include "protocol/combat.h"
#include "server/common/serve.h"

struct Land {
    HomelandInfo info;
    std::int64_t settledTm = 0;  // output is counted up to here; 0: the player has never entered
    std::map<int, double> made;  // by money: produced, but not paid out yet
    std::int64_t litTm = 0;      // when the tower's light last changed
    int lastBuildId = 0, boughtTechQueues = 0;
    bool rich = false;  // set until the first entry has filled the rich account's land
    FIELDS(Land, info, settledTm, made, litTm, lastBuildId, boughtTechQueues, rich)
};
inline const Kept<Land> keptLand{"Homeland"};

// Refuses while the function is locked. Founds the land on the first entry, finishes what is due and counts the output.
HomelandInfo& openLand(Player& player);
void recount(Player& player);    // all that follows from buildings, heroes and research: rates, limits, score, tasks
void closeLand(Player& player);  // does the same, and pays out the output

void deriveLand(HomelandInfo& land);  // the part of `recount` that needs no player
Footprint footprintOf(const HomeBuild& build);
bool fitsOnLand(const HomelandInfo& land, const HomeBuild& build);
HomeBuild& addBuild(Land& land, int type, HomeCell cell);
HomeBuild& needBuild(HomelandInfo& land, int buildId);
int towerLevel(const HomelandInfo& land);
bool isInvasionDue(const HomeForceInfo& last);
bool isResearched(const HomelandInfo& land, int techId);
bool isScouting(const HomelandInfo& land, int heroTid);  // out on a wild event

std::vector<BattleBuff> lightBuffs(const HomelandInfo& land);  // the tower's buffs for the player's side in battle

// Lands for new players and for invented ones: first_land.cpp
void foundLand(Player& player);

void fillPlaces(Player& player, HomelandInfo& land, int buildId);  // with heroes who have no place yet: heroes.cpp

// Called by openLand. For the rich account's new land, `Land::rich` asks for something to see and to do.
void keepInvasion(Player& player, Land& land);  // invasion.cpp
void keepWild(Player& player, Land& land);      // wild.cpp; also called by closeLand, as an airship may have been built
bool isWildDue(const Player& player);           // whether keepWild would change something
