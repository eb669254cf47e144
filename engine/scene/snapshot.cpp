/*
 * Draws another node into a texture and shows that as a sprite, refreshing it while painting if it
 * is due.
 */
#include "engine/scene/snapshot.h"

Snapshot::Snapshot(Node& source, bool live) : Sprite(makeTarget(source.size())), source_(&source), live_(live) {}

void Snapshot::take(Canvas& canvas) {
    int missed = canvas.missed;
    canvas.pushTarget(*texture(), Clear);
    // Inverse placement and inverse opacity cancel the source's own, so the sprite's place and
    // fading aren't added to them.
    source_->draw(canvas, {source_->toParent().inverse(), 1 / std::max(0.01f, source_->opacity)});
    canvas.popTarget();
    // A picture that missed something is taken again at the next paint.
    due_ = live_ || canvas.missed != missed;
}

void Snapshot::paint(Canvas& canvas, const Transform& place, Color tint, bool grey) {
    if (due_ && source_ && !canvas.rehearsing) take(canvas);
    Sprite::paint(canvas, place, tint, grey);
}
