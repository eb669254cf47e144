// One treasure and its next level, the bonus of a whole hall, and the result of raising many at once
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/text/percent.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/openers.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/growth/growth_parts.h"
#include "game/heroes/treasure/treasure_handler.h"
#include "game/heroes/treasure/treasure_windows.h"

using g_Self::kTreasureHandler;

// Level 1 gives the first value and each further level adds the growth, rounded up at the end.
// With 10 and 2.5, level 4 gives 10 + 3 * 2.5 = 17.5, shown as 18. Level 0 gives 0, so awakening
// gains the whole first value.
static std::int64_t valueAt(const AttrTriple& attrGrowth, int level) {
    auto [attr, first, growth] = attrGrowth;
    return level > 0 ? std::int64_t(std::ceil(first + (level - 1) * growth)) : 0;
}

namespace {
// refresh() stores the treasure and its two levels, and the tap handlers read them from the window
// when they run. It must therefore come before any tap or event.
class tzTreasureUpWnd : public qnBaseWnd {
public:
    tzTreasureUpWnd() : qnBaseWnd("heroes/treasureup") {
        say("activate", 10166);  // "Activate"
        onTap("activate", [this] { pay(GS_Treasure_Activate_Req{treasureId}); });
        onTap("up", [this] { pay(GS_Treasure_LevelUpgrade_Req{treasureId}); });
        onTap("treasure", [this] { showAwardTip(EResourceType::Item, record().itemId); });
        // The rows are redrawn first, so the effects play over the new figures.
        onEvent(Event_Treasure_Data_Ack, [this] {
            refresh(treasureId);
            celebrate();
        });
        // Item changes affect just the copies, so there is no celebration here.
        onEvent(Event_Update_Item, [this] { refresh(treasureId); });
    }
    void refresh(int id) {
        treasureId = id;
        curLv = kTreasureHandler->getTreasureLevel(id);
        // At the cap both levels are equal, which leaves the gains empty and hides the tip below.
        nextLv = std::min(curLv + 1, getTreasureMaxLv(id));
        // Copies play no part in this, so a button may show while they are short; pay() checks
        // them at the tap.
        bool mayRise = getTreasureStep(record(), curLv, g_Self::getLevel());
        text("title", record().name);
        text("desc", record().desc);
        showTreasureIcon(*this, record());
        showTreasureCopies(*this, record());
        text("before", "Lv.%d", curLv);
        text("after", "Lv.%d", nextLv);
        show("activate", mayRise && curLv == 0);
        show("up", mayRise && curLv > 0);
        show("tip", !mayRise && curLv < nextLv);
        // The required level stands in the record of the level to be reached: going from 3 to 4
        // reads record 4.
        say("tip", 10329, qnTreasureUpgradeTable[nextLv].roleLvl);  // "Needs Lv.%d"
        refreshAttr();
    }
    // Heroes are reloaded on closing instead of after each step, so raising a treasure several
    // times in a row costs one request.
    void onHide() override { kTreasureHandler->renewHeroes(); }

private:
    const TreasureRow& record() const { return qnTreasureTable[treasureId]; }

    void refreshAttr() const {
        slots("attrs").fill(record().attrGrowth, [this](Panel row, const AttrTriple& growth) {
            // Both values are rounded before they are subtracted, so the gain matches the figures
            // shown. With 10 and 2.5, level 3 has 15 and level 4 has 18, which reads " +3".
            std::int64_t now = valueAt(growth, curLv), gain = valueAt(growth, nextLv) - now;
            qnHeroHelper::setHeroAttrTip(row, growth.Attr);
            row.text("now", now);
            row.text("gain", gain > 0 ? format(" +%d", gain) : "");
        });
    }
    void celebrate() const {
        constexpr float Apart = 0.2f;
        g_Audio->playSound(AudioDefine::UI_HERO_UPGRADE);
        auto& effects = run("attrs");
        // Each row adds its own wait and effect to the same sequence, so the rows light up one
        // after another instead of all together.
        for (Node* row : part("attrs").children())
            effects.wait(Apart).then([row] { playEffect(Panel(*row), "risen"); });
    }
    // Takes either request, since awakening and raising cost copies in the same way: an unawakened
    // treasure has nextLv 1 and pays the cost in record 1.
    void pay(auto request) const {
        if (afford({EResourceType::Item, record().itemId, qnTreasureUpgradeTable[nextLv].cost})) send(request);
    }

    int treasureId = 0, curLv = 0, nextLv = 0;
};

class tzTreasureAttrTipWnd : public qnBaseWnd {
public:
    tzTreasureAttrTipWnd() : qnBaseWnd("heroes/treasure_infotip") {}
    void refresh(int heroType) {
        using Attr = EAttrType;
        // Like the hall names, these strings must follow the order of the hero type values.
        constexpr int Titles = 13027;  // "All agility heroes gain:" and the others follow it
        constexpr std::array Shown{Attr::PhysicAttack, Attr::PhysicDefend, Attr::MagicAttack, Attr::MagicDefend,
                                   Attr::HP};
        auto& hall = kTreasureHandler->getHall(heroType);
        say("heading", Titles + heroType);
        text("power", hall.FV);
        // The rows come from the fixed list and not from the hall, so an attribute that the hall
        // doesn't raise yet still has its row, as a fixed bonus without a value.
        slots("attrs").fill(Shown, [&](Panel row, int attr) {
            auto found = std::ranges::find(hall.AttrList, attr, &AttrTriple::Attr);
            AttrTriple has = found != hall.AttrList.end() ? *found : AttrTriple{attr, EAttrAdditionType::Fixed};
            qnHeroHelper::setHeroAttrTip(row, attr);
            // Rounds up before the kind of bonus is looked at, so 12.3 shows as 13 in either form.
            const double value = std::ceil(has.Value);
            row.text("value", has.Add == EAttrAdditionType::Fixed ? decimal(value) : percent(value));
        });
    }
};

// Shows the list that takeUpgrade has rebuilt from the last reply, so it must be opened after
// that.
class tzTreasureFastUpWnd : public qnBaseWnd {
public:
    tzTreasureFastUpWnd() : qnBaseWnd("heroes/treasure_fastupgrade") {}
    void refresh() {
        list("changes")
            .fill(kTreasureHandler->updateTreasureList,
                  [](Panel row, const TreasureChange& risen) {
                      showTreasureIcon(row, qnTreasureTable[risen.Id]);
                      row.text("name", qnTreasureTable[risen.Id].name);
                      row.text("before", "Lv.%d", risen.oldLevel);
                      row.text("after", "Lv.%d", risen.Level);
                  })
            .scrollTo(0);
    }
    void onHide() override { kTreasureHandler->renewHeroes(); }
};
}

void showTreasureUpWnd(int treasureId) { openWnd<tzTreasureUpWnd>(treasureId); }
void showTreasureAttrTipWnd(int heroType) { openWnd<tzTreasureAttrTipWnd>(heroType); }
void showTreasureFastUpWnd() { openWnd<tzTreasureFastUpWnd>(); }

WINDOW(tzTreasureUpWnd, [] { showTreasureUpWnd(40); })
WINDOW(tzTreasureAttrTipWnd, [] { showTreasureAttrTipWnd(EHeroType::INT); })
WINDOW(tzTreasureFastUpWnd, [] {
    // The order is id, old level, new level. The second entry goes from 0 to 1, a treasure that
    // has just been awakened.
    kTreasureHandler->updateTreasureList = {{2, 1, 4}, {22, 0, 1}, {48, 9, 12}};
    showTreasureFastUpWnd();
})
