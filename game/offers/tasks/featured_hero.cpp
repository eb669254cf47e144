/*
 * Fills the panel of one featured hero and the cards of heroes to choose from, both out of the
 * hero tables. The panel's own visibility doubles as the answer to whether the hero is known, and
 * an unknown one ends the work before its row is read. No state is kept here, so callers may fill
 * the same panel again.
 */
#include "game/offers/tasks/featured_hero.h"

#include "game/common/foundation/holdings.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/openers.h"
#include "game/common/window/quality.h"
#include "game/heroes/collection/hero_card.h"
#include "game/heroes/collection/hero_helper.h"

bool showFeaturedHero(Panel place, int templateId) {
    place.show("", isKnownHero(templateId));
    if (!place.root().visible) return false;
    auto& avatar = place.part<qnHeroAvatar>("hero");
    // The figure is refreshed only for a different hero, so filling the panel again for the same
    // one leaves it as it is.
    if (avatar.heroTemplateId != templateId) avatar.refresh(templateId);
    place.onTap("avatar", [&avatar] { avatar.playRandomAnimation(); });
    place.onTap("introduce", [templateId] { showHeroIntroduceWnd(templateId); });

    int rarity = qnHeroTable[templateId].rarity;
    place.picture("rarity", getHeroRarityPath(templateId));
    setHeroName(place.part<Label>("heroName"), {.TemplateId = templateId}, qnHeroRarityTable[rarity].qualityLvl);
    setColorName(place.part<Label>("heroName"), getRarityQuality(rarity));

    auto owned = getResourceByType(EResourceType::HeroFrag, templateId);
    // The need comes from the hero's next step, so 30 fragments towards 80 read "30/80".
    int need = g_Self::kHeroFragHandler->getHeroNextNeeds(templateId);
    place.text("fragCount", "%d/%d", owned, need);
    place.bar("frags", double(owned), need);
    return true;
}

void showCandidateCard(Panel card, int templateId, bool chosen) {
    auto& hero = qnHeroTable[templateId];
    showHeroTemplateCard(card, hero, chosen, false);
    card.show("stars");
    card.stars("stars", qnHeroRarityTable[hero.rarity].star);
}
