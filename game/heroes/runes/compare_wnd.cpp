// Comparing a rune with the one a hero wears in the same slot
#include "game/common/foundation/holdings.h"
#include "game/common/tables/resource_tables.h"
#include "game/common/text/percent.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/openers.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/runes/mowen_handler.h"
#include "game/heroes/runes/mowen_item.h"
#include "game/heroes/runes/mowen_messages.h"

// Draws either side of the comparison, so the offered and the worn rune show the same fields. The
// template must be in qnMowenTable, which is indexed without a check.
static void showRuneCard(Panel card, const MowenInfo& rune) {
    auto& row = qnMowenTable[rune.TemplateId];
    card.text("title", std::string(trim(getMowenName(row) + " " + getMowenLevelString(rune))));
    card.quality("title", row.quality);
    card.quality("frame", row.quality);
    card.picture("rune", row.icon);
    qnHeroHelper::setHeroAttrTip(card.panel("main"), rune.MainAttr.Attr);
    card.panel("main").text("value", decimal(rune.MainAttr.Value));
    card.slots("subs").fill(rune.SubAttrList, showMowenSubAttr);
    // Passing MostForBonus as the count lists every bonus the suit has, not those this hero has
    // reached.
    showSuitBonuses(card.slots("bonuses"), {{row.suitId, MostForBonus}});
}

namespace {
class tzMowenCompareWnd : public qnBaseWnd {
public:
    tzMowenCompareWnd() : qnBaseWnd("heroes/mowencompare") {
        money({EMoneyType::Mochen});
        // The rune and the hero are copied into the closure, so the request does not depend on the
        // window's members while it closes.
        onTap("wear", [this] { closeAfter([rune = rune_, hero = heroTid_] { wearMowen(*rune, hero); }); });
        onTap("lock", [this] { toggleMowenLock(*rune_); });
        onTap("getWay", [this] { showGetWayWnd(EResourceType::Mowen, rune_->TemplateId, 0); });
        onEvent(Event_Update_Data, [this] { follow(); });
    }
    // Both members must be set before fill, since worn() reads them to find the other rune.
    void refresh(const Ref<MowenInfo>& rune, int heroTid) {
        rune_ = rune;
        heroTid_ = heroTid;
        fill();
        if (worn()) markMowenSeen(*rune);
    }

private:
    // The slot comes from the offered rune's own type, so both runes compared belong to the same
    // slot. Null means the hero wears nothing there.
    Ref<MowenInfo> worn() const {
        return g_Self::kHeroHandler->getHeroMowenByPos(heroTid_, qnMowenTable[rune_->TemplateId].type);
    }
    // Fetches the offered rune again by its id after a data update, so that the lock and level
    // shown are current. A rune found neither in the bag nor on a hero closes the window.
    void follow() {
        auto now = g_Self::kMowenHandler->getMowenById(rune_->MowenId);
        if (!now) return hide();
        rune_ = now;
        fill();
    }
    // Asks for the worn rune each time, so putting on another one changes the comparison. With an
    // empty slot the "worn" card is hidden and left unfilled.
    void fill() {
        auto old = worn();
        showRuneCard(panel("offered"), *rune_);
        show("locked", rune_->Collected);
        show("worn", bool(old));
        show("nothing", !old);
        if (old) showRuneCard(panel("worn"), *old);
    }

    Ref<MowenInfo> rune_;
    int heroTid_ = 0;
};
}

// A null rune or one with an unknown template opens nothing; the window itself relies on both
// having been checked here.
void showMowenCompareWnd(Ref<MowenInfo> rune, int heroTid) {
    if (rune && qnMowenTable.getRecord(rune->TemplateId)) openWnd<tzMowenCompareWnd>(rune, heroTid);
}
WINDOW(tzMowenCompareWnd, [] {
    int hero = g_Self::kHeroHandler->getWorkHeros().at(0)->HeroBaseInfo.TemplateId;
    showMowenCompareWnd(g_Self::kMowenHandler->getUnHeroMowenList(EMowenType::Type3).at(0), hero);
})
