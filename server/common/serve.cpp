/*
 * Finds the rule for a request's id and runs it as one transaction of the player's world. Features
 * register their rules while the program starts, and addRule wraps those that mustn't overfill a
 * bag in a check. A refusal is an exception that ends the rule; `transact` hands back its code,
 * which becomes the error answer.
 */
#include "server/common/serve.h"

#include "engine/base/log.h"
#include "protocol/pay.h"
#include "protocol/rune.h"
#include "server/common/world.h"

constexpr std::int64_t MostAtOnce = 1'000'000;
constexpr std::size_t FullEquipBag = 200;  // with this many unworn pieces, requests that would bring more are refused

// Made on first use, as rules register from the initialisers of other files' globals, in no fixed
// order.
static std::map<int, ServerRule>& rules() {
    static std::map<int, ServerRule> map;
    return map;
}
const std::map<int, ServerRule>& allRules() { return rules(); }

void refuse(int code, CodePlace at) {
    const std::string_view file = at.file_name();
    // Logs the path from its last "server/" on. If that isn't found, `min` gives an empty name
    // where `substr` would throw.
    echoInfo("refused at %s:%d", file.substr(std::min(file.rfind("server/"), file.size())), int(at.line()));
    throw Refusal{code};
}

void needCount(std::int64_t count) { need(count >= 1 && count <= MostAtOnce); }

static std::size_t unwornPieces(const Player& player) { return player.read(g_GameData::EquipList).size(); }
static std::size_t unwornRunes(const Player& player) { return player.read(g_GameData::MowenList).size(); }

// Asks whether the bag is full, not whether everything fits: at 199 pieces an award of ten passes,
// at 200 a single one doesn't.
bool hasRoomFor(const Player& player, const AwardList& awards) {
    return std::ranges::none_of(awards, [&](const AwardInfo& award) {
        return (award.Type == EResourceType::Equip && unwornPieces(player) >= FullEquipBag) ||
               (award.Type == EResourceType::Mowen && unwornRunes(player) >= MaxBagRunes);
    });
}

// A victory is never taken back, and what real money has paid for is never held up.
static bool mayOverfill(const std::string& request) {
    return request.ends_with("Result_Req") || request == msgName<GS_Pay_SuccessOrder_Req>();
}

static Message runWithinBags(const ServerRule& rule, Player& player, const Json& request) {
    std::size_t pieces = unwornPieces(player), runes = unwornRunes(player);
    Message served = rule.run(player, request);
    // Checked after the rule, whose work the refusal undoes. Going from 199 to 205 passes, and so
    // does a swap at 200, but 200 to 201 is refused.
    need(pieces < FullEquipBag || unwornPieces(player) <= pieces, EErrorCode::BagEquipLimit);
    need(runes < MaxBagRunes || unwornRunes(player) <= runes, EErrorCode::BagMowenLimit);
    return served;
}

bool addRule(ServerRule rule) {
    const std::string& name = rule.request().name;
    // The lambda copies the rule before `run` is replaced, so it calls the feature's own function
    // and not itself.
    if (!mayOverfill(name))
        rule.run = [rule](Player& player, const Json& request) { return runWithinBags(rule, player, request); };
    // An exception while globals are initialised ends the program, so a double rule shows at once.
    if (!rules().emplace(MSG_ID(name), std::move(rule)).second) throw std::logic_error(name + " has two rules");
    return true;
}

Message serveRequest(Player& player, int requestId, const Json& request) {
    auto rule = rules().find(requestId);
    if (rule == rules().end()) {
        warning("the server has no rule for message %d", requestId);
        return Message::of(ErrorCode_Ack{.RetCode = EErrorCode::NoService});
    }
    Message served;
    int error = player.world().transact([&] { served = rule->second.run(player, request); });
    return error ? Message::of(ErrorCode_Ack{.RetCode = error}) : served;
}
