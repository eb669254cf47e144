// How a player presents himself to others.
#pragma once
#include "protocol/data_change.h"

struct GS_Reset_RoleName_Req {
    std::string RoleName;
    FIELDS(GS_Reset_RoleName_Req, RoleName)
};
struct GS_Reset_RoleName_Ack : Changed {
    FIELDS_OF(Changed, GS_Reset_RoleName_Ack)
};

struct GS_Reset_HeadFrameId_Req {
    int HeadFrameId = 0;
    FIELDS(GS_Reset_HeadFrameId_Req, HeadFrameId)
};
struct GS_Reset_HeadFrameId_Ack {
    ::RoleBaseInfo RoleBaseInfo;
    FIELDS(GS_Reset_HeadFrameId_Ack, RoleBaseInfo)
};
struct GS_Reset_StyleId_Req {
    int StyleId = 0;
    FIELDS(GS_Reset_StyleId_Req, StyleId)
};
struct GS_Reset_StyleId_Ack {
    ::RoleBaseInfo RoleBaseInfo;
    FIELDS(GS_Reset_StyleId_Ack, RoleBaseInfo)
};

constexpr int RenameDiamonds = 100;  // where the player has no card for it; the first time is free
