// What the contest's windows are made of: the two teams on their field, the shop's slots, and a hero as a card. The rules
// show the same pieces as samples.
#pragma once
#include "game/common/window/panel.h"
#include "game/social/bloody_contest/bloody_purchase.h"

enum class Sample { No, Yes };

// A place of a team: a <bloodyHero/> of the layout social/bloody_field.
class tzBloodyHero {
public:
    tzBloodyHero(Panel field, int teamType, int place);

    void refresh(const BloodyHero* hero, Sample sample = Sample::No) const;         // null: nobody stands there
    void refreshAwake(const BloodyHero& hero, const BloodyTeamInfo& others) const;  // his arms against those of his row
    void showPurchase(PurchaseMark mark, const BloodyHero* hero, const BloodyShopSlot& offer) const;
    static std::unique_ptr<Node> pickUp(const BloodyHero& hero);  // what a finger carries

    const Panel parts;

private:
    void showStars(const StarProgress& progress) const;
    const bool isOwn_;
};

// The layout social/bloody_shop. Of the slots that are still closed, only the first of each kind is shown.
void showBloodyShop(Panel shop, const BloodyShopInfo& stock, Sample sample = Sample::No);
inline Panel getBloodyShopSlot(Panel shop, int index) { return shop.panel(format("offer%d", index)); }

// A <bloodyCard/>: his icon, his arms and his ability. With `detailed` also level and stars, and the ability explains itself.
void showBloodyCard(Panel card, const BloodyHero& hero, bool detailed = false);
void explainBloodyAbility(int abilityId);
