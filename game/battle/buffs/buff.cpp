// What all buffs share, and how each one is announced.
#include "game/battle/buffs/buff.h"

namespace {
// Where a looping effect sits on its unit, and its name. A view is enough for the name because the
// entries below use string literals, which last as long as the program.
struct Loop {
    BuffPos anchor;
    std::string_view name;
};
}

// The word shown when a buff arrives. showBubble looks here and in Loops separately, so an id may
// be in either, both or neither; an id in neither arrives without announcement.
static const std::map<int, ECombatBubble> Words = {
    {BuffId::PhysicalDamageUp, ECombatBubble::PhysicDamageUp},
    {BuffId::PhysicalDamageDown, ECombatBubble::PhysicDamageDown},
    {BuffId::MagicDamageUp, ECombatBubble::MagicDamageUp},
    {BuffId::MagicDamageDown, ECombatBubble::MagicDamageDown},
    {BuffId::DamageUp, ECombatBubble::PhysicMagicDamageUp},
    {BuffId::DamageDown, ECombatBubble::PhysicMagicDamageDown},
    {BuffId::PhysicalDefenceUp, ECombatBubble::PhysicDefendUp},
    {BuffId::PhysicalDefenceDown, ECombatBubble::PhysicDefendDown},
    {BuffId::MagicDefenceUp, ECombatBubble::MagicDefendUp},
    {BuffId::MagicDefenceDown, ECombatBubble::MagicDefendDown},
    {BuffId::DefenceUp, ECombatBubble::PhysicMagicDefendUp},
    {BuffId::DefenceDown, ECombatBubble::PhysicMagicDefendDown},
    {BuffId::HealthUp, ECombatBubble::MaxHpUp},
    {BuffId::HealthDown, ECombatBubble::MaxHpDown},
    {BuffId::CriticalRate, ECombatBubble::ViolentUp},
};

static const std::map<int, Loop> Loops = {
    {BuffId::Stunned, {BUFF_POS_HEAD, "hunmi"}},
    {BuffId::Silenced, {BUFF_POS_HEAD, "chenmo"}},
    {BuffId::Taunted, {BUFF_POS_HEAD, "tiaoxin"}},
    {BuffId::LockedOn, {BUFF_POS_HEAD, "suoding"}},
    {BuffId::Guarded, {BUFF_POS_HEAD, "beiyuanhu"}},
    {BuffId::BeyondHealing, {BUFF_POS_HEAD, "jinliao"}},
    {BuffId::Melting, {BUFF_POS_GROUND, "ronghua"}},
    {BuffId::Charging, {BUFF_POS_GROUND, "xuli"}},
    {BuffId::ActsAgain, {BUFF_POS_GROUND, "zaidong"}},
    {BuffId::Chained, {BUFF_POS_FRONT, "suolian"}},
    {BuffId::Crippled, {BUFF_POS_FRONT, "canfei"}},
    {BuffId::Frozen, {BUFF_POS_FRONT, "dongjie"}},
    {BuffId::Invincible, {BUFF_POS_FRONT, "wudidun"}},
    {BuffId::PlainShield, {BUFF_POS_FRONT, "hudun"}},
    {BuffId::FireShield, {BUFF_POS_FRONT, "huoyandun"}},
    {BuffId::IronShield, {BUFF_POS_FRONT, "jianshangdun"}},
    {BuffId::RomanShield, {BUFF_POS_FRONT, "luomazhidun"}},
    {BuffId::IceShield, {BUFF_POS_FRONT, "bingdun"}},
    {BuffId::ThornShield, {BUFF_POS_FRONT, "dunci"}},
    {BuffId::BloodShield, {BUFF_POS_FRONT, "xianxuehudun"}},
    {BuffId::PoisonShield, {BUFF_POS_FRONT, "juduhudun"}},
    {BuffId::CageOfFlames, {BUFF_POS_FRONT, "buff_ranshao"}},
};

// The unit and the record are held by reference and must outlive the buff, while the values are
// its own copy. A current round of 0 is stored as 1, so a debuff given before the first round
// counts as given in round 1.
qnBaseBuff::qnBaseBuff(const BuffSeat& seat)
    : attacker(seat.attacker),
      hero(seat.hero),
      buffRecord(seat.record),
      buffId(seat.record.id),
      values(seat.values),
      startRound(std::max(seat.hero.battle.rounds.getCurRound(), 1)) {}

// A missing amount counts as 1. Both numbers grow alike, so the part already used up is kept: 30
// left of 100 becomes 80 left of 150 after adding 50.
void qnBaseBuff::addAbsorbValue(std::optional<double> amount) {
    absorb.total += amount.value_or(1);
    absorb.left += amount.value_or(1);
}

// A fallen unit loses only the buffs whose record asks for it, but the end of the battle ends them
// all unless a subclass decides otherwise.
bool qnBaseBuff::isEnd() const { return (buffRecord.removeWhenDied && hero.isDie()) || hero.battle.isFinished(); }

void qnBaseBuff::showBubble() const {
    if (auto word = Words.find(buffId); word != Words.end()) hero.showText(word->second, values.bubbleDelay);
    if (auto loop = Loops.find(buffId); loop != Loops.end())
        hero.battle.show(cue::BuffLoop{&hero, buffId, loop->second.anchor, loop->second.name});
}

// Pairs with the raiseFlag in initMy; a subclass that overrides one of the two has to keep the
// pair whole, or the flag outlives its buff.
void FlagBuff::free() {
    hero.lowerFlag(buffId);
    hero.showEffect(buffRecord.outEffectId);
}

// The map is built on first use. Buffs register during static initialisation, whose order across
// source files C++ leaves open, so a plain global map might not exist yet.
static std::map<int, BuffMaker>& makers() {
    static std::map<int, BuffMaker> byId;
    return byId;
}

// The first maker for an id stays: a second registration changes nothing and returns false.
bool registerBuff(int buffId, BuffMaker maker) { return makers().emplace(buffId, std::move(maker)).second; }

// Null means that nobody registered the id. The pointer stays valid while further makers are
// added, since std::map doesn't move its entries.
const BuffMaker* findBuffMaker(int buffId) {
    auto found = makers().find(buffId);
    return found == makers().end() ? nullptr : &found->second;
}
