/*
 * Turns the activity records that the server's answers leave in the game data into what windows,
 * red points and tags ask for: whether to show something, whether an award waits, how long until
 * the next. The records are optional and are tested before use. The login methods all build on
 * getNoviceLoginState and getCreateDay, and the notify methods build on their show counterparts
 * where there is one. Apart from these queries, update() does the periodic work, requesting the
 * elf's next offer and renewing the stamina reminders.
 */
#include "game/offers/activity/activity_handler.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/tables/event_tables.h"
#include "game/common/text/formats.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/set_handler.h"
#include "game/entry/channel/channel_util.h"
#include "game/heroes/bag/item_handler.h"
#include "protocol/account.h"

using State = ECommonState;

constexpr int FirstWeek = 7, LastLoginDay = 30;

void qnActivityHandler::update(float) {
    // Without game data there is nothing to read. The ten-second test also paces the request
    // below, which would otherwise be repeated every frame until an answer changes the record.
    if (!g_GameData::present() || !g_GameStateMachine->isTenSecondPassed()) return;
    if (hasBubbleGiftRandReq()) send(GS_Activity_BubbleGiftRand_Req{}, Quiet{});
    refreshSetState();
}

void qnActivityHandler::refreshSetState() {
    // The set handler counts the meals from 1, the array from 0.
    for (int i = 0; i < 3; ++i) tiliRequireNotify[i] = g_Self::kSetHandler->getTiliRequireRed(i + 1);
}

bool qnActivityHandler::hasBubbleGiftRandReq() const {
    auto& gift = g_GameData::ActivityInfo->BubbleGift;
    // A WaitEnd of 0 means no wait is set; without that test it would count as long past.
    return gift && gift->IsOpen && gift->WaitEnd && gift->WaitEnd < serverNow();
}

// --- Login awards

int qnActivityHandler::getCreateDay() const {
    auto& login = g_GameData::ActivityInfo->NoviceLogin;
    if (!login || !login->StartTm || !g_GameData::RoleCommonInfo) return 1;
    // NextRefresh is the end of the current day. Starting 5 hours before it gives 5/24, rounded up
    // to day 1; after the refresh it is 29/24, which gives day 2.
    return int(std::ceil(double(g_GameData::RoleCommonInfo->NextRefresh - login->StartTm) / SecondsOfADay));
}

// END covers claimed days, days that aren't listed and a missing record alike. So before the
// record arrives, isNoviceLoginOpen() is false and isFirstWeekClaimed() is true.
int qnActivityHandler::getNoviceLoginState(int day) const {
    if (auto& login = g_GameData::ActivityInfo->NoviceLogin)
        for (const LoginDay& entry : login->DayList)
            if (entry.Day == day) return entry.State;
    return State::END;
}

bool qnActivityHandler::getNoviceLoginNotify() const {
    return std::ranges::any_of(qnNoviceLoginTable,
                               [this](auto& row) { return getNoviceLoginState(row.day) == State::YES; });
}

bool qnActivityHandler::isNoviceLoginOpen() const {
    return std::ranges::any_of(qnNoviceLoginTable,
                               [this](auto& row) { return getNoviceLoginState(row.day) != State::END; });
}

// Looks at day 7 alone; earlier days may still be waiting.
bool qnActivityHandler::isFirstWeekClaimed() const { return getNoviceLoginState(FirstWeek) == State::END; }

int qnActivityHandler::getNoviceLoginMainDay() const {
    int waiting = 0;
    for (auto& row : qnNoviceLoginTable)
        if (getNoviceLoginState(row.day) == State::YES) waiting = std::max(waiting, row.day);
    // The latest claimable day is kept within the page being shown. With days 3 and 9 waiting and
    // day 7 unclaimed, 9 becomes 7; once day 7 is claimed, 9 stays 9.
    if (waiting) return isFirstWeekClaimed() ? std::max(waiting, FirstWeek) : std::min(waiting, FirstWeek);
    // Nothing can be claimed, so the first unfinished row in table order is taken.
    for (auto& row : qnNoviceLoginTable)
        if (getNoviceLoginState(row.day) == State::NO) return row.day;
    return LastLoginDay;
}

std::string qnActivityHandler::getNoviceLoginNextTime() const {
    int today = getCreateDay();
    auto* next = noviceLogins.next(today);
    int gap = (next ? next->day : LastLoginDay) - today;
    if (gap <= 0) return "";
    // The rest of today is already covered by NextRefresh, hence gap - 1. From day 3 to an award
    // on day 7 it is three whole days plus the time until the next refresh.
    return getPassTime1((gap - 1) * SecondsOfADay + double(g_GameData::RoleCommonInfo->NextRefresh) - serverNow());
}

// --- The level fund

const ZhanlingInfo* qnActivityHandler::getZhanlingData() const {
    // Points into the game data rather than to a copy, so fetch it anew instead of keeping it.
    return g_GameData::ActivityInfo->Zhanling ? &*g_GameData::ActivityInfo->Zhanling : nullptr;
}

bool qnActivityHandler::isZhanlingActive() const { return getZhanlingData() && getZhanlingData()->Active == 1; }

bool qnActivityHandler::isZhanlingLowGetted(int pass) const {
    // LowAward is the highest level claimed: at 5, levels 1 to 5 count as taken. HighAward works
    // the same way for the paid track.
    return getZhanlingData() && pass <= getZhanlingData()->LowAward;
}

bool qnActivityHandler::isZhanlingHighGetted(int pass) const {
    return getZhanlingData() && pass <= getZhanlingData()->HighAward;
}

bool qnActivityHandler::hasZhanlingNotify() const {
    auto* fund = getZhanlingData();
    return fund && std::ranges::any_of(qnZhlLevelTable, [fund](const ZhlLevelRow& row) {
               // The paid track counts only when it is active. With LowAward 5, HighAward 2 and
               // Reach 5, level 3 gives a notice if the track is bought, and nothing does if it
               // isn't.
               bool unclaimed = row.pass > fund->LowAward || (fund->Active && row.pass > fund->HighAward);
               return unclaimed && row.pass <= fund->Reach;
           });
}

// --- The others

bool qnActivityHandler::hasSignNotify() const {
    auto& sign = g_GameData::ActivityInfo->DailySign;
    if (!sign) return false;
    return sign->DailyState == State::YES || (sign->TargetAward && sign->TargetAward->TargetState == State::YES);
}

bool qnActivityHandler::hasTiliNotify() const {
    auto& bank = g_GameData::ActivityInfo->TiliBank;
    return bank && std::ranges::any_of(bank->TiliList, [](const TiliPack& pack) { return pack.TiliTm < serverNow(); });
}

bool qnActivityHandler::isLuckyDiamondShow() const {
    constexpr int LastVip = 10;
    auto& tier = g_GameData::ActivityInfo->LuckyDiamond;
    // A tier with no diamonds, or one that needs more than VIP 10, counts as none.
    return tier && tier->Diamond && tier->NeedVip <= LastVip;
}

bool qnActivityHandler::hasLuckyDiamondNotify() const {
    auto& tier = g_GameData::ActivityInfo->LuckyDiamond;
    // isLuckyDiamondShow() must come first, since it makes sure that tier holds a value.
    return isLuckyDiamondShow() && tier->NeedVip <= g_Self::getVipLevel() &&
           hasEnoughMoney(EMoneyType::Diamond, tier->Diamond);
}

bool qnActivityHandler::isDepositShow() const {
    return g_GameData::ActivityInfo->DepositInfo && g_Self::getLevel() >= DepositLevel;
}
NEW_TAG(Deposit) { return g_Self::kActivityHandler->isDepositShow(); }

bool qnActivityHandler::hasDepositNotify() const {
    auto& deposit = g_GameData::ActivityInfo->DepositInfo;
    // Either today's award is unclaimed or the deposit has matured; an EndTm of 0 means nothing is
    // deposited.
    return isDepositShow() && (!deposit->DailyAward || (deposit->EndTm && deposit->EndTm <= serverNow()));
}

bool qnActivityHandler::hasRebateNotify() const {
    auto waits = [](const std::optional<Rebate>& rebate) { return rebate && rebate->State == State::YES; };
    auto& rebates = g_GameData::ActivityInfo->RebateAward;
    return rebates && (waits(rebates->RechargeRebate) || waits(rebates->Login7Rebate));
}

bool qnActivityHandler::hasSuperCard() const {
    return g_GameData::ActivityInfo->SuperCard && serverNow() < g_GameData::ActivityInfo->SuperCard->EndTm;
}

bool qnActivityHandler::hasSuperCardGift() const {
    // GetVip is compared with the present level: with 2 claimed and level 4 reached, there is more
    // to collect.
    return hasSuperCard() && g_GameData::ActivityInfo->SuperCard->GetVip < g_Self::getVipLevel();
}

bool qnActivityHandler::hasAccountBindNotify() const {
    // A missing record counts as not taken.
    bool taken = g_GameData::AccountAwardInfo && g_GameData::AccountAwardInfo->BindState == 1;
    return !taken && !qnChannelUtil::isVisitorAccount();
}
RED_POINT(HeadFrame) { return g_Self::kActivityHandler->hasAccountBindNotify(); }

// Any state other than NO and END gives 1, YES included.
int qnActivityHandler::getStateValue(int state) { return state == State::NO ? 2 : state == State::END ? 3 : 1; }
