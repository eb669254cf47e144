// The tooltip of a rune. It stays open while the rune gains levels, and marks the values that have risen.
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/text/percent.h"
#include "game/common/window/message_box.h"
#include "game/common/window/openers.h"
#include "game/common/window/wearers.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/runes/mowen_handler.h"
#include "game/heroes/runes/mowen_item.h"
#include "game/heroes/runes/mowen_messages.h"
#include "game/heroes/tips/tip_parts.h"
#include "protocol/rune.h"
#include "protocol/smelt.h"

// A fixed value is rounded up to a whole number, so 12.2 becomes "13". Any other kind is a
// fraction: 0.045 is passed on as 4.5, with two decimals.
static std::string getValueText(int add, double value) {
    return add == EAttrAdditionType::Fixed ? std::to_string(std::int64_t(std::ceil(value))) : percent(value * 100, 2);
}

// `mark`: the state "risen" or "new" of a row, or empty
static void showMark(Panel row, std::string_view mark) {
    row.state("marks", mark);
    row.show("light", !mark.empty());
    if (!mark.empty()) playFigure(row, "light", "animation");
}

namespace {
// Shows either a real rune or, while tip_.rune is null, only the template given by
// tip_.templateId. The taps change nothing here themselves: they send requests or call handlers,
// and Event_Update_Data leads to onUpdate(), which draws the new state and compares it with the
// old.
class tzTipMowenWnd : public qnBaseWnd {
public:
    // The taps are bound once, yet the window serves many runes. The callbacks therefore read tip_
    // when they run, and capture no rune here.
    tzTipMowenWnd() : qnBaseWnd("heroes/tip_mowen", TipOptions) {
        money({EMoneyType::Diamond, EMoneyType::Mochen});
        onTap("getWay", [this] { showGetWayWnd(EResourceType::Mowen, row().id, 0); });
        onTap("lock", [this] { toggleMowenLock(rune()); });
        onTap("levelUp", [this] { onLevelUp(); });
        onTap("decompose", [this] { onDeco(); });
        onLastTap(*this, "takeOff", [this] { onTakeOff(); });
        onLastTap(*this, "compare", [this] { showMowenCompareWnd(tip_.rune, tip_.heroTid); });
        onLastTap(*this, "wear", [this] { wearMowen(rune(), tip_.heroTid); });
        onEvent(Event_Update_Data, [this] { onUpdate(); });
    }

    void refresh(const MowenTip& tip) {
        tip_ = tip;
        // The rune is passed as its own predecessor, so nothing is marked as risen or new when the
        // tooltip opens. tip_ must already be set, as rune() and row() read it.
        refreshDetail(tip.rune);
        if (tip.rune) markMowenSeen(rune());
    }

private:
    // Requires tip_.rune. The sections whose buttons call this are hidden for a mere template.
    const MowenInfo& rune() const { return *tip_.rune; }
    const MowenRow& row() const { return qnMowenTable[tip_.rune ? rune().TemplateId : tip_.templateId]; }
    // The rune that the hero already wears in the position this one would take, or null if there
    // is none.
    Ref<MowenInfo> rival() const { return g_Self::kHeroHandler->getHeroMowenByPos(tip_.heroTid, row().type); }
    // Null at the highest level, which hides the "levelUp" button in showButtons().
    const MowenLevelRow* nextLevel() const { return mowenLevelRecords.getRecord(row().upId, rune().Level + 1); }

    void onUpdate() {
        if (!tip_.rune) return;
        // The id is read from the old rune before exchange() replaces it, and `before` keeps that
        // rune alive for the comparison. Marks appear only if the handler now holds another
        // object: one changed in place would be compared with itself. A null result means the rune
        // is gone, and the tooltip closes.
        auto before = std::exchange(tip_.rune, g_Self::kMowenHandler->getMowenById(rune().MowenId));
        if (tip_.rune) refreshDetail(before);
        else hide();
    }

    // `before`: the rune as last shown
    void refreshDetail(const Ref<MowenInfo>& before) {
        showAwardHead(*this, EResourceType::Mowen, row().id);
        showWearers(panel("wearers"), row().heroType);
        showSuit(mowenSuitRecords[row().suitId]);
        for (auto id : {"subs", "tools", "actions"}) show(id, bool(tip_.rune));
        showLock(*this, tip_.rune && rune().Collected);
        showMainAttr(before);
        if (!tip_.rune) return;
        // Replaces the plain name written by showAwardHead(), so it must come later. Levels count
        // from 1 but the suffix from 0: level 1 has none, level 4 gives "+3".
        if (rune().Level > 1) text("name", "%s +%d", getMowenName(row()), rune().Level - 1);
        showSubAttrs(before->SubAttrList);
        showButtons();
    }

    void showMainAttr(const Ref<MowenInfo>& before) {
        Panel main = panel("main");
        main.show("", !row().mainAttr.empty());
        if (row().mainAttr.empty()) return;
        const AttrGrowth& attr = row().mainAttr.front();
        qnHeroHelper::setHeroAttrTip(main, attr.attr);
        // A real rune brings its own current value; a template shows the base value from the
        // table, formatted by its kind.
        main.text("value", tip_.rune ? decimal(rune().MainAttr.Value) : getValueText(attr.add, attr.base));
        main.show("excellent", false);
        showMark(main, tip_.rune && rune().MainAttr.Value != before->MainAttr.Value ? "risen" : "");
    }

    void showSubAttrs(const std::vector<SubAttrInfo>& before) {
        slots("subs").fill(rune().SubAttrList, [&](Panel line, const SubAttrInfo& sub, int index) {
            showMowenSubAttr(line, sub);
            // Lines are matched by position, so the order must stay the same between updates. If
            // levels 1, 1 become 2, 1, 1, the first line is "risen", the second unmarked and the
            // third "new".
            showMark(line, index >= std::ssize(before) ? "new" : before[index].Level < sub.Level ? "risen" : "");
        });
    }

    void showSuit(const MowenSuitRow& suit) {
        // `pieces` is the id of a text such as "2 runes", not a number of runes. Without a buff
        // record the result is empty, and showLine() hides the line.
        auto bonus = [](int pieces, int buff) {
            return qnHeroBuffTable.getRecord(buff) ? getStringTable(19413, getStringTable(pieces), getBuffDesc(buff))
                                                   : "";
        };
        picture("suitIcon", suit.icon);
        text("suitName", suit.name);
        showLine(*this, "bonus2", bonus(11788, suit.buff2));  // "2 runes"
        showLine(*this, "bonus4", bonus(11789, suit.buff4));  // "4 runes"
    }

    void showButtons() {
        // A rune worn by a hero and opened without `heroTid` outside the bag can be taken off. An
        // unworn rune opened for a hero can be worn or broken down, and compared if that hero has
        // a rival rune in place.
        bool worn = getMowenSlot(rune()).HeroTid, forHero = tip_.heroTid;
        show("takeOff", worn && !forHero && !tip_.isBag);
        show("decompose", !worn);
        show("wear", forHero);
        show("compare", forHero && !tip_.isBag && rival());
        show("levelUp", nextLevel());
        if (nextLevel()) cost("levelUp", EMoneyType::Mochen, nextLevel()->exp);
        // Captures its own reference to the rune, so the check stays valid after tip_.rune has
        // been replaced or cleared.
        badge("levelUp", [shown = tip_.rune] { return g_Self::kMowenHandler->getMowenCanUpgrade(*shown); });
    }

    // Requires a next level, which the visibility of the button ensures. The tooltip stays open,
    // so that the following update can mark what has risen.
    void onLevelUp() const {
        if (hasEnoughMoney(EMoneyType::Mochen, nextLevel()->exp)) send(GS_Mowen_LevelUpgrade_Req{getMowenSlot(rune())});
        else showGetWayWnd(EResourceType::Money, EMoneyType::Mochen, 0);
    }

    void onTakeOff() const {
        MowenSlot bag{.SlotType = EEquipSlotType::Bag, .MowenId = rune().MowenId};
        send(GS_Hero_MowenWear_Req{getMowenSlot(rune()), bag});
    }

    void onDeco() const {
        if (rune().Collected) return g_Bubble.bubbleInfo(11813);  // "This rune is locked. Unlock it first."
        // "Break down this rune for %d magic dust?"
        showMessageBoxWnd(getStringTable(11855, mowenLevelRecords(row().upId, rune().Level).deExp),
                          [id = rune().MowenId] {
                              send(GS_Bag_MowenDecompose_Req{{id}});
                              hideWnd<tzTipMowenWnd>();
                          });
    }

    MowenTip tip_;
};
}

static const bool opens = showMowenTipsWnd.by([](MowenTip tip) {
    // The window indexes the table through row() without checking, so an unknown template is
    // turned away here.
    if (qnMowenTable.getRecord(tip.rune ? tip.rune->TemplateId : tip.templateId)) openWnd<tzTipMowenWnd>(tip);
});

WINDOW(tzTipMowenWnd, [] {
    // Works on a copy, so the values set below don't end up in the player's rune.
    MowenInfo rune = *g_Self::kMowenHandler->getUnHeroMowenList(EMowenType::Type3).at(0);
    rune.New = false;
    rune.SubAttrList = {{{EAttrType::HP, EAttrAdditionType::Percent, 0.045}, true, 3},
                        {{EAttrType::Speed, EAttrAdditionType::Fixed, 12}}};
    showMowenTipsWnd({.rune = std::make_shared<MowenInfo>(rune), .heroTid = 1001});
})
