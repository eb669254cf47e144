/*
 * Turns holds and drags into raw touches on the stage, with game time running between press and
 * release, and reads back what the slots show. Line-ups can also be set without taps, by writing
 * to the shared formation and saving it.
 */
#include "tests/battle/line_up_game.h"

#include "engine/scene/stage.h"
#include "game/battle/line_up/team_field.h"
#include "game/heroes/collection/formation_handler.h"

void LineUpGame::hold(std::string_view id) {
    forgetLastTap();
    Point at = middle(id);
    stage().touchDown(0, at);
    run(0.7);
    stage().touchUp(0, at);
    run(0.1);
}

void LineUpGame::drag(std::string_view from, Point to) {
    forgetLastTap();
    stage().touchDown(0, middle(from));
    stage().touchMove(0, to);
    run(0.2);
    shot("drag");
    stage().touchUp(0, to);
    run(0.5);
}

int LineUpGame::heroOn(std::string_view slot) { return dynamic_cast<tzFormationSlot&>(part(slot)).getSlotTemplateId(); }

std::vector<int> LineUpGame::speakers() {
    std::vector<int> slots;
    for (int slot = 1; slot <= FieldSlots; ++slot)
        if (dynamic_cast<tzFormationSlot&>(part(format("slot%d", slot))).talk().visible) slots.push_back(slot);
    return slots;
}

void LineUpGame::lineUp(const std::vector<int>& heroes) {
    // Emptied first, so slots beyond the given heroes hold 0; the list mustn't be longer than the
    // slots.
    g_Self::kFormation->slots = {};
    std::ranges::copy(heroes, g_Self::kFormation->slots.begin());
    g_Self::kFormation->save();
    run(0.3);
}
