// The player's flags
#pragma once
#include "game/common/foundation/handler.h"
#include "game/common/tables/resource_tables.h"

using Flags = std::vector<Ref<FlagInfo>>;

class qnFlagHandler : public Handler {
public:
    Ref<FlagInfo> getFlagByFlagId(std::string_view flagId) const;  // null if the player has no such flag
    Ref<FlagInfo> getTeamFlag() const;                             // the flag the team fights under, or null
    const FlagRow* getShownFlag() const;                           // the look of the team's flag, or null
    bool hasNew() const;

    Flags getFlagList() const;        // the one in use first, then by stars
    Flags getFlagChangeList() const;  // one flag for each owned look
};
HANDLER(kFlagHandler, qnFlagHandler)

bool isTeamFlag(const FlagInfo& flag);
