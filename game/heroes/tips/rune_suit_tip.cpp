// The tooltip for the bonus of two or four runes of a suit. A tap on one of its buffs explains it on a small card.
#include "game/common/tables/skill_tables.h"
#include "game/common/window/item.h"
#include "game/heroes/tips/tip_parts.h"
#include "game/heroes/tips/tips.h"

// A suit's own bonus has no icon: in battle, that would hover over the hero all the time. The suit's icon replaces it.
static std::string getSign(const HeroBuffRow& buff, const MowenSuitRow& suit) {
    bool isBonus = buff.id && (buff.id == suit.buff2 || buff.id == suit.buff4);
    return buff.showIcon.empty() && isBonus ? suit.icon : buff.showIcon;
}

namespace {
class tzTipMowenSuitWnd : public qnBaseWnd {
public:
    tzTipMowenSuitWnd() : qnBaseWnd("heroes/tip_mowensuit", TipOptions) {
        onTap("beside", [this] { show("layerBuff", false); });
    }

    // Two suits may give the same bonus: `suitId` says which is meant.
    void refresh(int buffId, int suitId) {
        auto suit = mowenSuitRecords.getRecord(suitId);
        if (!suit) suit = getSuitRecordById(buffId);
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
        text("condition",
             getStringTable(11910) + getStringTable(ofTwo ? 11788 : 11789));  // "Worn together: ", "2 runes", "4 runes"
        slots("buffs").fill(ofTwo ? suit.buffList2 : suit.buffList4, [&](Panel cell, int id) {
            const HeroBuffRow& buff = qnHeroBuffTable[id];
            std::string sign = getSign(buff, suit);
            cell.show("", !sign.empty());
            if (!sign.empty()) cell.picture("", sign);
            cell.onTap("", [this, &buff, sign] { onBuffs(buff, sign); });
        });
    }

    void onBuffs(const HeroBuffRow& buff, const std::string& sign) {
        show("layerBuff");
        picture("buffIcon", sign);
        text("buffName", buff.name);
        text("buffText", getBuffDesc(buff.id));
    }
};
}

void showTipMowenSuitWnd(int buffId, int suitId) { openWnd<tzTipMowenSuitWnd>(buffId, suitId); }

WINDOW(tzTipMowenSuitWnd, [] { showTipMowenSuitWnd(mowenSuitRecords.records().front().buff4, 0); })
