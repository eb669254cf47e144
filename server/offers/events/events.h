// The running events, for the rules of each kind:
//
//     auto& card = runningEvent(player, &OperateInfo::ScratchCardList, req.UUID);
//     claimTarget(player, card.TargetList, req.Index);
#pragma once
#include "protocol/operate.h"
#include "server/common/calendar.h"
#include "server/common/claim.h"
#include "server/common/mail.h"

// Counts what the player has done since the last update, begins a new day, and ends and begins rounds. Runs
// automatically each second, and before the client gets its events.
void updateEvents(Player& player);

inline bool isRunning(const OperateEvent& event) {
    return Period{event.BaseInfo.StartTm, event.BaseInfo.EndTm}.isOpen();
}

template <class Kind>
Kind& runningEvent(Player& player, EventList<Kind> list, const GivenId& uuid) {
    updateEvents(player);
    for (Kind& event : player[g_GameData::OperateInfo].*list)
        if (event.BaseInfo.UUID.isSame(uuid) && isRunning(event)) return event;
    refuse(EErrorCode::NotInOpenTime);
}

template <class Row>
Row& rowOf(std::vector<Row>& rows, int index) {
    auto found = std::ranges::find(rows, index, &Row::Index);
    need(found != rows.end());
    return *found;
}

template <class Target>
void claimTarget(Player& player, std::vector<Target>& targets, int index) {
    Target& target = rowOf(targets, index);
    claimOnce(target.State);
    player.give(target.AwardList);
}
bool reachTargets(std::vector<OperateTarget>& targets, std::int64_t count);  // true: another one can be claimed

// Kinds that hold more than targets.
AwardList unclaimed(const DailyActiveEvent& event);
AwardList unclaimed(const CatcherEvent& machine);
AwardList unclaimed(const PrayLanternEvent& tower);
AwardList unclaimed(HolidayTaskEvent event);
AwardList unclaimed(InfiniteGiftEvent chain);

// What a win or a sweep in a mode (EFuncType) gives for the exchanges that are running.
AwardList findEventProps(const Player& player, int function);

// The parts of updateEvents.
struct Deeds {  // since the role began
    std::int64_t cents = 0, diamonds = 0;
    std::map<int, std::int64_t> draws, heroes;  // by pool, by rarity
    int active = 0;                             // today's points
    FIELDS(Deeds, cents, diamonds, draws, heroes, active)
    bool operator==(const Deeds&) const = default;
};
Deeds deedsOf(const Player& player);
bool countDeeds(Player& player, const Deeds& before, const Deeds& now);  // true: there is something new to claim
void beginEventDay(Player& player);
void giveHeadStart(Player& player);  // for the rich account
