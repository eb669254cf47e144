// The sky over the city, with cloud shadows, birds and nightfall, and the effects on its water
#pragma once
#include "game/city/map/life.h"

class CitySky : public Node {
public:
    void shine(const Sprite& on, Point standing);  // lights its lamps and windows from dusk on
    void onTick(float dt) override;
    void paint(Canvas&, const Transform&, Color, bool grey) override;

private:
    struct Lamp {
        const Sprite* on;
        Point at;  // on the map
        float size;
    };
    void clouds(Canvas&, const Transform&);
    void birds(Canvas&, const Transform&);
    void evening(Canvas&, const Transform&);

    std::vector<Lamp> lamps_;
    TextureRef glow_ = findTexture("effect/glow"), gull_ = findTexture("city/gull");
    double time_ = 0;
    float dark_ = 0;  // 0: day, 1: night
};

// Foam drifting down the river, and glints on the sea
class CityWater : public Node {
public:
    void onTick(float dt) override { time_ += dt; }
    void paint(Canvas&, const Transform&, Color, bool grey) override;

private:
    TextureRef glow_ = findTexture("effect/glow"), spark_ = findTexture("effect/spark");
    double time_ = 0;
};
