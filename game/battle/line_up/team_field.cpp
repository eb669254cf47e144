/*
 * Draws the pedestals with their animated heroes and reports touches on them. A TeamField looks up
 * its twelve pedestals in the window, and bind() prepares those that can be edited for taps,
 * lifting and drops. It doesn't change the team itself: it fires onTap or onDrop, and the owner
 * updates its data and refreshes the slots. Each pedestal remembers the hero it shows, which lets
 * a refresh leave an unchanged figure alone.
 */
#include "game/battle/line_up/team_field.h"

#include "engine/scene/drag.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/layout/tag.h"
#include "game/common/foundation/holdings.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/quality.h"

constexpr Size SlotSize{156, 164};
// A boss is drawn at 1.3 * 0.8 = 1.04 of the figure's own size.
constexpr float HeroScale = 0.8f, BossScale = 1.3f * HeroScale;
constexpr float GiantStep = 80;
constexpr Point Grip{0, -110};  // the feet, while a finger holds the hero by the collar

namespace {
// What a drag carries: the slot it started from. Pedestals accept drops of this type.
struct Lifted {
    int slot;
};
}

static LayoutTag<tzFormationSlot> tag{"pedestal"};

FieldHero FieldHero::owned(int templateId) {
    auto hero = getHeroByTemplateId(templateId);
    return hero ? of(hero->HeroBaseInfo) : FieldHero{};
}

tzFormationSlot::tzFormationSlot() : parts(adopt(loadLayout("battle/tb_formation_slot"))) {
    setSize(SlotSize);
    parts.root().anchor = {0, 0};
    free();
}

// Used for the hero on the pedestal and for the one being dragged, so both look alike. A negative
// horizontal scale mirrors the figure: a boss facing right gets {-1.04, 1.04}.
void tzFormationSlot::dress(qnHeroAvatar& figure) const {
    if (hero_.avatarId > 0) figure.refreshHeadAvatar(hero_.avatarId);
    else figure.refresh(hero_.templateId);
    float size = hero_.boss ? BossScale : HeroScale;
    figure.anim->scale = {facesRight_ ? -size : size, size};
}

void tzFormationSlot::refresh(const FieldHero& hero) {
    FieldHero last = std::exchange(hero_, qnHeroTable.getRecord(hero.templateId) ? hero : FieldHero{});
    bool stands = hero_.templateId;
    // A different hero must not go on with the last one's words; a mere change of level or arms
    // leaves the bubble alone.
    if (hero_.templateId != last.templateId) talk().resetBubbleState();
    auto& figure = parts.part<qnHeroAvatar>("figure");
    figure.visible = stands;
    parts.show("plate", stands);
    parts.show("halo", hero_.boss);
    setOrder(hero_.boss ? 0 : 1);  // a boss's tall head goes behind the level of the hero above
    // Arrows depend on who stands across the field, so the owner has to call showArrows() again
    // after each refresh.
    showArrows(0);
    if (!stands) {
        parts.picture("spriteHeroOn", vacant_);
        return figure.anim->free();
    }
    parts.picture("spriteHeroOn", format("image/tz_formation/hero_on_%d.png", qnColor::getHeroBand(hero.qualityLevel)));
    parts.text("caption", hero.caption);
    parts.picture("arms", getHeroArmsIconPath(hero.armsType, hero.armsLevel));
    // The figure depends on these three alone; level, quality and arms are already updated above.
    // Returning here lets the animation run on without a jump. After free() the last hero is
    // empty, so the figure is dressed anew.
    if (std::tie(hero.templateId, hero.avatarId, hero.boss) == std::tie(last.templateId, last.avatarId, last.boss))
        return;
    dress(figure);
    // Keeps heroes who arrive together from moving in step.
    figure.anim->setRandomStartTime();
}

// The sign chooses the picture and the size the number: -2 gives two down arrows, 0 clears them.
void tzFormationSlot::showArrows(int armsScore) {
    auto picture = armsScore > 0 ? "image/tz_formation/awakeup.png" : "image/tz_formation/awakedown.png";
    parts.slots("arrows").fill(std::vector(std::abs(armsScore), picture),
                               [](Panel arrow, auto name) { arrow.picture("", name); });
}

// Sets the position instead of adding to it, so repeated calls do no more than one.
void tzFormationSlot::stepForward(bool on) { parts.root().position.x = on ? -GiantStep : 0; }

// Makes a second figure, owned by the caller; the one on the pedestal stays until the owner
// refreshes the slot.
std::unique_ptr<Node> tzFormationSlot::pickUp() const {
    auto carried = std::make_unique<Node>();
    auto& figure = carried->add<qnHeroAvatar>();
    figure.id = "editingAnimation";
    figure.position = Grip;
    dress(figure);
    figure.setAnimation(ANIMATION_SEQUENCE_PICKUP, true);
    return carried;
}

TeamField::TeamField(Panel window, Sides sides) {
    window.show("layerRight", sides != Alone);
    for (int index = 1; index <= 2 * FieldSlots; ++index) {
        bool left = index <= FieldSlots;
        // With six slots a side, index 8 is "enemy2" in the layout. The window owns the pedestals,
        // and slots_ only points to them, so the field must not be used after the window is gone.
        slots_.push_back(
            &window.part<tzFormationSlot>(left ? format("slot%d", index) : format("enemy%d", index - FieldSlots)));
        slot(index).facesRight_ = left;
        // Seen from the next refresh of an empty pedestal, as the pedestal drew its default
        // picture when it was built.
        if (sides == BothEdited) slot(index).vacant_ = left ? "formation/vacant_blue" : "formation/vacant_red";
        slot(index).parts.part("hero").touchable = left || sides == BothEdited;
        if (left || sides == BothEdited) bind(index);
    }
}

void TeamField::bind(int index) {
    auto& pedestal = slot(index);
    auto& hero = pedestal.parts.part<Button>("hero");
    hero.onTap = [this, &pedestal, index] {
        if (pedestal.getSlotTemplateId()) fire(onTap, index);
    };
    draggable(hero, Lifted{index}, [this, &pedestal, index] {
        // The hero and the conditions are looked up at each attempt, so mayLift and mayDropOn can
        // be set or changed after the field is built.
        return pedestal.getSlotTemplateId() && (!mayLift || mayLift(index)) ? pedestal.pickUp() : nullptr;
    });
    dropTarget<Lifted>(
        hero, [this, index](const Lifted&) { return !mayDropOn || mayDropOn(index); },
        [this, index](const Lifted& from) { fire(onDrop, from.slot, index); });
}

void TeamField::free() const {
    for (auto* slot : slots_) slot->free();
}

void TeamField::speak(int index) const {
    for (auto* slot : slots_) slot->talk().resetBubbleState();
    slot(index).talk().refreshTouchTalk(slot(index).getSlotTemplateId(), ETalkType::Click);
}
