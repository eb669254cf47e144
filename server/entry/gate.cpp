/*
 * Keeps the sessions behind the clients' connections and runs their requests. A text goes to
 * received, which skips repeated requests and plays faults, then to serve, which passes on to
 * runRule what isn't about the session itself. Messages to the client are numbered and stored by
 * send and written to the line by flush. When a line closes, a logged-in session moves from lines_
 * to waiting_, where resume finds it by its token or update ends it after SessionLife.
 */
#include "server/entry/gate.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/secret.h"
#include "protocol/login.h"
#include "protocol/numbers.h"
#include "server/common/calendar.h"
#include "server/common/hero_values.h"
#include "server/common/other_server.h"
#include "server/common/players.h"
#include "server/common/serve.h"
#include "server/entry/directory.h"
#include "server/entry/guide.h"

constexpr double SessionLife = 600;     // seconds without a connection
constexpr std::size_t MostLines = 400;  // the system limits the open files of a process

static GameEnv environment() { return {.ServTime = serverTime()}; }

WebSocketEvents Gate::accept(WebSocket line) {
    // Read now, because the line is moved into the session below.
    int id = line.id();
    if (lines_.size() >= MostLines) return {};
    lines_[id] = std::make_shared<Session>(Session{.line = std::move(line)});
    return {.message =
                [this, id](std::string text, bool binary) {
                    auto found = lines_.find(id);
                    if (found == lines_.end()) return;
                    if (binary) return found->second->line.close();  // binary data isn't checked for valid text
                    // This copy of the pointer keeps the session alive while it is served, even if
                    // resume puts another one in its place in lines_.
                    received(SessionPtr(found->second), text);
                },
            .close =
                [this, id](NetError) {
                    auto session = lines_.extract(id);
                    // A session without a token can't be resumed, so it ends with its connection.
                    if (!session || session.mapped()->token.empty()) return;
                    session.mapped()->lostAt = getGlobalTime();
                    waiting_[session.mapped()->token] = session.mapped();
                }};
}

void Gate::update() {
    std::erase_if(waiting_, [](auto& entry) {
        bool over = getGlobalTime() - entry.second->lostAt > SessionLife;
        if (over) leave(*entry.second);
        return over;
    });
    // exchange returns the second of the last run, so the block runs when the clock has moved on.
    // After a frame of three seconds passTime is called once, not three times.
    if (std::exchange(lastSecond_, serverTime()) != serverTime()) {
        for (auto& session : playing()) {
            if (int code = session->role->world().transact([&] { passTime(*session->role); }))
                warning("a rule of the server stops the time for role %d: error %d", session->role->id(), code);
            push();  // at once: a later transaction that fails would drop these, too
        }
    }
    // Messages held back by silentUntil go out here once the time is over.
    for (auto& [line, session] : lines_) flush(*session);
}

void Gate::leave(Session& session) {
    if (session.role) std::exchange(session.role, nullptr)->online = false;
}

std::vector<Gate::SessionPtr> Gate::sessions() const {
    // The list holds its own pointers, so callers can close lines while they walk it without
    // disturbing the loop.
    std::vector<SessionPtr> sessions;
    for (auto& [line, session] : lines_) sessions.push_back(session);
    for (auto& [token, session] : waiting_) sessions.push_back(session);
    return sessions;
}

std::vector<Gate::SessionPtr> Gate::playing() const {
    auto playing = sessions();
    std::erase_if(playing, [](auto& session) { return !session->role || !session->role->online; });
    return playing;
}

void Gate::dismiss(const Player& player) {
    for (auto& session : sessions())
        if (session->role == &player) {
            send(*session, msgId<GL_Game_Kick_Ntf>(), 0, toJson(GL_Game_Kick_Ntf{}));
            leave(*session);
            session->line.close();
        }
}

void Gate::push() {
    for (auto& session : playing())
        for (Message& message : session->role->takePushes()) {
            g_otherServer.trim(*session->role, message);
            send(*session, MSG_ID(message.name), 0, message.text);
        }
}

void Gate::hangUp() {
    for (auto& [line, session] : lines_) session->line.drop();
}

void Gate::send(Session& session, int id, int seq, std::string_view record) {
    // Stored before it is sent, so a message for a waiting session, or one lost with the line, is
    // still there for resume.
    int no = ++session.no;
    session.sent.emplace_back(no, envelope(numberOf(id), g_otherServer.numbersAnswers ? seq : 0, no, record));
    flush(session);
}

void Gate::flush(Session& session) {
    if (getGlobalTime() < session.silentUntil) return;
    // With out at 3 and no at 5, messages 4 and 5 are sent. They stay in the queue until the
    // client confirms them.
    for (auto& [no, text] : session.sent)
        if (no > session.out) session.line.send(text);
    session.out = session.no;
}

void Gate::received(const SessionPtr& session, const std::string& text) {
    Envelope request;
    if (!readJson(request, text)) return session->line.close();
    request.MsgID = idOf(request.MsgID);
    g_otherServer.hear(request.Msg);
    // Handled before the numbers below, since No and Seq of this request don't belong to the fresh
    // session.
    if (request.MsgID == msgId<GL_Game_Resume_Req>()) return resume(*session, request);
    while (!session->sent.empty() && session->sent.front().first <= request.No) session->sent.pop_front();
    if (request.Seq <= session->seq) return;  // already served

    Fault fault = faults_.take(request.MsgID);
    // This comes before Seq is recorded, so the client's repeated request will be served. After
    // the next line a repeat is skipped, and the stored answer has to reach the client through
    // resume.
    if (fault.kind == Fault::Drop) return session->line.drop();
    session->seq = request.Seq;
    if (fault.kind == Fault::Never) return;
    if (fault.kind == Fault::Late) session->silentUntil = getGlobalTime() + fault.seconds;
    // The request is served but its answer stays in sent, until resume sets this back to 0.
    if (fault.kind == Fault::Lose) session->silentUntil = INFINITY;
    if (fault.kind == Fault::Wrong) {
        // Makes flush pass over the next message, in whose place the broken text goes out: with no
        // at 7, out becomes 8 and message 8 isn't sent. It remains stored for a resume.
        session->out = session->no + 1;
        session->line.send("{\"MsgID\":");
    }
    serve(*session, request);
    if (fault.kind == Fault::Twice) session->line.send(session->sent.back().second);
    if (fault.kind == Fault::Lose) session->line.drop();
}

void Gate::serve(Session& session, const Envelope& request) {
    if (request.MsgID == msgId<GL_Game_Login_Req>()) return login(session, request);
    if (request.MsgID == msgId<GL_Game_Kick_Req>()) return kick(session, request);
    if (request.MsgID == msgId<HB_HeartBeat_Req>())
        return answer(session, request, HB_HeartBeat_Ack{.GameEnv = environment()});
    // Login, kick and heartbeat stand above this line because they work without a role.
    if (!session.role) return refuse(session, request, EErrorCode::NotLoginGame);
    if (request.MsgID != msgId<GL_Game_LoginOut_Req>()) return runRule(session, request);
    answer(session, request, GL_Game_LoginOut_Ack{});
    leave(session);
    // Without a token the close handler lets the session go instead of keeping it for a resume.
    session.token.clear();
}

// Without a role, a player may only create one and report their progress.
static bool needsRole(int requestId) {
    auto rule = allRules().find(requestId);
    return rule != allRules().end() && requestId != msgId<RS_Role_Create_Req>() &&
           !rule->second.request().name.starts_with("GL_");
}

void Gate::runRule(Session& session, const Envelope& request) {
    Player& player = *session.role;
    if (!player.data.present() && needsRole(request.MsgID)) return refuse(session, request, EErrorCode::ParamError);
    if (player.online) {
        // The new day has a transaction of its own, ahead of the request, and its pushes leave
        // before the answer.
        player.world().transact([&] { refreshDay(player); });
        push();
    }
    Message served = serveRequest(player, request.MsgID, request.Msg);
    g_otherServer.trim(player, served);
    send(session, MSG_ID(served.name), request.Seq, served.text);
    push();
}

Player* Gate::playerOf(Session& session, const Envelope& request) {
    GL_Game_Kick_Req who;  // a login names the player in the same fields
    readJson(who, request.Msg);
    // The ticket is tested first, so a caller without a valid one isn't told whether the server is
    // closed.
    int error = accounts_.isTicket(who.Guid, who.Ticket) ? whyClosed(who.ServerId) : EErrorCode::UserTicketError;
    if (error) {
        refuse(session, request, error);
        return nullptr;
    }
    Player& player = worlds_[who.ServerId].ofAccount(who.Guid);
    // Worked out again at each login, as a bind since the last one may have ended the guest state.
    player.guest = accounts_.isGuest(who.Guid);
    return &player;
}

static void makeReadyRole(Player& player, bool rich) {
    makeRole(player, rich ? "Rich" : "Player", rich);
    if (rich) return;
    skipTutorial(player);
    workOut(player);
    // What making the role has queued is dropped, so that it isn't pushed to the client as news.
    player.forgetChange();
    player.forgetPushes();
}

void Gate::login(Session& session, const Envelope& request) {
    Player* player = playerOf(session, request);
    if (!player) return;
    for (auto& [line, other] : lines_)
        if (other->role == player) return refuse(session, request, EErrorCode::AlreadyLoginGame);
    if ((richRoles || g_rolesBeginPastTutorial) && !player->data.present())
        if (int error = player->world().transact([&] { makeReadyRole(*player, richRoles); }))
            return refuse(session, request, error);
    // Connected sessions are ruled out above, so this takes the role from one that is waiting.
    dismiss(*player);
    leave(session);
    session.role = player;
    session.token = randomToken();
    player->online = false;  // until the client has the data
    GL_Game_Login_Ack ack{.GameEnv = environment(), .Session = g_otherServer.keepsSessions ? session.token : ""};
    ack.RoleState.State = player->data.present() ? ERoleState::Offline : ERoleState::Init;
    answer(session, request, ack);
}

void Gate::kick(Session& session, const Envelope& request) {
    Player* player = playerOf(session, request);
    if (!player) return;
    dismiss(*player);
    answer(session, request, GL_Game_Kick_Ack{});
}

void Gate::resume(Session& fresh, const Envelope& request) {
    if (!g_otherServer.keepsSessions) return refuse(fresh, request, EErrorCode::NoService);
    std::string token = request.Msg["Session"].text();
    // The client may notice before the server that the old connection is dead.
    auto old =
        std::ranges::find_if(lines_, [&](auto& entry) { return !token.empty() && entry.second->token == token; });
    if (old != lines_.end()) {
        waiting_[token] = old->second;
        lines_.erase(old);
    }
    auto found = waiting_.extract(token);
    GL_Game_Resume_Ack ack{.Ret = found ? RET_OK : EErrorCode::Expired};
    // Sent past send, with number 0, so that it takes no number in the old session and arrives
    // before the stored messages.
    fresh.line.send(envelope(numberOf(msgId<GL_Game_Resume_Ack>()), 0, 0, toJson(ack)));
    if (!found) return;
    Session& session = *found.mapped();
    // The old session takes over the new line and replaces the fresh one in lines_.
    session.line = std::move(fresh.line);
    lines_[session.line.id()] = found.mapped();
    session.silentUntil = 0;
    // Continues after the last message the client has: with no at 9 and No at 6, flush sends 7, 8
    // and 9 again.
    session.out = request.No;
    flush(session);
}
