// States, immunities and shields left by skills. Most only raise a flag; those that do more have a class here.
#include "game/battle/buffs/buff_system.h"
#include "game/battle/rules/skill.h"
#include "game/common/foundation/animation_names.h"

// On a scale up to 255, so Translucent is about 39 percent.
static constexpr int Translucent = 100, Opaque = 255;

namespace {

// ---- Control

class tzBuffHunmi : public FlagBuff {  // stunned: stops guarding and charging
public:
    using FlagBuff::FlagBuff;
    void initMy() override {
        FlagBuff::initMy();
        // When the unit was guarding, freeing that buff also runs out the half held by the unit it
        // protected, through GuardLink::free.
        hero.battle.buffs->removeHeroBuffById(hero, BuffId::Guarding);
        hero.battle.buffs->removeHeroBuffById(hero, BuffId::Charging);
    }
};

class tzBuffTiaoxin : public FlagBuff {  // taunted
public:
    using FlagBuff::FlagBuff;
    void initMy() override {
        FlagBuff::initMy();
        hero.taunter = attacker;
    }
    void free() override {
        FlagBuff::free();
        // Cleared along with the flag, so that the unit isn't left pointing at its taunter once
        // the taunt is over.
        hero.taunter = nullptr;
    }
};

class tzBuffXuli : public FlagBuff {  // charging: the unit's turns do the rest
public:
    using FlagBuff::FlagBuff;
    void initMy() override {
        FlagBuff::initMy();
        // Both marks are set, not just the first, so that a new charge starts over even if an
        // earlier one had already gone off.
        hero.willCharge = true;
        hero.hasCharged = false;
    }
    void free() override {
        FlagBuff::free();
        hero.willCharge = hero.hasCharged = false;
    }
};

class tzBuffLinghun : public FlagBuff {  // a soul, for its rounds or until hits have refilled its health
public:
    using FlagBuff::FlagBuff;
    void initMy() override {
        FlagBuff::initMy();
        // The classes in this file that override isEnd or update set this, since their end depends
        // on the unit's state and not just on rounds.
        watchful = true;
        hero.look.opacity = Translucent;
        hero.battle.buffs->removeHeroAllBuff(hero);
    }
    void free() override {
        FlagBuff::free();
        hero.look.opacity = Opaque;
    }
    // Death isn't among the conditions, unlike for the shields below. At 99 percent health the
    // soul stays; at 100 it ends.
    bool isEnd() const override { return hero.getHpPercent() >= 100 || hero.battle.isFinished(); }
};

// Guarding or guarded. No unit is both, and when one half of a pair ends, the other runs out too.
class GuardLink : public FlagBuff {
public:
    using FlagBuff::FlagBuff;
    void initMy() override {
        FlagBuff::initMy();
        // Which pointer this sets depends on the buff's own id, so removing the opposite role
        // below clears the other pointer and leaves this one alone.
        partnerOfHero() = values.partner;
        qnBuffSystem& buffs = buffsOf(hero.battle);
        int otherId = guards() ? BuffId::Guarded : BuffId::Guarding;
        buffs.removeHeroBuffById(hero, otherId);
        // Linking is left to the guarded half, because the guard's half can't find a partner that
        // doesn't exist yet.
        if (guards() || !values.partner) return;  // the guard's half is made first
        // The cast relies on both ids being registered as GuardLink at the end of this file.
        // Giving either id another class would break it.
        auto guard = static_cast<GuardLink*>(buffs.getHeroHasBuff(*values.partner, otherId));
        // The guard may have lost its buff or be protecting someone else by now. Then the halves
        // stay unlinked and end independently.
        if (!guard || guard->values.partner != &hero) return;
        otherHalf_ = guard;
        guard->otherHalf_ = this;
    }
    void free() override {
        FlagBuff::free();
        partnerOfHero() = nullptr;
        if (!otherHalf_) return;
        // The partner's half is run out rather than removed here. Its link back must be cleared
        // too, or its own free would later reach for this buff after it is gone.
        otherHalf_->setMaxRound();
        otherHalf_->otherHalf_ = nullptr;
    }

private:
    bool guards() const { return buffId == BuffId::Guarding; }
    // Returns a reference to the hero's pointer, so that initMy and free can assign through it for
    // either role.
    qnHero*& partnerOfHero() { return guards() ? hero.protects : hero.protectedBy; }
    GuardLink* otherHalf_ = nullptr;
};

class tzBuffCanfei : public FlagBuff {  // crippled
public:
    using FlagBuff::FlagBuff;
    static constexpr double LostHealth = 0.3;
    void initMy() override {
        FlagBuff::initMy();
        hero.changeBuffMaxHp(-LostHealth);
        hero.showText(ECombatBubble::MaxHpDown);
    }
    void free() override {
        FlagBuff::free();
        // Gives back exactly the share that initMy took, but without showing a text.
        hero.changeBuffMaxHp(LostHealth);
    }
};

// ---- In layers

class StackBuff : public FlagBuff {
public:
    using FlagBuff::FlagBuff;
    void initMy() override {
        FlagBuff::initMy();
        // Without a parameter, the buff starts with one layer. The call is virtual, so the first
        // dose already follows the rules of the derived class, such as poison's extra layer or
        // fatigue's loss of defence.
        addLayer(int(values.param1.value_or(1)));
    }
    // Capped by the record: with 4 layers held and a limit of 5, adding 3 gives 5. There is no
    // lower limit.
    void addLayer(int layers) override { buffLayer = std::min(buffLayer + layers, buffRecord.layer); }
};

class tzBuffZhiyu : public StackBuff {  // mending: each hit uses up a layer
public:
    explicit tzBuffZhiyu(const BuffSeat& seat) : StackBuff(seat) { watchful = true; }
    // The usual end still applies, so mending can run out before its layers do.
    bool isEnd() const override { return buffLayer <= 0 || StackBuff::isEnd(); }
};

class tzBuffZhongdu : public StackBuff {  // poison: the dead pass it on
public:
    using StackBuff::StackBuff;
    static constexpr int ViciousBrew = 409;  // with this skill, the first poisoner adds a layer to every dose

    void addLayer(int layers) override {
        // The attacker may be absent, may lack the skill, or may have it cooling down; in these
        // cases the dose stays as it is. Otherwise a dose of 2 becomes 3, before StackBuff applies
        // the limit.
        const qnBaseSkill* brew = attacker ? attacker->getSkillById(ViciousBrew) : nullptr;
        StackBuff::addLayer(brew && !brew->isCoolDowning() ? layers + 1 : layers);
    }
    void free() override {
        // Poison that ends on a living unit just goes away.
        if (hero.isDie()) {
            // The dead unit is named as the attacker of the new poison, so it is the dead unit's
            // skills that addLayer looks at from then on. A unit that dies with 3 layers passes 3
            // to each neighbour, not a share of them.
            for (qnHero* neighbour : selectTargetComm(hero, ESideType::Self, ETargetType::SelfNear))
                hero.battle.buffs->createCommonBuff(&hero, *neighbour, buffId, {.param1 = buffLayer});
            hero.showEffect(buffRecord.triggerEffectId);
        }
        StackBuff::free();
    }
};

class tzBuffPibei : public StackBuff {  // fatigue
public:
    using StackBuff::StackBuff;
    static constexpr double DefencePerLayer = 0.1;

    void addLayer(int layers) override {
        int before = buffLayer;
        StackBuff::addLayer(layers);
        // Counts the layers really gained, after the limit. Going from 4 to a limit of 5 with a
        // dose of 3 passes -1, so one layer's worth of defence is lost, not three.
        changeDefences(before - buffLayer);
        // Left out for the first dose; it shows when fatigue is renewed, even if the limit lets no
        // layer through.
        if (before > 0) hero.showEffect(buffRecord.inEffectId);
    }
    void free() override {
        StackBuff::free();
        // The losses so far add up to buffLayer layers, so this returns them in one go. It needs
        // the count to survive StackBuff::free and the base attributes to be unchanged.
        changeDefences(buffLayer);
    }

private:
    void changeDefences(int layers) {
        // The cast from attribute to modifier needs both enums to give the two defences the same
        // numbers. With a base of 200, -2 layers add -40.
        for (int defence : {EAttrType::PhysicDefend, EAttrType::MagicDefend})
            hero.mods.add(Mod(defence), hero.baseAttr(defence) * DefencePerLayer * layers);
    }
};

// ---- Absorbing damage

class AbsorbShield : public FlagBuff {
public:
    using FlagBuff::FlagBuff;
    void initMy() override {
        FlagBuff::initMy();
        watchful = true;
        addAbsorbValue(values.param1);
    }
    bool isAbsorbShield() const override { return true; }
    // This replaces the inherited check. A shield created without any value to absorb is over at
    // once.
    bool isEnd() const override { return absorb.left <= 0 || hero.isDie() || hero.battle.isFinished(); }
};

class tzBuffHuoyanlongzhao : public FlagBuff {  // the dragon's cage: not a shield, so only damage breaks it
public:
    using FlagBuff::FlagBuff;
    static constexpr int Flames = 4030033;

    void initMy() override {
        FlagBuff::initMy();
        watchful = true;
        // What is left of the cage is kept on the hero, not in the buff. A missing parameter gives
        // 0, which isEnd treats as broken.
        hero.cage.left = hero.cage.total = values.param1.value_or(0);
        hero.showEffect(Flames);
    }
    void free() override {
        FlagBuff::free();
        hero.cage = {};
        // Ended by the same id that initMy started, since clearing the cage alone doesn't stop the
        // flames.
        hero.battle.show(cue::EffectEnd{&hero, Flames});
    }
    bool isEnd() const override { return hero.cage.left <= 0 || hero.isDie() || hero.battle.isFinished(); }
};

// ---- The fox's mirror holds a hero and its image, in the same slot on both sides, until one of them falls

class MirrorBuff : public qnBaseBuff {
public:
    // The state is a reference to a field of the hero, asModel or asImage, so changes made here
    // can be seen from the other side's buff.
    MirrorBuff(const BuffSeat& seat, Mirror& state) : qnBaseBuff(seat), state(state) { watchful = true; }
    void initMy() override { become(Mirror::Held, Translucent); }
    void free() override { become(Mirror::None, Opaque); }

protected:
    Mirror& state;
    // Can be null, so callers check it.
    qnHero* counterpart() const { return hero.side.other().getHeroByIndex(hero.slot); }
    // True until update moves the state to Over, which makes the loss count once.
    bool hasJustLost() const { return state == Mirror::Held && hero.isDie(); }

private:
    void become(Mirror next, int opacity) {
        state = next;
        hero.look.opacity = opacity;
        // A fallen hero is left as it lies; playing idle would make it stand up again.
        if (!hero.isDie()) hero.playIdle();
    }
};

class tzBuffJingxiang_L : public MirrorBuff {  // the model
public:
    explicit tzBuffJingxiang_L(const BuffSeat& seat) : MirrorBuff(seat, seat.hero.asModel) {}
    void update() override {
        if (!hasJustLost()) return;
        state = Mirror::Over;
        if (qnHero* image = counterpart()) {
            // Marking the image as over keeps it from winning or losing the same mirror later,
            // though its buff stays in place.
            image->asImage = Mirror::Over;
            image->look.opacity = Opaque;
        }
    }
};

class tzBuffJingxiang_R : public MirrorBuff {  // the image
public:
    explicit tzBuffJingxiang_R(const BuffSeat& seat) : MirrorBuff(seat, seat.hero.asImage) {}
    static constexpr int WinningTurn = 2, KillEffect = 9001263;

    void update() override {
        if (!hasJustLost()) return;
        state = Mirror::Over;
        // The model is released by ending its buff, whose free makes it opaque and sets its state
        // to None.
        if (qnHero* model = counterpart()) hero.battle.buffs->removeHeroBuffById(*model, BuffId::MirrorModel);
    }
    void newHeroRound() override {
        MirrorBuff::newHeroRound();
        // The image wins from its second round on, and only when it is on the right side. The
        // check for Held prevents a second win, since win sets Over.
        if (state == Mirror::Held && buffAccumCurRound >= WinningTurn && !hero.isLeft()) win();
    }

private:
    void win() {
        hero.playAnimationOnce(ANIMATION_SEQUENCE_WIN);
        // Settled before the model falls, so that this mirror is already decided when the model's
        // own update notices the death.
        state = Mirror::Over;
        hero.look.opacity = Opaque;
        if (qnHero* model = counterpart()) {
            model->showEffect(KillEffect);
            // Health is set directly, so this is no hit: nothing in this step deals damage that a
            // shield could absorb.
            model->curHp = 0;
            model->look.opacity = Opaque;
        }
    }
};

}

static const bool registered[] = {
    registerBuffs<FlagBuff>({BuffId::Silenced, BuffId::Burning, BuffId::LockedOn, BuffId::Strengthened,
                             BuffId::Piercing, BuffId::Chained, BuffId::Destiny, BuffId::Valour, BuffId::Panic,
                             BuffId::Melting, BuffId::BeyondHealing, BuffId::PoisonedBlade, BuffId::Slowed,
                             BuffId::Frozen, BuffId::ActsAgain}),
    registerBuffs<FlagBuff>(
        {BuffId::ImmuneToPhysical, BuffId::ImmuneToMagic, BuffId::Invincible, BuffId::InvincibleAfterRebirth}),
    registerBuffs<FlagBuff>(
        {BuffId::FireShield, BuffId::IronShield, BuffId::RomanShield, BuffId::ThornShield, BuffId::PoisonShield}),
    registerBuffs<AbsorbShield>({BuffId::PlainShield, BuffId::IceShield, BuffId::BloodShield}),
    registerBuffs<StackBuff>({BuffId::Torn, BuffId::Dazed}),
    registerBuffs<GuardLink>({BuffId::Guarding, BuffId::Guarded}),
    registerBuffs<tzBuffHunmi>({BuffId::Stunned}),
    registerBuffs<tzBuffTiaoxin>({BuffId::Taunted}),
    registerBuffs<tzBuffZhongdu>({BuffId::Poisoned}),
    registerBuffs<tzBuffZhiyu>({BuffId::Mending}),
    registerBuffs<tzBuffXuli>({BuffId::Charging}),
    registerBuffs<tzBuffLinghun>({BuffId::Soul}),
    registerBuffs<tzBuffCanfei>({BuffId::Crippled}),
    registerBuffs<tzBuffPibei>({BuffId::Fatigue}),
    registerBuffs<tzBuffJingxiang_L>({BuffId::MirrorModel}),
    registerBuffs<tzBuffHuoyanlongzhao>({BuffId::CageOfFlames}),
    registerBuffs<tzBuffJingxiang_R>({BuffId::MirrorImage}),
};
