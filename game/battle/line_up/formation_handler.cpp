/*
 * Overwrites the slots with the server's layout, zeroing missing ones, then announces it.
 */
#include "game/battle/line_up/formation_handler.h"

void qnFormationHandler::updateServerFormation(const BattleLayout& layout) {
    slots = {};
    std::copy_n(layout.Layout.begin(), std::min(layout.Layout.size(), slots.size()), slots.begin());
    Event_Update_Formation.send();
}
