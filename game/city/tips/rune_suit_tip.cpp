// The tooltip of what two or four runes of a suit give. Each state that it brings explains itself on a small card.
#include "game/city/tips/openers.h"
#include "game/city/tips/tip_parts.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/item.h"

namespace {
class tzTipMowenSuitWnd : public qnBaseWnd {
public:
    tzTipMowenSuitWnd() : qnBaseWnd("city/tip_mowensuit", TipOptions) {
        // A tap beside the card closes just the card; the tooltip stays.
        onTap("beside", [this] { show("layerBuff", false); });
    }

    // The buff's id tells both the suit and the number of runes: if it is the suit's buff2, the
    // tooltip is about two runes, otherwise about four. Without a suit, the head, condition and
    // states are hidden.
    void refresh(int buffId) {
        auto suit = getSuitRecordById(buffId);
        // The window is kept between showings, so a card left open the last time has to be hidden.
        show("layerBuff", false);
        for (auto id : {"head", "condition", "buffs"}) show(id, suit);
        if (suit) showSuit(*suit, suit->buff2 == buffId);
        text("text",
             qnHeroBuffTable.getRecord(buffId) ? getStringTable(11911) + getBuffDesc(buffId) : "");  // "Effect: "
    }

private:
    void showSuit(const MowenSuitRow& suit, bool ofTwo) {
        item("icon").refreshOther(suit.icon_big, "");
        showTipHead(*this, suit.name(), EQuality::Golden);
        picture("small", suit.icon);
        text("count", ofTwo ? "x2" : "x4");
        text("condition", getStringTable(11910) + getStringTable(ofTwo ? 11788 : 11789));  // "Worn together: 2 runes"
        slots("buffs").fill(ofTwo ? suit.buffList2 : suit.buffList4, [this](Panel cell, int id) {
            const HeroBuffRow& buff = qnHeroBuffTable[id];
            // A state without an icon has no visible cell, and so no card.
            cell.show("", !buff.showIcon.empty());
            if (!buff.showIcon.empty()) cell.picture("", buff.showIcon);
            // Holds a reference to the table's row, which must outlive the cell.
            cell.onTap("", [this, &buff] { onBuffs(buff); });
        });
    }

    void onBuffs(const HeroBuffRow& buff) {
        show("layerBuff");
        picture("buffIcon", buff.showIcon);
        text("buffName", buff.name);
        text("buffText", getBuffDesc(buff.id));
    }
};
}

// Exists for its initialiser, which registers the window as what showTipMowenSuitWnd opens, at
// program start.
static const bool opens = showTipMowenSuitWnd.by([](int buffId) { openWnd<tzTipMowenSuitWnd>(buffId); });

WINDOW(tzTipMowenSuitWnd, [] { showTipMowenSuitWnd(mowenSuitRecords.records().front().buff4); })
