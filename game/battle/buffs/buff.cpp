// What all buffs share, and how each shows when it comes.
#include "game/battle/buffs/buff.h"

namespace {
struct Loop {
    BuffPos anchor;
    std::string_view name;
};
}

static const std::map<int, ECombatBubble> Words = {
    {BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC_U, ECombatBubble::PhysicDamageUp},
    {BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC_D, ECombatBubble::PhysicDamageDown},
    {BUFF_TYPE_PROPERTY_DAMAMGE_MAGIC_U, ECombatBubble::MagicDamageUp},
    {BUFF_TYPE_PROPERTY_DAMAMGE_MAGIC_D, ECombatBubble::MagicDamageDown},
    {BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC_U, ECombatBubble::PhysicMagicDamageUp},
    {BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC_D, ECombatBubble::PhysicMagicDamageDown},
    {BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSIC_U, ECombatBubble::PhysicDefendUp},
    {BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSIC_D, ECombatBubble::PhysicDefendDown},
    {BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_MAGIC_U, ECombatBubble::MagicDefendUp},
    {BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_MAGIC_D, ECombatBubble::MagicDefendDown},
    {BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC_U, ECombatBubble::PhysicMagicDefendUp},
    {BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC_D, ECombatBubble::PhysicMagicDefendDown},
    {BUFF_TYPE_PROPERTY_MAXHP_U, ECombatBubble::MaxHpUp},
    {BUFF_TYPE_PROPERTY_MAXHP_D, ECombatBubble::MaxHpDown},
    {BUFF_TYPE_PROPERTY_VIOLENT_RATE, ECombatBubble::ViolentUp},
};

static const std::map<int, Loop> Loops = {
    {BUFF_TYPE_CONTROL_HUNMI, {BUFF_POS_HEAD, "hunmi"}},
    {BUFF_TYPE_CONTROL_CHENMO, {BUFF_POS_HEAD, "chenmo"}},
    {BUFF_TYPE_CONTROL_TIAOXIN, {BUFF_POS_HEAD, "tiaoxin"}},
    {BUFF_TYPE_CONTROL_SUODING, {BUFF_POS_HEAD, "suoding"}},
    {BUFF_TYPE_CONTROL_YUANHUB, {BUFF_POS_HEAD, "beiyuanhu"}},
    {BUFF_TYPE_CONTROL_JINLIAO, {BUFF_POS_HEAD, "jinliao"}},
    {BUFF_TYPE_CONTROL_RONGHUA, {BUFF_POS_GROUND, "ronghua"}},
    {BUFF_TYPE_CONTROL_XULI, {BUFF_POS_GROUND, "xuli"}},
    {BUFF_TYPE_CONTROL_ZAIDONG, {BUFF_POS_GROUND, "zaidong"}},
    {BUFF_TYPE_CONTROL_SUOLIAN, {BUFF_POS_FRONT, "suolian"}},
    {BUFF_TYPE_CONTROL_CANFEI, {BUFF_POS_FRONT, "canfei"}},
    {BUFF_TYPE_CONTROL_DONGJIE, {BUFF_POS_FRONT, "dongjie"}},
    {BUFF_TYPE_IMMUNE_WUDI, {BUFF_POS_FRONT, "wudidun"}},
    {BUFF_TYPE_SHIELD_REDUCEVALUE, {BUFF_POS_FRONT, "hudun"}},
    {BUFF_TYPE_SHIELD_HUOYAN, {BUFF_POS_FRONT, "huoyandun"}},
    {BUFF_TYPE_SHIELD_JIANSHANG, {BUFF_POS_FRONT, "jianshangdun"}},
    {BUFF_TYPE_SHIELD_LUOMA, {BUFF_POS_FRONT, "luomazhidun"}},
    {BUFF_TYPE_SHIELD_BING, {BUFF_POS_FRONT, "bingdun"}},
    {BUFF_TYPE_SHIELD_JIANCI, {BUFF_POS_FRONT, "dunci"}},
    {BUFF_TYPE_SHIELD_XIANXUE, {BUFF_POS_FRONT, "xianxuehudun"}},
    {BUFF_TYPE_SHIELD_JUDU, {BUFF_POS_FRONT, "juduhudun"}},
    {BUFF_TYPE_MISC_HUOYANLONGZHAO, {BUFF_POS_FRONT, "buff_ranshao"}},
};

qnBaseBuff::qnBaseBuff(const BuffSeat& seat)
    : attacker(seat.attacker),
      hero(seat.hero),
      buffRecord(seat.record),
      buffId(seat.record.id),
      values(seat.values),
      startRound(std::max(seat.hero.battle.rounds.getCurRound(), 1)) {}

void qnBaseBuff::addAbsorbValue(std::optional<double> amount) {
    absorb.total += amount.value_or(1);
    absorb.left += amount.value_or(1);
}

bool qnBaseBuff::isEnd() const { return (buffRecord.removeWhenDied && hero.isDie()) || hero.battle.isFinished(); }

void qnBaseBuff::showBubble() const {
    if (auto word = Words.find(buffId); word != Words.end()) hero.showText(word->second, values.bubbleDelay);
    if (auto loop = Loops.find(buffId); loop != Loops.end())
        hero.battle.show(cue::BuffLoop{&hero, buffId, loop->second.anchor, loop->second.name});
}

void FlagBuff::free() {
    hero.lowerFlag(buffId);
    hero.showEffect(buffRecord.outEffectId);
}

static std::map<int, BuffMaker>& makers() {
    static std::map<int, BuffMaker> byId;
    return byId;
}

bool registerBuff(int buffId, BuffMaker maker) { return makers().emplace(buffId, std::move(maker)).second; }

const BuffMaker* findBuffMaker(int buffId) {
    auto found = makers().find(buffId);
    return found == makers().end() ? nullptr : &found->second;
}
