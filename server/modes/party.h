// The team of the mirage or of a board, as the server keeps it. Who falls leaves the field, who returns takes a free place.
#pragma once
#include "protocol/event_team.h"
#include "server/common/player.h"

struct Party {
    EventHeroes heroes;
    int legend = 0;
    FIELDS(Party, heroes, legend)

    static Party chosenBy(const Player& player, const EventTeamChoice& choice);  // leaves out whom he doesn't own

    EventHeroInfo* find(int templateId);
    EventHeroInfo* fallen();   // the first of them
    EventHeroInfo* weakest();  // of the living
    EventHeroInfo& anyLiving();
    int livingCount() const;

    void lineUp(const std::vector<int>& layout);  // leaves out who can't fight; refuses an empty field
    BattleTeam team(const Player& player) const;
    void carryWounds(const BattleInfo& battle, const BattleResult& result);

    void add(EventHeroInfo hero);
    bool freezeOne();                                         // never a second one, nor the last who lives
    void restore(EventHeroInfo& hero, int health = FullPct);  // a fallen one, too
    void changeHealth(int change);                            // of all who live

private:
    void place(EventHeroInfo& hero);
};

void changeHealth(EventHeroInfo& hero, int change);  // nobody dies of it
void teach(EventHeroInfo& hero, int abilityId);      // in place of his first ability
std::vector<int> drawAbilities(int count, int lowestQuality, int highestQuality);
