/*
 * Stores what the server says about the track and the ranking, and answers from it what can be
 * claimed and which rank a level would take. Answers about the track run through
 * updateOverlordInfo(), which replaces the data, renews the theme hero's source and then tells the
 * listeners. The ranking is kept apart, with its own event and refresh time. The red points are
 * computed from the stored data and send no request.
 */
#include "game/offers/overlord/overlord_handler.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/sync.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/window/bubble.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "game/common/window/set_handler.h"
#include "game/offers/overlord/overlord_wnds.h"
#include "game/offers/tasks/task_handler.h"

using g_Self::kOverlordHandler;

// Needs the track's data to be present; getOverlordLeftTime() tests for it before calling this.
static const OverlordInfo& track() { return *g_GameData::OverlordInfo; }

void qnOverlordHandler::askForData() {
    askedAt_ = getGlobalTime();
    send(GS_Overlord_Data_Req{}, Quiet{});
}
// False if nothing was asked yet. The absolute difference also makes an old request count as old
// after the clock was set back: asked at 100, it holds at 101.5 but neither at 102 nor at 90.
bool qnOverlordHandler::hasJustAsked() const { return askedAt_ && std::abs(getGlobalTime() - *askedAt_) < 2; }

void qnOverlordHandler::updateOverlordInfo(const std::optional<OverlordInfo>& info) {
    // An answer without the data leaves the old state in place and sends no event.
    if (!info) return warning("invalid overlordInfo");
    g_GameData::OverlordInfo.edit() = *info;
    // Reads the hero from the data just stored, so it has to follow the assignment and come before
    // the event.
    offerThemeHero();
    Event_Update_Overlord.send();
}

void qnOverlordHandler::updateOverlordRankList(const std::optional<std::vector<RankDetail>>& list) {
    if (!list) return warning("invalid overlordRankList");
    OverlordRankList = *list;
    lastRefreshTime = serverNow();
    Event_Update_Overlord_RankList.send();
}

void qnOverlordHandler::offerThemeHero() {
    // The theme hero can change, so the former one's entry is removed first. An id of 0 adds none.
    ways_.clear();
    if (int hero = getThemeHeroId()) ways_.add(EItemGetWayType::GetWay_Overlord, {EResourceType::Hero, hero, 1});
}

bool qnOverlordHandler::isOverlordOpen() const {
    return double(track().BaseInfo.StartTm) < serverNow() && serverNow() < double(track().BaseInfo.EndTm);
}
double qnOverlordHandler::getOverlordLeftTime() const {
    return g_GameData::OverlordInfo ? secondsUntil(track().BaseInfo.EndTm) : 0;
}
double qnOverlordHandler::getOverlordWeekLeftTime() const {
    constexpr double Week = 604800, FirstSundayEvening = 334800;
    // The remainder is the time since the last Sunday evening. If 1,209,000 seconds have passed
    // since the first one, it is 604,200, which leaves 600. Exactly on the evening a full week is
    // left, unless the period ends sooner.
    return std::min(getOverlordLeftTime(), Week - std::fmod(secondsSince(FirstSundayEvening), Week));
}

int qnOverlordHandler::getExchangeCount(int index) const {
    auto& counts = track().ScoreInfo.Exchange;
    return counts.contains(index) ? counts.at(index) : 0;
}

// LowAward and HighAward are the levels up to which each line is claimed. At level 12, with both
// at 12, nothing waits; with HighAward at 9, rows 10 to 12 do, but only if the track is bought.
bool qnOverlordHandler::hasOverlordLevelGift() const {
    auto& levels = track().LevelInfo;
    return std::ranges::any_of(qnOverlordLevelAwardTable, [&](const OverlordLevelRow& row) {
        bool free = row.level > levels.LowAward && !row.lowAward.empty();
        bool bought = row.level > levels.HighAward && isOverlordActive();
        return row.level <= levels.Level && (free || bought);
    });
}

// An unknown index gives false, and the row is tested first because the later conditions read it.
// The player's reminder setting counts too, so an affordable exchange may still give false.
bool qnOverlordHandler::hasOverlordExchangeGiftByIndex(int index) const {
    auto row = qnOverlordExchangeTable.getRecord(index);
    return row && isOverlordActive() && track().LevelInfo.Level >= row->unlockLvl &&
           g_Self::kSetHandler->getOverlordScoreTishiState(index) && !row->isUsedUp(getExchangeCount(index)) &&
           track().ScoreInfo.Score >= row->score;
}
bool qnOverlordHandler::hasOverlordExchangeGift() const {
    return std::ranges::any_of(qnOverlordExchangeTable,
                               [this](auto& row) { return hasOverlordExchangeGiftByIndex(row.index); });
}
bool qnOverlordHandler::hasOverlordGift() const {
    return !isLockNoTip(EFuncType::Overlord) && isOverlordOpen() &&
           (hasOverlordLevelGift() || hasOverlordExchangeGift());
}

int qnOverlordHandler::getSelfRank() const {
    for (auto& [role, place] : OverlordRankList)
        if (role.RoleId == g_Self::getPlayerId()) return place.Rank;
    return 0;
}
int qnOverlordHandler::getValueByRank(int rank) const {
    for (auto& [role, place] : OverlordRankList)
        if (place.Rank == rank) return int(place.Value);
    return 0;
}
// Takes the best rank among places with at most this level, whatever the order of the list. With
// 95, 88 and 80 at ranks 1 to 3, level 88 gives 2. Level 70 beats nobody and gives 4, one past the
// end; an empty list gives 1.
int qnOverlordHandler::getRankByValue(int level) const {
    std::optional<int> best;
    for (auto& [role, place] : OverlordRankList)
        if (place.Value <= level) best = std::min(place.Rank, best.value_or(place.Rank));
    return best.value_or(int(OverlordRankList.size()) + 1);
}

RED_POINT(Overlord) { return kOverlordHandler->hasOverlordGift(); }
RED_POINT(Task) { return kOverlordHandler->hasOverlordGift(); }

static constexpr auto update = [](auto& ack) { kOverlordHandler->updateOverlordInfo(ack.OverlordInfo); };

// The variable exists only so that the registration runs at startup. It goes through askForData(),
// so that hasJustAsked() knows of these requests too.
[[maybe_unused]] static const bool syncs =
    addSync(msgId<GS_Overlord_Data_Req>(), [] { kOverlordHandler->askForData(); });
ON_ACK(GS_Overlord_Data, update)
ON_ACK(GS_Overlord_ThemeSet, change, update)
ON_ACK(GS_Overlord_LevelAward, change, update)
ON_ACK(GS_Overlord_Exchange, change, update)
ON_ACK(GS_Overlord_BuyLevel, change, update, [] {
    // Comes after update, whose event has by then closed the window for buying levels.
    g_Bubble.bubbleInfo(10678);  // "Bought!"
    g_Audio->playSound(AudioDefine::UI_AWARD);
})
ON_ACK(GS_Overlord_RankList, [](auto& ack, auto& req) {
    // The list is stored first, so that the window opens on the new ranking.
    kOverlordHandler->updateOverlordRankList(ack.RankList);
    if (req.open) showOverlordRankWnd();
})
