// Learned skills that are always on, triggered by something other than their hero's own hits.
#include "game/battle/rules/formula.h"
#include "game/battle/skills/passive.h"

using enum EPassiveTriggerType;

static bool isLightningAction(const qnBaseSkill& skill) {
    return isAction(skill) && skill.getSkillElement() == ESkillElement::Dian;
}

namespace {

// Changes its hero permanently on entry.
template <Mod... mods>
struct Entry : Passive {
    explicit Entry(const SkillSeat& seat) : Passive(seat, InitShow) {}
    void action() override {
        popupSkillBubble();
        (hero.mods.add(mods, ratio()), ...);
        calCallNumber();
    }
};

// Lightning Rod: undoes a deadly hit and stuns the attacker, who still gets the reward for the kill.
struct LightningRod : Passive {
    explicit LightningRod(const SkillSeat& seat) : Passive(seat, DeathAttack) {}
    void actionDeathAttack(qnHero& killer, qnBaseSkill*, double hpBefore) override {
        if (isCoolDowning()) return;
        hero.curHp = std::min(hero.curHp + hpBefore, hero.maxHp);
        popupSkillBubble();
        give(*this, killer, BuffId::Stunned);
        resetSkillCD();
        calCallNumber();
        hero.showEffect(skillRecord.riseEffectId);
    }
};

// Aftershock: a bolt after each hit with lightning.
struct Aftershock : Passive {
    explicit Aftershock(const SkillSeat& seat) : Passive(seat, DamageEd) {}
    void actionDamageEd(double amount, qnHero&, qnBaseSkill& skill, bool) override {
        if (isCoolDowning() || !isLightningAction(skill)) return;
        fire();
        for (qnHero* enemy : enemies(ETargetType::Random_1)) strikeWithBolt(hero, *enemy, amount * ratio());
    }
};

// Chain Lightning: a bolt as each lightning skill starts.
struct ChainLightning : Passive {
    explicit ChainLightning(const SkillSeat& seat) : Passive(seat, ActionAction) {}
    void actionActionAction(qnBaseSkill& started) override {
        if (isCoolDowning() || !isLightningAction(started)) return;
        fire();
        for (qnHero* enemy : enemies(ETargetType::Random_1)) strikeWithBolt(hero, *enemy, ofAttack(*this));
    }
};

// Blood Ward: a part of each hit is held back, and becomes a shield once the hit is over.
class BloodWard : public Passive {
public:
    explicit BloodWard(const SkillSeat& seat) : Passive(seat, BeHurting) {}
    double actionBeHurting(double damage, qnHero&, qnBaseSkill&, bool) override {
        if (isCoolDowning()) return damage;
        fire();
        damageOffset = damage * ratio();
        return damage * (1 - ratio());
    }
    void actionOther() override {
        if (damageOffset) give(*this, hero, BuffId::BloodShield, std::exchange(damageOffset, 0));
    }

private:
    double damageOffset = 0;
};

// Thirst for Blood: every kill heals, regardless of the cooldown.
struct ThirstForBlood : Passive {
    explicit ThirstForBlood(const SkillSeat& seat) : Passive(seat, KillHero) {}
    void actionKillHero(qnHero&, qnBaseSkill*, double) override {
        fire();
        calcCure2(&hero, hero, this, ofHealth(*this));
    }
};

// Last Spark: close to death, the hero throws all remaining health at the attacker and becomes a soul.
struct LastSpark : Passive {
    explicit LastSpark(const SkillSeat& seat) : Passive(seat, BeAttacked) {}
    static constexpr int CloseToDeath = 30;  // per cent

    bool actionBeAttacked(qnHero& attacker) override {
        if (isCoolDowning() || attacker.isDie() || hero.getHpPercent() >= CloseToDeath) return false;
        popupSkillBubble();
        attacker.showEffect(skillRecord.riseEffectId);
        calcOnlyShieldValue(&hero, attacker, hero.curHp);
        hero.addHp(nullptr, 1 - hero.curHp, {.bubbles = 0});
        give(*this, hero, BuffId::Soul);
        calCallNumber();
        resetSkillCD();
        attacker.createTargetDo();
        return true;
    }
};

// Flowing Shield: a shield as each water skill starts.
struct FlowingShield : Passive {
    explicit FlowingShield(const SkillSeat& seat) : Passive(seat, Unknown) { hero.flowingShield = this; }
    void actionActionAction(qnBaseSkill& started) override {
        if (isCoolDowning() || started.getSkillElement() != ESkillElement::Shui) return;
        fire();
        give(*this, hero, BuffId::PlainShield, ofHealth(*this));
    }
};

}

static const bool registered[] = {
    registerSkill<LightningRod>(105),
    registerSkill<Aftershock>(106),
    registerSkill<ChainLightning>(107),
    registerSkill<BloodWard>(204),
    registerSkill<ThirstForBlood>(210),
    registerSkill<LastSpark>(304),
    registerSkill<FlowingShield>(505),

    registerSkill<Entry<Mod::PhysicDamageRatio>>(110),                                     // Charged Weapon
    registerSkill<Entry<Mod::MagicDamageRatio>>(310),                                      // Inner Flame
    registerSkill<Entry<Mod::PhysicDamageDefendRatio, Mod::MagicDamageDefendRatio>>(410),  // Immune System
    registerSkill<Entry<Mod::CureExtraPercent>>(510),                                      // Deep Well

    // These only have to exist: bolts, poison and ice crystals check for them.
    registerSkill<qnBaseSkill>(109),
    registerSkill<qnBaseSkill>(409),
    registerSkill<qnBaseSkill>(509),
};
