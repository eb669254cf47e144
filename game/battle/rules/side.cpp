/*
 * Runs one side of a battle: it puts a wave's units on the field, gives them their buffs, replaces
 * a beaten wave and feeds the legend's gauge. A wave enters in a fixed order: initHeros chooses
 * the team and creates the units, initServerBuff gives them buffs, and then their passive skills
 * start. The legend and the flag are created once, from the leading team, and stay through all
 * waves. Damage done by earlier waves is kept in a running sum, since their units leave the list.
 */
#include "game/battle/rules/side.h"

#include "engine/base/log.h"
#include "game/battle/rules/battle.h"
#include "game/battle/rules/skill.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/tables/hero_growth_tables.h"
#include "protocol/challenge.h"

constexpr int PvPStartEnergy = 50, RoundEnergy = 10;
constexpr int LastListedSlot = 9;
constexpr int CureEffect = 2001;
constexpr double RebornMp = 90;

// ---- Legend and flag

qnCombatLegend::qnCombatLegend(qnCombatPlayer& side, const BattleFormation& formation)
    : battleGod(formation), side_(side) {
    // Without a formation there is no legend: the energy stays 0 and addEnergy does nothing.
    if (!formation.FormationId) return;
    bool pvp = side.battle.isPvP();
    setEnergy(pvp ? PvPStartEnergy : formation.Energy);
    // Outside PvP the right side gets its starting energy but no legend, so its gauge never moves
    // or fires.
    if (pvp || side.forceType == ForceType::Left) legender = createLegender(side, formation);
}

void qnCombatLegend::setEnergy(int energy) {
    energy_ = energy;
    // 50 is sealed as -51. Change the energy only through setEnergy: with a seal that doesn't
    // match, addEnergy and isCanExec both refuse from then on.
    seal_ = ~energy;
}

void qnCombatLegend::addEnergy(int amount) {
    if (isEmpty() || !isIntact()) return;
    // Added in 64 bits, so that a huge amount can't overflow before it is limited: 95 + 10 gives
    // 100, and 5 - 20 gives 0.
    int energy = int(std::clamp<std::int64_t>(std::int64_t(energy_) + amount, 0, FullEnergy));
    // Plays only on the step to full, not again when a full gauge gets more.
    if (energy == FullEnergy && energy_ < FullEnergy && side_.forceType == ForceType::Left)
        side_.battle.playSound(AudioDefine::UI_BATTLE_MPFULL);
    setEnergy(energy);
}

void qnCombatLegend::newRound(int round) {
    // A wave's first round gives nothing. In PvP the start of 50 therefore reaches 100 in round 6,
    // if no balls or other gains come in.
    if (round > 1) addEnergy(RoundEnergy);
}

// Call it only after isCanExec, as it uses the legend without a check. The gauge is emptied last,
// so energy gained during action() is lost too.
void qnCombatLegend::execBigSkill() {
    int code = side_.forceType == ForceType::Left ? REPORT_TYPE_LEGENDLEFT : REPORT_TYPE_LEGENDRIGHT;
    side_.battle.log.add(code, getId(), side_.forceType);
    legender->action();
    setEnergy(0);
}

bool qnCombatLegend::checkAutoExecBigSkill() {
    const Battle& battle = side_.battle;
    // Outside PvP a legend never fires by itself, not even in auto combat.
    if (!isCanExec() || !battle.isPvP() || !battle.isAutoCombat() || !battle.mayFireLegend()) return false;
    execBigSkill();
    return true;
}

qnCombatFlag::qnCombatFlag(qnCombatPlayer& side, const BattleFlag& record) : battleGod(record) {
    if (getId() <= 0) return;
    flag = createFlag(side, record);
    side.battle.log.add(REPORT_TYPE_FLAG, side.forceType, getId());
}

// ---- The side

static const BattleTeam& teamAt(const std::vector<BattleTeam>& teams, std::size_t index) {
    // Lives as long as the program, because the legend and the flag keep references into the team
    // they are given.
    static const BattleTeam nobody;
    if (teams.empty()) return nobody;
    return teams[index < teams.size() ? index : 0];
}

// When several players send waves, the local player's legend and flag lead them.
static const BattleTeam& leadingTeam(const Battle& battle, int forceType, const std::vector<BattleTeam>& teams) {
    auto owner = [](const BattleTeam& team) { return team.RoleBaseInfo.RoleId; };
    auto own = std::ranges::find(teams, battle.setup.playerId, owner);
    // If the player owns none of the teams, the search ends at teams.size(), and teamAt turns that
    // into the first team. The right side takes its first team in any case.
    return teamAt(teams, forceType == ForceType::Left ? own - teams.begin() : 0);
}

// The legend and the flag are built before `heros`, so their constructors may use the battle, the
// side's force type and its teams, but not its units. The battle's set-up and log must be ready
// before its sides.
qnCombatPlayer::qnCombatPlayer(Battle& battle, int forceType, const std::vector<BattleTeam>& teamList)
    : battle(battle),
      forceType(forceType),
      teamList(teamList),
      maxSection(int(teamList.size())),
      legend(*this, leadingTeam(battle, forceType, teamList).Formation),
      flag(*this, leadingTeam(battle, forceType, teamList).Flag) {}

qnCombatPlayer& qnCombatPlayer::other() const { return battle.side(getFlipForceType(forceType)); }

// Waves count from 1, so wave 2 is the team at index 1.
const BattleTeam& qnCombatPlayer::getCurPlayerTeam() const { return teamAt(teamList, curSection - 1); }

template <class Test>
static Heroes select(Heroes heroes, Test test) {
    // The list came in by value, so the caller gets one of its own, which stays intact when the
    // side's units change.
    std::erase_if(heroes, [&](qnHero* hero) { return !test(*hero); });
    return heroes;
}

template <class Test>
static qnHero* first(const Heroes& heroes, Test test) {
    for (qnHero* hero : heroes)
        if (test(*hero)) return hero;
    return nullptr;
}

Heroes qnCombatPlayer::living() const {
    return select(heros, [](qnHero& hero) { return !hero.isDie(); });
}

Heroes qnCombatPlayer::getHeroListSkipHelper() const {
    return select(heros, [](qnHero& hero) { return !hero.isHelper(); });
}

qnHero* qnCombatPlayer::getHeroByIndex(int slot) const {
    return first(heros, [slot](qnHero& hero) { return hero.slot == slot; });
}

// Passes over the dead, so a living unit is found even when a dead one in the same slot comes
// earlier in the list.
qnHero* qnCombatPlayer::getLiveHeroByFormationIndex(int slot) const {
    return first(heros, [slot](qnHero& hero) { return hero.slot == slot && !hero.isDie(); });
}

qnHero* qnCombatPlayer::getBossHero() const {
    return first(heros, [](qnHero& hero) { return hero.hasBossState() && !hero.isDie(); });
}

int qnCombatPlayer::getLivedHeroCount() const {
    // Goes by health, where living() goes by isDie.
    return int(std::ranges::count_if(heros, [](qnHero* hero) { return hero->curHp > 0; }));
}

bool qnCombatPlayer::isAllDied() const {
    // A side without units counts as dead, so nextRound won't begin a round before the wave is on
    // the field.
    return !first(heros, [](qnHero& hero) { return !hero.isDie(); });
}

bool qnCombatPlayer::isAllRealDied() const {
    return !first(heros, [](qnHero& hero) { return !hero.isRealDied; });
}

template <class T>
static T total(const Heroes& heroes, T qnHero::* value) {
    T sum = 0;
    for (qnHero* hero : heroes) sum += hero->*value;
    return sum;
}

double qnCombatPlayer::getCurTotalHp() const { return total(heros, &qnHero::curHp); }
double qnCombatPlayer::getMaxTotalHp() const { return total(heros, &qnHero::maxHp); }

std::int64_t qnCombatPlayer::getBigBossHitHpStat() const {
    // The legend is added separately, since it outlasts the waves and isn't part of the running
    // sum.
    return lastBossStatAccum + total(heros, &qnHero::damageStat) + (legend.legender ? legend.legender->damageStat : 0);
}

qnHero* qnCombatPlayer::summon(const BattleHeroDetail& detail, double factor) {
    // Both the template and the slot must be known. Callers have to expect null.
    if (!qnHeroTable.getRecord(detail.TemplateId) || !getTargetFormationRow(detail.Index)) {
        warning("battle: hero %s of template %d can't stand in slot %d", detail.HeroId, detail.TemplateId,
                detail.Index);
        return nullptr;
    }
    return heros.emplace_back(&battle.addUnit(*this, detail, factor));
}

// Units that share a slot keep the order in which they arrived.
void qnCombatPlayer::sortHeros() { std::ranges::stable_sort(heros, {}, &qnHero::slot); }

void qnCombatPlayer::pause() {
    for (qnHero* hero : heros) hero->pause();
}

void qnCombatPlayer::resume() {
    for (qnHero* hero : heros) hero->resume();
}

// ---- Its waves

static bool neverEnds(const qnCombatPlayer& side) {
    const Battle& battle = side.battle;
    // In this trial the right side has no last wave until the player skips; gotoNextSection then
    // starts over from the first.
    return side.forceType == ForceType::Right && battle.setup.trialType == ETrialType::RoundLive && !battle.isSkiped();
}

bool qnCombatPlayer::isLastSection() const { return curSection >= maxSection && !neverEnds(*this); }

// Zero or less becomes 1, which also keeps initServerBuff from dividing by zero.
static double factorOf(const BattleTeam& team) { return team.Factor > 0 ? team.Factor : 1; }

// Runes and phantoms stay in the record until their boss summons them.
void qnCombatPlayer::initHeros(int section) {
    // Past the last wave nothing changes, not even curSection.
    if (section > maxSection) return;
    curSection = section;
    const BattleTeam& team = getCurPlayerTeam();
    if (team.Factor != factorOf(team)) warning("battle: wave %d has the factor %s", section, team.Factor);
    for (auto& detail : team.HeroList) {
        bool waits = detail.TemplateId == BossTemplate::Rune || detail.TemplateId == BossTemplate::Phantom;
        if (waits || detail.Index > LastListedSlot) continue;
        if (qnHero* hero = summon(detail, factorOf(team))) {
            hero->fv = double(team.RoleBaseInfo.FV);
            hero->vip = team.RoleBaseInfo.VipLevel;
        }
    }
    // The order of turns pairs the two sides by position in this list, so an unsorted list would
    // change who acts when.
    sortHeros();
}

static void giveAbility(qnHero& hero, int abilityId) {
    const HeroAbilityRow* ability = qnHeroAbilityOtherTable.getRecord(abilityId);
    if (!ability) return warning("battle: hero %s has the unknown ability %d", hero.getHeroId(), abilityId);
    // The buff gets the amount and the share: a param of 0.1 on 1000 health gives 100 and 0.1.
    hero.battle.buffs->createCommonBuff(&hero, hero, ability->buffId, {ability->param * hero.maxHp, ability->param});
    hero.battle.log.add(REPORT_TYPE_ABILITY, hero, abilityId);
}

static void giveListedBuff(qnHero& hero, const BattleBuff& buff) {
    const HeroBuffRow* row = qnHeroBuffTable.getRecord(buff.Id);
    if (!row) return warning("battle: hero %s has the unknown buff %d", hero.getHeroId(), buff.Id);
    hero.battle.buffs->createCommonBuff(&hero, hero, buff.Id, {buff.Value1, buff.Value2});
    if (row->buffType == EBuffType::Gem) hero.battle.log.add(REPORT_TYPE_GEMBUFF, hero, buff.Id);
    if (row->buffType == EBuffType::Mowen) hero.battle.log.add(REPORT_TYPE_MOWENBUFF, hero, buff.Id);
}

void qnCombatPlayer::initServerBuff() {
    // Reads the team that initHeros has made current, so it must run after it.
    const BattleTeam& team = getCurPlayerTeam();
    for (auto& buff : team.BuffList) {
        // Team values are divided by the wave's factor: 100 with a factor of 2 becomes 50. An
        // unknown buff is reported and skipped.
        if (tzTeamBuffTable.getRecord(buff.Id))
            battle.buffs->createTeamBuff(*this, buff.Id, buff.Value1 / factorOf(team), buff.Value2 / factorOf(team));
        else warning("invalid buffId %d", buff.Id);
    }
    for (qnHero* hero : heros) {
        for (int abilityId : hero->battleHeroDetail.Arms.AbilityList) giveAbility(*hero, abilityId);
        for (auto& buff : hero->battleHeroDetail.BuffList) giveListedBuff(*hero, buff);
    }
}

void qnCombatPlayer::gotoNextSection() {
    // Must come before the list is emptied, or this wave's damage would be missing from
    // getBigBossHitHpStat.
    lastBossStatAccum += total(heros, &qnHero::damageStat);
    Heroes leaving = std::exchange(heros, {});  // cleared first, so that no ending buff can pass to one of them
    for (qnHero* hero : leaving) {
        battle.buffs->removeHeroAllBuff(*hero);
        hero->leaveField();
    }
    // With three waves, the third is followed by the first, and curRoundLiveSection goes up by
    // one.
    bool beginsAgain = curSection >= maxSection;
    if (beginsAgain) ++curRoundLiveSection;
    initHeros(beginsAgain ? 1 : curSection + 1);
    initServerBuff();
    // Comes last, so that passive skills meet units that already carry their buffs.
    battle.execInitPassiveSkill(heros);
}

void qnCombatPlayer::clearHeroAddedProperty() {
    for (qnHero* hero : heros) {
        hero->standAtHome();
        hero->lastAttacker = nullptr;
        // Units of the other side's old wave have left the field, so they are dropped from the hit
        // list and as taunters. Those still there are kept.
        std::erase_if(hero->hitedTargetList, [](qnHero* struck) { return !struck->onField; });
        if (hero->taunter && !hero->taunter->onField) hero->taunter = nullptr;
    }
}

void qnCombatPlayer::reborn() {
    // Loops over a copy, because healing and ending buffs may change the side's list.
    for (qnHero* hero : Heroes(heros)) {
        hero->standAtHome();
        // Takes away good buffs as well, so it has to come before the invincibility given below.
        battle.buffs->removeHeroAllBuff(*hero);
        hero->addHp(hero, hero->maxHp);
        // Cleared only for a unit that the healing really brought back; one that is still dead
        // keeps the mark.
        hero->isRealDied = hero->isRealDied && hero->isDie();
        hero->showEffect(CureEffect);
        battle.buffs->createCommonBuff(hero, *hero, BuffId::InvincibleAfterRebirth);
        hero->addMp(RebornMp);
        // Lets skills that had already been triggered do so again in the new life.
        for (auto& skill : hero->skillList) skill->triggered = false;
    }
    battle.playSound("audio/sound/tz_cure.mp3");
}
