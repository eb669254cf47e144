#include "game/social/ranks/rank_handler.h"

#include "game/common/foundation/message.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"

ON_ACK(GS_Rank_Top, PUT(RankTopList), Event_Update_Rank)

static const std::map<int, int> locks = {{ERankType::Arena, EFuncType::Arena},
                                         {ERankType::WorldDungeon, EFuncType::World},
                                         {ERankType::Pata, EFuncType::Pata},
                                         {ERankType::HeroSoul, EFuncType::HeroSoul}};

bool qnRankHandler::hasRankAwardNotifyByType(int rankType) const {
    auto lock = locks.find(rankType);
    if (isLockNoTip(EFuncType::Rank) || (lock != locks.end() && isLockNoTip(lock->second))) return false;
    auto& tops = *g_GameData::RankTopList;
    auto top = std::ranges::find(tops, rankType, &RankTop::RankType);
    if (top == tops.end()) return false;
    auto& gains = g_GameData::RankAwardInfo->RankAward;
    auto gained = std::ranges::find(gains, rankType, &RankGain::RankType);
    return std::ranges::any_of(rankAwardsOf[rankType], [&](const RankAwardRow* row) {
        return row->value <= top->PassValue &&
               (gained == gains.end() || !std::ranges::count(gained->GainList, row->id));
    });
}

bool qnRankHandler::hasRedPoint() const {
    return std::ranges::any_of(*g_GameData::RankTopList,
                               [this](auto& top) { return hasRankAwardNotifyByType(top.RankType); });
}

RED_POINT(Rank) { return g_Self::kRankHandler->hasRedPoint(); }
