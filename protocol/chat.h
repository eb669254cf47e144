// Chat and marquee lines. For what players share in the chat, see chat_share.h.
#pragma once
#include "protocol/data_change.h"

struct EChatType {
    static constexpr int EWorld = 1, EServer = 2, ELegion = 3, EPrivate = 4, ESystem = 5;
};
inline constexpr std::size_t CHAT_MAX_LINE = 100,
                             CHAT_MAX_LINE_PRI = 50;  // lines kept by the client: per channel, per private chat
inline constexpr std::size_t CHAT_MAX_OBJECT = 20;    // private chats
inline constexpr std::size_t CHAT_MAX_LETTERS = 50;   // in a typed line
inline constexpr int ChatFaces = 54;                  // "#001" to "#054"

struct ChatState {  // when the player last wrote on each channel
    std::int64_t WorldCD = 0, LegionCD = 0, ServerCD = 0;
    FIELDS(ChatState, WorldCD, LegionCD, ServerCD)
};
inline constexpr int CD_CHAT_WORLD = 10, CD_CHAT_LEGION = 3, CD_CHAT_SERVER = 5;  // seconds between two lines
inline double secondsToWait(const ChatState& state, int channel, double now) {
    auto since = [now](std::int64_t written, int cooldown) {
        double left = double(written + cooldown) - now;
        return left > 2 * cooldown ? 0 : std::max(left, 0.);  // too long: the server's clock has been set back
    };
    switch (channel) {
        case EChatType::EWorld: return since(state.WorldCD, CD_CHAT_WORLD);
        case EChatType::ELegion: return since(state.LegionCD, CD_CHAT_LEGION);
        case EChatType::EServer: return since(state.ServerCD, CD_CHAT_SERVER);
        default: return 0;
    }
}

struct EChatId {  // kinds of line; all except Text share something
    static constexpr int Text = 1, BarShare = 2, SeasonHero = 3, HeroShare = 4, EquipShare = 5, BattleCollect = 6,
                         FormationShare = 7, BattleResult = 8, HeroComment = 9, LegionInvite = 10;
};
struct ChatContent {
    std::string Label;  // the text itself, or the number of a template for Params
    std::vector<std::string> Params;
    FIELDS(ChatContent, Label, Params)
};
struct ChatAction {
    int Type = 0;  // EChatId
    GivenId UUID;  // of what is shared
    Json Data;     // what the line shows of it
    FIELDS(ChatAction, Type, UUID, Data)
};
struct ChatInfo {  // one line
    ChatContent Content;
    std::optional<ChatAction> Action;  // what is typed has one, too, with the type Text
    // The author; empty in a system line. Only a battle shared in private has both: the first is then the partner.
    ::RoleBaseInfo RoleBaseInfo, SendRoleBaseInfo;
    int ChatType = 0;
    std::int64_t ChatTm = 0;
    std::int64_t TargetId = 0;  // recipient of a private line
    int scroll = 0;             // 1: it can't be translated
    FIELDS(ChatInfo, RoleBaseInfo, SendRoleBaseInfo, ChatType, ChatTm, Content, Action, TargetId, scroll)
    bool showTm = false;  // first line of a page of the history, so it keeps showing its time
    int kind() const { return Action ? Action->Type : 0; }
    const ::RoleBaseInfo& sender() const { return SendRoleBaseInfo.RoleId ? SendRoleBaseInfo : RoleBaseInfo; }
};

struct CS_Chat_Send_Req {
    int ChatType = 0;
    std::string Content;
    std::int64_t TargetId = 0;
    FIELDS(CS_Chat_Send_Req, ChatType, Content, TargetId)
};
struct CS_Chat_Send_Ack : Changed {
    std::optional<::ChatState> ChatState;
    FIELDS_OF(Changed, CS_Chat_Send_Ack, ChatState)
};
struct CS_Chat_Receive_Ntf {  // not to whoever typed the line, as their client shows it already
    std::vector<ChatInfo> ReceiveList;
    FIELDS(CS_Chat_Receive_Ntf, ReceiveList)
};
struct CS_Chat_Data_Req {         // older lines
    int ChatType = 0, Start = 0;  // Start: how many of the newest lines the client has
    FIELDS(CS_Chat_Data_Req, ChatType, Start)
};
struct CS_Chat_Data_Ack {
    int ChatType = 0;
    std::vector<ChatInfo> ChatList;  // the newest first; empty: there are no more
    FIELDS(CS_Chat_Data_Ack, ChatType, ChatList)
};

struct EScrollType {
    static constexpr int EScroll = 1, ETurn = 2, EBarrage = 3;
};
struct CS_Chat_Scroll_Ntf {
    int ScrollType = 0;
    ChatContent Content;  // Label: a row of qnScrollTempTable, or the text itself
    FIELDS(CS_Chat_Scroll_Ntf, ScrollType, Content)
};
