// The player chooses one of his heroes. The window closes without a choice when any hero changes.
#pragma once
#include "protocol/hero.h"

enum class E_HeroSelWnd_usefor {
    E_SelHero,       // for a reset: one who has been raised
    E_SelChuangong,  // for a transfer: one of rarity SR or better
};
struct HeroChoice {
    E_HeroSelWnd_usefor usefor = E_HeroSelWnd_usefor::E_SelHero;
    std::vector<int> cannotSelList;  // template ids that are left out
    std::function<void(Ref<HeroInfo>)> callback;
};
void showHeroSelectWnd(HeroChoice choice);

void showHeroResetWnd();
