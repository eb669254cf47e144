// A text next to its translation: a chat line or a whole mail.
#include "game/common/text/markup.h"
#include "game/common/window/base_wnd.h"
#include "game/social/chat/chat_handler.h"

// Shows a source text together with its translation. Both are read from the chat handler on each
// refresh, so they must be stored there before showCommonTransWnd is called; the type only picks
// the layout for a line or for a mail.
static auto& chat = g_Self::kChatHandler;

namespace {
class tzCommonTransWnd : public qnBaseWnd {
public:
    tzCommonTransWnd() : qnBaseWnd("social/common_trans") {
        onTap("language", [] { showTransSelWnd(); });
    }
    void refresh(int type) {
        const bool isMail = type == E_TRAN_TYPE::MAIL;
        show("line", !isMail);
        show("mail", isMail);
        plainText("source", chat->preTransStr);
        plainText("translation", chat->endTransStr);
        if (!isMail) return;
        plainText("mailSource", withLineBreaks(removeColorString(chat->transMailCache)));
        plainText("mailTranslation", withLineBreaks(chat->endTransStr));
        // Back to the top, as a reused window may still be scrolled to the end of an earlier mail.
        for (auto id : {"sourcePage", "translationPage"}) part<ScrollView>(id).scrollTo(Point{}, 0);
    }
};
}
void showCommonTransWnd(int transType) { openWnd<tzCommonTransWnd>(transType); }

WINDOW(tzCommonTransWnd, [] { chat->translateChat("Who comes along to the world boss tonight?"); })
