// What a player shows in the world's chat. Nothing waits for the answers.
#pragma once
#include "protocol/chat.h"
#include "protocol/hero_wear.h"
#include "protocol/holdings.h"

struct CS_Chat_BarShare_Req {  // ten draws, in the order of their cards
    int ChatType = EChatType::EWorld;
    std::vector<std::array<std::int64_t, 3>> AwardList;  // type, id, count
    FIELDS(CS_Chat_BarShare_Req, ChatType, AwardList)
};
struct CS_Chat_BarShare_Ack {
    FIELDS(CS_Chat_BarShare_Ack)
};

struct CS_Chat_SeasonHero_Req : CS_Chat_BarShare_Req {  // those of a season
    FIELDS_OF(CS_Chat_BarShare_Req, CS_Chat_SeasonHero_Req)
};
struct CS_Chat_SeasonHero_Ack {
    FIELDS(CS_Chat_SeasonHero_Ack)
};

struct CS_Chat_HeroShare_Req {
    int ChatType = EChatType::EWorld, TemplateId = 0;
    FIELDS(CS_Chat_HeroShare_Req, ChatType, TemplateId)
};
struct CS_Chat_HeroShare_Ack {
    FIELDS(CS_Chat_HeroShare_Ack)
};

struct CS_Chat_EquipShare_Req {
    int ChatType = EChatType::EWorld;
    EquipSlot SrcSlot;
    FIELDS(CS_Chat_EquipShare_Req, ChatType, SrcSlot)
};
struct CS_Chat_EquipShare_Ack {
    FIELDS(CS_Chat_EquipShare_Ack)
};

struct CS_Chat_FormationShare_Req {  // the server knows his line-up
    int ChatType = EChatType::EWorld;
    FIELDS(CS_Chat_FormationShare_Req, ChatType)
};
struct CS_Chat_FormationShare_Ack {
    FIELDS(CS_Chat_FormationShare_Ack)
};
