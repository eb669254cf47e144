#pragma once
#include "protocol/holdings.h"
#include "protocol/message.h"

struct MailInfo {
    int ReadState = 0, AwardState = 0;  // 1: read; its awards were taken
    ::AwardList AwardList;
    FIELDS(MailInfo, ReadState, AwardState, AwardList)
};
SECTION(std::vector<MailInfo>, MailList)

struct GS_Mail_GetList_Req {
    FIELDS(GS_Mail_GetList_Req)
};
struct GS_Mail_GetList_Ack {
    std::vector<MailInfo> MailList;
    FIELDS(GS_Mail_GetList_Ack, MailList)
};
