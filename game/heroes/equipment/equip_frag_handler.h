// Fragments that a piece of equipment is made of.
#pragma once
#include "game/common/foundation/handler.h"

struct EquipComposeNeeds {
    int frag = 0, gold = 0;
};

class qnEquipFragHandler : public Handler {
public:
    EquipComposeNeeds getEquipComposeNeeds(int templateId) const;        // nothing for an unknown one
    bool equipFragCanCompose(int templateId, std::int64_t count) const;  // so many are enough
    bool hasRedPoint() const;                                            // enough for a good piece that the bag lacks
};
HANDLER(kEquipFragHandler, qnEquipFragHandler)
