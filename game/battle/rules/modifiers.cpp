/*
 * Keeps a unit's modifiers, adding points and shares but multiplying factors. Factors of 0.2 and
 * 0.3 leave 0.56, and removing them in either order leads back to 1, apart from rounding.
 */
#include "game/battle/rules/modifiers.h"

#include "engine/base/log.h"

static bool isFactor(Mod mod) { return mod >= Mod::PhysicDamageDefendRatio; }

// A factor of 0 could never be undone.
static bool leavesSome(Mod mod, double share) {
    if (share <= 0.99) return true;
    warning("battle: modifier %d can't take away %s of the damage", mod, share);
    return false;
}

Modifiers::Modifiers() {
    for (int mod = 0; mod < int(Mod::Count); ++mod) values_[mod].fill(isFactor(Mod(mod)) ? 1 : 0);
}

void Modifiers::add(Mod mod, double value, int heroType) {
    double& now = values_[int(mod)][heroType & 3];
    if (!isFactor(mod)) now += value;
    else if (leavesSome(mod, value)) now *= 1 - value;
}

void Modifiers::remove(Mod mod, double value, int heroType) {
    double& now = values_[int(mod)][heroType & 3];
    // A share that add refused is refused here too, so the factor stays balanced.
    if (!isFactor(mod)) now -= value;
    else if (leavesSome(mod, value)) now /= 1 - value;
}
