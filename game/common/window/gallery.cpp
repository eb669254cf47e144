// Shows every shared widget in all its states on one screen, as a reference for building windows.
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/carousel.h"
#include "game/common/window/flag_name.h"
#include "game/common/window/item.h"
#include "game/common/window/pager.h"
#include "game/common/window/quality.h"
#include "game/common/window/stepper.h"
#include "game/common/window/stroll.h"
#include "game/common/window/wearers.h"

namespace {
// The constructor fills everything once, from table rows and fixed figures, and there is no
// refresh. To show another state of a widget, add an entry to one of the lists below.
class tzGalleryWnd : public qnBaseWnd {
public:
    tzGalleryWnd() : qnBaseWnd("common/gallery", {.begins = true}) {
        money({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
        const std::vector qualities{1, 2, 3, 4, 5, 6, 7, 8};
        slots("qualities").fill(qualities, [](Panel place, int quality) {
            // refreshOther() gives every cell the golden frame, so the quality is set after it.
            place.item("").refreshOther("glyph/🗡️", "1234567");
            place.quality("", quality);
        });
        slots("names").fill(qualities, [](Panel place, int quality) {
            place.text("", qnColor::getItemColorDesc(quality));
            place.quality("", quality);
        });

        // The first row of each table stands for its kind. begin() is dereferenced directly, so
        // none of these tables may be empty.
        int item = qnItemTable.begin()->id, equip = qnEquipTable.begin()->id, hero = qnHeroTable.begin()->id;
        AwardList kinds{{EResourceType::Money, EMoneyType::Diamond, 100},
                        {EResourceType::Money, EMoneyType::Gold, 1234567},
                        {EResourceType::Item, item, 5},
                        {EResourceType::Props, qnPropsTable.begin()->id, 20},
                        {EResourceType::Box, qnBoxTable.begin()->id, 1},
                        {EResourceType::Gem, qnGemTable.begin()->id, 3},
                        {EResourceType::Equip, equip, 1},
                        {EResourceType::EquipFrag, equip, 12},
                        {EResourceType::Hero, hero, 1},
                        {EResourceType::HeroFrag, hero, 30},
                        {EResourceType::Mowen, qnMowenTable.begin()->id, 1},
                        {EResourceType::Flag, qnFlagTable.begin()->id, 1}};
        // Each option acts only where it applies. The rarity mark appears on Hero and HeroFrag,
        // Hero shows no number in spite of its count of 1, and of the two moneys Diamond shines
        // while Gold doesn't.
        slots("kinds").fill(kinds, {.name = true, .rarity = true, .effect = true});

        const std::vector<std::function<void(tzItem&)>> fillings{
            [=](tzItem& cell) {
                // A QualityLevel other than 0 picks the frame by that level. With both flags set,
                // the rarity takes the upper place and the type moves below it.
                cell.refreshHero({.TemplateId = hero, .Level = 80, .QualityLevel = 30, .Star = 7}, true, true);
            },
            [=](tzItem& cell) { cell.refreshNpc(qnHeroTable[hero], 40); },
            [=](tzItem& cell) { cell.refreshHeroFrag(EResourceType::HeroFrag, hero, true, false); },
            [=](tzItem& cell) {
                // Stars on equipment need a Star above 0 and at least Purple quality, and this one
                // meets both conditions.
                cell.refreshEquip(
                    {.equip = {.TemplateId = equip, .Quality = EQuality::Purple, .Level = 12, .Star = 8}});
            },
            [=](tzItem& cell) { cell.refreshSkill(qnHeroTable[hero].skillId[0]); },
            [=](tzItem& cell) { cell.refreshAward(EResourceType::Item, item, "3/10", {.name = false}); },
            [=](tzItem& cell) { cell.refreshOther("ui/plus", ""); },
            [=](tzItem& cell) {
                cell.refreshAward(EResourceType::Item, item, 5, {.name = false});
                cell.grey = true;
            }};
        slots("fillings").fill(fillings, [](Panel place, auto& show) { show(place.item("")); });

        slots("stars").fill(std::vector{0, 3, 8}, [](Panel place, int lit) { place.stars("", lit); });
        showWearers(panel("wearers"), {EHeroType::AGI, EHeroType::STR});
        cost("cheap", EMoneyType::Gold, 1500);
        cost("dear", EMoneyType::Diamond, 12345678);
        cost("up", {EResourceType::Item, item, 1200});
        cost("buy", EMoneyType::Diamond, 0);
        tabs({"tab1", "tab2", "tab3"}, {}, [](int tab) { return tab < 2; });
        selectTab(0);
        badge("tab2", [] { return true; });
        countdown("time", serverNow() + 100'000);
        showMovingParts();
    }

private:
    void showMovingParts() {
        // The carousel uses indices 0 to 6 of this list and the pager 0 to 2, so it must keep at
        // least three heroes.
        const std::vector heroes{1001, 1201, 1003, 1101, 1301, 1010, 1102};
        // The id after the first one must exist too. It gives a flag other than the one among the
        // kinds above.
        setFlagAndName(panel("who"), "[color=0xFF0000]Ann", qnFlagTable.begin()->id + 1);
        // The count is one short of the most, so the upper limit is a single step away.
        showStepper(panel("count"), {.most = 30, .count = 29});
        part<Stroll>("stroll").refreshNamed({1001, 1201, 1003});
        part<Stroll>("stroll").talkNowAndThen();
        // The list is local, so the callback copies it. A reference would dangle once this method
        // has returned.
        part<Carousel>("carousel").fill(int(heroes.size()), [=](Panel place, int index) {
            place.item("").refreshAward(EResourceType::Hero, heroes[index], 1, {.name = false});
            // With no tip and no onTap, action() is empty and the cell refuses the touch, which
            // leaves it to the carousel.
            place.item("").needTip = false;
        });
        // Index 3 is the middle of 0 to 6, with three heroes on either side.
        part<Carousel>("carousel").select(3, 0);
        // Set before fill(), so that it is in place when the pages are made. Only the last of the
        // three pages answers true.
        part<Pager>("pager").waits = [](int page) { return page == 2; };
        part<Pager>("pager").fill(
            3, [=](Panel banner, int page) { banner.text("name", qnHeroTable[heroes[page]].name()); });
    }
};
}
static void showGalleryWnd() { openWnd<tzGalleryWnd>(); }
WINDOW(tzGalleryWnd, [] { showGalleryWnd(); })
