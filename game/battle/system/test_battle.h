// A battle without a server, between the two teams of config/tz_combatTestJson. It is the sample for the battle window.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/combat.h"

EVENT(Event_LocalTest_FightResult_Ack)

// A hero with its template's skills, for battles of type COMBAT_TYPE_LOCALTEST, which supply the attributes.
BattleHeroDetail makeTestHero(int templateId, int slot, int level, GivenId heroId);

class qnCombatTest {
public:
    qnCombatTest() { test(); }
    void test();  // builds the record, with a new seed
    void play() const;
    BattleReady levelBattleReadyAck;
};
