/*
 * Keeps the client's copy of the mine and turns the server's answers into events for the windows.
 * A full answer replaces EndlessMineInfo before the window opens or an event goes out, so
 * listeners read new data. A claim, an exchange or a purchase brings only the base part, which is
 * written into the copy already held. The lookups of targets, offers and tools go through base(),
 * so they also work before the first full answer.
 */
#include "game/offers/mine/endless_mine_handler.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/sync.h"
#include "game/common/window/set_handler.h"
#include "game/offers/events/operate_handler.h"

static auto& handler = g_Self::kEndlessMineHandler;

// The mine isn't part of the game data. What the client holds may be from yesterday, or from a shaft that has closed.
tzEndlessMineHandler::tzEndlessMineHandler() {
    listeners_.on(Event_Game_Data, [this] {
        // Until the mine has been loaded once there is no copy to renew. This request doesn't set
        // open, so its answer only sends the event and opens no window.
        if (EndlessMineInfo) send(GS_EndlessMine_Data_Req{}, Quiet{});
    });
}

// The start time serves as the id of a round, so a new round counts as unread. An empty list also
// means closed to isOpen().
std::vector<std::string> tzEndlessMineHandler::shown() {
    auto& mine = *g_GameData::EndlessMineBaseInfo;
    if (!isNowBetween(mine.StartTm, mine.EndTm)) return {};
    return {std::to_string(mine.StartTm)};
}

void tzEndlessMineHandler::openEndlessMine() const { send(GS_EndlessMine_Data_Req{.open = true}); }

const EndlessMineBaseInfo& tzEndlessMineHandler::base() const {
    return EndlessMineInfo ? EndlessMineInfo->EndlessMineBaseInfo : *g_GameData::EndlessMineBaseInfo;
}

// Stops at the first target that is deeper than the shaft or waits to be claimed. At depth 50 with
// targets 20 (claimed), 40 (claimable) and 60, the answer is 40, and 60 once 40 is claimed. If
// nothing stops the loop, the last target stays, or 0 for an empty list.
int tzEndlessMineHandler::getNextTargetDepth() const {
    int next = 0;
    for (auto& target : base().TargetList)
        if (next = target.Target; next > base().Depth || target.State == ECommonState::YES) break;
    return next;
}

// A tool that isn't in the list gives an entry with just its id, so callers needn't check for a
// missing one.
MinePropsInfo tzEndlessMineHandler::getPropsInfoById(int propsId) const {
    auto props = std::ranges::find(base().PropsList, propsId, &MinePropsInfo::PropsId);
    return props == base().PropsList.end() ? MinePropsInfo{propsId} : *props;
}

bool tzEndlessMineHandler::hasEndlessTargetAward() const {
    return std::ranges::count(base().TargetList, ECommonState::YES, &MineTargetInfo::State);
}
bool tzEndlessMineHandler::hasEndlessExchangeAward() const {
    return std::ranges::any_of(base().ExchangeList, [](auto& offer) {
        return !offer.soldOut() && getResourceByType(EResourceType::Props, MineOre) >= offer.Cost &&
               g_Self::kSetHandler->getEndlessExchangeTishiState(offer.Index);
    });
}
bool tzEndlessMineHandler::hasRedPoint() const {
    constexpr int WorthAVisit = 10;  // pickaxes
    return hasEndlessTargetAward() || hasEndlessExchangeAward() ||
           hasEnoughCount(EResourceType::Props, MinePickaxe, WorthAVisit);
}

// ---- Messages

ON_ACK(GS_EndlessMine_Data, [](auto& ack, auto& req) {
    handler->EndlessMineInfo = std::move(ack.EndlessMineInfo);
    if (req.open) showEndlessMineWnd();
    else Event_EndlessMine_Ack.send();
})

static auto struckWith(int tool) {
    return [tool](MineDug& ack, const MineStroke& req) {
        // The awards are booked here but not shown, because the shaft shows them itself after the
        // stroke. The new data is stored before the event, so its listeners already read the new
        // depth.
        applyChange(ack, Awards::Hidden);
        handler->EndlessMineInfo = std::move(ack.EndlessMineInfo);
        Event_EndlessMine_Struck.send(tool, req.Index, ack.AwardList.value_or(AwardList{}));
    };
}
ON_ACK(GS_EndlessMine_Dig, struckWith(MinePickaxe), Event_EndlessMine_Ack)
ON_ACK(GS_EndlessMine_Drill, struckWith(MineDrill), Event_EndlessMine_Ack)
ON_ACK(GS_EndlessMine_Bomb, struckWith(MineBomb), Event_EndlessMine_Ack)

static void keepBase(MineTraded& ack) {
    // Without a full copy there is nothing to write into, and base() stays with the login data.
    if (handler->EndlessMineInfo) handler->EndlessMineInfo->EndlessMineBaseInfo = std::move(ack.EndlessMineBaseInfo);
}
ON_ACK(GS_EndlessMine_TargetAward, change, keepBase, Event_EndlessMineBase_Ack)
ON_ACK(GS_EndlessMine_ExchangeAward, change, keepBase, Event_EndlessMineBase_Ack)
ON_ACK(GS_EndlessMine_PropsBuy, change, keepBase, Event_EndlessMineBase_Ack)
