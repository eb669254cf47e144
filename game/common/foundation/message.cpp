/*
 * Sends requests out and hands incoming messages to their handlers. ON_ACK and ON_NTF register a
 * handler for each message through setAnswerHandler; handleAnswer finds it by the message's id and
 * runs it, together with the request's record if the message is really its answer.
 */
#include "game/common/foundation/message.h"

#include "engine/base/log.h"
#include "game/common/foundation/is_answer.h"
#include "game/common/foundation/message_log.h"
#include "protocol/numbers.h"

void (*ApplyChange::apply)(const Changed&) = [](const Changed&) {};

// A static inside a function, because the ON_ACK objects of other files register during start-up,
// when the order of construction between files is not fixed.
static std::unordered_map<int, std::pair<std::string, AnswerHandler>>& handlers() {  // by the message's id
    static std::unordered_map<int, std::pair<std::string, AnswerHandler>> map;
    return map;
}

static std::unordered_set<int>& answers() {
    static std::unordered_set<int> set;
    return set;
}
bool isAnswer(int messageId) { return answers().contains(messageId); }

void sendRequest(Request request) {
    echoInfo("%s", request.name);
    if (g_onMessage) g_onMessage(toJson(withoutSecrets(fromJson<Json>(request.text))));
    // The prefix alone picks the road: US_ and AS_ go to the directory, the rest to the game.
    auto& road = request.name.starts_with("US_") || request.name.starts_with("AS_") ? g_directoryRoad : g_gameRoad;
    if (road) road(std::move(request));
    else warning("%s: sent without a connection", request.name);
}

void setAnswerHandler(const std::string& message, AnswerHandler handler) {
    if (message.ends_with("_Ack")) answers().insert(MSG_ID(message));
    // try_emplace keeps the first handler; a second one is dropped with this warning.
    if (!handlers().try_emplace(MSG_ID(message), message, std::move(handler)).second)
        warning("%s: a second handler for this message, or for one with the same number", message);
}

std::string messageName(int id) {
    auto found = handlers().find(id);
    return found == handlers().end() ? format("message %d", numberOf(id)) : found->second.first;
}

// Example: GS_Mail_GetList_Req is cut at its last underscore and becomes GS_Mail_GetList_Ack.
static int answerTo(const Request& request) { return MSG_ID(request.name.substr(0, request.name.rfind('_')) + "_Ack"); }

// A server that mixes up its answers must not make us read one request's record as another's.
bool isAnswerTo(const Request& request, int id) { return answerTo(request) == id; }

bool handleAnswer(int id, const Json& message, const Request* asked) {
    auto found = handlers().find(id);
    if (found == handlers().end()) {
        if (asked && isAnswerTo(*asked, id)) warning("%s has no ON_ACK for its answer", asked->name);
        else
            warning("no handler for message %d%s", numberOf(id),
                    asked ? format(": %s is answered with %d", asked->name, numberOf(answerTo(*asked))) : "");
        return false;
    }
    auto& [name, handler] = found->second;
    if (id == msgId<ErrorCode_Ack>())
        echoInfo("%s %d to %s", name, int(message["RetCode"].whole()), asked ? asked->name : "nothing");
    else echoInfo("%s", name);
    if (g_onMessage) g_onMessage(toJson(withoutSecrets(message)));
    // Must exist before the handler runs, as isChangedBy asks Taking::now() which message is
    // causing a change.
    Taking taking(id);
    // The handler casts this bare pointer to its own request type, so a record of another type
    // must not get through. With null, it uses a default request.
    handler(message, asked && isAnswerTo(*asked, id) ? asked->record.get() : nullptr);
    // Only after the handler for the error has run does the request's own Event_Failed go out.
    if (asked && id == msgId<ErrorCode_Ack>()) asked->fail(int(message["RetCode"].whole()));
    return true;
}
