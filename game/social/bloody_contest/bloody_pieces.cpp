/*
 * Fills panels that a layout already holds with contest data, so that the same code draws the live
 * teams and the samples of the rules. A place of a team is drawn by refresh first, which hides the
 * marker, arms and arrows; refreshAwake and showPurchase then turn on what they need, so they have
 * to come after it. Shop slots get a state name for a closed slot, a hero or an ability, and the
 * rest of the slot is filled to match. Template ids from the data are checked against the tables,
 * and one without a record leaves its piece hidden or undrawn.
 */
#include "game/social/bloody_contest/bloody_pieces.h"

#include "game/common/foundation/holdings.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/quality.h"
#include "game/heroes/collection/hero_tips.h"
#include "game/social/bloody_contest/bloody_handler.h"

constexpr float FigureScale = 0.72f;
constexpr Color MissingPip{100, 100, 100};

// An id without a record opens no tip, so a tap handler can pass on whatever id it holds.
void explainBloodyAbility(int abilityId) {
    if (auto ability = qnHeroAbilityOtherTable.getRecord(abilityId)) showHeroAbilitySkillTipWnd(*ability);
}

// The handler captures the id by value and looks the record up again at the tap, so it holds no
// pointer into the table.
static void showAbility(Panel place, int abilityId) {
    auto ability = qnHeroAbilityOtherTable.getRecord(abilityId);
    place.show("ability", ability);
    if (ability) place.picture("abilityIcon", ability->icon);
    place.onTap("ability", [abilityId] { explainBloodyAbility(abilityId); });
}

static std::string armsOf(const HeroRow& hero) { return getHeroArmsIconPath(hero.armsType, hero.rarity); }
// An AvatarId of 0 means that the hero has no separate look, and the template's own is used.
static int looksOf(const BloodyHero& hero) { return hero.AvatarId ? hero.AvatarId : hero.TemplateId; }

// ---- A place of a team

tzBloodyHero::tzBloodyHero(Panel field, int teamType, int place)
    : parts(field.panel(format(teamType == ETeamType::Self ? "own%d" : "enemy%d", place))),
      isOwn_(teamType == ETeamType::Self) {}

// An own place stays visible while empty, because a purchase can put a hero there, while an empty
// enemy place disappears as a whole. A hero whose template has no record counts as empty.
void tzBloodyHero::refresh(const BloodyHero* hero, Sample sample) const {
    const bool stands = hero && qnHeroTable.getRecord(hero->TemplateId);
    auto& figure = parts.part<qnHeroAvatar>("figure");
    parts.show("", stands || isOwn_);
    for (auto id : {"figure", "facts"}) parts.show(id, stands);
    // Cleared before the early return, so that a place which has just lost its hero keeps no
    // marker or arrows from an earlier refresh.
    for (auto id : {"marker", "selected", "arms", "arrows", "ability"}) parts.show(id, false);
    if (!stands) return;

    // A figure that already has the right looks is not loaded again.
    if (figure.heroTemplateId != looksOf(*hero)) figure.refresh(looksOf(*hero));
    // A negative x scale mirrors the figure, so the two teams face opposite ways.
    figure.anim->scale = {isOwn_ ? -FigureScale : FigureScale, FigureScale};
    // A sample stands still, as no animation track is left to play.
    if (sample == Sample::Yes) figure.anim->clearTracks();
    // Copies towards the next star are shown for own heroes only; an enemy's progress holds its
    // stars and an empty list of pips.
    showStars(isOwn_ ? getStarProgress(*hero) : StarProgress{hero->Star});
    if (isOwn_) showAbility(parts, hero->AbilityId);
}

void tzBloodyHero::refreshAwake(const BloodyHero& hero, const BloodyTeamInfo& others) const {
    auto row = qnHeroTable.getRecord(hero.TemplateId);
    if (!row) return;
    // Maps a place to the template id standing there, so that getArmsScore can look up who is
    // opposite hero.Index. A place without a hero has no entry.
    std::map<int, int> across;
    for (auto& other : others.HeroList) across[other.Index] = other.TemplateId;
    const int score = getArmsScore(across, row->armsType, hero.Index);
    for (auto id : {"arms", "arrows"}) parts.show(id);
    parts.picture("arms", armsOf(*row));
    // The sign of the score picks the picture and its size the number of arrows: -2 gives two
    // arrows down, and 0 gives none.
    parts.slots("arrows").fill(std::vector(std::abs(score), score > 0 ? "icon/arrow_up" : "icon/arrow_down"),
                               [](Panel arrow, auto picture) { arrow.picture("", picture); });
}

// Draws over what the place showed before, which lets showPurchase lay a preview over the real
// stars. The next refresh brings the real ones back.
void tzBloodyHero::showStars(const StarProgress& progress) const {
    parts.stars("stars", progress.stars, 0);
    parts.slots("pips").fill(progress.pips, [](Panel pip, Pip state) {
        pip.root().color = state == Pip::Gathered ? FONT_COLOR_WHITE
                           : state == Pip::Added  ? FONT_COLOR_GREEN
                                                  : MissingPip;
    });
}

// None leaves the place untouched and does not hide an older marker, so refresh has to run first.
void tzBloodyHero::showPurchase(PurchaseMark mark, const BloodyHero* hero, const BloodyShopSlot& offer) const {
    if (mark == PurchaseMark::None) return;
    parts.show("marker");
    // Add stands for two cases, told apart by the place: with a hero there the offer is an
    // ability, without one it is a hero.
    parts.state("marker", mark == PurchaseMark::AddStar    ? "addStar"
                          : mark == PurchaseMark::Exchange ? "exchange"
                          : hero                           ? "addAbility"
                                                           : "addHero");
    // hero is not null here, since getPurchaseMark gives AddStar only for a place that holds the
    // offered hero. The offer's stars are turned into copies, and the pips they would fill become
    // green.
    if (mark == PurchaseMark::AddStar) showStars(getStarProgress(*hero, calStarToFrag(offer.Star)));
}

// The caller owns the node and moves it. The figure sits at a fixed offset inside, so the node's
// own position can be that of the finger.
std::unique_ptr<Node> tzBloodyHero::pickUp(const BloodyHero& hero) {
    constexpr Point Grip{0, -100};  // the feet, while a finger holds the hero by the collar
    auto carried = std::make_unique<Node>();
    auto& figure = carried->add<qnHeroAvatar>();
    figure.id = "editingAnimation";
    figure.position = Grip;
    figure.refresh(looksOf(hero));
    // Mirrored like an own hero on the field; a static method has no isOwn_ to ask.
    figure.anim->scale = {-FigureScale, FigureScale};
    figure.setAnimation(ANIMATION_SEQUENCE_PICKUP, true);
    return carried;
}

// ---- The shop

static void showPrice(Panel slot, std::string_view icon, int price, bool payable) {
    slot.picture("currency", icon);
    slot.text("price", price);
    slot.state("price", payable ? "" : "short");
}

static void showClosedSlot(Panel slot, int index) {
    auto& slots = kBloodyBaseTable->shop.slot;
    // index counts from 1, so slot 3 reads slots[2]. An index past the end of the table gets
    // default terms.
    const BloodySlot terms = index <= std::ssize(slots) ? slots[index - 1] : BloodySlot{};
    slot.state("", "closed");
    slot.text("opensAt", terms.activeWin);
    showPrice(slot, "icon/diamond", terms.activeCost, hasEnoughMoney(EMoneyType::Diamond, terms.activeCost));
}

static void showOffer(Panel slot, const BloodyShopSlot& offer, Sample sample) {
    constexpr int SampleTarget = 2, FramesAboveRarity = 2;
    const bool isSample = sample == Sample::Yes;
    slot.state("", offer.sellsHero() ? "hero" : "ability");
    // A sample price always counts as payable, so the rules look the same however much food the
    // player has.
    showPrice(slot, "image/tz_bloody/food.png", offer.Food, isSample || offer.Food <= bloodyContest().Food);
    if (!offer.sellsHero()) return slot.picture("abilityIcon", qnHeroAbilityOtherTable[offer.Tid].icon);

    // The record exists, because showBloodyShop skips an open offer that isKnown rejects. The same
    // holds for the ability above.
    auto& hero = qnHeroTable[offer.Tid];
    slot.picture("portrait", getHeroIconPath(offer.Tid));
    // The frame lies two steps above the rarity: rarity 3 takes quality 5.
    slot.quality("frame", hero.rarity + FramesAboveRarity);
    slot.picture("arms", armsOf(hero));
    slot.stars("stars", offer.Star, 0);
    // Marks a hero who is already in the team, so that the offer would be a further copy. Among
    // the samples it is the offer with Index 2.
    slot.show("target",
              isSample ? offer.Index == SampleTarget : bool(g_Self::kBloodyHandler->BloodyTeamInfo.find(offer.Tid)));
}

static bool isKnown(const BloodyShopSlot& offer) {
    return offer.sellsHero() ? bool(qnHeroTable.getRecord(offer.Tid))
                             : bool(qnHeroAbilityOtherTable.getRecord(offer.Tid));
}

void showBloodyShop(Panel shop, const BloodyShopInfo& stock, Sample sample) {
    std::set<int> closedKinds;
    for (int index = 1; index <= std::ssize(kBloodyBaseTable->shop.slot); ++index) {
        Panel slot = getBloodyShopSlot(shop, index);
        slot.show("touch", false);
        slot.show("selected", false);
        // Goes on instead of stopping, so that the slots beyond the stock also lose their touch
        // area and selection.
        if (index > std::ssize(stock.SlotList)) continue;
        const BloodyShopSlot& offer = stock.SlotList[index - 1];
        // After the first closed slot of a type, the later slots of that type are skipped. With
        // hero, hero, ability, hero and the second and fourth closed, the first three are drawn
        // and the fourth is not.
        if (closedKinds.contains(offer.Type) || (offer.Active && !isKnown(offer))) continue;
        slot.show("touch");
        slot.show("locked", offer.Lock);
        if (offer.Active) showOffer(slot, offer, sample);
        else showClosedSlot(slot, index);
        if (!offer.Active) closedKinds.insert(offer.Type);
    }
}

// ---- A card

void showBloodyCard(Panel card, const BloodyHero& hero, bool detailed) {
    auto row = qnHeroTable.getRecord(hero.TemplateId);
    card.show("", row);
    if (!row) return;
    auto& icon = card.item("icon");
    if (detailed)
        icon.refreshHero({.TemplateId = hero.TemplateId,
                          .AvatarId = hero.AvatarId,
                          .Level = BloodyHeroLevel,
                          .Quality = qnColor::getHeroBand(BloodyHeroQuality),
                          .QualityLevel = BloodyHeroQuality,
                          .Star = hero.Star});
    else icon.refreshAward(EResourceType::Hero, hero.TemplateId, 1, {.name = false, .count = false});
    icon.needTip = false;
    // detailed counts as 1 in the sum, so a hero of rarity 3 gets the arms picture for 4 on a
    // detailed card.
    card.picture("arms", getHeroArmsIconPath(row->armsType, row->rarity + detailed));
    showAbility(card, hero.AbilityId);
    // Has to follow showAbility, which has just bound the tap that is taken away here.
    if (!detailed) card.onTap("ability", {});
}
