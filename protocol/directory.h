// What the client asks the directory before it enters the game: who the player is, which servers there are, and where
// to find the gate of the chosen one. Sent in signed packets (packet.h).
#pragma once
#include "protocol/message.h"
#include "protocol/role.h"

struct ServerEntry {
    int ServerId = 0, SortId = 0;  // SortId: the number by which players know it
    int Status = 2;                // EServerStatus
    FIELDS(ServerEntry, ServerId, SortId, Status)
};
struct EServerStatus {
    static constexpr int Closed = 0, Busy = 1, Good = 2;
};
struct ServerRoleEntry {  // the player's role on a server
    int ServerId = 0;
    std::string RoleName;
    int Level = 0;
    std::int64_t FV = 0;
    int HeadId = 0, HeadFrameId = 0, FlagTid = 0;
    FIELDS(ServerRoleEntry, ServerId, RoleName, Level, FV, HeadId, HeadFrameId, FlagTid)
};
struct AS_Server_List_Req {
    int ChannelId = 0, Platform = 0;
    std::string Guid;
    FIELDS(AS_Server_List_Req, ChannelId, Platform, Guid)
};
struct AS_Server_List_Ack {
    std::vector<ServerEntry> ServerList;
    std::vector<ServerRoleEntry> RoleList;
    int DefaultSid = 0, AreaID = 0;  // DefaultSid: for players who haven't chosen a server
    FIELDS(AS_Server_List_Ack, ServerList, RoleList, DefaultSid, AreaID)
};
using AreaInfo = AS_Server_List_Ack;

struct ENoticeState {
    static constexpr int Normal = 0, Recommend = 1;
};
struct NoticeEntry {
    std::string Id;  // the device remembers it as read under this id; without one it always counts as new
    int SortId = 0;
    std::string SubTitle, Content, Link;
    int Status = ENoticeState::Normal;
    FIELDS(NoticeEntry, Id, SortId, SubTitle, Content, Link, Status)
};
struct AS_Notice_List_Req {
    int ChannelId = 0, Platform = 0, Lang = 0;
    FIELDS(AS_Notice_List_Req, ChannelId, Platform, Lang)
    bool open = true;  // show the notices when they arrive
};
struct AS_Notice_List_Ack {
    std::vector<NoticeEntry> NoticeList;
    FIELDS(AS_Notice_List_Ack, NoticeList)
};

struct US_User_VisitorInit_Req {  // makes a guest account
    FIELDS(US_User_VisitorInit_Req)
};
struct US_User_VisitorInit_Ack {
    std::string Token, AccountId;
    FIELDS(US_User_VisitorInit_Ack, Token, AccountId)
};
struct US_User_VisitorBind_Req {  // binds a guest account to another login; tokens are "userId;token"
    int ChannelId = 0;
    std::string VisitorToken;
    int BindChannelId = 0;
    std::string BindToken;
    FIELDS(US_User_VisitorBind_Req, ChannelId, VisitorToken, BindChannelId, BindToken)
};
struct US_User_VisitorBind_Ack {
    std::string Ticket, Guid;
    std::optional<int> LoginChannel;  // if left out: the one that was asked for
    FIELDS(US_User_VisitorBind_Ack, Ticket, Guid, LoginChannel)
};
struct US_User_Login_Req {
    int ChannelId = 0, Platform = 0;
    std::string Token, IMEI;
    int LoginChannel = 0;
    FIELDS(US_User_Login_Req, ChannelId, Platform, Token, IMEI, LoginChannel)
};
struct US_User_Login_Ack {
    std::string Guid, Ticket;
    std::optional<int> LoginChannel;  // if left out: the one that was asked for
    FIELDS(US_User_Login_Ack, Guid, Ticket, LoginChannel)
};

struct GateAddress {
    std::string Host;  // "wss://gate.example.org" if its line is encrypted
    int Port = 0;
    FIELDS(GateAddress, Host, Port)
};
struct US_User_Ready_Req {  // asks for the gate's address
    int ChannelId = 0, Platform = 0;
    std::string Guid, Ticket;
    int Lang = 0;
    FIELDS(US_User_Ready_Req, ChannelId, Platform, Guid, Ticket, Lang)
};
struct US_User_Ready_Ack {
    ::GameEnv GameEnv;
    GateAddress Gate;
    int DefaultSid = 0;
    FIELDS(US_User_Ready_Ack, GameEnv, Gate, DefaultSid)
};
struct US_User_SetLang_Req {
    std::string Guid;
    int Lang = 0;
    FIELDS(US_User_SetLang_Req, Guid, Lang)
};
struct US_User_SetLang_Ack {
    ::GameEnv GameEnv;
    FIELDS(US_User_SetLang_Ack, GameEnv)
};

struct ETranslateType {  // target languages of translations
    static constexpr int zh = 1, cht = 2, en = 3, jp = 4, kor = 5, fra = 6, de = 7, ru = 8, it = 9, spa = 10, pt = 11,
                         th = 12, vie = 13, ara = 14;
};
struct AS_Translate_Baidu_Req {
    int To = 0, From = 0;
    std::string Query;
    FIELDS(AS_Translate_Baidu_Req, To, From, Query)
};
struct AS_Translate_Baidu_Ack {
    std::string Content;
    FIELDS(AS_Translate_Baidu_Ack, Content)
};
