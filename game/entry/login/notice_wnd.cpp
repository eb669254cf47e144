/*
 * Fetches the notices and shows them in a window with two views, the titles and one opened notice.
 * reqNotices sends the request, and its answer goes into g_Login, which knows the ones already
 * read; the window then works on its own copy. Opening a notice marks it as read, and going back
 * fills the titles anew, so that its mark disappears.
 */
#include "game/entry/login/notice_wnd.h"

#include "game/common/foundation/message.h"
#include "game/common/foundation/version.h"
#include "game/common/foundation/web.h"
#include "game/common/text/language.h"
#include "game/common/window/base_wnd.h"
#include "game/entry/login/login.h"

namespace {
class tzServerNoticeWnd : public qnBaseWnd {
public:
    tzServerNoticeWnd() : qnBaseWnd("entry/servernotic") {
        onTap("back", [this] { onBackspace(); });
        onTap("link", [this] { LinkToURL(link_); });
    }
    void refresh() {
        // The copy keeps the window consistent if another answer replaces the list in g_Login
        // meanwhile.
        notices_ = g_Login->noticeData;
        showTitles();
        show("none", notices_.empty());
    }
    void onBackspace() override {  // from a notice back to the titles, from there out
        if (part("body").visible) showTitles();
        else hide();
    }

private:
    void showTitles() {
        show("titles", true);
        show("body", false);
        // The handler holds the same list that fills the rows, so a row number always fits it.
        list("titles").view.onTap = [this, notices = notices_](int row) { open(notices[row].SortId); };
        list("titles").fill(notices_, [](Panel row, const NoticeEntry& notice) {
            bool isNew = g_Login->isNoticeUnRead(notice.Id);
            row.text("title", notice.SubTitle);
            row.show("new", isNew);
            // An unread notice shows only the mark for new; a recommended one gets its own mark
            // after it has been read.
            row.show("hot", !isNew && notice.Status == ENoticeState::Recommend);
        });
    }
    void open(int sortId) {  // if several share this number, the last one is shown, and all count as read
        for (auto& notice : notices_)
            if (notice.SortId == sortId) {
                g_Login->setNoticeRead(notice.Id);
                text("subject", notice.SubTitle);
                // The text contains line breaks as a backslash and a letter, two characters each.
                // The r pair is removed and the n pair becomes a real line break, so a\r\nb is
                // shown as a and b on two lines.
                text("content", replaceAll(replaceAll(notice.Content, "\\r", ""), "\\n", "\n"));
                link_ = notice.Link;
            }
        text("link", getStringTable(11737));  // "Read more"
        show("link", !link_.empty());
        show("titles", false);
        show("body", true);
        // Otherwise a notice would open at the place to which the previous one had been scrolled.
        part<ScrollView>("text").scrollTo({0, 0});
    }

    std::vector<NoticeEntry> notices_;
    std::string link_;
};
}
void showServerNotice() { openWnd<tzServerNoticeWnd>(); }
WINDOW(tzServerNoticeWnd, [] { reqNotices(true); })

void reqNotices(bool open) {
    AS_Notice_List_Req request{.ChannelId = g_Login->channel, .Platform = g_Login->platform, .Lang = int(g_eLanguage)};
    // The answer's handler gets the request back and reads from it whether the window was wanted.
    request.open = open;
    send(request);
}
ON_ACK(AS_Notice_List, [](auto& ack, auto& req) {
    // In this mode the notices are stored without looking up which were read, and the window stays
    // closed even if it was asked for.
    if (g_TSCheck) return void(g_Login->noticeData = std::move(ack.NoticeList));
    g_Login->setNotices(std::move(ack.NoticeList));
    if (req.open) showServerNotice();
})
