#include "game/battle/system/result_routes.h"

#include "engine/scene/stage.h"
#include "game/battle/system/reporter.h"
#include "game/common/foundation/sync.h"
#include "game/common/window/message_box.h"

constexpr double ResendAfter = 8;
constexpr int Resends = 3;

static std::map<int, const ResultRoute*>& routes() {
    static std::map<int, const ResultRoute*> all;
    return all;
}

void ResultRoute::enlist(std::initializer_list<int> combatTypes) {
    for (int type : combatTypes) routes()[type] = this;
}

const ResultRoute* ResultRoute::of(int combatType) {
    auto route = routes().find(combatType);
    return route == routes().end() ? nullptr : route->second;
}

ResultDelivery::ResultDelivery(int combatType, const BattleResult& result, double windowDelay)
    : route_(ResultRoute::of(combatType)), uuid_(result.UUID), windowDelay_(windowDelay) {
    if (!route_) return;
    sender_ = route_->prepare(result);
    listeners_.on(route_->answered, [this] { answered_ = true; });
    listeners_.on(Event_Game_Data, [this] {  // the connection may have broken before the result arrived
        if (!answered_) sendServerResult();
    });
}

void ResultDelivery::start() {
    answered_ = opened_ = false;
    sinceEnd_ = 0;
    resends_ = 0;
    sendServerResult();
}

void ResultDelivery::sendServerResult() {
    sinceSent_ = 0;
    if (sender_) sender_();
    g_CombatReporter->save(uuid_, g_CombatSystem->getCombatType());
}

void ResultDelivery::update(double dt) {
    if (opened_) return;
    sinceEnd_ += dt;
    sinceSent_ += dt;
    if (answered_) {
        opened_ = sinceEnd_ >= windowDelay_;
        if (opened_) route_->window();
        return;
    }
    // Each request covers the screen: none is sent while the player is asked, and the question waits for the last.
    const bool asks = resends_ % (Resends + 1) == Resends;
    if (sinceSent_ <= ResendAfter || Windows::shown("tzMessageBoxWnd") || (asks && !stage().touchEnabled)) return;
    ++resends_;
    if (!asks) return sendServerResult();
    sinceSent_ = 0;  // who stays has it sent again, and is asked again: some battles have no other way out
    showMessageBoxWnd(getStringTable(10800), [] { g_CombatSystem->finish(); });  // "The result can't reach..."
}
