/*
 * Drives what both season windows share: tabs, currencies, countdown, badges and the strolling
 * heroes. Derived windows supply the pages, the time left and the notices through virtual methods.
 * Choosing a tab draws its page from the data at hand and then calls askFor(); later changes come
 * in through onDataUpdate(), which redraws the current page. onShow() must have set endsAt_ before
 * the countdown runs, since its initial 0 lies in the past and would hide the window.
 */
#include "game/offers/season/season_base_wnd.h"

#include "game/common/foundation/holdings.h"
#include "game/common/tables/season_tables.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/stroll.h"
#include "game/offers/season/season_handler.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_wnds.h"

// The order must match ESeasonTab, as the same index also picks the currency in onTab().
static const std::vector<std::string> tabIds{"heroes", "task", "shop", "challenge"};

SeasonBaseWnd::SeasonBaseWnd(std::string_view title)
    : qnBaseWnd("offers/season", {.full = true, .retain = Retain::Lv3, .outside = "", .newTag = ENewTagType::Season}) {
    text("title", getLayoutTable(title));
    tabs(tabIds, [this](int tab) { onTab(tab); }, [this](int tab) { return opens(tab); });
    onTap("rule", [] { showVipRuleWnd(); });
    onEvent(Event_Update_Money, [this] { onDataUpdate(); });
    onEvent(Event_Update_VipShopInfo, [this] { onDataUpdate(); });
}

void SeasonBaseWnd::refresh(const std::string& tab) {
    selectTab(tab.empty() ? tabIds.front() : tab);
    // If the wanted tab couldn't be selected the index is negative, and the hero page is shown
    // instead.
    if (selectedTab() < 0) selectTab(ESeasonTab::Hero);
    panel("task_page").list("tasks").scrollTo(0);
    everySecond("time", [this] {
        text("time", leftTimeText());
        // endsAt_ was fixed in onShow(), so a new season that begins meanwhile doesn't keep the
        // window open.
        if (secondsUntil(endsAt_) <= 0) hide();
    });
}

void SeasonBaseWnd::onTab(int tab) {
    constexpr int moneys[] = {EMoneyType::SeasonHeroJade, EMoneyType::SeasonHeroJade, EMoneyType::Diamond,
                              EMoneyType::SeasonScore};
    money({moneys[tab]});
    show("rule", tab == ESeasonTab::Shop);
    onDataUpdate();
    askFor(tab);
}

void SeasonBaseWnd::onDataUpdate() {
    if (selectedTab() < 0) return;
    showPage(selectedTab());
    for (int tab = 0; tab < std::ssize(tabIds); ++tab) badge(tabIds[tab], [this, tab] { return hasNotify(tab); });
}

std::string SeasonBaseWnd::leftTimeText() const {
    return leftTime() > 0 ? getPassTime2(leftTime()) : getStringTable(10413);  // "Done"
}

void SeasonBaseWnd::showPool(int pool, bool chosen) {
    auto list = qnSeasonHeroListTable.getRecord(pool);
    // An unknown pool is refused before it can be remembered. The pair holds both values, so
    // choosing the pool already on show still redraws it.
    if (!list || std::exchange(shownPool_, {pool, chosen}) == std::pair(pool, chosen)) return;
    part<qnCombatScene>("back").load(list->sceneId);
    auto heroes = list->getHeroIdList();
    picture("posterFace", getPlayerHeadIconPath(list->mainHero));
    picture("posterRarity", getHeroRarityPath(list->mainHero));
    text("posterName", qnHeroTable[list->mainHero].name);
    part<Stroll>("mainHero").pinned = !chosen;
    part<Stroll>("mainHero").refreshNamed({heroes.front()});
    part<Stroll>("otherHeroes").refreshNamed({heroes.begin() + 1, heroes.end()});
    part<Stroll>("mainHero").talkNowAndThen(&part<Stroll>("otherHeroes"));
}

void SeasonBaseWnd::showWalkers(int pool) {
    if (std::exchange(walkingPool_, pool) == pool) return;
    auto& walk = part<Stroll>("walkers");
    std::vector<Stroller> walkers;
    // An unknown pool leaves the vector empty, which clears the walkers. Each index is taken
    // before the push, so the first hero gets 0.
    if (auto list = qnSeasonHeroListTable.getRecord(pool))
        for (int hero : list->getHeroIdList())
            walkers.push_back(
                {.hero = hero, .onTap = [&walk, index = int(walkers.size())] { walk.refreshTalk(index); }});
    walk.refresh(walkers);
}
