#include "game/heroes/flags/flag_handler.h"

#include "protocol/formation.h"
#include "protocol/holdings.h"

Ref<FlagInfo> qnFlagHandler::getTeamFlag() const {
    for (auto& flag : *g_GameData::FlagList)
        if (flag->FlagId == g_GameData::BattleLayout->FlagId) return flag;
    return nullptr;
}

const FlagRow* qnFlagHandler::getShownFlag() const {
    auto flag = getTeamFlag();
    int look = g_GameData::BattleLayout->ChangeTid;
    return flag ? qnFlagTable.getRecord(look ? look : flag->TemplateId) : nullptr;
}
