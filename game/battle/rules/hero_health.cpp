// A unit's health, morale and shields.
#include "engine/base/log.h"
#include "game/battle/rules/battle.h"
#include "game/common/tables/skill_tables.h"

// Changes a unit's health, morale and maximum health. Changes of health pass through addHp, which
// picks heal or hurt by the sign, then empties the morale of a unit without health, sets off the
// low-health effects and shows the number. Only reduceBuffMaxHp and changeBuffMaxHp adjust curHp
// directly. Shields are not applied by addHp: useDamageShield works out what gets past them, and
// addHp is merely told the absorbed part.
constexpr double LargestChange = 1e14;       // keeps absurdly buffed hits within the range of the statistics
constexpr double BigBossLargestLoss = 0.05;  // share of its maximum, per hit
constexpr double SmallestMaxHp = 0.1;        // share of its base
constexpr double HealthForOneMp = 0.015;     // share of a strength hero's base

// Rounds up, so 1 health of 1000 still gives 1 percent and a living unit never reads 0. The whole
// must not be 0.
static int percentOf(double part, double whole) { return int(std::clamp(std::ceil(part * 100 / whole), 0.0, 100.0)); }

// NaN becomes 0 and infinity becomes the limit, which keeps the later conversions to 64-bit
// integers in range.
static double limited(double value) { return std::isnan(value) ? 0 : std::clamp(value, -LargestChange, LargestChange); }

int qnHero::getHpPercent() const { return percentOf(curHp, maxHp); }
int qnHero::getMpPercent() const { return percentOf(curMp, maxMp); }

int qnHero::getMsPercent() const {
    Absorb shields = battle.buffs->absorbOf(*this);
    double total = shields.total + cage.total;
    return total > 1 ? percentOf(shields.left + cage.left, total) : 0;
}

int qnHero::getGaugePercent() const { return snack && fullGauge ? percentOf(gauge, fullGauge) : 0; }

static ECombatBubble bubbleOf(const qnHero* attacker, const qnHero& target, bool heals, bool violent) {
    if (heals) return ECombatBubble::AddHp;
    // Without an attacker there is no type to compare, so even a violent hit gets the plain
    // bubble.
    if (!attacker) return ECombatBubble::NormalDecHp;
    if (isWeaked(attacker->heroType(), target.heroType()))
        return violent ? ECombatBubble::WeakedViolentDecHp : ECombatBubble::WeakedDecHp;
    return violent ? ECombatBubble::NormalViolentDecHp : ECombatBubble::NormalDecHp;
}

// The result is the rounded change before it is fitted to 0 and maxHp: a loss of 500 at 200 health
// returns -500.
double qnHero::addHp(qnHero* attacker, double value, HpChange how) {
    value = limited(value);
    if (value == 0) return 0;
    bool heals = value > 0;
    double absorbed = limited(how.absorbed);
    value = heals ? heal(attacker, value) : hurt(attacker, value, absorbed);
    if (value == 0) return 0;

    if (curHp <= 0) curMp = 0;
    onHealthLow();
    if (how.bubbles > 0 && battle.isWatched()) {
        // A loss is shown with the absorbed part: -300 with 200 absorbed shows -500. A soul shows
        // its gain instead.
        double shown = heals ? value : std::floor(value - absorbed);
        if (!heals && has(BuffId::Soul)) shown = -value;
        battle.show(cue::Number{this, bubbleOf(attacker, *this, heals, how.violent), std::int64_t(shown), how.bubbles,
                                float(how.delay), float(how.interval),
                                how.bubbles > 1 ? Battle::NumberSpread : battle.numberSpread});
    }
    return value;
}

double qnHero::heal(qnHero* healer, double value) {
    if (isDie() && isMirror(Mirror::Over)) return 0;
    if (has(BuffId::BeyondHealing)) {
        battle.buffs->showTrigger(*this, BuffId::BeyondHealing);
        return 0;
    }
    // The order of the factors matters little, but the rounding comes last: 1000 becomes 700 on
    // such a side, 1050 with 50 % extra, and 1260 with the healer's rune.
    if (side.is30001) value *= 0.7;
    if (mods(Mod::CureExtraPercent) > 0) value = limited(value + value * mods(Mod::CureExtraPercent));
    if (mods(Mod::CureExtraMp) > 0) addMp(mods(Mod::CureExtraMp));
    // Has to precede the change of curHp, which is what tells that the unit was down.
    if (curHp <= 0) setCurrState(HeroState_Revive);

    value = std::ceil(value);
    if (healer && healer->has(BuffId::RunesHeal)) {
        healer->showRune(BuffId::RunesHeal);
        value = std::ceil(value * 1.2);
    }
    // Counts the full amount, even what exceeds the maximum.
    if (healer) healer->cureStat += std::int64_t(value);
    battle.log.add(REPORT_TYPE_ADDHP, *this, value);
    curHp = std::min(curHp + value, maxHp);
    return value;
}

double qnHero::hurt(qnHero* attacker, double value, double absorbed) {
    // Both values are negative, so max picks the smaller loss: with a maximum of 1000000, a hit of
    // 80000 becomes 50000. The statistics count the limited value.
    if (isBigBoss()) value = std::max(value, -maxHp * BigBossLargestLoss);
    value = std::floor(value);
    auto counted = std::int64_t(absorbed - value);
    if (attacker) attacker->damageStat += counted;
    behitStat += counted;
    bool feeds = has(BuffId::Soul);  // a soul gains health from whatever would hurt it
    curHp = std::clamp(curHp + (feeds ? -value : value), 0.0, maxHp);
    return value;
}

void qnHero::onHealthLow() {
    // The exchange runs only at 50 percent or less, so healthier units don't use up the effect.
    if (getHpPercent() <= 50 && !std::exchange(isFirstHalfHp_, true)) {
        // Loops over a copy, so the loop stays valid even if a new buff changes the list.
        for (int buffId : std::vector(armsList(BuffId::ArmsAtHalfHealth)))
            battle.buffs->createCommonBuff(this, *this, buffId, {maxHp * 0.1, qnHeroBuffTable[buffId].param2});
    }
    if (has(BuffId::RunesLastStand) && !lastStandUsed && !isDie() && getHpPercent() < 30) {
        // Set before the buff is made, so that nested changes of health can't trigger the rune
        // again.
        lastStandUsed = true;
        showRune(BuffId::RunesLastStand);
        battle.buffs->createCommonBuff(this, *this, BuffId::Invincible);
    }
}

void qnHero::addMp(double value, bool showBubble) {
    value = limited(value);
    if (value == 0 || isDie()) return;
    bool gains = value > 0;
    // Rounds away from zero, so a change of 0.2 still counts as a whole point.
    value = gains ? std::ceil(value) : std::floor(value);
    battle.log.add(gains ? REPORT_TYPE_MPUP : REPORT_TYPE_MPDOWN, *this, value);
    curMp = std::clamp(curMp + value, 0.0, maxMp);
    if (showBubble) showText(gains ? ECombatBubble::MpUp : ECombatBubble::MpDown);
}

void qnHero::restoreMp(double hpBefore) {
    if (heroType() != EHeroType::STR || curHp >= hpBefore) return;
    double baseRestoreMp = baseMaxHp * HealthForOneMp;
    // Losses add up until they pay for a point. With a base of 10000 a point costs 150: a loss of
    // 400 gives 2 points and leaves 100 for the next time.
    callRestoreMp_ += hpBefore - curHp;
    double points = std::max(std::floor(callRestoreMp_ / baseRestoreMp), 0.0);
    callRestoreMp_ -= points * baseRestoreMp;
    addMp(points);
}

double qnHero::useDamageShield(double damage) {
    damage = battle.buffs->absorb(*this, damage);
    // The cage catches only what the buffs' shields let through: with 500 left and 300 in the
    // cage, 200 gets past.
    double caught = std::clamp(cage.left, 0.0, std::max(damage, 0.0));
    cage.left -= caught;
    return damage - caught;
}

// ---- The maximum

void qnHero::setMaxHpShare(double share) {
    buffMaxHpAdd_ = share;
    // Takes the total share, not a step. A base of 1000 at -0.95 would give 50, but stays at 100.
    // The minimum of 1 keeps the clamps to 1 and maxHp below valid.
    maxHp = std::max({std::floor(baseMaxHp * SmallestMaxHp), limited(baseMaxHp + baseMaxHp * share), 1.0});
}

void qnHero::addBuffMaxHp(double share, bool showBubble) {
    if (share < 0) return warning("invalid addBuffMaxHp param: %s", share);
    double before = maxHp;
    setMaxHpShare(buffMaxHpAdd_ + share);
    // Needs the new maximum in place, since heal stops at maxHp. As real healing, it can be
    // raised, refused or revive the unit.
    addHp(nullptr, maxHp - before, {.bubbles = showBubble ? 1 : 0, .delay = 0});
}

void qnHero::reduceBuffMaxHp(double share) {
    if (share < 0) return warning("invalid reduceBuffMaxHp param: %s", share);
    setMaxHpShare(buffMaxHpAdd_ - share);
    // Health is lost only above the new maximum: 800 of 1200 stays 800 of 1000. The dead stay at
    // 0.
    if (curHp > 0) curHp = std::clamp(curHp, 1.0, maxHp);
}

void qnHero::changeBuffMaxHp(double share) {
    double before = maxHp;
    setMaxHpShare(buffMaxHpAdd_ + share);
    if (isDie()) return;
    // A gain moves health along with the maximum, so 600 of 1000 becomes 800 of 1200 at a share of
    // 0.2. It bypasses heal and its statistics.
    curHp = share < 0 ? std::clamp(curHp, 1.0, maxHp) : std::min(curHp + maxHp - before, maxHp);
}
