// One of the homeland's four currencies: how much is stored, the output per hour, and the buildings it comes from.
#include "game/common/foundation/holdings.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/openers.h"
#include "game/common/window/task_row.h"
#include "game/homeland/building/attributes.h"
#include "game/homeland/state/home_openers.h"
#include "game/homeland/windows.h"

// The position in this array is the tab's index, so the order here must match the tabs of the
// layout.
constexpr std::array TabMoneys{EMoneyType::HomeFood, EMoneyType::HomeOre, EMoneyType::HomeWood, EMoneyType::HomeLight};

static int tabOf(int money) {  // the first one for any other money
    auto tab = std::ranges::find(TabMoneys, money);
    return tab == TabMoneys.end() ? 0 : int(tab - TabMoneys.begin());
}

static std::string iconOf(int money) { return getAwardIconPath(EResourceType::Money, money); }

// Best first.
static std::vector<HomeProduce> makersOf(int money) {
    // The entries are copied, so sorting leaves the order of the home's own data alone.
    std::vector<HomeProduce> makers;
    for (auto* produce : home->getProduceInfoByMoneyType(money)) makers.push_back(*produce);
    // The output is negated to make an ascending sort put the largest first: 100 at a rate of 1.5
    // gives -150 and comes before 120 at a rate of 1, which gives -120. Equal outputs are ordered
    // by building id, which keeps the rows from swapping between refreshes.
    std::ranges::sort(makers, {},
                      [](auto& one) { return std::pair(-one.Output->BaseNum * one.TotalRate, one.BuildId); });
    return makers;
}

// Taken places are on the right.
static void showPlaces(Panel row, int places, int heroes) {
    std::vector<int> taken(std::size_t(places), 0);
    // Filling from the back puts the ones on the right: 3 places with 2 heroes become 0, 1, 1. The
    // smaller of the two counts is used because more heroes than places would write past the
    // vector.
    std::fill_n(taken.rbegin(), std::min(heroes, places), 1);
    row.slots("places").fill(
        taken, [](Panel place, int is) { place.picture("", format("image/tz_homeland/homeland_hero%d.png", is)); });
}

static bool hasShortNames() {
    using enum ELanguageType;
    // In these five languages the tabs show their icon without a name.
    return !std::set{en, id, ru, fr, it}.contains(g_eLanguage);
}

namespace {
// Refresh draws the tabs and selects one, while the amounts and the makers are filled in by
// showMoney, which is reached through the callback of the tab row.
class tzHomeLandOutResWnd : public qnBaseWnd {
public:
    tzHomeLandOutResWnd() : qnBaseWnd("homeland/homeland_outres") {
        onTap("more", [this] { showGetWayWnd(EResourceType::Money, TabMoneys[moneyTabs.selectedTab()], 0); });
        onEvent(Event_Update_Money, [this] { refresh(0); });
        onEvent(Event_Homeland_HeroSet_Ack, [this] { refresh(0); });
    }

    void refresh(int money) {
        for (int its : TabMoneys) {
            // The panels are numbered from 1 and the tabs from 0, so the second money belongs to
            // "tabs2".
            Panel tab = panel(format("tabs%d", tabOf(its) + 1));
            tab.picture("icon", iconOf(its));
            tab.text("name", getAwardName(EResourceType::Money, its));
            tab.show("name", hasShortNames());
        }
        moneyTabs.selectTab(tabOf(money));
    }

private:
    void showMoney(int money) {
        std::int64_t owned = getResourceMoneyByType(money), limit = home->getMoneyLimit(money);
        auto* entry = entryOf(homeland().MoneyList, &HomeMoney::MoneyType, money);
        picture("money", iconOf(money));
        text("held", "%s%d/%d", getStringTable(13209, getAwardName(EResourceType::Money, money)), owned, limit);
        showCappedBar(*this, "fill", double(owned), double(limit), 99.9);
        // The home may have no entry for this money, and then the total stays blank.
        text("total", entry ? perHourText(entry->OutNum) : "");
        auto makers = makersOf(money);
        show("empty", makers.empty());
        list("makers").fill(makers, [this](Panel row, const HomeProduce& produce) { showMaker(row, produce); });
    }

    void showMaker(Panel row, const HomeProduce& produce) {
        auto* found = home->getBuild(produce.BuildId);
        // If the building cannot be found, an empty one stands in, so the row is still drawn but
        // has no name.
        HomeBuild build = found ? *found : HomeBuild{};
        row.text("name", found ? nameAndLevel(build) : "");
        showBuildPicture(row, build.Type, build.Level);
        showPlaces(row, levelOf(build).heroNum, int(produce.HeroList.size()));
        row.picture("made", iconOf(produce.Output->MoneyType));
        row.text("amount", perHourText(produce.perHour()));
        // The id is copied into the handler because the local building is gone by the time of a
        // tap. An id of 0 leads nowhere, so the window then stays open.
        row.onTap("go", [this, buildId = build.BuildId] {
            if (!buildId) return;
            hide();
            gotoBuild(buildId);
        });
    }

    // This initialiser runs before the constructor's body, so the tab row exists by the time the
    // handlers are set.
    Panel moneyTabs = tabRow("tabs", [this](int tab) { showMoney(TabMoneys[tab]); });
};
}

void showHomeLandOutResWnd(int money) { openWnd<tzHomeLandOutResWnd>(money); }

WINDOW(tzHomeLandOutResWnd, [] { withHomeland([] { showHomeLandOutResWnd(EMoneyType::HomeFood); }); })
