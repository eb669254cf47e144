/*
 * Creates effect pictures from table rows, places them by a fighter, a spot or a flight path, and
 * takes them away again. Creation goes through `makeEffect`, which gives null for a bad row, so
 * the callers' later lookups of the same row can't miss. Effects on fighters are held by weak
 * references, because one that doesn't loop removes itself. Missiles need a fixed order:
 * `showMissile` for the flights of a frame, then one `sweepMissiles`, which drops those not shown
 * since the previous sweep.
 */
#include "game/battle/field/effect_system.h"

#include "engine/base/log.h"
#include "game/battle/field/depth.h"
#include "game/battle/field/seen_at.h"
#include "game/common/tables/hero_tables.h"

constexpr float Degrees = 180 / std::numbers::pi_v<float>;

float getDegree(Point from, Point to) {
    auto [dx, dy] = to - from;
    if (std::abs(dy) < 2) return 0;
    // Opposite directions give the same angle, hence the need for a mirrored picture: (100, 100)
    // and (-100, -100) both give -45.
    return dx == 0 ? 180 : -std::atan(dy / dx) * Degrees;
}

std::unique_ptr<Skeleton> makeEffect(int effectId, const char* use) {
    const HeroEffectRow* row = qnHeroEffectTable.getRecord(effectId);
    if (!row) {
        warning("invalid %s, can not find effectId=%d", use, effectId);
        return nullptr;
    }
    if (row->effectFile.empty()) {
        warning("invalid %s: empty json", use);
        return nullptr;
    }
    auto effect = createBoneAnimation(row->effectFile);
    if (!effect) {
        warning("spine effect animation not exist: %s", row->effectFile);
        return nullptr;
    }
    effect->id = format("effect%d", effectId);
    effect->scale = Point{1, 1} * float(row->scale);
    return effect;
}

void playEffect(Skeleton& effect, const HeroEffectRow& row, std::string_view other, float wait) {
    std::string name(other.empty() ? row.sequenceName : other);
    float pace = row.timeScale > 0 ? float(row.timeScale) : 1, length = effect.duration(name) / pace;
    auto start = [&effect, name, pace, loop = row.isLoop] {
        effect.visible = true;
        if (Skeleton::Entry* entry = effect.play(name, loop)) entry->timeScale = pace;
    };
    effect.visible = false;
    effect.run(sequence(delay(wait), call(start)));
    // Counted from now, not from the start of play: 1.2 seconds at `timeScale` 2 last 0.6, so
    // after a wait of 0.5 the effect goes at 1.1.
    if (!row.isLoop) effect.run(sequence(delay(wait + length), removeSelf()));
}

// The row's x counts towards the enemy, so one row serves both sides.
static Point offsetOf(const HeroEffectRow& row, const HeroView& view) {
    Point offset{float(row.attackEffectPosX) * towardsEnemy(view.hero.forceType), float(row.attackEffectPosY)};
    return offset * view.getAnimScale();
}

void qnEffectSystem::createInstantEffect(HeroView& view, const cue::Effect& cue) {
    auto made = makeEffect(cue.effectId, "createInstantEffect");
    if (!made) return;
    const HeroEffectRow& row = qnHeroEffectTable[cue.effectId];
    // A `turn` between 90 and 270 degrees points backwards and flips the mirroring below.
    bool turned = std::cos(cue.turn / Degrees) < 0, rides = row.parentNode != 0;
    Point place = view.anim.bone(row.dummy);
    if (row.headTop) place.y = view.getHudHpHeight() + 25;
    // A child of the view moves with the fighter and needs only its offset from the feet; on the
    // ground, the fighter's position is added.
    made->position = place + offsetOf(row, view) + (rides ? Point{} : view.position);
    made->scale = made->scale * FigureZoom;
    made->mirrored = (view.hero.isLeft() == row.rotateY) != turned;

    Node& parent = rides ? view : ground_;
    Skeleton& effect = parent.adopt(std::move(made), row.heroBehide ? Depth::BehindFighters : Depth::Effects);
    playEffect(effect, row, cue.sequence, cue.delay);
    // Effects that have ended leave empty references, which are dropped here so that the list
    // doesn't keep growing.
    std::erase_if(effectList, [](const Worn& worn) { return !worn.node; });
    effectList.push_back({&view.hero, cue.effectId, &effect});
}

// Not entered in `effectList`, so `removeByHero` leaves it alone.
void qnEffectSystem::createBombEffect(const cue::Bomb& bomb) {
    auto made = makeEffect(bomb.effectId, "createBombEffect");
    if (!made) return;
    const HeroEffectRow& row = qnHeroEffectTable[bomb.effectId];
    made->position = seenAt(bomb.place);
    made->mirrored = (bomb.side == ForceType::Left) != row.rotateY;
    playEffect(ground_.adopt(std::move(made), row.heroBehide ? Depth::BehindFighters : Depth::Effects), row, {},
               bomb.delay);
}

void qnEffectSystem::removeIf(const std::function<bool(const Worn&)>& goes) {
    // The reference is emptied before `remove` runs, so no effect is removed twice. The entry
    // itself stays until the next `createInstantEffect`.
    for (Worn& worn : effectList)
        if (worn.node && goes(worn)) std::exchange(worn.node, {})->remove();
}

void qnEffectSystem::removeByHero(const qnHero& hero) {
    removeIf([&](const Worn& worn) { return worn.hero == &hero; });
}

void qnEffectSystem::removeByEffectId(const qnHero& hero, int effectId) {
    removeIf([&](const Worn& worn) { return worn.hero == &hero && worn.effectId == effectId; });
}

// Fixes both ends of the path once, so fighters that move later don't bend it. Without a view, an
// end is the bare place on the field.
qnEffectSystem::Flying qnEffectSystem::launch(const Flight& flight, const HeroView* from, const HeroView* target) {
    int effectId = flight.missile.effectId;
    auto made = effectId ? makeEffect(effectId, "createMissileEffect") : nullptr;
    if (!made) return {};
    const HeroEffectRow& row = qnHeroEffectTable[effectId];
    Flying flying{.from = seenAt(flight.from), .to = seenAt(flight.to)};
    // A missile that comes from someone other than the attacker starts where that fighter gets
    // hit, and ignores the row's offset.
    bool jumps = flight.missile.from != flight.missile.attacker;
    if (from) {
        const Point given = offsetOf(row, *from);  // from the feet; by default, a missile leaves the hand
        flying.from += !jumps && given != Point{}
                           ? given
                           : from->anim.bone(jumps ? ANIMATION_FXDUMMY_BEHIT : ANIMATION_FXDUMMY_HAND);
    }
    if (target) flying.to += target->anim.bone(flight.angle ? ANIMATION_FXDUMMY_BEHIT : row.dummy);
    made->scale = made->scale * FigureZoom;
    made->mirrored = (flying.to.x > flying.from.x) == row.rotateY;
    made->play(row.sequenceName, true);
    flying.node = &ground_.adopt(std::move(made), Depth::Effects);
    return flying;
}

// On a parabola that starts at that angle; 0: on a straight line.
static Point along(Point from, Point to, int angle, float part) {
    Point place = from + (to - from) * part;
    if (!angle) return place;
    // The bulge counts for nothing at either end, so the missile lands exactly on `to`. From (0,
    // 0) to (200, 0) at 45 degrees it is 200, which puts the midpoint 200 * 0.5 * 0.5 = 50 high.
    float bulge = std::abs(to.x - from.x) * std::tan(float(angle) / Degrees) - (to.y - from.y);
    return place + Point{0, bulge * part * (1 - part)};
}

void qnEffectSystem::showMissile(const Flight& flight, int tick, const HeroView* from, const HeroView* target) {
    if (flight.arrived) return;
    // A flight without a picture keeps its entry too, so `launch` and its warnings don't repeat
    // every frame.
    auto [known, isNew] = missiles_.try_emplace(flight.id);
    Flying& flying = known->second;
    if (isNew) flying = launch(flight, from, target);
    // Must come after `launch`, whose result has `seen` false.
    flying.seen = true;
    if (!flying.node) return;
    constexpr float Ahead = 0.1f;  // share of the way; the missile points there
    float part = flight.progress(tick);
    flying.node->position = along(flying.from, flying.to, flight.angle, part);
    flying.node->rotation = getDegree(flying.node->position, along(flying.from, flying.to, flight.angle, part + Ahead));
}

void qnEffectSystem::sweepMissiles() {
    for (auto& [id, flying] : missiles_)
        if (!flying.seen && flying.node) flying.node->remove();
    // Only after the loop above, which needs the entries to reach their nodes.
    std::erase_if(missiles_, [](const auto& missile) { return !missile.second.seen; });
    for (auto& [id, flying] : missiles_) flying.seen = false;
}
