// The other players. Beside the real ones, each world has five thousand invented ones, from the top to beginners. Each is
// a whole Player, with heroes, things and a line-up, so rules needn't tell the two kinds apart. He is made from his
// number when somebody first asks for him, always the same; only what happens to him later is saved. What he has in a
// feature, the feature says in INVENTED_ROLE (players.h), from his level or his place and with `random`, not the clock.
//
// Making one takes a fraction of a millisecond: keep long lists as ids, and find only those that a screen shows.
#pragma once
#include "server/common/world.h"

inline constexpr int InventedPlayers = 5000;

// Place 1 is the strongest.
std::int64_t inventedId(int place);
bool isInvented(std::int64_t roleId);
int placeOf(std::int64_t roleId);  // 0 for a real player
int levelAtPlace(int place);

// So many different invented players of about a level, picked anew each time.
std::vector<Player*> playersNear(World& world, int level, int count);
Player* playerNamed(World& world, std::string_view name);  // null: nobody is called so

struct Ranked {
    Player* player;
    std::int64_t value;
};
// The best so many of the real and the invented players, the highest value first; those with 0 are left out. The value
// must grow with a player's strength, since it is asked of the stronger invented ones only.
std::vector<Ranked> bestPlayers(World& world, int count, const std::function<std::int64_t(const Player&)>& valueOf);

// When he was last in the game; the present while he plays. Invented players have their hours.
std::int64_t lastSeen(const Player& player);

// The guilds with which a world begins. Their members' LegionInfo names them.
struct InventedGuild {
    int id = 0, level = 1;
    std::string name;
    std::vector<std::int64_t> members;  // the strongest first
};
const std::vector<InventedGuild>& inventedGuilds();

void invent(Player& player, std::int64_t roleId);  // for the world
