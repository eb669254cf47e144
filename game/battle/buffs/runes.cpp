// What rune suits give. Amounts are fixed. Those that only raise a flag show when the formula or the turn uses them.
#include "game/battle/buffs/modifier_buff.h"

namespace {

class RuneBuff : public ModifierBuff {
public:
    using ModifierBuff::ModifierBuff;
    // The undoing is inherited: ModifierBuff::free takes back what this adds.
    void initMy() override {
        hero.showRune(buffId);
        ModifierBuff::initMy();
    }
};

// Nothing here takes the shares back, and the holder gets none. The side's list is read once, so a
// hero who joins it later goes without.
class tzBuffMowen40003 : public qnBaseBuff {  // for all allies, permanently
public:
    using qnBaseBuff::qnBaseBuff;
    static constexpr double Share = 0.05;
    void initMy() override {
        hero.showRune(buffId);
        for (qnHero* ally : hero.side.heros)
            for (Mod mod : {Mod::PhysicDamageRatio, Mod::MagicDamageRatio})
                if (ally != &hero) ally->mods.add(mod, Share);
    }
};

}

static bool registerRune(int buffId, ModChange change) {
    // The change is captured by value because the parameter is gone by the time a buff is made.
    return registerBuff(
        buffId, [change](const BuffSeat& seat) { return std::make_unique<RuneBuff>(seat, std::vector{change}); });
}

// Units differ from row to row: 0.2 on a ratio is a fifth, while 50 on AttackViolentRate is in
// thousandths, so 5 percent. The FlagBuff ids at the end change no modifier here.
static const bool registered[] = {
    registerRune(BuffId::RunesPhysicalDamage, {Mod::PhysicDamageRatio, 0.2}),
    registerRune(BuffId::RunesMagicDamage, {Mod::MagicDamageRatio, 0.2}),
    registerRune(BuffId::RunesAgainstMagic, {Mod::MagicDamageDefendRatio, 0.2}),
    registerRune(BuffId::RunesCritical, {Mod::AttackViolentRate, 50}),
    registerRune(BuffId::RunesDodge, {Mod::DefendUnhitRate, 50}),
    registerBuffs<tzBuffMowen40003>({BuffId::RunesAlliesDamage}),
    registerBuffs<FlagBuff>({BuffId::RunesFinishTheWeak, BuffId::RunesTakeMorale, BuffId::RunesAgainstPhysicalCritical,
                             BuffId::RunesHalveHits, BuffId::RunesHeal, BuffId::RunesHealTheWounded,
                             BuffId::RunesHitTheHealthiest, BuffId::RunesLastStand, BuffId::RunesMorale}),
};
