/*
 * Lets the player choose an event's heroes from all they own. The choice lives in formationSlots,
 * a copy of the player's formation, so that formation's slots stay untouched, while the legend is
 * written straight to the team. refresh must run after construction, as it fills the hero list;
 * changes to the slots then end in onFormationChanged, which redraws everything. onConfirm asks
 * and hands slots and legend to the subclass's sendChoice.
 */
#include "game/modes/event_team/team_editor.h"

#include "game/battle/line_up/legend_picker.h"
#include "game/battle/line_up/team_parts.h"
#include "game/battle/screen/arms_relation_wnd.h"
#include "game/common/foundation/holdings.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/item.h"
#include "game/common/window/message_box.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/tips/tips.h"
#include "protocol/line_up.h"

using g_Self::kFormation;

EventTeamEditor::EventTeamEditor(EventTeam& team, int sceneId)
    : qnBaseWnd("modes/event_formation", {.full = true, .outside = "", .begins = true}),
      team_(team),
      formationSlots(kFormation->slots.begin(), kFormation->slots.end()) {
    // The choice starts from the legend of the player's own layout. It is kept in the team because
    // the legend picker gets a pointer to this field.
    team.formationId = g_GameData::BattleLayout->FormationId;
    part<qnCombatScene>("scene").load(sceneId);
    field_.onTap = [this](int slot) {
        isSelfClick = true;
        // An empty slot passes 0; toggle finds a 0 among the slots and sets it to 0 again, so
        // nothing changes.
        toggle(formationSlots[slot - 1]);
    };
    field_.onDrop = [this](int from, int to) {
        isSelfClick = true;
        std::swap(formationSlots[from - 1], formationSlots[to - 1]);
        onFormationChanged();
    };
    explainScores(*this);
    onTap("spriteLegendIcon", [this] { showTechChangeWnd(&team_.formationId); });
    onTap("armsHelp", showArmsRelationWnd);
    onTap("btnAuto", [this] { onAutoFormation(); });
    onTap("confirm", [this] { onConfirm(); });
    onTap("savedTeams", [this] {
        isTeam = !isTeam;
        showChoice();
    });
    onTap("manage", showMultEditWnd);
    onEvent(Event_Update_Formation, [this] { onFormationChanged(); });
}

void EventTeamEditor::refresh() {
    show("savedTeams", g_GameData::LayoutInfo && !isLockNoTip(EFuncType::Layout));
    heroDescList.clear();
    // The order is fixed here. Placing a hero only dims its cell, so the list doesn't jump under
    // the player's finger.
    for (auto& hero : kFormation->getSortedAllHeros()) heroDescList.push_back(hero->HeroBaseInfo.TemplateId);
    onFormationChanged();
}

void EventTeamEditor::onFormationChanged() {
    picture("legend", getFormationBigSkillIcon(team_.formationId));
    for (int slot = 1; slot <= FieldSlots; ++slot) showSlot(slot);
    list("heroes").fill(heroDescList, [this](Panel cell, int hero) {
        // Looks through all slots, not just the field, as toggle does when it removes a hero.
        bool placed = std::ranges::count(formationSlots, hero);
        showHeroCell(cell, hero, {.dimmed = placed, .onTap = [this, hero] { toggle(hero); }});
        cell.item("icon").onLongPress = [hero] {
            if (auto owned = getHeroByTemplateId(hero)) showOwnHeroTip(*owned, false);
        };
    });
    showScores(*this, formationSlots);
    showChoice();
}

void EventTeamEditor::showSlot(int slot) {
    auto& pedestal = field_.slot(slot);
    auto hero = FieldHero::owned(formationSlots[slot - 1]);
    // Compared before the refresh, which replaces the pedestal's hero. A redraw with the same hero
    // stays silent, while after a swap of two heroes both count as newcomers.
    bool newcomer = hero.templateId && hero.templateId != pedestal.getSlotTemplateId();
    pedestal.refresh(hero);
    if (newcomer && isSelfClick) field_.speak(slot);
}

void EventTeamEditor::showChoice() {
    picture("savedTeams", isTeam ? "image/tz_button/btn_edit2.png" : "image/tz_button/btn_edit1.png");
    show("heroes", !isTeam);
    show("teamChoice", isTeam);
    if (isTeam) savedTeams_.refresh();
}

// A slot is also free if its hero is no longer owned.
void EventTeamEditor::toggle(int hero) {
    auto field = std::span(formationSlots).first(FieldSlots);
    auto free = std::ranges::find_if(field, [](int there) { return !getHeroByTemplateId(there); });
    // Removing wins over placing, so a tap on a placed hero works on a full field too. A new hero
    // takes the first free slot: with owned heroes in 1 and 3 it goes to 2.
    if (auto placed = std::ranges::find(formationSlots, hero); placed != formationSlots.end()) *placed = 0;
    else if (free != field.end()) *free = hero;
    else return g_Bubble.bubbleInfo(10704);  // "Your squad is full."
    onFormationChanged();
}

void EventTeamEditor::applySaved(int index) {
    auto saved = findSavedTeam(index);
    if (!saved) return;
    // Keeps a whole team that arrives at once from speaking.
    isSelfClick = false;
    // Clears everything first, so a saved layout shorter than LineUpSlots leaves the remaining
    // slots empty. It must not be longer, since the copy doesn't grow the vector.
    formationSlots.assign(LineUpSlots, 0);
    std::ranges::copy(saved->Layout, formationSlots.begin());
    onFormationChanged();
}

void EventTeamEditor::onAutoFormation() {
    isSelfClick = false;
    formationSlots.assign(team_.kind.slotsAfterReset, 0);
    placeByLiking(formationSlots, kFormation->getSortedAllHeros(), FieldSlots);
    onFormationChanged();
}

void EventTeamEditor::onConfirm() {
    auto isOwned = [](int hero) { return getHeroByTemplateId(hero) != nullptr; };
    // Counts only owned heroes, so a leftover id can't pass for a chosen one.
    int count = int(std::ranges::count_if(std::span(formationSlots).first(WorkingSlots), isOwned));
    if (count == 0) return g_Bubble.bubbleInfo(10198);  // "Place at least one hero in your squad."
    // Reads the legend and slots when the player agrees, not when the question is opened.
    auto go = [this] { sendChoice({team_.formationId, formationSlots}); };
    // With 6 heroes the player is told that the choice is final; with 4 the other message offers 2
    // more.
    if (count >= FieldSlots)
        return showMessageBoxWnd(getStringTable(11880), go);  // "The heroes can't be changed later."
    // "You can choose %d more heroes."
    showMessageNewBoxWnd(getStringTable(11879, FieldSlots - count), {}, go, getStringTable(10442), {},
                         getStringTable(10443));
}
