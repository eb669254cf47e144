// What the battle window displays: round, wave and time, the two players, cards, legend and boss.
#include "engine/scene/layout/layout.h"
#include "game/battle/field/gauges.h"
#include "game/battle/field/seen_at.h"
#include "game/battle/line_up/player_head.h"
#include "game/battle/screen/combat_wnd.h"
#include "game/battle/system/driver.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/text/percent.h"

constexpr int MostFatigue = 10, DefencePerFatigue = 10;  // layers, and percent
constexpr int BossSections = 2;
// Compared with each hero's own health, not with the team's total.
constexpr int Danger = 30;  // percent of health

// Prepares the displays for a new battle. It needs field_, so loadField() has to run first, and it
// shows parts that hideUI() hides again until the battle is revealed.
void qnCombatWnd::refreshDisplays() {
    // The balls are children of the battlefield and go with it; these are only pointers to them.
    energyBallList.clear();
    lastWarningVisible = false;
    part("warning").stopActions();
    show("warning", false);
    show("fatigueGlint", false);
    refreshHeroUIList();
    refreshLegend();
    // Sets bossHero, which the box display further down reads.
    refreshBossHud();
    newRound();

    int type = g_CombatSystem->getCombatType();
    if (!isCombatTypeBigBoss(type)) return;
    // A mode without an entry gets an empty function here, and then an empty list: no boxes, and a
    // bar that runs towards BeyondAll.
    const auto& thresholds = g_bossHurtList[type];
    layerBox.refresh(thresholds ? thresholds() : HurtThresholds{}, bossHero ? &bossHero->heroRecord : nullptr,
                     field_->touchable.add(),
                     seenAt(bossHero ? bossHero->fixPosition : getFormationCenterPos(ForceType::Right)));
}

void qnCombatWnd::updateDisplays() {
    for (qnCombatHeroUI* card : heroUIList) card->update();
    updateEnergyBalls();
    updateLegendEnergy();
    updateWarning();
    updateBossHp();
    updateFocus();
    timedTap_->update();
    banner_.update(battle());
    text("countdown", SprintfMMSS(std::round(g_CombatSystem->driver().getCountdown())));
    if (isCombatTypeBigBoss(g_CombatSystem->getCombatType()) && !battle().isFinished())
        layerBox.update(battle().left.getBigBossHitHpStat());
}

void qnCombatWnd::newRound() {
    updateRound();
    const qnCombatPlayer& enemy = battle().right;
    say("wave", 10088, enemy.curSection, enemy.maxSection);  // "Wave %d/%d"
    show("waves", enemy.maxSection > 1 && !battle().isRoundTrial());
    refreshRecord();
    // Auto battle leaves the legend to the player, who may not know.
    bool ready = lastEnergyPercent >= qnCombatLegend::FullEnergy;
    // legendWaits keeps the answer from the last round, so the hint plays in the first round that
    // finds the energy full and not in each one after it. It can play again once a round has begun
    // without full energy.
    if (std::exchange(legendWaits, ready) && ready && !battle().isPvP()) root().run(playTimeline("legendWaits"));
}

void qnCombatWnd::updateRound() {
    const qnCombatRound& rounds = battle().rounds;
    int round = battle().isRoundTrial() ? rounds.getAccumRound() : rounds.getCurRound();
    // The outer max wins, so the display reads at least 1 even before the first round has begun.
    round = std::max(1, std::min(round, rounds.getMaxRound()));
    text("round", "%d/%d", round, rounds.getMaxRound());
    // The first fatigue round gives 1 layer and the third gives 3, shown as 30 percent less
    // defence; 10 layers, or 100 percent, is the most. Earlier rounds give zero or less, which
    // hides the whole part.
    int layers = std::min(round - qnCombatRound::FatigueRound + 1, MostFatigue);
    show("tired", layers > 0);
    text("fatigueLayers", "X%d", layers);
    text("fatigue", "def-" + percent(layers * DefencePerFatigue));
}

void qnCombatWnd::refreshRecord() {
    const RoleBaseInfo& enemy = battle().right.getCurPlayerBaseInfo();
    // One filled field is enough to count as a player; an entirely blank opponent gets no record.
    bool somebody = !enemy.RoleName.empty() || enemy.Level || enemy.HeadId || enemy.FV;
    show("record", battle().isPvP() && somebody);
    if (!part("record").visible) return;
    state("rightPlayer", "enemy");
    for (const qnCombatPlayer* side : {&battle().left, &battle().right}) {
        Panel place = panel(side == &battle().left ? "leftPlayer" : "rightPlayer");
        showPlayer(place, side->getCurPlayerBaseInfo());
        place.text("power", side->getCurPlayerBaseInfo().FV);
        place.part("level").parent()->visible = g_CombatSystem->getCombatType() != COMBAT_TYPE_BLOODY;
    }
}

void qnCombatWnd::refreshHeroUIList() {
    Heroes heroes = battle().left.getHeroListSkipHelper();
    std::size_t count = std::min(heroes.size(), heroUIList.size());
    for (std::size_t i = 0; i < heroUIList.size(); ++i) {
        heroUIList[i]->refresh(i < count ? heroes[i] : nullptr);
        // Centres the cards in use around zero, with the first hero rightmost: three cards stand
        // at one width, zero and minus one width. Cards beyond the count are given no hero.
        heroUIList[i]->position.x = qnCombatHeroUI::Width * ((float(count) - 1) / 2 - float(i));
    }
}

// Null for a hero without a card, such as an enemy, as the cards hold only the left side's heroes.
// Callers have to check.
qnCombatHeroUI* qnCombatWnd::cardOf(const qnHero* hero) const {
    auto found = std::ranges::find(heroUIList, hero, &qnCombatHeroUI::hero);
    return found == heroUIList.end() ? nullptr : *found;
}

void qnCombatWnd::refreshLegend() {
    const FormationRow* legend = qnFormationCsvTable.getRecord(battle().left.legend.getId());
    const FormationSkillRow* skill = legend ? qnFormationSkillCsvTable.getRecord(legend->actSkill) : nullptr;
    picture("legendIcon", skill ? std::string_view(skill->icon) : "image/tz_icon/invalid/invald.png");
    text("legendName", legend ? std::string(legend->name) : "");
    auto& glow = part<qnUIAnimation>("legendGlow");
    if (legend) glow.refreshBone(legend->battlePath);
    glow.setAnimation("hide");
    // Starting from zero makes a legend that enters the battle with full energy count as newly
    // full, so its glow still plays.
    lastEnergyPercent = 0;
    legendWaits = false;
    part<ProgressRing>("legendEnergy").setValue(0, 0);
}

void qnCombatWnd::updateLegendEnergy() {
    if (!combatStarted) return;
    auto& glow = part<qnUIAnimation>("legendGlow");
    int energy = battle().left.legend.getEnergyPercent();
    bool full = energy >= qnCombatLegend::FullEnergy;
    // Old and new value are compared so that the glow's entry and exit play only in the frame
    // where the energy becomes full or stops being full.
    bool wasFull = std::exchange(lastEnergyPercent, energy) >= qnCombatLegend::FullEnergy;
    if (full && !wasFull) glow.playAnimationOnce("enter", "loop");
    if (wasFull && !full) glow.playAnimationOnce("exit", "hide");
    slideTo(part<ProgressRing>("legendEnergy"), energy);
}

void qnCombatWnd::updateEnergyBalls() {
    // Only adds balls not yet known; on(cue::BallGathered) takes them out. A ball still listed by
    // the battle after that would be added again.
    for (const EnergyBalls::Ball& ball : battle().balls.list())
        if (!energyBallList.contains(ball.id))
            energyBallList[ball.id] = &field_->touchable.add<qnCombatEnergyBall>(ball.id, seenAt(ball.place));
}

void qnCombatWnd::refreshBossHud() {
    bossHero = battle().right.getBossHero();
    // Called both before and after the reveal, so combatStarted keeps the bar hidden until then.
    // Big bosses have the damage box instead.
    show("boss", bossHero && combatStarted && !isCombatTypeBigBoss(g_CombatSystem->getCombatType()));
    if (bossHero) text("bossName", bossHero->heroRecord.name);
    updateBossHp();
}

void qnCombatWnd::updateBossHp() {
    if (!bossHero) return;
    // The bar runs through once per section. At 75 percent health there are 1.5 sections left:
    // section 2, half full, marked ×2. At 40 percent it is section 1, 80 percent full, without a
    // mark. At zero the section stays 1 and the bar is empty.
    double sections = std::max(bossHero->curHp, 0.) / bossHero->maxHp * BossSections;
    int section = std::max(1, int(std::ceil(sections)));
    part<SectionBar>("bossHp").show(section, (sections - (section - 1)) * 100, section > 1);
    text("bossSections", section > 1 ? format("×%d", section) : "");
    slideTo(part<ProgressBar>("bossMp"), bossHero->getMpPercent());
}

void qnCombatWnd::updateWarning() {
    auto holdsOut = [](const qnHero* hero) { return hero->getHpPercent() >= Danger; };
    // One hero at 30 percent or more is enough to prevent the warning. An empty list of heroes
    // counts as danger too.
    bool danger = battle().state() == CombatState_Fight && std::ranges::none_of(battle().left.heros, holdsOut);
    // Goes on only when the state changes; otherwise the animation would start afresh in each
    // frame.
    if (danger == std::exchange(lastWarningVisible, danger)) return;
    Node& warning = part("warning");
    // A hidden warning starts from transparent, while one still fading out continues from the
    // opacity it has.
    if (!std::exchange(warning.visible, true)) warning.opacity = 0;
    Act pulse = forever(sequence(fadeTo(1.5f, 1), fadeTo(1.5f, 0.5f)));
    warning.run(danger ? std::move(pulse) : sequence(fadeTo(1, 1), fadeTo(1.5f, 0), ::show(false)), "pulse");
}

void qnCombatWnd::updateFocus() {
    int rounds = battle().focus.getCountdown();
    part("focusIcon").grey = rounds > 0;
    show("focusWait", rounds > 0);
    if (rounds > 0) picture("focusWait", format("image/tz_combat/focus/focus_%d.png", rounds));
}
