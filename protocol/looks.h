// How players present themselves to others
#pragma once
#include "protocol/data_change.h"

// Each request here carries one choice: a new name, the id of a head, frame, style or slogan, or a
// bag item to activate. The answers come in two families: renaming and activating extend Changed,
// while the other four extend RoleChanged and can bring the role's record. The activation answers
// also carry a list of frames or styles.
struct GS_Reset_RoleName_Req {
    std::string RoleName;
    FIELDS(GS_Reset_RoleName_Req, RoleName)
};
struct GS_Reset_RoleName_Ack : Changed {
    FIELDS_OF(Changed, GS_Reset_RoleName_Ack)
};

// Shared by the answers for frame, style, head and slogan. The record is optional, so test it
// before reading.
struct RoleChanged {
    std::optional<::RoleBaseInfo> RoleBaseInfo;
    FIELDS(RoleChanged, RoleBaseInfo)
};
struct GS_Reset_HeadFrameId_Req {
    int HeadFrameId = 0;
    FIELDS(GS_Reset_HeadFrameId_Req, HeadFrameId)
};
struct GS_Reset_HeadFrameId_Ack : RoleChanged {
    FIELDS_OF(RoleChanged, GS_Reset_HeadFrameId_Ack)
};
struct GS_Reset_StyleId_Req {
    int StyleId = 0;
    FIELDS(GS_Reset_StyleId_Req, StyleId)
};
struct GS_Reset_StyleId_Ack : RoleChanged {
    FIELDS_OF(RoleChanged, GS_Reset_StyleId_Ack)
};

struct GS_Reset_HeadId_Req {
    int HeadId = 0;
    FIELDS(GS_Reset_HeadId_Req, HeadId)
};
struct GS_Reset_HeadId_Ack : RoleChanged {
    FIELDS_OF(RoleChanged, GS_Reset_HeadId_Ack)
};
struct GS_Reset_SloganId_Req {
    int SloganId = 0;
    FIELDS(GS_Reset_SloganId_Req, SloganId)
};
struct GS_Reset_SloganId_Ack : RoleChanged {
    FIELDS_OF(RoleChanged, GS_Reset_SloganId_Ack)
};

// Turns an item from the bag into the frame or style it stands for.
struct GS_Bag_HeadFrameActive_Req {
    int TemplateId = 0;
    FIELDS(GS_Bag_HeadFrameActive_Req, TemplateId)
};
// HeadFrameList isn't optional: an empty list and one that was left out look the same here.
struct GS_Bag_HeadFrameActive_Ack : Changed {
    std::vector<int> HeadFrameList;
    FIELDS_OF(Changed, GS_Bag_HeadFrameActive_Ack, HeadFrameList)
};
struct GS_Bag_PlayerStyleActive_Req {
    int TemplateId = 0;
    FIELDS(GS_Bag_PlayerStyleActive_Req, TemplateId)
};
struct GS_Bag_PlayerStyleActive_Ack : Changed {
    std::vector<int> PlayerStyleList;
    FIELDS_OF(Changed, GS_Bag_PlayerStyleActive_Ack, PlayerStyleList)
};

constexpr int RenameDiamonds = 100;  // without a rename card; the first time is free
