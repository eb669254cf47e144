#include "game/social/mail/mail_handler.h"

#include "game/common/foundation/sync.h"
#include "game/common/window/red_point.h"

SYNC(GS_Mail_GetList)
ON_ACK(GS_Mail_GetList, PUT(MailList))

bool qnMailHandler::hasRedPoint() const {
    return std::ranges::any_of(*g_GameData::MailList, [](const MailInfo& mail) {
        return !mail.ReadState || (!mail.AwardList.empty() && !mail.AwardState);
    });
}

RED_POINT(Mail) { return g_Self::kMailHandler->hasRedPoint(); }
