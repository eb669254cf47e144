/*
 * Keeps the client's copy of the board game in step with the server. Answers overwrite the stored
 * board, list and heroes, then raise events on which the windows redraw. Landings are different:
 * their effects are parked in waiting under a cell number, to be shown when the walker gets there.
 * Fights enter the battle system from here, and their results return through the route at the end.
 */
#include "game/modes/monopoly/monopoly_handler.h"

#include "engine/base/at_start.h"
#include "game/battle/system/result_routes.h"
#include "game/common/foundation/holdings.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"
#include "game/common/window/red_point.h"
#include "game/modes/monopoly/monopoly_wnds.h"
#include "protocol/entry_of.h"
#include "protocol/error_code.h"

static auto& monopoly = g_Self::kMonopolyHandler;

constexpr int NoLegend = -1, DiceWorthAVisit = 5;

tzMonopolyHandler::tzMonopolyHandler()
    : EventTeam({.slotsAfterReset = WorkingSlots,
                 .formationChanged = Event_Update_MonopolyFormation,
                 .sendLayout = [](std::vector<int> slots) { send(GS_Monopoly_SetLayout_Req{std::move(slots)}); }},
                NoLegend) {
    listeners_.on(Event_Failed<GS_Monopoly_SetLayout_Req>, [this] { takeBack(); });
    // Without this, the wish to open the map choice would survive the failure, and some later,
    // unrelated answer would open it.
    listeners_.on(Event_Failed<GS_Monopoly_Data_Req>, [this] { monopolyForceId.reset(); });
    const auto renew = [](auto&, int code) {  // an answer was lost in a long break, or another device has played on
        // Leaves monopolyForceId alone, so the renewed data normally just refreshes the open
        // windows.
        if (code == EErrorCode::DataChanged) send(GS_Monopoly_Data_Req{}, Quiet{});
    };
    listeners_.on(Event_Failed<GS_Monopoly_GoStart_Req>, renew);
    listeners_.on(Event_Failed<GS_Monopoly_GoContinue_Req>, renew);
}

void tzMonopolyHandler::openMonopolyWnd(int preselected) {
    // Set before the request, as updateMonopolyData looks at it when the answer comes. A stored 0
    // still means "open the map choice", only without a preselected board.
    monopolyForceId = preselected;
    send(GS_Monopoly_Data_Req{});
}
LINK(monopoly) { monopoly->openMonopolyWnd(id); }

int tzMonopolyHandler::getCurMonopolyId() const {
    if (openBoard()) return openBoard();
    // Starts at 1, so a player without any entries is led to the first board. Entries 1, 3 and 2
    // give 3.
    int highest = 1;
    for (auto& entry : monopolyList) highest = std::max(highest, entry.MonopolyId);
    return highest;
}

MonopolyEntry tzMonopolyHandler::entryOf(int board) const {
    auto entry = std::ranges::find(monopolyList, board, &MonopolyEntry::MonopolyId);
    // A board without an entry gets a default one with no award to claim, so callers needn't check
    // for it.
    return entry == monopolyList.end() ? MonopolyEntry{.PassAward = ECommonState::NO} : *entry;
}

const MonopolyLand* tzMonopolyHandler::getMonopolyLandInfo(int cell) const {
    // The leading colons are needed: the member of the same name would otherwise hide the free
    // function.
    return ::entryOf(monopolyInfo.LandList, &MonopolyLand::Index, cell);
}

// A board is under way as long as its award hasn't been earned.
bool tzMonopolyHandler::hasRedPoint() const {
    // A locked feature shows no red point, whatever the dice or awards say.
    if (isLockNoTip(EFuncType::Monopoly)) return false;
    auto isUnderWay = [](const MonopolyEntry& board) { return board.PassAward == ETrueORFalse::False; };
    return hasEnoughMoney(EMoneyType::Dice, DiceWorthAVisit) || isUnderWay(monopolyInfo.OpenInfo) ||
           std::ranges::any_of(monopolyList, isUnderWay);
}
RED_POINT(Monopoly) { return monopoly->hasRedPoint(); }

// ---- Messages

static constexpr auto keep = [](auto& ack) {
    // Each part of an answer is optional. One that is absent leaves the stored value as it was; it
    // doesn't clear it.
    if (ack.MonopolyInfo) monopoly->monopolyInfo = *ack.MonopolyInfo;
    if (ack.MonopolyList) monopoly->monopolyList = *ack.MonopolyList;
    if (ack.MonopolyHeroList) monopoly->heroList = *ack.MonopolyHeroList;
};
static constexpr auto updateMonopolyData = [](auto& ack) {
    keep(ack);
    // Must follow keep, so that the slots are built from the new heroes, and runs only when heroes
    // were sent.
    if (ack.MonopolyHeroList) monopoly->initSlots();
    // The exchange empties the wish, so one request opens the map choice once. In that case no
    // event is sent, since the window opens with the new data anyway.
    if (auto preselected = std::exchange(monopoly->monopolyForceId, {})) showMonopolyForceWnd(*preselected);
    else Event_Monopoly_Info_Ack.send();
};
// Landings are stored by cell number alone, so those of one board would otherwise go off on the
// same cells of the next.
static void dropLandings() { monopoly->waiting = {}; }

// Opening a board and throwing the die use plain keep, so they neither rebuild the slots nor send
// Event_Monopoly_Info_Ack. Each has its own event instead; after a throw the window shows the die
// first and redraws later.
ON_ACK(GS_Monopoly_Data, updateMonopolyData, change)
ON_ACK(GS_Monopoly_Open, dropLandings, keep, change, Event_Monopoly_Open_Ack)
ON_ACK(GS_Monopoly_Close, dropLandings, updateMonopolyData, change, Event_Monopoly_Close_Ack)
ON_ACK(GS_Monopoly_PassAward, updateMonopolyData, change)
ON_ACK(GS_Monopoly_SetLayout, [](auto& ack) { monopoly->updateServerFormation(ack.SelfTeam); })
ON_ACK(
    GS_Monopoly_GoStart, changeQuietly, keep, [](auto& ack) { monopoly->randStep = ack.RandStep; },
    Event_Monopoly_GoStart_Ack)
ON_ACK(GS_Monopoly_AbilitySet, updateMonopolyData, change)
ON_ACK(GS_Monopoly_RecoverSet, updateMonopolyData, change)

// ---- Landings: messages that the server sends without a request of the same name

static void awaitWindow(const Landing& ack, std::function<void()> open) {
    // Only stores the function. It holds copies of what it needs, because the message is gone by
    // the time the walker arrives.
    monopoly->waiting.needWndTrigger = {ack.Trigger.Index, std::move(open)};
}
static void awaitFight(const FightLanding& ack) {
    monopoly->enemyTeam = ack.EnemyTeam;
    monopoly->updateServerFormation(ack.SelfTeam);
    awaitWindow(ack, [trigger = ack.Trigger, enemies = ack.EnemyTeam] { showMonopolyFightWnd(trigger, enemies); });
}
static void awaitAward(const Landing& ack) {
    // A message without awards still leaves an entry for the cell, with an empty list.
    monopoly->waiting.awardTrigger = {ack.Trigger.Index, ack.AwardList.value_or(AwardList{})};
}
static void awaitHeroChange(const Landing& ack) {
    monopoly->waiting.heroChangeTrigger = {ack.Trigger.Index, ack.Trigger.EventType};
}

// The landing's own step is placed ahead of updateMonopolyData, so that it is already waiting when
// the event for redrawing goes out.
#define ON_LANDING(Name, ...) \
    static const OnAck<Name##_Ack, NoRequest> on_##Name{__VA_ARGS__, updateMonopolyData, changeQuietly};

ON_LANDING(GS_Monopoly_EventFight, awaitFight)
ON_LANDING(GS_Monopoly_EventFlashFight, awaitFight, [] { monopoly->waiting.bNeedFlashMove = true; })
ON_LANDING(GS_Monopoly_EventAbility, [](auto& ack) {
    awaitWindow(ack, [trigger = ack.Trigger, id = ack.AbilityId] { showMonopolyAbilityWnd(trigger, id); });
})
ON_LANDING(GS_Monopoly_EventRecover,
           [](auto& ack) { awaitWindow(ack, [trigger = ack.Trigger] { showMonopolyRecoverWnd(trigger); }); })
ON_LANDING(GS_Monopoly_EventRandom,
           [](auto& ack) { awaitWindow(ack, [type = ack.EventType] { showMonopolyRandomWnd(type); }); })
ON_LANDING(GS_Monopoly_EventRes, awaitAward)
ON_LANDING(GS_Monopoly_EventBoxAward, awaitAward)
ON_LANDING(GS_Monopoly_ChangeRes, awaitAward)
ON_LANDING(GS_Monopoly_ChangeHero, awaitHeroChange)
ON_LANDING(GS_Monopoly_RebirthHero, awaitHeroChange)
ON_LANDING(GS_Monopoly_EventTrigger,
           [](auto& ack) { monopoly->waiting.eventChangeTrigger = {ack.Trigger.Index, ack.ChangeList}; })
ON_LANDING(GS_Monopoly_UpgradeLand, [](auto& ack) { Event_UpgradeLand_Ack.send(ack.ChangeList); })

// ---- Around the battle

ON_ACK(GS_Monopoly_FightStart, [](auto& ack) {
    // If the last battle can't be left, the new one isn't entered.
    if (!leaveLastBattle()) return;
    change(ack);
    enterBattle(ack, COMBAT_TYPE_MONOPOLY);
    if (monopoly->bAutoRun) g_CombatSystem->setAutoCombat(true);  // nobody else can set off big skills
})
ON_ACK(GS_Monopoly_FightResult, updateMonopolyData, changeQuietly, balance, Event_MonopolyFightResult_Ack)

static ResultSender reportResult(const GS_Monopoly_FightStart_Ack&, const BattleResult& result) {
    // Stored before the branch, so a lost battle is on hand too. A loss only raises the event
    // locally; any other result goes to the server, whose answer raises the same event.
    monopoly->battleResult = result;
    if (result.Result == EBattleResult::Fail) return [] { Event_MonopolyFightResult_Ack.send(); };
    return [result] { send(GS_Monopoly_FightResult_Req{result}); };
}
static const ResultRoute route({COMBAT_TYPE_MONOPOLY}, Event_MonopolyFightResult_Ack, showMonopolyBalanceWnd,
                               reportResult);
// The inner function asks the handler each time it is called, so it gives the current heroes, not
// those at the start.
static const AtStart carries([] { carriedHeroes()[COMBAT_TYPE_MONOPOLY] = [] { return monopoly->carried(); }; });
