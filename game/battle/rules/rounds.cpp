/*
 * Drives a battle turn by turn. In each update it waits for whatever is still going on, or else
 * starts one thing: a legend, a big skill, the next round or the next turn from the table. The
 * table holds the dead as well and is kept from round to round until a rebuild is asked for.
 * start() begins the count anew for a wave, while accumRound_ runs on through all of them.
 */
#include "game/battle/rules/rounds.h"

#include "engine/base/log.h"
#include "game/battle/rules/battle.h"

constexpr int LongestTurn = 20 * TicksPerRealSecond;
constexpr int RebornRounds = 10;
constexpr int HydraSlot = 5;
constexpr double RuneStartMp = 10;
constexpr double RightFlagDelay = frames(10);

// Pair by pair along the two lists; speed decides only within a pair.
void qnCombatRound::generateSeqTable() {
    const Heroes &left = battle_.left.heros, &right = battle_.right.heros;
    table_.clear();
    for (std::size_t i = 0; i < SlotCount; ++i) {
        qnHero* first = i < left.size() ? left[i] : nullptr;
        qnHero* second = i < right.size() ? right[i] : nullptr;
        // With speeds 10 and 50 on the left and 20 and 5 on the right, the order is 20, 10, 50, 5:
        // the fastest unit acts third. On a tie the left goes first.
        if (first && second && second->attr(EAttrType::Speed) > first->attr(EAttrType::Speed)) std::swap(first, second);
        table_.insert(table_.end(), {first, second});
    }
    std::erase(table_, nullptr);
    needRefreshSeqTable = false;
}

void qnCombatRound::start() {
    started_ = true;
    curRound_ = turnTicks_ = 0;
    dealt_ = 0;
    attacker_ = nullptr;
    generateSeqTable();
    nextRound();
    Heroes everybody = battle_.everybody();
    // Takes off what the previous wave's late rounds left behind. The new wave's first round adds
    // none.
    for (qnHero* hero : everybody) battle_.buffs->removeHeroBuffById(*hero, BuffId::Fatigue);
    for (qnHero* hero : everybody) {
        if (!hero->has(BuffId::RunesMorale)) continue;
        hero->showRune(BuffId::RunesMorale);
        hero->addMp(RuneStartMp);
    }
}

void qnCombatRound::reborn() {
    maxRound_ = RebornRounds;
    // Must be cleared, or isTimeOver would stay true whatever the new round limit.
    timeIsUp = false;
    start();
}

void qnCombatRound::nextRound() {
    qnCombatPlayer &left = battle_.left, &right = battle_.right;
    // A beaten side stops the count here, so round effects don't run while the battle or the wave
    // is ending.
    if (left.isAllDied() || right.isAllDied()) return;
    ++accumRound_;
    ++curRound_;
    dealt_ = 0;
    attacker_ = nullptr;

    left.legend.newRound(curRound_);
    right.legend.newRound(curRound_);
    battle_.focus.newRound();
    battle_.newRound();
    if (left.flag.flag) left.flag.flag->newRound(curRound_, 0);
    if (right.flag.flag) right.flag.flag->newRound(curRound_, RightFlagDelay);
    // A revived snake still has its place in the table, so it gets a turn in this very round.
    reviveSnake();
    if (needRefreshSeqTable) generateSeqTable();
    battle_.log.add(REPORT_TYPE_ROUND, curRound_);
    for (qnHero* hero : battle_.everybody()) {
        if (curRound_ >= FatigueRound) battle_.buffs->createCommonBuff(nullptr, *hero, BuffId::Fatigue);
        hero->clearRoundFlag();
    }
}

// Revives one per round while the hydra lives.
void qnCombatRound::reviveSnake() {
    const qnHero* hydra = battle_.right.getLiveHeroByFormationIndex(HydraSlot);
    if (!hydra || hydra->getTemplateId() != BossTemplate::Hydra) return;
    for (qnHero* snake : battle_.right.heros) {
        if (snake->getTemplateId() != BossTemplate::Snake || !snake->isDie()) continue;
        snake->addHp(nullptr, snake->maxHp, {.bubbles = 0});
        return;
    }
}

bool qnCombatRound::isHeldUp() const {
    // Kept apart from the attacker's own turn, so that watchTurn can tell a stuck turn from one
    // that is rightly waiting.
    if (battle_.qte.ring().shown || battle_.isLegendFiring() || battle_.isFlagActing()) return true;
    return std::ranges::any_of(battle_.left.heros, &qnHero::isExecBigSkilling) ||
           std::ranges::any_of(battle_.right.heros, &qnHero::isExecBigSkilling);
}

bool qnCombatRound::isNeedWait() const { return (attacker_ && attacker_->isInTurn()) || isHeldUp(); }

bool qnCombatRound::curRoundIsOver() const {
    // An open ring or an unfinished turn keeps the round going, even when the table is used up.
    if (battle_.qte.ring().shown || (attacker_ && !attacker_->roundEnded)) return false;
    return dealt_ >= table_.size() || battle_.left.isAllRealDied() || battle_.right.isAllRealDied();
}

// The next wave comes as soon as the fallen lie still, and has its own rounds.
static bool isWaveComing(const qnCombatPlayer& side) { return side.isAllDied() && !side.isLastSection(); }

bool qnCombatRound::isTimeOver() const {
    if (timeIsUp) return true;
    if (battle_.isRoundTrial()) {
        // This trial counts rounds over all waves. With a limit of 10, round 9 is never over time
        // and round 11 always is; round 10 is once it has been played out or the right side has
        // finished dying.
        if (accumRound_ != maxRound_) return accumRound_ > maxRound_;
        return battle_.right.isAllRealDied() || curRoundIsOver();
    }
    // The limit doesn't count while both sides still have waves to come.
    if (curRound_ < maxRound_ || !(battle_.left.isLastSection() || battle_.right.isLastSection())) return false;
    if (isWaveComing(battle_.left) || isWaveComing(battle_.right)) return false;
    return curRound_ > maxRound_ || curRoundIsOver();
}

void qnCombatRound::update() {
    if (++turnTicks_ > LongestTurn) watchTurn();
    if (isNeedWait()) return;
    // Each of these returns ends the tick, so two actions never start together. Legends go before
    // big skills, and those before ordinary turns.
    if (battle_.left.legend.checkAutoExecBigSkill() || battle_.right.legend.checkAutoExecBigSkill()) return;
    if (fireBigSkill()) return;
    // Lets the count run one past the limit and no further: with 10 rounds, round 11 may begin but
    // not round 12.
    if (curRoundIsOver() && curRound_ <= maxRound_) return nextRound();
    turnTicks_ = 0;
    attacker_ = nextAttacker();
    if (attacker_) attacker_->setCurrSubState(HeroSubState_ActionBegin);
}

void qnCombatRound::watchTurn() {
    // Big skills, legends, flags and tap chains may take long, so only a plain turn is cut off.
    if (!attacker_ || !attacker_->isInTurn() || isHeldUp() || battle_.qte.isQteRedoing(*attacker_)) return;
    echo(format("battle: the turn of hero %s has not ended in time", attacker_->getHeroId()));
    ++battle_.timeouts;
    turnTicks_ = 0;
    attacker_->setCurrSubState(HeroSubState_AllEnd);
}

// Fires the big skill of the unit whose morale has been full the longest.
bool qnCombatRound::fireBigSkill() {
    qnHero* chosen = nullptr;
    for (const qnCombatPlayer* side : {&battle_.left, &battle_.right}) {
        // Without auto combat, the player fires the left side's big skills.
        if (side == &battle_.left && !battle_.isAutoCombat()) continue;
        for (qnHero* hero : side->heros) {
            if (hero->curMp < qnHero::maxMp || !hero->isCanExecBigSkill()) continue;
            // On a tie the unit found first stays chosen, and the left side is searched first.
            if (!chosen || hero->lastMpFullAccumTime > chosen->lastMpFullAccumTime) chosen = hero;
        }
    }
    if (!chosen || !chosen->checkAndExecBigSkill()) return false;
    // A big skill takes no turn from the table: dealt_ stays as it is, and the order goes on where
    // it stopped.
    attacker_ = nullptr;
    return true;
}

qnHero* qnCombatRound::nextAttacker() {
    qnHero* last = dealt_ > 0 && dealt_ <= table_.size() ? table_[dealt_ - 1] : nullptr;
    if (last && !last->isDie() && last->has(BuffId::ActsAgain)) {
        // Removed before the turn, so one buff gives one extra turn. dealt_ doesn't move, and
        // nobody behind loses a place.
        battle_.buffs->removeHeroBuffById(*last, BuffId::ActsAgain);
        return last;
    }
    // Dead units are passed over for good this round; one that is revived later waits for the
    // next.
    while (dealt_ < table_.size())
        if (qnHero* hero = table_[dealt_++]; !hero->isDie()) return hero;
    return nullptr;
}
