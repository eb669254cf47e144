#include "game/social/chat/chat_handler.h"

#include "engine/base/clock.h"
#include "engine/base/digest.h"
#include "engine/base/text.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/player_tables.h"
#include "game/common/text/markup.h"
#include "game/common/window/function_lock.h"
#include "protocol/directory.h"

std::string chatStringFilter(std::string_view text) {
    constexpr std::size_t FaceLength = 4;  // "#012"
    std::string plain = removeColorString(text);
    for (std::size_t at = 0; (at = plain.find('#', at)) != plain.npos;) {
        std::size_t end = std::min(plain.find_first_not_of("0123456789", at + 1), plain.size());
        if (end - at >= FaceLength) plain.erase(at, FaceLength);
        else ++at;
    }
    return replaceAll(replaceAll(plain, "\r\n", " "), "\n", " ");
}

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

static std::int64_t freeAgainAt(const ChatState& state, int channel) {
    switch (channel) {
        case EChatType::EWorld: return state.WorldCD + CD_CHAT_WORLD;
        case EChatType::ELegion: return state.LegionCD + CD_CHAT_LEGION;
        case EChatType::EServer: return state.ServerCD + CD_CHAT_SERVER;
        default: return 0;
    }
}

bool qnChatHandler::isCdEnd(int channel) const {
    if (isLockAndTip(EFuncType::Chat)) return false;
    double left = ChatState ? double(freeAgainAt(*ChatState, channel)) - g_Self::kTimeHandler->getServerTime() : 0;
    if (left > 0) g_Bubble.bubbleInfo(11314, int(std::ceil(left)));  // "Wait %d seconds before you write again."
    return left <= 0;
}
