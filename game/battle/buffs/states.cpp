// The states, immunities and shields that skills leave. Most are only a flag; these here do more.
#include "game/battle/buffs/buff_system.h"
#include "game/battle/rules/skill.h"

static constexpr int Translucent = 100, Opaque = 255;

namespace {

// ---- Control

class tzBuffHunmi : public FlagBuff {  // stunned: he neither guards nor charges any more
public:
    using FlagBuff::FlagBuff;
    void initMy() override {
        FlagBuff::initMy();
        hero.battle.buffs->removeHeroBuffById(hero, BUFF_TYPE_CONTROL_YUANHUA);
        hero.battle.buffs->removeHeroBuffById(hero, BUFF_TYPE_CONTROL_XULI);
    }
};

class tzBuffTiaoxin : public FlagBuff {  // taunted
public:
    using FlagBuff::FlagBuff;
    void initMy() override {
        FlagBuff::initMy();
        hero.tiaoxinSrc = attacker;
    }
    void free() override {
        FlagBuff::free();
        hero.tiaoxinSrc = nullptr;
    }
};

class tzBuffXuli : public FlagBuff {  // charging: his turns take it from here
public:
    using FlagBuff::FlagBuff;
    void initMy() override {
        FlagBuff::initMy();
        hero.isXuliHave = true;
        hero.isXuliReady = false;
    }
    void free() override {
        FlagBuff::free();
        hero.isXuliHave = hero.isXuliReady = false;
    }
};

class tzBuffLinghun : public FlagBuff {  // a soul, until hits have filled his health again
public:
    using FlagBuff::FlagBuff;
    void initMy() override {
        FlagBuff::initMy();
        watchful = true;
        hero.look.opacity = Translucent;
        hero.battle.buffs->removeHeroAllBuff(hero);
    }
    void free() override {
        FlagBuff::free();
        hero.look.opacity = Opaque;
    }
    bool isEnd() const override { return hero.getHpPercent() >= 100 || hero.battle.isFinished(); }
};

// Guarding or guarded. Nobody is both, and a half that ends lets the half that it was made with run out.
class GuardLink : public FlagBuff {
public:
    using FlagBuff::FlagBuff;
    void initMy() override {
        FlagBuff::initMy();
        partnerOfHero() = values.partner;
        qnBuffSystem& buffs = buffsOf(hero.battle);
        int otherId = guards() ? BUFF_TYPE_CONTROL_YUANHUB : BUFF_TYPE_CONTROL_YUANHUA;
        buffs.removeHeroBuffById(hero, otherId);
        if (guards() || !values.partner) return;  // the guard's half comes first
        auto guard = static_cast<GuardLink*>(buffs.getHeroHasBuff(*values.partner, otherId));
        if (!guard || guard->values.partner != &hero) return;
        otherHalf_ = guard;
        guard->otherHalf_ = this;
    }
    void free() override {
        FlagBuff::free();
        partnerOfHero() = nullptr;
        if (!otherHalf_) return;
        otherHalf_->setMaxRound();
        otherHalf_->otherHalf_ = nullptr;
    }

private:
    bool guards() const { return buffId == BUFF_TYPE_CONTROL_YUANHUA; }
    qnHero*& partnerOfHero() { return guards() ? hero.isYuanhuA : hero.isYuanhuB; }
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
        hero.changeBuffMaxHp(LostHealth);
    }
};

// ---- In layers

class StackBuff : public FlagBuff {
public:
    using FlagBuff::FlagBuff;
    void initMy() override {
        FlagBuff::initMy();
        addLayer(int(values.param1.value_or(1)));
    }
    void addLayer(int layers) override { buffLayer = std::min(buffLayer + layers, buffRecord.layer); }
};

class tzBuffZhiyu : public StackBuff {  // mending: hits use its layers up
public:
    explicit tzBuffZhiyu(const BuffSeat& seat) : StackBuff(seat) { watchful = true; }
    bool isEnd() const override { return buffLayer <= 0 || StackBuff::isEnd(); }
};

class tzBuffZhongdu : public StackBuff {  // poison: the dead pass it on
public:
    using StackBuff::StackBuff;
    static constexpr int ViciousBrew = 409;  // with this skill, the first poisoner makes every dose count one more

    void addLayer(int layers) override {
        const qnBaseSkill* brew = attacker ? attacker->getSkillById(ViciousBrew) : nullptr;
        StackBuff::addLayer(brew && !brew->isCoolDowning() ? layers + 1 : layers);
    }
    void free() override {
        if (hero.isDie()) {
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
        changeDefences(before - buffLayer);
        if (before > 0) hero.showEffect(buffRecord.inEffectId);
    }
    void free() override {
        StackBuff::free();
        changeDefences(buffLayer);
    }

private:
    void changeDefences(int layers) {
        for (int defence : {EAttrType::PhysicDefend, EAttrType::MagicDefend})
            hero.mods.add(Mod(defence), hero.baseAttr(defence) * DefencePerLayer * layers);
    }
};

// ---- What takes damage in a unit's place

class AbsorbShield : public FlagBuff {
public:
    using FlagBuff::FlagBuff;
    void initMy() override {
        FlagBuff::initMy();
        watchful = true;
        addAbsorbValue(values.param1);
    }
    bool isAbsorbShield() const override { return true; }
    bool isEnd() const override { return absorb.left <= 0 || hero.isDie() || hero.battle.isFinished(); }
};

class tzBuffHuoyanlongzhao : public FlagBuff {  // the dragon's cage: no shield, so nothing but damage breaks it
public:
    using FlagBuff::FlagBuff;
    static constexpr int Flames = 4030033;

    void initMy() override {
        FlagBuff::initMy();
        watchful = true;
        hero.cage.left = hero.cage.total = values.param1.value_or(0);
        hero.showEffect(Flames);
    }
    void free() override {
        FlagBuff::free();
        hero.cage = {};
        hero.battle.show(cue::EffectEnd{&hero, Flames});
    }
    bool isEnd() const override { return hero.cage.left <= 0 || hero.isDie() || hero.battle.isFinished(); }
};

// ---- The fox's mirror holds a hero and his image, in the same slot of the two sides, until one of them falls

class MirrorBuff : public qnBaseBuff {
public:
    MirrorBuff(const BuffSeat& seat, Mirror& state) : qnBaseBuff(seat), state(state) { watchful = true; }
    void initMy() override { become(Mirror::Held, Translucent); }
    void free() override { become(Mirror::None, Opaque); }

protected:
    Mirror& state;
    qnHero* counterpart() const { return hero.side.other().getHeroByIndex(hero.slot); }
    bool hasJustLost() const { return state == Mirror::Held && hero.isDie(); }

private:
    void become(Mirror next, int opacity) {
        state = next;
        hero.look.opacity = opacity;
        if (!hero.isDie()) hero.playIdle();
    }
};

class tzBuffJingxiang_L : public MirrorBuff {  // the model
public:
    explicit tzBuffJingxiang_L(const BuffSeat& seat) : MirrorBuff(seat, seat.hero.jingxiangL) {}
    void update() override {
        if (!hasJustLost()) return;
        state = Mirror::Over;
        if (qnHero* image = counterpart()) {
            image->jingxiangR = Mirror::Over;
            image->look.opacity = Opaque;
        }
    }
};

class tzBuffJingxiang_R : public MirrorBuff {  // the image
public:
    explicit tzBuffJingxiang_R(const BuffSeat& seat) : MirrorBuff(seat, seat.hero.jingxiangR) {}
    static constexpr int WinningTurn = 2, KillEffect = 9001263;

    void update() override {
        if (!hasJustLost()) return;
        state = Mirror::Over;
        if (qnHero* model = counterpart()) hero.battle.buffs->removeHeroBuffById(*model, BUFF_TYPE_MISC_JINGXIANG_L);
    }
    void newHeroRound() override {
        MirrorBuff::newHeroRound();
        if (state == Mirror::Held && buffAccumCurRound >= WinningTurn && !hero.isLeft()) win();
    }

private:
    void win() {
        hero.playAnimationOnce(ANIMATION_SEQUENCE_WIN);
        state = Mirror::Over;
        hero.look.opacity = Opaque;
        if (qnHero* model = counterpart()) {
            model->showEffect(KillEffect);
            model->curHp = 0;
            model->look.opacity = Opaque;
        }
    }
};

}

static const bool registered[] = {
    registerBuffs<FlagBuff>({BUFF_TYPE_CONTROL_CHENMO, BUFF_TYPE_CONTROL_DIANRAN, BUFF_TYPE_CONTROL_SUODING,
                             BUFF_TYPE_CONTROL_QIANGHUA, BUFF_TYPE_CONTROL_GUANCHUAN, BUFF_TYPE_CONTROL_SUOLIAN,
                             BUFF_TYPE_CONTROL_TIANMING, BUFF_TYPE_CONTROL_YONGMENG, BUFF_TYPE_CONTROL_KONGHUANG,
                             BUFF_TYPE_CONTROL_RONGHUA, BUFF_TYPE_CONTROL_JINLIAO, BUFF_TYPE_CONTROL_DUREN,
                             BUFF_TYPE_CONTROL_JIANSU, BUFF_TYPE_CONTROL_DONGJIE, BUFF_TYPE_CONTROL_ZAIDONG}),
    registerBuffs<FlagBuff>({BUFF_TYPE_IMMUNE_PHYSICDAMAGE, BUFF_TYPE_IMMUNE_MAGICDAMAGE, BUFF_TYPE_IMMUNE_WUDI,
                             BUFF_TYPE_IMMUNE_REBORN_IMMNUNE}),
    registerBuffs<FlagBuff>({BUFF_TYPE_SHIELD_HUOYAN, BUFF_TYPE_SHIELD_JIANSHANG, BUFF_TYPE_SHIELD_LUOMA,
                             BUFF_TYPE_SHIELD_JIANCI, BUFF_TYPE_SHIELD_JUDU}),
    registerBuffs<AbsorbShield>({BUFF_TYPE_SHIELD_REDUCEVALUE, BUFF_TYPE_SHIELD_BING, BUFF_TYPE_SHIELD_XIANXUE}),
    registerBuffs<StackBuff>({BUFF_TYPE_CONTROL_SILIE, BUFF_TYPE_CONTROL_XUANYUN}),
    registerBuffs<GuardLink>({BUFF_TYPE_CONTROL_YUANHUA, BUFF_TYPE_CONTROL_YUANHUB}),
    registerBuffs<tzBuffHunmi>({BUFF_TYPE_CONTROL_HUNMI}),
    registerBuffs<tzBuffTiaoxin>({BUFF_TYPE_CONTROL_TIAOXIN}),
    registerBuffs<tzBuffZhongdu>({BUFF_TYPE_CONTROL_ZHONGDU}),
    registerBuffs<tzBuffZhiyu>({BUFF_TYPE_CONTROL_ZHIYU}),
    registerBuffs<tzBuffXuli>({BUFF_TYPE_CONTROL_XULI}),
    registerBuffs<tzBuffLinghun>({BUFF_TYPE_CONTROL_LINGHUN}),
    registerBuffs<tzBuffCanfei>({BUFF_TYPE_CONTROL_CANFEI}),
    registerBuffs<tzBuffPibei>({BUFF_TYPE_CONTROL_PIBEI}),
    registerBuffs<tzBuffJingxiang_L>({BUFF_TYPE_MISC_JINGXIANG_L}),
    registerBuffs<tzBuffHuoyanlongzhao>({BUFF_TYPE_MISC_HUOYANLONGZHAO}),
    registerBuffs<tzBuffJingxiang_R>({BUFF_TYPE_MISC_JINGXIANG_R}),
};
