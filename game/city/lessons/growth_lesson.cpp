// Before the second boss, the player is led to the tavern, levels up four heroes, and comes back.
#include "game/city/lessons/lessons.h"
#include "game/city/map/city_map.h"
#include "game/common/foundation/holdings.h"
#include "game/common/window/link.h"
#include "game/common/window/main_screen.h"
#include "game/heroes/collection/hero_wnd.h"
#include "game/heroes/growth/detail_wnd.h"
#include "game/offers/draw/bar_handler.h"
#include "protocol/bar.h"
#include "protocol/hero_growth.h"

constexpr int DrawnHero = 1891, StrongEnough = 3;  // StrongEnough: hero level
// The order matters: raiseHeroes opens the first from the hero list and reaches the others from
// inside the detail window. The drawn hero comes last.
constexpr std::array Team{1491, 1192, 1092, DrawnHero};
constexpr int LevelsAtOnce = 10;

static bool hasWholeTeam() { return g_GameData::HeroList->size() >= Team.size(); }

// Since the drawn hero is levelled last, a lesson broken off halfway normally leaves him too low,
// and the next visit to the level resumes the training.
static bool isReady() {
    auto drawn = getHeroByTemplateId(DrawnHero);
    return hasWholeTeam() && drawn && drawn->HeroBaseInfo.Level >= StrongEnough;
}

static Node* findBossOfPopup() {
    Node* enemies = Target("tzLevelWnd.enemies").node();
    if (!enemies) return nullptr;
    for (Node* enemy : enemies->children())
        if (Panel(*enemy).part("boss").shown()) return enemy;
    // No enemy shows a boss mark: point at the whole group instead.
    return enemies;
}

// Moves the city until the building is in the middle.
static Target lookAtBuilding(int function) {
    auto* city = dynamic_cast<CityMap*>(Target("tzMainWnd.city").node());
    // Weak, because the target is looked up again later and the city may be gone by then. Without
    // a city or a matching building the target is null.
    Weak<Node> plate;
    if (city)
        for (auto [id, building] : city->mapNodeMgr.nodelist) {
            if (building->record.type != function) continue;
            city->gotoPointPos(id);
            plate = building->spriteBg;
        }
    return [plate] { return plate.get(); };
}

// finger only waits for the player's tap, so the line after it carries out the action; press needs
// no such line.
static Script drawHero() {
    Target tavern = lookAtBuilding(EFuncType::Bar);
    co_await tipAt(tavern, 6002, 300);
    co_await finger(tavern);
    execLink("bar");
    co_await tipAt("tzBarWnd.btnOne", 6003, 600);
    co_await finger("tzBarWnd.btnOne");
    send(GS_Bar_Draw_Req{EBarType::Normal, 1});
    co_await answer<GS_Bar_Draw_Req>(Event_BarDraw_Ack);
    Target sure = "tzBarGetItemWnd.btnSure";
    // Also ends when the window has closed, or the script would wait for a button that can't come
    // any more.
    co_await until([&] { return sure.node() || !Windows::shown("tzBarGetItemWnd"); });  // the card turns over
    co_await press(sure);
    co_await press("tzBarWnd.close");
}

static Script raiseHeroes() {
    co_await press("tzMainWnd.menuPanel.hero");
    co_await tip(6004);
    co_await finger([] { return findHeroCard(Team.front()); });
    showHeroDetailTab(Team.front(), EHeroDetailTab::Level);
    for (int hero : Team) {
        // The first hero's details are already open, so only the others need a tap on their card.
        if (hero != Team.front()) {
            co_await finger(
                [hero] { return shownWnd<tzHeroDetailWnd>() ? findWnd<tzHeroDetailWnd>()->findCard(hero) : nullptr; });
            findWnd<tzHeroDetailWnd>()->refreshDetail(hero);
        }
        co_await finger("tzHeroDetailWnd.levelTen");
        send(GS_Hero_LevelUpgrade_Req{hero, LevelsAtOnce});
    }
    co_await finger("tzHeroDetailWnd.close");
    hideWnd("tzHeroDetailWnd");
    hideWnd("tzHeroWnd");
    showMain();
}

// Runs once: if the server has granted nothing, another round won't help.
Script growTheTeam() {
    // Leaves the boss's popup open, as comeToLevel points at its fight button next.
    if (isReady()) co_return;
    co_await tipAt(findBossOfPopup, 6001, 360);
    hideWnd("tzLevelWnd");
    co_await press("tzForceLevelWnd.btnClose");
    showMain();
    // Four heroes are enough to skip the draw; low levels alone lead straight to the training.
    if (!hasWholeTeam()) co_await drawHero();
    co_await raiseHeroes();
    co_await tipAt("tzMainWnd.menuPanel.force", 6005);
    execLink("force");
    // Opens the popup closed above again, since the caller carries on from there.
    co_await walkToLevel(GUIDE_STEP_Force006);
}
