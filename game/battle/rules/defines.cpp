/*
 * Turns battle seconds into ticks, and formation slots into places on the field. The functions for
 * rows, columns and fronts pick a slot that stands for the group, ask getCombatHeroPos for its
 * place and may shift it towards the enemy. A slot outside the formation gives an empty Point
 * before any shift.
 */
#include "game/battle/rules/defines.h"

// Heights grow upwards, so the top row has the greatest.
constexpr std::array<float, 3> RowHeights = {665, 525, 385};
constexpr std::array<float, 2> LeftColumns = {250, 90}, RightColumns = {480, 640};  // front column first
constexpr int FrontMiddle = 2, BackMiddle = 5;
constexpr int LastSlot = 9;  // records may use three more slots than the field has

int ticksOf(double seconds) {
    constexpr double Slack = 1e-6;  // 0.1 s must be 30 ticks, though as a double it comes out slightly higher
    // A started tick counts in full: 0.101 s is 30.3 ticks and becomes 31.
    return std::max(int(std::ceil(seconds * TicksPerSecond - Slack)), 0);
}

static Point ahead(Point place, int side, float offset) { return {place.x + towardsEnemy(side) * offset, place.y}; }

Point getCombatHeroPos(int side, int slot) {
    int row = getTargetFormationRow(slot), column = getTargetFormationColumn(slot);
    // Row 0 marks a slot off the field; without this return the indexes below would be -1.
    if (!row) return {};
    return {(side == ForceType::Left ? LeftColumns : RightColumns)[column - 1], RowHeights[row - 1]};
}

int getCombatFormationLine(float y) {
    // A unit between two rows belongs to the lower one: a height of 600 gives row 2.
    if (y >= RowHeights[0]) return 1;
    return y >= RowHeights[1] ? 2 : 3;
}

// Rows 1 to 3 give 4, 14 and 24.
int getLineZOrder(float y) { return getCombatFormationLine(y) * 10 - 6; }

Point getCombatCenterPos() { return {360, RowHeights[1]}; }

Point getFormationCenterPos(int side) { return ahead(getCombatHeroPos(side, BackMiddle), side, 70); }

Point getFormationRowCenterPos(int side, int slot) {
    int column = getTargetFormationColumn(slot);
    return column ? getCombatHeroPos(side, column == 1 ? FrontMiddle : BackMiddle) : Point{};
}

Point getFormationLineFristPos(int side, int slot) {
    // Slots 7 to 9 wrap onto rows 1 to 3: slot 8 gives (8 - 1) % 3 + 1 = 2.
    return slot >= 1 && slot <= LastSlot ? getCombatHeroPos(side, (slot - 1) % 3 + 1) : Point{};
}

Point getFormationLineFristFrontPos(int side, int slot, float offset) {
    return ahead(getFormationLineFristPos(side, slot), side, offset);
}

Point getFormationCenterFrontPos(int side, float offset) {
    return getFormationLineFristFrontPos(side, FrontMiddle, offset);
}

Point getFormationRowFrontPos(int side, int slot, float offset) {
    return getFormationLineFristFrontPos(side, slot, offset);
}
