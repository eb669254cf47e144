/*
 * Applies the server's answers about mail to the stored list and answers questions about that
 * list. The ON_ACK blocks pass their answers to the update methods, which change MailList and then
 * send Event_Update_Mail, so that open windows redraw. A mail's body arrives separately, is kept
 * in its list entry, and opens the letter.
 */
#include "game/social/mail/mail_handler.h"

#include "engine/base/log.h"
#include "game/common/foundation/sync.h"
#include "game/common/text/language.h"
#include "game/common/window/link.h"
#include "game/common/window/red_point.h"
#include "game/social/chat/broadcast.h"
#include "protocol/entry_of.h"

static auto& mailbox = g_Self::kMailHandler;

LINK(mail) { send(GS_Mail_GetList_Req{.open = true}); }
RED_POINT(Mail) { return mailbox->hasAward(); }

SYNC(GS_Mail_GetList)
ON_ACK(GS_Mail_GetList, [](auto& ack, auto& req) {
    const bool knowsMailbox = bool(g_GameData::MailList);  // else all of it would look new
    // Must run before updateMailList() replaces the old list. Only a longer list counts as new
    // mail: going from 5 to 6 is announced, from 5 to 5 is not.
    if (knowsMailbox && ack.MailList && ack.MailList->size() > g_GameData::MailList->size())
        g_Broadcast.refreshTurnInfoStr(getStringTable(11209), false);  // "You have new mail!"
    mailbox->updateMailList(std::move(ack.MailList));
    if (req.open) showMailWnd();
})
ON_ACK(GS_Mail_Read, [](auto& ack, auto& req) { mailbox->updateMailRead(req.MailId, ack.Content); })
ON_ACK(GS_Mail_GetAward, change, [](auto& ack) { mailbox->updateMailDetail(ack.Mail); })
ON_ACK(GS_Mail_GetAllAward, change, [](auto& ack) { mailbox->updateMailList(std::move(ack.MailList)); })
ON_ACK(GS_Mail_Delete, [](auto& ack) { mailbox->deleteMailList(ack.IdList); })

MailInfo* qnMailHandler::find(std::int64_t mailId) const {
    // The result points into the stored list, so it is good only until mails are replaced or
    // erased.
    auto& mails = g_GameData::MailList.edit();
    return entryOf(mails, &MailInfo::MailId, mailId);
}

std::vector<MailInfo> qnMailHandler::getMailList() const {
    auto mails = *g_GameData::MailList;
    std::ranges::sort(mails, std::greater(),
                      [](auto& mail) { return std::tuple(mail.isPending(), mail.MailLevel, mail.MailId); });
    return mails;
}

int qnMailHandler::getUnReadCount() const {
    return int(std::ranges::count_if(*g_GameData::MailList, &MailInfo::isPending));
}

// A mail can be deleted once it is read and has no unclaimed awards, so fewer deletable mails than
// mails means that one still needs attention: 2 of 3 gives true, an empty mailbox false.
bool qnMailHandler::hasAward() const { return canDeleteIdList().size() < g_GameData::MailList->size(); }

std::vector<std::int64_t> qnMailHandler::canDeleteIdList() const {
    std::vector<std::int64_t> ids;
    for (const MailInfo& mail : *g_GameData::MailList)
        if (mail.ReadState && !mail.holdsAwards()) ids.push_back(mail.MailId);
    return ids;
}

void qnMailHandler::updateMailList(std::optional<std::vector<MailInfo>> mails) {
    // A missing list leaves the old one in place; an empty list is valid and clears the mailbox.
    if (!mails) return warning("invalid mailList");
    g_GameData::MailList.edit() = std::move(*mails);
    Event_Update_Mail.send();
}

void qnMailHandler::updateMailDetail(const MailInfo& mail) {
    MailInfo* held = find(mail.MailId);
    if (!held) return warning("no match exist mailDetail");
    held->ReadState = mail.ReadState;
    held->AwardState = mail.AwardState;
    Event_Update_Mail.send();
}

void qnMailHandler::updateMailRead(std::int64_t mailId, const std::optional<MailBody>& body) {
    MailInfo* mail = find(mailId);
    if (!mail || !body) return;
    mail->ReadState = 1;
    mail->Content = body->Content;
    mail->Link = body->Link;
    Event_Update_Mail.send();
    showMailDetailWnd(*mail);
}

void qnMailHandler::deleteMailList(const std::vector<std::int64_t>& ids) {
    // The event goes out only if a mail was really removed.
    if (std::erase_if(g_GameData::MailList.edit(), [&](auto& mail) { return std::ranges::count(ids, mail.MailId); }))
        Event_Update_Mail.send();
}
