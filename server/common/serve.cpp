#include "server/common/serve.h"

#include "engine/base/log.h"
#include "protocol/pay.h"
#include "protocol/rune.h"
#include "server/common/world.h"

constexpr std::int64_t MostAtOnce = 1'000'000;
constexpr std::size_t FullEquipBag = 200;  // with this many unworn pieces, requests that would bring more are refused

static std::map<int, ServerRule>& rules() {
    static std::map<int, ServerRule> map;
    return map;
}
const std::map<int, ServerRule>& allRules() { return rules(); }

bool addRule(ServerRule rule) {
    const std::string& name = rule.request().name;
    if (!rules().emplace(MSG_ID(name), std::move(rule)).second) throw std::logic_error(name + " has two rules");
    return true;
}

void refuse(int code) { throw Refusal{code}; }

void needCount(std::int64_t count) { need(count >= 1 && count <= MostAtOnce); }

static std::size_t unwornPieces(const Player& player) { return player.read(g_GameData::EquipList).size(); }
static std::size_t unwornRunes(const Player& player) { return player.read(g_GameData::MowenList).size(); }

bool hasRoomFor(const Player& player, const AwardList& awards) {
    return std::ranges::none_of(awards, [&](const AwardInfo& award) {
        return (award.Type == EResourceType::Equip && unwornPieces(player) >= FullEquipBag) ||
               (award.Type == EResourceType::Mowen && unwornRunes(player) >= MaxBagRunes);
    });
}

Message serveRequest(Player& player, int requestId, const Json& request) {
    auto rule = rules().find(requestId);
    if (rule == rules().end()) {
        warning("the server has no rule for message %d", requestId);
        return Message::of(ErrorCode_Ack{.RetCode = EErrorCode::NoService});
    }
    Message served;
    int error = player.world().transact([&] {
        std::size_t before = unwornPieces(player), runesBefore = unwornRunes(player);
        served = rule->second.run(player, request);
        // A victory is never taken back, and what real money has paid for is never held up.
        bool mayOverfill =
            rule->second.request().name.ends_with("Result_Req") || requestId == msgId<GS_Pay_SuccessOrder_Req>();
        need(mayOverfill || before < FullEquipBag || unwornPieces(player) <= before, EErrorCode::BagEquipLimit);
        need(mayOverfill || runesBefore < MaxBagRunes || unwornRunes(player) <= runesBefore, EErrorCode::BagMowenLimit);
    });
    return error ? Message::of(ErrorCode_Ack{.RetCode = error}) : served;
}
