/*
 * Runs the player's days and keeps the books on them. playDay() moves the shared clock to each
 * visit, and visit() gives it a budget of seconds, after which may() sends nothing more.
 * fightOut() simulates a battle to its end and takes its length from the same budget. note() books
 * the difference between the holdings now and those in had_, so had_ has to be set before a
 * visit's first request.
 */
#include "tests/whole/diligent.h"

#include "game/battle/system/driver.h"
#include "game/common/tables/force_tables.h"
#include "game/common/tables/player_tables.h"
#include "protocol/force.h"
#include "protocol/tamper.h"
#include "server/common/battles.h"
#include "server/common/calendar.h"
#include "server/common/goods.h"

// ---- Battles

BattleResult Diligent::fightOut(const std::string& mode, int combatType, int trialType) {
    constexpr int Defeats = 2;
    BattleInfo info = openBattleOf(*this);
    Battle battle(info, {.combatType = combatType, .trialType = trialType, .playerId = id(), .playerLevel = level()});
    BattleDriver(battle).runToEnd();
    // This may push the budget below zero. The battle still counts, as fight() reports its result
    // through serves(), which doesn't look at the time left.
    secondsLeft_ -= lengthOf(battle);
    // Only modes that already have an entry are measured; find() adds no others.
    if (auto probed = headroom.find(mode); probed != headroom.end()) probed->second = headroomIn(info, battle.setup);
    BattleResult result = signedResult(battle.result(), info);
    bool wins = result.Result >= EBattleResult::Win1 || isCombatTypeBigBoss(combatType);  // those count the damage
    fights[mode].add(battle);
    defeats_[mode] = wins ? 0 : defeats_[mode] + 1;
    if (defeats_[mode] == Defeats) {
        // A second defeat in a row on day 5 stores 7: fight() refuses on days 5 and 6, and tries
        // again on day 7.
        restsUntil_[mode] = day + 2;
        defeats_[mode] = 0;
    }
    return result;
}

// ---- The ledger

static void addStacks(const Diligent& player, int type, Things& things) {
    if (auto* list = stacksOf(type))
        for (auto& stack : player.read(*list)) things[{type, stack.Id}] = stack.Count;
}

Things Diligent::holdings() const {
    Things things;
    for (int type = EResourceType::Money; type <= EResourceType::Flag; ++type) addStacks(*this, type, things);
    // Experience is held as a total, so that a new level doesn't look like a loss: at level 3 it
    // is RoleExp plus the needs of levels 1 and 2.
    auto& experience = things[{EResourceType::Money, EMoneyType::RoleExp}] = read(g_GameData::RoleCommonInfo).RoleExp;
    for (int past = 1; past < level(); ++past) experience += getExpNeed(past);
    return things;
}

void Diligent::note(std::string_view request) {
    const Things before = std::exchange(had_, holdings());
    // A zero entry lets the loop below book the loss of a thing that has vanished from the
    // holdings.
    for (auto& [thing, count] : before) had_.try_emplace(thing);  // used up
    auto& entry = ledger[std::string(request)];
    for (auto& [thing, count] : had_) {
        auto old = before.find(thing);
        std::int64_t change = count - (old == before.end() ? 0 : old->second);
        if (!change) continue;
        entry[thing] += change;
        if (change > 0) gained[thing] += change;
    }
}

// ---- A day

Diligent::Diligent(TestClock& clock, Habits habits) : clock_(clock), habits_(std::move(habits)) {}

int Diligent::nextLevel() const { return getNextForceLevelId(read(g_GameData::ForceInfo).LevelId); }

void Diligent::playDay() {
    ++day;
    fights.clear();
    for (int hour : habits_.visits) {
        // Adding Day before the remainder keeps the wait positive: from 21:00 to 8:00 it is 8 - 21
        // + 24 = 11 hours.
        clock_.advance(double((today().start + hour * Hour + Day - serverTime()) % Day));
        visit();
    }
}

void Diligent::visit() {
    constexpr int FirstDays = 4;
    secondsLeft_ = habits_.minutes * Minute / double(habits_.visits.size());
    enterGame(*this);
    // Taken after entering, so that what changed between visits isn't booked to the first request.
    had_ = holdings();
    if (habits_.monthCard && day >= cardEnds_) {  // although the shop would sell three more in advance
        auto& card = kVipBaseTable->vipCard.month;
        deliver(*this, qnVipShopTable[card.goodsId]);
        note("MonthCard");
        cardEnds_ = day + card.cardDays;
    }
    for (int rounds = day <= FirstDays ? 4 : 1; rounds > 0; --rounds) {
        claim();
        grow();
        advance();
    }
    shop();
    spendStamina();
    openBoxes();
    raiseOthers();

    tendLand();
    playEvents();
    followSeason();

    // Starts with another one each time: who is in a hurry doesn't come to the last.
    std::vector<void (Diligent::*)()> wings{
        &Diligent::fightTrials, &Diligent::climbTower,     &Diligent::goOnExpedition, &Diligent::fightInArena,
        &Diligent::serveGuild,  &Diligent::exploreWorld,   &Diligent::visitSites,     &Diligent::climbMirage,
        &Diligent::sailRound,   &Diligent::fightWorldBoss, &Diligent::joinRace,       &Diligent::joinContest,
        &Diligent::digInMine,   &Diligent::defendLand};
    // The first visits start at 5, 10 and 15 % 14 = 1. As 5 and 14 share no factor, each wing
    // leads once in 14 visits; with 15 wings only three ever would.
    std::ranges::rotate(wings, wings.begin() + ++visits_ * 5 % std::ssize(wings));
    for (auto wing : wings) (this->*wing)();
}
