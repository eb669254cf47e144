/*
 * Keeps the rules of the hero draw: what it costs, when it is allowed and which hints the player
 * gets. A draw is checked here and sent; its answer updates the holdings and the pools in
 * g_GameData::BarInfo, tells the windows and opens the result. Drawing again from the result
 * passes through the same checks. The hints are worked out from BarInfo when asked for.
 */
#include "game/heroes/draw/bar_handler.h"

#include "engine/base/clock.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/panel.h"
#include "game/heroes/draw/draw_result.h"

constexpr int SpecialDraws = 50;  // normal draws that open the featured pool

int getBarTicket(int barType) { return barType == EBarType::Normal ? EMoneyType::BarSoldier : EMoneyType::BarGeneral; }

bool qnBarHandler::draw(int barType, int count) {
    bool isNormal = barType == EBarType::Normal;
    if (getGlobalTime() < ready_) return false;
    // The wait is set before the pool and the tickets are checked, so a refused draw uses it up
    // too, and both pools share it. A special draw at 100 sets 103: a call at 102 is refused, one
    // at 103 goes on.
    ready_ = getGlobalTime() + (isNormal ? 1 : 3);
    auto& pool = isNormal ? g_GameData::BarInfo->Normal : g_GameData::BarInfo->Special;
    if (!pool) return false;
    // Only a single normal draw can be free; it skips the ticket check.
    bool free = isNormal && count == 1 && pool->DailyFree == ECommonState::YES;
    if (!free && !afford(getBarTicket(barType), count)) return false;
    send(GS_Bar_Draw_Req{.BarType = barType, .Count = count});
    return true;
}

static bool reached(const std::optional<BarPoolInfo>& pool) {
    return pool && pool->TargetAward && pool->TargetAward->reached();
}

double qnBarHandler::getSpecialLeftTime() const {
    auto& special = g_GameData::BarInfo->Special;
    // Without a banner this is 0, so a test for more than 0 covers both a missing and a finished
    // one.
    return special ? double(special->EndTm) - g_Self::kTimeHandler->getServerTime() : 0;
}
bool qnBarHandler::hasNormalGift() const {
    auto& normal = g_GameData::BarInfo->Normal;
    return (normal && normal->DailyFree == ECommonState::YES) || reached(normal);
}
bool qnBarHandler::hasSpecialGift() const {
    auto& special = g_GameData::BarInfo->Special;
    return special && (hasEnoughMoney(EMoneyType::BarGeneral, ManyDraws) || reached(special));
}
bool qnBarHandler::isXinShouBar() const {
    auto& normal = g_GameData::BarInfo->Normal;
    return normal && normal->TotalCount < BeginnerDraws;
}
std::string qnBarHandler::getRareText(int barType) const {
    bool isNormal = barType == EBarType::Normal;
    auto& pool = isNormal ? g_GameData::BarInfo->Normal : g_GameData::BarInfo->Special;
    if (!pool) return "";
    return format(getLayoutTable("An SSR hero comes within %d calls"),
                  pool->RareHit - (isNormal && isXinShouBar() ? BeginnerDraws : 0));
}

NEW_TAG(Bar) {
    auto& pools = *g_GameData::BarInfo;
    return pools.Special && pools.Normal && pools.Normal->TotalCount >= SpecialDraws;
}
RED_POINT(Bar) { return !isLockNoTip(EFuncType::Bar) && g_Self::kBarHandler->hasRedPoint(); }
bool qnBarHandler::hasRedPoint() const {
    if (hasEnoughMoney(EMoneyType::BarSoldier, ManyDraws) || hasNormalGift()) return true;
    auto& normal = g_GameData::BarInfo->Normal;
    // Gifts of the featured pool count only from 50 normal draws on: at 49 a reached target there
    // gives no red point. Missing normal data doesn't hold them back.
    return !(normal && normal->TotalCount < SpecialDraws) && hasSpecialGift();
}

void markOwnedHeroes(AwardList& awards) {
    std::set<int> seen;
    // A second copy within the same draw counts as owned. If a new hero comes twice, the first
    // card is new and the second isn't.
    for (AwardInfo& award : awards)
        if (award.Type == EResourceType::Hero)
            award.bHave = !seen.insert(award.Id).second || getHeroByTemplateId(award.Id);
}

static void putBarInfo(const std::optional<BarInfo>& info) {
    // An answer without pool data leaves the known pools as they are.
    if (info) g_GameData::BarInfo.edit() = *info;
}

ON_ACK(GS_Bar_Data, PUT(BarInfo), Event_Update_Bar)
ON_ACK(GS_Bar_Draw, [](auto& ack, auto& req) {
    AwardList awards = ack.AwardList.value_or(AwardList{});
    // Must come before applyChange, which adds the drawn heroes to the holdings; after it they
    // would all look owned.
    markOwnedHeroes(awards);
    applyChange(ack, Awards::Hidden);
    // Stored before the event and the result window, because both the redraw and the promise read
    // the new counts.
    putBarInfo(ack.BarInfo);
    Event_BarDraw_Ack.send();
    showDrawResultWnd({.awards = awards,
                       .ticket = getBarTicket(req.BarType),
                       .count = req.Count,
                       .again = [req] { return g_Self::kBarHandler->draw(req.BarType, req.Count); },
                       .promise = g_Self::kBarHandler->getRareText(req.BarType)});
})
ON_ACK(GS_Bar_TargetAward, change, [](auto& ack) { putBarInfo(ack.BarInfo); }, Event_BarTarget_Ack)
