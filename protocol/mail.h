// Mail from the game to the player.
#pragma once
#include "protocol/holdings.h"
#include "protocol/message.h"

struct TemplateText {
    std::string Label;                // a text's key, or the text itself
    std::vector<std::string> Params;  // for its gaps; keys too
    FIELDS(TemplateText, Label, Params)
};

struct EMailLevel {
    static constexpr int Normal = 0, Important = 1;
};
struct MailInfo {
    std::int64_t MailId = 0;
    std::string Title, SenderName;  // keys of texts, or the texts
    int MailLevel = EMailLevel::Normal;
    int ReadState = 0, AwardState = 0;  // 1: read; its awards were taken
    ::AwardList AwardList;
    std::int64_t ExpireTime = 0;
    std::optional<TemplateText> Content;
    std::string Link;
    FIELDS(MailInfo, MailId, Title, SenderName, MailLevel, ReadState, AwardState, AwardList, ExpireTime, Content, Link)
};
SECTION(std::vector<MailInfo>, MailList)

struct GS_Mail_GetList_Req {
    FIELDS(GS_Mail_GetList_Req)
};
struct GS_Mail_GetList_Ack {
    std::vector<MailInfo> MailList;
    FIELDS(GS_Mail_GetList_Ack, MailList)
};
