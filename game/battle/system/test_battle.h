// A battle that needs no server, between the two teams of config/tz_combatTestJson: the sample of the battle's window.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/combat.h"

EVENT(Event_LocalTest_FightResult_Ack)

// A hero with the skills of its template, for a battle of the kind COMBAT_TYPE_LOCALTEST, which knows its attributes.
BattleHeroDetail makeTestHero(int templateId, int slot, int level, std::string heroId);

class qnCombatTest {
public:
    qnCombatTest() { test(); }
    void test();  // builds the record, with a new seed
    void play() const;
    BattleReady levelBattleReadyAck;
};
