// The looks of a <heroCard/>. Each filling names the card "hero1001" after its hero, for the tutorial and the tests, and
// leaves the tap to the caller. They expect heroes that the tables know: see isKnownHero.
#pragma once
#include "game/common/tables/hero_tables.h"
#include "game/common/window/panel.h"
#include "game/heroes/collection/hero_handler.h"

HeroRefs knownHeroes(HeroRefs heroes);  // without those that no card could show
HeroRefs getListedHeroes();             // as lists and strips show them: the line-up, then all others
inline std::string heroCardId(int templateId) { return format("hero%d", templateId); }

// In the list of heroes: with his name, or with the fragments for his next star.
void showHeroCard(Panel card, const HeroInfo& hero, bool fragMode = false);
// One who is still to be summoned.
void showHeroFrag(Panel card, const StackInfo& fragments);
// To choose from: with all his marks and his fight value.
void showHeroSelectCard(Panel card, const HeroInfo& hero);
// As he is to anybody, in the colour of his rarity.
void showHeroTemplateCard(Panel card, const HeroRow& hero, bool selected, bool notify);

// The strip at the edge of a screen about one hero: a <list flow="row"> with a <heroCard id="card"/> in its template.
struct HeroStrip {
    int selected = 0;       // a template id
    bool training = false;  // shows the level of training in place of the fight value
    std::function<void(Ref<HeroInfo>)> chosen;
};
void showHeroItem(Panel card, const Ref<HeroInfo>& hero, const HeroStrip& strip);
