// Replies of the account service, and the award for binding a guest account to one of the channel's
#pragma once
#include "protocol/data_change.h"

struct AccountReply {
    struct Data {
        std::string token, userid, expire;
        std::string bind_name, bind_email, bind_phone;  // what the account is bound to
        std::string fast_name;                          // the name that a quick account was given
        FIELDS(Data, token, userid, expire, bind_name, bind_email, bind_phone, fast_name)
    };
    int status = 0;       // 0: done
    std::string message;  // else what to tell the player
    Data data;
    FIELDS(AccountReply, status, message, data)
};

struct AccountAwardInfo {
    int BindState = 0;  // 1: the award has been taken
    FIELDS(AccountAwardInfo, BindState)
};
SECTION(::AccountAwardInfo, AccountAwardInfo)

struct GS_Account_BindAward_Req {
    FIELDS(GS_Account_BindAward_Req)
};
struct GS_Account_BindAward_Ack : Changed {
    ::AccountAwardInfo AccountAwardInfo;
    FIELDS_OF(Changed, GS_Account_BindAward_Ack, AccountAwardInfo)
};
