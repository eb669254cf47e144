// The flags that the player owns.
#pragma once
#include "game/common/foundation/handler.h"
#include "game/common/tables/resource_tables.h"

using Flags = std::vector<Ref<FlagInfo>>;

class qnFlagHandler : public Handler {
public:
    Ref<FlagInfo> getFlagByFlagId(std::string_view flagId) const;  // null when he has no such flag
    Ref<FlagInfo> getTeamFlag() const;                             // under which his team fights; null when it has none
    const FlagRow* getShownFlag() const;  // what the flag of his team looks like; null when it has none
    bool hasNew() const;

    Flags getFlagList() const;        // the one in use, then by their stars
    Flags getFlagChangeList() const;  // one for each look that he has
};
HANDLER(kFlagHandler, qnFlagHandler)

bool isTeamFlag(const FlagInfo& flag);
