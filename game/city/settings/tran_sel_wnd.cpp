// Choosing the language for translations of other players' texts. The close button translates the last text again.
#include "game/common/window/base_wnd.h"
#include "game/social/chat/chat_handler.h"

// A reference to the handler's variable, not a copy of its value: it is bound at program start,
// but read at each use.
static auto& chat = g_Self::kChatHandler;

namespace {
class tzTranSelWnd : public qnBaseWnd {
public:
    tzTranSelWnd() : qnBaseWnd("city/transtype", {.outside = ""}) {
        onTap("close", [this] { onClose(); });
    }
    void refresh() const {
        slots("targets").fill(transList, [this](Panel entry, const TransLanguage& target) {
            entry.root().id = format("target%d", target.code);
            entry.text("name", target.name);
            entry.state("", target.code == chat->defaultTransLan ? "chosen" : "free");
            // Keeps a reference into transList, so the list must outlive the entries. Refreshing
            // afterwards moves the "chosen" mark.
            entry.onTap("", [this, &target] {
                chat->defaultTransLan = target.code;
                refresh();
            });
        });
    }

private:
    void onClose() {
        // Mail has its own call. Any other text is passed on as a copy, so it stays intact even if
        // the handler changes preTransStr meanwhile.
        if (chat->transType == E_TRAN_TYPE::MAIL) chat->translateMail();
        else chat->translate(std::string(chat->preTransStr), chat->defaultTransLan);
        hide();
    }
};
}
void showTransSelWnd() { openWnd<tzTranSelWnd>(); }
WINDOW(tzTranSelWnd, showTransSelWnd)
