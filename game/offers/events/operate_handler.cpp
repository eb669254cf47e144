/*
 * Tells the rest of the game which events are running, what they drop and when a red point is due.
 * The records stay in g_GameData::OperateInfo; the handler adds the read marks of both hubs and
 * the ways to get an item. onNewEvents() has to run after new records are in place, because it
 * builds those ways from them. Running events are judged by the time of each call, so an answer
 * can change without new data.
 */
#include "game/offers/events/operate_handler.h"

#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/common_tables.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/red_point.h"
#include "game/offers/activity/activity_handler.h"
#include "game/offers/events/event_kinds.h"
#include "game/offers/mine/endless_mine_handler.h"
#include "game/offers/vip/vip_handler.h"

// A tab without a UUID is left out, so there can be fewer ids than tabs.
std::vector<std::string> eventIds(bool holiday) {
    std::vector<std::string> ids;
    for (const EventTab& tab : eventTabs(holiday))
        if (!tab.base.UUID.empty()) ids.push_back(tab.base.UUID);
    return ids;
}

void qnOperateHandler::onNewEvents() {
    normalRead.load();
    holidayRead.load();
    // Without this, ways from events that are gone would remain, and a second call would add the
    // rest twice.
    ways_.clear();
    auto add = [this](auto& awards) {
        for (const AwardInfo& award : awards) ways_.add(EItemGetWayType::GetWay_DirectBuy, award);
    };
    if (auto& gift = g_GameData::OperateInfo->RechargeGiftFreeAward) add(gift->AwardList);
    for (auto& event : g_GameData::OperateInfo->RechargeGiftList) {
        for (auto& goods : event.GoodsList) add(goods.AwardList);
        // A direct offer holds just an id; its awards are in the VIP shop table. An id without a
        // row adds nothing.
        for (auto& direct : event.DirectList)
            if (auto* row = qnVipDirectShopTable.getRecord(direct.DirectId)) add(row->awardList);
    }
}

bool qnOperateHandler::isShowTime(const OperateBaseInfo& event) { return isNowBetween(event.StartTm, event.EndTm); }

bool qnOperateHandler::isLive(const OperateEvent& event, bool holiday) {
    return isHoliday(event) == holiday && isShowTime(event.BaseInfo);
}

void qnOperateHandler::setActRead(const OperateEvent& event) {
    (isHoliday(event) ? holidayRead : normalRead).setRead(event.BaseInfo.UUID);
}

// Looks only at the type, not at the time: a listed event counts before its start and after its
// end too.
bool qnOperateHandler::hasNewServerOperate() const {
    bool found = false;
    forEachEventList([&found](auto list) {
        for (const OperateEvent& event : *g_GameData::OperateInfo.*list)
            found |= !event.BaseInfo.UUID.empty() && event.BaseInfo.Type == EOpeartePlanType::NewServer;
    });
    return found;
}

// False until the records are there. Holiday tabs don't count here, as they have a red point of
// their own.
bool qnOperateHandler::hasOperateGift() const {
    if (!g_GameData::OperateInfo) return false;
    return std::ranges::any_of(eventTabs(false), &EventTab::waits) || g_Self::kActivityHandler->hasZhanlingNotify() ||
           g_Self::kVipHandler->hasNoviceRechargeGift() || g_Self::kVipHandler->hasTwoCardNotify();
}
RED_POINT(Operate) { return g_Self::kOperateHandler->hasOperateGift(); }

bool qnOperateHandler::hasActNewTag() const { return std::ranges::any_of(eventTabs(false), &EventTab::isNew); }

// The hub isn't checked, so a holiday's double drop counts as well.
bool qnOperateHandler::isOperateDoubleDrop(int function) const {
    return std::ranges::any_of(g_GameData::OperateInfo->DoubleDropList,
                               [=](auto& event) { return event.FuncType == function && isShowTime(event.BaseInfo); });
}

bool qnOperateHandler::isPropsDropping(int propsId) const {
    const OperateInfo& events = *g_GameData::OperateInfo;
    auto dropsIt = [=](auto& event) { return event.PropsId == propsId && isShowTime(event.BaseInfo); };
    // A letter event drops several props, so each pair's id, letter[0], is compared.
    auto dropsLetter = [=](auto& event) {
        auto isIt = [=](auto& letter) { return letter[0] == propsId; };
        return std::ranges::any_of(event.Props, isIt) && isShowTime(event.BaseInfo);
    };
    return std::ranges::any_of(events.PropsExchangeList, dropsIt) ||
           std::ranges::any_of(events.ScratchCardList, dropsIt) || std::ranges::any_of(events.JiZiList, dropsLetter);
}

// The event and the player's card can both grant the time, and the later end counts: 500 and 800
// give 800. With neither, the result is 0.
double qnOperateHandler::getSuperCardEndTm() const {
    std::int64_t end = 0;
    for (const OperateEvent& event : g_GameData::OperateInfo->SuperCardList)
        if (isShowTime(event.BaseInfo)) end = event.BaseInfo.EndTm;
    if (auto& card = g_GameData::ActivityInfo->SuperCard) end = std::max(end, card->EndTm);
    return double(end);
}

double qnOperateHandler::getDirectGiftLeftTime(Uuid uuid) const {
    auto* event = byActId(&OperateInfo::RechargeGiftList, uuid);
    // -1 means that the event isn't running, which differs from 0 seconds left.
    return event ? secondsUntil(event->BaseInfo.EndTm) : -1;
}

bool qnHolidayHandler::hasHoliday() const { return g_GameData::OperateInfo && !eventTabs(true).empty(); }

bool qnHolidayHandler::hasHolidayGift() const {
    // The SuperCard tab doesn't light the holiday's red point. firstHoliday lights it without any
    // award waiting, but not before the records are there.
    auto waits = [](const EventTab& tab) { return tab.type != EOperateType::SuperCard && tab.waits(); };
    return g_GameData::OperateInfo && (firstHoliday || std::ranges::any_of(eventTabs(true), waits));
}
RED_POINT(Holiday) { return g_Self::kHolidayHandler->hasHolidayGift(); }

// The date is the server's, so the device's own clock doesn't affect the id.
int qnHolidayHandler::getHolidayCsvId() const {
    return getHolidayId(g_Self::kTimeHandler->getServerDateTime(), g_GameData::RoleBaseInfo->ServerId);
}
