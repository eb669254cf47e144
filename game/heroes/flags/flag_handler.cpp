#include "game/heroes/flags/flag_handler.h"

#include "protocol/formation.h"
#include "protocol/holdings.h"

const FlagRow* qnFlagHandler::getShownFlag() const {
    auto& flags = *g_GameData::FlagList;
    auto& team = *g_GameData::BattleLayout;
    auto own = std::ranges::find_if(flags, [&](auto& flag) { return flag->FlagId == team.FlagId; });
    if (own == flags.end()) return nullptr;
    return qnFlagTable.getRecord(team.ChangeTid ? team.ChangeTid : (*own)->TemplateId);
}
