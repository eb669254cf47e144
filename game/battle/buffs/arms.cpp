// The buffs of arms abilities. Their second parameter is the ability's level, or a buff that it lists.
#include "engine/base/at_start.h"
#include "game/battle/buffs/modifier_buff.h"

namespace {

using ByLevel = std::array<double, 3>;

// One row of the table below. All of a row's modifiers get the same value at a given level.
struct Ability {
    int buffId;
    std::vector<Mod> mods;
    ByLevel values;
    // Set only in the rows with TypeDefendRatio or TypeDamageRatio; it goes to changesOf together
    // with the modifiers.
    int heroType = 0;
    ETargetType rule = ETargetType::None;  // for the normal attack, whatever the level

    // Levels 1 to 3 pick the first to third value, so level 2 of Small gives 0.1. Any other level,
    // such as 0 for a missing parameter or 1.5, gives 0 and never reaches outside the array.
    double valueAt(double level) const { return level == 1 || level == 2 || level == 3 ? values[int(level) - 1] : 0; }
};

class LevelBuff : public ModifierBuff {
public:
    LevelBuff(const BuffSeat& seat, const Ability& ability)
        : ModifierBuff(seat,
                       changesOf(ability.mods, ability.valueAt(seat.values.param2.value_or(0)), ability.heroType)),
          ability(ability) {}

    // The base class applies the number changes and aim adds the target rule; free has to undo
    // both halves.
    void initMy() override {
        ModifierBuff::initMy();
        aim(ability.rule);
    }
    void free() override {
        ModifierBuff::free();
        aim(ETargetType::None);
    }

private:
    void aim(ETargetType rule) {
        // This tests the row's rule and not the argument, because free passes None and must still
        // reset the field. Abilities without a rule leave the field alone, or they would wipe out
        // the rule set by another ability.
        if (ability.rule == ETargetType::None) return;
        // The first modifier tells which field is meant, so a row with a rule needs at least one:
        // 20058 sets skill0TargetSelfType, the other rules set skill0TargetType.
        bool heals = ability.mods.front() == Mod::Skill0SelfDamageRatio;
        (heals ? hero.skill0TargetSelfType : hero.skill0TargetType) = rule;
    }
    // Refers to a row of the static table, which outlives the buff.
    const Ability& ability;
};

class ListBuff : public qnBaseBuff {  // its list entry outlasts it
public:
    using qnBaseBuff::qnBaseBuff;
    // Here param2 is a buff id, not a level. Buff 20604 with param2 101 puts 101 on the hero's
    // ArmsImmunity list, where the buff system looks when a unit is about to get a buff.
    void initMy() override { hero.armsList(buffId).push_back(int(values.param2.value_or(0))); }
};

}

using enum Mod;

static constexpr ByLevel Small = {0.05, 0.1, 0.15}, Large = {0.1, 0.2, 0.3};   // shares
static constexpr ByLevel Broad = {50, 100, 150}, Narrow = {100, 100, 300};     // per mille
// The new target rule applies at each level and only its price changes: Choosy takes a fifth off
// the damage at level 1, nothing at level 2, and adds a fifth at level 3.
static constexpr ByLevel Choosy = {-0.2, 0, 0.2}, Sweeping = {-0.5, -0.2, 0};  // damage shares for another target rule

static const Ability Abilities[] = {
    {20010, {PhysicDamageDefendRatio, MagicDamageDefendRatio}, Small},
    {20011, {MagicDamageDefendRatio}, Large},
    {20012, {PhysicDamageDefendRatio}, Large},
    {20017, {TypeDefendRatio}, Large, EHeroType::STR},
    {20018, {TypeDefendRatio}, Large, EHeroType::INT},
    {20019, {TypeDefendRatio}, Large, EHeroType::AGI},
    {20020, {PhysicDamageRatio, MagicDamageRatio}, Small},
    {20021, {MagicDamageRatio}, Large},
    {20022, {PhysicDamageRatio}, Large},
    {20027, {TypeDamageRatio}, Large, EHeroType::STR},
    {20028, {TypeDamageRatio}, Large, EHeroType::INT},
    {20029, {TypeDamageRatio}, Large, EHeroType::AGI},
    {20030, {DefendViolentRate}, Broad},
    {20031, {DefendMagicViolentRate}, Narrow},
    {20032, {DefendPhysicViolentRate}, Narrow},
    {20033, {DefendSkill0ViolentRate}, Narrow},
    {20034, {DefendSkill1ViolentRate}, Narrow},
    {20035, {AttackUnhitRate}, Broad},
    {20036, {AttackMagicUnhitRate}, Narrow},
    {20037, {AttackPhysicUnhitRate}, Narrow},
    {20038, {AttackSkill0UnhitRate}, Narrow},
    {20039, {AttackSkill1UnhitRate}, Narrow},
    {20040, {AttackViolentRate}, Broad},
    {20041, {AttackMagicViolentRate}, Narrow},
    {20042, {AttackPhysicViolentRate}, Narrow},
    {20043, {AttackSkill0ViolentRate}, Narrow},
    {20044, {AttackSkill1ViolentRate}, Narrow},
    {20045, {DefendUnhitRate}, Broad},
    {20046, {DefendMagicUnhitRate}, Narrow},
    {20047, {DefendPhysicUnhitRate}, Narrow},
    {20048, {DefendSkill0UnhitRate}, Narrow},
    {20049, {DefendSkill1UnhitRate}, Narrow},
    {20050, {Skill0RuleDamageRatio}, Choosy, 0, ETargetType::Condition_MinHpPercent},
    {20051, {Skill0RuleDamageRatio}, Choosy, 0, ETargetType::Condition_MinPhyDefend},
    {20052, {Skill0RuleDamageRatio}, Choosy, 0, ETargetType::Condition_MinMagicDefend},
    {20053, {Skill0RuleDamageRatio}, Choosy, 0, ETargetType::Condition_MaxMp},
    {20054, {Skill0RuleDamageRatio}, Sweeping, 0, ETargetType::FrontColumnAll},
    {20055, {Skill0RuleDamageRatio}, Sweeping, 0, ETargetType::FrontColumnAll},
    {20056, {Skill0RuleDamageRatio}, {-0.5, -0.4, -0.3}, 0, ETargetType::All},
    {20057, {Skill0RuleDamageRatio}, {0, 0.2, 0.5}, 0, ETargetType::Random_1},
    {20058, {Skill0SelfDamageRatio}, {-0.5, -0.3, 0}, 0, ETargetType::All},
    {20059, {Skill0AddMp}, {5, 10, 15}},
};

static const AtStart registered([] {
    // Each maker keeps a reference to its row, not a copy. That works because Abilities is static
    // and outlasts this loop.
    for (auto& ability : Abilities)
        registerBuff(ability.buffId, [&](const BuffSeat& seat) { return std::make_unique<LevelBuff>(seat, ability); });
    // Takes in each id from 20600 to 20610, eleven in all, so an id placed within this range
    // becomes a list buff too.
    for (int id = BuffId::ArmsAtHalfHealth; id <= BuffId::ArmsOnNeighbourInRounds1And2; ++id)
        registerBuffs<ListBuff>({id});
});
