#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/openers.h"
#include "protocol/chat.h"
#include "protocol/directory.h"

inline Opener<int> showCommonTransWnd{"showCommonTransWnd"};  // a translated text, for the chat or a mail

struct E_TRAN_TYPE {  // where a text that is translated comes from
    static constexpr int CHAT = 1, MAIL = 2;
};
std::string chatStringFilter(std::string_view text);  // in one line, without colours and faces

EVENT(Event_Chat_BattleCollect)                              // a battle was shared
inline std::function<void(const ChatInfo&)> g_fileChatLine;  // puts a line of the player's own into its talk

class qnChatHandler : public Handler {
public:
    std::string chatMsgOption(const ChatInfo& line) const;  // what it says, in the player's language

    bool isCdEnd(int channel) const;  // he may write there now; if not, he is told why
    std::optional<::ChatState> ChatState;

    void translate(const std::string& text, int language);  // ETranslateType
    std::string preTransStr, endTransStr;                   // the last text, and what came of it
    int defaultTransLan = ETranslateType::en;
    double lastTransTime = 0;
    int transType = 0;  // the kind of window that shows it; 0: none
};
HANDLER(33, kChatHandler, qnChatHandler)
