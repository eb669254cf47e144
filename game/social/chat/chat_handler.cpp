#include "game/social/chat/chat_handler.h"

#include "engine/base/clock.h"
#include "engine/base/digest.h"
#include "engine/base/text.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/player_tables.h"
#include "game/common/text/markup.h"
#include "protocol/directory.h"

std::string qnChatHandler::chatMsgOption(const ChatInfo& line) const {
    if (!line.Action) return "";
    auto& [label, params] = line.Content;
    if (line.Action->Type == EChatId::Text) return label;
    return getContentString(qnChatTempTable[int(tonumber(label))].temp.key, params);
}

void qnChatHandler::translate(const std::string& text, int language) {
    preTransStr = text;
    lastTransTime = os_timenow();
    send(AS_Translate_Baidu_Req{.To = language == ETranslateType::cht ? ETranslateType::zh : language,
                                .Query = qnScriptBase64::encodeBase64(urlencode(text))});
}

ON_ACK(AS_Translate_Baidu, [](auto& ack) {
    auto& chat = g_Self::kChatHandler;
    if (!chat) return;
    chat->endTransStr = std::move(ack.Content);
    if (chat->transType) showCommonTransWnd(chat->transType);
})
