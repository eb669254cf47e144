#pragma once
#include "protocol/role.h"

struct EChatType {
    static constexpr int EWorld = 1, EServer = 2, ELegion = 3, EPrivate = 4, ESystem = 5;
};
struct ChatState {  // when the player last wrote on each channel
    std::int64_t WorldCD = 0, LegionCD = 0, ServerCD = 0;
    FIELDS(ChatState, WorldCD, LegionCD, ServerCD)
};
inline constexpr int CD_CHAT_WORLD = 10, CD_CHAT_LEGION = 3, CD_CHAT_SERVER = 5;  // seconds until he may again

struct EChatId {  // what a line is; all but texts share something
    static constexpr int Text = 1, BarShare = 2, SeasonHero = 3, HeroShare = 4, EquipShare = 5, BattleCollect = 6,
                         FormationShare = 7;
};
struct ChatContent {
    std::string Label;  // the text itself, or the number of a template for Params
    std::vector<std::string> Params;
    FIELDS(ChatContent, Label, Params)
};
struct ChatAction {
    int Type = 0;      // EChatId
    std::string UUID;  // of what is shared
    Json Data;         // what the line shows of it
    FIELDS(ChatAction, Type, UUID, Data)
};
struct ChatInfo {  // a line
    ChatContent Content;
    std::optional<ChatAction> Action;
    ::RoleBaseInfo RoleBaseInfo, SendRoleBaseInfo;  // in a private talk the first is the partner
    int ChatType = 0;
    std::int64_t ChatTm = 0;
    FIELDS(ChatInfo, RoleBaseInfo, SendRoleBaseInfo, ChatType, ChatTm, Content, Action)
};
