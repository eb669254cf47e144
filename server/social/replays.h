// The latest battles that a world keeps for others to read.
#pragma once
#include "protocol/replay.h"
#include "server/common/world.h"

inline constexpr std::size_t KeptReplays = 100, KeptShares = 100;

struct BattleShare : CS_Chat_BattleCollect_Req {
    std::int64_t SenderId = 0;
    FIELDS_OF(CS_Chat_BattleCollect_Req, BattleShare, SenderId)
};

void keepReplay(World& world, const std::string& uuid, std::string log);
const BattleShare* findShare(const World& world, std::string_view uuid);  // null: no longer kept
