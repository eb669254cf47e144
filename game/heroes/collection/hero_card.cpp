/*
 * Fills the shared hero card in its different looks. Each filling starts with showFace, directly
 * or through showOwned, which resets the card and draws what all looks have in common; the public
 * functions then add the texts and marks of their own look. Heroes the player doesn't own have no
 * data of their own, so unowned makes a minimal record from the table row and the same drawing
 * code serves both. The two list functions at the centre supply heroes that can be shown this way.
 */
#include "game/heroes/collection/hero_card.h"

#include "engine/scene/progress.h"
#include "game/common/foundation/audio.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/quality.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/collection/hero_helper.h"

// First step of every filling, so that nothing of the previous hero remains.
static void showFace(Panel card, std::string_view look, const HeroBaseInfo& hero) {
    auto& row = qnHeroTable[hero.TemplateId];
    // A quality level takes precedence and is turned into its colour band; at level 0 the plain
    // Quality picks the frame.
    int quality = hero.QualityLevel ? qnColor::getHeroBand(hero.QualityLevel) : hero.Quality;
    card.root().id = heroCardId(row.id);
    card.state("", look);
    card.picture("frame", format("image/tz_frame/heroframe_%d.png", quality));
    // Without an avatar of their own, heroes get the portrait from the table.
    card.picture("portrait", getHeroHandbookPath(hero.AvatarId ? hero.AvatarId : row.avatarId));
    card.picture("rarity", getHeroRarityPath(row.id));
    card.picture("arms", getHeroArmsIconPath(hero.Arms.Type, hero.Arms.Level));
    setHeroName(card.part<Label>("name"), hero);
    // All marks go off here, so a filling must switch its own on afterwards.
    for (auto mark : {"chosen", "worker", "ready", "dot", "training"}) card.show(mark, false);
}

static void showOwned(Panel card, std::string_view look, const HeroBaseInfo& hero) {
    showFace(card, look, hero);
    card.text("level", "Lv.%d", hero.Level);
    card.stars("stars", hero.Star);
    card.show("worker", g_Self::kFormation->isWorking(hero.TemplateId));
}

// Star, level, avatar and both quality fields stay 0. The caller has to set one of the quality
// fields, or the frame is chosen for quality 0.
static HeroBaseInfo unowned(const HeroRow& row) {
    return {.TemplateId = row.id, .Arms = {row.armsType, row.armsLevel}};
}

// Keeps the bar from looking full too early.
static void showFragments(Panel card, std::int64_t owned, int need) {
    constexpr float Nearly = 0.99f;
    bool full = owned >= need;
    auto& bar = card.part<ProgressBar>("bar");
    bar.setFill(full ? "ui/bar_orange" : "ui/bar_green");
    // 199 of 200 would be 0.995 and is held at 0.99; only a complete set gives 1. A need of 0
    // counts as full, so it never gets to the division.
    bar.setValue(full ? 1 : std::min(float(owned) / float(need), Nearly), 0);
    card.text("count", "%d/%d", owned, need);
}

static void showDot(Panel card, bool lit, std::string_view picture = "ui/dot") {
    card.show("dot", lit);
    card.picture("dot", picture);
}

// Works on its own copy of the list, so the caller's stays complete.
HeroRefs knownHeroes(HeroRefs heroes) {
    std::erase_if(heroes, [](auto& hero) { return !isKnownHero(hero->HeroBaseInfo.TemplateId); });
    return heroes;
}

HeroRefs getListedHeroes() {
    HeroRefs heroes = g_Self::kHeroHandler->getWorkHeros();
    std::ranges::copy(g_Self::kHeroHandler->getNoUseHeros(), std::back_inserter(heroes));
    return knownHeroes(std::move(heroes));
}

void showHeroCard(Panel card, const HeroInfo& hero, bool fragMode) {
    auto& base = hero.HeroBaseInfo;
    showOwned(card, fragMode ? "fragments" : "", base);
    // getHeroNotify alone decides whether the dot is lit; the star check only picks its picture.
    showDot(card, g_Self::kHeroHandler->getHeroNotify(hero),
            g_Self::kHeroHandler->getHeroCanStarUp(base) ? "image/tz_herodetail/starpoint.png"
                                                         : "image/tz_common/notifytag_i.png");
    if (!fragMode) return;
    showFragments(card, getResourceByType(EResourceType::HeroFrag, base.TemplateId),
                  getHeroStarNeed(base.Star, base.StarLevel).frag);
    // Comes after showFragments, which writes a count into the same text.
    if (isStarMax(base)) card.text("count", "MAX");
}

void showHeroFrag(Panel card, const StackInfo& fragments) {
    auto& row = qnHeroTable[fragments.Id];
    HeroBaseInfo hero = unowned(row);
    // The starting quality level of the rarity, so the frame has the colour the hero would be
    // summoned with.
    hero.QualityLevel = qnHeroRarityTable[row.rarity].qualityLvl;
    int need = getHeroComposeNeed(row.id).frag;
    showFace(card, "missing", hero);
    showFragments(card, fragments.Count, need);
    showDot(card, fragments.Count >= need);
    card.show("ready", fragments.Count >= need);
    card.say("readyText", 13206);  // "Ready!"
}

void showHeroSelectCard(Panel card, const HeroInfo& hero) {
    showOwned(card, "strip", hero.HeroBaseInfo);
    card.show("type", templateOf(hero).heroType != hero.HeroBaseInfo.Arms.Type);  // otherwise both icons are the same
    card.picture("type", getHeroTypeIconPath(templateOf(hero).heroType));
    card.picture("country", tzHeroCountryTable[templateOf(hero).country].icon);
    card.text("fv", hero.HeroBaseInfo.FV);
}

void showHeroTemplateCard(Panel card, const HeroRow& row, bool selected, bool notify) {
    HeroBaseInfo hero = unowned(row);
    // The quality level stays 0, which makes showFace use this colour.
    hero.Quality = getRarityQuality(row.rarity);
    showFace(card, "plain", hero);
    showDot(card, notify);
    card.show("chosen", selected);
}

// Builds on the selection card and swaps the fight power for the training level if the strip asks
// for it. The dot and the chosen mark come after that call because it clears both.
void showHeroItem(Panel card, const Ref<HeroInfo>& hero, const HeroStrip& strip) {
    showHeroSelectCard(card, *hero);
    card.show("power", !strip.training);
    card.show("training", strip.training);
    card.text("training", "%s:%d", getStringTable(13097), hero->Xiulian.Level);  // "Training"
    card.show("chosen", hero->HeroBaseInfo.TemplateId == strip.selected);
    showDot(card, g_Self::kHeroHandler->getHeroNotify(*hero));
    // The callback is copied and the hero is held by reference count, so the tap doesn't depend on
    // the strip or the list staying alive.
    card.onTap("", [hero, chosen = strip.chosen] {
        fire(chosen, hero);
        g_Audio->stopAllSound();  // the previous hero's voice
    });
}
