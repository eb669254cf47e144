/*
 * Names the running event by its start time, so that each new round counts as unread; outside its
 * time the list is empty.
 */
#include "game/modes/mine/endless_mine_handler.h"

#include "game/offers/events/operate_handler.h"

std::vector<std::string> tzEndlessMineHandler::shown() {
    auto& mine = *g_GameData::EndlessMineBaseInfo;
    if (!qnOperateHandler::isShowTime({.StartTm = mine.StartTm, .EndTm = mine.EndTm})) return {};
    return {std::to_string(mine.StartTm)};
}
