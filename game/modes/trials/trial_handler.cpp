/*
 * Keeps the player's state in the four trials, answers whether one can be played, and handles
 * their messages. Acks with a new TrialInfo replace the stored one through updateTrialInfo, whose
 * event redraws the windows. A fight goes from a preview, which fills EnemyTeam, to the start
 * request of the battle mode and on to the result route. After the battle another preview brings
 * the player back to the detail window.
 */
#include "game/modes/trials/trial_handler.h"

#include "game/battle/line_up/battle_modes.h"
#include "game/battle/rules/battle.h"
#include "game/battle/system/result_routes.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"

static auto& trials = g_Self::kTrialHandler;

void qnTrialHandler::openTrial(int enter) const {
    // With data at hand the window opens at once. Otherwise `enter` travels in the request, and
    // the ack opens the same window with it.
    if (g_GameData::TrialInfo) showTrialWnd(enter);
    else send(GS_Trial_Data_Req{.open = true, .enter = enter});
}

void qnTrialHandler::updateTrialInfo(std::optional<TrialInfo> info) const {
    // A missing info leaves the stored one untouched and sends no event.
    if (!info) return warning("invalid trialInfo");
    g_GameData::TrialInfo.edit() = std::move(*info);
    Event_Update_TrialInfo.send();
}

// The reference points into the stored list, which updateTrialInfo() replaces, so use it at once
// and don't keep it across an ack.
const TrialEntry& qnTrialHandler::getTrial(int trialType) const {
    static const TrialEntry missing;
    auto& list = g_GameData::TrialInfo->TrialList;
    auto trial = std::ranges::find(list, trialType, &TrialEntry::TrialType);
    return trial == list.end() ? missing : *trial;
}

bool qnTrialHandler::isTrialOpen(int trialType) const {
    const TrialEntry& trial = getTrial(trialType);
    // The period includes its first second and excludes its last bound. The lock is part of the
    // answer, so a trial in its period still counts as closed until its function is unlocked.
    return trial.StartTm <= serverSecond() && serverSecond() < trial.EndTm && !isLockNoTip(trialFunction(trialType));
}

std::string qnTrialHandler::getLeftTime(int trialType) const {
    const TrialEntry& trial = getTrial(trialType);
    // An empty text means there is nothing to wait for: the trial is missing or already open.
    // onTrials() turns a locked trial away before it asks here.
    if (!trial.TrialType || isTrialOpen(trialType)) return "";
    if (serverSecond() < trial.StartTm)
        return getStringTable(10823, TimeMainBtn(double(trial.StartTm - serverSecond())));  // "Starts in %s"
    // Past the end there is no start to count down to, so new data is requested, and the text
    // stays empty for now.
    send(GS_Trial_Data_Req{});
    return "";
}

bool qnTrialHandler::hasRedPoint() const {
    return std::ranges::any_of(g_GameData::TrialInfo->TrialList,
                               [this](auto& trial) { return hasChallengeNotify(trial.TrialType); });
}
RED_POINT(Trial) { return trials->hasRedPoint(); }

LINK(trial) {
    static const std::map<std::string, int> kinds{{"roundKill", ETrialType::RoundKill},
                                                  {"roundLive", ETrialType::RoundLive},
                                                  {"imageFight", ETrialType::ImageFight},
                                                  {"goldFarming", ETrialType::GoldFarming}};
    // An unknown page gives 0, which opens the gates without entering one.
    trials->openTrial(kinds.contains(page) ? kinds.at(page) : 0);
}

// ---- Messages

static constexpr auto progress = [](auto& ack) { trials->updateTrialInfo(std::move(ack.TrialInfo)); };

ON_ACK(GS_Trial_Data, progress, [](auto&, auto& req) {
    // Requests that merely refresh the data leave open unset, so their acks don't raise a window.
    if (req.open) showTrialWnd(req.enter);
})
ON_ACK(GS_Trial_FightPreview, PUT(EnemyTeam), [](auto& ack, auto& req) {
    // A renewed enemy is announced by event, so the windows redraw in place; a plain preview opens
    // the detail window instead.
    if (req.renews) Event_Update_EnemyTeam.send();
    else showTrialDetailWnd(ack.TrialType);
})
ON_ACK(GS_Trial_FightStart, [](auto& ack) { enterBattle(ack, trialCombatType(ack.TrialType)); })
ON_ACK(GS_Trial_FightResult, progress, changeQuietly, balance, Event_Trial_FightResult_Ack)
ON_ACK(GS_Trial_BuyCombat, progress, change)
ON_ACK(GS_Trial_SaoDang, progress, change)

// ---- Around the battle

static const ResultRoute route({COMBAT_TYPE_TRIAL1, COMBAT_TYPE_TRIAL2, COMBAT_TYPE_TRIAL3, COMBAT_TYPE_TRIAL4},
                               Event_Trial_FightResult_Ack, showBalance,
                               [](const GS_Trial_FightStart_Ack& start, const BattleResult& result) {
                                   return GS_Trial_FightResult_Req{start.TrialType, start.Level, result};
                               });

// Of the four combat types, the third alone asks for its enemy again. The true marks the request
// as a renewal, so its ack sends the event and opens no window.
static void renewMirrorImage(const Fight& fight) {
    if (fight.combatType == COMBAT_TYPE_TRIAL3) send(GS_Trial_FightPreview_Req{int(fight.param1), true}, Quiet{});
}
// Serves both going on and closing the result. The trial is read from the battle, so one must
// still be held by the combat system. Without the renewal mark, the ack opens the detail window.
static void previewNextLevel() { send(GS_Trial_FightPreview_Req{g_CombatSystem->battle().setup.trialType}); }

BATTLE_MODE(trials, {COMBAT_TYPE_TRIAL1, COMBAT_TYPE_TRIAL2, COMBAT_TYPE_TRIAL3, COMBAT_TYPE_TRIAL4},
            {.fight = [](const Fight& fight) { send(GS_Trial_FightStart_Req{int(fight.param1)}); },
             .renewEnemy = renewMirrorImage,
             .next = previewNextLevel,
             .closed = previewNextLevel})
