// Nidhogg. After a kill, and every fifth round, it swaps places with a phantom and sits in a cage of flames. If the
// cage still holds in its second turn, it charges through the row in front of it.
#include "game/battle/rules/formula.h"
#include "game/battle/skills/passive.h"
#include "game/common/foundation/animation_names.h"

using enum ETargetType;

static constexpr int LastBreath = 900133;
// Counted from 1: the dragon sits out turn 1 in the cage and charges in turn 2.
static constexpr int ChargingTurn = 2;

// Its turns in an unbroken cage, including the current one.
static std::optional<int> turnsInCage(qnHero& dragon) {
    // The buff alone isn't enough. Once nothing is left of the cage, the result is empty even if
    // the buff is still there.
    const qnBaseBuff* cage = buffsOf(dragon.battle).getHeroHasBuff(dragon, BuffId::CageOfFlames);
    return cage && dragon.cage.left > 0 ? std::optional(cage->buffAccumCurRound) : std::nullopt;
}

// Without a cage the default of 2 stands in, and 2 < 2 is false, so a free dragon doesn't wait. In
// the first caged turn 1 < 2 holds.
static bool waitsInCage(qnHero& dragon) { return turnsInCage(dragon).value_or(ChargingTurn) < ChargingTurn; }
static bool isPhantom(const qnHero* unit) { return unit->getTemplateId() == BossTemplate::Phantom; }

namespace {

// The swap and the charge, which replace the turn's skill and end its action, and the death of the phantoms.
class DragonsBreath : public Passive {
public:
    explicit DragonsBreath(const SkillSeat& seat) : Passive(seat, EPassiveTriggerType::DeathAttack) {
        sideType = ESideType::Enemy;
    }
    // Null if the dragon has no such skill, so callers check the result. The cast relies on
    // LastBreath being registered as a DragonsBreath at the end of the file.
    static DragonsBreath* of(const qnHero& dragon) {
        return static_cast<DragonsBreath*>(dragon.getSkillById(LastBreath));
    }

    bool swap(qnBaseSkill& source);  // false: there is nowhere to go
    void charge(qnBaseSkill& source);

    // The first unit that the charge really hits dies. The others take twice the dragon's attack.
    bool canMustKill(const qnHero& target) override {
        // This call settles who is first, and getRealDamage only compares with it. It therefore
        // has to be asked first about a target, or the first unit would also get the fixed damage.
        // charge() clears the field for the next run.
        if (!hitFirstTarget) hitFirstTarget = &target;
        return &target == hitFirstTarget;
    }
    std::optional<double> getRealDamage(const qnHero& target) override {
        return &target == hitFirstTarget ? std::nullopt : std::optional(2 * hero.getAttack());
    }

    void actionDeathAttack(qnHero&, qnBaseSkill*, double) override {
        // Sets the flag and reads its old value in one step, so further calls do nothing while it
        // is set.
        if (std::exchange(triggered, true)) return;
        for (qnHero* unit : hero.side.living()) unit->addHp(nullptr, -unit->curHp);
    }

private:
    void thinOutPhantoms();
    const BattleHeroDetail* unusedPhantom() const;
    std::vector<int> freeSlots() const;
    void exchange(int slot);
    void trample(const Heroes& targets);

    // Points into the team's HeroList. Entries are told apart by address, so two phantoms with
    // equal data count as two, and the list must not be moved during the battle.
    std::vector<const BattleHeroDetail*> usedPhantoms;
    const qnHero* hitFirstTarget = nullptr;
    bool killTarget = false;
};

void DragonsBreath::thinOutPhantoms() {
    // Counts everyone alive, the dragon included: with four phantoms beside it there are 5, and
    // one of them dies.
    constexpr std::size_t Crowd = 5;
    Heroes phantoms = hero.side.living();
    if (phantoms.size() < Crowd) return;
    std::erase_if(phantoms, std::not_fn(isPhantom));
    // `pick` includes both ends, so an empty list would ask for a number from 0 to -1.
    if (phantoms.empty()) return;
    qnHero* lost = phantoms[battle.pick(0, int(phantoms.size()) - 1)];
    lost->addHp(nullptr, -lost->curHp, {.bubbles = 0});
}

const BattleHeroDetail* DragonsBreath::unusedPhantom() const {
    for (auto& detail : hero.side.teamList.front().HeroList)
        if (detail.TemplateId == BossTemplate::Phantom && !std::ranges::count(usedPhantoms, &detail)) return &detail;
    return nullptr;
}

// Slots in the back where a dead phantom can rise again, or where there is room for a new one.
std::vector<int> DragonsBreath::freeSlots() const {
    std::vector<int> slots;
    for (int slot : {4, 5, 6}) {
        const qnHero* unit = hero.side.getHeroByIndex(slot);
        // An occupied slot counts if its unit is dead and isn't the dragon. An empty one counts
        // only while an unused phantom is left to fill it.
        if (unit ? unit != &hero && unit->isDie() : unusedPhantom() != nullptr) slots.push_back(slot);
    }
    return slots;
}

bool DragonsBreath::swap(qnBaseSkill& source) {
    // Thinning out comes first, so that the slot of a phantom that has just died can be chosen
    // right away.
    thinOutPhantoms();
    std::vector<int> slots = freeSlots();
    // Up to here the turn's skill is untouched, so after false the caller can carry on with it.
    if (slots.empty() || hero.isDie()) return false;
    int slot = slots[battle.pick(0, int(slots.size()) - 1)];

    // The turn belongs to `source`, not to this passive, so it is `source` that is kept busy and
    // that the steps bring to an end.
    source.actioning = true;
    sequenceName = "skill4_1";
    TimedSteps steps;
    steps.then([this] { playStart(); }).wait(frames(22));
    steps.then([this, slot] { exchange(slot); }).wait(0.1).then([this] { enterIdle(); });
    source.endStep(steps);
    hero.run(std::move(steps));
    return true;
}

void DragonsBreath::exchange(int slot) {
    constexpr double CageOfAttacks = 3, PhantomsShare = 0.5;
    // The exchange comes 22 frames after swap() checked this, and the dragon may have fallen
    // since.
    if (hero.isDie()) return;
    cleanses(*this, hero);
    qnHero* phantom = hero.side.getHeroByIndex(slot);
    if (!phantom) {
        usedPhantoms.push_back(unusedPhantom());
        phantom = hero.side.summon(*usedPhantoms.back(), hero.attrFactor);
        if (!phantom) return;
    }
    // The phantom moves first, while `hero.slot` is still the dragon's old place. In the other
    // order it would be sent to the slot the dragon has just taken.
    phantom->takeSlot(hero.slot);
    hero.takeSlot(slot);
    reorder(hero.side);
    // A focus on the dragon passes to the phantom that now stands in its place.
    if (battle.focus.target == &hero) battle.focus.target = phantom;
    hero.setAnimation("skill4_2");
    // An attack of 1000 makes a cage of 3000.
    give(*this, hero, BuffId::CageOfFlames, CageOfAttacks * hero.getAttack());

    // Half of the dragon's share of health, applied to the phantom's own maximum: at 60 percent, a
    // phantom with 10000 rises with 3000.
    phantom->curHp = phantom->maxHp * hero.getHpPercent() / 100 * PhantomsShare;
    phantom->setCurrState(HeroState_Fight);
    phantom->playAnimationOnce(ANIMATION_SEQUENCE_SHOW);
    for (qnHero* enemy : hero.side.other().living()) battle.buffs->createCommonBuff(phantom, *enemy, BuffId::Taunted);
}

void DragonsBreath::charge(qnBaseSkill& source) {
    hitFirstTarget = nullptr;
    killTarget = false;
    source.actioning = true;
    Heroes targets = hero.side.other().living();
    // Keeps the enemies whose formation row matches the dragon's present slot. The list is copied
    // into the steps, because they run after this method has returned.
    std::erase_if(targets, [this](qnHero* unit) {
        return getTargetFormationRow(unit->slot) != getTargetFormationRow(hero.slot);
    });

    TimedSteps steps;
    steps.moveTo(getFormationLineFristPos(hero.side.other().forceType, hero.slot), FIGHT_CHARGE_TIME);
    steps.then([this] {
        popupSkillBubble();
        hero.setAnimation("skill6");
        hero.showEffect(skillRecord.riseAttackEffectId);
    });
    steps.wait(frames(36)).blow([this, targets] { trample(targets); }).wait(0.1).moveHome();
    // Only now, back home, can a kill lead to another swap, with the same skill as source. If
    // there was no kill or no free slot, the dragon just goes idle.
    steps.then([this, &source] {
        if (!killTarget || !swap(source)) enterIdle();
    });
    source.endStep(steps);
    hero.run(std::move(steps));
}

void DragonsBreath::trample(const Heroes& targets) {
    battle.playSound("audio/sound/tz_attack_lxh_rx.mp3");
    for (qnHero* target : targets) {
        Hit hit = calcDamage(hero, *target, *this);
        if (hit.amount > 0) give(*this, *target, BuffId::Burning);
        // Adds up over all targets, so a survivor later in the row doesn't erase an earlier kill.
        killTarget |= hit.killed;
    }
}

// The two skills for its turns. The cage and the swap every fifth round take precedence.
template <class Kind>
class DragonsTurn : public Kind {
public:
    using Kind::Kind;
    // The order of the checks decides: in round 10, a dragon in its second caged turn charges and
    // doesn't swap. If a due swap finds no slot, the normal skill follows.
    void action() override {
        constexpr std::array SwapRounds = {5, 10, 15};
        qnHero& dragon = this->hero;
        if (waitsInCage(dragon)) return;
        auto breath = DragonsBreath::of(dragon);
        if (breath && turnsInCage(dragon) == ChargingTurn) return breath->charge(*this);
        if (std::ranges::count(SwapRounds, this->battle.rounds.getCurRound()) && swap()) return;
        killTarget = false;
        Kind::action();
    }

protected:
    bool swap() {
        auto breath = DragonsBreath::of(this->hero);
        return breath && breath->swap(*this);
    }
    bool killTarget = false;
};

// Claw of Embers: ignores defence.
class ClawOfEmbers : public DragonsTurn<Strike> {
public:
    explicit ClawOfEmbers(const SkillSeat& seat)
        : DragonsTurn(seat, {.sequence = "skill1",
                             .run = 20,
                             .at = {55},
                             .uncounted = true,
                             .unguarded = true,
                             .rider = leaves(BuffId::Burning)}) {}
    std::optional<double> getRealDamage(const qnHero&) override { return ofAttack(*this); }

private:
    void blow() override {
        // Strikes one by one to learn from each hit whether it killed, which finish() needs.
        for (qnHero* target : targets) killTarget |= strike(*target).killed;
    }
    void finish() override {
        if (!killTarget || !swap()) enterIdle();
    }
};

// White Fire: kills the nearly dead.
class WhiteFire : public DragonsTurn<Volley> {
public:
    explicit WhiteFire(const SkillSeat& seat)
        : DragonsTurn(seat, {.sequence = "skill3",
                             .rule = Condition_MinHpPercent,
                             .at = {36},
                             .unguarded = true,
                             .rider = leaves(BuffId::Melting)}) {}
    // Exactly 30 percent is not enough.
    bool canMustKill(const qnHero& target) override { return target.getHpPercent() < 30; }
    void hited(const Hit& hit) override {
        battle.playSound(RiseSound);
        // Must be noted before the base method, which may find that this was the last arrival and
        // call allArrived().
        killTarget |= hit.killed;
        Volley::hited(hit);
    }

private:
    void allArrived() override {
        // After a successful swap the skill stays busy until the swap's steps end it. Otherwise
        // the base method ends it here.
        if (!killTarget || !swap()) Volley::allArrived();
    }
};

// Five Dives. Wasted while the dragon waits in its cage.
class FiveDives : public Strike {
public:
    explicit FiveDives(const SkillSeat& seat)
        : Strike(seat, {.sequence = "skill2_1",
                        .rule = Random_1,
                        .length = 17,
                        .uncounted = true,
                        .unguarded = true,
                        .spreads = true,
                        .rider = leaves(BuffId::Burning)}) {}
    void action() override {
        if (!waitsInCage(hero)) Strike::action();
    }

private:
    static constexpr int Dives = 4, LandingEffect = 4030013;  // the fifth dive has its own pose

    // The row has no `at`, since the blows are set here. Counting the waits and the move, they
    // fall at frames 40, 65, 90, 115 and 145.
    void play(TimedSteps& steps) override {
        steps.wait(frames(29)).moveTo(destination(), frames(1));
        for (int i = 0; i < Dives; ++i) {
            addBlow(steps.then([this] { dive("skill2_2", skillRecord.riseAttackEffectId); }).wait(frames(10)));
            steps.wait(frames(15));
        }
        addBlow(steps.then([this] { dive("skill2_6", skillRecord.targetEffectId); }).wait(frames(15)));
        steps.mark();
    }
    void dive(std::string_view sequence, int effectId) {
        // If no new target is found, the old ones stay, so blow() always has a front target. The
        // position is taken afterwards because it depends on the targets.
        if (Heroes next = selectTargets(); !next.empty()) targets = next;
        hero.setPosition(destination());
        battle.dark.pushTargetList(hero, targets);
        pose(sequence, effectId);
    }
    void blow() override {
        targets.front()->showEffect(skillRecord.targetEffectId);
        Strike::blow();
    }
    void land(TimedSteps& steps) override {
        steps.then([this] { pose("skill2_7", LandingEffect); }).wait(frames(40));
    }
};

// Two Shadows: each phantom takes a share off the damage.
struct TwoShadows : Passive {
    explicit TwoShadows(const SkillSeat& seat) : Passive(seat, EPassiveTriggerType::BeHurting) {}
    double actionBeHurting(double damage, qnHero&, qnBaseSkill&, bool) override {
        // The dragon itself is subtracted. With two phantoms and a ratio of 0.2, damage of 500
        // becomes 300.
        int phantoms = hero.side.getLivedHeroCount() - 1;
        if (isCoolDowning() || phantoms <= 0) return damage;
        hero.showText(ECombatBubble::JianMian);
        fire();
        return damage * (1 - phantoms * ratio());
    }
};

}

static const bool registered[] = {
    registerSkill<ClawOfEmbers>(900130),      registerSkill<FiveDives>(900131),  registerSkill<WhiteFire>(900132),
    registerSkill<DragonsBreath>(LastBreath), registerSkill<TwoShadows>(900134),
    registerSkill<qnBaseSkill>(900160),  // a phantom only stares
};
