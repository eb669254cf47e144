/*
 * Reads the requests of each line and answers them for a session that can outlast the line.
 * accept() ties a line to a new session; received() drops the messages that the client has got,
 * filters out repeated requests and passes the rest to login, resume or a rule. When a line
 * closes, a session with a role moves from lines_ to waiting_, where resume() can pick it up.
 * Answers are numbered and stored by send(), except the one to a resume. update() forgets old
 * sessions and saves the players.
 */
#include "server/gate.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "server/serve.h"

constexpr double SessionLife = 600;  // seconds without a line
constexpr double SaveInterval = 5;

static GameEnv environment() { return {.ServTime = std::int64_t(os_timenow()), .TimeZone = 0}; }

WebSocketEvents Gate::accept(WebSocket line) {
    int id = line.id();
    auto& session = lines_[id] = std::make_shared<Session>();
    session->token = std::to_string(id);
    session->line = std::move(line);
    // The handlers hold the line's number and look up the session each time, because resume() puts
    // another session behind the same number.
    return {.message = [this, id](std::string text, bool) { received(id, text); },
            .close = [this, id](NetError) {
                auto session = lines_.extract(id);
                // Nothing is found if resume() has already taken the session off this line.
                // Without a role there is nothing to come back to.
                if (!session || !session.mapped()->role) return;
                session.mapped()->lostAt = getGlobalTime();
                waiting_[session.mapped()->token] = session.mapped();
            }};
}

void Gate::update() {
    double now = getGlobalTime();
    std::erase_if(waiting_, [&](auto& session) { return now - session.second->lostAt > SessionLife; });
    // The absolute difference lets saving go on even if the clock has jumped back.
    if (std::abs(now - saveAt_) < SaveInterval) return;
    saveAt_ = now;
    players_.save();
}

void Gate::send(Session& session, int id, int seq, std::string_view record) {
    int no = ++session.no;
    session.sent.emplace_back(no, envelope(id, seq, no, record));
    session.line.send(session.sent.back().second);
}

void Gate::received(int line, const std::string& text) {
    auto found = lines_.find(line);
    if (found == lines_.end()) return;
    SessionPtr session = found->second;
    Envelope request;
    if (!readJson(request, text)) return session->line.close();
    // This comes before the trimming and the test for repeats, since the No of a resume counts the
    // messages of the old session, not of this fresh one.
    if (request.MsgID == msgId<GL_Game_Resume_Req>()) return resume(session, request);
    while (!session->sent.empty() && session->sent.front().first <= request.No) session->sent.pop_front();
    // With seq at 7, a repeated 7 stops here, so nothing is paid twice. If its answer was lost
    // with the line, resume() sends the stored one.
    if (request.Seq <= session->seq) return;  // it has been served
    session->seq = request.Seq;
    if (request.MsgID == msgId<GL_Game_Login_Req>()) return login(*session, request);
    if (request.MsgID == msgId<HB_HeartBeat_Req>())
        return answer(*session, request.Seq, HB_HeartBeat_Ack{.GameEnv = environment()});
    if (!session->role) return answer(*session, request.Seq, ErrorCode_Ack{.RetCode = EErrorCode::NotLoginGame});
    if (request.MsgID == msgId<GL_Game_LoginOut_Req>()) {
        answer(*session, request.Seq, GL_Game_LoginOut_Ack{});
        // A session without a role isn't kept when its line closes, so it can't be resumed after a
        // logout.
        session->role = nullptr;
        return players_.save();
    }
    serve(*session, request);
}

void Gate::serve(Session& session, const Envelope& request) {
    const RuleEntry* entry = findRule(request.MsgID);
    if (!entry) {
        warning("the server has no rule for message %d", request.MsgID);
        return answer(session, request.Seq, ErrorCode_Ack{.RetCode = EErrorCode::NoService});
    }
    Player& player = session.role->player;
    session.role->changed = true;
    try {
        std::string text = entry->rule(player, request.Msg);
        send(session, MSG_ID(entry->answer), request.Seq, text);
    } catch (const Refusal& refusal) {
        Changed nothing;
        player.fillChange(nothing);
        answer(session, request.Seq, ErrorCode_Ack{.RetCode = refusal.code});
    }
    // The list is emptied before it is sent, so no notice goes out twice. Seq is 0 because a
    // notice answers no request.
    for (auto& [name, text] : std::exchange(player.notices, {})) send(session, MSG_ID(name), 0, text);
}

void Gate::login(Session& session, const Envelope& request) {
    auto wish = fromJson<GL_Game_Login_Req>(toJson(request.Msg));
    auto& role = players_[std::to_string(wish.ServerId) + "_" + wish.Guid];
    // The old session must end before this one takes the role, or end() would kick this one too.
    end(&role);
    session.role = &role;
    if (richRoles && !role.player.data.present()) makeRole(role.player, "Rich", true);
    GL_Game_Login_Ack ack{.GameEnv = environment(), .Session = session.token};
    ack.RoleState.State = role.player.data.present() ? ERoleState::Offline : ERoleState::Init;
    answer(session, request.Seq, ack);
}

// Ends what is left of the role's last session.
void Gate::end(Players::Entry* role) {
    std::erase_if(waiting_, [&](auto& session) { return session.second->role == role; });
    for (auto& [line, session] : lines_)
        if (session->role == role) {
            answer(*session, 0, GL_Game_Kick_Ntf{});
            // The role is cleared before the line closes, so that the close handler doesn't put
            // the kicked session into waiting_.
            session->role = nullptr;
            session->line.close();
        }
}

void Gate::resume(SessionPtr fresh, const Envelope& request) {
    std::string token = request.Msg["Session"].text();
    // The server may learn later than the client that the old line is dead.
    for (auto& [line, session] : lines_)
        if (session->role && session->token == token) {
            // waiting_ takes its share first, because the erase drops the one in lines_. It also
            // invalidates the loop's iterator, hence the break.
            waiting_[token] = session;
            lines_.erase(line);
            break;
        }
    auto found = waiting_.extract(token);
    GL_Game_Resume_Ack ack{.Ret = found ? RET_OK : EErrorCode::Expired};
    // Sent directly with number 0, so it is neither stored nor counted, and goes out ahead of the
    // messages that are sent again.
    fresh->line.send(envelope(msgId<GL_Game_Resume_Ack>(), 0, 0, toJson(ack)));
    if (!found) return;
    Session& session = *found.mapped();
    session.line = std::move(fresh->line);
    lines_[session.line.id()] = found.mapped();
    // If the client reports No 5 and the messages 4 to 7 are stored, 6 and 7 go out again.
    for (auto& [no, text] : session.sent)
        if (no > request.No) session.line.send(text);
}
