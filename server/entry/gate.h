// The gate of the local game server: each client's WebSocket, the session behind it, and the rules (serve.h) that its
// requests run.
//
// A session outlives its line for some minutes. What the server has sent is kept until the client has got it, and a
// request that comes again after a lost line is not served again.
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

    bool richRoles = false;  // whoever comes for the first time finds a role with much of everything

private:
    struct Session {
        std::string token;       // by which the client finds it again on another line; empty: it hasn't logged in
        Player* role = nullptr;  // null before the game login, and once another device has it
        WebSocket line;
        int seq = 0, no = 0, out = 0;  // the last one got, the last one made, and the last one on the line
        std::deque<std::pair<int, std::string>> sent;  // what the client may not have got, by number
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
    void dismiss(const Player& player);  // whoever has the role is told so: now, or when he comes back
    std::vector<SessionPtr> sessions() const;
    std::vector<SessionPtr> playing() const;                      // with a line or without
    void push();                                                  // to everybody, what has been left for him
    Player* playerOf(Session& session, const Envelope& request);  // that it names; null: it has been refused

    std::map<int, SessionPtr> lines_;            // by the number of the line
    std::map<std::string, SessionPtr> waiting_;  // by token: those that have lost their line
    const Accounts& accounts_;
    Worlds& worlds_;
    Faults& faults_;
    std::int64_t lastSecond_ = 0;
};
