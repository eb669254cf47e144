/*
 * Gathers a battle's figures into one BattleFigures, either from the units of the combat system or
 * from a stored result. Both ways turn a hero into HeroFigures through their own overload of
 * figuresOf, and both feed the maxima through count, even for heroes that get no row. Where there
 * is no battle, or a stored result lacks a side, `sides` stays unset, so a caller must test it
 * before reading heroes. ownFigures narrows the live figures down to the player's side.
 */
#include "game/battle/results/battle_figures.h"

#include "game/battle/rules/battle.h"
#include "game/battle/rules/skill.h"
#include "game/battle/system/combat_system.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/text/percent.h"
#include "game/heroes/collection/hero_helper.h"
#include "protocol/bloody.h"
#include "protocol/formation.h"

constexpr int ShownAttributes[] = {EAttrType::HP, EAttrType::PhysicAttack, EAttrType::PhysicDefend,
                                   EAttrType::MagicAttack, EAttrType::MagicDefend};
constexpr int FirstAuxiliary = 90014, LastAuxiliary = 90016;  // they fight beside a boss and get no row
constexpr int NobodysAvatar = 1;

int HeroFigures::avatarId() const {
    auto& base = hero.HeroBaseInfo;
    // asHero turns a negative id into 0, so 0 and below stand for "none chosen" and lead to the
    // template's own avatar.
    return base.AvatarId > 0 ? base.AvatarId : qnHeroTable[base.TemplateId].avatarId;
}

void BattleFigures::count(const std::array<std::int64_t, 3>& totals) {
    // The maxima begin at 1 and can only grow, so they are fit to divide by even if nobody healed.
    for (std::size_t kind = 0; kind < totals.size(); ++kind) maxima[kind] = std::max(maxima[kind], totals[kind]);
}

std::string formatPower(double value) {
    value = std::floor(value);
    // Rounded down first, 999.9 gives "999". The unit goes by the full value: 12,345 is under a
    // million, becomes 12.345 and ends as "12.3k". Negative values of whatever size are written
    // out in full here.
    if (value < 1e3) return std::to_string(std::int64_t(value));
    return value < 1e6 ? decimal(value / 1e3, 1) + "k" : decimal(value / 1e6, 1) + "m";
}

static RoleBaseInfo asBoss(RoleBaseInfo role) {
    role.RoleName = "BOSS";
    role.FlagTid = 0;
    return role;
}

HeroInfo asHero(const BattleHeroDetail& detail) {
    HeroInfo hero{.HeroBaseInfo = {.HeroId = detail.HeroId,
                                   .TemplateId = detail.TemplateId,
                                   .AvatarId = std::max(detail.AvatarId, 0),
                                   .Level = detail.Level,
                                   .QualityLevel = detail.QualityLevel,
                                   .Star = detail.Star,
                                   .FV = detail.FV,
                                   .Arms = {detail.Arms.Type, detail.Arms.Level, detail.Arms.AbilityList}},
                  .AttrList = detail.AttrList};
    for (auto& skill : detail.SkillList) hero.SkillList.push_back({skill.Index, skill.SkillId, skill.State});
    return hero;
}

// ---- The battle just fought

// A big boss fights with endless health; the server's record tells what it really has.
static std::optional<double> recordedHealth(const std::string& heroId) {
    // The result is optional: without it the caller falls back on the unit's own maximum.
    auto& result = g_CombatSystem->combatData.balanceAckData;
    if (!result) return {};
    std::optional<double> health;
    // The search does not stop at a match, so a later wave overrides an earlier one, and the
    // enemy's list overrides the player's.
    for (auto* waves : {&result->Self, &result->Enemy})
        for (auto& wave : *waves)
            for (auto& [hero, figures] : wave.HeroList)
                for (auto& attribute : hero.AttrList)
                    if (hero.HeroId == heroId && attribute.Attr == EAttrType::HP &&
                        attribute.Add == EAttrAdditionType::Fixed)
                        health = attribute.Value;
    return health;
}

static HeroFigures figuresOf(const qnHero& unit) {
    // `mvp` stays false here, because it takes a comparison with the other heroes of the side;
    // lastBattleFigures sets it.
    HeroFigures figures{.hero = asHero(unit.battleHeroDetail),
                        .factor = unit.attrFactor,
                        .totals = {unit.damageStat, unit.behitStat, unit.cureStat},
                        .mvpData = unit.getMvpData(),
                        .dead = unit.isDie()};
    std::ranges::transform(ShownAttributes, figures.attributes.begin(), [&](int type) { return unit.baseAttr(type); });
    // Replaces the first attribute, which is health because ShownAttributes begins with HP.
    // Whoever reorders that list must move this index, too.
    figures.attributes[0] = recordedHealth(unit.getHeroId()).value_or(unit.baseMaxHp);
    for (auto& skill : unit.skillList)
        if (!skill->isNormalAttack()) figures.skillUses.push_back({skill->skillId, skill->callNumber});
    return figures;
}

BattleFigures lastBattleFigures() {
    BattleFigures figures{.won = g_CombatSystem->combatData.result != EBattleResult::Fail};
    if (!g_CombatSystem->hasBattle()) return figures;
    auto& sides = figures.sides.emplace();
    for (int forceType : {ForceType::Left, ForceType::Right}) {
        auto& player = g_CombatSystem->battle().side(forceType);
        // The index relies on Right being Left + 1: the player's side lands at 0, the enemy's at
        // 1.
        auto& [role, heroes] = sides[forceType - ForceType::Left];
        role = player.getCurPlayerBaseInfo();
        for (const qnHero* unit : player.heros) {
            auto hero = figuresOf(*unit);
            // Must come before the test below, which leaves some units of the right side without a
            // row: their totals still scale the bars. It must also come before the hero is moved
            // away.
            figures.count(hero.totals);
            if (unit->isLeft() || unit->isHaveDamageStat) heroes.push_back(std::move(hero));
        }
        if (!heroes.empty()) std::ranges::max_element(heroes, {}, &HeroFigures::mvpData)->mvp = true;
    }
    int type = g_CombatSystem->getCombatType();
    bool named = isCombatTypePvP(type) || type == COMBAT_TYPE_MIRAGE || type == COMBAT_TYPE_MONOPOLY;
    // The other side keeps its name only in the modes listed above, and only if it has one.
    if (!named || sides[1].role.RoleName.empty()) sides[1].role = asBoss(sides[1].role);
    return figures;
}

BattleFigures ownFigures() {
    auto figures = lastBattleFigures();
    if (!figures.sides) return figures;
    auto& heroes = figures.sides->front().heroes;
    // Cutting comes before choosing the best hero, so that the mark cannot fall on one that is no
    // longer in the list.
    if (heroes.size() > FieldSlots) heroes.resize(FieldSlots);
    // lastBattleFigures has marked a hero already; without clearing that, a tie could leave two
    // marked.
    for (auto& hero : heroes) hero.mvp = false;
    // max_element returns the first of equals, and walking backwards makes that the later hero:
    // with 5, 9 and 9 the third one wins.
    if (!heroes.empty())
        std::ranges::max_element(heroes.rbegin(), heroes.rend(), {}, &HeroFigures::mvpData)->mvp = true;
    return figures;
}

int mvpAvatarId(const BattleFigures& battle) {
    if (battle.sides)
        for (auto& hero : battle.sides->front().heroes)
            if (hero.mvp) return hero.avatarId();
    // Reached without sides, with no heroes, or when none is marked as the best.
    return NobodysAvatar;
}

// ---- A battle from a record

static bool isAgainstPlayer(int function) {
    namespace F = EFuncType;
    constexpr int Contests[] = {F::Arena,         F::FriendsCombat, F::CrossGradeRace, F::WorldWarTrial,
                                F::CrossWorldWar, F::WorldHorse,    F::WorldRes,       F::Bloody};
    return std::ranges::count(Contests, function);
}

RoleBaseInfo enemyRoleOf(const ResultInfo& result) {
    // Takes the enemy's last wave, the same one whose heroes storedBattleFigures shows.
    auto role = result.Enemy.empty() ? RoleBaseInfo{} : result.Enemy.back().RoleBaseInfo;
    return isAgainstPlayer(result.BattleType) ? role : asBoss(role);
}

static std::array<std::int64_t, 3> totalsOf(const HurtData& hurt) { return {hurt.Damage, hurt.Behit, hurt.Cure}; }

static HeroFigures figuresOf(const ResultHero& row) {
    auto& hurt = row.HurtData;
    // The record says itself who was best, so mvpData stays 0, and `factor` keeps its default of
    // 1.
    HeroFigures figures{.hero = asHero(row.HeroDetail),
                        .totals = totalsOf(hurt),
                        .dead = hurt.IsDie == ECommonState::YES,
                        .mvp = hurt.IsBest == ECommonState::YES};
    auto attributes = qnHeroHelper::getHeroAttributeTable(row.HeroDetail.AttrList);
    std::ranges::transform(ShownAttributes, figures.attributes.begin(),
                           [&](int type) { return double(attributes[type]); });
    for (auto& use : hurt.SkillList)
        if (auto skill = qnHeroSkillTable.getRecord(use.SkillId); skill && skill->type != HeroSkillRow::NormalAttack)
            figures.skillUses.push_back(use);
    return figures;
}

BattleFigures storedBattleFigures(const ResultInfo& result) {
    BattleFigures figures{
        .won = result.Result != EBattleResult::Fail,
        .plainHeads = result.BattleType == EFuncType::WorldBoss || result.BattleType == EFuncType::LegionBoss};
    // front() and back() below need at least one wave on either side. The outcome and `plainHeads`
    // are already set by now, so they hold even without sides.
    if (result.Self.empty() || result.Enemy.empty()) return figures;
    // Runs over all waves, while the rows come from the player's first and the enemy's last wave.
    // In a battle of several waves, even the longest visible bar may therefore fall short of full
    // length.
    for (auto* waves : {&result.Self, &result.Enemy})
        for (auto& wave : *waves)
            for (auto& row : wave.HeroList) figures.count(totalsOf(row.HurtData));
    auto& [own, enemy] = figures.sides.emplace();
    own.role = result.Self.front().RoleBaseInfo;
    enemy.role = enemyRoleOf(result);
    for (auto& row : result.Self.front().HeroList) own.heroes.push_back(figuresOf(row));
    // The ids 90014 to 90016 are skipped, both ends included, though their totals were counted
    // above.
    for (auto& row : result.Enemy.back().HeroList)
        if (int id = row.HeroDetail.TemplateId; id < FirstAuxiliary || id > LastAuxiliary)
            enemy.heroes.push_back(figuresOf(row));
    return figures;
}
