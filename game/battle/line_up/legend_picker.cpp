/*
 * Lets the player choose one legend from cards. A tap only moves selectId and redraws; the caller
 * learns of the choice through his callback, once the change button is tapped. FormationId
 * remembers the starting point, against which the selection is compared.
 */
#include "game/battle/line_up/legend_picker.h"

#include "game/battle/line_up/saved_team_list.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/text/markup.h"
#include "game/common/window/bubble.h"
#include "game/heroes/collection/formation_handler.h"

LegendPicker::LegendPicker() : qnBaseWnd("battle/techChange", {.begins = true}) {
    onTap("change", [this] { onChange(); });
    // A changed line-up drops an unconfirmed selection and returns to the legend that the window
    // was opened with.
    onEvent(Event_Update_Formation, [this] {
        selectId = FormationId;
        fill();
    });
}

void LegendPicker::refresh(int formation, std::function<void(int)> onChange) {
    selectId = FormationId = formation;
    onChange_ = std::move(onChange);
    fill();
}

void LegendPicker::onTouch(int formation) {
    if (!g_Self::kFormation->isTechOpen(formation)) return g_Bubble.bubbleInfo(10015);  // "Not activated"
    selectId = formation;
    fill();
}

void LegendPicker::onChange() {
    // The callback runs after closing, so it may open another window.
    closeAfter([this] { fire(onChange_, selectId); });
}

void LegendPicker::fill() {
    slots("legends").fill(qnFormationCsvTable, [this](Panel card, const FormationRow& row) { showLegend(card, row); });
    // Offered only for an awakened legend that differs from the starting one, so confirming always
    // means a change.
    show("change", selectId != FormationId && g_Self::kFormation->isTechOpen(selectId));
}

void LegendPicker::showLegend(Panel card, const FormationRow& row) {
    auto skill = g_Self::kFormation->getFormationActSkill(row.id);
    card.root().id = format("legend%d", row.id);
    card.state("", !g_Self::kFormation->isTechOpen(row.id) ? "locked" : row.id == selectId ? "selected" : "");
    card.picture("icon", row.icon);
    card.text("name", row.name);
    card.text("skill",
              removeColorString(qnFormationSkillCsvTable[row.actSkill].getSkillLabel(skill ? skill->Level : 0)));
    card.onTap("card", [this, id = row.id] { onTouch(id); });
}

namespace {
class tzMultEditTechChangeWnd : public LegendPicker {};
}
void showMultEditTechChangeWnd(int formation, std::function<void(int)> onChange) {
    openWnd<tzMultEditTechChangeWnd>(formation, std::move(onChange));
}
WINDOW(tzMultEditTechChangeWnd, [] { showMultEditTechChangeWnd(FirstFormation, {}); })
