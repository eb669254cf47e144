#include "game/offers/season/season_handler.h"

#include "game/city/settings/set_handler.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/sync.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/new_tag.h"
#include "game/heroes/draw/bar_handler.h"

static double until(std::int64_t time) { return double(time) - g_Self::kTimeHandler->getServerTime(); }

double qnSeasonHandler::getSeasonLeftTime(int drawType) const {
    if (!g_GameData::SeasonInfo) return 0;
    for (auto& pool : g_GameData::SeasonInfo->SeasonHero)
        if (pool.DrawType == drawType && pool.ActEnd) return until(*pool.ActEnd);
    return until(g_GameData::SeasonInfo->EndTm);
}

const SeasonHeroPool* qnSeasonHandler::getSeasonHeroDrawInfo(int drawType) const {
    for (auto& pool : g_GameData::SeasonInfo->SeasonHero) {
        bool always = !pool.ActStart && !pool.ActEnd;
        if (pool.DrawType == drawType &&
            (always || (until(pool.ActStart.value_or(0)) < 0 && until(pool.ActEnd.value_or(0)) > 0)))
            return &pool;
    }
    return nullptr;
}

double qnSeasonNewerHandler::getSeasonLeftTime() const {
    return g_GameData::SeasonNewerInfo ? until(g_GameData::SeasonNewerInfo->EndTm) : 0;
}

const SeasonHeroPool* qnSeasonNewerHandler::getSeasonHeroDrawInfo() const {
    auto& season = *g_GameData::SeasonNewerInfo;
    return until(season.StartTm) <= 0 && until(season.EndTm) > 0 ? &season.SeasonNewerHero : nullptr;
}

bool isScoreDue(const SeasonScoreEntry& entry) {
    return !entry.AwardList.empty() && g_Self::kSetHandler->getSeasonHeroScoreState(entry.AwardList.front().Id) &&
           entry.Count < entry.LimitNum && hasEnoughMoney(EMoneyType::SeasonHeroScore, entry.Score);
}

static bool hasScoreDue(const SeasonHeroPool* pool) { return pool && std::ranges::any_of(pool->ScoreList, isScoreDue); }

bool qnSeasonHandler::hasSeasonHeroScoreNotify(int drawType) const {
    return hasScoreDue(getSeasonHeroDrawInfo(drawType));
}
bool qnSeasonNewerHandler::hasSeasonHeroScoreNotify() const { return hasScoreDue(getSeasonHeroDrawInfo()); }

static bool hasDrawDue(const SeasonHeroPool* pool) {
    if (g_Self::kBarHandler->lacksDraws() || isLockNoTip(EFuncType::MonthSeason)) return false;
    return hasScoreDue(pool) || hasEnoughMoney(EMoneyType::SeasonHeroJade, ManyDraws);
}

bool qnSeasonHandler::hasSeasonHeroNotify() const {
    return !g_Self::kSeasonNewerHandler->isSeasonNewer() && g_GameData::SeasonInfo->IsOpen &&
           hasDrawDue(getSeasonHeroDrawInfo(ESeasonHeroType::First));
}
bool qnSeasonNewerHandler::hasSeasonHeroNotify() const {
    return isSeasonNewer() && isPoolSeted() && hasDrawDue(getSeasonHeroDrawInfo());
}

SYNC(GS_Season_Data)
ON_ACK(GS_Season_Data, PUT(SeasonInfo), Event_Update_Season)

// Who has no season of his own any more takes part in the month's.
SYNC(GS_SeasonNewer_Data)
ON_ACK(GS_SeasonNewer_Data, [](auto& ack) {
    if (!ack.SeasonNewerInfo.IsOpen) return send(GS_Season_Data_Req{});
    g_GameData::SeasonNewerInfo.edit() = ack.SeasonNewerInfo;
    Event_Update_SeasonNewer.send();
})

NEW_TAG(Season) { return !isLockNoTip(EFuncType::MonthSeason) && !g_Self::kSeasonNewerHandler->isSeasonNewer(); }
