// Messages of an invasion of the homeland: fights against the invaders and their boss
#pragma once
#include "protocol/combat.h"
#include "protocol/homeland_info.h"

// Declares the requests and answers for two kinds of fight, against a single invader and against
// the boss. Both go through preview, start and result: the preview answers with the enemy team,
// the start with a BattleReady, and the result request hands in a BattleResult and gets a
// BattleBalance. Requests about invaders name one by PlayerId, while those about the boss need no
// id.
struct GS_HomelandForce_FightPreview_Req {
    std::int64_t PlayerId = 0;  // the invader
    FIELDS(GS_HomelandForce_FightPreview_Req, PlayerId)
};
struct GS_HomelandForce_FightPreview_Ack {
    std::int64_t PlayerId = 0;
    BattleTeam EnemyTeam;
    FIELDS(GS_HomelandForce_FightPreview_Ack, PlayerId, EnemyTeam)
};
struct GS_HomelandForce_FightStart_Req {
    std::int64_t PlayerId = 0;
    FIELDS(GS_HomelandForce_FightStart_Req, PlayerId)
};
struct GS_HomelandForce_FightStart_Ack : BattleReady {
    std::int64_t PlayerId = 0;
    FIELDS_OF(BattleReady, GS_HomelandForce_FightStart_Ack, PlayerId)
};
struct GS_HomelandForce_FightResult_Req {
    std::int64_t PlayerId = 0;
    ::BattleResult BattleResult;
    FIELDS(GS_HomelandForce_FightResult_Req, PlayerId, BattleResult)
};
struct GS_HomelandForce_FightResult_Ack : BattleBalance {
    // EnemyList in here holds only the invaders still standing, so a beaten one is missing from
    // it.
    std::optional<HomeForceInfo> ForceInfo;
    FIELDS_OF(BattleBalance, GS_HomelandForce_FightResult_Ack, ForceInfo)
};

struct GS_HomelandForce_BossFightPreview_Req {
    FIELDS(GS_HomelandForce_BossFightPreview_Req)
};
struct GS_HomelandForce_BossFightPreview_Ack {
    BattleTeam EnemyTeam;
    FIELDS(GS_HomelandForce_BossFightPreview_Ack, EnemyTeam)
};
struct GS_HomelandForce_BossFightStart_Req {
    FIELDS(GS_HomelandForce_BossFightStart_Req)
};
struct GS_HomelandForce_BossFightStart_Ack : BattleReady {
    FIELDS_OF(BattleReady, GS_HomelandForce_BossFightStart_Ack)
};
struct GS_HomelandForce_BossFightResult_Req {
    ::BattleResult BattleResult;
    FIELDS(GS_HomelandForce_BossFightResult_Req, BattleResult)
};
struct GS_HomelandForce_BossFightResult_Ack : BattleBalance {
    std::optional<HomeForceInfo> ForceInfo;
    // Only the boss's result can bring tower tasks too.
    std::optional<std::vector<TaskInfo>> MainTask;
    FIELDS_OF(BattleBalance, GS_HomelandForce_BossFightResult_Ack, ForceInfo, MainTask)
};
