// The marquee: news over whatever screen is up. Lines run along the top and land in the chat's system tab; notices
// open as a banner beneath them. One of each is shown at a time, and the others wait.
#pragma once
#include "engine/scene/node.h"
#include "protocol/chat.h"

class qnBroadcast {
public:
    void refreshBrocast(const ChatContent& line);  // from the server; not for a player's first minutes
    void refreshBrocastStr(std::string text);
    void refreshTurnInfo(const ChatContent& notice);              // from the server
    void refreshTurnInfoStr(std::string text, bool isCompleted);  // comes next, unless it waits already

    void update();  // each frame
    void resetState();

    // What screens ask of it: it would tell a draw before the cards do.
    void pause() { isPause = true; }
    void resume() { isPause = false; }
    bool isPause = false;        // nothing new starts
    bool stopScrolling = false;  // no new line does

    struct Entry : ChatContent {
        bool isStr = false;        // its label is the text itself
        bool isCompleted = false;  // with a tick
    };
    std::deque<Entry> scrollDataList, turnDataList;

private:
    void updateScroll();
    void updateTurn();
    Weak<Node> line_, notice_;  // while they are on the screen
};
inline qnBroadcast g_Broadcast;
