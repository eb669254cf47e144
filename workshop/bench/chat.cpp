// Scrolls a long chat from end to end, then adds twenty new lines a second.
#include "engine/scene/stage.h"
#include "game/common/window/scene.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/chat/chat_wnd.h"
#include "workshop/bench/measure.h"

// Hands the chat handler a made-up history, opens the chat window on it, and keeps the longest
// frame of two phases: scrolling from the start to the last line, then talk in which every third
// frame brings a new line. Both phases use the same handler and window, and the history goes in
// before the window opens. The frame that opens the window counts towards the longest too.
constexpr int Lines = 1000, ScrollFrames = 600, TalkFrames = 300, FramesPerLine = 3, ShareEvery = 10;

static ChatInfo lineNumber(int number) {
    ChatInfo line = textLine(EChatType::EWorld, format("Line %d: %s", number, std::string(number % 40, 'o')));
    line.RoleBaseInfo = *g_GameData::RoleBaseInfo;
    line.ChatTm -= Lines - number;
    if (number % ShareEvery) return line;
    auto& heroes = *g_GameData::HeroList;
    line.Content = {"6", {"Caesar"}};
    line.Action = {EChatId::HeroShare, "", fromJson<Json>(toJson(heroes[number % heroes.size()]->HeroBaseInfo))};
    return line;
}

void benchChat(Client& client) {
    stage().replace(std::make_unique<GameScene>("bench"));
    client.frame();
    auto& chat = g_Self::kChatHandler;
    CS_Chat_Data_Ack history{EChatType::EWorld};
    for (int number = Lines; number > 0; --number) history.ChatList.push_back(lineNumber(number));
    chat->onHistroyChatNtf(history);
    chat->onHistroyChatNtf({EChatType::EWorld});  // an empty answer ends the history

    double longest = workOfFrame(client, [] { showChat(EChatType::EWorld); });
    auto lines = Windows::top()->list("lines");
    for (int frame = 1; frame <= ScrollFrames; ++frame)
        longest = std::max(longest, workOfFrame(client, [&] { lines.scrollTo(frame * (Lines - 1) / ScrollFrames); }));
    for (int frame = 1; frame <= TalkFrames; ++frame)
        longest = std::max(longest, workOfFrame(client, [&] {
                               if (frame % FramesPerLine == 0) chat->onNewChatNtf({lineNumber(Lines + frame)});
                           }));
    report("a chat of 1,000 lines, scrolled, then 20 more a second: longest frame", longest, "ms");
    hideChat();
}
