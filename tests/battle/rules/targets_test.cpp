// Worked examples of which heroes an action hits.
#include "tests/battle/rules/teams.h"

using enum ETargetType;

static Wave waveOf(std::string_view slots) {
    Wave wave;
    // The defence is the slot modulo 3: slots 3 and 6 have 0, slots 1 and 4 have 1, slots 2 and 5
    // have 2. Rules that compare defence thus have a clear extreme and a tie to settle.
    for (char slot : slots) wave.push_back(plain(slot - '0', {{EAttrType::PhysicDefend, slot % 3}}));
    return wave;
}

// Keeps the order of the selection, which the cases check as well.
static std::string slotsOf(const Heroes& heroes) {
    std::string slots;
    for (qnHero* hero : heroes) slots += char('0' + hero->slot);
    return slots;
}

// Goes through the full selection with focus, taunt and lock, unlike selectTargetComm, which
// applies the rule alone.
static std::string aim(qnHero& hero, ETargetType rule) {
    return slotsOf(selectTarget(hero, TestSkill(hero), ESideType::Enemy, rule));
}

TEST(BattleTargets, ByTheRuleAlone) {
    struct Case {
        ETargetType rule;
        int slot;
        const char *standing, *hit;
    };
    // Slots 1 to 3 stand in front, with 4 to 6 behind them. The default looks down the hero's own
    // file first: from slot 1 it prefers 4 to 2. From 3, with 3 and 6 gone, it goes to the
    // neighbouring file and finds 5. Rules for the front or back turn to the other line when
    // theirs is empty, but those relative to the hero's own slot may find nobody. Equal values go
    // to the lower slot, as with the defence of 3 and 6.
    const Case cases[] = {
        {Default, 1, "2456", "4"},
        {Default, 5, "1346", "1"},
        {Default, 3, "145", "5"},
        {FrontDefault, 1, "345", "3"},
        {BackDefault, 2, "1236", "6"},
        {BackDefault, 3, "12", "2"},
        {DefaultRow, 2, "123456", "25"},
        {DefaultRow, 2, "1346", "14"},
        {DefaultRow, 3, "125", "25"},
        {FrontColumnAll, 1, "456", "456"},
        {FrontColumnAll, 4, "135", "13"},
        {BackColumnAll, 1, "1246", "46"},
        {BackColumnAll, 1, "12", "12"},
        {SelfFront, 5, "123456", "2"},
        {SelfFront, 2, "123456", ""},
        {SelfBack, 3, "123456", "6"},
        {SelfSides, 3, "123456", "2"},
        {SelfNear, 4, "123456", "15"},
        {SelfNear, 2, "123456", "135"},
        {Surround, 1, "123456", "425"},
        {Surround, 1, "1346", "43"},
        {Surround, 6, "123456", "352"},
        {Condition_MaxHp, 3, "246", "2"},
        {Condition_MaxPhyDefend, 1, "1356", "5"},
        {Condition_MinPhyDefend, 1, "1356", "3"},
        {Random_1_Died, 1, "12", ""},
        {Condition_MaxForce, 1, "12", ""},
        {Self, 1, "12", ""},
    };
    for (auto& test : cases) {
        Duel duel(record({plain(test.slot)}, {waveOf(test.standing)}));
        EXPECT_EQ(slotsOf(selectTargetComm(duel.left(test.slot), ESideType::Enemy, test.rule)), test.hit)
            << int(test.rule) << " from " << test.slot << " among " << test.standing;
    }
}

TEST(BattleTargets, TheFocusComesBeforeATauntAndATauntBeforeALock) {
    Duel duel(record({plain(1)}, waveOf("123456")));
    qnHero& hero = duel.left();
    duel.right(6).raiseFlag(BuffId::LockedOn);
    EXPECT_EQ(aim(hero, Default), "6");
    hero.taunter = &duel.right(2);
    EXPECT_EQ(aim(hero, Condition_MaxHp), "2");
    duel.battle.focus.target = &duel.right(4);
    EXPECT_EQ(aim(hero, Random_1), "4");
    // For a rule that hits a whole line, the focus decides which line: 4 stands behind, so the
    // back is hit although the front is full.
    EXPECT_EQ(aim(hero, FrontColumnAll), "456");
    // The three lures fill the places in order of rank, leaving none to chance.
    EXPECT_EQ(aim(hero, Random_3), "426");
    EXPECT_EQ(aim(hero, All), "123456");

    duel.right(4).hasVanished = true;
    duel.right(2).curHp = 0;
    // Neither the vanished focus nor the dead taunter may attract, so the lock on 6 applies again;
    // both are also missing when everyone is hit.
    EXPECT_EQ(aim(hero, Default), "6");
    EXPECT_EQ(aim(hero, All), "1356");
}

TEST(BattleTargets, ALureCostsARandomRuleADraw) {
    Duel duel(record({plain(1)}, waveOf("123456")));
    EXPECT_EQ(aim(duel.left(), Random_3).size(), 3u);
    duel.battle.focus.target = &duel.right(4);
    // A lure takes its own place and one draw besides. One lure leaves 2 - 2 = 0 random targets
    // here and 3 - 2 = 1 below; two lures leave 4 - 4 = 0 and 5 - 4 = 1.
    EXPECT_EQ(aim(duel.left(), Random_2), "4");
    EXPECT_EQ(aim(duel.left(), Random_3).size(), 2u);
    duel.left().taunter = &duel.right(2);
    EXPECT_EQ(aim(duel.left(), Random_4), "42");
    EXPECT_EQ(aim(duel.left(), Random_5).size(), 3u);
}

TEST(BattleTargets, NoFocusBetweenPlayersAndNoLockForAHeal) {
    Duel duel(record(waveOf("12"), waveOf("16")), {.combatType = COMBAT_TYPE_ARENA});
    duel.battle.focus.target = &duel.right(6);
    // The focus on 6 is set directly, past the command, and must still be ignored in the arena.
    EXPECT_EQ(aim(duel.left(), Default), "1");

    duel.right(6).raiseFlag(BuffId::LockedOn);
    TestSkill heal(duel.left());
    heal.sideType = ESideType::Self;
    // The lock lies on an enemy, so a selection among one's own must not pull him in.
    for (qnHero* healed : selectTarget(duel.left(), heal, ESideType::Self, Random_2)) EXPECT_TRUE(healed->isLeft());
}

TEST(BattleTargets, NobodyRevivesTheLoserOfAMirror) {
    Duel duel(record(waveOf("123"), waveOf("1")));
    duel.left(2).curHp = duel.left(3).curHp = 0;
    duel.left(2).asModel = Mirror::Over;
    // Two are dead and two are asked for, yet only slot 3 may come back. The choice is random,
    // hence the repetition.
    for (int i = 0; i < 5; ++i) EXPECT_EQ(slotsOf(selectTargetComm(duel.left(), ESideType::Self, Random_2_Died)), "3");
}
