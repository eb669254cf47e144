// Awakening and raising a whole hall at once: the confirmation, and the results
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/souls/soul_handler.h"
#include "game/heroes/souls/soul_windows.h"

using SoulSteps = std::vector<HeroSoulStep>;

// The first hero's type stands for the whole list, so all steps must belong to one hall. The list
// must not be empty; canShow sees to that before a window opens.
static int hallOf(const SoulSteps& steps) { return qnHeroTable[steps.front().TemplateId].heroType; }

// Run before either window that takes steps is opened, since both call hallOf, which reads the
// first step and looks up its hero. An empty list is also logged, while an unknown hero just gives
// false.
static bool canShow(const SoulSteps& steps) {
    if (steps.empty()) warning("an answer about a hall of souls lacks its UpgradeList");
    return !steps.empty() && isKnownHero(steps.front().TemplateId);
}

// Sums the gain of each hero: steps from 1 to 4 and from 1 to 3 make 3 + 2 = 5 levels.
static int levelsGained(const SoulSteps& steps) {
    int levels = 0;
    for (auto& step : steps) levels += step.After - step.Before;
    return levels;
}

static void showLevels(Panel pair, int before, int after) {
    pair.text("before", "Lv.%d", before);
    pair.text("after", "Lv.%d", after);
}

namespace {

// Asks before a whole hall is raised. Confirming only sends the request; the window closes when
// the soul update arrives, or by cancelling.
class tzHeroSoulUpgradeAllWnd : public qnBaseWnd {
public:
    tzHeroSoulUpgradeAllWnd() : qnBaseWnd("heroes/herosoul_upgradeall", {.retain = Retain::Lv3}) {
        onTap("cancel", [this] { hide(); });
        onEvent(Event_Update_HeroSoul, [this] { hide(); });
    }
    void refresh(const GS_HeroSoul_UpgradeAllCalc_Ack& preview) {
        // Nothing has been raised yet, so the gain is added to the present total: with 20 levels
        // now and a gain of 5 it shows 20 and 25.
        int hall = hallOf(preview.UpgradeList), total = g_Self::kHeroSoulHandler->getAllHeroSoulLevels(hall);
        showLevels(panel("total"), total, total + levelsGained(preview.UpgradeList));
        slots("costs").fill(preview.CostList);
        // Bound anew for each preview, so the request carries the hall of the preview on display.
        onTap("confirm", [hall] { send(GS_HeroSoul_UpgradeAll_Req{hall}); });
    }
    // Runs on cancelling as well as after an update, so whether there is anything to fetch is left
    // to the handler.
    void onHide() override { g_Self::kHeroSoulHandler->fetchHeroesIfRaised(); }
};

class tzHeroSoulActiveWnd : public qnBaseWnd {
public:
    tzHeroSoulActiveWnd() : qnBaseWnd("heroes/herosoul_active") {}
    void refresh(const std::vector<int>& templateIds) {
        slots("woken").fill(templateIds,
                            [](Panel place, int id) { place.item("").refreshAward(EResourceType::Hero, id, 1); });
        slots("woken").appear();
    }
};

// Shows the state after the raise, so it must open once the handler's totals and hall details are
// up to date.
class tzHeroSoulResultWnd : public qnBaseWnd {
public:
    tzHeroSoulResultWnd() : qnBaseWnd("heroes/herosoul_result") {}
    void refresh(const SoulSteps& steps) {
        auto& souls = g_Self::kHeroSoulHandler;
        int hall = hallOf(steps), total = souls->getAllHeroSoulLevels(hall);
        // The reverse of the confirmation: the total already contains the gain, so the old total
        // is found by subtracting it. With 25 levels now and a gain of 5 it shows 20 and 25.
        showLevels(panel("total"), total - levelsGained(steps), total);
        // The gain is the hall's present value minus the one in lastHall, which must still hold
        // the figures from before the raise. Were it refreshed earlier, each gain would read +0.
        showHallAttrs(slots("attrs"), hall, [&](Panel row, int attr) {
            std::int64_t before = getHallAttrDetail(souls->lastHall, attr);
            row.text("value", before);
            row.text("gain", " +%d", getHallAttrDetail(souls->getHallDetail(hall), attr) - before);
        });
        list("steps").fill(steps, [](Panel row, const HeroSoulStep& step) {
            row.item("hero").refreshAward(EResourceType::Hero, step.TemplateId, 1, {.name = false});
            showLevels(row, step.Before, step.After);
        });
    }
};

}

void showHeroSoulUpgradeAllWnd(const GS_HeroSoul_UpgradeAllCalc_Ack& preview) {
    if (canShow(preview.UpgradeList)) openWnd<tzHeroSoulUpgradeAllWnd>(preview);
}
// Needs no canShow, as it takes plain hero ids and no hall is worked out from them; an empty list
// opens nothing.
void showHeroSoulActiveWnd(const std::vector<int>& templateIds) {
    if (!templateIds.empty()) openWnd<tzHeroSoulActiveWnd>(templateIds);
}
void showHeroSoulResultWnd(const SoulSteps& steps) {
    if (canShow(steps)) openWnd<tzHeroSoulResultWnd>(steps);
}

WINDOW(tzHeroSoulUpgradeAllWnd, [] {
    showHeroSoulUpgradeAllWnd({{{1106, 1, 4}, {1107, 1, 3}}, {{EResourceType::Money, EMoneyType::HeroHall2, 25}}});
})
WINDOW(tzHeroSoulActiveWnd, [] { showHeroSoulActiveWnd({1001, 1003, 1011, 1013, 1102, 1401}); })
WINDOW(tzHeroSoulResultWnd, [] { showHeroSoulResultWnd({{1106, 1, 4}, {1107, 1, 3}, {1012, 1, 2}}); })
