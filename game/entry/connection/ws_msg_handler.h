// The road to the game server: one WebSocket to its gate, over which all requests of the game go (message.h).
//
//     Away      at the login screen: there is no line, and nobody wants one
//     Opening   a line is being made, as often as it takes
//     Resuming  it is open, and the server looks for the session that the last one carried
//     Open      requests and answers travel
//
//     Away     -> Opening    the player enters: his game login waits in the book for the line
//     Opening  -> Open       without a session: what the book holds goes out
//     Opening  -> Resuming -> Open     with one: each side repeats what the other has not got
//     Open     -> Opening    the line is lost. In the game the player may look around meanwhile
//     any      -> Away       he leaves, the login is refused or takes too long, or the session is over: he is told
//
// A request stands in the book until it is answered, however many lines that takes, so it is served once. When its time is
// up, the player is told to try again; if he does, he waits for the request that is under way.
#pragma once
#include "engine/net/websocket.h"
#include "game/common/foundation/message.h"
#include "game/entry/connection/net_tip.h"

class qnWsMsgHandler {
public:
    std::string wsUrl;
    bool needLoginReq = false;  // the next connection begins with the game login

    void wsConnect();
    void wsClose();  // leaves the game server: nothing is waited for any more
    void wsPackMsg(Request request);
    void loggedIn(std::string session);  // which names the login after a lost line; a server may have none
    void update();
    void heartReqEnd();

    bool online() const { return line_.isOpen(); }
    bool waiting() const;  // for something that is on its way

private:
    void open();
    void opened();
    void resumed(const Envelope& message);
    void begin();  // what the book holds goes out
    void lost(NetError why);
    void endSession();
    void received(const std::string& text);

    struct Asked {
        int seq = 0;
        Request request;
        double due = 0;               // when its time is up
        double sentAt = 0;            // on this line
        bool late = false;            // it is, and the player was told to try again
        bool unasked = g_keepsPlace;  // it follows from what the server has told by itself
        bool awaited() const { return !request.quiet && !late; }
    };
    std::optional<Asked> takeAnswered(const Envelope& message);
    bool awaited() const { return std::ranges::any_of(login_.book, &Asked::awaited); }
    void transmit(Asked& asked);
    void giveUpLate();
    void beat();

    struct Login {  // what ends with it
        bool accepted = false;
        std::string session;
        int seq = 0, got = 0;  // the last number that we have given, and the last one got
        std::deque<Asked> book;
    } login_;
    enum { Away, Opening, Resuming, Open } state_ = Away;
    WebSocket line_;
    int tries_ = 0, refusals_ = 0;  // since the last heartbeat that was answered
    bool heartWaits_ = false;
    double retryAt_ = 0, heartAt_ = 0, lostAt_ = 0;
    qnNetTipConnecting wndCircle{false};
    OfflineSign offline_;
};
inline std::unique_ptr<qnWsMsgHandler> g_WsMsgHandler;
std::unique_ptr<qnWsMsgHandler> createWsMsgHandler();  // and leads all game requests to it
