#include "game/offers/events/operate_handler.h"

#include "game/common/foundation/self_role.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/common_tables.h"
#include "game/common/tables/vip_tables.h"
#include "game/modes/mine/endless_mine_handler.h"
#include "protocol/enums.h"

static bool isHoliday(const OperateEvent& event) { return event.BaseInfo.Type == EOpeartePlanType::Holiday; }

std::vector<std::string> eventIds(bool holiday) {
    std::vector<std::string> ids;
    for (auto& [kind, events] : *g_GameData::OperateInfo)
        for (auto& event : events)
            if (isHoliday(event) == holiday && kind != "RechargeGiftList") ids.push_back(event.BaseInfo.UUID);
    return ids;
}

void qnOperateHandler::onAfterEnterGame() {
    normalRead.load();
    holidayRead.load();
    auto gifts = g_GameData::OperateInfo->find("RechargeGiftList");
    if (gifts == g_GameData::OperateInfo->end()) return;
    auto add = [this](auto& awards) {
        for (const AwardInfo& award : awards) ways_.add(EItemGetWayType::GetWay_DirectBuy, award);
    };
    for (auto& event : gifts->second) {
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
    for (auto& [kind, events] : *g_GameData::OperateInfo)
        for (auto& event : events)
            if (!event.BaseInfo.UUID.empty() && event.BaseInfo.Type == EOpeartePlanType::NewServer) return true;
    return false;
}

const OperateEvent* qnOperateHandler::live(const std::string& kind, bool holiday) const {
    auto found = g_GameData::OperateInfo->find(kind);
    if (found == g_GameData::OperateInfo->end()) return nullptr;
    for (auto& event : found->second)
        if (isHoliday(event) == holiday && isShowTime(event.BaseInfo)) return &event;
    return nullptr;
}

bool qnOperateHandler::hasActNewTag() const {
    return normalRead.hasUnread() || g_Self::kEndlessMineHandler->hasEndlessMineNewTag() ||
           g_Self::kNewTagHandler->isNewTag(ENewTagType::Deposit);
}

double qnOperateHandler::getSuperCardEndTm() const {
    std::int64_t end = g_GameData::ActivityInfo->SuperCard ? g_GameData::ActivityInfo->SuperCard->EndTm : 0;
    for (bool holiday : {false, true})
        if (auto event = live("SuperCardList", holiday)) end = std::max(end, event->BaseInfo.EndTm);
    return double(end);
}

bool qnHolidayHandler::hasHoliday() const {
    for (auto& [kind, events] : *g_GameData::OperateInfo)
        if (g_Self::kOperateHandler->live(kind, true)) return true;
    return false;
}

int qnHolidayHandler::getHolidayCsvId() const {
    return getHolidayId(g_Self::kTimeHandler->getServerDateTime(), g_GameData::RoleBaseInfo->ServerId);
}
