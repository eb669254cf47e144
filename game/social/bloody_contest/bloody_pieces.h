// The building blocks of the contest's windows: the two teams on their field, the shop's slots, and a hero as a card.
// The rules show the same pieces as samples.
#pragma once
#include "game/common/window/panel.h"
#include "game/social/bloody_contest/bloody_purchase.h"

enum class Sample { No, Yes };

// A place of a team: a <bloodyHero/> of the layout social/bloody_field.
class tzBloodyHero {
public:
    tzBloodyHero(Panel field, int teamType, int place);

    void refresh(const BloodyHero* hero, Sample sample = Sample::No) const;         // null for an empty place
    void refreshAwake(const BloodyHero& hero, const BloodyTeamInfo& others) const;  // arms advantage in the hero's lane
    void showPurchase(PurchaseMark mark, const BloodyHero* hero, const BloodyShopSlot& offer) const;
    static std::unique_ptr<Node> pickUp(const BloodyHero& hero);  // the figure that follows a finger

    const Panel parts;

private:
    void showStars(const StarProgress& progress) const;
    const bool isOwn_;
};

// The layout social/bloody_shop. Of the locked slots, only the first of each kind is shown.
void showBloodyShop(Panel shop, const BloodyShopInfo& stock, Sample sample = Sample::No);
inline Panel getBloodyShopSlot(Panel shop, int index) { return shop.panel(format("offer%d", index)); }

// A <bloodyCard/>: the hero's icon, arms and ability. `detailed` adds level, stars and a tap for the ability's text.
void showBloodyCard(Panel card, const BloodyHero& hero, bool detailed = false);
void explainBloodyAbility(int abilityId);
