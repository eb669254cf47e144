
/*
 * Builds the bottom bar of the main screens. One table gives each tab its target and its marks,
 * and showMainMenu hands it to showWays, then adapts the buttons to the screen that hosts the bar.
 * Events refresh the chapter, while one-second timers keep the gift, the locks and the campaign
 * bubble current.
 */
#include "game/city/main_screen/menu_wnd.h"
#include "game/city/main_screen/ways.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/force_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/main_screen.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/collection/hero_wnd.h"
#include "game/homeland/state/home_handler.h"
#include "game/modes/campaign/force_handler.h"
#include "game/modes/world/world_handler.h"
#include "game/offers/tasks/task_handler.h"

using Tab = EMainMenuTab;
namespace New = ENewTagType;

static void goHome() {
    Windows::hideAll();
    showMain();
}
// The main screen has to come first: its onShow turns its controls on, and the menu's onShow then
// turns them off.
static void openMenu() {
    goHome();
    showMenuWnd();
}

static bool isNew(std::initializer_list<int> tags) {
    return std::ranges::any_of(tags, [](int tag) { return g_Self::kNewTagHandler->isNewTag(tag); });
}

// showMainMenu finds a tab's entry at its number minus 1, so Hero, 4, is tabs[3]. "back" has no
// number and must stay behind the numbered ones.
static const Way tabs[] = {
    // in the order of EMainMenuTab
    {"force", link("force"), [] { return isNew({New::Elite, New::TrialBoss}); }, point(ERedPointType::Force)},
    {"homeland", link("homeland"), tag(New::Homeland), point(ERedPointType::Homeland)},
    {"world", link("world"), tag(New::World),
     [] { return !g_Self::kWorldHandler->canGain() && g_Self::kWorldHandler->hasDungeonFastGainNotify(); }},
    {"hero", showHeroWnd, {}, point(ERedPointType::Hero)},
    {"task", [] { execLink(isLockNoTip(EFuncType::DailyTask) ? "peerage" : "task"); },
     [] { return isNew({New::Peerage, New::Task, New::Overlord}); }, point(ERedPointType::Task)},
    {"menu", openMenu, isMenuNew, isMenuWaiting},
    {"back", goHome},
};

static void refresh(Panel panel, int host) {
    int chapter = g_Self::kForceHandler->getCurForceId();
    auto& row = qnForceTable[chapter];
    panel.show("force", host == Tab::Force);
    // The way back takes the place of the campaign's button on every screen but the main one.
    panel.show("back", host != Tab::Force);
    panel.panel("force").text("name", format(getLayoutTable("Chap.%d"), chapter));
    // A chapter without a table row leaves the icon as it was.
    if (row.id) panel.panel("force").picture("icon", row.icon);
}

// Now and then, a bubble reminds players of the campaign if they are on the main screen and have enough stamina.
static void remind(Panel panel, int& seconds) {
    constexpr int Rest = 30, Shown = 5, Stamina = 5;
    bool may = isOnlyMainVisible() && getResourceMoneyByType(EMoneyType::Tili) >= Stamina;
    // The count starts at 30, so the first eligible tick shows the bubble. It stays for 31 to 35,
    // then 36 wraps to 0 and it rests until 31. While the player isn't eligible, the bubble is
    // hidden and the count stands still.
    if (may && ++seconds > Rest + Shown) seconds = 0;
    panel.show("bubble", may && seconds > Rest);
}

void showMainMenu(Panel panel, int host) {
    showWays(panel, tabs);
    for (int tab = Tab::Force; tab <= Tab::Menu; ++tab) {
        auto& button = panel.part<Button>(tabs[tab - 1].id);
        // The campaign's tab is on the main screen itself, but leads on from there: it looks like what to press next.
        button.setPicture(tab == Tab::Force ? "ui/button_orange" : "ui/menu_on", Button::Selected);
        button.setSelected(tab == host);
        // The current screen's own tab does nothing when tapped, except the campaign's, which
        // keeps its link.
        if (tab == host && tab != Tab::Force) button.onTap = nullptr;
    }
    refresh(panel, host);
    panel.onEvent(Event_Update_BaseInfo, [=] { refresh(panel, host); });
    panel.onEvent(Event_Update_Force, [=] { refresh(panel, host); });
    // While there is something to gain, the gift replaces the world's red point, whose test in the
    // table then fails. A new tag hides the gift.
    panel.everySecond("gift", [=] { panel.show("gift", !isNew({New::World}) && g_Self::kWorldHandler->canGain()); });
    panel.everySecond("locks", [=] {
        panel.show("homelandLock", isLockNoTip(EFuncType::Homeland));
        panel.show("worldLock", isLockNoTip(EFuncType::World));
    });
    // The count lives inside the callback, hence mutable, and starts afresh with each menu built.
    if (host == Tab::Force) panel.everySecond("bubble", [=, seconds = 30]() mutable { remind(panel, seconds); });
}
