// A unit's creation, values, position and looks.
#include <bit>

#include "engine/base/log.h"
#include "game/battle/rules/battle.h"
#include "game/battle/rules/skill.h"
#include "game/common/foundation/animation_names.h"
#include "game/common/tables/battle_tables.h"

// Builds a unit from its detail record and works out its values, place and looks. Construction
// fills the base values, from that record or from a local table, and seals them with a checksum;
// attr later lays the modifiers over them. Skills come in a separate step, loadSkill. A move isn't
// stepped along: startMove records it, and position derives the point from the unit's own tick
// count, which stands still while the unit is frozen. Looks leave as cues for the battle to show
// and change none of the values.
constexpr double EndlessHp = 2147383647;
constexpr double LargestAttr = 1e12;
constexpr double DesktopPracticeHp = 500;
constexpr double LeftStartMp = 50, PvPStartMp = 20, PracticeStartMp = 90;
constexpr int WeakHpPercent = 30;

static int avatarOf(const BattleHeroDetail& detail) {
    return detail.AvatarId > 0 ? detail.AvatarId : qnHeroTable[detail.TemplateId].avatarId;
}

// The big bosses are too wide for the back column.
static Point homeOf(int side, int slot, int templateId) {
    constexpr std::array Broad = {
        90001, 90002, 90003, BossTemplate::Hydra, BossTemplate::Fox, BossTemplate::Dragon, BossTemplate::Phantom};
    Point home = getCombatHeroPos(side, slot);
    if (std::ranges::count(Broad, templateId)) home.x += towardsEnemy(side) * 80;
    return home;
}

// The unit keeps references to the detail and to its table rows, so these must outlive it. The
// values are computed in the body, as withBossHp and attrOf need the members set in the list.
qnHero::qnHero(qnCombatPlayer& side, const BattleHeroDetail& detail, double factor, int serial)
    : battle(side.battle),
      side(side),
      forceType(side.forceType),
      serial(serial),
      battleHeroDetail(detail),
      attrFactor(factor),
      heroRecord(qnHeroTable[detail.TemplateId]),
      avatarRecord(qnHeroAvatarTable[avatarOf(detail)]),
      slot(detail.Index),
      isHaveDamageStat(!isSummonTemplate(detail.TemplateId)),
      fixPosition(homeOf(forceType, detail.Index, detail.TemplateId)) {
    setPosition(fixPosition);
    if (detail.Level < 1) warning("battle: hero %s has level %d", detail.HeroId, detail.Level);
    if (battle.setup.combatType == COMBAT_TYPE_LOCALTEST) caclLocalProperty();
    else caclServerProperty();
    // Has to come after the values: the sum covers baseMaxHp and the whole of base_, so a later
    // change to them makes isIntact return false.
    seal_ = sumOfBase();
}

// Defined here, where skill.h is included, as destroying skillList needs the complete skill type.
qnHero::~qnHero() = default;

// ---- Values

static double attrOf(const BattleHeroDetail& detail, int attrType, double factor) {
    auto found = std::ranges::find(detail.AttrList, attrType, &AttrTriple::Attr);
    if (found == detail.AttrList.end()) {
        warning("battle: hero %s lacks attribute %d", detail.HeroId, attrType);
        return 0;
    }
    double value = found->Value / factor;
    // The negated comparison also catches NaN, which fails <=. NaN and huge negative values become
    // 0, huge positive ones the limit.
    if (!(std::abs(value) <= LargestAttr)) {
        warning("battle: attribute %d of hero %s is absurd", attrType, detail.HeroId);
        return value > 0 ? LargestAttr : 0;
    }
    // Fixed values round to the nearest whole number, others round up: 1001 with a factor of 10
    // gives 100.1, so 100 if fixed and 101 otherwise.
    return found->Add == EAttrAdditionType::Fixed ? std::floor(value + 0.5) : std::ceil(value);
}

static double withBossHp(const qnHero& hero, double hp) {
    int type = hero.battle.setup.combatType;
    bool isLevel = type == COMBAT_TYPE_FORCE || type == COMBAT_TYPE_WORLDDUNGEON;
    if (hero.hasBossState() && (isLevel || isCombatTypeTrial(type))) return hp * 2;
    if (hero.hasBossState() && isCombatTypeTrialBoss(type)) return hp * 3;
    return hero.isEndless() ? EndlessHp : hp;
}

void qnHero::caclServerProperty() {
    for (int type = EAttrType::MinNum; type <= EAttrType::MaxNum; ++type)
        base_[type] = attrOf(battleHeroDetail, type, attrFactor);
    // Comes after the loop, as it replaces the HP entry with the value adjusted for bosses and
    // endless units.
    setBaseHp(withBossHp(*this, base_[EAttrType::HP]));

    const BattleSetup& setup = battle.setup;
    bool carriesOver = setup.combatType == COMBAT_TYPE_MIRAGE || setup.combatType == COMBAT_TYPE_MONOPOLY;
    // Tested first, so both sides of a PvP battle start alike. Outside PvP, the right side matches
    // no branch and starts with a morale of 0.
    if (battle.isPvP()) {
        curMp = PvPStartMp;
    } else if (isLeft() && !carriesOver) {
        curMp = LeftStartMp;
    } else if (isLeft()) {
        auto carried = std::ranges::find(setup.carried, getTemplateId(), &CarriedHero::TemplateId);
        // A hero without a carried entry keeps full health, but starts with a morale of 0.
        if (carried == setup.carried.end()) return;
        // With a maximum of 40000, 25 percent gives 10000. At 0 percent the hero starts out dead.
        curHp = maxHp * std::clamp(carried->HPPct, 0.0, 100.0) / 100;
        curMp = maxMp * std::clamp(carried->MPPct, 0.0, 100.0) / 100;
    }
}

void qnHero::caclLocalProperty() {
    // The row starts at attribute 1, so base_[0] stays 0. Without a row, every base value is 0 and
    // setBaseHp raises the health to 1.
    if (const NpcAttrRow* row = getNpcAttr(getTemplateId(), getLevel())) std::ranges::copy(row->a, &base_[1]);
    setBaseHp(base_[EAttrType::HP] * (battle.setup.desktop ? DesktopPracticeHp : 1));
    curMp = PracticeStartMp;
}

// Keeps the four health values equal at the start. The minimum of 1 also keeps maxHp from being a
// zero divisor in getHpPercent.
void qnHero::setBaseHp(double hp) {
    if (hp < 1) warning("battle: hero %s has no health", getHeroId());
    curHp = maxHp = baseMaxHp = base_[EAttrType::HP] = std::max(hp, 1.0);
}

std::uint64_t qnHero::sumOfBase() const {
    auto sum = std::bit_cast<std::uint64_t>(baseMaxHp);
    // The rotation makes the order count, so swapping two values changes the sum. Comparing bits
    // instead of rounded numbers reveals even the smallest change.
    for (double value : base_) sum = std::rotl(sum, 7) ^ std::bit_cast<std::uint64_t>(value);
    return sum;
}

void qnHero::loadSkill() {
    for (auto& entry : battleHeroDetail.SkillList) {
        if (entry.State == ESkillState::UnActive || entry.SkillId == 0) continue;
        // The record counts skills from 1, the sequence index from 0. An id of -1 may fail to give
        // a skill without a warning.
        if (auto skill = createSkill(*this, entry.SkillId, entry.Index - 1)) skillList.push_back(std::move(skill));
        else if (entry.SkillId != -1) warning("battle: hero %s has the unknown skill %d", getHeroId(), entry.SkillId);
    }
    // Looked up once the list is complete; stays null if the hero has no big skill.
    bigSkill = getSkillBySequence(qnBaseSkill::BigSkill);
}

qnBaseSkill* qnHero::getSkillById(int skillId) const {
    for (auto& skill : skillList)
        if (skill->skillId == skillId) return skill.get();
    return nullptr;
}

qnBaseSkill* qnHero::getSkillBySequence(int skillSeqIndex) const {
    for (auto& skill : skillList)
        if (skill->skillSeqIndex == skillSeqIndex) return skill.get();
    return nullptr;
}

int qnHero::getAvatarId() const { return avatarOf(battleHeroDetail); }
int qnHero::heroType() const { return heroRecord.heroType; }
bool qnHero::isPhysicHero() const { return heroRecord.attackType == EAttackType::Physic; }
bool qnHero::isBigBoss() const { return hasBossState() && isCombatTypeBigBoss(battle.setup.combatType); }

bool qnHero::isEndless() const {
    int type = battle.setup.combatType;
    return (type == COMBAT_TYPE_LEGIONBOSS && hasBossState()) || (type == COMBAT_TYPE_WORLDBOSS && !isLeft());
}

// Only the attributes from PhysicAttack to Block take modifiers, and they never drop below 0: a
// base of 100 with a modifier of -130 gives 0. The cast relies on Mod numbering these attributes
// as EAttrType does.
double qnHero::attr(int attrType) const {
    if (attrType == EAttrType::HP) return maxHp;
    bool changes = attrType >= EAttrType::PhysicAttack && attrType <= EAttrType::Block;
    return changes ? std::max(0.0, base_[attrType] + mods(Mod(attrType))) : base_[attrType];
}

double qnHero::getAttack() const { return attr(isPhysicHero() ? EAttrType::PhysicAttack : EAttrType::MagicAttack); }

// Healing and damage taken weigh more than damage dealt: 1000 dealt, 500 healed and 200 taken give
// 1000 + 600 + 300 = 1900.
double qnHero::getMvpData() const { return double(damageStat) + double(cureStat) * 1.2 + double(behitStat) * 1.5; }

void qnHero::lowerFlag(int buffId) {
    // Removes a single entry, so a unit stunned by two buffs stays stunned when one of them ends.
    if (auto flag = std::ranges::find(flags_, buffId); flag != flags_.end()) flags_.erase(flag);
}

static bool isInvincible(const qnHero& hero) {
    return hero.has(BuffId::Invincible) || hero.has(BuffId::InvincibleAfterRebirth);
}
bool qnHero::isImmunePhysic() const { return has(BuffId::ImmuneToPhysical) || isInvincible(*this); }
bool qnHero::isImmuneMagic() const { return has(BuffId::ImmuneToMagic) || isInvincible(*this); }

// ---- Time and place

void qnHero::run(TimedSteps steps) {
    // Pins the unit to where it is now. Otherwise an unfinished move would carry on under the new
    // steps.
    setPosition(position());
    flashing = guarding_ = false;
    timeline_.run(std::move(steps));
}

void qnHero::startMove(Point to, int ticks) {
    // Read before move_ is overwritten, since position depends on it. A new move can thus start in
    // the middle of another.
    Point from = position();
    move_ = {from, to, awakeTicks_, ticks};
    if (from != to) battle.show(cue::Move{this, to, float(ticks) / TicksPerSecond});
}

Point qnHero::position() const {
    // Also keeps the division below from meeting zero ticks. A move from x = 0 to 100 in 10 ticks
    // is at 30 after 3 ticks.
    if (!isMoving()) return move_.to;
    return move_.from + (move_.to - move_.from) * (float(awakeTicks_ - move_.started) / float(move_.ticks));
}

float qnHero::getBeattackOffset(std::string_view sequence) const {
    // Boss avatars use the normal reach for every sequence. For others, a sequence not named here
    // has a reach of 0.
    if (avatarRecord.avatarId >= HeroAvatarRow::FirstBoss || sequence == ANIMATION_SEQUENCE_PHYATTACK)
        return float(avatarRecord.attack_normal);
    if (sequence == ANIMATION_SEQUENCE_SKILL1) return float(avatarRecord.attack_special);
    return sequence == ANIMATION_SEQUENCE_MELEE ? float(avatarRecord.attack_melee) : 0;
}

Point qnHero::getBeattackPosition(const qnHero& attacker, std::string_view sequence) const {
    // The direction is that of the unit being hit, so the attacker ends up in front of it. A
    // negative reach counts as 0.
    return position() + Point{towardsEnemy(forceType) * std::max(attacker.getBeattackOffset(sequence), 0.f), 0};
}

void qnHero::jumpInFor(qnHero& ward) {
    ward.playDodgeAnimation();
    // A guard busy with its own action stays put, but one still returning from an earlier jump may
    // jump again.
    if (isRunning() && !guarding_) return;
    run(std::move(TimedSteps().wait(frames(10)).moveHome(frames(10))));
    // Set after run, which clears it. The position follows for the same reason: the guard appears
    // beside its ward at once, waits, then walks home.
    guarding_ = true;
    setPosition(ward.position());
}

void qnHero::takeSlot(int other) {
    slot = other;
    fixPosition = homeOf(forceType, slot, getTemplateId());
    // Takes effect at once, without a move cue, and leaves the running steps alone.
    setPosition(fixPosition);
}

void qnHero::standAtHome() {
    // Goes first, as it pins the unit to its current position, which the next line then replaces.
    stopAllActions();
    setPosition(fixPosition);
    for (auto& skill : skillList) skill->actioning = false;
    if (!isDie()) playIdle();
}

// ---- Looks

double qnHero::getAnimDuration(std::string_view sequence) const {
    return getAnimationLength(avatarRecord.avatarId, sequence);
}

// The first match wins, so a held mirror looks weak even while charging.
std::string_view qnHero::getIdleWeakSequence() const {
    if (isMirror(Mirror::Held)) return ANIMATION_SEQUENCE_WEAK;
    if ((willCharge && hasCharged) || hasVanished) return ANIMATION_SEQUENCE_CHARGE;
    // The percentage is rounded up, so 29.1 % counts as 30 and still idles normally.
    if (has(BuffId::Stunned) || getHpPercent() < WeakHpPercent) return ANIMATION_SEQUENCE_WEAK;
    return ANIMATION_SEQUENCE_IDLE;
}

void qnHero::setAnimation(std::string_view sequence, bool loop) {
    if (!battle.isWatched()) return;
    cue::Animation animation{this, std::string(sequence), loop};
    // Lets whoever shows the animation know which blows are still to come in the steps, so the
    // steps should be running by now.
    if (!loop) animation.blows = timeline_.blowsAhead();
    battle.show(std::move(animation));
}

void qnHero::playAnimationOnce(std::string_view sequence) {
    if (!battle.isWatched()) return;
    // The idle sequence to follow is chosen now, not when the animation ends.
    battle.show(cue::Animation{this, std::string(sequence), false, std::string(getIdleWeakSequence())});
}

void qnHero::playBehitAnimation(int effectId) {
    // Returns before resume, so a hit neither interrupts a big skill nor shows its effect.
    if (isExecBigSkilling()) return;
    resume();
    if (state_ != HeroState_Die) playAnimationOnce(ANIMATION_SEQUENCE_BEHIT);  // a late blow raises no corpse
    showEffect(effectId);
}

void qnHero::playDodgeAnimation() {
    if (!isDie() && !isExecBigSkilling()) playAnimationOnce(ANIMATION_SEQUENCE_DODGE);
}

void qnHero::showEffect(int effectId, std::string_view sequence, double delay) {
    if (effectId) battle.show(cue::Effect{this, effectId, sequence, float(delay)});
}

void qnHero::showText(ECombatBubble kind, double delay, double duration) {
    battle.show(cue::Text{this, kind, float(delay), float(duration)});
}

void qnHero::showRune(int buffId) { battle.show(cue::Rune{this, buffId}); }
