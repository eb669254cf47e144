// The road to the game server: one WebSocket to its gate, over which all requests of the game go (message.h).
//
// A lost connection comes back by itself. The server keeps the player's session meanwhile, and both sides number what
// they send: on the new connection each repeats what the other has not got, so nothing is lost and nothing done twice.
#pragma once
#include "engine/net/websocket.h"
#include "game/common/connection/net_tip.h"
#include "game/common/foundation/message.h"

class qnWsMsgHandler {
public:
    std::string wsUrl;
    bool needLoginReq = false;  // the next connection begins with the game login

    void wsConnect();
    void wsClose();  // leaves the game server: nothing is waited for any more
    void wsPackMsg(Request request);
    void update();
    void heartReqEnd() { heartWaits_ = false; }

    bool online() const { return line_.isOpen(); }
    bool waiting() const;  // for something that is on its way

private:
    void open();
    void opened();
    void received(const std::string& text);
    void resumed(const Envelope& message);
    void lost();
    bool awaited() const;  // the player waits for an answer

    struct Asked {
        int seq = 0;
        Request request;
        double due = 0;     // when its time is up
        bool late = false;  // nobody waits for it any more; its answer is still taken
    };
    void giveUpLate();
    void transmit(const Asked& asked);

    qnNetTipConnecting wndCircle{false};
    OfflineSign offline_;
    WebSocket line_;
    std::deque<Asked> asked_;  // what has no answer yet
    std::string session_;      // names it after a lost connection; empty: not logged in
    int seq_ = 0, got_ = 0;
    bool wanted_ = false, ready_ = false, heartWaits_ = false;
    double retryAt_ = 0, heartAt_ = 0, lostAt_ = 0;
    int tries_ = 0;
};
inline std::unique_ptr<qnWsMsgHandler> g_WsMsgHandler;
std::unique_ptr<qnWsMsgHandler> createWsMsgHandler();  // and leads all game requests to it
