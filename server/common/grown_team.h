// Teams as play would have made them, for those who haven't played: invented players and the rich test account.
#pragma once
#include "engine/base/random.h"
#include "server/common/player.h"

// While one lives, `random` draws from a seed; afterwards it goes on as unforeseeable as it was.
class Seeded {
public:
    explicit Seeded(std::uint64_t seed) { seedRandom(seed); }
    ~Seeded() { seedRandom(std::uint64_t(after_)); }

private:
    int after_ = random(0, std::numeric_limits<int>::max());
};

std::vector<int> pickHeroes(int roleLevel);  // a line-up that one may have by then, by slot; 0: nobody

// Gives the player these heroes as his line-up, raised and dressed for his level, with a legend and a flag. `polish`, from
// 0 to 1, tells how much of what his level allows he has done.
void growTeam(Player& player, const std::vector<int>& lineUp, double polish);

void giveLegend(Player& player, int formationId, int level);  // and makes it the one in use
