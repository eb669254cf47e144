/*
 * Runs a battle tick by tick from a record, a set-up and commands. The constructor builds both
 * sides and sends in their first waves; tick() then moves timelines and units, after which
 * updateCourse changes waves, advances rounds or ends the battle. Commands that were obeyed are
 * kept with their tick for the recording. state_ and subState_ decide what may happen: while
 * guards flee, a tick moves timelines and little else until GuardsGone arrives. Both sides share
 * the random streams and the log, so changing the order of steps can change the outcome.
 */
#include "game/battle/rules/battle.h"

#include "game/battle/rules/outcome.h"
#include "game/common/foundation/animation_names.h"
#include "protocol/challenge.h"

constexpr std::uint64_t SecondSeed = 0x5DEECE66D;  // keeps the two streams apart
constexpr double UsualMusicRate = 750;
constexpr int FleeEffect = 11;
constexpr float FleeDistance = 500;
constexpr int RebornSection = 2;  // the log's wave number after a rebirth

// The members below read `info`, as `record` has been moved from. Both random streams come from
// its one seed, so equal records start with equal chances.
Battle::Battle(BattleInfo record, BattleSetup given, Cues cues)
    : info(std::move(record)),
      setup(std::move(given)),
      keepsCues_(cues == Cues::Kept),
      chances_(std::uint64_t(info.RandomSeed)),
      choices_(std::uint64_t(info.RandomSeed) ^ SecondSeed),
      rounds(*this, info.MaxRound),
      buffs(makeBattleBuffs(*this)),
      left(*this, ForceType::Left, info.Self),
      right(*this, ForceType::Right, info.Enemy),
      auto_(setup.autoCombat) {
    left.initHeros(1);
    right.initHeros(1);
    left.initServerBuff();
    right.initServerBuff();
    // Drawn whether or not cues are kept, so that a watched battle and an unwatched one go through
    // the same draws.
    usualMusic_ = isSucceedRate(UsualMusicRate);
    logSection();
    sendIn(left, true);
    sendIn(right, true);
    execInitPassiveSkill(everybody());
}

Battle::~Battle() = default;

// ---- Queries

bool Battle::isRoundTrial() const {
    return setup.trialType == ETrialType::RoundKill || setup.trialType == ETrialType::RoundLive;
}

bool Battle::mayFireLegend() const {
    return isFighting() && !isLegendFiring() && !qte.isBusy() && left.getCurTotalHp() > 0 && right.getCurTotalHp() > 0;
}

bool Battle::isLegendDarkening() const {
    auto darkens = [](const qnCombatLegend& legend) { return legend.legender && legend.legender->darkening; };
    return darkens(left.legend) || darkens(right.legend);
}

Heroes Battle::everybody() const {
    Heroes all = left.heros;
    all.insert(all.end(), right.heros.begin(), right.heros.end());
    return all;
}

// The cast turns a negative serial such as -1 into a huge number, which gives nullptr like any
// serial past the end.
qnHero* Battle::unit(int serial) const { return std::size_t(serial) < units_.size() ? units_[serial].get() : nullptr; }

// FNV-1a over whole numbers.
std::string Battle::checksum() const {
    // A line without a hero enters as -1, which keeps it apart from the hero with serial 0. The
    // text starts with the counts of lines and draws, so 40 lines and 25 draws begin with
    // "40-25-"; the last part is the hash cut to twelve digits.
    std::uint64_t hash = 0xCBF29CE484222325;
    auto add = [&hash](std::int64_t value) { hash = (hash ^ std::uint64_t(value)) * 0x100000001B3; };
    for (auto& line : log.lines())
        for (std::int64_t value : {std::int64_t(line.type), std::int64_t(line.hero ? line.hero->serial : -1),
                                   line.values[0], line.values[1]})
            add(value);
    add(draws_);
    return format("%d-%d-%d", log.lines().size(), draws_, hash % 1'000'000'000'000);
}

// ---- For units, skills and buffs

int Battle::RandomRange() {
    // Draws after the end still move the stream but aren't counted, so they leave the checksum as
    // it was.
    if (!isFinished()) ++draws_;
    return chances_.between(0, 100);
}

bool Battle::isSucceedRate(double perMille) {
    return ::isSucceedRate(perMille, [this] { return RandomRange(); });
}

void Battle::playSound(std::string_view path) {
    if (keepsCues_ && !path.empty()) show(cue::Sound{std::string(path)});
}

void Battle::createBombEffect(int side, Point place, int effectId, double delay) {
    if (effectId) show(cue::Bomb{side, place, effectId, float(delay)});
}

qnHero& Battle::addUnit(qnCombatPlayer& side, const BattleHeroDetail& detail, double factor) {
    // units_ owns the unit, and its index there is its serial, by which unit() finds it: the first
    // is 0. Leaving onField_ later changes neither.
    qnHero& hero = *units_.emplace_back(std::make_unique<qnHero>(side, detail, factor, int(units_.size())));
    onField_.push_back(&hero);
    show(cue::Join{&hero});
    hero.loadSkill();
    return hero;
}

void Battle::pauseExclude(qnHero& hero) {
    // The loop may pause `hero` too, hence the resume after it.
    for (qnHero* other : onField_)
        if (!other->isExecBigSkilling()) other->pause();
    hero.resume();
}

void Battle::resumeExclude(const qnHero& hero) {
    for (qnHero* other : onField_)
        if (other != &hero) other->resume();
}

void Battle::execInitPassiveSkill(const Heroes& heroes) {
    for (qnHero* hero : heroes) {
        for (qnCombatPlayer* side : {&left, &right})
            if (side->legend.legender) side->legend.legender->execInitPassiveSkill(*hero);
        for (qnCombatPlayer* side : {&left, &right})
            if (side->flag.flag) side->flag.flag->execInitPassiveSkill(*hero);
    }
}

void Battle::newRound() {
    logSection();
    show(cue::Round{rounds.getCurRound()});
}

void Battle::logSection() {
    bool endless = setup.trialType == ETrialType::RoundLive;
    // After a rebirth no more wave lines are added, since reborn() writes its own and reborn_
    // stays set.
    if (!reborn_) log.add(REPORT_TYPE_SECTION, endless ? right.curRoundLiveSection : right.curSection);
}

// ---- Commands

bool Battle::command(Command::Kind kind, int value) {
    // Kept only if it was obeyed, so the recording holds no refused commands.
    Command given{kind, value, now_};
    if (!obey(given)) return false;
    commands_.push_back(given);
    return true;
}

bool Battle::obey(const Command& command) {
    // Comes before the check for the end, because a finished battle can still be reborn.
    if (command.kind == Command::Reborn) return reborn();
    if (isFinished()) return false;
    // The value is looked up as a serial whatever the kind. Kinds that mean something else by it
    // ignore `hero`, and a null one makes onField false.
    qnHero* hero = unit(command.value);
    bool onField = hero && hero->onField && !hero->isDie();
    switch (command.kind) {
        case Command::BigSkill:
            return onField && hero->isLeft() && hero->curMp >= qnHero::maxMp && hero->checkAndExecBigSkill();
        case Command::Legend:
            if (isPvP() || !left.legend.isCanExec() || !mayFireLegend()) return false;
            left.legend.execBigSkill();
            return true;
        case Command::Focus:
            return onField && !hero->isLeft() && isFighting() && !isPvP() && !qte.isBusy() && focus.setTarget(*hero);
        case Command::Ball: return balls.gather(command.value);
        case Command::Auto: auto_ = command.value != 0; return true;
        case Command::LegendEnergy: left.legend.addEnergy(command.value); return true;
        case Command::FullMorale:
            if (onField) hero->addMp(qnHero::maxMp);
            return onField;
        case Command::Skip: return skipped_ = true;
        case Command::StartRounds:
            if (state_ != CombatState_Fight || rounds.isStarted()) return false;
            rounds.start();
            return true;
        case Command::TapGrade: return qte.setQteEval(EQTEEval(std::clamp(command.value, 0, int(EQTEEval::Perfect))));
        case Command::RingEnd: return qte.endRing();
        // The way out of the flight: tick() returns early in this sub-state, so the battle stands
        // still until whoever drives it sends this command.
        case Command::GuardsGone:
            if (subState_ != FightSubState_GuardsFlee) return false;
            killGuards();
            return true;
        case Command::TimeUp: return rounds.timeIsUp = true;
        default: return false;
    }
}

// ---- A tick

void Battle::tick() {
    ++now_;
    numberSpread = 0;
    advanceTimelines();
    if (subState_ == FightSubState_GuardsFlee) return;
    for (qnCombatPlayer* side : {&left, &right})
        for (std::size_t i = 0; i < side->heros.size(); ++i) {
            side->heros[i]->update();
            // Checked after each unit, because a unit's turn can find the boss dead. The units
            // after it must not act any more.
            if (subState_ == FightSubState_GuardsFlee) return;
        }
    qte.update();
    buffs->update();
    dark.update();
    updateCourse();
    balls.update();
}

// Steps may add units and missiles; those run last.
void Battle::advanceTimelines() {
    for (std::size_t i = 0; i < onField_.size(); ++i) onField_[i]->advanceTimelines();
    // A std::list keeps this iterator valid when a step adds another flight, and the new one, if
    // appended, still advances in this tick.
    for (auto flight = flights.begin(); flight != flights.end();) {
        flight->timeline.advance();
        flight = flight->timeline.isRunning() ? std::next(flight) : flights.erase(flight);
    }
    for (qnCombatPlayer* side : {&left, &right}) {
        if (side->legend.legender) side->legend.legender->timeline.advance();
        if (side->flag.flag) side->flag.flag->timeline.advance();
    }
}

bool Battle::areAllReady() const {
    // The dead count as ready; otherwise a unit that dies while running in would hold up the
    // battle for good.
    return std::ranges::all_of(onField_, [](qnHero* hero) { return hero->isReadyFight || hero->isDie(); });
}

bool Battle::isBeaten(const qnCombatPlayer& side) const { return side.isAllRealDied() && !rounds.isNeedWait(); }

// Losing a wave isn't losing the battle: a side beaten in its first wave of three goes on with the
// second.
bool Battle::isOver() const {
    return rounds.isTimeOver() || (isBeaten(left) && left.isLastSection()) ||
           (isBeaten(right) && right.isLastSection());
}

void Battle::updateCourse() {
    if (state_ == CombatState_Ready && areAllReady()) state_ = CombatState_Fight;
    if (state_ != CombatState_Fight || !rounds.isStarted()) return;

    if (isRoundTrial() && isOver()) return finish();
    // Past the round limit, the left side's next wave replaces the current one even if some of it
    // still lives. With a limit of 20, this happens in round 21.
    if (rounds.getCurRound() > rounds.getMaxRound() && !left.isLastSection() && isFighting())
        return gotoNextSection(left);
    // If both sides are beaten at once, the left changes first. The right has to wait, as
    // gotoNextSection refuses while a wave runs in.
    if (isBeaten(left) && !left.isLastSection()) gotoNextSection(left);
    else if (isBeaten(right) && !right.isLastSection()) gotoNextSection(right);
    if (isOver()) return finish();

    if (subState_ == FightSubState_Fight) rounds.update();
    else if (areAllReady()) subState_ = FightSubState_Fight;
}

// ---- Waves

void Battle::sendIn(qnCombatPlayer& side, bool first) {
    for (qnHero* hero : side.heros) hero->comeIn();
    show(cue::Wave{side.forceType, first});
    // The first waves of both sides come in together, so the sound is played for the left one
    // alone.
    if (!first || &side == &left) playSound("audio/sound/tz_move.mp3");
}

void Battle::gotoNextSection(qnCombatPlayer& side) {
    if (subState_ == FightSubState_NextSection) return;
    subState_ = FightSubState_NextSection;
    lastWaveSide_ = side.forceType;
    balls.gatherEnergyBallImmediate();
    focus.target = nullptr;
    qte.resetQteSection();
    side.gotoNextSection();
    // Has to follow side.gotoNextSection(), which changes who is on the field. The units dropped
    // here stay alive in units_, so pointers to them in the log still hold.
    std::erase_if(onField_, [](qnHero* hero) { return !hero->onField; });
    side.other().clearHeroAddedProperty();
    sendIn(side, false);
    rounds.start();
    dark.clear();
    left.resume();
    right.resume();
}

// ---- Endings

// The Hydra isn't beaten while a rune can wake her.
static bool mayComeBack(const qnHero& boss) {
    return boss.getTemplateId() == BossTemplate::Hydra &&
           std::ranges::count(boss.side.living(), BossTemplate::Rune, &qnHero::getTemplateId);
}

bool Battle::checkKillBoss() {
    int type = setup.combatType;
    // In these types a boss's death doesn't scatter its guards. Nor does it when nobody on the
    // right is left to flee; the usual check for a beaten side deals with that.
    if (isPvP() || isCombatTypeBigBoss(type) || isCombatTypeTrial(type) || isCombatTypeTrialBoss(type)) return false;
    auto boss = std::ranges::find_if(right.heros, &qnHero::hasBossState);
    if (boss == right.heros.end() || !(*boss)->isDie() || right.isAllDied() || isFinished()) return false;
    if (mayComeBack(**boss)) return false;
    letGuardsFlee();
    return true;
}

void Battle::letGuardsFlee() {
    subState_ = FightSubState_GuardsFlee;
    show(cue::GuardsFlee{});
    flights.clear();
    dark.clear();
    for (qnHero* hero : everybody()) {
        hero->standAtHome();
        hero->resume();
        if (hero->isDie()) {
            hero->dieNow();
        } else if (hero->isLeft()) {
            hero->setAnimation(ANIMATION_SEQUENCE_WIN, true);
        } else {
            hero->showEffect(FleeEffect);
            hero->setAnimation(ANIMATION_SEQUENCE_RUNCRY, true);
            hero->look.turned = true;
            // The run starts from home, where the unit was just put: from x = 300 it leads to 800
            // within two seconds.
            hero->run(std::move(TimedSteps().moveTo(hero->position() + Point{FleeDistance, 0}, FleeTime)));
        }
    }
}

void Battle::killGuards() {
    for (qnHero* guard : right.living()) {
        // Buffs go first, so that none is left on the guard when it loses its full health.
        buffs->removeHeroAllBuff(*guard);
        guard->addHp(nullptr, -guard->maxHp);
    }
    if (right.isLastSection()) return finish();
    subState_ = FightSubState_Fight;
    gotoNextSection(right);
}

void Battle::finish() {
    state_ = CombatState_Finish;
    // Set back because reborn() demands this sub-state, and the battle may have ended while guards
    // fled or a wave ran in.
    subState_ = FightSubState_Fight;
    // Gathered before the result is worked out, so that no ball is still pending when the battle
    // is judged.
    balls.gatherEnergyBallImmediate();
    result_ = getBattleResult(*this);
    bool won = result_.Result >= EBattleResult::Win1;
    log.add(won ? REPORT_TYPE_WINLEFT : REPORT_TYPE_WINRIGHT, result_.Result);
    log.closed = true;
    qte.resetQteSection();
    for (qnHero* hero : (won ? left : right).living()) hero->setCurrState(HeroState_Win);
    show(cue::Finished{result_.Result});
}

bool Battle::reborn() {
    // Refused before the first round and while a wave runs in or guards flee. Otherwise the log is
    // reopened before the new wave line goes in, and the old result_ stays until finish() replaces
    // it.
    if (!rounds.isStarted() || subState_ != FightSubState_Fight) return false;
    state_ = CombatState_Fight;
    log.closed = false;
    log.add(REPORT_TYPE_SECTION, RebornSection);
    reborn_ = true;
    qte.resetQteSection();
    dark.clear();
    for (qnHero* hero : everybody()) {
        hero->standAtHome();
        hero->resume();
        // Units that were celebrating have to fight again; other states are left alone here, and
        // left.reborn() follows for the player's side.
        if (hero->state() == HeroState_Win) hero->setCurrState(HeroState_Fight);
    }
    left.reborn();
    rounds.reborn();
    return true;
}
