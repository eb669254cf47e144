// The connection to the game server: one WebSocket to its gate, which carries all of the game's requests (message.h).
//
//     Away      at the login screen: no connection, and none is needed
//     Opening   connecting, with as many tries as it takes
//     Resuming  connected; the server looks for the session of the last connection, or the player logs in again
//     Open      requests and answers flow
//
//     Away     -> Opening    the player enters; the game login waits in the book for the connection
//     Opening  -> Open       before the game login: everything in the book is sent
//     Opening  -> Resuming -> Open     with a session: each side repeats what the other has missed
//                                      without one, or after it: the player's data is fetched again
//     Open     -> Opening    the connection is lost; in the game, the player may look around meanwhile
//     any      -> Away       the player leaves, the login fails or times out, or the session ends with a message
//
// A request stays in the book until it is answered, over however many connections, so it is served once. After a
// time-out, the player is told to try again; that then waits for the request already under way, even if it asks for
// another amount. Without a session nobody knows whether a request was served before the connection broke, so it isn't
// repeated: the player sees what has come of it, and decides.
#pragma once
#include "engine/net/websocket.h"
#include "game/common/foundation/message.h"
#include "game/entry/connection/net_tip.h"

class qnWsMsgHandler {
public:
    std::string wsUrl;
    bool needLoginReq = false;  // the next connection begins with the game login

    void wsConnect();
    void wsClose();  // leaves the game server and drops all requests
    void wsPackMsg(Request request);
    void loggedIn(std::string session);  // identifies the login after a lost connection; some servers have none
    void update();
    void heartReqEnd();

    bool online() const { return line_.isOpen(); }
    bool isSessionOver() const { return sessionOver_; }      // if the role is taken, then by another device
    bool receiving() const { return line_.arriving() > 0; }  // a long message
    bool waiting() const;                                    // whether something is under way
    bool mayAnswer(int requestId) const;  // however late; false: it has been answered, or was lost for good

private:
    void open();
    void opened();
    void resumed(const Envelope& message);
    void begin();               // sends everything in the book
    void goOnWithoutSession();  // the player has logged in again
    void lost(NetError why);
    void endSession();
    void received(const std::string& text);

    struct Asked {
        int seq = 0;
        Request request;
        double due = 0;               // time-out
        double sentAt = 0;            // the last time; 0: not yet
        bool late = false;            // timed out, and the player was told to try again
        const qnBaseWnd* place = {};  // top window at that time; if it still is, the late answer works as usual
        bool awaited() const { return !request.quiet && !late; }
    };
    std::optional<Asked> takeAnswered(const Envelope& message);
    bool awaited() const { return std::ranges::any_of(login_.book, &Asked::awaited); }
    bool mayAnswer(const Asked& asked) const;
    bool leadsBack(const Request& request) const;  // into the game, on a new connection without a session
    void transmit(Asked& asked);
    void giveUpLate();
    void beat();

    struct Login {  // what ends with the login
        bool accepted = false;
        std::string session;
        int seq = 0, got = 0;  // last number sent, last number received
        int answered = 0;      // the latest request that was
        std::deque<Asked> book;
    } login_;
    enum { Away, Opening, Resuming, Open } state_ = Away;
    WebSocket line_;
    int tries_ = 0, refusals_ = 0;  // since the last answered heartbeat
    bool heartWaits_ = false;
    bool sessionOver_ = false;  // the server has said so on this connection
    std::size_t arriving_ = 0;  // what had arrived of a message at the last heartbeat
    double retryAt_ = 0, heartAt_ = 0, lostAt_ = 0;
    qnNetTipConnecting wndCircle{false};
    OfflineSign offline_;
};
inline std::unique_ptr<qnWsMsgHandler> g_WsMsgHandler;
std::unique_ptr<qnWsMsgHandler> createWsMsgHandler();  // and routes all of the game's requests through it
