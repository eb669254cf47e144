// The flags that the player owns.
#pragma once
#include "game/common/foundation/handler.h"
#include "game/common/tables/resource_tables.h"

class qnFlagHandler : public Handler {
public:
    Ref<FlagInfo> getTeamFlag() const;    // under which his team fights; null when it has none
    const FlagRow* getShownFlag() const;  // what the flag of his team looks like; null when it has none
};
HANDLER(14, kFlagHandler, qnFlagHandler)
