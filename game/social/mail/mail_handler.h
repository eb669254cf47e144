// The player's mailbox. Its first list comes with his data; the body of a mail only when he opens it.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/mail.h"

EVENT(Event_Update_Mail)

class qnMailHandler : public Handler {
public:
    MailInfo* find(std::int64_t mailId) const;
    std::vector<MailInfo> getMailList() const;  // what waits first, then the important ones, then the newest
    int getUnReadCount() const;
    bool hasAward() const;  // a mail is unread, or its awards still wait
    std::vector<std::int64_t> canDeleteIdList() const;

    void updateMailList(std::optional<std::vector<MailInfo>> mails);
    void updateMailDetail(const MailInfo& mail);  // its two states
    void updateMailRead(std::int64_t mailId, const std::optional<MailBody>& body);
    void deleteMailList(const std::vector<std::int64_t>& ids);
};
HANDLER(kMailHandler, qnMailHandler)

namespace ERedPointType {
inline RedPoint Mail;
}

void showMailWnd();
void showMailDetailWnd(const MailInfo& mail);
