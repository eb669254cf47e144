// The bonus for six pieces of one quality, and the bonus for the next quality
#include "game/common/tables/equip_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/quality.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/equipment/openers.h"

// Fills one panel of the window, for the present quality or the next, with a heading in the colour
// of that quality and a row for each attribute.
static void showSuit(Panel suit, int quality, const std::vector<AttrTriple>& effect) {
    suit.say("heading", 13031, qnColor::getItemColorDesc(quality));  // "Full %s set"
    suit.quality("heading", quality);
    suit.slots("attrs").fill(effect, [](Panel row, const AttrTriple& attr) {
        qnHeroHelper::setHeroAttrTip(row, attr.Attr);
        row.text("value", attr.Value);
    });
}

namespace {
class tzEquipSuitWnd : public qnBaseWnd {
public:
    tzEquipSuitWnd() : qnBaseWnd("heroes/equip_suit") {}
    void refresh(int heroType, int quality) {
        std::vector qualities{quality};
        // An empty effect means that there is no better set. With quality 4, the panels show 4 and
        // 5 if the table has an effect for 5, and otherwise only 4.
        if (!qnEquipSuitTable(heroType, quality + 1).effect.empty()) qualities.push_back(quality + 1);
        slots("suits").fill(qualities, [=](Panel suit, int shown) {
            // Only the panel of the next quality gets the arrow.
            suit.show("arrow", shown > quality);
            showSuit(suit, shown, qnEquipSuitTable(heroType, shown).effect);
        });
    }
};
}

void showEquipSuitWnd(int heroType, int quality) { openWnd<tzEquipSuitWnd>(heroType, quality); }
WINDOW(tzEquipSuitWnd, [] { showEquipSuitWnd(EHeroType::STR, EQuality::Purple); })
