// Teams as normal play would have made them, for those who haven't played: invented players and the rich test account.
#pragma once
#include "engine/base/random.h"
#include "server/common/player.h"

// While one exists, `random` draws from its seed; afterwards it is unpredictable again.
class Seeded {
public:
    explicit Seeded(std::uint64_t seed) { seedRandom(seed); }
    ~Seeded() { seedRandom(std::uint64_t(after_)); }

private:
    int after_ = random(0, std::numeric_limits<int>::max());
};

std::vector<int> pickHeroes(int roleLevel);  // a likely line-up for that level, by slot; 0: empty

// Makes these heroes the player's line-up, raised and equipped for the player's level, with a legend and a flag.
// `polish`, from 0 to 1, is how much of what that level allows has been done. `late` is how many levels after the usual
// one each slot's hero gets better gear.
void growTeam(Player& player, const std::vector<int>& lineUp, double polish, const std::vector<int>& late = {});

void giveLegend(Player& player, int formationId, int level);  // and puts it in use
