/*
 * Fills one hero's cell from the battle data of a line-up, and lets a tap open the hero's tip.
 */
#include "game/social/players/team_hero.h"

#include "game/battle/results/battle_figures.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/openers.h"
#include "game/heroes/collection/hero_helper.h"

void showTeamHero(Panel place, const BattleHeroDetail& detail) {
    place.show("", isKnownHero(detail.TemplateId));
    // An unknown hero leaves the cell hidden and stops before the lookups by template id.
    if (!place.root().visible) return;
    HeroInfo hero = asHero(detail);
    // Without an avatar of its own (0 or less), the hero gets the portrait of its template.
    place.picture("portrait", getHeroHandbookPath(detail.AvatarId > 0 ? detail.AvatarId : detail.TemplateId));
    place.quality("frame", exchangeHeroQuality(detail.QualityLevel).quality);
    place.picture("rarity", getHeroRarityPath(detail.TemplateId));
    place.picture("arms", getHeroArmsIconPath(detail.Arms.Type, detail.Arms.Level));
    // The last number never drops below 5: 3 stars give 3 and 5, 7 stars give 7 and 7.
    place.stars("stars", detail.Star, std::max(detail.Star, 5));
    place.text("heroLevel", "Lv.%d", detail.Level);
    setHeroName(place.part<Label>("heroName"), hero.HeroBaseInfo);
    place.onTap("", [hero] { showTipHeroWnd(hero, false, 1); });
}
