// Every shared widget in its states, on one screen: for whoever builds the next window.
#include "game/tables/equip_tables.h"
#include "game/text/language.h"
#include "game/window/base_wnd.h"
#include "game/window/item.h"
#include "game/window/quality.h"
#include "game/window/wearers.h"

// Fills the whole layout in its constructor and has no refresh, so opening it again shows the same
// contents until the window is freed and built anew.
class tzGalleryWnd : public qnBaseWnd {
public:
    tzGalleryWnd() : qnBaseWnd("gallery") {
        // One place for each quality from 1 to 8, with the colour and the quality mark side by
        // side for comparison.
        slots("qualities").fill(std::vector{1, 2, 3, 4, 5, 6, 7, 8}, [](Panel place, int quality) {
            place.item("").refreshOther("glyph/🗡️", qnColor::getItemColorDesc(quality));
            place.quality("", quality);
        });
        // Ids come from the first row of each table, so no particular row is needed, but a table
        // without rows would leave nothing to read. The amounts run from 1 to 1234567 to show how
        // short and long numbers fit.
        AwardList all{{EResourceType::Money, EMoneyType::Diamond, 100},
                      {EResourceType::Money, EMoneyType::Gold, 1234567},
                      {EResourceType::Item, qnItemTable.begin()->id, 5},
                      {EResourceType::Props, qnPropsTable.begin()->id, 20},
                      {EResourceType::Box, qnBoxTable.begin()->id, 1},
                      {EResourceType::Gem, qnGemTable.begin()->id, 3},
                      {EResourceType::Equip, qnEquipTable.begin()->id, 1},
                      {EResourceType::EquipFrag, qnEquipTable.begin()->id, 12},
                      {EResourceType::Hero, qnHeroTable.begin()->id, 1},
                      {EResourceType::HeroFrag, qnHeroTable.begin()->id, 30},
                      {EResourceType::Mowen, qnMowenTable.begin()->id, 1},
                      {EResourceType::Flag, qnFlagTable.begin()->id, 1}};
        slots("kinds").fill(all, {.name = true, .rarity = true, .effect = true});
        // No star lit, some lit, and 8 lit.
        slots("stars").fill(std::vector{0, 3, 8}, [](Panel place, int lit) { place.stars("", lit); });
        showWearers(panel("wearers"), {EHeroType::AGI, EHeroType::STR});
        money({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
        // Costs of zero and of six digits show both ends of the width.
        cost("cheap", EMoneyType::Gold, 0);
        cost("dear", EMoneyType::Diamond, 123456);
        cost("up", {EResourceType::Item, qnItemTable.begin()->id, 1200});
        cost("buy", EMoneyType::Diamond, 0);
    }
};
void showGalleryWnd() { openWnd<tzGalleryWnd>(); }
WINDOW(tzGalleryWnd, [] { showGalleryWnd(); })
