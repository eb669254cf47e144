/*
 * Sends requests to the directory as signed queries and forms to other addresses as signed posts.
 * packMsg builds the address once and get sends it; a call that finds no network goes to again_,
 * from which update sends it once more. An answer reaches the game's handlers only after
 * handlerMsg has checked its sign. Posts share open_ and the waiting cover, but aren't repeated.
 */
#include "game/entry/connection/http_msg_handler.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/settings.h"
#include "engine/net/http.h"
#include "game/common/foundation/message_log.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/window/bubble.h"
#include "protocol/numbers.h"
#include "protocol/packet.h"

constexpr int Tries = 3;  // one second apart, while there is no network

std::string appSecret() { return qnGameCore::getConfigValue("app_secret"); }

std::unique_ptr<qnHttpMsgHandler> createHttpMsgHandler() {
    auto made = std::make_unique<qnHttpMsgHandler>();
    g_directoryRoad = [handler = made.get()](Request request) { handler->packMsg(std::move(request)); };
    return made;
}

qnHttpMsgHandler::~qnHttpMsgHandler() {
    // The callbacks hold this, so requests still open are cancelled before the handler goes.
    for (int call : open_) httpCancel(call);
}

void qnHttpMsgHandler::packMsg(Request request) {
    if (g_apiServer_url.empty()) return warning("invalid http url");
    // The counter is raised before use: it starts at 1, so the first packet carries 2. Repeated
    // tries reuse the address, and with it the same seq, tm and sign.
    SignedPacket packet{.cmd = std::to_string(commandOf(request.id)),
                        .seq = std::to_string(++sequenceId),
                        .ver = std::to_string(PROTO_VERSION),
                        .tm = std::to_string(std::int64_t(getGlobalTime())),
                        .data = format("{\"MsgID\":%d,\"Msg\":%s}", numberOf(request.id), request.text)};
    packet.sign = packetSign(packet, appSecret());
    if (!request.quiet) wndCircle.show();
    get({.request = std::move(request),
         .address = g_apiServer_url + toQuery(packet),
         .due = getGlobalTime() + NET_TIMEOUT});
}

void qnHttpMsgHandler::get(Call call) {
    // The callback is built before httpGet returns the number, so both share it through this
    // pointer.
    auto id = std::make_shared<int>();
    // A copy, because the callback takes call over by move in the same expression.
    std::string address = call.address;
    *id = httpGet(address, [this, id, call = std::move(call)](HttpResult result) mutable {
        open_.erase(*id);
        // Tries counts failures: the first two make it 1 and 2 and queue the call, the third makes
        // it 3 and is reported. A queued call returns before hide, so the cover stays up between
        // tries.
        if (result.error == NetError::Unreachable && ++call.tries < Tries) {
            call.at = getGlobalTime() + 1;
            return again_.push_back(std::move(call));
        }
        if (!call.request.quiet) wndCircle.hide();
        // Lives until the callback ends, so it applies to the handler that runs inside handlerMsg.
        // The due time dates from packMsg; repeated tries don't extend it.
        Taking taking({.opensNothing = isGivenUp(call.request, getGlobalTime() > call.due)});
        if (result.ok() && handlerMsg(call.request, result.body)) return;
        if (!call.request.quiet) g_Bubble.bubbleInfo(10664);  // "The request failed. Please try again."
        call.request.fail(NoAnswer);
    });
    open_.insert(*id);
}

void qnHttpMsgHandler::update() {
    wndCircle.update();
    // The list is emptied first, because the loop puts calls that aren't due yet back into it.
    for (Call& call : std::exchange(again_, {})) {
        if (getGlobalTime() < call.at) again_.push_back(std::move(call));
        else get(std::move(call));
    }
}

// Checks the sign before using anything from the answer, even its time. On false, get fails the
// request with NoAnswer.
bool qnHttpMsgHandler::handlerMsg(const Request& request, const std::string& text) {
    SignedPacket packet;
    if (!readJson(packet, text)) {
        echoInfo("%s: faild return value", request.name);
        return false;
    }
    if (packet.sign != packetSign(packet, appSecret())) {
        echoInfo("%s: the answer's sign is wrong. Is the setting app_secret the server's secret?", request.name);
        return false;
    }
    if (g_Self::exists() && !packet.tm.empty())
        g_Self::kTimeHandler->hearServerTime(std::int64_t(tonumber(packet.tm)), -INFINITY);
    auto data = fromJson<Json>(packet.data);
    const int number = int(data["MsgID"].whole());
    if (!number) {
        echoInfo("%s: the answer's data has no MsgID", request.name);
        return true;
    }
    echoInfo("%s: %s", request.name, toJson(withoutSecrets(data["Msg"])));
    handleAnswer(idOf(number), data["Msg"], &request);
    return true;
}

void qnHttpMsgHandler::sendPostMsg(const std::string& address, const std::map<std::string, std::string>& fields,
                                   std::function<void(const Json& reply)> done) {
    auto id = std::make_shared<int>();
    bool awaited = bool(done);
    if (awaited) wndCircle.show();
    *id = httpPost(address, getPostData(fields, appSecret()), [this, id, done = std::move(done)](HttpResult result) {
        open_.erase(*id);
        if (!done) return;
        wndCircle.hide();
        auto reply = result.ok() ? fromJson<Json>(result.body) : Json();
        // A failed request leaves an empty reply, so it ends here like one without a status, and
        // done isn't called.
        if (reply["status"].isNull()) return g_Bubble.bubbleInfo(10664);  // "The request failed. Please try again."
        echoInfo("%s", toJson(withoutSecrets(reply)));
        done(reply);
    });
    open_.insert(*id);
}
