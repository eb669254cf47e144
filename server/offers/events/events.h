// The events of the calendar in config/server, for the rules of their kinds:
//
//     auto& card = runningEvent(player, &OperateInfo::ScratchCardList, req.UUID);
//     claimTarget(player, card.TargetList, req.Index);
#pragma once
#include "protocol/operate.h"
#include "server/common/calendar.h"
#include "server/common/serve.h"

// Counts what he has done since the last time, begins a new day, and ends and begins rounds. It happens by itself each
// second, and before the client is sent his events.
void updateEvents(Player& player);

inline bool isRunning(const OperateEvent& event) {
    return event.BaseInfo.StartTm <= serverTime() && serverTime() <= event.BaseInfo.EndTm;
}

template <class Kind>
Kind& runningEvent(Player& player, EventList<Kind> list, const std::string& uuid) {
    updateEvents(player);
    for (Kind& event : player[g_GameData::OperateInfo].*list)
        if (event.BaseInfo.UUID == uuid && isRunning(event)) return event;
    refuse(EErrorCode::NotInOpenTime);
}

template <class Row>
Row& rowOf(std::vector<Row>& rows, int index) {
    auto found = std::ranges::find(rows, index, &Row::Index);
    need(found != rows.end());
    return *found;
}

void claimOnce(int& state);  // refuses, unless it waits
template <class Target>
void claimTarget(Player& player, std::vector<Target>& targets, int index) {
    Target& target = rowOf(targets, index);
    claimOnce(target.State);
    player.give(target.AwardList);
}
bool reachTargets(std::vector<OperateTarget>& targets, std::int64_t count);  // true: one more waits now

// What a level of a mode (EFuncType) brings for the exchanges that run, each time that it is won or swept.
AwardList findEventProps(const Player& player, int function);

// What updateEvents is made of.
struct Deeds {  // in all his life
    std::int64_t cents = 0, diamonds = 0;
    std::map<int, std::int64_t> draws, heroes;  // by pool, by rarity
    int active = 0;                             // today's points
    FIELDS(Deeds, cents, diamonds, draws, heroes, active)
    bool operator==(const Deeds&) const = default;
};
Deeds deedsOf(const Player& player);
bool countDeeds(Player& player, const Deeds& before, const Deeds& now);  // true: something new waits
void beginEventDay(Player& player);
void giveHeadStart(Player& player);  // to the rich account
