// The gate of the local game server: each client's WebSocket, the session behind it, and the rules (serve.h) that its
// requests run.
//
// A session outlives its connection by some minutes. What the server has sent is kept until the client has received it,
// and a request that is repeated after a lost connection is not served again.
#pragma once
#include "engine/net/websocket.h"
#include "server/common/faults.h"
#include "server/common/world.h"
#include "server/entry/account.h"

class Gate {
public:
    Gate(const Accounts& accounts, Worlds& worlds, Faults& faults)
        : accounts_(accounts), worlds_(worlds), faults_(faults) {}
    WebSocketEvents accept(WebSocket line);
    void update();  // each frame
    void hangUp();  // on everybody, without a goodbye

    bool richRoles = false;  // new players get a role with much of everything

private:
    struct Session {
        std::string token;       // lets the client resume it on another connection; empty: not logged in
        Player* role = nullptr;  // null before the game login, and once another device has taken over
        WebSocket line;
        int seq = 0, no = 0, out = 0;  // the last number received, the last one given, and the last one sent
        std::deque<std::pair<int, std::string>> sent;  // messages that the client may not have received, by number
        double lostAt = 0, silentUntil = 0;
    };
    using SessionPtr = std::shared_ptr<Session>;
    void received(const SessionPtr& session, const std::string& text);
    void serve(Session& session, const Envelope& request);
    void runRule(Session& session, const Envelope& request);
    void login(Session& session, const Envelope& request);
    void kick(Session& session, const Envelope& request);
    void resume(Session& fresh, const Envelope& request);

    void send(Session& session, int id, int seq, std::string_view record);
    template <class Ack>
    void answer(Session& session, const Envelope& request, const Ack& ack) {
        send(session, msgId<Ack>(), request.Seq, toJson(ack));
    }
    void refuse(Session& session, const Envelope& request, int code) {
        answer(session, request, ErrorCode_Ack{.RetCode = code});
    }
    void flush(Session& session);
    static void leave(Session& session);
    void dismiss(const Player& player);  // tells whoever has the role: now, or when they come back
    std::vector<SessionPtr> sessions() const;
    std::vector<SessionPtr> playing() const;                      // connected or not
    void push();                                                  // sends everybody their pending pushes
    Player* playerOf(Session& session, const Envelope& request);  // named by the request; null: it has been refused

    std::map<int, SessionPtr> lines_;            // by connection number
    std::map<std::string, SessionPtr> waiting_;  // sessions that have lost their connection, by token
    const Accounts& accounts_;
    Worlds& worlds_;
    Faults& faults_;
    std::int64_t lastSecond_ = 0;
};
