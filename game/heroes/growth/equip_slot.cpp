/*
 * Draws one equipment slot and decides which mark it carries and what a tap does. Everything runs
 * through refresh: it settles which piece belongs here, compares it with the previous one to
 * choose an effect, stores hero and piece, and redraws. Marks and taps then read the stored pair.
 * Type and mode are fixed at construction, and the mode limits both the marks and the taps.
 */
#include "game/heroes/growth/equip_slot.h"

#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/openers.h"
#include "game/common/window/quality.h"
#include "game/common/window/stars.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/equipment/equip_handler.h"
#include "game/heroes/growth/growth_parts.h"
#include "game/heroes/growth/openers.h"

std::string getEmptySlotPicture(int equipType) { return format("image/tz_equip/equip_type%d.png", equipType); }

qnHeroEquipSlot::qnHeroEquipSlot(Panel slot, int equipType, EEquipSlotMode mode)
    : Panel(slot), equipType_(equipType), mode_(mode) {
    onTap("", [this] { onTouch(); });
    // Draws the empty slot, so it has a proper look before the first hero arrives.
    refresh(nullptr);
}

void qnHeroEquipSlot::refresh(Ref<HeroInfo> hero, Ref<EquipInfo> piece) {
    // A hero's worn piece overrides the one passed in. Without a hero, a piece of another type is
    // dropped, so a caller may offer the same piece to several slots and only the matching one
    // shows it.
    if (hero) piece = getWornEquip(*hero, equipType_);
    else if (piece && qnEquipTable[piece->TemplateId].type != equipType_) piece = nullptr;
    // Compared before the new values are stored, and only for the same hero, so switching heroes
    // plays nothing. Going from level 10 to 12 plays "raised"; a replacement of equal or lower
    // level plays no effect.
    if (piece && isSameHero(hero, hero_)) {
        if (!equip_) playEffect(*this, "takenOn");
        else if (piece->Level > equip_->Level) playEffect(*this, "raised");
    }
    hero_ = std::move(hero);
    equip_ = std::move(piece);
    showPiece();

    Mark mark = chooseMark();
    // Display mode hides the dot and the level mark, but the compose mark shows in every mode.
    bool calls = mode_ != EEquipSlotMode::Display;
    show("compose", mark == Mark::Compose);
    show("dot", mark == Mark::RedPoint && calls);
    show("levelUp", mark == Mark::LevelUp && calls);
    // hero_ is tested before bagHasPiece, which dereferences it.
    show("plus", mode_ == EEquipSlotMode::HeroDetail && hero_ && !equip_ && bagHasPiece());
    show("fate", hero_ && equip_ &&
                     std::ranges::count(qnEquipTable[equip_->TemplateId].fateHero, hero_->HeroBaseInfo.TemplateId));
}

void qnHeroEquipSlot::showPiece() const {
    picture("frame", equip_ ? qnColor::getOtherFrameTex(equip_->Quality) : getEmptySlotPicture(equipType_));
    show("icon", bool(equip_));
    show("stars", equip_ && equip_->Star > 0);
    text("level", equip_ ? std::to_string(equip_->Level) : "");
    if (!equip_) return;
    picture("icon", getEquipIconPath(equip_->TemplateId));
    part<Stars>("stars").showEquip(equip_->Star);
}

bool qnHeroEquipSlot::bagHasPiece() const {
    auto& row = templateOf(*hero_);
    return row.id && !g_Self::kEquipHandler->getEquipByHeroPos(equipType_, row.heroType).empty();
}

// Only heroes in the line-up have marks. A piece ready in the bag comes before one that must be composed first.
qnHeroEquipSlot::Mark qnHeroEquipSlot::chooseMark() const {
    if (!hero_ || !g_Self::kFormation->isInFormation(hero_->HeroBaseInfo.TemplateId)) return Mark::None;
    // A worn piece needs a better one to earn the dot; for an empty slot, any fitting piece in the
    // bag is enough.
    if (equip_ ? g_Self::kHeroHandler->hasBestEquipCanChange(*hero_, equipType_) : bagHasPiece()) return Mark::RedPoint;
    // Only a filled slot in EquipDetail mode skips the compose mark.
    bool offersCompose = !equip_ || mode_ != EEquipSlotMode::EquipDetail;
    if (offersCompose && g_Self::kHeroHandler->hasComposeEquipChange(*hero_, equipType_)) return Mark::Compose;
    if (!equip_) return Mark::None;
    // Tested before the level mark, so the dot wins when both apply.
    if (g_Self::kEquipHandler->getEquipNonUpgradeRed(*equip_)) return Mark::RedPoint;
    return g_Self::kEquipHandler->getEquipCanUpgrade(*equip_) ? Mark::LevelUp : Mark::None;
}

void qnHeroEquipSlot::onTouch() const {
    // An empty slot in EquipDetail mode ignores the tap, and Display mode ignores every tap.
    if (mode_ == EEquipSlotMode::EquipDetail && equip_) fire(refreshDetail, equip_);
    if (mode_ != EEquipSlotMode::HeroDetail || !hero_) return;
    int heroTid = hero_->HeroBaseInfo.TemplateId;
    if (equip_) showEquipTipsWnd({.equip = *equip_, .heroTid = heroTid, .subType = equipType_, .isGotoUp = true});
    else showHeroEquipSelectWnd(heroTid, equipType_);
}
