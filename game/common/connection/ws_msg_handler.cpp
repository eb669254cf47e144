/*
 * Sends the game's requests over one WebSocket and matches answers to them by sequence number. A
 * request stays in asked_ until its answer comes, so that a resumed session can send it again.
 * When the line breaks, lost() sets the time of the next try, update() opens the new line, and
 * opened() either resumes the session or starts with the login. Timeouts, heartbeats and new tries
 * all depend on update() being called regularly.
 */
#include "game/common/connection/ws_msg_handler.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "game/common/window/bubble.h"
#include "game/entry/login/game_login.h"
#include "game/entry/login/login_state.h"
#include "protocol/login.h"
#include "protocol/numbers.h"

constexpr double HeartBeat = 10;  // seconds; one that is unanswered when the next is due means that the line is dead
constexpr int LoginTries = 3;     // a session that exists is taken up again however long that takes

std::unique_ptr<qnWsMsgHandler> createWsMsgHandler() {
    auto made = std::make_unique<qnWsMsgHandler>();
    // The function keeps a bare pointer, so the handler has to outlive all use of g_gameRoad.
    g_gameRoad = [handler = made.get()](Request request) { handler->wsPackMsg(std::move(request)); };
    return made;
}

void qnWsMsgHandler::wsConnect() {
    // Clears the old session first, or opened() would try to resume it. It also resets wanted_,
    // which is why that is set afterwards.
    wsClose();
    wanted_ = true;
    open();
}

// Waiting requests are forgotten without a call to their fail. With wanted_ off, a line that
// closes later starts no new try.
void qnWsMsgHandler::wsClose() {
    wndCircle.hide();
    line_ = {};
    asked_.clear();
    session_.clear();
    seq_ = got_ = tries_ = 0;
    wanted_ = ready_ = heartWaits_ = false;
    retryAt_ = 0;
}

void qnWsMsgHandler::open() {
    retryAt_ = 0;
    line_ = WebSocket(wsUrl, {.open = [this] { opened(); },
                              .message = [this](std::string text, bool) { received(text); },
                              .close = [this](NetError) { lost(); }});
}

void qnWsMsgHandler::opened() {
    heartAt_ = getGlobalTime() + HeartBeat;
    heartWaits_ = false;
    // ready_ stays false until resumed() has the server's consent, so new requests only queue up
    // meanwhile. got_ tells the server which of its messages have arrived.
    if (!session_.empty()) {
        GL_Game_Resume_Req resume{.Session = session_};
        return line_.send(envelope(numberOf(msgId<GL_Game_Resume_Req>()), 0, got_, toJson(resume)));
    }
    ready_ = true;
    if (std::exchange(needLoginReq, false)) reqGameLogin();
}

void qnWsMsgHandler::lost() {
    line_ = {};
    // Only the loss of a working line sets the time. Failed tries leave it alone, so the offline
    // sign counts from the start of the break.
    if (std::exchange(ready_, false)) lostAt_ = getGlobalTime();
    if (!wanted_) return;
    // Without a session there is nothing to resume, so the queue is dropped and the login starts
    // afresh. The third failure in a row gives up.
    if (session_.empty()) {
        asked_.clear();
        needLoginReq = true;
        if (tries_ + 1 >= LoginTries) {
            wsClose();
            return g_Bubble.bubbleInfo(10664);  // "The request failed. Please try again."
        }
    }
    // The pauses are 0.5, 1, 2 and 4 seconds, then 5 each time; the inner limit keeps the shift
    // small.
    retryAt_ = getGlobalTime() + std::min(0.5 * (1 << std::min(tries_++, 4)), 5.);
}

void qnWsMsgHandler::wsPackMsg(Request request) {
    if (!wanted_) return warning("%s: sent without a connection", request.name);
    if (!request.quiet) wndCircle.show();
    // Without a line, a second tap on the same button means the request that waits already.
    auto same = [&](const Asked& asked) {
        return asked.request.id == request.id && asked.request.text == request.text;
    };
    if (!ready_ && std::ranges::any_of(asked_, same)) return;
    asked_.push_back({++seq_, std::move(request), getGlobalTime() + NET_TIMEOUT});
    if (ready_) transmit(asked_.back());
}

void qnWsMsgHandler::transmit(const Asked& asked) {
    line_.send(envelope(numberOf(asked.request.id), asked.seq, got_, asked.request.text));
}

void qnWsMsgHandler::received(const std::string& text) {
    Envelope message;
    if (!readJson(message, text)) {  // the server repeats it on the next line
        warning("the game server sent something unreadable");
        return line_.drop();
    }
    message.MsgID = idOf(message.MsgID);
    if (message.MsgID == msgId<GL_Game_Resume_Ack>()) return resumed(message);
    if (message.No) {
        if (message.No <= got_) return;  // repeated
        got_ = message.No;
        // Reset by a numbered message and not by the mere opening of a line, so the pauses keep
        // growing while lines open and break again at once.
        tries_ = 0;
    }
    Asked asked{};
    auto found = std::ranges::find(asked_, message.Seq, &Asked::seq);
    if (message.Seq && found != asked_.end()) {
        // Taken out of the queue before the handler runs, since the handler may send requests and
        // thereby change asked_.
        asked = std::move(*found);
        asked_.erase(found);
        if (!asked.request.quiet && !awaited()) wndCircle.hide();
    }
    if (message.MsgID == msgId<GL_Game_Login_Ack>()) session_ = message.Msg["Session"].text();
    if (!handleAnswer(message.MsgID, message.Msg, &asked.request))
        warning("no handler for the answer to %s (message %d)", asked.request.name, message.MsgID);
}

void qnWsMsgHandler::resumed(const Envelope& message) {
    if (fromJson<GL_Game_Resume_Ack>(toJson(message.Msg)).Ret != RET_OK) {
        wsClose();
        return backToLogin(getStringTable(10663));  // "Connection lost. Please try again."
    }
    ready_ = true;
    if (awaited()) wndCircle.show();
    for (Asked& asked : asked_) {
        // The time spent offline doesn't count against a request. `late` stays set, so fail isn't
        // called a second time.
        asked.due = getGlobalTime() + NET_TIMEOUT;
        transmit(asked);  // the server passes over those that it has got
    }
}

// False during the pause before a new try, and also when all that is left in the queue is late.
bool qnWsMsgHandler::waiting() const {
    return wanted_ && !retryAt_ && (!ready_ || !std::ranges::all_of(asked_, &Asked::late));
}

bool qnWsMsgHandler::awaited() const {
    return std::ranges::any_of(asked_, [](auto& asked) { return !asked.request.quiet && !asked.late; });
}

void qnWsMsgHandler::giveUpLate() {
    // Collected first and told afterwards, because a fail callback may send a new request and
    // change asked_ during the loop.
    std::vector<Request> late;
    for (Asked& asked : asked_)
        if (getGlobalTime() > asked.due && !std::exchange(asked.late, true)) late.push_back(asked.request);
    if (!late.empty() && !awaited()) wndCircle.giveUp();
    for (const Request& request : late) request.fail(NoAnswer);
}

void qnWsMsgHandler::update() {
    giveUpLate();
    wndCircle.update();
    double now = getGlobalTime();
    // Breaks of up to a second go unmentioned, and the circle takes precedence over the sign.
    offline_.show(!ready_ && !session_.empty() && now - lostAt_ > 1 && !wndCircle.isShow());
    if (retryAt_ && now >= retryAt_) open();
    if (!ready_ || now < heartAt_) return;
    heartAt_ = now + HeartBeat;
    // heartReqEnd clears the flag when a beat is answered; if it is still set at the next beat,
    // the line is dropped.
    if (std::exchange(heartWaits_, true)) return line_.drop();
    send(HB_HeartBeat_Req{}, Quiet{});
}
