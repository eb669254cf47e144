// The variants of a <heroCard/>. Each filling names the card after its hero ("hero1001"), for the tutorial and the
// tests, and leaves taps to the caller. The hero must be in the tables: see isKnownHero.
#pragma once
#include "game/common/tables/hero_tables.h"
#include "game/common/window/panel.h"
#include "game/heroes/collection/hero_handler.h"

HeroRefs knownHeroes(HeroRefs heroes);  // without those no card could show
HeroRefs getListedHeroes();             // in the order of lists and strips: the line-up, then all others
inline std::string heroCardId(int templateId) { return format("hero%d", templateId); }

// For the list of heroes: with the name, or with the fragments for the next star
void showHeroCard(Panel card, const HeroInfo& hero, bool fragMode = false);
// For a hero not summoned yet
void showHeroFrag(Panel card, const StackInfo& fragments);
// For a choice: with all icons and the fight power
void showHeroSelectCard(Panel card, const HeroInfo& hero);
// For a hero in general, not the player's own, in the colour of the rarity
void showHeroTemplateCard(Panel card, const HeroRow& hero, bool selected, bool notify);

// The strip at the edge of a screen about one hero: a <list flow="row"> whose template holds a <heroCard id="card"/>.
struct HeroStrip {
    int selected = 0;       // a template id
    bool training = false;  // shows the training level instead of the fight power
    std::function<void(Ref<HeroInfo>)> chosen;
};
void showHeroItem(Panel card, const Ref<HeroInfo>& hero, const HeroStrip& strip);
