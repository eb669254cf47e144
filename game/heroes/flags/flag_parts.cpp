/*
 * Fills the flag cells and stands that the flag windows share. The colour comes from the flag's
 * stars, the icon and name from its template.
 */
#include "game/heroes/flags/flag_parts.h"

#include "game/common/foundation/animation_names.h"
#include "game/common/tables/resource_tables.h"
#include "game/heroes/flags/flag_figure.h"

static void showStars(Panel panel, const FlagInfo& flag) {
    int stars = std::max(0, FlagStarRow::shown(flag.Star));
    panel.stars("stars", stars, stars);
}

void showFlagItem(Panel cell, const FlagInfo& flag) {
    cell.quality("flag", flagStarRecords[flag.Star].quality);
    cell.picture("icon", qnFlagTable[flag.TemplateId].icon);
    showStars(cell, flag);
    cell.show("new", flag.New);
    // Clears both marks, so a caller that wants one must set it after this call.
    cell.show("chosen", false);
    cell.show("tick", false);
}

void showFlagStand(Panel stand, const FlagInfo& flag, int nextStar) {
    auto& row = qnFlagTable[flag.TemplateId];
    // A pointer, because the tap below captures by value: with a reference, it would capture a
    // copy of the figure itself.
    auto* figure = &stand.part<FlagFigure>("figure");
    figure->show(flag.TemplateId, 0, flag.Star);  // in its own look
    stand.onTap("wave", [=] { figure->playAnimationOnce(ANIMATION_SEQUENCE_PHYATTACK); });
    stand.text("name", row.name);
    stand.quality("name", flagStarRecords[flag.Star].quality);
    stand.text("skill", row.getSkillLabel(flag.Star, nextStar));
    showStars(stand, flag);
}
