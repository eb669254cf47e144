// The other players. Besides the real ones, each world has five thousand invented ones, from the top to beginners. Each
// is a whole Player, with heroes, things and a line-up, so rules needn't tell the two kinds apart. Invented players are
// made from their number when first asked for, always the same; only what happens to them later is saved. What they
// have in a feature is up to its INVENTED_ROLE (players.h), which uses their level or place and `random`, not the
// clock.
//
// Making one takes a fraction of a millisecond: keep long lists as ids, and find only those that a screen shows.
#pragma once
#include "protocol/homeland_info.h"
#include "protocol/role_state.h"
#include "server/common/world.h"

inline constexpr int InventedPlayers = 5000;

// Place 1 is the strongest.
std::int64_t inventedId(int place);
bool isInvented(std::int64_t roleId);
int placeOf(std::int64_t roleId);  // 0 for a real player
int levelAtPlace(int place);

// Different invented players of about that level, chosen anew each time.
std::vector<Player*> playersNear(World& world, int level, int count);
Player* playerNamed(World& world, std::string_view name);  // null: nobody has that name

struct Ranked {
    Player* player;
    std::int64_t value;
};
// The best of the real and the invented players, the highest value first, without those who have 0. The value must grow
// with a player's strength, since only the strongest invented players are asked for it.
std::vector<Ranked> bestPlayers(World& world, int count, const std::function<std::int64_t(const Player&)>& valueOf);

// When the player was last in the game; the present during play. Invented players keep regular hours, but also come
// in to answer and to chat.
std::int64_t lastSeen(const Player& player);
RoleStateInfo stateOf(const Player& player);         // the same, as other players see it
void comeIn(Player& invented);                       // for some minutes
PlayerHomelandInfo lookAtLand(const Player& owner);  // defined with the homeland

// The guilds that a world begins with. Their members' LegionInfo names them.
struct InventedGuild {
    int id = 0, level = 1;
    std::string name;
    std::vector<std::int64_t> members;  // strongest first
};
const std::vector<InventedGuild>& inventedGuilds();

void invent(Player& player, std::int64_t roleId);  // called by World
