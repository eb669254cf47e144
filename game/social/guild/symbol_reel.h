// One of the five reels of the guild's machine: <symbolReel width="100" height="190"/>. Its strip runs downwards behind
// its window: a prize, shown before the first roll, then the seven symbols over and over.
#pragma once
#include "engine/scene/sprite.h"

class SymbolReel : public Node {
public:
    SymbolReel();

    void rest(int symbol);                // 0 before the first roll
    void spinTo(int symbol, int number);  // `number`: the reel's place in the machine, from 1; higher ones stop sooner
    // Call once per frame. Adds laps as long as the reel would stop within `notBefore` frames, ahead of its neighbours.
    void advance(float dt, float notBefore);
    float framesLeft() const;  // infinite while it still runs fast
    bool isSpinning() const { return spinning_; }
    int symbol() const { return symbol_; }  // the one it stopped at, or will stop at
    float place() const { return at_; }

    void arrange() override;

private:
    float creep() const { return float(number_ + 7); }  // per frame, whatever its duration

    std::vector<Sprite*> strip_;
    float at_ = 0;
    int symbol_ = 0, number_ = 1, fastLaps_ = 0;
    bool spinning_ = false;
};
