// Gems raise the damage dealt or lower the damage taken, by the share in their first parameter. Nothing undoes that.
#include "engine/base/at_start.h"
#include "game/battle/buffs/modifier_buff.h"

namespace {

// Front and Back are compared directly with the result of getTargetFormationColumn, so their
// values 1 and 2 must agree with it. Anywhere skips that test.
enum Column { Anywhere, Front, Back };
using Series = std::vector<std::vector<Mod>>;  // what each gem of a family changes

// The k-th buff id takes the k-th entry of the series, so a family may not have more ids than its
// series has entries.
struct Family {
    std::vector<int> buffIds;
    const Series& series;
    Column column = Anywhere;  // where its hero must stand
    int heroType = 0;          // the type of opponent it works against
};

class GemBuff : public ModifierBuff {
public:
    using ModifierBuff::ModifierBuff;
    // Left empty on purpose of the rule above: a gem's changes stay in place when the buff is
    // freed.
    void free() override {}
};

}

using enum Mod;

// For every hit, normal attacks, big skills, physical hits and magic ones.
static const Series Dealt = {{PhysicDamageRatio, MagicDamageRatio},
                             {Skill0DamageRatio},
                             {Skill1DamageRatio},
                             {PhysicDamageRatio},
                             {MagicDamageRatio}};
// Same order as Dealt, so that a gem's place in its family means the same kind of hit in both.
static const Series DealtToType = {{PhysicTypeDamageRatio, MagicTypeDamageRatio},
                                   {Skill0TypeDamageRatio},
                                   {Skill1TypeDamageRatio},
                                   {PhysicTypeDamageRatio},
                                   {MagicTypeDamageRatio}};
static const Series Taken = {{PhysicDamageDefendRatio, MagicDamageDefendRatio},
                             {Skill0DefendRatio},
                             {Skill1DefendRatio},
                             {PhysicDamageDefendRatio},
                             {MagicDamageDefendRatio}};
// Three entries only, which is why the families using it list three ids.
static const Series TakenFromType = {{TypeDefendRatio}, {Skill0TypeDefendRatio}, {Skill1TypeDefendRatio}};

// Order matters, not the number itself: 1007 is second in its family, so it takes Dealt[1], normal
// attacks, and needs a hero in the front. The ids may have gaps, as between 2019 and 2021.
static const Family Families[] = {
    {{1001, 1002, 1003, 1004, 1005}, Dealt},
    {{1006, 1007, 1008, 1009, 1010}, Dealt, Front},
    {{1011, 1012, 1013, 1014, 1015}, Dealt, Back},
    {{1016, 1017, 1018, 1019, 1020}, DealtToType, Anywhere, EHeroType::AGI},
    {{1021, 1022, 1023, 1024, 1025}, DealtToType, Anywhere, EHeroType::INT},
    {{1026, 1027, 1028, 1029, 1030}, DealtToType, Anywhere, EHeroType::STR},
    {{2001, 2002, 2003, 2004, 2005}, Taken},
    {{2006, 2007, 2008, 2009, 2010}, Taken, Front},
    {{2011, 2012, 2013, 2014, 2015}, Taken, Back},
    {{2016, 2017, 2018}, TakenFromType, Anywhere, EHeroType::AGI},
    {{2019, 2021, 2022}, TakenFromType, Anywhere, EHeroType::INT},
    {{2023, 2024, 2025}, TakenFromType, Anywhere, EHeroType::STR},
};

// Null means that the hero gets no gem buff because it stands in the wrong column. The column is
// looked at here, when the buff is made, and not again by this code.
static std::unique_ptr<qnBaseBuff> makeGem(const Family& family, std::size_t member, const BuffSeat& seat) {
    if (family.column != Anywhere && family.column != getTargetFormationColumn(seat.hero.slot)) return nullptr;
    // A gem given without a first parameter changes its modifiers by 0.
    double share = seat.values.param1.value_or(0);
    return std::make_unique<GemBuff>(seat, changesOf(family.series[member], share, family.heroType));
}

// Each maker holds a reference to its family, which must therefore be static, but its own copy of
// the member index, since the loop variable is gone by the time a gem is made.
static const AtStart registered([] {
    for (auto& family : Families)
        for (std::size_t member = 0; member < family.buffIds.size(); ++member)
            registerBuff(family.buffIds[member], std::bind_front(makeGem, std::cref(family), member));
});
