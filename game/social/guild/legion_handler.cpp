/*
 * Keeps the guild's data in step with the server and answers the windows' questions about it,
 * including which red points to show. An update skips data that is absent, stores the rest in
 * g_GameData or in the handler's lists, and in most cases sends an event on which open windows
 * redraw. Frame by frame, update() notes whether the player has a guild, so that a later change in
 * the game data can be recognised as an expulsion. The red points are worked out from this shared
 * state whenever they are asked for, and nothing stores their results.
 */
#include "game/social/guild/legion_handler.h"

#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/foundation/sync.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/set_handler.h"
#include "game/social/guild/legion_help.h"

static const LegionInfo& own() { return *g_GameData::LegionInfo; }

// A yes also starts the next pause, so ask only when the request will really be sent. After a yes
// at second 100, second 110 is still refused and 111 is accepted.
bool ListThrottle::isDue() {
    constexpr double Pause = 10;
    if (serverSecond() - askedAt_ <= Pause) return false;
    askedAt_ = serverSecond();
    return true;
}

qnLegionHandler::qnLegionHandler() {
    // Other code may ask for the level while there is no handler, and then gets 0.
    g_Progress.getMyLegionLevel = [] { return kLegionHandler ? kLegionHandler->getMyLegionLevel() : 0; };
    listeners_.on(Event_Game_Data, [this] {
        // isMember_ still holds what the last update() saw, while isJoinedLegion() already reads
        // the new data. The two differ only until the next update().
        if (isMember_ && !isJoinedLegion()) {  // such as since a long break, whose notices are lost
            leaveExpelled();
            Event_LegionTickOutAck.send();
        }
        if (legionDetail()) Event_LegionDetailAck.send();
    });
}

void qnLegionHandler::update(float) {
    // Leaves isMember_ alone while there is no game data, so the membership from before a gap can
    // be compared with what comes after it.
    if (!g_GameData::present()) return;
    isMember_ = isJoinedLegion();
    if (g_GameStateMachine->isTenSecondPassed()) refreshSetState();
}

void qnLegionHandler::refreshSetState() {
    if (isLockNoTip(EFuncType::Legion) || !isJoinedLegion()) return;
    // The settings number the dishes from 1, the array from 0.
    for (int i = 0; i < 3; ++i) partyRequireNotify[i] = g_Self::kSetHandler->getLegionPartyRequireRed(i + 1);
}

void qnLegionHandler::openLegion() const {
    // Members only ask for the data here, with open set. No window is opened on this path.
    if (isJoinedLegion()) send(GS_Legion_Data_Req{.open = true});
    else showLegionNoWnd();
}

// ---- Updates from the server

void qnLegionHandler::updateLegionDetail(const std::optional<LegionDetail>& detail) {
    if (!detail) return;
    g_GameData::LegionDetail.edit() = *detail;
    Event_LegionDetailAck.send();
}

void qnLegionHandler::updateLegionBaseInfo(const std::optional<LegionBaseInfo>& base) {
    // Needs details that are already there. Writing a base with its LegionId into empty ones would
    // make legionDetail() report a guild whose other parts are blank.
    if (!base || !legionDetail()) return;
    g_GameData::LegionDetail.edit().LegionBaseInfo = *base;
    Event_LegionDetailAck.send();
}

void qnLegionHandler::updateLegionSetInfo(const std::optional<LegionSetInfo>& settings) {
    if (!settings || !legionDetail()) return;
    g_GameData::LegionDetail.edit().LegionSetInfo = *settings;
    Event_LegionDetailAck.send();
}

void qnLegionHandler::updateLegionBossInfo(const std::optional<LegionBossInfo>& boss) {
    // Sends no event, unlike its neighbours. The boss red points read the new value when they are
    // next asked.
    if (boss && legionDetail()) g_GameData::LegionDetail.edit().LegionBossInfo = *boss;
}

void qnLegionHandler::updateRecommendList(const std::optional<std::vector<LegionBriefInfo>>& guilds) {
    if (!guilds) return;
    recommendList = *guilds;
    // The most active guild comes first, and the lower id wins a tie: activities 50, 80 and 50
    // with ids 7, 9 and 3 give the order 9, 3, 7.
    std::ranges::sort(recommendList, {}, [](auto& guild) { return std::pair(-guild.Active, guild.LegionId); });
    Event_LegionRecommendAck.send();
}

void qnLegionHandler::updateMemberList(const std::optional<LegionMembers>& members) {
    if (!members) return;
    memberList = *members;
    // Higher offices come first, then the more active members. Those equal in both keep the order
    // in which the server sent them.
    std::ranges::stable_sort(memberList, std::greater(),
                             [this](auto& member) { return std::pair(getOfficeById(member.id()), member.Active); });
    Event_LegionMemberAck.send();
}

void qnLegionHandler::updateApplyList(const std::optional<LegionApplications>& applications) {
    if (!applications) return;
    applyList = *applications;
    Event_LegionApplyListAck.send();
}

void qnLegionHandler::deleteMemberList(std::int64_t roleId) {
    // The event goes out only if someone was really removed, which spares the windows a needless
    // redraw.
    if (std::erase_if(memberList, [=](auto& member) { return member.id() == roleId; })) Event_LegionMemberAck.send();
}

void qnLegionHandler::deleteApplyList(std::int64_t roleId) {
    if (std::erase_if(applyList, [=](auto& one) { return one.id() == roleId; })) Event_LegionApplyListAck.send();
}

void qnLegionHandler::forgetLegion() {
    // Cleared here so that the next game data doesn't take a known departure for an expulsion.
    isMember_ = false;
    g_GameData::LegionDetail.edit() = {};
    memberList.clear();
    applyList.clear();
    loglist.clear();
    // A new guild's lists shouldn't have to wait out the pause begun for the old one.
    memberThrottle = logThrottle = {};
}

// ---- Questions

const LegionDetail* qnLegionHandler::legionDetail() const {
    // Emptied details have no LegionId and count as no guild. Callers get null and must check for
    // it.
    return g_GameData::LegionDetail->LegionBaseInfo.LegionId ? &*g_GameData::LegionDetail : nullptr;
}

// JoinTm is the moment the wait ends: a JoinTm of 500 gives 60 at second 440, and 0 from 500 on.
double qnLegionHandler::getJoinWait() const { return std::max(0., double(own().JoinTm) - serverSecond()); }

bool qnLegionHandler::getLegionBossAward(int bossId) const {
    return std::ranges::count(own().BossInfo.PassAward, bossId);
}

bool qnLegionHandler::isDonateTargetGetted(int target) const {
    return std::ranges::count(own().Donate.WeekTarget, target);
}

// ---- Red points

bool qnLegionHandler::isOpen(int part) const { return isJoinedLegion() && !isLegionLockNoTip(part); }

// Lights up while free rolls are left, whose number depends on the player's office, or while
// OpenState is YES.
bool qnLegionHandler::hasRedPointRolling() const {
    auto& game = own().RollingInfo;
    return isOpen(ElegionFuncType::Rolling) &&
           (game.RollingCount < freeRolls(getSelfOffice()) || game.OpenState == ECommonState::YES);
}

bool qnLegionHandler::hasRedPointParty() const {
    auto waits = [this, now = serverSecond()](const LegionDish& dish) {
        // The server's Index counts from 1 and is checked against the array's size before it is
        // used.
        bool reminds =
            dish.Index >= 1 && dish.Index <= std::ssize(partyRequireNotify) && partyRequireNotify[dish.Index - 1];
        bool isServed = dish.StartTm < now && now < dish.EndTm;
        // An eaten dish never counts. A dish served from 100 to 200 counts between those seconds,
        // and after 200 only if its reminder is set, until the party window shows it and clears
        // the reminder.
        return dish.State != ECommonState::END && (isServed || (reminds && now > dish.EndTm));
    };
    return isOpen(ElegionFuncType::Dinner) && std::ranges::any_of(own().DinnerList, waits);
}

bool qnLegionHandler::hasRedPointTask() const {
    return isOpen(ElegionFuncType::Task) &&
           std::ranges::any_of(own().TaskInfo.TaskList, [](auto& task) { return task.EndTm <= serverSecond(); });
}

bool qnLegionHandler::hasRedPointDonate() const {
    auto waits = [this](auto& box) {
        // A box waits once the week's donations reach it: with 120 donated and boxes at 100 and
        // 150, only the first can count, and only until it is claimed.
        return box.target <= own().Donate.WeekDonate && !isDonateTargetGetted(box.target);
    };
    return isJoinedLegion() && (own().Donate.DailyCount < kLegionBaseTable->donate.dailyCount ||
                                std::ranges::any_of(qnLegionDonateTargetTable.records(), waits));
}

bool qnLegionHandler::hasBossFight() const { return isOpen(ElegionFuncType::Boss) && own().BossInfo.left() > 0; }

bool qnLegionHandler::hasBossAward() const {
    auto waits = [this](auto& boss) {
        // Takes boss ids to rise in the order of the fights: with 3 passed and the awards of 1 and
        // 2 claimed, boss 3 still has one waiting.
        return boss.id <= g_GameData::LegionDetail->LegionBossInfo.passed() && !getLegionBossAward(boss.id);
    };
    return isOpen(ElegionFuncType::Boss) && std::ranges::any_of(qnLegionBossTable.records(), waits);
}

bool qnLegionHandler::hasRedPoint() const {
    return !isLockNoTip(EFuncType::Legion) && (hasRedPointRolling() || hasRedPointParty() || hasRedPointTask() ||
                                               hasRedPointDonate() || hasRedPointBoss() || hasRedLegionApply());
}

RED_POINT(Legion) { return kLegionHandler->hasRedPoint(); }
