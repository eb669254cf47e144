// Learned skills that are always on, and wait for something other than their hero's own hits.
#include "game/battle/rules/formula.h"
#include "game/battle/skills/passive.h"

using enum EPassiveTriggerType;

static bool isLightningAction(const qnBaseSkill& skill) {
    return isAction(skill) && skill.getSkillElement() == ESkillElement::Dian;
}

namespace {

// Changes its hero for good when he comes in.
template <Mod... mods>
struct Entry : Passive {
    explicit Entry(const SkillSeat& seat) : Passive(seat, InitShow) {}
    void action() override {
        popupSkillBubble();
        (hero.mods.add(mods, ratio()), ...);
        calCallNumber();
    }
};

// Lightning Rod: a deadly hit is undone, and its striker stunned. He keeps his reward.
struct tzSkillShandianfanghu : Passive {
    explicit tzSkillShandianfanghu(const SkillSeat& seat) : Passive(seat, DeathAttack) {}
    void actionDeathAttack(qnHero& killer, qnBaseSkill*, double hpBefore) override {
        if (isCoolDowning()) return;
        hero.curHp = std::min(hero.curHp + hpBefore, hero.maxHp);
        popupSkillBubble();
        give(*this, killer, BUFF_TYPE_CONTROL_HUNMI);
        resetSkillCD();
        calCallNumber();
        hero.showEffect(skillRecord.riseEffectId);
    }
};

// Aftershock: a bolt after each hit with lightning.
struct tzSkillLeidianzhiji : Passive {
    explicit tzSkillLeidianzhiji(const SkillSeat& seat) : Passive(seat, DamageEd) {}
    void actionDamageEd(double amount, qnHero&, qnBaseSkill& skill, bool) override {
        if (isCoolDowning() || !isLightningAction(skill)) return;
        fire();
        for (qnHero* enemy : enemies(ETargetType::Random_1)) strikeWithBolt(hero, *enemy, amount * ratio());
    }
};

// Chain Lightning: a bolt as each lightning skill starts.
struct tzSkillLiansuoshandian : Passive {
    explicit tzSkillLiansuoshandian(const SkillSeat& seat) : Passive(seat, ActionAction) {}
    void actionActionAction(qnBaseSkill& started) override {
        if (isCoolDowning() || !isLightningAction(started)) return;
        fire();
        for (qnHero* enemy : enemies(ETargetType::Random_1)) strikeWithBolt(hero, *enemy, ofAttack(*this));
    }
};

// Blood Ward: a part of each hit is held back, and becomes a shield once the hit is over.
class tzSkillXianxuefanghu : public Passive {
public:
    explicit tzSkillXianxuefanghu(const SkillSeat& seat) : Passive(seat, BeHurting) {}
    double actionBeHurting(double damage, qnHero&, qnBaseSkill&, bool) override {
        if (isCoolDowning()) return damage;
        fire();
        damageOffset = damage * ratio();
        return damage * (1 - ratio());
    }
    void actionOther() override {
        if (damageOffset) give(*this, hero, BUFF_TYPE_SHIELD_XIANXUE, std::exchange(damageOffset, 0));
    }

private:
    double damageOffset = 0;
};

// Thirst for Blood: every kill heals, whatever its cooldown says.
struct tzSkillXueyekewang : Passive {
    explicit tzSkillXueyekewang(const SkillSeat& seat) : Passive(seat, KillHero) {}
    void actionKillHero(qnHero&, qnBaseSkill*, double) override {
        fire();
        calcCure2(&hero, hero, this, ofHealth(*this));
    }
};

// Last Spark: close to death, he throws his health at the attacker and rests as a soul.
struct tzSkillZibao : Passive {
    explicit tzSkillZibao(const SkillSeat& seat) : Passive(seat, BeAttacked) {}
    static constexpr int CloseToDeath = 30;  // per cent

    bool actionBeAttacked(qnHero& attacker) override {
        if (isCoolDowning() || attacker.isDie() || hero.getHpPercent() >= CloseToDeath) return false;
        popupSkillBubble();
        attacker.showEffect(skillRecord.riseEffectId);
        calcOnlyShieldValue(&hero, attacker, hero.curHp);
        hero.addHp(nullptr, 1 - hero.curHp, {.bubbles = 0});
        give(*this, hero, BUFF_TYPE_CONTROL_LINGHUN);
        calCallNumber();
        resetSkillCD();
        attacker.createTargetDo();
        return true;
    }
};

// Flowing Shield: a shield as each water skill starts.
struct tzSkillShuizhibaohu : Passive {
    explicit tzSkillShuizhibaohu(const SkillSeat& seat) : Passive(seat, Unknown) { hero.skillShuizhibaohu = this; }
    void actionActionAction(qnBaseSkill& started) override {
        if (isCoolDowning() || started.getSkillElement() != ESkillElement::Shui) return;
        fire();
        give(*this, hero, BUFF_TYPE_SHIELD_REDUCEVALUE, ofHealth(*this));
    }
};

}

static const bool registered[] = {
    registerSkill<tzSkillShandianfanghu>(105),
    registerSkill<tzSkillLeidianzhiji>(106),
    registerSkill<tzSkillLiansuoshandian>(107),
    registerSkill<tzSkillXianxuefanghu>(204),
    registerSkill<tzSkillXueyekewang>(210),
    registerSkill<tzSkillZibao>(304),
    registerSkill<tzSkillShuizhibaohu>(505),

    registerSkill<Entry<Mod::PhysicDamageRatio>>(110),                                     // Charged Weapon
    registerSkill<Entry<Mod::MagicDamageRatio>>(310),                                      // Inner Flame
    registerSkill<Entry<Mod::PhysicDamageDefendRatio, Mod::MagicDamageDefendRatio>>(410),  // Immune System
    registerSkill<Entry<Mod::CureExtraPercent>>(510),                                      // Deep Well

    // These only have to be there: a bolt, a poison and an ice crystal look for them.
    registerSkill<qnBaseSkill>(109),
    registerSkill<qnBaseSkill>(409),
    registerSkill<qnBaseSkill>(509),
};
