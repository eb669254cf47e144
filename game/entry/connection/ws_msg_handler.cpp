#include "game/entry/connection/ws_msg_handler.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "game/common/foundation/is_answer.h"
#include "game/entry/login/game_login.h"
#include "game/entry/login/login_state.h"
#include "protocol/login.h"
#include "protocol/numbers.h"
#include "protocol/pay.h"

constexpr double HeartBeat = 10;  // seconds; if one is unanswered when the next is due, the connection is dead
constexpr int MostRefusals = 2;
constexpr double LongestAnswer = 2 * NET_TIMEOUT;  // on a live connection; anything slower never comes

std::unique_ptr<qnWsMsgHandler> createWsMsgHandler() {
    auto made = std::make_unique<qnWsMsgHandler>();
    g_gameRoad = [handler = made.get()](Request request) { handler->wsPackMsg(std::move(request)); };
    return made;
}

// ---- The connection

void qnWsMsgHandler::wsConnect() {
    wsClose();
    open();
    if (std::exchange(needLoginReq, false)) reqGameLogin();
}

void qnWsMsgHandler::wsClose() {
    wndCircle.hide();
    line_ = {};
    login_ = {};
    state_ = Away;
    tries_ = refusals_ = 0;
    retryAt_ = 0;
}

void qnWsMsgHandler::open() {
    state_ = Opening;
    retryAt_ = 0;
    line_ = WebSocket(wsUrl, {.open = [this] { opened(); },
                              .message = [this](std::string text, bool) { received(text); },
                              .close = [this](NetError why) { lost(why); }});
}

void qnWsMsgHandler::opened() {
    if (!login_.accepted) return begin();
    state_ = Resuming;
    heartAt_ = getGlobalTime() + HeartBeat;
    heartWaits_ = true;  // for the answer to the resume request
    GL_Game_Resume_Req resume{.Session = login_.session};
    line_.send(envelope(numberOf(msgId<GL_Game_Resume_Req>()), 0, login_.got, toJson(resume)));
}

void qnWsMsgHandler::resumed(const Envelope& message) {
    if (fromJson<GL_Game_Resume_Ack>(toJson(message.Msg)).Ret != RET_OK) return endSession();
    begin();
    beat();  // the known server time is out of date
}

void qnWsMsgHandler::begin() {
    state_ = Open;
    heartAt_ = getGlobalTime() + HeartBeat;
    heartWaits_ = false;
    for (Asked& asked : login_.book) transmit(asked);  // the server skips those that it already has
}

void qnWsMsgHandler::lost(NetError why) {
    line_.drop();
    line_ = {};
    if (state_ == Open) lostAt_ = getGlobalTime();
    // One side hung up because of what the other sent. Repeating it won't make it better.
    bool refused = state_ == Open && (why == NetError::None || why == NetError::BadAnswer || why == NetError::TooLarge);
    state_ = Opening;
    if (login_.accepted && (login_.session.empty() || (refused && ++refusals_ == MostRefusals))) return endSession();
    if (!login_.accepted) login_.got = 0;  // each connection counts for itself
    std::erase_if(login_.book, [](auto& asked) { return asked.request.id == msgId<HB_HeartBeat_Req>(); });
    retryAt_ = getGlobalTime() + std::min(0.5 * (1 << std::min(tries_++, 4)), 5.);
}

void qnWsMsgHandler::endSession() {
    wsClose();
    backToLogin(getStringTable(10663));  // "Connection lost. Please try again."
}

void qnWsMsgHandler::loggedIn(std::string session) {
    login_.accepted = true;
    login_.session = std::move(session);
}

// Both sides have now read everything sent before the heartbeat.
void qnWsMsgHandler::heartReqEnd() {
    heartWaits_ = false;
    tries_ = refusals_ = 0;
}

void qnWsMsgHandler::beat() {
    heartAt_ = getGlobalTime() + HeartBeat;
    if (std::exchange(heartWaits_, true)) return lost(NetError::TimeOut);
    send(HB_HeartBeat_Req{}, Quiet{});
}

// ---- The book of requests

void qnWsMsgHandler::wsPackMsg(Request request) {
    if (state_ == Away) return warning("%s: sent without a connection", request.name);
    double now = getGlobalTime();
    auto stuck = std::ranges::find_if(login_.book, [&](const Asked& asked) {
        bool waits = state_ != Open || (asked.late && now - asked.sentAt < LongestAnswer);
        return waits && asked.request.id == request.id && asked.request.text == request.text;
    });
    bool quiet = request.quiet;
    if (stuck == login_.book.end()) {
        login_.book.push_back({++login_.seq, std::move(request), now + NET_TIMEOUT});
        if (state_ == Open) transmit(login_.book.back());
    } else if (!quiet || !stuck->awaited()) {  // the answer goes to the latest request, but a tap takes priority
        *stuck = {stuck->seq, std::move(request), now + NET_TIMEOUT, stuck->sentAt};
        if (state_ == Open)
            line_.send(envelope(numberOf(stuck->request.id), stuck->seq, login_.got, stuck->request.text));
    }
    if (!quiet) wndCircle.show();
}

void qnWsMsgHandler::transmit(Asked& asked) {
    asked.sentAt = getGlobalTime();
    line_.send(envelope(numberOf(asked.request.id), asked.seq, login_.got, asked.request.text));
}

void qnWsMsgHandler::received(const std::string& text) {
    Envelope message;
    if (!readJson(message, text)) {
        warning("the game server sent something unreadable");
        return lost(NetError::BadAnswer);
    }
    message.MsgID = idOf(message.MsgID);
    if (message.MsgID == msgId<GL_Game_Resume_Ack>()) return resumed(message);
    if (message.No) {
        if (message.No <= login_.got) return;  // a repeat
        login_.got = message.No;
    }
    auto asked = takeAnswered(message);
    if (message.Seq && !asked) return;  // answers a heartbeat of the last connection
    if (!awaited()) wndCircle.hide();
    // The store never opens late: the player may have tapped "Buy" again.
    const bool hasLeft = asked && asked->late &&
                         (asked->place != Windows::top() || asked->request.id == msgId<PS_Pay_CreateOrder_Req>());
    Taking taking(
        {.unasked = !asked || asked->request.unasked, .opensNothing = asked && isGivenUp(asked->request, hasLeft)});
    if (!handleAnswer(message.MsgID, message.Msg, asked ? &asked->request : nullptr))
        warning("no handler for the answer to %s (message %d)", asked ? asked->request.name : "nothing", message.MsgID);
}

static bool isAnswerTo(const Request& request, int id) {  // or its refusal
    return id == msgId<ErrorCode_Ack>() || id == MSG_ID(request.name.substr(0, request.name.rfind('_')) + "_Ack");
}

// A server that doesn't repeat request numbers answers in order, but may never answer requests that timed out.
std::optional<qnWsMsgHandler::Asked> qnWsMsgHandler::takeAnswered(const Envelope& message) {
    auto answers = [&](const Asked& asked) {
        return message.Seq ? asked.seq == message.Seq : isAnswerTo(asked.request, message.MsgID);
    };
    auto found = std::ranges::find_if(login_.book, [&](auto& asked) { return !asked.late && answers(asked); });
    if (found == login_.book.end()) found = std::ranges::find_if(login_.book, answers);
    if (found == login_.book.end() && !message.Seq && isAnswer(message.MsgID))
        found = std::ranges::find_if(login_.book, &Asked::awaited);  // some answers are named differently
    if (found == login_.book.end()) return {};
    Asked answered = std::move(*found);
    login_.book.erase(found);
    return answered;
}

void qnWsMsgHandler::giveUpLate() {
    std::vector<Request> late;
    for (Asked& asked : login_.book)
        if (getGlobalTime() > asked.due && !std::exchange(asked.late, true)) late.push_back(asked.request);
    if (!late.empty() && !awaited()) wndCircle.giveUp();
    for (const Request& request : late) request.fail(NoAnswer);
    for (Asked& asked : login_.book)
        if (asked.late && !asked.place) asked.place = Windows::top();
}

bool qnWsMsgHandler::waiting() const {
    bool asks = std::ranges::any_of(login_.book, [](auto& asked) { return !asked.late; });
    return state_ != Away && !retryAt_ && (state_ != Open || asks);
}

void qnWsMsgHandler::update() {
    giveUpLate();
    if (state_ != Away && !login_.accepted && !awaited()) wsClose();  // the login was refused or timed out
    wndCircle.update();
    double now = getGlobalTime();
    offline_.show(login_.accepted && state_ != Open && now - lostAt_ > 1 && !wndCircle.isShow());
    if (retryAt_ && now >= retryAt_) open();
    if (state_ >= Resuming && now >= heartAt_) beat();
}
