#include "game/offers/season/season_handler.h"

#include "game/common/foundation/time_handler.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/new_tag.h"
#include "protocol/enums.h"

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

NEW_TAG(Season) { return !isLockNoTip(EFuncType::MonthSeason) && !g_Self::kSeasonNewerHandler->isSeasonNewer(); }
