// A unit's turn, phase by phase, and its big skill, which doesn't need a turn.
#include "game/battle/rules/hit.h"

constexpr double TurnMp = 20, TurnMpOfIntelligence = 30;
constexpr int FirstTurnSkill = 2, LastTurnSkill = 4;  // places in the list whose skills replace the normal attack

// ---- What happens to a unit when its turn starts

static void giveToNeighbour(qnHero& hero, int buffId) {
    BattleBuffs& buffs = *hero.battle.buffs;
    const HeroBuffRow& row = qnHeroBuffTable[buffId];
    for (qnHero* ally : selectTargetComm(hero, ESideType::Self, ETargetType::NearOne)) {
        // Guarding comes as a pair of buffs that name each other as partner. Other buffs take
        // their two parameters from the table. Without a neighbour nothing is given.
        if (buffId == BuffId::Guarded) {
            buffs.createCommonBuff(&hero, hero, BuffId::Guarding, {.partner = ally});
            buffs.createCommonBuff(&hero, *ally, BuffId::Guarded, {.partner = &hero});
        } else {
            buffs.createCommonBuff(&hero, *ally, buffId, {row.param1, row.param2});
        }
    }
}

static void useArms(qnHero& hero, int listForItself, int listForNeighbour) {
    giveArmsBuffs(hero, listForItself, hero);
    // Loops over a copy, so the loop survives if giving a buff changes the list.
    for (int buffId : std::vector(hero.armsList(listForNeighbour))) giveToNeighbour(hero, buffId);
}

static void wearAway(qnHero& hero, int buffId, double damage) {
    calcOnlyShieldValue(nullptr, hero, damage);
    hero.battle.buffs->showTrigger(hero, buffId);
}

// The order matters, as each loss is a share of the health left by the step before. If nothing is
// absorbed, 1000 health melts to 900, burns to 765, and two layers of poison then take 76.5. What
// is left of a BloodShield is turned into health in between, which raises the later losses.
static void sufferStates(qnHero& hero) {
    BattleBuffs& buffs = *hero.battle.buffs;
    if (hero.has(BuffId::Melting)) {
        buffs.clearHeroAbsorbShield(hero);
        wearAway(hero, BuffId::Melting, hero.curHp * 0.1);
    }
    if (hero.has(BuffId::BloodShield)) {
        if (double left = buffs.absorbOf(hero, BuffId::BloodShield).left; left > 0) {
            hero.addHp(nullptr, left);
            buffs.showTrigger(hero, BuffId::BloodShield);
        }
        buffs.removeHeroBuffById(hero, BuffId::BloodShield);
    }
    if (hero.has(BuffId::Burning)) {
        hero.battle.log.add(REPORT_TYPE_DIANRAN, hero);
        wearAway(hero, BuffId::Burning, hero.curHp * 0.15);
    }
    if (int layers = hero.has(BuffId::Poisoned) ? buffs.layersOf(hero, BuffId::Poisoned) : 0)
        wearAway(hero, BuffId::Poisoned, hero.curHp * layers * 0.05);
}

// Slowed delays one of the unit's skills by a round, Frozen all of them.
static void delaySkills(qnHero& hero, int buffId) {
    if (!hero.has(buffId)) return;
    std::vector<qnBaseSkill*> skills;
    for (auto& skill : hero.skillList)
        if (skill->skillRecord.type == HeroSkillRow::TurnSkill && skill->skillRecord.cd > 0)
            skills.push_back(skill.get());
    // An empty list is left alone, since there would be no valid place to pick.
    if (buffId == BuffId::Slowed && !skills.empty()) skills = {skills[hero.battle.pick(0, int(skills.size()) - 1)]};
    for (qnBaseSkill* skill : skills) {
        ++skill->skillCD;
        hero.battle.buffs->showTrigger(hero, buffId);
    }
}

// The loss is passed on as a positive amount, with no attacker to credit. Zero does nothing.
static void changeHp(qnHero& hero, double value) {
    if (value > 0) hero.addHp(nullptr, value);
    if (value < 0) calcHitValue(nullptr, hero, nullptr, -value);
}

// The arms for round 1 and those for rounds 1 and 2 are both given in round 1, and only the latter
// in round 2. States, delays and the health modifiers follow, and morale comes last.
void qnHero::newMyRound() {
    if (isDie()) return;
    battle.numberSpread = Battle::NumberSpread;
    int round = battle.rounds.getAccumRound();
    if (round <= 1) useArms(*this, BuffId::ArmsOnSelfInRound1, BuffId::ArmsOnNeighbourInRound1);
    if (round <= 2) useArms(*this, BuffId::ArmsOnSelfInRounds1And2, BuffId::ArmsOnNeighbourInRounds1And2);
    sufferStates(*this);
    delaySkills(*this, BuffId::Slowed);
    delaySkills(*this, BuffId::Frozen);
    changeHp(*this, mods(Mod::RoundHp));
    // The share applies to the health left after RoundHp: 1000 health with +100 and a share of
    // -0.1 loses 110, if the maximum allows the gain. Endless units are spared a loss by share,
    // though not one by points.
    if (double share = mods(Mod::RoundHpShare); share > 0 || !isEndless()) changeHp(*this, share * curHp);

    bool intelligent = heroType() == EHeroType::INT;
    addMp(mods(Mod::RoundMp));
    addMp(intelligent ? TurnMpOfIntelligence : TurnMp, intelligent);
    battle.numberSpread = 0;
}

// Once Dazed has all the layers its table row allows, it is traded for Stunned. actionBegin calls
// this just before it checks whether the unit can act.
static void faintIfDazed(qnHero& hero) {
    constexpr int Dazed = BuffId::Dazed;
    BattleBuffs& buffs = *hero.battle.buffs;
    if (!hero.has(Dazed) || buffs.layersOf(hero, Dazed) < qnHeroBuffTable[Dazed].layer) return;
    buffs.showTrigger(hero, Dazed);
    buffs.createCommonBuff(&hero, hero, BuffId::Stunned);
    buffs.removeHeroBuffById(hero, Dazed);
}

// ---- The phases

void qnHero::setCurrSubState(HeroSubState state) {
    if (state != subState_) nextSubState_ = state;
}

// Covers the skills of everybody in the battle, not just of the unit whose turn ended. Clearing
// skillTrigger in the same step restarts each used skill's cooldown once.
static void startCooldowns(Battle& battle) {
    for (qnHero* hero : battle.everybody())
        for (auto& skill : hero->skillList)
            if (std::exchange(skill->skillTrigger, false)) skill->resetSkillCD();
}

// Takes at most one phase per update. With nothing pending, only ActionDo moves on by itself, once
// no skill is running; any other phase waits for a request.
void qnHero::updateTurn() {
    if (curSkill && curSkill->actioning) curSkill->checkTimeout();
    if (nextSubState_ == HeroSubState_Unknown) {
        if (subState_ == HeroSubState_ActionDo && !hasSkillExecing()) setCurrSubState(HeroSubState_ActionEnd);
        return;
    }
    // Wait if the player fired the big skill between two phases: the turn's action would cut it short.
    if (nextSubState_ <= HeroSubState_ActionDo && isExecBigSkilling()) return;

    // Cleared before the handler runs, so the phase it requests stays pending for the next update.
    subState_ = std::exchange(nextSubState_, HeroSubState_Unknown);
    switch (subState_) {
        case HeroSubState_ActionBegin: return actionBegin();
        case HeroSubState_ActionDo: return actionDo();
        case HeroSubState_ActionEnd: return createActionEnd();
        case HeroSubState_TargetDo: return createTargetDo();
        default: return startCooldowns(battle);
    }
}

// Buffs and losses come before the checks, so a unit that dies or is stunned by them loses this
// turn. Such a turn still goes through roundEnd, which closes it for the buffs and the log.
void qnHero::actionBegin() {
    if (battle.checkKillBoss()) return;
    battle.log.add(REPORT_TYPE_HEROBEGIN, *this);
    if (isEndless()) addHp(nullptr, maxHp, {.bubbles = 0});
    roundEnded = false;
    ++accumRoundCount;
    battle.buffs->newHeroRoundBegin(*this);
    newMyRound();
    faintIfDazed(*this);
    if (isDie() || isMirror(Mirror::Held) || !isCanAction() || has(BuffId::Frozen)) return roundEnd();

    // Charging takes two turns. The first finds willCharge alone, sets hasCharged and ends idly;
    // the second finds both, clears them and strikes with strikesCharged set. A turn lost to the
    // checks above leaves the charge as it was.
    strikesCharged = willCharge && hasCharged;
    if (strikesCharged) {
        willCharge = hasCharged = false;
    } else if (willCharge) {
        hasCharged = true;
        playIdle();
        return roundEnd();
    }
    createActionBegin();
}

// Each passive may take over once per round.
static bool takesOver(qnHero& hero, EPassiveTriggerType phase, bool (qnBaseSkill::*hook)()) {
    // Stops at the first hook that returns true, so later passives aren't asked. The caller then
    // requests no phase, and the turn stands still until something else does.
    return std::ranges::any_of(hero.skillList, [&](auto& skill) {
        return skill->passiveTriggerType == phase && skill->triggerRound != hero.battle.rounds.getAccumRound() &&
               (*skill.*hook)();
    });
}

void qnHero::createActionBegin() {
    if (!takesOver(*this, EPassiveTriggerType::ActionBegin, &qnBaseSkill::actionActionBegin))
        setCurrSubState(HeroSubState_ActionDo);
}

// The lowest place that is ready wins: with 2 cooling down and 3 and 4 ready, it is 3. A vanished
// unit has to go on with its big skill. The result may be null, which actionDo answers by ending
// the turn.
static qnBaseSkill* chooseSkill(const qnHero& hero) {
    if (hero.hasVanished) return hero.bigSkill;
    for (int place = FirstTurnSkill; place <= LastTurnSkill; ++place) {
        qnBaseSkill* skill = hero.getSkillBySequence(place);
        bool acts = skill && skill->skillRecord.type != HeroSkillRow::Passive;
        if (acts && !skill->isCoolDowning() && skill->isSkillCanAction()) return skill;
    }
    return hero.getSkillBySequence(qnBaseSkill::NormalAttack);
}

void qnHero::actionDo() {
    curSkill = chooseSkill(*this);
    if (!curSkill) return roundEnd();
    // Read beforehand, because curSkill may have changed by the time the skill returns.
    int skillId = curSkill->skillId;
    if (hasVanished) curSkill->execSkillContinue();
    else curSkill->execSkill();
    battle.log.add(REPORT_TYPE_SKILL, *this, skillId);
}

void qnHero::createActionEnd() {
    if (!takesOver(*this, EPassiveTriggerType::ActionEnd, &qnBaseSkill::actionActionEnd))
        setCurrSubState(HeroSubState_TargetDo);
}

// Lets the units that were struck react. The first passive that does so takes over, and the turn
// isn't ended here. The list is copied, as a reaction might change it.
void qnHero::createTargetDo() {
    for (qnHero* struck : Heroes(hitedTargetList)) {
        if (struck->isDie() || !struck->isCanAction()) continue;
        for (auto& skill : struck->skillList)
            if (skill->passiveTriggerType == EPassiveTriggerType::BeAttacked && skill->actionBeAttacked(*this)) return;
    }
    roundEnd();
}

void qnHero::roundEnd() {
    battle.buffs->newHeroRoundEnd(*this);
    // The buff outlasts the turn spent charging, when both flags are set, and goes at the end of
    // the turn that strikes.
    if (!willCharge && !hasCharged) battle.buffs->removeHeroBuffById(*this, BuffId::Charging);
    roundEnded = true;
    setCurrSubState(HeroSubState_AllEnd);
    battle.log.add(REPORT_TYPE_HEROEND, *this);
}

void qnHero::clearRoundFlag() {
    // A running big skill must stay in curSkill, where updateTurn checks its timeout and
    // hasSkillExecing looks for it.
    if (!isExecBigSkilling()) curSkill = nullptr;
    roundEnded = false;
    setCurrSubState(HeroSubState_AllEnd);
}

// ---- The big skill

bool qnHero::hasSkillExecing() const { return (curSkill && curSkill->actioning) || battle.qte.isQteRedoing(*this); }

bool qnHero::isExecBigSkilling() const { return bigSkill && bigSkill->actioning; }

bool qnHero::isCanExecBigSkill() const {
    if (!bigSkill || hasSkillExecing() || isDie() || isMirror(Mirror::Held)) return false;
    if (!battle.isFighting() || battle.isLegendFiring()) return false;
    // Skips the checks of morale, silence and battle.qte below. Those above still hold, so a dead
    // or held unit can't fire even now.
    if (battle.isFlagActing()) return true;  // callers have already checked its morale
    if (curMp < maxMp || side.other().getCurTotalHp() <= 0) return false;
    return !has(BuffId::Silenced) && isCanAction() && !battle.qte.isBusy();
}

// Returns false and changes nothing if the skill can't be fired.
bool qnHero::checkAndExecBigSkill() {
    if (!isCanExecBigSkill()) return false;
    for (auto& skill : skillList) skill->actioning = false;
    // Emptied before the skill runs, so morale gained during it counts towards the next one.
    curMp = 0;
    curSkill = bigSkill;
    resume();
    battle.log.add(REPORT_TYPE_MPFULL, *this, bigSkill->skillId);
    bigSkill->execSkill();
    return true;
}
