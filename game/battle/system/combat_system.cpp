/*
 * Takes a battle from the server's answer to the delivery of its result. A start ends whatever is
 * still running, checks the record's signature, and builds a battle with a driver that advances it
 * each frame. Once the battle is over, its result is signed and handed to a delivery, which then
 * takes the driver's place as the thing being waited for. Leaving a battle only marks it as
 * finished, so that windows can still read it until the next start replaces it. Auto combat and
 * speed are saved per account and read back at each start.
 */
#include "game/battle/system/combat_system.h"

#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "engine/base/settings.h"
#include "engine/phone/device.h"
#include "game/battle/system/driver.h"
#include "game/battle/system/last_chance.h"
#include "game/battle/system/reporter.h"
#include "game/battle/system/result_routes.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/foundation/tamper.h"
#include "game/common/tables/common_tables.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/entry/login/login.h"

constexpr double ShortestTimeLimit = 60;
constexpr double ResultWindowDelay = 2;
// An index, not a factor: the highest speed a player can choose, and the one that has to be
// unlocked.
constexpr int ThirdSpeed = 3;

// Checks the slot first, as the question may come while there is no combat system.
static const AtStart answers([] { g_isFighting = [] { return g_CombatSystem && g_CombatSystem->isFighting(); }; });

// A static inside the function is created on first use, so modes can add themselves from their own
// static initialisers, whichever file is initialised first.
std::map<int, std::function<std::vector<CarriedHero>()>>& carriedHeroes() {
    static std::map<int, std::function<std::vector<CarriedHero>()>> modes;
    return modes;
}

static int numberAt(const std::string& key) { return wholeNumber(qnGameCore::getConfigValue(key)); }
static std::string autoKey() { return g_Login->account + "_autocombat"; }
static std::string speedKey() { return g_Login->account + "_combatspeed"; }

static double timeLimitOf(const BattleInfo& info) {
    double left = secondsUntil(info.EndTm);
    // With 59 seconds left the battle gets the default limit, with 90 it gets 90. An end time that
    // has already passed also leads to the default.
    return left < ShortestTimeLimit ? BattleDriver::DefaultTimeLimit : left;
}

// A record without any signature passes here, but the server refuses its result.
static bool isForged(const BattleInfo& info) { return !info.Sign.empty() && info.Sign != fightReqAckSign(info); }

// Whether the numbers were changed from outside the game. Tables take longer, so they are only checked at the end.
static bool reportTampering(const Battle& battle) {
    bool heroes = std::ranges::all_of(battle.everybody(), &qnHero::isIntact) &&
                  (!battle.isFinished() || qnHeroSkillTable.base().intact());
    bool legend = battle.left.legend.isIntact() && (!battle.isFinished() || qnFormationSkillCsvTable.base().intact());
    if (heroes && legend) return false;
    // If both halves fail, only HeroValue is reported.
    g_Self::reportZuobi(heroes ? EZuobiType::LegendValue : EZuobiType::HeroValue, battle.info.UUID);
    return true;
}

// Defined here because the header only declares Battle, BattleDriver and ResultDelivery, and a
// unique_ptr needs the full type to delete them.
qnCombatSystem::qnCombatSystem() = default;

qnCombatSystem::~qnCombatSystem() {
    // After finish() the scale is already back at 1, so this is for a system destroyed in
    // mid-battle. The state machine may be gone by then.
    if (isFighting() && g_GameStateMachine) g_GameStateMachine->setTimeScale(1);
}

// ---- Start and end

BattleSetup qnCombatSystem::makeSetup() const {
    // Reads start_, so begin() must have stored it first. Carried heroes are asked for anew at
    // each start, replays included.
    auto carried = carriedHeroes().find(start_.combatType);
    return {.combatType = start_.combatType,
            .trialType = start_.trialType,
            .playerId = g_Self::getPlayerId(),
            .playerLevel = g_Self::getLevel(),
            .autoCombat = isPvPCombatType() || numberAt(autoKey()) == 1,
            .desktop = getTargetPlatform() == "win32",
            .carried = carried == carriedHeroes().end() ? std::vector<CarriedHero>{} : carried->second()};
}

// Takes its argument by value because replayBattle() passes start_ itself, which is overwritten
// below. A forged record still ends the running battle, but leaves start_ and the last battle's
// data as they were.
void qnCombatSystem::begin(Start start) {
    finish();
    if (isForged(start.info)) return g_Self::reportZuobi(EZuobiType::FightSign, start.info.UUID);
    start_ = std::move(start);
    uuid_ = start_.info.UUID;
    combatData = {};
    delivery_.reset();
    battle_ = std::make_unique<Battle>(start_.info, makeSetup(), Battle::Cues::Kept);
    driver_ = std::make_unique<BattleDriver>(*battle_, timeLimitOf(start_.info));
    driver_->speedIndex = get1x2xSpeed();
    isFinish = false;
    battleTime_ = 0;
    // finish() does nothing for a battle that was already left, so a pause requested since then
    // would hold up the new one.
    pausers_.clear();
    followSpeed();
    showCombat();
}

void qnCombatSystem::finish() {
    // A second call stops here, so the event goes out once per battle. isFinish has to be set
    // before followSpeed(), which would otherwise keep the battle's speed.
    if (!isFighting()) return;
    isFinish = true;
    pausers_.clear();
    followSpeed();
    Event_Combat_Finish.send();
}

void qnCombatSystem::update(float dt) {
    if (!isFighting() || isPaused()) return;
    driver_->update(dt);
    battleTime_ += driver_->lastFrameTime();
    followSpeed();
    // From here on only the delivery runs, so onBattleEnd() isn't reached again unless reborn()
    // drops the delivery.
    if (delivery_) return delivery_->update(dt);
    if (reportTampering(*battle_)) return finish();
    // While a last chance is on offer, the finished battle waits here without a result, and the
    // question is asked again next frame.
    if (battle_->isFinished() && !offersLastChance(getCombatType())) onBattleEnd();
}

// Everything on the stage moves as fast as the battle does.
void qnCombatSystem::followSpeed() {
    float scale = isFighting() ? driver_->timeScale() : 1;
    // Stores the new scale and compares it with the old one, so the state machine is only called
    // on a change: going from 1 to 2 calls it once, and further frames at 2 don't.
    if (std::exchange(timeScale_, scale) != scale) g_GameStateMachine->setTimeScale(scale);
}

std::vector<Cue> qnCombatSystem::takeCues() { return battle_ ? battle_->takeCues() : std::vector<Cue>{}; }

bool qnCombatSystem::command(Command::Kind kind, int value) { return isFighting() && battle_->command(kind, value); }

bool qnCombatSystem::tapRing() { return isFighting() && !isPaused() && driver_->tapRing(); }

bool qnCombatSystem::isSkiped() const { return battle_ && battle_->isSkiped(); }

void qnCombatSystem::reborn() {
    // Without a delivery, update() watches the battle again, and its next end makes a new result.
    if (isFighting() && driver_->reborn()) delivery_.reset();
}

// ---- The result

void qnCombatSystem::onBattleEnd() {
    BattleResult result = battle_->result();
    // Set before signing, from uuid_ and not from the record, as setUUID() may have changed it
    // since the start.
    result.UUID = uuid_;
    result = signedResult(std::move(result), start_.info);
    g_CombatReporter->keep(battle_->log.codes());
    delivery_ = std::make_unique<ResultDelivery>(getCombatType(), result, isSkiped() ? 0 : ResultWindowDelay);
    talkOver();
}

void qnCombatSystem::talkOver() {
    // Also called from outside to send the result again, which starts the music again too.
    if (!isFighting() || !delivery_) return;
    delivery_->start();
    bool won = battle_->result().Result >= EBattleResult::Win1;
    g_Audio->playMusic(won ? AudioDefine::BGM_FIGHT_CHEER_WIN : AudioDefine::BGM_FIGHT_CHEER_LOSE);
}

void qnCombatSystem::setBalanceAwards(std::optional<ResultInfo> info, int result, AwardList awards) {
    combatData = {result, std::move(awards), std::move(info)};
}

void qnCombatSystem::setBalanceAwards(const BattleBalance& ack) {
    // Without a finished battle the answer is compared with itself, so there is no warning. In
    // either case the server's result is the one stored.
    const int fought = battle_ && battle_->isFinished() ? battle_->result().Result : ack.ResultInfo.Result;
    if (ack.ResultInfo.Result != fought)
        warning("the battle ended with the result %d, but the server answers ResultInfo.Result %d", fought,
                ack.ResultInfo.Result);
    setBalanceAwards(ack.ResultInfo, ack.ResultInfo.Result, ack.AwardList.value_or(AwardList{}));
}

// ---- The player's options and settings

bool qnCombatSystem::canPause() const {
    int type = getCombatType();
    // Of the battles between players, only those with a friend can be paused.
    return battle_ && !battle_->isFinished() && !Windows::isGuiding() && !isCombatTypeBigBoss(type) &&
           (!isCombatTypePvP(type) || type == COMBAT_TYPE_FRIEND);
}

bool qnCombatSystem::canReplay() const {
    constexpr std::array OnlyOnce = {COMBAT_TYPE_LOCALTEST, COMBAT_TYPE_MIRAGE, COMBAT_TYPE_WORLDRES,
                                     COMBAT_TYPE_WORLDHORSE, COMBAT_TYPE_HOMELANDWILD};
    return !std::ranges::count(OnlyOnce, getCombatType());
}

bool qnCombatSystem::isAutoCombat() const { return battle_ && battle_->isAutoCombat(); }

void qnCombatSystem::setAutoCombat(bool on) {
    if (on != isAutoCombat()) command(Command::Auto, on);
}

void qnCombatSystem::saveAutoConfig() { qnGameCore::setConfigValue(autoKey(), isAutoCombat() ? 1 : 0); }

bool qnCombatSystem::isThirdSpeedOpen() const {
    const FastBattle& limits = gameCommonTable->muilt5;
    return g_Self::getLevel() >= limits.lvLimit || g_Self::getVipLevel() >= limits.vipLimit;
}

int qnCombatSystem::get1x2xSpeed() const {
    int index = numberAt(speedKey());
    // Any other saved value falls back to 1. So does a saved 3 while the third speed is locked: it
    // doesn't become 2.
    return index == 2 || (index == ThirdSpeed && isThirdSpeedOpen()) ? index : 1;
}

void qnCombatSystem::setSpeed(int index) {
    // 0 becomes 1 and 7 becomes 3. The choice is saved even without a battle, and a running one
    // follows at once.
    index = std::clamp(index, 1, ThirdSpeed);
    qnGameCore::setConfigValue(speedKey(), index);
    if (!isFighting()) return;
    driver_->speedIndex = index;
    followSpeed();
}

// Asking uses the notice up, so ask only when it will be shown.
bool qnCombatSystem::takeFatigueNotice() {
    std::string key = format("%d_pibei", g_Self::getPlayerId());
    if (numberAt(key) == 1) return false;
    qnGameCore::setConfigValue(key, 1);
    return true;
}
