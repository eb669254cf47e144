// What players share in the chat, and how readers ask for details. Nothing waits for the answer to a share.
#pragma once
#include "protocol/chat.h"
#include "protocol/combat.h"
#include "protocol/hero_intro.h"
#include "protocol/hero_wear.h"
#include "protocol/legion.h"

struct CS_Chat_BarShare_Req {  // ten draws, in the order of their cards
    int ChatType = EChatType::EWorld;
    std::vector<std::array<std::int64_t, 3>> AwardList;  // type, id, count
    FIELDS(CS_Chat_BarShare_Req, ChatType, AwardList)
};
struct CS_Chat_BarShare_Ack {
    FIELDS(CS_Chat_BarShare_Ack)
};

struct CS_Chat_SeasonHero_Req : CS_Chat_BarShare_Req {  // draws of a season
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

struct CS_Chat_FormationShare_Req {  // the server knows the line-up
    int ChatType = EChatType::EWorld;
    FIELDS(CS_Chat_FormationShare_Req, ChatType)
};
struct CS_Chat_FormationShare_Ack {
    FIELDS(CS_Chat_FormationShare_Ack)
};

struct CS_Chat_LegionInvite_Req {  // the guild is looking for members
    int ChatType = EChatType::EWorld;
    FIELDS(CS_Chat_LegionInvite_Req, ChatType)
};
struct CS_Chat_LegionInvite_Ack {
    FIELDS(CS_Chat_LegionInvite_Ack)
};
// No window sends these three.
struct CS_Chat_HeroComment_Req {
    FIELDS(CS_Chat_HeroComment_Req)
};
struct CS_Chat_BattleResult_Req {
    FIELDS(CS_Chat_BattleResult_Req)
};
struct CS_Chat_Hole5Share_Req {
    FIELDS(CS_Chat_Hole5Share_Req)
};

// ---- A line's Data: an AwardList for draws, a TipsInfo for a line-up, a HeroBaseInfo for a hero, an EquipInfo for a
// piece of equipment, an IntroComment for a comment

struct ChatBattle {
    RoleBaseInfo Self, Enemy;
    FIELDS(ChatBattle, Self, Enemy)
    static ChatBattle of(const ResultInfo& result) {
        return {result.Self.empty() ? RoleBaseInfo{} : result.Self.front().RoleBaseInfo,
                result.Enemy.empty() ? RoleBaseInfo{} : result.Enemy.back().RoleBaseInfo};
    }
};
struct ChatLegion {
    std::int64_t LegionId = 0;
    std::string LegionName;
    int Icon = 0, Level = 0, MemberCount = 0, MemberMax = 0;
    FIELDS(ChatLegion, LegionId, LegionName, Icon, Level, MemberCount, MemberMax)
};

struct EChatTemplate {  // the texts of config/language/*/chatTemp.txt
    static constexpr int Recruiting = 2, Draw = 4, LineUp = 5, Hero = 6, Piece = 7, Comment = 9, Fight = 10,
                         SeasonDraw = 11, SavedBattle = 12;
};

// ---- The details of a share. The server decides which of the answers it sends.

struct CS_Chat_ActionData_Req {
    int Type = 0;  // EChatId
    GivenId UUID;
    FIELDS(CS_Chat_ActionData_Req, Type, UUID)
};
struct CS_Chat_ActionLegion_Ack {
    std::optional<::LegionTipsInfo> LegionTipsInfo;
    FIELDS(CS_Chat_ActionLegion_Ack, LegionTipsInfo)
};
struct CS_Chat_ActionHero_Ack {
    std::optional<HeroInfo> HeroDetail;
    FIELDS(CS_Chat_ActionHero_Ack, HeroDetail)
};
struct CS_Chat_ActionHeroComment_Ack {
    std::optional<IntroComment> CommentDetail;
    FIELDS(CS_Chat_ActionHeroComment_Ack, CommentDetail)
};
struct CS_Chat_ActionBattleResult_Ack {
    std::optional<::ResultInfo> ResultInfo;
    std::string BattleReplay;  // JSON; if empty, ask for it by the battle's UUID
    FIELDS(CS_Chat_ActionBattleResult_Ack, ResultInfo, BattleReplay)
};
struct CS_Chat_ActionBattleCollect_Ack : CS_Chat_ActionBattleResult_Ack {
    FIELDS_OF(CS_Chat_ActionBattleResult_Ack, CS_Chat_ActionBattleCollect_Ack)
};
