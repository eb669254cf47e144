// World events. Each open site is prepared, holds an event until it has been played or has expired, and is prepared
// again. The kinds take turns, so a player meets all six.
#include "server/common/battles.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/lottery.h"
#include "server/common/players.h"
#include "server/common/tasks.h"
#include "server/common/world.h"
#include "server/heroes/line_up.h"
#include "server/modes/world/world.h"

namespace {
// Runs the events on the world map as a cycle for each site. The sites kept here know when a phase
// ends, and EventInfo holds what the client sees: the node is either in PrepareList or in the list
// of one kind. beginEvent and prepare change both together and must stay the only way from one
// phase to the other. tendEvents moves on what time has ended, and endEvent what the player has
// finished. The requests reach their event through running, which refuses one that is over.
struct Site {
    int nodeId = 0;
    std::int64_t until = 0;  // end of the event or of the preparation
    bool prepares = false;
    FIELDS(Site, nodeId, until, prepares)
};
}
static const Kept<std::vector<Site>> sites{"WorldEventSites"};
// One count for all of a player's sites, so the turn of the kinds passes from site to site.
static const Kept<int> eventsBegun{"WorldEventsBegun"};

static WorldEventInfo& eventsOf(Player& player) { return player[g_GameData::WorldInfo].EventInfo; }

static void beginEvent(Player& player, Site& site) {
    // Leaving out the third value sets prepares back to false. The event gets its full time from
    // now, however late it begins.
    site = {site.nodeId, serverTime() + kEventBaseTable->lasts};
    auto& events = eventsOf(player);
    std::erase(events.PrepareList, site.nodeId);
    // With six kinds, counts 0 to 5 give kinds 1 to 6, and count 6 gives 1 again.
    int due = player[eventsBegun]++ % EWorldEventType::Kinds + 1;
    forEachKind(events, [&](auto& list, int kind) {
        // Only the part common to all events is assigned. The fields of the kind itself keep the
        // defaults of a new entry.
        if (kind == due) static_cast<WorldEvent&>(list.emplace_back()) = {site.nodeId, site.until};
    });
    // The rider needs an opponent at four fifths of the player's level, rounded down: level 33
    // gives 132 / 5 = 26.
    if (due == EWorldEventType::Horse) events.HorseList.back().PlayerId = pickRival(player, player.level() * 4 / 5);
}

// The caller says when the preparation began: an expired event passes its own end, a finished one
// the current time.
static void prepare(Player& player, Site& site, std::int64_t since) {
    site = {site.nodeId, since + kEventBaseTable->prepares, true};
    auto& events = eventsOf(player);
    // A site doesn't remember its kind, so its event is looked for in each list.
    forEachKind(events, [&](auto& list, int) {
        std::erase_if(list, [&](const WorldEvent& event) { return event.NodeId == site.nodeId; });
    });
    events.PrepareList.push_back(site.nodeId);
}

// A new site starts with an event at once, without a preparation.
void openSite(Player& player, int nodeId) { beginEvent(player, player[sites].emplace_back(nodeId)); }

static bool isDue(const Site& site) { return site.until <= serverTime(); }

void tendEvents(Player& player) {
    for (Site& site : player[sites]) {
        // Not an either-or with the next line: after a long absence the preparation may be over as
        // well. With an end at 100 and 50 to prepare, a player back at 120 finds it preparing
        // until 150, and one back at 160 finds a new event.
        if (isDue(site) && !site.prepares) prepare(player, site, site.until);
        if (isDue(site)) beginEvent(player, site);
    }
}

TIME_PASSES(worldEvents) {
    // Without this the client would be told to fetch the events again even when nothing had
    // changed.
    if (std::ranges::none_of(player.read(sites), isDue)) return;
    tendEvents(player);
    player.sync<GS_WorldEvent_Data_Req>();
}

// The answers only contain the list of their own kind, so the client is told to fetch the rest.
static void endEvent(Player& player, int nodeId, const AwardList& awards = {}) {
    player.give(awards);
    // The awards are given whatever the site's phase, but a site that already prepares keeps its
    // time.
    for (Site& site : player[sites])
        if (site.nodeId == nodeId && !site.prepares) prepare(player, site, serverTime());
    player.sync<GS_WorldEvent_Data_Req>();
}

// Events that are over may still be in the list until tendEvents runs, so the current time goes
// into the search. The result points into the list and is no longer valid once endEvent has
// removed the event.
template <class Event>
static Event& running(std::vector<Event>& list, const AtNode& req) {
    return need(liveEvent(list, req.NodeId, double(serverTime())), EErrorCode::Expired);
}

SERVE(GS_WorldEvent_Data) {
    tendEvents(player);
    ack.EventInfo = eventsOf(player);
}

// Begins nothing by itself. What is due begins in tendEvents, and the answer is the same as for
// GS_WorldEvent_Data.
SERVE(GS_WorldEvent_Open) {
    tendEvents(player);
    ack.EventInfo = eventsOf(player);
}

// ---- Dice: each throw rolls those that aren't lucky yet.

SERVE(GS_WorldEvent_Rolling) {
    auto& game = running(eventsOf(player).RollingList, req);
    need(game.luckyDice() < RollingEvent::DiceCount, EErrorCode::LimitReached);
    // Compares the count before this throw: with 3 free throws, the fourth is the first to be
    // paid.
    if (game.Throws++ >= kEventBaseTable->freeThrows) player.pay({kEventBaseTable->throwCost});
    // The first throw finds no dice yet and adds them. Later ones leave the size as it is, and so
    // the lucky dice.
    game.Dice.resize(RollingEvent::DiceCount);
    for (int& die : game.Dice)
        if (die != RollingEvent::Lucky) die = random(1, 6);
    ack.RollingList = eventsOf(player).RollingList;
}

SERVE(GS_WorldEvent_RollingEnd) {
    auto& game = running(eventsOf(player).RollingList, req);
    need(game.Throws > 0, EErrorCode::TargetNotReached);
    // The table is indexed by the number of lucky dice, so it needs an entry for none as well as
    // for all. The event is gone after this call, so the answer reads the list again and not game.
    endEvent(player, req.NodeId, kEventBaseTable->rolling.at(game.luckyDice()));
    ack.RollingList = eventsOf(player).RollingList;
}

// ---- Box and wheel

SERVE(GS_WorldEvent_Box) {
    running(eventsOf(player).BoxList, req);
    // Equal weights give each entry the same chance.
    endEvent(player, req.NodeId, drawLot(kEventBaseTable->box, [](auto&) { return 1; }));
    ack.BoxList = eventsOf(player).BoxList;
}

SERVE(GS_WorldEvent_Turntable) {
    running(eventsOf(player).TurntableList, req);
    auto& field = drawLot(kEventBaseTable->turntable, &WheelField::weight);
    // Works because field refers to the entry in the table itself. With a copy, the distance from
    // the table's start would mean nothing.
    ack.Index = int(&field - kEventBaseTable->turntable.data());
    endEvent(player, req.NodeId, {field.award});
}

// ---- Rock, paper, scissors: a draw is played again.

SERVE(GS_WorldEvent_FingerStart) {
    auto& game = running(eventsOf(player).FingerList, req);
    need(req.Select >= EFinger::Rock && req.Select <= EFinger::Scissors);
    // A draw leaves the game undecided, so only then can the player choose again.
    need(!game.isDecided(), EErrorCode::LimitReached);
    game.Select = req.Select;
    game.Rival = random(EFinger::Rock, EFinger::Scissors);
    ack.FingerList = eventsOf(player).FingerList;
}

SERVE(GS_WorldEvent_FingerEnd) {
    auto& game = running(eventsOf(player).FingerList, req);
    need(game.isDecided(), EErrorCode::TargetNotReached);
    endEvent(player, req.NodeId, game.isWon() ? kEventBaseTable->fingerWin : kEventBaseTable->fingerLose);
    ack.FingerList = eventsOf(player).FingerList;
}

// ---- The rider stays until beaten or let pass.

static const Player& riderAt(Player& player, const AtNode& req) {
    // The event must still be running, so neither the tips nor a new fight can be had after its
    // end.
    return need(player.world().find(running(eventsOf(player).HorseList, req).PlayerId), EErrorCode::PlayerNotFound);
}

SERVE(GS_WorldEvent_HorseTips) { ack.TipsInfo = lineUpOf(riderAt(player, req)); }

SERVE(GS_WorldEvent_HorseFightStart) {
    ack.NodeId = req.NodeId;
    ack.BattleInfo = openBattle(
        player, {.type = EFuncType::WorldHorse, .subject = req.NodeId, .enemy = {teamOf(riderAt(player, req))}});
}

// A fight that began in time counts, even if the event is over when it ends.
SERVE_RESULT(GS_WorldEvent_HorseFightResult, EFuncType::WorldHorse) {
    did(player, ETaskType::WorldFight);
    // A lost fight leaves the rider where he is, and he can be challenged again while the event
    // runs.
    if (battle.won()) endEvent(player, int(battle.subject), kEventBaseTable->horse);
    ack.HorseList = eventsOf(player).HorseList;
}

SERVE(GS_WorldEvent_HorseGiveup) {
    running(eventsOf(player).HorseList, req);
    endEvent(player, req.NodeId);
    ack.HorseList = eventsOf(player).HorseList;
}

// ---- The pedlar stays for the full time.

SERVE(GS_WorldEvent_ShopBuy) {
    auto& shop = running(eventsOf(player).ShopList, req);
    auto& goods = need(qnEventShopTable.getRecord(req.Index));
    if (goods.function) needFunction(player, goods.function);
    // A limit of zero means no limit. With a limit of 5 and 3 bought, 2 more are sold but not 3.
    need(!goods.limit || shop.boughtOf(goods.index) + req.Count <= goods.limit, EErrorCode::SoldOut);
    player.pay({{goods.cost.Type, goods.cost.Id, goods.cost.Count * req.Count}});
    player.give(goods.award.Type, goods.award.Id, goods.award.Count * req.Count);
    // Bought holds the index once for each piece, which is what the limit is checked against.
    if (goods.limit) shop.Bought.insert(shop.Bought.end(), req.Count, goods.index);
    ack.ShopList = eventsOf(player).ShopList;
}
