/*
 * Keeps a session for each client line, serves the requests that come in and makes sure that
 * answers survive a lost line. A text goes through `received`, which sorts out repeats and planned
 * faults, then through `serve` to login, kick, heartbeat or a feature's rule. What is sent gets a
 * running number and stays in the session's `sent` until the client confirms it. A session that
 * loses its line while it has a role moves from `lines_` to `waiting_`, where `resume` can fetch
 * it by token. `update` has to run regularly to send delayed answers and to drop expired sessions.
 */
#include "server/common/gate.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/secret.h"
#include "server/common/serve.h"

constexpr double SessionLife = 600;  // seconds without a line

static GameEnv environment() { return {.ServTime = std::int64_t(os_timenow())}; }

WebSocketEvents Gate::accept(WebSocket line) {
    // Read before `line` is moved into the session. The handlers keep this id rather than the
    // session, because `resume` may put another session under the same id.
    int id = line.id();
    lines_[id] = std::make_shared<Session>(Session{.token = randomToken(), .line = std::move(line)});
    return {.message =
                [this, id](std::string text, bool) {
                    // The copied pointer keeps the session alive during the call: `resume`
                    // replaces the entry in `lines_` that held it.
                    if (auto found = lines_.find(id); found != lines_.end()) received(SessionPtr(found->second), text);
                },
            .close =
                [this, id](NetError) {
                    auto session = lines_.extract(id);
                    // There is nothing to keep if nobody was logged in, or if `resume` or a logout
                    // got there first.
                    if (!session || !session.mapped()->role) return;
                    session.mapped()->lostAt = getGlobalTime();
                    waiting_[session.mapped()->token] = session.mapped();
                }};
}

void Gate::update() {
    std::erase_if(waiting_, [](auto& session) { return getGlobalTime() - session.second->lostAt > SessionLife; });
    for (auto& [line, session] : lines_) flush(*session);
}

void Gate::hangUp() {
    for (auto& [line, session] : lines_) session->line.drop();
}

// `seq` is the request being answered, or 0 for messages that answer none. The text is stored
// before it is sent, so a silent or dead line loses nothing.
void Gate::send(Session& session, int id, int seq, std::string_view record) {
    int no = ++session.no;
    session.sent.emplace_back(no, envelope(id, seq, no, record));
    flush(session);
}

// Sends what lies beyond `out`, the last number sent on this line. With 4, 5 and 6 stored and
// `out` at 4, it sends 5 and 6. They stay stored until a later request confirms them.
void Gate::flush(Session& session) {
    if (getGlobalTime() < session.silentUntil) return;
    for (auto& [no, text] : session.sent)
        if (no > session.out) session.line.send(text);
    session.out = session.no;
}

void Gate::received(const SessionPtr& session, const std::string& text) {
    Envelope request;
    if (!readJson(request, text)) return session->line.close();
    // Handled before the numbers are compared, since they belong to the old session and not to the
    // one this line has just opened.
    if (request.MsgID == msgId<GL_Game_Resume_Req>()) return resume(*session, request);
    while (!session->sent.empty() && session->sent.front().first <= request.No) session->sent.pop_front();
    if (request.Seq <= session->seq) return;  // it has been served

    // Taken after the check for repeats, so a repeat doesn't use up a planned fault. Drop leaves
    // before `seq` is noted, so the same request can be served when it comes again; Never notes it
    // first, so a repeat is ignored.
    Fault fault = faults_.take(request.MsgID);
    if (fault.kind == Fault::Drop) return session->line.drop();
    session->seq = request.Seq;
    if (fault.kind == Fault::Never) return;
    // The silence must be set before serving, because `send` flushes at once. Late runs out by
    // itself, while Lose lasts until `resume` sets it back to 0.
    if (fault.kind == Fault::Late) session->silentUntil = getGlobalTime() + fault.seconds;
    if (fault.kind == Fault::Lose) session->silentUntil = INFINITY;
    // Marks the coming answer as sent already: with `no` at 7, answer 8 is stored but skipped by
    // `flush`. A resume moves `out` back and delivers it.
    if (fault.kind == Fault::Wrong) session->out = session->no + 1, session->line.send("{\"MsgID\":");
    serve(*session, request);
    if (fault.kind == Fault::Twice) session->line.send(session->sent.back().second);
    if (fault.kind == Fault::Lose) session->line.drop();
}

void Gate::serve(Session& session, const Envelope& request) {
    if (request.MsgID == msgId<GL_Game_Login_Req>()) return login(session, request);
    if (request.MsgID == msgId<GL_Game_Kick_Req>()) return kick(session, request);
    if (request.MsgID == msgId<HB_HeartBeat_Req>())
        return answer(session, request, HB_HeartBeat_Ack{.GameEnv = environment()});
    // Login, kick and heartbeat above work without a role; everything below needs one.
    if (!session.role) return refuse(session, request, EErrorCode::NotLoginGame);
    if (request.MsgID != msgId<GL_Game_LoginOut_Req>()) return runRule(session, request);
    answer(session, request, GL_Game_LoginOut_Ack{});
    // Without a role, the close handler lets the session go instead of keeping it for a resume.
    session.role = nullptr;
}

void Gate::runRule(Session& session, const Envelope& request) {
    const RuleEntry* entry = findRule(request.MsgID);
    if (!entry) {
        warning("the server has no rule for message %d", request.MsgID);
        return refuse(session, request, EErrorCode::NoService);
    }
    Player& player = session.role->player;
    session.role->changed = true;
    try {
        std::string text = entry->rule(player, request.Msg);
        send(session, MSG_ID(entry->answer), request.Seq, text);
    } catch (const Refusal& refusal) {
        player.forgetChange();
        refuse(session, request, refusal.code);
    }
    // Notices follow the answer, and also a refusal. Taking the list out leaves it empty, so none
    // is sent again with the next request.
    for (auto& [name, text] : std::exchange(player.notices, {})) send(session, MSG_ID(name), 0, text);
}

void Gate::login(Session& session, const Envelope& request) {
    GL_Game_Login_Req wish;
    readJson(wish, request.Msg);
    if (!accounts_.isTicket(wish.Guid, wish.Ticket)) return refuse(session, request, EErrorCode::UserTicketError);
    auto& role = players_(wish.ServerId, wish.Guid);
    // The role may be on one line at a time, and this session counts too. A client that wants to
    // take over sends a kick first.
    for (auto& [line, other] : lines_)
        if (other->role == &role) return refuse(session, request, EErrorCode::AlreadyLoginGame);
    // A new login ends the lost session of the same role; otherwise its token could still bring
    // back a second session for it.
    std::erase_if(waiting_, [&](auto& other) { return other.second->role == &role; });
    session.role = &role;
    if (richRoles && !role.player.data.present()) makeRole(role.player, "Rich", true);
    GL_Game_Login_Ack ack{.GameEnv = environment(), .Session = session.token};
    ack.RoleState.State = role.player.data.present() ? ERoleState::Offline : ERoleState::Init;
    role.player.guest = accounts_.isGuest(wish.Guid);
    answer(session, request, ack);
}

void Gate::kick(Session& session, const Envelope& request) {
    GL_Game_Kick_Req wish;
    readJson(wish, request.Msg);
    if (!accounts_.isTicket(wish.Guid, wish.Ticket)) return refuse(session, request, EErrorCode::UserTicketError);
    auto& role = players_(wish.ServerId, wish.Guid);
    for (auto& [line, other] : lines_)
        if (other->role == &role) {
            send(*other, msgId<GL_Game_Kick_Ntf>(), 0, toJson(GL_Game_Kick_Ntf{}));
            // Cleared before closing, so that the close handler doesn't keep the kicked session
            // for a resume.
            other->role = nullptr;
            other->line.close();
        }
    answer(session, request, GL_Game_Kick_Ack{});
}

void Gate::resume(Session& fresh, const Envelope& request) {
    std::string token = request.Msg["Session"].text();
    // The client may know before the server that the old line is dead.
    for (auto& [line, session] : lines_)
        if (session->role && session->token == token) {
            waiting_[token] = session;
            // The session was copied to `waiting_` first. The loop must end here, as erasing
            // invalidates its place in the map.
            lines_.erase(line);
            break;
        }
    auto found = waiting_.extract(token);
    GL_Game_Resume_Ack ack{.Ret = found ? RET_OK : EErrorCode::Expired};
    // Sent directly, without a number, so it isn't stored and comes ahead of the answers that are
    // sent again.
    fresh.line.send(envelope(msgId<GL_Game_Resume_Ack>(), 0, 0, toJson(ack)));
    if (!found) return;
    Session& session = *found.mapped();
    session.line = std::move(fresh.line);
    lines_[session.line.id()] = found.mapped();
    session.silentUntil = 0;
    // The client says what it received last. If it has 7 and the session stored up to 9, the flush
    // sends 8 and 9.
    session.out = request.No;
    flush(session);
}
