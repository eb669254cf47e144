// Drawing order on the field. Of two fighters, the lower one is in front.
#pragma once

struct Depth {
    static constexpr int Flags = -10'000, BehindFighters = -5'000;
    static constexpr int Dark = 5'000;  // targets of a big skill are lifted by twice as much
    static constexpr int Caster = 20'000, Effects = 30'000, Touchable = 40'000, Bubbles = 50'000;
    static int ofFighter(float y) { return -2 * int(y); }
};
