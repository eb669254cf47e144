// The rules of the local game server. A feature adds its rule, in a file of its area, and nothing else:
//
//     SERVE(GS_Treasure_LevelUpgrade) {
//         auto& hall = need(find(player[g_GameData::TreasureInfo].List, req.Id));
//         player.pay(costOf(hall, hall.Level + 1));
//         ++hall.Level;
//     }
//
// `player`, `req` and `ack` are there. Check first and change then: a refusal takes nothing back. What the rule did to
// the player's holdings through `player` goes into the answer's change and awards by itself.
#pragma once
#include "protocol/error_code.h"
#include "server/common/player.h"

struct Refusal {
    int code;
};
[[noreturn]] void refuse(int code);  // an EErrorCode
template <class T>
T& need(T* found, int code = EErrorCode::ParamError) {
    if (!found) refuse(code);
    return *found;
}
inline void need(bool holds, int code = EErrorCode::ParamError) {
    if (!holds) refuse(code);
}

using Rule = std::function<std::string(Player&, const Json& request)>;  // gives the answer as JSON
struct RuleEntry {
    std::string answer;  // the answer's name
    Rule rule;
};
const RuleEntry* findRule(int requestId);
bool addRule(const std::string& request, RuleEntry entry);

template <class Req, class Ack>
bool serve(void (*rule)(Player&, const Req&, Ack&)) {
    return addRule(msgName<Req>(), {msgName<Ack>(), [rule](Player& player, const Json& message) {
                                        Req req{};
                                        readJson(req, message);
                                        Ack ack{};
                                        rule(player, req, ack);
                                        if constexpr (std::is_base_of_v<Changed, Ack>) player.fillChange(ack);
                                        return toJson(ack);
                                    }});
}

#define SERVE(Name)                                                                \
    static void serve_##Name(Player& player, const Name##_Req& req, Name##_Ack& ack); \
    [[maybe_unused]] static const bool served_##Name = serve(serve_##Name);        \
    static void serve_##Name([[maybe_unused]] Player& player, [[maybe_unused]] const Name##_Req& req, \
                             [[maybe_unused]] Name##_Ack& ack)
