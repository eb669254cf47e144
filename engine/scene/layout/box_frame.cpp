// What a container does in every frame: it draws its picture and shadow, and keeps children at the places they follow.
#include "engine/scene/layout/box.h"
#include "engine/scene/skeleton.h"

void Box::follow(Node& node, const Place& place) const {
    Node* leader = find(place.follow);
    if (const Node* part = leader ? leader->find(place.followBone) : nullptr) {
        node.position = ownPoint(part->screenPoint({}));
        return;
    }
    auto* skeleton = dynamic_cast<Skeleton*>(leader);
    if (leader && !skeleton)  // the skeleton may be inside a widget
        for (Node* child : leader->children())
            if (!skeleton) skeleton = dynamic_cast<Skeleton*>(child);
    auto bone = skeleton ? skeleton->bone(place.followBone) : std::nullopt;
    if (!bone) return;
    node.position = ownPoint(skeleton->screenPoint(bone->position));
    if (!place.turns) return;
    node.scale = {bone->scale.x * place.scale[0], bone->scale.y * place.scale[1]};
    node.rotation = bone->rotation;
}

void Box::setPicture(std::string_view name) {
    picture_ = name.empty() ? nullptr : findTexture(name);
    greyed_.reset();
}

void Box::setShadow(bool on) { shadow_ = on ? findTexture("ui/shadow") : nullptr; }

void Box::paint(Canvas& canvas, const Transform& place, Color tint, bool grey) {
    if (!known_ && !dynamic_cast<Box*>(parent())) arrange();  // it was added in this frame, after its turn
    if (shadow_) {
        Rect r = rect();
        canvas.stretched(*shadow_, place, {r.x - 24, r.y - 32, r.width + 48, r.height + 48}, tint);
    }
    if (!picture_) return;
    if (grey && !greyed_) greyed_ = greyTexture(picture_);
    canvas.stretched(grey ? *greyed_ : *picture_, place, rect(), tint);
}
