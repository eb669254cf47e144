// Buffs that raise or lower one property, by a share (first parameter) and by points (second parameter).
#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "game/battle/buffs/modifier_buff.h"

namespace {

// Both ids of a row behave alike: the sign of the parameters, not the id, decides between raising
// and lowering.
struct Property {
    std::vector<int> buffIds;  // "Down" only shows another word; its parameters are negative
    std::vector<Mod> byShare, byPoints;
};

// Here the id does decide the direction, so HealthDown takes positive parameters: 0.2 with
// HealthDown takes a share of 0.2 away. Undoing repeats the same sums with the other sign, which
// cancels out as long as baseMaxHp is what it was at the start.
class MaxHpBuff : public qnBaseBuff {
public:
    using qnBaseBuff::qnBaseBuff;
    void initMy() override {
        change(raises() ? 1 : -1);
        hero.showText(raises() ? ECombatBubble::MaxHpUp : ECombatBubble::MaxHpDown);
    }
    void free() override { change(raises() ? -1 : 1); }

private:
    bool raises() const { return buffId == BuffId::HealthUp; }
    void change(int sign) {
        hero.changeBuffMaxHp(sign * values.param1.value_or(0));
        // Points become a share first: 500 points on a base of 10000 count as 0.05.
        hero.changeBuffMaxHp(sign * values.param2.value_or(0) / hero.baseMaxHp);
    }
};

}

using enum Mod;

static const Property Properties[] = {
    {{BuffId::PhysicalDamageUp, BuffId::PhysicalDamageDown}, {PhysicDamageRatio}, {PhysicDamageAbs}},
    {{BuffId::MagicDamageUp, BuffId::MagicDamageDown}, {MagicDamageRatio}, {MagicDamageAbs}},
    {{BuffId::DamageUp, BuffId::DamageDown}, {PhysicDamageRatio, MagicDamageRatio}, {PhysicDamageAbs, MagicDamageAbs}},
    {{BuffId::PhysicalDefenceUp, BuffId::PhysicalDefenceDown}, {PhysicDamageDefendRatio}, {PhysicDamageDefendAbs}},
    {{BuffId::MagicDefenceUp, BuffId::MagicDefenceDown}, {MagicDamageDefendRatio}, {MagicDamageDefendAbs}},
    {{BuffId::DefenceUp, BuffId::DefenceDown},
     {PhysicDamageDefendRatio, MagicDamageDefendRatio},
     {PhysicDamageDefendAbs, MagicDamageDefendAbs}},
    {{BuffId::CriticalDamage}, {ViolentPercent}, {ViolentAbs}},
    {{BuffId::CriticalRate}, {AttackViolentRate}, {}},  // per mille
};

static std::unique_ptr<qnBaseBuff> makeProperty(const Property& property, const BuffSeat& seat) {
    constexpr double GreatestLikelyShare = 10;
    double share = seat.values.param1.value_or(0);
    // The critical rate is exempt because it counts in thousandths, where 50 is an ordinary value.
    // The warning stops nothing; the buff is made with the share as given.
    if (std::abs(share) > GreatestLikelyShare && seat.record.id != BuffId::CriticalRate)
        warning("mage param: buff %d has a share of %s", seat.record.id, share);
    auto changes = changesOf(property.byShare, share);
    // Rows without point modifiers, such as CriticalRate, ignore the second parameter.
    for (Mod mod : property.byPoints) changes.push_back({mod, seat.values.param2.value_or(0)});
    return std::make_unique<ModifierBuff>(seat, std::move(changes));
}

static const AtStart registered([] {
    // Each factory keeps a reference to its row, not a copy, so Properties must outlive the
    // registry and stand above this object to be built before it.
    for (auto& property : Properties)
        for (int id : property.buffIds) registerBuff(id, std::bind_front(makeProperty, std::cref(property)));
    registerBuffs<MaxHpBuff>({BuffId::HealthUp, BuffId::HealthDown});
});
