// The rules of the local game server. A feature only adds its rule, in a file of its own area:
//
//     SERVE(GS_Treasure_LevelUpgrade) {
//         auto& hall = need(find(player[g_GameData::TreasureInfo].List, req.Id));
//         player.pay(costOf(hall, hall.Level + 1));
//         ++hall.Level;
//     }
//
// `player`, `req` and `ack` are given. A rule is one transaction: a refusal undoes all that it did, to any player. What
// it did to the player's holdings through `player` is added to the answer's change and awards; if the answer has no
// such fields, a push follows it. A request's `Count` has passed needCount before the rule sees it.
#pragma once
#include <source_location>

#include "protocol/error_code.h"
#include "server/common/player.h"

struct Refusal {
    int code;
};
using CodePlace = std::source_location;                                   // in the code, for the log
[[noreturn]] void refuse(int code, CodePlace at = CodePlace::current());  // an EErrorCode
template <class T>
T& need(T* found, int code = EErrorCode::ParamError, CodePlace at = CodePlace::current()) {
    if (!found) refuse(code, at);
    return *found;
}
inline void need(bool holds, int code = EErrorCode::ParamError, CodePlace at = CodePlace::current()) {
    if (!holds) refuse(code, at);
}
void needCount(std::int64_t count);  // for counts that a client sends: from 1 to a million
// With a full bag, a request that brings more pieces of its kind is refused.
bool hasRoomFor(const Player& player, const AwardList& awards);

void workOut(Player& player);  // hero_values.h

// The end of a rule: the message that the client gets.
template <class Ack>
Message answer(Player& player, Ack ack) {
    workOut(player);
    if constexpr (std::is_base_of_v<Changed, Ack>) player.fillChange(ack);
    return Message::of(ack);
}

struct ServerRule {
    const RecordType& (*request)();
    std::function<Message(Player&, const Json& request)> run;
};
const std::map<int, ServerRule>& allRules();  // by request id
bool addRule(ServerRule rule);

// Runs the request's rule as a transaction. Returns its answer, or an ErrorCode_Ack.
Message serveRequest(Player& player, int requestId, const Json& request);

template <class Req>
Req readRequest(const Json& message) {
    Req req{};
    readJson(req, message);
    if constexpr (requires { needCount(req.Count); }) needCount(req.Count);
    return req;
}

template <class Req, class Ack>
bool serve(void (*rule)(Player&, const Req&, Ack&)) {
    return addRule({recordType<Req>, [rule](Player& player, const Json& message) {
                        Ack ack{};
                        rule(player, readRequest<Req>(message), ack);
                        return answer(player, std::move(ack));
                    }});
}
template <class Req>
bool serve(Message (*rule)(Player&, const Req&)) {
    return addRule({recordType<Req>,
                    [rule](Player& player, const Json& message) { return rule(player, readRequest<Req>(message)); }});
}

#define SERVE(Name)                                                                                   \
    static void serve_##Name(Player& player, const Name##_Req& req, Name##_Ack& ack);                 \
    [[maybe_unused]] static const bool served_##Name = serve(serve_##Name);                           \
    static void serve_##Name([[maybe_unused]] Player& player, [[maybe_unused]] const Name##_Req& req, \
                             [[maybe_unused]] Name##_Ack& ack)

// A rule that chooses the message to answer with: { ... return answer(player, GS_Monopoly_Go_Ack{...}); }
#define SERVE_CHOOSING(Name)                                                \
    static Message serve_##Name(Player& player, const Name##_Req& req);     \
    [[maybe_unused]] static const bool served_##Name = serve(serve_##Name); \
    static Message serve_##Name(Player& player, [[maybe_unused]] const Name##_Req& req)
