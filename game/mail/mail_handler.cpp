/*
 * Fills MailList from the server's answer and derives the Mail red point from it.
 */
#include "game/mail/mail_handler.h"

#include "game/foundation/sync.h"
#include "game/window/red_point.h"

SYNC(GS_Mail_GetList)
ON_ACK(GS_Mail_GetList, PUT(MailList))

bool qnMailHandler::hasRedPoint() const {
    // A mail that has been read still counts while it holds awards and its AwardState is zero.
    return std::ranges::any_of(*g_GameData::MailList, [](const MailInfo& mail) {
        return !mail.ReadState || (!mail.AwardList.empty() && !mail.AwardState);
    });
}

RED_POINT(Mail) { return g_Self::kMailHandler->hasRedPoint(); }
