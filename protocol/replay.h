// Battles saved for others to read: logs on the server, and shares in the chat. Both travel as JSON texts.
#pragma once
#include "protocol/combat.h"

struct GS_Battle_SetReplay_Req {
    std::string UUID, Replay;
    FIELDS(GS_Battle_SetReplay_Req, UUID, Replay)
};
struct GS_Battle_SetReplay_Ack {
    FIELDS(GS_Battle_SetReplay_Ack)
};
struct GS_Battle_GetReplay_Req {
    std::string UUID;
    FIELDS(GS_Battle_GetReplay_Req, UUID)
    std::optional<ResultInfo> battle;  // names the heroes of the log
};
struct GS_Battle_GetReplay_Ack {
    std::string Replay;  // empty: it is no longer kept
    FIELDS(GS_Battle_GetReplay_Ack, Replay)
};

struct CS_Chat_BattleCollect_Req {
    int ChatType = 0;    // EChatType
    Json TargetId = "";  // the guild, or the friend; an empty text for everybody
    std::string UUID, ResultInfo;
    std::string BattleReplay;  // empty: readers ask for it by the battle's UUID
    FIELDS(CS_Chat_BattleCollect_Req, ChatType, TargetId, UUID, ResultInfo, BattleReplay)
};
struct CS_Chat_BattleCollect_Ack {  // nothing waits for this
    FIELDS(CS_Chat_BattleCollect_Ack)
};
