// Fragments for composing equipment
#pragma once
#include "game/common/foundation/handler.h"

struct EquipComposeNeeds {
    int frag = 0, gold = 0;
};

class qnEquipFragHandler : public Handler {
public:
    EquipComposeNeeds getEquipComposeNeeds(int templateId) const;        // zero for an unknown piece
    bool equipFragCanCompose(int templateId, std::int64_t count) const;  // whether `count` is enough
    bool hasRedPoint() const;                                            // enough for a good piece that the bag lacks
};
HANDLER(kEquipFragHandler, qnEquipFragHandler)
