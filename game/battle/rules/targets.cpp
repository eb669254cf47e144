/*
 * Turns a skill's target rule into a list of units. `selectTarget` first settles the cases that
 * override the rule and gathers the units that draw attacks, then leaves the rest to `Choice`,
 * which filters one side down to candidates and applies the rule to them. Slots 1 to 3 form the
 * front column and 4 to 6 the back one, so the slot behind another is three higher. An empty list
 * means that nobody fits.
 */
#include "game/battle/rules/targets.h"

#include "game/battle/rules/battle.h"
#include "game/battle/rules/skill.h"

using enum ETargetType;

namespace {
using Slots = std::array<int, SlotCount>;

// The order in which slots are tried, by the attacker's row.
constexpr Slots AheadFirst[] = {{1, 4, 2, 5, 3, 6}, {2, 5, 1, 4, 3, 6}, {3, 6, 2, 5, 1, 4}};
constexpr Slots FrontFirst[] = {{1, 2, 3, 4, 5, 6}, {2, 1, 3, 5, 4, 6}, {3, 2, 1, 6, 5, 4}};
constexpr Slots BackFirst[] = {{4, 5, 6, 1, 2, 3}, {5, 4, 6, 2, 1, 3}, {6, 5, 4, 3, 2, 1}};
// The wanted row comes first, then the rows to fall back on.
constexpr int RowOrders[3][3] = {{1, 2, 3}, {2, 1, 3}, {3, 2, 1}};

// The neighbours of each slot; `other` counts only if `slot` is empty.
struct Either {
    int slot = 0, other = 0;
};
// From slot 1 these are 4, then 2 or, if 2 is empty, 3, then 5. Entries left out are {0, 0}; slots
// count from 1, so they match nobody.
constexpr Either Around[SlotCount][5] = {
    {{4}, {2, 3}, {5}}, {{1}, {3}, {4}, {5}, {6}}, {{6}, {2, 1}, {5}},
    {{1}, {5, 6}, {2}}, {{1}, {2}, {3}, {4}, {6}}, {{3}, {5, 4}, {2}},
};

// Rules that pick whoever has the most, or the least, of something.
struct Extreme {
    ETargetType rule;
    // Multiplied into the value, so that one search for the maximum serves both directions: with
    // `Least`, 40 and 70 become -40 and -70, and 40 wins.
    int sign;
    double (*value)(const qnHero&);
};
constexpr int Most = 1, Least = -1;
template <int attrType>
double attrOf(const qnHero& hero) {
    return hero.attr(attrType);
}
double hpPercentOf(const qnHero& hero) { return hero.getHpPercent(); }
double mpOf(const qnHero& hero) { return hero.curMp; }
constexpr Extreme Extremes[] = {
    {Condition_MaxHp, Most, [](const qnHero& hero) { return hero.curHp; }},
    {Condition_MinHpPercent, Least, hpPercentOf},
    {MinHpPercent_ExcludeSelf, Least, hpPercentOf},
    {Condition_MinMp, Least, mpOf},
    {Condition_MaxMp, Most, mpOf},
    {Condition_MinAgility, Least, attrOf<EAttrType::AGI>},
    {Condition_MaxAgility, Most, attrOf<EAttrType::AGI>},
    {Condition_MinIntelligence, Least, attrOf<EAttrType::INT>},
    {Condition_MaxIntelligence, Most, attrOf<EAttrType::INT>},
    {Condition_MinStrength, Least, attrOf<EAttrType::STR>},
    {Condition_MaxStrength, Most, attrOf<EAttrType::STR>},
    {Condition_MinPhyAttack, Least, attrOf<EAttrType::PhysicAttack>},
    {Condition_MaxPhyAttack, Most, attrOf<EAttrType::PhysicAttack>},
    {Condition_MinMagicAttack, Least, attrOf<EAttrType::MagicAttack>},
    {Condition_MaxMagicAttack, Most, attrOf<EAttrType::MagicAttack>},
    {Condition_MinPhyDefend, Least, attrOf<EAttrType::PhysicDefend>},
    {Condition_MaxPhyDefend, Most, attrOf<EAttrType::PhysicDefend>},
    {Condition_MinMagicDefend, Least, attrOf<EAttrType::MagicDefend>},
    {Condition_MaxMagicDefend, Most, attrOf<EAttrType::MagicDefend>},
    {Condition_MaxFV, Most, [](const qnHero& hero) { return hero.getFightValue(); }},
};

// Units that draw attacks onto themselves.
struct Lures {
    qnHero *focus = nullptr, *taunter = nullptr;
    Heroes locked{};
    // The order is the precedence: the player's focus, the taunter, then the locked units. A focus
    // that is also locked on is listed twice.
    Heroes inOrder() const {
        Heroes all = {focus, taunter};
        std::erase(all, nullptr);
        all.insert(all.end(), locked.begin(), locked.end());
        return all;
    }
};

// Picks targets among the candidates of one side.
class Choice {
public:
    Choice(qnHero& hero, ESideType side, ETargetType rule, Lures lures = {})
        : hero_(hero), battle_(hero.battle), rule_(rule), lures_(std::move(lures)) {
        // Any side other than `Self`, `None` included, means the opponents. Candidates keep the
        // order of `heros`, which decides ties in `extreme`.
        for (qnHero* other : (side == ESideType::Self ? hero.side : hero.side.other()).heros)
            if (isCandidate(*other)) candidates_.push_back(other);
    }

    Heroes make() {
        // Must come before the switch: `draw` takes a remainder by the number of candidates, and
        // `extreme` dereferences the maximum.
        if (candidates_.empty()) return {};
        int row = getTargetFormationRow(hero_.slot), slot = hero_.slot;
        // clang-format off
        switch (rule_) {
            case All:                  return candidates_;
            case Default:              return firstOf(AheadFirst[row - 1]);
            case FrontDefault:         return firstOf(FrontFirst[row - 1]);
            case BackDefault:          return firstOf(BackFirst[row - 1]);
            // Uses the order of a random row instead of the attacker's own.
            case BackRondom:           return firstOf(BackFirst[battle_.pick(0, 2)]);
            case DefaultRow:           return wholeRow(getTargetFormationRow(luredSlot(slot)));
            // Without a lure, slot 1 stands for the front column, and slot 4 below for the back
            // one. A lure in slot 5 turns both rules to the back column.
            case FrontColumnAll:       return wholeColumn(getTargetFormationColumn(luredSlot(1)));
            case BackColumnAll:        return wholeColumn(getTargetFormationColumn(luredSlot(4)));
            // For a unit in front this gives 0 or less, and `SelfBack` gives more than 6 for one
            // at the back; `at` then finds nobody.
            case SelfFront:            return allOf({slot - 3});
            case SelfBack:             return allOf({slot + 3});
            case SelfSides:            return neighbours(false);
            case SelfNear:             return neighbours(true);
            case NearOne:              return anyOf(neighbours(true));
            case Surround:             return around();
            case Random_1:
            case Random_1_ExcludeSelf:
            case Random_1_Died:        return {draw()};
            case Random_2:             return drawn(2, lures_);
            case Random_3:             return drawn(3, lures_);
            case Random_4:             return drawn(4, lures_);
            case Random_5:             return drawn(5, lures_);
            // The dead are drawn without lures, which are living units.
            case Random_2_Died:        return drawn(2, {});
            case Random_1_Shield:      return anyShielded();
            // Leaves the rules listed in `Extremes`; a rule found nowhere selects nobody.
            default:                   return extreme();
        }
        // clang-format on
    }

private:
    bool isCandidate(const qnHero& other) const {
        if (other.hasVanished) return false;
        // These two rules turn the test round and want the dead, except for mirrors that are over.
        if (rule_ == Random_1_Died || rule_ == Random_2_Died) return other.isDie() && !other.isMirror(Mirror::Over);
        bool notItself = rule_ == Random_1_ExcludeSelf || rule_ == MinHpPercent_ExcludeSelf;
        return !other.isDie() && !(notItself && other.isSame(&hero_));
    }

    template <class Test>
    Heroes where(Test test) const {
        Heroes found;
        std::ranges::copy_if(candidates_, std::back_inserter(found), [&](qnHero* other) { return test(*other); });
        return found;
    }

    qnHero* at(int slot) const {
        auto found = std::ranges::find(candidates_, slot, &qnHero::slot);
        return found == candidates_.end() ? nullptr : *found;
    }

    Heroes firstOf(const Slots& order) const {
        for (int slot : order)
            if (qnHero* found = at(slot)) return {found};
        return {};
    }

    Heroes allOf(std::initializer_list<int> slots) const {
        Heroes found;
        for (int slot : slots)
            if (qnHero* other = at(slot)) found.push_back(other);
        return found;
    }

    int luredSlot(int otherwise) const {
        Heroes lures = lures_.inOrder();
        return lures.empty() ? otherwise : lures[0]->slot;
    }

    Heroes wholeRow(int wanted) const {
        for (int row : RowOrders[wanted - 1]) {
            Heroes found = where([row](qnHero& other) { return getTargetFormationRow(other.slot) == row; });
            if (!found.empty()) return found;
        }
        return {};
    }

    Heroes wholeColumn(int wanted) const {
        Heroes front = allOf({1, 2, 3}), back = allOf({4, 5, 6});
        // Each column stands in for the other when that one is empty. Since there is at least one
        // candidate, the result is not empty.
        return back.empty() || (wanted == 1 && !front.empty()) ? front : back;
    }

    Heroes neighbours(bool inItsRowToo) const {
        return where([&](qnHero& other) {
            int distance = std::abs(other.slot - hero_.slot);
            // Distance alone would not do: slots 3 and 4 differ by one but lie in different
            // columns.
            bool sameColumn = getTargetFormationColumn(other.slot) == getTargetFormationColumn(hero_.slot);
            return sameColumn ? distance == 1 : inItsRowToo && distance == 3;
        });
    }

    Heroes around() const {
        Heroes found;
        for (auto [slot, other] : Around[hero_.slot - 1])
            if (qnHero* neighbour = at(slot) ? at(slot) : at(other)) found.push_back(neighbour);
        return found;
    }

    Heroes anyOf(Heroes some) { return some.empty() ? some : Heroes{some[battle_.pick(0, int(some.size()) - 1)]}; }

    Heroes anyShielded() {
        Heroes shielded = where([this](qnHero& other) { return battle_.buffs->heroHasShield(other); });
        // If nobody has a shield, any candidate will do.
        return anyOf(shielded.empty() ? candidates_ : shielded);
    }

    qnHero* draw() { return candidates_[battle_.RandomRange() % candidates_.size()]; }

    // Each lure takes one place and also costs one random target. A unit may be drawn twice.
    Heroes drawn(std::size_t count, const Lures& lures) {
        Heroes found = lures.inOrder();
        found.resize(std::min(found.size(), count));
        // With three wanted, one lure and five candidates, `wanted` is 2, so one random unit joins
        // the lure. With two lures it is 1, and nobody is drawn.
        std::size_t wanted = std::min(candidates_.size(), count - found.size());
        // The loop can end because `wanted` is never above the number of candidates: while it
        // runs, there are more candidates than lures found, so one of them is neither the focus
        // nor the taunter.
        while (found.size() < wanted)
            if (qnHero* next = draw(); next != lures.focus && next != lures.taunter) found.push_back(next);
        return found;
    }

    Heroes extreme() const {
        auto extreme = std::ranges::find(Extremes, rule_, &Extreme::rule);
        if (extreme == std::end(Extremes)) return {};
        auto worth = [extreme](qnHero* other) { return extreme->sign * extreme->value(*other); };
        // On a tie the first candidate wins.
        return {*std::ranges::max_element(candidates_, {}, worth)};
    }

    qnHero& hero_;
    Battle& battle_;
    const ETargetType rule_;
    const Lures lures_;
    Heroes candidates_;
};
}

static void markHealthiest(const Heroes& enemies) {
    // With no enemies this is the end iterator, which is not dereferenced because the loop below
    // does not run. On a tie only the first is marked. `calcBuffTrigger` reads the mark when the
    // hit lands.
    auto healthiest = std::ranges::max_element(enemies, {}, &qnHero::getHpPercent);
    for (qnHero* enemy : enemies) enemy->wasHealthiest = enemy == *healthiest;
}

static Lures luresFor(qnHero& hero, const Heroes& enemies) {
    Battle& battle = hero.battle;
    auto living = [](qnHero* other) { return other && !other->isDie() ? other : nullptr; };
    Lures lures;
    // Only units on the left follow the player's focus, and not in PvP.
    if (hero.isLeft() && !battle.isPvP()) lures.focus = living(battle.focus.target);
    // A taunter who is also the focus is left out, or it would take two places in `drawn`.
    if (hero.taunter != lures.focus) lures.taunter = living(hero.taunter);
    for (qnHero* enemy : enemies)
        if (enemy->has(BuffId::LockedOn)) lures.locked.push_back(enemy);
    // Shuffled because callers take the locked units from the front; `locked[0]` is thus a random
    // one.
    battle.shuffle(lures.locked);
    return lures;
}

Heroes selectTarget(qnHero& hero, const qnBaseSkill& skill, ESideType side, ETargetType rule) {
    ETargetType byArms = skill.isDamageSkill() ? hero.skill0TargetType : hero.skill0TargetSelfType;
    // For a normal attack, the unit's own rule replaces the skill's, one for damage and another
    // for the rest.
    if (skill.isNormalAttack() && byArms != None) rule = byArms;
    Heroes enemies = hero.side.other().living();
    // Done before any return, so that the marks are renewed whichever way the targets are chosen.
    markHealthiest(enemies);

    const qnCombatQte& qte = hero.battle.qte;
    if (skill.isDamageSkill() && qte.isQteRedoing(hero)) return {qte.getQteTarget()};
    // `Choice` has no case for `Self` and would select nobody.
    if (rule == Self) return {&hero};
    // Lures bind damage skills only.
    if (!skill.isDamageSkill()) return selectTargetComm(hero, side, rule);

    Lures lures = luresFor(hero, enemies);
    // Compares the numbers of the rules, so a new rule for one target must stand between these two
    // in the enum to obey lures. `Random_1_ExcludeSelf` and `MinHpPercent_ExcludeSelf` lie
    // outside.
    if (rule >= Default && rule <= SingleTargetMax) {
        for (qnHero* lure : {lures.focus, lures.taunter, lures.locked.empty() ? nullptr : lures.locked[0]})
            if (lure && !lure->hasVanished) return {lure};
    }
    return Choice(hero, side, rule, std::move(lures)).make();
}

Heroes selectTargetComm(qnHero& hero, ESideType side, ETargetType rule) { return Choice(hero, side, rule).make(); }
