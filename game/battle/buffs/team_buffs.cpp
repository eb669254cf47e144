// What the server grants a whole side. It works once, when a wave comes in, and nothing takes it back.
#include "game/battle/buffs/buff_system.h"

static constexpr double BossDamage = 0.2;

static const std::map<int, Mod> Shares = {
    {BUFF_PLAYER_PROPERTY_PHYSICATTACK, Mod::PhysicDamageRatio},
    {BUFF_PLAYER_PROPERTY_PHYSICDEFEND, Mod::PhysicDamageDefendRatio},
    {BUFF_PLAYER_PROPERTY_MAGICATTACK, Mod::MagicDamageRatio},
    {BUFF_PLAYER_PROPERTY_MAGICDEFEND, Mod::MagicDamageDefendRatio},
};

static void grant(qnHero& hero, int buffId, double share) {
    if (auto mod = Shares.find(buffId); mod != Shares.end()) hero.mods.add(mod->second, share);
    if (buffId == BUFF_PLAYER_PROPERTY_MAXHP) hero.changeBuffMaxHp(share);
    if (buffId == BUFF_PLAYER_LEGIONBOSS_IMMUNE) hero.legionBossImmune = true;
    if (buffId == BUFF_PLAYER_LEGIONBOSS_DAMAGE) {
        hero.mods.add(Mod::PhysicDamageRatio, BossDamage);
        hero.mods.add(Mod::MagicDamageRatio, BossDamage);
    }
}

// The rule is an ETargetType; 1 means anybody.
static void bless(qnCombatPlayer& side, int rule, double morale) {
    if (side.heros.empty()) return;
    ETargetType chosen = rule == 1 ? ETargetType::Random_1 : ETargetType(rule);
    for (qnHero* hero : selectTargetComm(*side.heros.front(), ESideType::Self, chosen)) hero->addMp(morale);
}

void qnBuffSystem::createTeamBuff(qnCombatPlayer& side, int buffId, double param1, double param2) {
    if (buffId == BUFF_PLAYER_30001) side.is30001 = true;
    if (buffId == BUFF_PLAYER_30002) side.is30002 = true;
    if (buffId == BUFF_PLAYER_BLESS_5010) bless(side, int(param1), param2);
    for (qnHero* hero : side.heros) grant(*hero, buffId, param1);
}
