// The coins of the idle battle: they burst from the fallen, hop, and fly to the heroes. They are only for show.
#pragma once
#include "engine/scene/sprite.h"

class tzGuajiSystem;

class tzGuajiGoldBatch : public Node {
public:
    explicit tzGuajiGoldBatch(const tzGuajiSystem& system) : system_(system) {}
    void emitNpcFallGold(Point from, Point ground);

private:
    Sprite& popGold();  // one that has arrived, or else a new one
    float nextOffset();
    void fall(Sprite& coin, Point from, Point ground, float wait);

    const tzGuajiSystem& system_;
    std::vector<Sprite*> coins_;
    bool goesLeft_ = true;  // where the last coin went
    std::array<int, 2> lastOffset_{};
};
