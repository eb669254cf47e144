// The player's gems: which of them fit a hole, and what they could be composed into.
#pragma once
#include "game/common/foundation/handler.h"
#include "protocol/holdings.h"

inline constexpr int GemsPerLevel = 5;  // make one of the next level

class qnGemHandler : public Handler {
public:
    // Of that shape, the highest level first; with a piece, only those of use to who wears it.
    std::vector<StackInfo> getGemsAtType(int shape, const EquipInfo* piece = nullptr) const;
    // So many gems of a level can be had, counting what lower ones would make. Never of the last level.
    bool previewRed(int level, int shape, int count = 1) const;
};
HANDLER(9, kGemHandler, qnGemHandler)
