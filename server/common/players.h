// The players of the local server: each one JSON text in the user folder, read when he comes and written when his data
// has changed. Each area of the game says what a role begins with there, what the rich test account owns, and what a new
// day or week brings:
//
//     NEW_ROLE(arena) { player[g_GameData::ArenaInfo].Rank = 5000; }
//     RICH_ROLE(arena) { player[g_GameData::ArenaInfo].Rank = 12; }
//     NEW_DAY(arena) { player[g_GameData::ArenaInfo].Fights = 0; }
//     NEW_WEEK(arena) { ... }
//     ENTERS(arena) { ... }                  // each time, before the client gets his data
#pragma once
#include "server/common/player.h"

struct RoleRules {
    std::vector<void (*)(Player&)> begin, rich, daily, weekly, enters;
    static bool add(std::vector<void (*)(Player&)> RoleRules::* when, void (*rule)(Player&));
};
#define ROLE_RULE(when, name)                                                                      \
    static void when##_##name(Player& player);                                                     \
    [[maybe_unused]] static const bool added_##when##_##name = RoleRules::add(&RoleRules::when, when##_##name); \
    static void when##_##name([[maybe_unused]] Player& player)
#define NEW_ROLE(name) ROLE_RULE(begin, name)
#define RICH_ROLE(name) ROLE_RULE(rich, name)
#define NEW_DAY(name) ROLE_RULE(daily, name)
#define NEW_WEEK(name) ROLE_RULE(weekly, name)
#define ENTERS(name) ROLE_RULE(enters, name)

void makeRole(Player& player, std::string name, bool rich = false);
bool refreshDay(Player& player);  // true when a new day has begun for him
void enterGame(Player& player);

class Players {
public:
    struct Entry {
        std::string file;
        Player player;
        bool changed = false;
    };
    Entry& operator()(int server, const std::string& guid);
    const RoleBaseInfo* find(int server, const std::string& guid);  // null: no role there yet
    void save();
    ~Players() { save(); }

private:
    std::map<std::pair<int, std::string>, std::unique_ptr<Entry>> entries_;
};
