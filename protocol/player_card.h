// What players can see of each other: who they are, and the team they fight with
#pragma once
#include "protocol/combat.h"
#include "protocol/role_state.h"

struct EFormationTip {  // how the player is related to the one who asks
    static constexpr int Stranger = 1, Friend = 2, Arena = 3, Legion = 4;
};

struct TipsInfo {
    ::RoleBaseInfo RoleBaseInfo;
    ::RoleAuxInfo RoleAuxInfo;
    ::RoleStateInfo RoleStateInfo;
    std::vector<BattleHeroDetail> HeroList;
    std::optional<BattleFlag> Flag;
    std::optional<BattleFormation> Formation;
    FIELDS(TipsInfo, RoleBaseInfo, RoleAuxInfo, RoleStateInfo, HeroList, Flag, Formation)
};

struct GS_Formation_TipsInfo_Req {
    std::int64_t PlayerId = 0;
    FIELDS(GS_Formation_TipsInfo_Req, PlayerId)
    int kind = EFormationTip::Stranger;  // of the card that the answer opens
    std::int64_t param = 0;              // rank in the arena, or activity in the guild
};
struct GS_Formation_TipsInfo_Ack {
    std::optional<::TipsInfo> TipsInfo;
    FIELDS(GS_Formation_TipsInfo_Ack, TipsInfo)
};
