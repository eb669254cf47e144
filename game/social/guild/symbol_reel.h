// One of the five reels of the guild's machine: <symbolReel width="100" height="190"/>. Its strip runs downward behind its
// window: a prize where nothing was rolled, then the seven symbols, round and round.
#pragma once
#include "engine/scene/sprite.h"

class SymbolReel : public Node {
public:
    SymbolReel();

    void rest(int symbol);                // 0: nothing was rolled
    void spinTo(int symbol, int number);  // `number`: its place in the machine, from 1; a later one stops sooner
    // Once in each frame. It runs more laps as long as it would rest within so many frames, before its neighbours.
    void advance(float dt, float notBefore);
    float framesLeft() const;  // endless while it still runs fast
    bool isSpinning() const { return spinning_; }
    int symbol() const { return symbol_; }  // on which it rests, or will
    float place() const { return at_; }

    void arrange() override;

private:
    float creep() const { return float(number_ + 7); }  // in a frame, however long that is

    std::vector<Sprite*> strip_;
    float at_ = 0;
    int symbol_ = 0, number_ = 1, fastLaps_ = 0;
    bool spinning_ = false;
};
