// What rune suits give. Their amounts are fixed; those that are only a flag show when the formula or the turn uses them.
#include "game/battle/buffs/modifier_buff.h"

namespace {

class RuneBuff : public ModifierBuff {
public:
    using ModifierBuff::ModifierBuff;
    void initMy() override {
        hero.showRune(buffId);
        ModifierBuff::initMy();
    }
};

class tzBuffMowen40003 : public qnBaseBuff {  // for all the others, and for good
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
    return registerBuff(
        buffId, [change](const BuffSeat& seat) { return std::make_unique<RuneBuff>(seat, std::vector{change}); });
}

static const bool registered[] = {
    registerRune(BUFF_TYPE_MOWEN_40001, {Mod::PhysicDamageRatio, 0.2}),
    registerRune(BUFF_TYPE_MOWEN_40009, {Mod::MagicDamageRatio, 0.2}),
    registerRune(BUFF_TYPE_MOWEN_40011, {Mod::MagicDamageDefendRatio, 0.2}),
    registerRune(BUFF_TYPE_MOWEN_40013, {Mod::AttackViolentRate, 50}),
    registerRune(BUFF_TYPE_MOWEN_40014, {Mod::DefendUnhitRate, 50}),
    registerBuffs<tzBuffMowen40003>({BUFF_TYPE_MOWEN_40003}),
    registerBuffs<FlagBuff>({BUFF_TYPE_MOWEN_40002, BUFF_TYPE_MOWEN_40004, BUFF_TYPE_MOWEN_40005, BUFF_TYPE_MOWEN_40006,
                             BUFF_TYPE_MOWEN_40007, BUFF_TYPE_MOWEN_40008, BUFF_TYPE_MOWEN_40010, BUFF_TYPE_MOWEN_40012,
                             BUFF_TYPE_MOWEN_40015}),
};
