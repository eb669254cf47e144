// The team of the mirage or the board game, and where its heroes stand. Windows change the slots and save them, but the
// server's answer decides. Slots count from 1: 1 to 6 are the field, and all up to 9 count as placed.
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
    EventHeroes getSortedHeros() const;  // those able to fight, strongest first
    std::vector<CarriedHero> carried() const;

    void initSlots();  // takes the slots from the hero list
    void reset() { slots.assign(kind.slotsAfterReset, 0); }
    void exchange(int from, int to, int hero);
    void onAutoFormation();  // also saves
    void save() const;       // sends nothing if the slots are as the server last sent them
    void updateServerFormation(const BattleTeam& team);
    void takeBack();  // restores the slots after a refused save

    const Kind kind;
    int formationId;  // the team's legend
    EventHeroes heroList;
    std::vector<int> slots = std::vector<int>(LineUpSlots), lastSlots;
    BattleTeam selfTeam, enemyTeam;  // for the next fight

private:
    bool isSlot(int slot) const { return slot >= 1 && slot <= std::ssize(slots); }
};

void giveSampleHeroes(EventTeam& team);  // for the windows' samples: the player's line-up after a few fights
