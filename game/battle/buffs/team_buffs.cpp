// Buffs that the server grants a whole side. They apply once, when a wave enters, and are never undone.
#include "game/battle/buffs/buff_system.h"

static constexpr double BossDamage = 0.2;

static const std::map<int, Mod> Shares = {
    {SideBuff::PhysicalAttack, Mod::PhysicDamageRatio},
    {SideBuff::PhysicalDefence, Mod::PhysicDamageDefendRatio},
    {SideBuff::MagicAttack, Mod::MagicDamageRatio},
    {SideBuff::MagicDefence, Mod::MagicDamageDefendRatio},
};

static void grant(qnHero& hero, int buffId, double share) {
    if (auto mod = Shares.find(buffId); mod != Shares.end()) hero.mods.add(mod->second, share);
    if (buffId == SideBuff::Health) hero.changeBuffMaxHp(share);
    if (buffId == SideBuff::GuildBossImmunity) hero.legionBossImmune = true;
    if (buffId == SideBuff::GuildBossDamage) {
        hero.mods.add(Mod::PhysicDamageRatio, BossDamage);
        hero.mods.add(Mod::MagicDamageRatio, BossDamage);
    }
}

// The rule is an ETargetType; 1 means a random hero. Only the player's heroes tell of it: enemies often have some.
static void bless(qnCombatPlayer& side, int rule, double morale) {
    if (side.heros.empty()) return;
    const bool tells = side.forceType == ForceType::Left;
    ETargetType chosen = rule == 1 ? ETargetType::Random_1 : ETargetType(rule);
    for (qnHero* hero : selectTargetComm(*side.heros.front(), ESideType::Self, chosen)) hero->addMp(morale, tells);
}

void qnBuffSystem::createTeamBuff(qnCombatPlayer& side, int buffId, double param1, double param2) {
    if (buffId == SideBuff::HealsCountLess) side.is30001 = true;
    if (buffId == SideBuff::HitsDoLess) side.is30002 = true;
    if (buffId == SideBuff::Morale) bless(side, int(param1), param2);
    for (qnHero* hero : side.heros) grant(*hero, buffId, param1);
}
