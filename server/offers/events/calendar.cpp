// Events recur in rounds, as config/server/eventRounds.csv says. Each round begins with a new record.
#include "protocol/activity_messages.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/offers/events/events.h"
#include "server/offers/games/games.h"
#include "server/offers/holiday/holiday_tasks.h"
#include "server/tables/offer_calendar.h"

namespace {
// The state at the last update.
struct Seen {
    std::int64_t firstDay = 0, day = 0;
    int level = 0;
    Deeds deeds;
    FIELDS(Seen, firstDay, day, level, deeds)
};
}
static const Kept<Seen> lastSeen{"EventsSeen"};

// Empty if the event isn't running for the player.
static std::optional<OperateBaseInfo> roundOf(const Player& player, const std::string& name) {
    auto row = std::ranges::find(qnEventRoundsTable, name, &EventRoundsRow::name);
    if (row == qnEventRoundsTable.end() || player.level() < row->level) return {};
    if (row->function && !hasFunction(player, row->function)) return {};
    std::int64_t firstDay = player.read(lastSeen).firstDay;
    Period round = row->plan == EOpeartePlanType::NewServer
                       ? Period{firstDay, firstDay + row->lasts * Day}
                       : Cycle{row->every * Day, row->begins * Day, row->lasts * Day}.current();
    if (!round.isOpen()) return {};
    // What begins each day keeps its id: players see it marked as new only once.
    const std::string id = row->every == 1 ? name : format("%s_%d", name, round.number);
    return OperateBaseInfo{GivenId(id), row->plan, round.start, round.end};
}

static void endRounds(Player& player) {
    AwardList left;
    forEachEventList([&](auto list) {
        std::erase_if(player[g_GameData::OperateInfo].*list, [&](auto& event) {
            if (isRunning(event)) return false;
            std::ranges::copy(unclaimed(event), std::back_inserter(left));
            return true;
        });
    });
    sendUnclaimed(player, left);
}

template <class Kind>
static bool beginRounds(Player& player, EventList<Kind> list) {
    auto& events = player[g_GameData::OperateInfo].*list;
    bool begun = false;
    std::size_t place = 0;  // events stand in the order of their records, whenever they began
    for (const Kind& fresh : *kEventRecords.*list) {
        auto round = roundOf(player, fresh.BaseInfo.UUID);
        if (!round) continue;
        auto at = events.begin() + std::ptrdiff_t(std::min(place++, events.size()));
        if (std::ranges::count(events, round->UUID, [](auto& event) { return event.BaseInfo.UUID; })) continue;
        Kind& event = *events.insert(at, fresh);
        event.BaseInfo = *round;
        if constexpr (std::is_same_v<Kind, TargetEvent>)
            if (list == &OperateInfo::LoginSumList) reachTargets(event.TargetList, event.Count = 1);  // here today
        begun = true;
    }
    return begun;
}

// The old round's targets can be claimed until the new one begins. The best score of all time is kept.
static bool turnMergeRound(Player& player) {
    auto& event = player[g_GameData::OperateInfo].FusionInfo;
    auto& fresh = kEventRecords->FusionInfo;
    auto round = fresh ? roundOf(player, fresh->BaseInfo.UUID) : std::nullopt;
    if (!round || (event && isRunning(*event))) return false;
    int best = event ? event->FusionBase.HistoryScore : 0;
    if (event) sendUnclaimed(player, unclaimed(event->FusionBase));
    event = fresh;
    event->BaseInfo = *round;
    event->FusionBase.HistoryScore = best;
    return true;
}

static bool turnRounds(Player& player) {
    endRounds(player);
    bool begun = turnMergeRound(player);
    forEachEventList([&](auto list) { begun |= beginRounds(player, list); });
    layOutChains(player);
    countHolidayTasks(player);
    return begun;
}

// Returns whether there is news for the client. Deeds are counted first: they belong to the old day and rounds.
static bool catchUp(Player& player) {
    const Seen before = player.read(lastSeen);
    const Seen now{before.firstDay ? before.firstDay : today().start, today().start, player.level(), deedsOf(player)};
    if (now.day == before.day && now.level == before.level && now.deeds == before.deeds) return false;
    player[lastSeen] = now;
    bool news = countDeeds(player, before.deeds, now.deeds);
    if (now.day != before.day) {
        endRounds(player);  // the new day counts for none of them
        beginEventDay(player);
    }
    if (now.day != before.day || now.level != before.level) news |= turnRounds(player);
    return news;
}

void updateEvents(Player& player) {
    if (catchUp(player) && player.online) player.sync<GS_Operate_Data_Req>();
}

TIME_PASSES(events) { updateEvents(player); }

// Makes the client work out again what the events offer.
NEW_DAY(events) {
    catchUp(player);
    if (!player.online) return;
    player.sync<GS_Operate_Data_Req>();
    player.sync<GS_Activity_Data_Req>();
}

ENTERS(events) {
    catchUp(player);
    turnRounds(player);
}

SERVE(GS_Operate_Data) {
    catchUp(player);
    turnRounds(player);
    ack.OperateInfo = player.read(g_GameData::OperateInfo);
}

RICH_ROLE(events) {
    catchUp(player);
    giveHeadStart(player);
    giveHolidayHeadStart(player);
}
