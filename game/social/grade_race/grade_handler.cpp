// The grade race's state, its messages, and the course of its three kinds of fight.
#include "game/social/grade_race/grade_handler.h"

#include "game/battle/system/result_routes.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"
#include "game/common/window/new_tag.h"
#include "game/social/grade_race/grade_windows.h"

using g_Self::kGradeHandler;

// Holds the race's shared state and wires each server answer to what follows it. Most answers go
// through putRace, which replaces the race data in g_GameData and sends
// Event_Update_GradeRaceInfo, on which open windows redraw. Fights run in a loop: a start answer
// is stored or enters the battle at once, a ResultRoute turns the finished battle into a report,
// and the answer to that report stores the change before its event is sent. The order of the steps
// in each ON_ACK matters, because later steps read what earlier ones stored. An answer without
// race data leaves the old state in place.
void qnGradeHandler::updateGradeRaceInfo(const std::optional<GradeRaceInfo>& info) {
    if (!info) return warning("invalid GradeRaceInfo");
    g_GameData::GradeRaceInfo.edit() = *info;
    Event_Update_GradeRaceInfo.send();
}

// Both ends count as open: with a season from 100 to 200, the moments 100 and 200 are inside and
// 201 is not.
bool qnGradeHandler::isGradeRaceOpen() const {
    auto& season = g_GameData::GradeRaceInfo->OpenInfo;
    double now = serverNow();
    return season.StartTm <= now && now <= season.EndTm;
}

// One number stands for all claimed targets: if the last claimed grade is 4, grades 1 to 4 count
// as taken and 5 does not.
bool qnGradeHandler::isTargetGetted(int gradeId) const {
    return gradeId <= g_GameData::GradeRaceInfo->SelfInfo.TargetAward.GradeId;
}

bool qnGradeHandler::hasGradeAwardNotify() const {
    int grade = g_GameData::GradeRaceInfo->AchieveInfo.GradeId;
    // Testing the current grade is enough, since an unclaimed lower grade means that the current
    // one is unclaimed too. Grade 1 gives no notice.
    return grade >= 2 && !isTargetGetted(grade);
}

bool qnGradeHandler::hasGradeNotify() const {
    // A lock or a closed season hides both reasons, so an unclaimed award alone doesn't raise the
    // notice between seasons.
    if (isLockNoTip(EFuncType::CrossGradeRace) || !isGradeRaceOpen()) return false;
    auto& self = g_GameData::GradeRaceInfo->SelfInfo;
    return hasGradeAwardNotify() || self.SelectNum < self.SelectMax;
}

RED_POINT(Grade) { return kGradeHandler->hasGradeNotify(); }
// Following the link only asks for fresh data. The window opens when the answer reaches enterRace.
LINK(grade) { send(GS_GradeRace_Data_Req{}); }

// ---- The season and its awards

constexpr auto putRace = [](auto& ack) { kGradeHandler->updateGradeRaceInfo(ack.GradeRaceInfo); };

static void enterRace() {
    if (!kGradeHandler->isGradeRaceOpen()) {
        // No window opens on this path, so the tag that both windows name in their options is
        // marked as seen here.
        g_Self::kNewTagHandler->setSeen(ENewTagType::Grade);
        return g_Bubble.bubbleInfo(11031);  // "The championship is closed."
    }
    auto& award = g_GameData::GradeRaceInfo->SelfInfo.SeasonAward;
    // An unclaimed season award comes first. Its window leads on to the main one once the new
    // season is set up.
    if (award.GradeId > 0 && award.State == ECommonState::YES) showGradeSubjectWnd();
    else showGradeWnd();
}

// putRace comes first, so enterRace judges the season and the award by the data that has just
// arrived.
ON_ACK(GS_GradeRace_Data, putRace, enterRace)
ON_ACK(GS_GradeRace_SeasonInit, putRace, Event_Grade_SeasonInit_Ack, change)
ON_ACK(GS_GradeRace_TargetAward, putRace, change)
ON_ACK(GS_GradeRace_HistoryAward, putRace, change)
ON_ACK(GS_GradeRace_LogList, [](auto& ack) { showGradeLogWnd(ack.LogList); })
ON_ACK(GS_GradeRace_SelectBuyCombat, toast(10678), putRace, change)  // "Bought!"

// ---- Before a fight

ON_ACK(
    GS_GradeRace_SelectCombatList, [](auto& ack) { kGradeHandler->combatList = ack.CombatList; },
    Event_SelectCombatList_Ack)
ON_ACK(GS_GradeRace_SelectFightStart, [](auto& ack) { enterBattle(ack, COMBAT_TYPE_GRADERACESELECT); })
ON_ACK(GS_GradeRace_UpgradeBuff, putRace, change, Event_UpgradeBuff_Ack)

static void keepMatch(const GradeMatchReply& match) { kGradeHandler->matchFightData = match; }
// The match must be stored before the event, because the match window reads matchFightData while
// handling it.
ON_ACK(GS_GradeRace_RandomFightStart, keepMatch, Event_RandomFightStart_Ack)
ON_ACK(GS_GradeRace_UpgradeFightStart, keepMatch, Event_UpgradeFightStart_Ack)

// ---- After it

static GS_GradeRace_SelectFightResult_Req reportChosen(const GS_GradeRace_SelectFightStart_Ack& start,
                                                       const BattleResult& result) {
    // For a chosen opponent the start answer names the player directly. For a found one the id
    // sits in EnemyInfo.
    return {{start.PlayerId, result}};
}
template <class Req>
static Req reportMatch(const GradeMatchReply& match, const BattleResult& result) {
    return {{match.EnemyInfo.RoleBaseInfo.RoleId, result}};
}
// The combat type is the one passed to enterBattle, and the event is the one sent last by the
// answer to this report, after the race data and the change are in place.
static const ResultRoute selectRoute({COMBAT_TYPE_GRADERACESELECT}, Event_SelectFightResult_Ack, showGradeResult,
                                     reportChosen);
static const ResultRoute randomRoute({COMBAT_TYPE_GRADERACERANDOM}, Event_RandomFightResult_Ack, showGradeResult,
                                     reportMatch<GS_GradeRace_RandomFightResult_Req>);
static const ResultRoute upgradeRoute({COMBAT_TYPE_GRADERACEUPGRADE}, Event_UpgradeFightResult_Ack, showGradeResult,
                                      reportMatch<GS_GradeRace_UpgradeFightResult_Req>);

static void keepChange(const GradeFightBalance& ack) { kGradeHandler->resultFightInfo = ack.FightInfo; }
// The promotion entry below raises isUpResultAck before putRace, because putRace makes an open
// main window refresh, and that window would otherwise confirm the ended series itself.
ON_ACK(GS_GradeRace_SelectFightResult, putRace, keepChange, changeQuietly, balance, Event_SelectFightResult_Ack)
ON_ACK(GS_GradeRace_RandomFightResult, putRace, keepChange, changeQuietly, balance, Event_RandomFightResult_Ack)
ON_ACK(
    GS_GradeRace_UpgradeFightResult, [] { kGradeHandler->isUpResultAck = true; }, putRace, keepChange, balance,
    Event_UpgradeFightResult_Ack)

// The popup opens first, so that the windows beneath don't give away the new grade.
static void showOutcome(const GS_GradeRace_UpgradeConfirm_Ack& ack) {
    if (!ack.UpgradeInfo) return;
    auto [before, after] = ack.UpgradeInfo->GradeChange;
    // A change from grade 3 to 4 opens the popup, while 3 to 3 means that the series ended without
    // a promotion.
    if (before != after) showGradeChangeWnd(*ack.UpgradeInfo);
    else showGradeLose(ack.UpgradeInfo);
}
ON_ACK(GS_GradeRace_UpgradeConfirm, showOutcome, putRace)
