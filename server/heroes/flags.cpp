// Flags gain stars from other flags. One of them leads the team, with its own look or another flag's.
#include "game/common/tables/common_tables.h"
#include "game/common/tables/resource_tables.h"
#include "protocol/flag.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/common/serve.h"
#include "server/heroes/line_up.h"

// What flag() finds must also match the given id by isSame(), or the flag counts as not owned.
static FlagInfo& needFlag(Player& player, const GivenId& id) {
    FlagInfo* flag = player.flag(id);
    need(flag && flag->FlagId.isSame(id), EErrorCode::NotOwned);
    return *flag;
}

// Other players see the flag's look beside the player's name.
static void hoist(Player& player, LineUpChanged& ack) {
    // Reads the leading flag and its look from the layout, so callers must have changed the layout
    // before they come here.
    const BattleLayout& team = player.read(g_GameData::BattleLayout);
    int own = needFlag(player, team.FlagId).TemplateId;
    // A ChangeTid of 0 means that no look is borrowed.
    player.role().FlagTid = team.ChangeTid ? team.ChangeTid : own;
    tellLineUp(player, ack);
}

SERVE(GS_Flag_StarUpgrade) {
    needFunction(player, EFuncType::Flag);
    FlagInfo& flag = needFlag(player, req.FlagId);
    auto& row = qnFlagTable[flag.TemplateId];
    // Flags with change set can lend their look in GS_Flag_ChangeSet, but gain no stars.
    need(!row.change);
    need(flag.Star < row.maxStar, EErrorCode::MaxLevel);
    auto& step = need(flagStarRecords.getRecord(flag.Star));
    need(std::ssize(req.CostList) == step.costNum);
    for (auto& id : req.CostList) {
        need(step.takes(flag, needFlag(player, id)));
        need(id != player.read(g_GameData::BattleLayout).FlagId, EErrorCode::InUse);
        // Each flag goes at once, so an id that is listed twice fails in needFlag() the second
        // time and can't count as two.
        player.remove(EResourceType::Flag, id);
    }
    ++flag.Star;
}

SERVE(GS_Flag_RemoveNew) { needFlag(player, req.FlagId).New = false; }

SERVE(GS_Flag_Set) {
    needFunction(player, EFuncType::Flag);
    player[g_GameData::BattleLayout].FlagId = req.FlagId;
    hoist(player, ack);
}

SERVE(GS_Flag_ChangeSet) {
    auto& look = qnFlagTable[needFlag(player, req.FlagId).TemplateId];
    need(look.change != 0);
    // Tested before the diamonds are paid, so choosing the present look again costs nothing.
    need(look.id != player.read(g_GameData::BattleLayout).ChangeTid, EErrorCode::InUse);
    player.pay(EMoneyType::Diamond, gameCommonTable->flag.changeDiamond);
    player[g_GameData::BattleLayout].ChangeTid = look.id;
    hoist(player, ack);
}

SERVE(GS_Flag_ChangeCancel) {
    // With 0, hoist() falls back to the leading flag's own look. The diamonds paid for the
    // borrowed one aren't returned.
    player[g_GameData::BattleLayout].ChangeTid = 0;
    hoist(player, ack);
}

// Two more of the first flag, still marked as new.
RICH_ROLE(flags) {
    // Must come before give(), or the loop would clear the mark of the two new flags as well.
    for (auto& flag : player[g_GameData::FlagList]) flag->New = false;
    player.give(EResourceType::Flag, qnFlagTable.begin()->id, 2);
}
