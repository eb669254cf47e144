// The line-up, the saved teams, and what players may see of each other's teams.
#include "server/heroes/line_up.h"
#include "server/common/battles.h"
#include "server/common/names.h"
#include "server/common/players.h"
#include "server/common/population.h"

// Slots beyond the field aren't kept, but must hold the player's own heroes, too.
static std::vector<int> checkedField(const Player& player, std::span<const int> slots) {
    for (int hero : slots) {
        // Zero is an empty slot. Several are allowed, so they skip the check for duplicates.
        if (!hero) continue;
        need(player.findHero(hero), EErrorCode::NotOwned);
        // Counted over all slots, so a hero can't stand on the field and beyond it at once.
        need(std::ranges::count(slots, hero) == 1);
    }
    auto field = slots.first(FieldSlots);
    // At least one hero must stand on the field itself. Heroes beyond it don't count.
    need(std::ranges::count(field, 0) < FieldSlots);
    return {field.begin(), field.end()};
}

static int checkedLegend(const Player& player, int formation) {
    auto& legends = player.read(g_GameData::FormationInfo).FormationList;
    need(std::ranges::count(legends, formation, &FormationEntry::FormationId) > 0, EErrorCode::NotOwned);
    return formation;
}

void tellLineUp(Player& player, LineUpChanged& ack) {
    // Comes before the reads, so that the answer holds the values that follow from the change.
    workOut(player);
    ack.BattleLayout = player.read(g_GameData::BattleLayout);
    ack.BattleTeam = teamOf(player);
}

SERVE(GS_Formation_SetLayout) {
    player[g_GameData::BattleLayout].Layout = checkedField(player, req.Layout);
    tellLineUp(player, ack);
}

SERVE(GS_Formation_SetFormation) {
    player[g_GameData::BattleLayout].FormationId = checkedLegend(player, req.FormationId);
    tellLineUp(player, ack);
}

SERVE(GS_Layout_SetBattle) {
    auto& layout = player[g_GameData::BattleLayout];
    layout.Layout = checkedField(player, req.Layout);
    // Both parts change before a single answer is built.
    layout.FormationId = checkedLegend(player, req.FormationId);
    tellLineUp(player, ack);
}

static std::vector<SavedTeam> numbered(std::vector<SavedTeam>& teams) {
    // Positions count from 1. The stored teams are renumbered, and the caller gets a copy for the
    // answer.
    for (int index = 0; auto& team : teams) team.Index = ++index;
    return teams;
}

static auto teamAt(std::vector<SavedTeam>& teams, int index) {
    // The iterator holds only until teams are added or removed, so a new team must be appended
    // before the call.
    need(index >= 1 && index <= int(teams.size()));
    return teams.begin() + (index - 1);
}

SERVE(GS_Layout_Set) {
    auto& teams = player[g_GameData::LayoutInfo];
    needName(req.Name);
    need(req.Index <= MaxSavedTeams, EErrorCode::LimitReached);
    // Only the checks matter here, and the returned field is dropped: the team is saved as the
    // request has it.
    checkedField(player, req.Layout);
    checkedLegend(player, req.FormationId);
    // With 3 teams saved, 4 appends an empty one to be overwritten, and 5 is refused by teamAt.
    if (req.Index == int(teams.size()) + 1) teams.emplace_back();
    *teamAt(teams, req.Index) = req;
    ack.LayoutInfo = teams;
}

SERVE(GS_Layout_SortTop) {
    auto& teams = player[g_GameData::LayoutInfo];
    auto team = teamAt(teams, req.Index);
    // Moves one team to the front and keeps the order of the others: A, B, C with index 3 becomes
    // C, A, B.
    std::rotate(teams.begin(), team, team + 1);
    ack.LayoutInfo = numbered(teams);
}

SERVE(GS_Layout_Remove) {
    auto& teams = player[g_GameData::LayoutInfo];
    teams.erase(teamAt(teams, req.Index));
    ack.LayoutInfo = numbered(teams);
}

// Without the list, even an empty one, the client doesn't offer saved teams.
ENTERS(savedTeams) { numbered(player[g_GameData::LayoutInfo]); }
NEW_ROLE(savedTeams) { player[g_GameData::LayoutInfo].clear(); }
RICH_ROLE(savedTeams) {  // the current team, and the same one reversed
    auto& standing = player.read(g_GameData::BattleLayout);
    SavedTeam team{.Index = 1, .Name = "Vanguard", .FormationId = standing.FormationId};
    std::copy_n(standing.Layout.begin(), FieldSlots, team.Layout.begin());
    SavedTeam turned{.Index = 2, .Name = "Rearguard", .FormationId = standing.FormationId};
    std::ranges::reverse_copy(team.Layout, turned.Layout.begin());
    player[g_GameData::LayoutInfo] = {team, turned};
}

TipsInfo lineUpOf(const Player& player) {
    BattleTeam team = teamOf(player);
    TipsInfo shown{.RoleBaseInfo = team.RoleBaseInfo, .HeroList = team.HeroList};
    for (auto& hero : shown.HeroList)  // without the battle's factor
        for (auto& attribute : hero.AttrList) attribute.Value /= team.Factor;
    // A zero id means the team has no flag, and the field stays unset.
    if (team.Flag.TemplateId) shown.Flag = team.Flag;
    if (team.Formation.FormationId) shown.Formation = team.Formation;
    return shown;
}
