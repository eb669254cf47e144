// What lies over what on the field. Fighters stand by their height on it, the lower before the upper.
#pragma once

struct Depth {
    static constexpr int Flags = -10'000, BehindFighters = -5'000;
    static constexpr int Dark = 5'000;  // whom a big skill strikes, is lifted by twice as much
    static constexpr int Caster = 20'000, Effects = 30'000, Touchable = 40'000, Bubbles = 50'000;
    static int ofFighter(float y) { return -2 * int(y); }
};
