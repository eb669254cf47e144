/*
 * Sends the requests for hero draws and turns their answers into new state and a result window. A
 * draw passes the shared cool-down, then the check of the pool and of the tickets, and only then
 * goes out. The answer is applied with its awards hidden, since the result window shows them, and
 * that window can call the same draw again. The remaining methods derive tags, red points and
 * texts from BarInfo and the season handlers, and cope with data that hasn't arrived.
 */
#include "game/offers/draw/bar_handler.h"

#include "engine/base/clock.h"
#include "game/common/awards/awards.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/count_dialog.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/panel.h"
#include "game/offers/draw/draw_result.h"
#include "game/offers/events/operate_handler.h"
#include "game/offers/season/season_handler.h"
#include "protocol/season_draw.h"

constexpr double NormalCoolDown = 1, LimitCoolDown = 2.5;  // seconds

// Any type other than Normal means the special pool. The result may be empty.
const std::optional<BarPoolInfo>& getBarPool(int barType) {
    return barType == EBarType::Normal ? g_GameData::BarInfo->Normal : g_GameData::BarInfo->Special;
}
int getBarTicket(int barType) { return barType == EBarType::Normal ? EMoneyType::BarSoldier : EMoneyType::BarGeneral; }

// For the newcomer the id is given even if the pool is null. For the month it is 0 in that case.
SeasonDraw getSeasonDraw(bool newer) {
    if (newer)
        return {g_Self::kSeasonNewerHandler->getSeasonHeroDrawInfo(), g_GameData::SeasonNewerInfo->Id,
                g_Self::kSeasonNewerHandler->getSeasonLeftTime()};
    auto* pool = g_Self::kSeasonHandler->getSeasonHeroDrawInfo(ESeasonHeroType::First);
    return {pool, pool ? pool->Id : 0, g_Self::kSeasonHandler->getSeasonLeftTime(ESeasonHeroType::First)};
}

bool SeasonDraw::runsOrTip() const {
    if (left <= 0) g_Bubble.bubbleInfo(10240);  // "It is over."
    return left > 0;
}

// All pools share one cool-down. Even a refused draw starts it.
bool qnBarHandler::takeTurn(double coolDown) {
    // A refused call leaves ready_ as it is, so impatient taps don't prolong the wait.
    if (getGlobalTime() < ready_) return false;
    ready_ = getGlobalTime() + coolDown;
    return true;
}

bool qnBarHandler::draw(int barType, int count) {
    bool isNormal = barType == EBarType::Normal;
    auto& pool = getBarPool(barType);
    // takeTurn comes first, so the cool-down starts even if the pool is missing.
    if (!takeTurn(isNormal ? NormalCoolDown : LimitCoolDown) || !pool) return false;
    // Only a single normal draw can be free. A larger count costs tickets for all of its draws.
    bool free = isNormal && count == 1 && pool->DailyFree == ECommonState::YES;
    if (!free && !afford(getBarTicket(barType), count)) return false;
    send(GS_Bar_Draw_Req{.BarType = barType, .Count = count});
    return true;
}

bool qnBarHandler::drawSeason(bool newer, int count) {
    // The cool-down is checked before the time left, so quick taps don't repeat the bubble.
    if (!takeTurn(LimitCoolDown) || !getSeasonDraw(newer).runsOrTip()) return false;
    // One jade pays for one draw. With 7 jades and a count of 10, the player is offered the
    // missing 3.
    if (auto missing = count - getResourceMoneyByType(EMoneyType::SeasonHeroJade); missing > 0) {
        showBuyMoneyWnd(EMoneyType::SeasonHeroJade, int(missing));
        return false;
    }
    if (newer) send(GS_SeasonNewer_HeroDraw_Req{.Count = count});
    else send(GS_Season_HeroDraw_Req{.Count = count});
    return true;
}

static bool reached(const std::optional<BarPoolInfo>& pool) {
    return pool && pool->TargetAward && pool->TargetAward->reached();
}

// Without data this is 0, which reads as over.
double qnBarHandler::getSpecialLeftTime() const {
    auto& special = g_GameData::BarInfo->Special;
    return special ? secondsUntil(special->EndTm) : 0;
}
bool qnBarHandler::hasNormalGift() const {
    auto& normal = g_GameData::BarInfo->Normal;
    return (normal && normal->DailyFree == ECommonState::YES) || reached(normal);
}
bool qnBarHandler::hasSpecialGift() const {
    auto& special = g_GameData::BarInfo->Special;
    // Tickets for ManyDraws count as a gift here, but only while there is a special pool.
    return special && (hasEnoughMoney(EMoneyType::BarGeneral, ManyDraws) || reached(special));
}
// False until the normal pool's data has arrived.
bool qnBarHandler::isXinShouBar() const {
    auto& normal = g_GameData::BarInfo->Normal;
    return normal && normal->TotalCount < BeginnerDraws;
}
std::string qnBarHandler::getRareText(int barType) const {
    bool isNormal = barType == EBarType::Normal;
    auto& pool = getBarPool(barType);
    if (!pool) return "";
    // While the player is a beginner, BeginnerDraws is taken off the number for the normal pool. A
    // RareHit of 60 with 10 such draws would read as 50.
    return format(getLayoutTable("An SSR hero comes within %d calls"),
                  pool->RareHit - (isNormal && isXinShouBar() ? BeginnerDraws : 0));
}

// Unknown data also gives false, so false alone doesn't mean that enough draws were made. That is
// why isSpecialOpen checks Normal as well.
bool qnBarHandler::lacksDraws() const {
    auto& normal = g_GameData::BarInfo->Normal;
    return normal && normal->TotalCount < SpecialDraws;
}
bool qnBarHandler::isSpecialOpen() const {
    return g_GameData::BarInfo->Special && g_GameData::BarInfo->Normal && !lacksDraws();
}
bool qnBarHandler::hasLimitGift() const {
    return hasSpecialGift() || g_Self::kSeasonHandler->hasSeasonHeroNotify() ||
           g_Self::kSeasonNewerHandler->hasSeasonHeroNotify() || g_Self::kOperateHandler->hasLimitTimeHeroGift();
}
// The temporary pools add their gifts only once the player has made enough normal draws.
bool qnBarHandler::hasRedPoint() const {
    return hasEnoughMoney(EMoneyType::BarSoldier, ManyDraws) || hasNormalGift() || (!lacksDraws() && hasLimitGift());
}

NEW_TAG(Bar) { return g_Self::kBarHandler->isSpecialOpen(); }
RED_POINT(Bar) { return !isLockNoTip(EFuncType::Bar) && g_Self::kBarHandler->hasRedPoint(); }

// Applies the answer without showing its awards, and returns them for the cards of the result.
static AwardList takeDrawn(const Changed& answer) {
    AwardList awards = answer.AwardList.value_or(AwardList{});
    // Has to come before applyChange, after which the heroes just drawn would count as owned too.
    markOwnedHeroes(awards);
    applyChange(answer, Awards::Hidden);
    return awards;
}

static void putBarInfo(const std::optional<BarInfo>& info) {
    // An answer without BarInfo leaves the stored one untouched.
    if (info) g_GameData::BarInfo.edit() = *info;
}

ON_ACK(GS_Bar_Data, PUT(BarInfo), Event_Update_Bar)
ON_ACK(GS_Bar_Draw, [](auto& ack, auto& req) {
    AwardList awards = takeDrawn(ack);
    // Stored before the next steps because they read it: the new tag asks isSpecialOpen, which
    // this very draw may have changed, and the promise is computed from the new RareHit.
    putBarInfo(ack.BarInfo);
    g_Self::kNewTagHandler->checkNewTag();
    Event_BarDraw_Ack.send();
    // The request is copied into the repeat function, so another draw uses the same pool and count
    // and passes all the checks of draw again.
    showDrawResultWnd({.awards = awards,
                       .ticket = getBarTicket(req.BarType),
                       .count = req.Count,
                       .again = [req] { return g_Self::kBarHandler->draw(req.BarType, req.Count); },
                       .promise = g_Self::kBarHandler->getRareText(req.BarType)});
})
ON_ACK(GS_Bar_TargetAward, change, [](auto& ack) { putBarInfo(ack.BarInfo); }, Event_BarTarget_Ack)

static void showSeasonDraw(const Changed& answer, bool newer, int count) {
    AwardList awards = takeDrawn(answer);
    Event_Season_HeroDraw_Ack.send();
    // Carries no promise, unlike the result of a tavern draw. The repeat keeps newer, so it stays
    // with the same season pool.
    showDrawResultWnd({.awards = awards,
                       .ticket = EMoneyType::SeasonHeroJade,
                       .count = count,
                       .again = [=] { return g_Self::kBarHandler->drawSeason(newer, count); },
                       .isSeasonDraw = true});
}
ON_ACK(GS_Season_HeroDraw, PUT_IN(SeasonInfo, SeasonHero),
       [](auto& ack, auto& req) { showSeasonDraw(ack, false, req.Count); })
ON_ACK(GS_SeasonNewer_HeroDraw, PUT_IN(SeasonNewerInfo, SeasonNewerHero),
       [](auto& ack, auto& req) { showSeasonDraw(ack, true, req.Count); })
