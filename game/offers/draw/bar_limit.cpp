/*
 * Runs the strip of temporary pools. A table gives each tab its tests and its banner, and
 * refreshTabs draws the strip from it. The table, the pages in module and EBarLimitTab share one
 * order, so a tab's number serves as index into both. A selection goes through doSelectTab, which
 * marks the special pool as seen or fetches the events, and then reports to the window through the
 * chosen callback.
 */
#include "game/offers/draw/bar_limit.h"

#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/season_tables.h"
#include "game/common/window/function_lock.h"
#include "game/offers/draw/bar_handler.h"
#include "game/offers/events/operate_handler.h"
#include "game/offers/season/season_handler.h"

using namespace g_Self;

namespace {
// The defaults are what a tab shows if its pool has no row: no head, no name and the blue cloth.
struct Banner {  // what a tab shows
    int hero = 0;
    std::string name, picture = "bar/banner_blue";
    double left = 0;
};

// The banner function may rely on isOpen being true, since refreshTabs calls it for open pools
// only.
struct LimitPool {
    const char* id;
    bool (*isOpen)();
    bool (*hasGift)();
    Banner (*banner)();
};
}

static bool hasSeasons() { return !isLockNoTip(EFuncType::MonthSeason); }
static bool isSpecialNew() { return kNewTagHandler->isNewTag(ENewTagType::Bar); }

static Banner bannerOf(const BarSpecialHeroRow* list, double left) {
    // A missing row still shows the time left.
    if (!list) return {.left = left};
    return {list->mainHero, list->name, list->bartabbg, left};
}

static Banner specialBanner() {
    // Reads Special without a check, which isSpecialOpen has made for an open tab.
    return bannerOf(qnBarSpecialHeroTable.getRecord(g_GameData::BarInfo->Special->SpecialId),
                    kBarHandler->getSpecialLeftTime());
}
static Banner newerBanner() {
    return bannerOf(qnSeasonHeroListTable.getRecord(getSeasonDraw(true).list),
                    kSeasonNewerHandler->getSeasonLeftTime());
}
static Banner seasonBanner() {
    return bannerOf(qnSeasonHeroListTable.getRecord(getSeasonDraw(false).list), kSeasonHandler->getSeasonLeftTime());
}
static Banner timeBanner() {
    // Of several events the one that ends first is shown. There must be at least one, which the
    // tab's isOpen ensures.
    auto* next =
        std::ranges::min(kOperateHandler->getTimeHeroes(), {}, [](auto* event) { return event->BaseInfo.EndTm; });
    return {.hero = next->BaseData.HeroTid,
            .name = getLayoutTable("Guest of honour"),
            .left = secondsUntil(next->BaseInfo.EndTm)};
}

// By EBarLimitTab
static const LimitPool pools[] = {
    {"special", [] { return kBarHandler->isSpecialOpen(); },
     [] { return !isSpecialNew() && kBarHandler->hasSpecialGift(); }, specialBanner},
    {"seasonNewer",
     [] { return hasSeasons() && kSeasonNewerHandler->isSeasonNewer() && kSeasonNewerHandler->isPoolSeted(); },
     [] { return kSeasonNewerHandler->hasSeasonHeroNotify(); }, newerBanner},
    {"season", [] { return hasSeasons() && !kSeasonNewerHandler->isSeasonNewer(); },
     [] { return kSeasonHandler->hasSeasonHeroNotify(); }, seasonBanner},
    {"time", [] { return kOperateHandler->getTimeHeroCount() > 0; },
     [] { return kOperateHandler->hasLimitTimeHeroGift(); }, timeBanner}};

// limitTab must be a valid index, so the -1 of an empty selection may not be passed.
bool tzBarWnd_Limit::bopen(int limitTab) { return pools[limitTab].isOpen(); }
bool tzBarWnd_Limit::anyOpen() {
    return std::ranges::any_of(pools, [](const LimitPool& pool) { return pool.isOpen(); });
}

tzBarWnd_Limit::tzBarWnd_Limit(const Panel& wnd, std::function<void()> chosen)
    : Panel(wnd.part("limit_page")),
      module{createBarSpecial(wnd), createBarSeasonNewer(wnd), createBarSeason(wnd), createBarTime(wnd)} {
    // The tab's own work is done before the window hears of the choice.
    tabRow("", [this, chosen = std::move(chosen)](int limitTab) {
        doSelectTab(limitTab);
        chosen();
    });
}

int tzBarWnd_Limit::firstOpen() const {
    // A pool can be open and its page over, so both are asked. If none qualifies, the selected tab
    // stays, or the first if there is none.
    for (int tab = EBarLimitTab::Special; tab <= EBarLimitTab::E_MAX; ++tab)
        if (bopen(tab) && !module[tab]->isOver()) return tab;
    return std::max(0, selectedTab());
}

// Doesn't return to a pool that is over, since that would close the window.
void tzBarWnd_Limit::select(std::optional<int> limitTab) {
    // The selection is tested first because page() falls back to the first page when nothing is
    // selected.
    bool keeps = selectedTab() >= 0 && !page().isOver();
    selectTab(limitTab.value_or(keeps ? selectedTab() : firstOpen()));
}

void tzBarWnd_Limit::doSelectTab(int limitTab) {
    // A tap on a closed special pool doesn't use up its new tag.
    if (limitTab == EBarLimitTab::Special && bopen(limitTab)) kNewTagHandler->setSeen(ENewTagType::Bar);
    // needReq is cleared only when the time tab is chosen, so other tabs don't use up the request.
    if (limitTab == EBarLimitTab::Time && std::exchange(needReq, false)) send(GS_Operate_Data_Req{});
}

void tzBarWnd_Limit::refreshTabs() {
    for (auto& pool : pools) {
        Panel tab = panel(pool.id);
        tab.show("", pool.isOpen());
        // Closed pools are hidden and skipped, since their banner may have no data to read.
        if (!pool.isOpen()) continue;
        Banner banner = pool.banner();
        tab.picture("cloth", banner.picture);
        tab.show("head", banner.hero > 0);
        if (banner.hero > 0) tab.picture("head", getHeroIconPath(banner.hero));
        tab.text("name", banner.name);
        tab.text("left", getPassTime2(banner.left));
        // The distance from the start of the table is the tab's number.
        tab.show("chosen", &pool - pools == selectedTab());
        badge(pool.id, pool.hasGift);
    }
    // While this tag shows, the special pool's hasGift is false, so the tab doesn't carry tag and
    // badge together.
    newTag("special", isSpecialNew);
}
