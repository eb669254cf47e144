// The marquee: news on top of any screen. Lines run along the top and are added to the chat's system tab. Notices open
// as a banner below them. One of each is shown at a time, while the others wait.
#pragma once
#include "engine/scene/node.h"
#include "protocol/chat.h"

class qnBroadcast {
public:
    void refreshBrocast(const ChatContent& line);  // from the server; ignored during a new player's first minutes
    void refreshBrocastStr(std::string text);
    void refreshTurnInfo(const ChatContent& notice);              // from the server
    void refreshTurnInfoStr(std::string text, bool isCompleted);  // goes to the front, unless it is waiting already

    void update();  // each frame
    void resetState();

    // For screens that draw heroes: a line could give away the result before the cards show it.
    void pause() { isPause = true; }
    void resume() { isPause = false; }
    bool isPause = false;        // nothing new starts
    bool stopScrolling = false;  // no new line starts

    struct Entry : ChatContent {
        bool isStr = false;        // its label is the text itself, not a template
        bool isCompleted = false;  // shown with a tick
    };
    std::deque<Entry> scrollDataList, turnDataList;

private:
    void updateScroll();
    void updateTurn();
    Weak<Node> line_, notice_;  // while they are on the screen
};
inline qnBroadcast g_Broadcast;
