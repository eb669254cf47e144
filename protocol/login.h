// Entering the game through its gate, and leaving it
#pragma once
#include "engine/base/clock.h"
#include "protocol/message.h"
#include "protocol/role.h"
#include "protocol/role_state.h"

constexpr int RET_OK = 0;

struct RoleState {
    int State = ERoleState::Init;
    FIELDS(RoleState, State)
};

struct GL_Game_Login_Req {
    int ChannelId = 0, Platform = 0, ServerId = 0;
    std::string Guid, Ticket;
    FIELDS(GL_Game_Login_Req, ChannelId, Platform, ServerId, Guid, Ticket)
};
struct GL_Game_Login_Ack {
    ::RoleState RoleState;
    ::GameEnv GameEnv;
    std::string Session;  // to be named in GL_Game_Resume_Req
    FIELDS(GL_Game_Login_Ack, RoleState, GameEnv, Session)
};

// First message on a new connection after one was lost. Both sides then resend what the other hasn't received.
struct GL_Game_Resume_Req {
    std::string Session;
    FIELDS(GL_Game_Resume_Req, Session)
};
struct GL_Game_Resume_Ack {
    int Ret = RET_OK;  // else the session is over
    FIELDS(GL_Game_Resume_Ack, Ret)
};

struct GL_Game_Kick_Req {  // ends the role's login on another device
    int ServerId = 0;
    std::string Guid, Ticket;
    FIELDS(GL_Game_Kick_Req, ServerId, Guid, Ticket)
};
struct GL_Game_Kick_Ack {
    int Ret = RET_OK;
    FIELDS(GL_Game_Kick_Ack, Ret)
};
struct GL_Game_Kick_Ntf {
    int Ret = RET_OK;
    FIELDS(GL_Game_Kick_Ntf, Ret)
};

struct GL_Game_LoginOut_Req {
    FIELDS(GL_Game_LoginOut_Req)
    std::string why;  // told to the player at the login screen
};
struct GL_Game_LoginOut_Ack {
    FIELDS(GL_Game_LoginOut_Ack)
};

struct HB_HeartBeat_Req {
    FIELDS(HB_HeartBeat_Req)
    double askedAt = getGlobalTime();
};
struct HB_HeartBeat_Ack {
    ::GameEnv GameEnv;
    FIELDS(HB_HeartBeat_Ack, GameEnv)
};

struct RS_Role_Create_Req {
    int AvatarId = 0, HeadId = 0;
    std::string RoleName;
    FIELDS(RS_Role_Create_Req, AvatarId, HeadId, RoleName)
};
struct RS_Role_Create_Ack {
    Json GameData;
    FIELDS(RS_Role_Create_Ack, GameData)
};
struct RS_Role_Ready_Req {
    FIELDS(RS_Role_Ready_Req)
};
struct RS_Role_Ready_Ack {
    Json GameData;  // every section the player has
    FIELDS(RS_Role_Ready_Ack, GameData)
};
