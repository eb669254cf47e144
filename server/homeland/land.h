// A player's home-land on the server. Nothing runs by itself: each rule first brings the land up to now.
//
//     SERVE(GS_Homeland_Something) {
//         HomelandInfo& land = openLand(player);
//         player.pay(cost);       // from what the client has seen: new output comes afterwards
//         closeLand(player);      // or recount(player), where the answer carries no data change
//         ack.MapInfo = land.MapInfo;
//     }
#pragma once
#include "game/common/tables/home_grid.h"
#include "game/common/tables/home_tables.h"
#include "protocol/combat.h"
#include "server/common/serve.h"

struct Land {
    HomelandInfo info;
    std::int64_t settledTm = 0;  // up to then the output is counted; 0: he has never entered
    std::map<int, double> made;  // by money: produced, and not yet paid
    std::int64_t litTm = 0;      // since when the tower's light fades
    int lastBuildId = 0, boughtTechQueues = 0;
    bool rich = false;  // until the first entry has made something of that
    FIELDS(Land, info, settledTm, made, litTm, lastBuildId, boughtTechQueues, rich)
};
inline const Kept<Land> keptLand{"Homeland"};

// Refuses while the function is locked. Founds the land at the first entry, ends what has ended, counts the output.
HomelandInfo& openLand(Player& player);
void recount(Player& player);    // all that follows from buildings, heroes and research: rates, limits, score, tasks
void closeLand(Player& player);  // that, and the output is paid

void deriveLand(HomelandInfo& land);  // the part of `recount` that needs no player
Footprint footprintOf(const HomeBuild& build);
bool fitsOnLand(const HomelandInfo& land, const HomeBuild& build);
HomeBuild& addBuild(Land& land, int type, HomeCell cell);
HomeBuild& needBuild(HomelandInfo& land, int buildId);
int towerLevel(const HomelandInfo& land);
bool isInvasionDue(const HomeForceInfo& last);
bool isResearched(const HomelandInfo& land, int techId);
bool isScouting(const HomelandInfo& land, int heroTid);  // out on a wild event

std::vector<BattleBuff> lightBuffs(const HomelandInfo& land);  // what the tower gives his side in a battle

// Lands to begin with, and those of invented players: first_land.cpp
void foundLand(Player& player);
PlayerHomelandInfo lookAtLand(const Player& owner);

void fillPlaces(Player& player, HomelandInfo& land, int buildId);  // with heroes who have none yet: heroes.cpp

// openLand calls these. For the rich account's new land, `Land::rich` asks for something to see and to do.
void keepInvasion(Player& player, Land& land);  // invasion.cpp
void keepWild(Player& player, Land& land);      // wild.cpp; closeLand calls it, too: an airship may have been built
bool isWildDue(const Player& player);           // keepWild would change something
