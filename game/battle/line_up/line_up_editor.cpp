/*
 * Edits the line-up for any window that has the right parts, with or without an enemy opposite.
 * Taps and drags don't touch the pedestals: they change kFormation and save, and the owner of the
 * editor calls onFormationChanged() when the update event arrives. That call redraws slots, list,
 * scores and flag from the handler's state. The list keeps its order until sortHeroes() runs
 * again.
 */
#include "game/battle/line_up/line_up_editor.h"

#include "game/battle/line_up/team_parts.h"
#include "game/battle/screen/arms_relation_wnd.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/common/window/function_lock.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/flags/flag_figure.h"
#include "game/heroes/flags/flag_handler.h"
#include "game/heroes/flags/flag_parts.h"
#include "protocol/line_up.h"

using g_Self::kFormation;

static void takeOut(int hero) {
    // Does nothing for an empty slot, or while the tutorial is guiding the player. The last hero
    // can't be taken out.
    if (!hero || Windows::isGuiding()) return;
    if (kFormation->getWorkingHeroCount() <= 1)
        return g_Bubble.bubbleInfo(10198);  // "Place at least one hero in your squad."
    kFormation->removeHero(hero);
    kFormation->save();
}

static void putIn(int hero) {
    // Takes the first free slot of the field: with 1, 2 and 4 occupied, the hero goes to 3.
    for (int slot = 1; slot <= FieldSlots; ++slot) {
        if (kFormation->heroAt(slot)) continue;
        kFormation->replace(slot, hero);
        // Saved as a tap, which is what lets showSlot() make the newcomer speak.
        return kFormation->save(true);
    }
    g_Bubble.bubbleInfo(10704);  // "Your squad is full."
}

void toggleInLineUp(int hero) {
    if (kFormation->isWorking(hero)) takeOut(hero);
    else putIn(hero);
}

static void moveHero(int from, int to) {
    kFormation->exchange(from, to, kFormation->heroAt(from));
    kFormation->save();
}

LineUpEditor::LineUpEditor(Panel window, bool withEnemy)
    : field(window, withEnemy ? TeamField::AgainstEnemy : TeamField::Alone),
      window_(window),
      withEnemy_(withEnemy),
      teams_(window, SavedTeamList::Apply, applySavedTeam) {
    field.onTap = [](int slot) { takeOut(kFormation->heroAt(slot)); };
    // Empty slots can't be lifted. A lesson may forbid more; without its hooks every hero may be
    // lifted and dropped anywhere.
    field.mayLift = [](int slot) {
        return kFormation->heroAt(slot) && (!g_DragLesson.mayLift || g_DragLesson.mayLift(slot));
    };
    field.mayDropOn = [](int slot) { return !g_DragLesson.mayDropOn || g_DragLesson.mayDropOn(slot); };
    field.onDrop = moveHero;
    explainScores(window);
    window.onTap("btnAuto", [] { kFormation->onAutoFormation(); });
    window.onTap("armsHelp", showArmsRelationWnd);
    window.onTap("ownFlag", [] {
        if (g_Self::getFlagTid() > 0) showFlagDetailWnd();
    });
    window.onTap("savedTeams", [this] {
        isTeam = !isTeam;
        showChoice();
    });
    window.onEvent(Event_Update_Flag, [this] {
        refreshFlag();
        window_.text("ownPower", g_Self::getFightValue());  // the flag counts towards it
    });
}

void LineUpEditor::refresh() {
    for (int slot = 1; slot <= FieldSlots; ++slot) field.slot(slot).talk().resetBubbleState();
    // Cleared before the slots are drawn, or heroes would greet the player as newcomers merely
    // because the window opened.
    kFormation->isSelfClick = false;
    window_.show("savedTeams", g_GameData::LayoutInfo && !isLockNoTip(EFuncType::Layout));
    sortHeroes();
    onFormationChanged();
}

void LineUpEditor::sortHeroes() {
    heroDescList.clear();
    // Placed heroes come first, then the idle ones.
    for (auto& group : {g_Self::kHeroHandler->getWorkHeros(), g_Self::kHeroHandler->getNoUseHeros()})
        for (auto& hero : group) heroDescList.push_back(hero->HeroBaseInfo.TemplateId);
}

void LineUpEditor::onFormationChanged() {
    window_.text("ownPower", g_Self::getFightValue());
    window_.picture("legend", getFormationBigSkillIcon(g_GameData::BattleLayout->FormationId));
    for (int slot = 1; slot <= FieldSlots; ++slot) showSlot(slot);
    window_.list("heroes").fill(heroDescList, [this](Panel cell, int hero) { showHero(cell, hero); });
    showScores(window_, kFormation->slots);
    showChoice();
    refreshFlag();
}

void LineUpEditor::showSlot(int slot) {
    auto& pedestal = field.slot(slot);
    auto hero = FieldHero::owned(kFormation->heroAt(slot));
    // Must be worked out before the pedestal is refreshed, while it still holds the previous hero.
    // A hero dragged to another slot counts as new there too, but stays silent unless the change
    // came from a tap.
    bool newcomer = hero.templateId && hero.templateId != pedestal.getSlotTemplateId();
    pedestal.refresh(hero);
    if (newcomer && kFormation->isSelfClick) field.speak(slot);
    if (hero.templateId && withEnemy_)
        pedestal.showArrows(getArmsScore(templatesBySlot(*g_GameData::EnemyTeam), hero.armsType, slot));
}

void LineUpEditor::showHero(Panel cell, int hero) const {
    bool placed = kFormation->isWorking(hero);
    auto mark = placed ? "image/tz_formation/worker.png" : nullptr;
    showHeroCell(cell, hero, {.dimmed = placed, .mark = mark, .onTap = [hero] { toggleInLineUp(hero); }});
}

void LineUpEditor::showChoice() {
    window_.picture("savedTeams", isTeam ? "image/tz_button/btn_edit2.png" : "image/tz_button/btn_edit1.png");
    window_.show("heroes", !isTeam);
    window_.show("teamChoice", isTeam);
    // The saved teams are refreshed only while they are visible, so switching to them has to pass
    // through here.
    if (isTeam) teams_.refresh();
}

void LineUpEditor::refreshFlag() const {
    auto flag = g_Self::kFlagHandler->getTeamFlag();
    // Without a flag, zeros are passed on for template and star.
    window_.part<FlagFigure>("ownFlagFigure")
        .show(flag ? flag->TemplateId : 0, g_GameData::BattleLayout->ChangeTid, flag ? flag->Star : 0);
}
