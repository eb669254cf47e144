// The life of a role. Each feature says what it does at these moments, in any order:
//
//     NEW_ROLE(arena) { player[g_GameData::ArenaInfo].Rank = 5000; }
//     RICH_ROLE(arena) { player[g_GameData::ArenaInfo].Rank = 12; }   // the rich test account, after NEW_ROLE
//     INVENTED_ROLE(tower) { player[...].Floor = player.level() * 2; }  // instead of NEW_ROLE: see population.h
//     NEW_DAY(arena) { player[g_GameData::ArenaInfo].Fights = 0; }    // once, however long the player was away; also
//     NEW_WEEK(arena) { ... }    NEW_MONTH(season) { ... }            // for a new role. The client is told.
//     ENTERS(arena) { ... }         // each time before the client gets its whole data
//     TIME_PASSES(guild) { ... }    // then, and each second during play: use `read` until there is something to do
#pragma once
#include "server/common/player.h"

enum class Moment { NewRole, RichRole, InventedRole, NewDay, NewWeek, NewMonth, Enters, TimePasses };
bool addRoleRule(Moment when, void (*rule)(Player&));
void runRoleRules(Moment when, Player& player);

#define ROLE_RULE(when, name)                                                                          \
    static void on##when##_##name(Player& player);                                                     \
    [[maybe_unused]] static const bool added##when##_##name = addRoleRule(Moment::when, on##when##_##name); \
    static void on##when##_##name([[maybe_unused]] Player& player)
#define NEW_ROLE(name) ROLE_RULE(NewRole, name)
#define RICH_ROLE(name) ROLE_RULE(RichRole, name)
#define INVENTED_ROLE(name) ROLE_RULE(InventedRole, name)
#define NEW_DAY(name) ROLE_RULE(NewDay, name)
#define NEW_WEEK(name) ROLE_RULE(NewWeek, name)
#define NEW_MONTH(name) ROLE_RULE(NewMonth, name)
#define ENTERS(name) ROLE_RULE(Enters, name)
#define TIME_PASSES(name) ROLE_RULE(TimePasses, name)

void makeRole(Player& player, std::string name, bool rich = false);
bool refreshDay(Player& player);  // true if a new day has begun for the player
void passTime(Player& player);
void enterGame(Player& player);

// What every NEW_ROLE and RICH_ROLE can rely on.
void giveFirstThings(Player& player);
void giveRiches(Player& player);
