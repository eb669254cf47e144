/*
 * Lets the player pick a number with a stepper and hands it to a callback. An opener passes the
 * stack, its name and a starting number to refresh, which keeps the callback. The stepper then
 * writes its number to numSel_. The confirm button replies with that number, and closing or
 * tapping outside replies 0, so a caller must take 0 as a refusal.
 */
#include "game/heroes/bag/count_sel_wnd.h"

#include "game/common/tables/hero_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/stepper.h"

namespace {

class CountSelWnd : public qnBaseWnd {
public:
    CountSelWnd() : qnBaseWnd("heroes/itemcount_sel") {
        money({EMoneyType::Diamond, EMoneyType::Gold});
        onTap("confirm", [this] { reply(numSel_); });
        onTap("close", [this] { reply(0); });
    }
    void refresh(const AwardInfo& owned, const std::string& name, int start, CountAnswer answer) {
        answer_ = std::move(answer);
        item("thing").refreshAward(owned, {.name = false});
        text("name", name);
        showStepper(panel("count"),
                    {.most = int(owned.Count), .count = start, .changed = [this](int count) { numSel_ = count; }});
    }
    void onTapOutside() override { reply(0); }

private:
    // The window hides before the answer runs, so whatever the answer opens comes after this
    // window has been told to go.
    void reply(int count) {
        hide();
        fire(answer_, count);
    }
    int numSel_ = 1;
    CountAnswer answer_;
};
// The two empty classes share layout and code, but as distinct types they give openWnd and WINDOW
// a separate window for each question.
class tzBagItemCountSelWnd : public CountSelWnd {};
class tzDecomposeHeroCountSelWnd : public CountSelWnd {};

}

void showBagItemCountSelWnd(const AwardInfo& owned, CountAnswer answer) {
    openWnd<tzBagItemCountSelWnd>(owned, getAwardName(owned.Type, owned.Id), 1, std::move(answer));
}

void showDecomposeHeroCountSelWnd(const StackInfo& fragments, CountAnswer answer) {
    openWnd<tzDecomposeHeroCountSelWnd>(AwardInfo{EResourceType::HeroFrag, fragments.Id, fragments.Count},
                                        qnHeroTable[fragments.Id].name(), int(fragments.Count), std::move(answer));
}

WINDOW(tzBagItemCountSelWnd, [] { showBagItemCountSelWnd({EResourceType::EquipFrag, 150004, 12}, {}); })
WINDOW(tzDecomposeHeroCountSelWnd, [] { showDecomposeHeroCountSelWnd({.Id = 1001, .Count = 40}, {}); })
