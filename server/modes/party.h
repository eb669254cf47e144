// The team in the mirage or on a board. Fallen heroes leave the field, and returning ones take a free slot.
#pragma once
#include "game/common/tables/force_tables.h"
#include "protocol/event_team.h"
#include "server/common/player.h"

struct Party {
    EventHeroes heroes;
    int legend = 0;
    FIELDS(Party, heroes, legend)

    static Party chosenBy(const Player& player, const EventTeamChoice& choice);  // leaves out heroes not owned

    EventHeroInfo* find(int templateId);
    EventHeroInfo* fallen();   // the first fallen hero
    EventHeroInfo* weakest();  // the weakest living hero
    EventHeroInfo& anyLiving();
    int livingCount() const;
    int level() const;           // average
    std::int64_t power() const;  // without wounds

    void lineUp(const std::vector<int>& layout);  // leaves out heroes who can't fight; refuses an empty field
    BattleTeam team(const Player& player) const;
    void carryWounds(const BattleInfo& battle, const BattleResult& result);

    void add(EventHeroInfo hero);
    bool freezeOne();                                         // at most one at a time, and never the last living hero
    void restore(EventHeroInfo& hero, int health = FullPct);  // revives a fallen one, too
    void changeHealth(int change);                            // of all living heroes

private:
    void place(EventHeroInfo& hero);
};

BattleTeam teamWorth(LineUpRow row, double power);  // as strong as that fight value, whatever the row's `diff`

void changeHealth(EventHeroInfo& hero, int change);  // never kills
void teach(EventHeroInfo& hero, int abilityId);      // replaces the first ability
std::vector<int> drawAbilities(int count, int lowestQuality, int highestQuality);
