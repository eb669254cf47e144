/*
 * Labels a list of hero type badges, adding "None" if the list is empty, and gives each badge its
 * picture and an explanation.
 */
#include "game/common/window/wearers.h"

#include "game/common/text/language.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/openers.h"

constexpr int TypeTexts = 11617;  // "Agility hero: strong against intelligence" and the others follow it

void showWearers(const Panel& wearers, const std::vector<int>& heroTypes) {
    // "For:", "None"
    wearers.text("for", getStringTable(10050) + (heroTypes.empty() ? " " + getStringTable(10296) : ""));
    wearers.slots("types").fill(heroTypes, [](Panel badge, int type) {
        badge.part<Button>("").setPicture(getHeroTypeIconPath(type));
        // Type 2, for instance, shows string 11617 + 2 = 11619.
        badge.onTap("", [=] { showTextTip(getStringTable(TypeTexts + type), &badge.root()); });
    });
}
