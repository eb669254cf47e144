#include "game/entry/connection/ws_msg_handler.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "game/common/foundation/is_answer.h"
#include "game/common/foundation/message_log.h"
#include "game/entry/login/game_login.h"
#include "game/entry/login/login_state.h"
#include "protocol/login.h"
#include "protocol/numbers.h"
#include "protocol/pay.h"
#include "protocol/sync.h"

// Seconds. If one is unanswered when the next is due, the connection is dead, unless a long message goes on arriving.
constexpr double HeartBeat = 10;
constexpr int MostRefusals = 2;

static bool isLogin(const Request& request) {
    return request.id == msgId<GL_Game_Login_Req>() || request.id == msgId<GL_Game_Kick_Req>();
}

std::unique_ptr<qnWsMsgHandler> createWsMsgHandler() {
    auto made = std::make_unique<qnWsMsgHandler>();
    g_gameRoad = [handler = made.get()](Request request) { handler->wsPackMsg(std::move(request)); };
    return made;
}

// ---- The connection

void qnWsMsgHandler::wsConnect() {
    wsClose();
    echoInfo("gate: %s", wsUrl);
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
    sessionOver_ = false;
    if (!login_.accepted) return begin();
    state_ = Resuming;
    heartAt_ = getGlobalTime() + HeartBeat;
    heartWaits_ = true;  // for the answer to the next request
    if (login_.session.empty()) return reqGameLogin();
    GL_Game_Resume_Req resume{.Session = login_.session};
    line_.send(envelope(numberOf(msgId<GL_Game_Resume_Req>()), 0, login_.got, toJson(resume)));
}

void qnWsMsgHandler::resumed(const Envelope& message) {
    GL_Game_Resume_Ack ack;
    readJson(ack, message.Msg);
    // Over, as after a longer break, or refused as unknown: the player logs in again and goes on.
    const bool isRefused = message.MsgID == msgId<ErrorCode_Ack>();
    if (isRefused || ack.Ret != RET_OK) {
        sessionOver_ = !isRefused;  // who refuses keeps no sessions, and may still hold the lost line
        login_.session.clear();
        login_.got = 0;
        return reqGameLogin();
    }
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
    if (login_.accepted && refused && ++refusals_ == MostRefusals) return endSession();
    if (login_.session.empty()) login_.got = 0;  // each connection counts for itself
    std::erase_if(login_.book, [&](auto& asked) {
        return asked.request.id == msgId<HB_HeartBeat_Req>() || (login_.accepted && isLogin(asked.request));
    });
    // Not all at the same moment: a server that has just restarted has lost every player at once.
    const double longest = std::min(0.5 * (1 << std::min(tries_++, 4)), 5.);
    retryAt_ = getGlobalTime() + longest * random(50, 100) / 100;
}

void qnWsMsgHandler::endSession() {
    wsClose();
    backToLogin(getStringTable(10663));  // "Connection lost. Please try again."
}

void qnWsMsgHandler::loggedIn(std::string session) {
    login_.session = std::move(session);
    if (std::exchange(login_.accepted, true)) goOnWithoutSession();
}

void qnWsMsgHandler::goOnWithoutSession() {
    auto isLostTap = [](const Asked& asked) { return asked.sentAt && !asked.request.quiet; };
    const bool tellsGains = g_GameData::present() && std::ranges::any_of(login_.book, isLostTap);
    if (tellsGains) wndCircle.hide();  // only the data tells whether to try again
    for (Asked& asked : login_.book)
        if (asked.sentAt) asked.due = 0;
    giveUpLate();
    // Who was told to try again may have thought better of it since.
    std::erase_if(login_.book, [](auto& asked) { return asked.sentAt > 0 || (asked.late && !asked.request.quiet); });
    for (Asked& asked : login_.book) asked.seq = ++login_.seq;  // the server takes only higher numbers than the login's
    begin();
    if (tellsGains) send(GS_Game_Data_Req{.tellsGains = true, .newLogin = true});
    else if (g_GameData::present()) send(GS_Game_Data_Req{.newLogin = true}, Quiet{});
}

// Both sides have now read everything sent before the heartbeat.
void qnWsMsgHandler::heartReqEnd() {
    heartWaits_ = false;
    tries_ = refusals_ = 0;
}

void qnWsMsgHandler::beat() {
    heartAt_ = getGlobalTime() + HeartBeat;
    const std::size_t before = std::exchange(arriving_, line_.arriving());
    const bool goesOn = arriving_ && arriving_ != before;
    if (std::exchange(heartWaits_, true) && !goesOn) {
        echoInfo("the gate is silent: no heartbeat was answered");
        return lost(NetError::TimeOut);
    }
    send(HB_HeartBeat_Req{}, Quiet{});
}

// ---- The book of requests

static bool isSame(const Request& one, const Request& other) { return one.id == other.id && one.text == other.text; }
static bool isOtherAmount(const Request& tapped, const Request& other) {
    auto rest = [](const Request& request) {  // a deposit's amount is called Diamond
        return toJson(fromJson<Json>(request.text).set("Count", 0).set("Diamond", 0));
    };
    return tapped.id == other.id && !tapped.quiet && rest(tapped) == rest(other);
}

// The server answers in order. On a live connection, what it has passed over is lost.
bool qnWsMsgHandler::mayAnswer(const Asked& asked) const { return state_ != Open || asked.seq > login_.answered; }
bool qnWsMsgHandler::mayAnswer(int requestId) const {
    return std::ranges::any_of(login_.book,
                               [&](auto& asked) { return asked.request.id == requestId && mayAnswer(asked); });
}

bool qnWsMsgHandler::leadsBack(const Request& request) const { return state_ == Resuming && isLogin(request); }

void qnWsMsgHandler::wsPackMsg(Request request) {
    if (state_ == Away) return warning("%s: sent without a connection", request.name);
    const bool goesNow = state_ == Open || leadsBack(request);
    const bool quiet = request.quiet |= leadsBack(request);
    const double now = getGlobalTime(), due = now + NET_TIMEOUT;
    // A gate may answer heartbeats while the game server is busy. A second tap waits, so that nothing is paid twice.
    const bool isTap = !quiet && !awaited();
    auto find = [&](auto isLike) {
        return std::ranges::find_if(login_.book, [&](const Asked& asked) {
            const bool mayCome = mayAnswer(asked) || (isTap && now < asked.sentAt + 2 * NET_TIMEOUT);
            return isLike(asked.request, request) && mayCome && (asked.late || state_ != Open);
        });
    };
    auto stuck = find(isSame);
    // Who was told to try again may choose another amount. That takes over the first one's number, which the server
    // serves only once, so nobody pays for both.
    if (stuck == login_.book.end() && isTap) stuck = find(isOtherAmount);
    if (stuck == login_.book.end()) {
        login_.book.push_back({++login_.seq, std::move(request), due});
        if (goesNow) transmit(login_.book.back());
    } else if (!quiet || !stuck->awaited()) {  // the answer goes to the latest request, but a tap takes priority
        *stuck = {stuck->seq, std::move(request), due, stuck->sentAt};
    }
    if (!quiet) wndCircle.show();
}

void qnWsMsgHandler::transmit(Asked& asked) {
    asked.sentAt = getGlobalTime();
    line_.send(envelope(numberOf(asked.request.id), asked.seq, login_.got, asked.request.text));
}

// A battle may ask whether to leave it. Until then the player is still there.
static bool isAt(const qnBaseWnd* place) {
    return place == Windows::top() || (place && place == Windows::shown("qnCombatWnd"));
}

void qnWsMsgHandler::received(const std::string& text) {
    Envelope message;
    if (!readJson(message, text)) {
        warning("the game server sent something unreadable");
        return lost(NetError::BadAnswer);
    }
    message.MsgID = idOf(message.MsgID);
    const bool isRefused = state_ == Resuming && !login_.session.empty() && message.MsgID == msgId<ErrorCode_Ack>();
    if (isRefused || message.MsgID == msgId<GL_Game_Resume_Ack>()) return resumed(message);
    if (message.No) {
        if (message.No <= login_.got)  // a repeat
            return echoInfo("%s is dropped: its No is %d, after %d", messageName(message.MsgID), message.No,
                            login_.got);
        login_.got = message.No;
    }
    auto asked = takeAnswered(message);
    if (message.Seq && !asked)  // answers a heartbeat of the last connection
        return echoInfo("%s is dropped: no request %d is waiting", messageName(message.MsgID), message.Seq);
    if (!awaited()) wndCircle.hide();
    // The store never opens late: the player may have tapped "Buy" again.
    const bool hasLeft =
        asked && asked->late && (!isAt(asked->place) || asked->request.id == msgId<PS_Pay_CreateOrder_Req>());
    Taking taking(
        {.unasked = !asked || asked->request.unasked, .opensNothing = asked && isGivenUp(asked->request, hasLeft)});
    handleAnswer(message.MsgID, message.Msg, asked ? &asked->request : nullptr);
}

// A server that doesn't repeat request numbers answers in order, but may never answer requests that timed out.
std::optional<qnWsMsgHandler::Asked> qnWsMsgHandler::takeAnswered(const Envelope& message) {
    auto answers = [&](const Asked& asked) {
        if (message.Seq) return asked.seq == message.Seq;
        if (state_ == Resuming && !isLogin(asked.request)) return false;  // the others wait for the login
        return message.MsgID == msgId<ErrorCode_Ack>() || isAnswerTo(asked.request, message.MsgID);
    };
    auto found = std::ranges::find_if(login_.book, [&](auto& asked) { return !asked.late && answers(asked); });
    if (found == login_.book.end()) found = std::ranges::find_if(login_.book, answers);
    if (found == login_.book.end() && !message.Seq && isAnswer(message.MsgID))
        found = std::ranges::find_if(login_.book, &Asked::awaited);  // some answers are named differently
    if (found == login_.book.end()) return {};
    Asked answered = std::move(*found);
    login_.book.erase(found);
    login_.answered = std::max(login_.answered, answered.seq);
    std::erase_if(login_.book, [&](auto& asked) {  // such as a battle's result, which is sent until it is answered
        return isSame(asked.request, answered.request) && (!message.Seq || asked.seq < answered.seq);
    });
    return answered;
}

void qnWsMsgHandler::giveUpLate() {
    std::vector<Request> late;
    for (Asked& asked : login_.book)
        if (getGlobalTime() > asked.due && !std::exchange(asked.late, true)) late.push_back(asked.request);
    if (!late.empty() && !awaited()) wndCircle.giveUp();
    for (const Request& request : late) {
        echoInfo("%s: no answer", request.name);
        request.fail(NoAnswer);
    }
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
    if (state_ == Resuming && login_.session.empty() && std::ranges::none_of(login_.book, isLogin, &Asked::request))
        endSession();
    wndCircle.update();
    double now = getGlobalTime();
    offline_.show(login_.accepted && state_ != Open && now - lostAt_ > 1 && !wndCircle.isShow());
    if (retryAt_ && now >= retryAt_) open();
    if (state_ >= Resuming && now >= heartAt_) beat();
}
