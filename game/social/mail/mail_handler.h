// The player's mailbox. The list of mails comes with the player's data, but a mail's body only when it is opened.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/mail.h"

EVENT(Event_Update_Mail)

class qnMailHandler : public Handler {
public:
    MailInfo* find(std::int64_t mailId) const;
    std::vector<MailInfo> getMailList() const;  // mails that need attention first, then important ones, then the newest
    int getUnReadCount() const;
    bool hasAward() const;  // a mail is unread, or has unclaimed awards
    std::vector<std::int64_t> canDeleteIdList() const;

    void updateMailList(std::optional<std::vector<MailInfo>> mails);
    void updateMailDetail(const MailInfo& mail);  // updates its two states
    void updateMailRead(std::int64_t mailId, const std::optional<MailBody>& body);
    void deleteMailList(const std::vector<std::int64_t>& ids);
};
HANDLER(kMailHandler, qnMailHandler)

namespace ERedPointType {
inline RedPoint Mail;
}

void showMailWnd();
void showMailDetailWnd(const MailInfo& mail);
