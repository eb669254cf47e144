// The player chooses one of their heroes. The window closes without a choice when any hero changes.
#pragma once
#include "protocol/hero.h"

enum class E_HeroSelWnd_usefor {
    E_SelHero,       // for a reset: only heroes that have been raised
    E_SelChuangong,  // for a transfer: only rarity SR or better
};
struct HeroChoice {
    E_HeroSelWnd_usefor usefor = E_HeroSelWnd_usefor::E_SelHero;
    std::vector<int> cannotSelList;  // template ids to leave out
    std::function<void(Ref<HeroInfo>)> callback;
};
void showHeroSelectWnd(HeroChoice choice);

void showHeroResetWnd();
