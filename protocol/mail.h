// Mail from the game to the player
#pragma once
#include "protocol/data_change.h"

// The mailbox: fetching the list, opening a mail, claiming awards and deleting. MailInfo is the
// record that the list and the claim answers share; its text and link stay out until a read
// request brings them as a MailBody. Claim answers extend Changed, whereas reading and deleting
// bring only mail data.
struct TemplateText {
    std::string Label;                // a text's key, or the text itself
    std::vector<std::string> Params;  // fill its gaps; can be keys, too
    FIELDS(TemplateText, Label, Params)
};

struct EMailLevel {
    static constexpr int Normal = 0, Important = 1;
};
struct MailInfo {
    std::int64_t MailId = 0;
    std::string Title, SenderName;  // keys of texts, or the texts
    int MailLevel = EMailLevel::Normal;
    int ReadState = 0, AwardState = 0;  // 1: read; awards claimed
    ::AwardList AwardList;
    std::int64_t ExpireTime = 0;
    std::optional<TemplateText> Content;  // sent, like the link, once the mail is opened
    std::string Link;
    FIELDS(MailInfo, MailId, Title, SenderName, MailLevel, ReadState, AwardState, AwardList, ExpireTime, Content, Link)
    bool holdsAwards() const { return !AwardList.empty() && !AwardState; }
    // Awards decide first: a mail that holds some stays pending until they are claimed, even if it
    // was read. With ReadState 1 and AwardState 0 it is pending with one award, but not with none.
    bool isPending() const { return AwardList.empty() ? !ReadState : !AwardState; }
};
SECTION(std::vector<MailInfo>, MailList)

struct GS_Mail_GetList_Req {
    FIELDS(GS_Mail_GetList_Req)
    bool open = false;
};
struct GS_Mail_GetList_Ack {
    std::optional<std::vector<MailInfo>> MailList;
    FIELDS(GS_Mail_GetList_Ack, MailList)
};
struct GS_Mail_Read_Req {
    std::int64_t MailId = 0;
    FIELDS(GS_Mail_Read_Req, MailId)
};
struct MailBody {
    TemplateText Content;
    std::string Link;
    FIELDS(MailBody, Content, Link)
};
struct GS_Mail_Read_Ack {
    // A whole MailBody, so the text itself lies one level deeper, at Content->Content, beside
    // Content->Link.
    std::optional<MailBody> Content;
    FIELDS(GS_Mail_Read_Ack, Content)
};
struct GS_Mail_GetAward_Req {
    std::int64_t MailId = 0;
    FIELDS(GS_Mail_GetAward_Req, MailId)
};
struct GS_Mail_GetAward_Ack : Changed {
    MailInfo Mail;
    FIELDS_OF(Changed, GS_Mail_GetAward_Ack, Mail)
};
struct GS_Mail_GetAllAward_Req {
    FIELDS(GS_Mail_GetAllAward_Req)
};
struct GS_Mail_GetAllAward_Ack : Changed {
    // Optional, so that no list and an empty list can be told apart.
    std::optional<std::vector<MailInfo>> MailList;
    FIELDS_OF(Changed, GS_Mail_GetAllAward_Ack, MailList)
};
struct GS_Mail_Delete_Req {
    std::vector<std::int64_t> IdList;
    FIELDS(GS_Mail_Delete_Req, IdList)
};
struct GS_Mail_Delete_Ack {
    std::vector<std::int64_t> IdList;
    FIELDS(GS_Mail_Delete_Ack, IdList)
};
