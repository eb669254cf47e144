/*
 * Finds how many seconds an animation lasts, through an index built on the first call.
 */
#include "game/common/tables/battle_tables.h"

constexpr double UnlistedLength = 1;

double getAnimationLength(int avatarId, std::string_view sequenceName) {
    static const auto lengths = [] {
        std::map<std::pair<int, std::string_view>, double> all;
        // The keys only view the rows' strings, so the rows must stay in place.
        for (auto& row : animationLengths) all[{row.avatarId, row.sequenceName}] = row.seconds;
        return all;
    }();
    for (int avatar : {avatarId, 0})
        if (auto found = lengths.find({avatar, sequenceName}); found != lengths.end()) return found->second;
    return UnlistedLength;
}
