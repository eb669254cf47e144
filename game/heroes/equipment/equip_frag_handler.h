// Fragments that a piece of equipment is made of.
#pragma once
#include "game/common/foundation/handler.h"

class qnEquipFragHandler : public Handler {
public:
    bool equipFragCanCompose(int templateId, std::int64_t count) const;  // so many are enough
    bool hasRedPoint() const;                                            // enough for a good piece that the bag lacks
};
HANDLER(10, kEquipFragHandler, qnEquipFragHandler)
