// The player's guild.
#pragma once
#include "protocol/message.h"
#include "protocol/section.h"

struct ELegionOfficial {
    static constexpr int Member = 1, Adviser = 2, Leader = 3;
};

struct LegionInfo {
    int LegionId = 0;  // 0: he is in none
    FIELDS(LegionInfo, LegionId)
};
struct LegionBaseInfo {
    std::string LegionName;
    int Level = 0;
    FIELDS(LegionBaseInfo, LegionName, Level)
};
struct LegionDetail {
    ::LegionBaseInfo LegionBaseInfo;
    FIELDS(LegionDetail, LegionBaseInfo)
};
SECTION(::LegionInfo, LegionInfo)
SECTION(::LegionDetail, LegionDetail)

struct GS_Legion_Data_Req {
    FIELDS(GS_Legion_Data_Req)
};
struct GS_Legion_Data_Ack {
    ::LegionInfo LegionInfo;
    ::LegionDetail LegionDetail;
    FIELDS(GS_Legion_Data_Ack, LegionInfo, LegionDetail)
};
