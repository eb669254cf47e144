// The first visit to the soul hall: heroes' souls are woken, then raised.
#include "game/entry/tutorial/stages.h"
#include "game/heroes/souls/soul_handler.h"

static Script raiseSouls() {
    Target upgrade = "tzHeroSoulListWnd.upgradeAll";
    auto* button = dynamic_cast<Button*>(upgrade.node());
    if (!button || !button->enabled()) co_return;  // the player can't afford a level yet
    co_await press(upgrade);
    co_await answer<GS_HeroSoul_UpgradeAllCalc_Req>(Event_Guide_HeroSoul2);
    co_await press("tzHeroSoulUpgradeAllWnd.confirm");
    co_await answer<GS_HeroSoul_UpgradeAll_Req>(Event_Update_HeroSoul);
}

static Script tzGuideHerosoul(bool) {
    co_await tip(20252);
    Target activate = "tzHeroSoulListWnd.activateAll";
    if (!activate.node()) co_return;  // the player has no hero for this hall
    co_await press(activate);
    co_await answer<GS_HeroSoul_ActivateAll_Req>(Event_Guide_HeroSoul1);
    co_await tip(20253);
    co_await press("tzHeroSoulActiveWnd.close");
    co_await tip(20254);
    co_await raiseSouls();
    co_await tip(20255);
}
static bool hasWokenSouls() {
    return std::ranges::any_of(std::array{EHeroType::AGI, EHeroType::INT, EHeroType::STR},
                               [](int hall) { return g_Self::kHeroSoulHandler->getAllHeroSoulLevels(hall) > 0; });
}

static const bool known = registerGuide(GUIDE_STEP_HEROSOUL, {tzGuideHerosoul, EFuncType::HeroSoul, hasWokenSouls});
