/*
 * Answers questions about the flags in g_GameData and takes in the server's answers about them.
 * The team's flag is the one named by BattleLayout, which may also carry another flag's look.
 */
#include "game/heroes/flags/flag_handler.h"

#include "engine/base/log.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/bubble.h"
#include "game/heroes/collection/formation_handler.h"
#include "protocol/flag.h"

bool isTeamFlag(const FlagInfo& flag) { return flag.FlagId == g_GameData::BattleLayout->FlagId; }

Ref<FlagInfo> qnFlagHandler::getFlagByFlagId(std::string_view flagId) const {
    for (auto& flag : *g_GameData::FlagList)
        if (flag->FlagId == flagId) return flag;
    return nullptr;
}

Ref<FlagInfo> qnFlagHandler::getTeamFlag() const { return getFlagByFlagId(g_GameData::BattleLayout->FlagId); }

// A ChangeTid replaces the flag's own look, but without a team flag the result is null even if one
// is set.
const FlagRow* qnFlagHandler::getShownFlag() const {
    auto flag = getTeamFlag();
    int look = g_GameData::BattleLayout->ChangeTid;
    return flag ? qnFlagTable.getRecord(look ? look : flag->TemplateId) : nullptr;
}

bool qnFlagHandler::hasNew() const { return std::ranges::any_of(*g_GameData::FlagList, &FlagInfo::New); }

Flags qnFlagHandler::getFlagList() const {
    Flags flags = *g_GameData::FlagList;
    // False sorts before true, so the team's flag leads, and the negated stars put the highest
    // first. Comparing lengths before text puts "9" ahead of "10".
    std::ranges::sort(flags, {}, [](auto& flag) {  // ids are numbers, so the shorter one is smaller
        return std::tuple(!isTeamFlag(*flag), -flag->Star, flag->TemplateId, flag->FlagId.size(), flag->FlagId);
    });
    return flags;
}

// Takes the first flag found of each template that allows a change of look; later ones of that
// template are skipped.
Flags qnFlagHandler::getFlagChangeList() const {
    Flags looks;
    std::set<int> seen;
    for (auto& flag : *g_GameData::FlagList)
        if (qnFlagTable[flag->TemplateId].change && seen.insert(flag->TemplateId).second) looks.push_back(flag);
    return looks;
}

static void takeFlag(LineUpChanged& ack) {
    // Leaves before anything is changed, since the lines below need the team.
    if (!ack.BattleTeam) return warning("The answer about a flag tells nothing of the team");
    g_Self::kFormation->BattleTeam = makeRef(*ack.BattleTeam);
    g_GameData::BattleLayout.edit() = ack.BattleLayout;
    g_GameData::RoleBaseInfo.edit() = ack.BattleTeam->RoleBaseInfo;
    // Comes after the team, layout and role info have been replaced.
    change(ack);
}

ON_ACK(GS_Flag_StarUpgrade, change, toast(10676))  // "Upgraded!"
ON_ACK(GS_Flag_RemoveNew, change)
ON_ACK(GS_Flag_Set, takeFlag, Event_Update_BaseInfo, Event_Update_Flag)
ON_ACK(GS_Flag_ChangeSet, takeFlag, Event_Update_Flag)
ON_ACK(GS_Flag_ChangeCancel, takeFlag, Event_Update_Flag)
