// The mailbox, and a single mail as a letter.
#include "game/common/foundation/message.h"
#include "game/common/foundation/sync.h"
#include "game/common/foundation/web.h"
#include "game/common/text/markup.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/mail/mail_handler.h"

static auto& mailbox = g_Self::kMailHandler;
static const WndOptions MailScreen{.full = true, .retain = Retain::Lv3, .outside = ""};

static void showHeading(Panel place, const MailInfo& mail) {
    place.plainText("subject", getConfigTable(mail.Title));
    place.plainText("sender", getConfigTable(mail.SenderName));
    place.countdown("left", double(mail.ExpireTime), {.form = getExpireTime});
}

// Opens a letter at once if its body is already here. Otherwise the request goes out, and its
// answer opens the letter through updateMailRead(). A mail that is read and has its body needs no
// request.
static void onSelectedMail(std::int64_t mailId) {
    MailInfo* mail = mailbox->find(mailId);
    if (!mail) return;
    if (mail->Content) showMailDetailWnd(*mail);
    if (mail->ReadState && mail->Content) return;
    // Set ahead of the answer and without an event, so the row stays as drawn until the answer's
    // event redraws the list.
    mail->ReadState = 1;
    send(GS_Mail_Read_Req{mailId});
}

static void showMail(Panel row, const MailInfo& mail, int index) {
    const bool hasAwards = !mail.AwardList.empty(), isPending = mail.isPending();
    row.root().id = format("mail%d", index + 1);
    showHeading(row, mail);
    row.show("star", mail.MailLevel == EMailLevel::Important);
    row.show("letter", !hasAwards);
    row.show("award", hasAwards);
    // front() needs a list that is not empty, which hasAwards ensures. The first award stands for
    // all of them.
    if (hasAwards) row.item("award").refreshAward(mail.AwardList.front(), {.name = false, .count = false});
    row.part("award").touchable = false;
    row.part("row").grey = !isPending;
    row.badge("row", [isPending] { return isPending; });
    // Only the id is kept. The mail is looked up again at the tap, as the list may have been
    // replaced since.
    row.onTap("row", [id = mail.MailId] { onSelectedMail(id); });
}

namespace {
class tzMailWnd : public qnBaseWnd {
public:
    tzMailWnd() : qnBaseWnd("social/mail", MailScreen) {
        money({EMoneyType::Diamond, EMoneyType::Gold});
        onEvent(Event_Update_Mail, [this] { refresh(); });
    }
    void refresh() {
        auto mails = mailbox->getMailList();
        auto done = mailbox->canDeleteIdList();
        show("empty", mails.empty());
        text("count", "%d/%d", mailbox->getUnReadCount(), mails.size());
        // "There is nothing to claim.", "There is nothing to delete."
        onTap("takeAll", mailbox->hasAward() ? 0 : 11690, [] { send(GS_Mail_GetAllAward_Req{}); });
        // 0 lets the tap through, while another number names the message shown instead. The ids
        // are copied, so the request asks for just the mails found deletable at this refresh.
        onTap("deleteRead", done.empty() ? 11691 : 0, [done] { send(GS_Mail_Delete_Req{done}); });
        list("mails").fill(std::move(mails), showMail);
    }
    void onRestoreRender() override { refresh(); }
};

class tzMailDetailWnd : public qnBaseWnd {
public:
    tzMailDetailWnd() : qnBaseWnd("social/mail_detail", MailScreen) {
        money({EMoneyType::Diamond, EMoneyType::Gold});
        text("link", ">>%s<<", getStringTable(11737));  // "Read more"
        onTap("link", [this] { LinkToURL(mailInfo.Link); });
        onTap("translate", [] { g_Self::kChatHandler->translateMail(); });
        onTap("get", [this] { onGet(); });
        onTap("delete", [this] { onDelete(); });
        for (auto* event : {&Event_Update_Mail, &Event_Game_Data}) onEvent(*event, [this] { getAwardRefreshDetail(); });
    }

    void refresh(const MailInfo& mail) {
        // A copy, as the list entry may be replaced or erased while the letter is open.
        mailInfo = mail;
        const TemplateText content = mail.Content.value_or(TemplateText{});
        // translateMail() gets no text from this window, so the letter's text is left in the chat
        // handler's cache.
        std::string& body = g_Self::kChatHandler->transMailCache = getContentString(content.Label, content.Params);
        showHeading(*this, mail);
        plainText("body", withLineBreaks(removeColorString(body)));
        // The window may have shown another letter before, scrolled further down.
        part<ScrollView>("page").scrollTo(Point{}, 0);
        show("link", !mail.Link.empty());
        show("parcel", !mail.AwardList.empty());
        slots("awards").fill(mail.AwardList);
        showState();
    }

private:
    // Exactly one of the two buttons is visible: a letter can be deleted from here only when it
    // holds no unclaimed awards.
    void showState() {
        show("get", mailInfo.holdsAwards());
        show("delete", !mailInfo.holdsAwards());
        part("awards").grey = !mailInfo.holdsAwards();
    }
    // A new list comes without bodies, so the open mail keeps its own.
    void getAwardRefreshDetail() {
        // The mail may be gone, after a delete for instance, and then the letter closes itself.
        // Otherwise only the award state is taken over, which swaps "get" for "delete" once the
        // awards are claimed.
        const MailInfo* listed = mailbox->find(mailInfo.MailId);
        if (!listed) return hide();
        mailInfo.AwardState = listed->AwardState;
        showState();
    }
    void onGet() const {
        if (mailInfo.holdsAwards()) send(GS_Mail_GetAward_Req{mailInfo.MailId});
        else g_Bubble.bubbleInfo(10783);  // "You have already claimed this."
    }
    void onDelete() const {
        if (mailInfo.holdsAwards()) g_Bubble.bubbleInfo(10782);  // "Claim the gifts in this mail first."
        else send(GS_Mail_Delete_Req{{mailInfo.MailId}});
    }
    MailInfo mailInfo;
};
}

void showMailWnd() { openWnd<tzMailWnd>(); }
void showMailDetailWnd(const MailInfo& mail) { openWnd<tzMailDetailWnd>(mail); }

WINDOW(tzMailWnd, [] { showMailWnd(); })
WINDOW(tzMailDetailWnd, [] { onSelectedMail(mailbox->getMailList().at(0).MailId); })
