/*
 * Shows each drop as a few sprites that are reused instead of removed. A drop takes free coins,
 * gives each a random way and a slightly later start, and runs everything as one action that ends
 * by hiding the coin. Whether that action still runs is the only sign that a coin is taken, so the
 * pool grows no larger than the most coins ever in flight at once.
 */
#include "game/battle/idle/idle_coins.h"

#include "engine/base/random.h"
#include "game/battle/idle/idle_system.h"
#include "game/common/foundation/any_of.h"
#include "game/common/foundation/audio.h"
#include "game/common/window/item_icon.h"

constexpr float CoinSize = 26;
constexpr float ArcTime = 0.45f, ArcHeight = 90, HopTime = 0.1f, FlightTime = 1;
constexpr Point HopUp{7.5f, 7.5f}, HopDown{15, -7.5f}, Chest{0, 50};

static float between(int low, int high) { return float(random(low, high)); }

void tzGuajiGoldBatch::emitNpcFallGold(Point from, Point ground) {
    // fall picks a hero for the coin to fly to and needs at least one.
    if (system_.leftPlayer.heros.empty()) return;
    if (system_.isInSight) g_Audio->playSound("audio/sound/tz_ui_gold_fall_3_1.mp3");
    int count = system_.isInSight ? random(3, 5) : 1;
    for (int coin = 0; coin < count; ++coin) fall(popGold(), from, ground, float(coin) * between(2, 3) / 100);
}

Sprite& tzGuajiGoldBatch::popGold() {
    auto arrived = std::ranges::find(coins_, false, &Node::acting);
    if (arrived != coins_.end()) return **arrived;
    auto& coin = *coins_.emplace_back(&add<Sprite>(getAwardIconPath(EResourceType::Money, EMoneyType::Gold)));
    coin.setSize({CoinSize, CoinSize});
    coin.rotation = between(0, 360);
    return coin;
}

// Alternates between right and left, and seldom lands where the last coin on that side fell.
float tzGuajiGoldBatch::nextOffset() {
    // The second roll is kept as it comes: after 30, a 35 is rolled again, but the new number may
    // be near as well.
    constexpr int Least = 10, Most = 50, TooNear = 10;
    goesLeft_ = !goesLeft_;
    int offset = random(Least, Most);
    if (std::abs(offset - lastOffset_[goesLeft_]) < TooNear) offset = random(Least, Most);
    lastOffset_[goesLeft_] = offset;
    return float(goesLeft_ ? -offset : offset);
}

// Flies to where a hero stands now, even if the hero walks on.
void tzGuajiGoldBatch::fall(Sprite& coin, Point from, Point ground, float wait) {
    // The arc, two hops and the flight take 0.45 + 0.2 + 1 = 1.65 seconds, in which the coin turns
    // 594 degrees, once round per second.
    constexpr float Lasts = ArcTime + 2 * HopTime + FlightTime;
    auto& heroes = system_.leftPlayer.heros;
    // nextOffset also switches goesLeft_, so it has to run before side is read from it.
    Point landing = ground + Point{nextOffset(), between(-10, 10)};
    Point goal = anyOf(heroes)->position + Chest;
    float side = goesLeft_ ? -1 : 1, bend = random(0, 1) ? 1 : -1;
    Point outward{bend * between(0, 80), between(0, 80)}, inward{bend * between(0, 80), between(-50, 100)};
    auto way = sequence(jumpTo(ArcTime, landing, ArcHeight), moveBy(HopTime, {side * HopUp.x, HopUp.y}),
                        moveBy(HopTime, {side * HopDown.x, HopDown.y}),
                        bezierTo(FlightTime, landing + outward, goal + inward, goal, Ease::In));
    coin.position = from;
    coin.visible = false;
    coin.run(sequence(delay(wait), show(), together(std::move(way), rotateBy(Lasts, 360 * Lasts)), show(false)));
}
