// Moving things on the city's pictures: smoke, flags, sails, fires. A table lists what each picture has, and where.
#pragma once
#include "engine/scene/sprite.h"

// Adds the moving things to the sprite; null if it has none.
Node* bringToLife(Sprite& on);

struct CityLight {
    Point at;  // on the picture
    float size;
};
std::vector<CityLight> lightsOf(const Sprite& on);  // its lights at night
