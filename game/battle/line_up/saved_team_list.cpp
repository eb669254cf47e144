/*
 * Shows the saved teams as rows and turns what the player does with them into requests. Renaming,
 * moving to the top and deleting change nothing locally: they send, and Event_SetMultLayout then
 * makes the list refresh. What a tap on a card does is left to the callback given to the
 * constructor. Team indexes count from 1, which lets menu_ use 0 for "no menu open".
 */
#include "game/battle/line_up/saved_team_list.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/window/item.h"
#include "game/common/window/message_box.h"
#include "game/common/window/names.h"
#include "game/heroes/collection/formation_handler.h"
#include "protocol/line_up.h"

static std::string nameOfPlace(int index) { return format(getLayoutTable("Team %d"), index); }

// In English if a name may not contain the language's letters.
std::string defaultTeamName(int index) {
    std::string name = nameOfPlace(index);
    return nameFault(name) ? format("Team %d", index) : name;
}

// Without a saved team at this index nothing is sent. The copy doesn't resize its target, so the
// request's Layout must have room for every slot of the team.
void applySavedTeam(int index) {
    auto team = findSavedTeam(index);
    if (!team) return;
    GS_Layout_SetBattle_Req request{.FormationId = team->FormationId};
    std::ranges::copy(team->Layout, request.Layout.begin());
    send(request);
}

// The legend and every slot must agree: the same heroes in other places are a different team.
static bool isLineUp(const SavedTeam& team) {
    return team.FormationId == g_GameData::BattleLayout->FormationId &&
           std::ranges::equal(team.Layout, g_Self::kFormation->field());
}

static void renameTeam(const SavedTeam& team) {
    // The callback runs later, when the list may have changed, so it holds its own copy of the
    // team. The request carries the whole team, with only the name replaced.
    showChangeTextWnd(team.Name, [team](const std::string& name) {
        GS_Layout_Set_Req request{team};
        request.Name = name;
        send(request);
    });
}

static void deleteTeam(int index) {
    showMessageBoxWnd(getStringTable(11900), [index] { send(GS_Layout_Remove_Req{index}); });  // "Delete this squad?"
}

SavedTeamList::SavedTeamList(Panel window, Use use, std::function<void(int)> chosen)
    : window_(window), use_(use), chosen_(std::move(chosen)) {
    window.onEvent(Event_SetMultLayout, [this] { refresh(); });
}

void SavedTeamList::refresh() {
    menu_ = 0;
    // When applying, three saved teams give the rows 1 to 3, which relies on the teams being
    // numbered without gaps.
    std::vector<int> indexes(use_ == Edit ? MaxSavedTeams : g_GameData::LayoutInfo->size());
    std::iota(indexes.begin(), indexes.end(), 1);
    window_.show("noTeams", indexes.empty());
    window_.list("teams").fill(indexes, [this](Panel row, int index) { showRow(row, index); });
}

void SavedTeamList::openMenu(int index) {
    menu_ = index;
    window_.list("teams").view.refresh();
}

void SavedTeamList::showRow(Panel row, int index) {
    auto team = findSavedTeam(index);
    // With teams 1 to 3 saved, row 4 is free because row 3 has a team, while row 5 is dimmed. Row
    // 1 has no predecessor, hence its own condition.
    bool firstFree = !team && (index == 1 || findSavedTeam(index - 1));
    row.root().id = format("team%d", index);
    row.state("", team ? (menu_ == index ? "menu" : "") : firstFree ? "free" : "dimmed");
    bool marked = team && use_ == Apply && isLineUp(*team);
    row.picture("card", marked ? "image/tz_formation/mult_editcell2.png" : "image/tz_formation/mult_editcell1.png");
    row.text("name", team ? team->Name : nameOfPlace(index));

    auto& card = row.part<Button>("card");
    card.setEnabled(team || firstFree);
    card.onTap = [this, index] { chosen_(index); };
    // Cleared before the return for places without a team, so that a card filled earlier for a
    // team doesn't keep its long press.
    card.onLongPress = nullptr;
    card.onEvent = [this](std::string_view event) {
        // Pressing any team's card closes the open menu, before the tap or long press is decided.
        if (event == "down" && menu_) openMenu(0);
    };
    if (!team) return;
    card.onLongPress = [this, index] { openMenu(index); };
    showTeam(row, *team);
    bindMenu(row, *team);
}

// An id that isn't among the player's heroes leaves its place without a picture.
void SavedTeamList::showTeam(Panel row, const SavedTeam& team) const {
    row.picture("legend", getFormationBigSkillIcon(team.FormationId));
    row.slots("members").fill(team.Layout, [](Panel place, int id) {
        auto hero = getHeroByTemplateId(id);
        place.show("member", hero != nullptr);
        if (hero) place.item("member").refreshHero(hero->HeroBaseInfo, true);
    });
}

// The handlers outlive this call, so they hold copies of the team or its index instead of the
// reference.
void SavedTeamList::bindMenu(Panel row, const SavedTeam& team) {
    row.onTap("closeMenu", [this] { openMenu(0); });
    row.onTap("rename", [team] { renameTeam(team); });
    row.onTap("toTop", [index = team.Index] { send(GS_Layout_SortTop_Req{index}); });
    row.onTap("delete", [index = team.Index] { deleteTeam(index); });
}
