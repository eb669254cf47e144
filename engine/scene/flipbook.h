// A sprite that shows one picture after another.
#pragma once
#include "engine/scene/sprite.h"

class Flipbook : public Sprite {
public:
    float fps = 12;
    bool loops = true;
    std::function<void()> onEnd;  // after each round

    void play(std::vector<TextureRef> pictures);
    // "effect/fire_*" with the numbers from `first` on, for as long as there are pictures.
    void play(std::string_view pattern, int first = 1);
    void onTick(float dt) override;

private:
    std::vector<TextureRef> pictures_;
    float time_ = 0;
};
