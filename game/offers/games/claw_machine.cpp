/*
 * Turns a held finger into a steering direction, and moves a row of heroes to the left under the
 * claw. The belt makes its ten panels once, hidden; a refresh fills the first `itemCount` of them,
 * and stepping and grabbing work on those alone. A hero's height from the tables decides whether
 * its figure is shown and how high up the claw can touch it.
 */
#include "game/offers/games/claw_machine.h"

#include "engine/scene/layout/layout.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item_icon.h"

constexpr std::size_t Places = 10;
constexpr float wawajiDistance = 300, BeltStep = 3;

static LayoutTag<Joystick> tag{"joystick"};

void Joystick::onTouchMoved(const Touch& touch) {
    constexpr float DeadZone = 20;
    if (!enabled()) return;
    Point drag = ownPoint(touch.position) - ownPoint(touch.start);
    bool rests = std::hypot(drag.x, drag.y) <= DeadZone;
    // A drag straight up or down also gives 0, as only the sign of its x counts.
    point(rests ? 0 : (drag.x > 0) - (drag.x < 0));
}

void Joystick::point(int to) {
    if (std::exchange(direction, to) != to) fire(onChange);
}

float heightOfHero(int hero) {
    auto* row = qnHeroTable.getRecord(hero);
    auto* avatar = row ? qnHeroAvatarTable.getRecord(row->avatarId) : nullptr;
    if (!avatar) warning("qnHero:init: monster == nil");
    return avatar ? float(avatar->hudOffsetY) : 0;
}

ClawBelt::ClawBelt(Playfield& field) {
    for (std::size_t place = 1; place <= Places; ++place) {
        Panel prize = field.put("offers/games/claw_prize", {float(place) * wawajiDistance, 0});
        prize.root().id = format("prize%d", place);
        prize.root().anchor = {0.5f, 0};
        prize.show("", false);
        prizes_.push_back({prize});
    }
}

void ClawBelt::refresh(const CatcherEvent& event, bool showAll) {
    itemCount = std::min(Places, event.HeroList.size());
    for (std::size_t at = 0; at < Places; ++at) {
        if (at < itemCount) showHero(prizes_[at], event.HeroList[at], event.CoinCount * event.FragPerCoin);
        // Without `showAll` no panel's visibility changes, so a hero hidden by grabAt() stays
        // hidden.
        if (showAll) prizes_[at].panel.show("", at < itemCount);
    }
}

void ClawBelt::showHero(tzTimeCatcherItem& prize, int hero, int fragments) {
    constexpr float UnknownHeight = 70, Hair = 30, Scale = 0.7f;
    prize.panel.text("count", fragments);
    // The same hero again needs just the new count, which is set above.
    if (std::exchange(prize.dollsItem, hero) == hero) return;
    float height = heightOfHero(hero);
    // A table height of 230 gives 140. An unknown hero gets 70 and can still be caught.
    prize.hudOffset = height > 0 ? (height - Hair) * Scale : UnknownHeight;
    prize.panel.show("known", height > 0);
    if (height <= 0) return;
    auto& avatar = prize.panel.part<qnHeroAvatar>("hero");
    avatar.refresh(hero);
    avatar.playMoveAnimation();
    prize.panel.text("name", qnHeroTable[hero].name());
    prize.panel.picture("rarity", getHeroRarityPath(hero));
}

void ClawBelt::flash() const {
    for (auto& prize : prizes_) prize.panel.run().play("", "flash");
}

void ClawBelt::step() {
    for (auto& prize : std::span(prizes_).first(itemCount)) {
        float& x = prize.panel.root().position.x;
        // With ten heroes, one that has passed -300 returns at 2700, about one gap behind the
        // last.
        x = x < -wawajiDistance ? wawajiDistance * float(itemCount - 1) : x - BeltStep;
    }
}

int ClawBelt::grabAt(Point claw) {
    constexpr float Reach = 30, Sunk = 40;
    for (auto& prize : std::span(prizes_).first(itemCount)) {
        // For a `hudOffset` of 140 the claw touches between y = 100 and y = 240.
        float above = claw.y - (prize.hudOffset - Sunk);
        if (std::abs(claw.x - prize.panel.root().position.x) > Reach || above < 0 || above > prize.hudOffset) continue;
        prize.panel.show("", false);
        return prize.dollsItem;
    }
    return 0;
}
