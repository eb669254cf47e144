// The team of the mirage or of the board game, and where its heroes stand. Screens change the slots and save; the server's
// answer has the last word. Slots count from 1: 1 to 6 are the field, up to 9 count as placed.
#pragma once
#include "game/battle/system/combat_system.h"
#include "protocol/event_team.h"

inline constexpr int WorkingSlots = 9;

class EventTeam {
public:
    struct Kind {
        int slotsAfterReset;
        Event<>& formationChanged;
        void (*sendLayout)(std::vector<int> slots);
    };
    EventTeam(const Kind& kind, int formationId) : kind(kind), formationId(formationId) {}

    const EventHeroInfo* getHeroData(int templateId) const;
    int heroAt(int slot) const;  // 0: nobody
    bool isWorking(int templateId) const;
    int getWorkingHeroCount() const;
    bool isEmpty() const { return getWorkingHeroCount() == 0; }
    int getCanFightHeroCount() const;
    EventHeroes getSortedHeros() const;  // who can fight, the strongest first
    std::vector<CarriedHero> carried() const;

    void initSlots();  // as the hero list has them
    void reset() { slots.assign(kind.slotsAfterReset, 0); }
    void exchange(int from, int to, int hero);
    void onAutoFormation();  // and saves
    void save() const;       // sends nothing while the slots are what the server sent last
    void updateServerFormation(const BattleTeam& team);
    void takeBack();  // a save was refused

    const Kind kind;
    int formationId;  // its legend
    EventHeroes heroList;
    std::vector<int> slots = std::vector<int>(LineUpSlots), lastSlots;
    BattleTeam selfTeam, enemyTeam;  // of the fight ahead

private:
    bool isSlot(int slot) const { return slot >= 1 && slot <= std::ssize(slots); }
};

void giveSampleHeroes(EventTeam& team);  // for the windows' samples: the player's line-up after a few fights
