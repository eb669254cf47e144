/*
 * Fits a figure's soft shadow to its "ground" bone; without that bone, the shadow stays as it was.
 */
#include "game/common/foundation/shadow.h"

void castShadow(Node& shadow, const Skeleton& figure) {
    constexpr float SoftEdge = 1.1f;
    const auto ground = figure.bone("ground");
    if (!ground) return;
    const Node& holder = *figure.parent();
    // The bone's position goes up two spaces: to that of the figure's parent, then to the
    // shadow's.
    shadow.position = holder.toParent()(figure.toParent()(ground->position));
    shadow.scale = Point{1, 1} * (ground->scale.x * figure.scale.y * holder.scale.y * SoftEdge);
}
