// What moves on the pictures of the city: smoke, flags, sails, fires. A table says which picture has what, and where.
#pragma once
#include "engine/scene/sprite.h"

// The moving things stand on the sprite; a sprite without any gives none.
Node* bringToLife(Sprite& on);

struct CityLight {
    Point at;  // on the picture
    float size;
};
std::vector<CityLight> lightsOf(const Sprite& on);  // what shines there at night
