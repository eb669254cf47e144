#include "game/offers/events/operate_handler.h"

#include "game/common/foundation/self_role.h"
#include "game/common/foundation/sync.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/common_tables.h"
#include "game/common/tables/vip_tables.h"
#include "game/modes/mine/endless_mine_handler.h"
#include "protocol/enums.h"

static bool isHoliday(const OperateEvent& event) { return event.BaseInfo.Type == EOpeartePlanType::Holiday; }

template <class Kind>
static void collect(std::vector<const OperateEvent*>& all, const std::vector<Kind>& events) {
    for (const Kind& event : events) all.push_back(&event);
}
template <class Single>
static void collect(std::vector<const OperateEvent*>& all, const std::optional<Single>& single) {
    if constexpr (std::is_base_of_v<OperateEvent, Single>)
        if (single) all.push_back(&*single);
}

// Of every kind, whether they run now or not.
static std::vector<const OperateEvent*> allEvents() {
    std::vector<const OperateEvent*> all;
    auto lister = [&all](const char*, const char*, const auto&... lists) { (collect(all, lists), ...); };
    g_GameData::OperateInfo->listFields(lister);
    return all;
}

static bool isRechargeGift(const OperateEvent* event) {
    return std::ranges::any_of(g_GameData::OperateInfo->RechargeGiftList, [=](auto& gift) { return &gift == event; });
}

std::vector<std::string> eventIds(bool holiday) {
    std::vector<std::string> ids;
    for (const OperateEvent* event : allEvents())
        if (isHoliday(*event) == holiday && !isRechargeGift(event)) ids.push_back(event->BaseInfo.UUID);
    return ids;
}

void qnOperateHandler::onAfterEnterGame() {
    normalRead.load();
    holidayRead.load();
    auto add = [this](auto& awards) {
        for (const AwardInfo& award : awards) ways_.add(EItemGetWayType::GetWay_DirectBuy, award);
    };
    if (auto& gift = g_GameData::OperateInfo->RechargeGiftFreeAward) add(gift->AwardList);
    for (auto& event : g_GameData::OperateInfo->RechargeGiftList) {
        for (auto& goods : event.GoodsList) add(goods.AwardList);
        for (auto& direct : event.DirectList)
            if (auto* row = qnVipDirectShopTable.getRecord(direct.DirectId)) add(row->awardList);
    }
}

bool qnOperateHandler::isShowTime(const OperateBaseInfo& event) {
    double now = g_Self::kTimeHandler->getServerTime();
    return event.EndTm && event.StartTm <= now && now <= event.EndTm;
}

bool qnOperateHandler::hasNewServerOperate() const {
    return std::ranges::any_of(allEvents(), [](const OperateEvent* event) {
        return !event->BaseInfo.UUID.empty() && event->BaseInfo.Type == EOpeartePlanType::NewServer;
    });
}

bool qnOperateHandler::isLive(const OperateEvent& event, bool holiday) {
    return isHoliday(event) == holiday && isShowTime(event.BaseInfo);
}

bool qnOperateHandler::hasActNewTag() const {
    return normalRead.hasUnread() || g_Self::kEndlessMineHandler->hasEndlessMineNewTag() ||
           g_Self::kNewTagHandler->isNewTag(ENewTagType::Deposit);
}

bool qnOperateHandler::isOperateDoubleDrop(int function) const {
    return std::ranges::any_of(g_GameData::OperateInfo->DoubleDropList,
                               [=](auto& event) { return event.FuncType == function && isShowTime(event.BaseInfo); });
}

double qnOperateHandler::getSuperCardEndTm() const {
    std::int64_t end = g_GameData::ActivityInfo->SuperCard ? g_GameData::ActivityInfo->SuperCard->EndTm : 0;
    for (bool holiday : {false, true})
        if (auto event = live(g_GameData::OperateInfo->SuperCardList, holiday))
            end = std::max(end, event->BaseInfo.EndTm);
    return double(end);
}

SYNC(GS_Operate_Data)
ON_ACK(GS_Operate_Data, PUT(OperateInfo), Event_Update_Operate, [] {
    g_Self::kOperateHandler->normalRead.load();
    g_Self::kOperateHandler->holidayRead.load();
})

bool qnHolidayHandler::hasHoliday() const {
    return std::ranges::any_of(allEvents(), [](auto* event) { return qnOperateHandler::isLive(*event, true); });
}

int qnHolidayHandler::getHolidayCsvId() const {
    return getHolidayId(g_Self::kTimeHandler->getServerDateTime(), g_GameData::RoleBaseInfo->ServerId);
}
