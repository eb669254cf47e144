// The drops of levels that are won or swept.
#include "engine/base/random.h"
#include "game/common/tables/progress_tables.h"
#include "protocol/operate.h"
#include "server/common/serve.h"
#include "server/common/tasks.h"
#include "server/modes/campaign.h"
#include "server/offers/events/events.h"

// Charges Tili for a number of rounds, rolls the drops of each and gives the sum to the player.
// takeLoot leads, roll decides on each drop, and a running event for the same function doubles
// what may be doubled. The rounds are returned separately, though the player receives them merged.
static bool dropsDouble(const Player& player, int function) {
    return std::ranges::any_of(player.read(g_GameData::OperateInfo).DoubleDropList,
                               [=](auto& event) { return event.FuncType == function && isRunning(event); });
}

static AwardList roll(const std::vector<DropInfo>& drops, bool doubled) {
    constexpr int Fineness = 10'000;
    AwardList awards;
    for (auto& drop : drops) {
        // A chance of 0.25 lets 1 to 2500 of 10000 pass. A chance of 1 always drops, which
        // sureDrops relies on, and 0 never does.
        if (random(1, Fineness) > drop.Chance * Fineness) continue;
        awards.push_back(drop);
        if (doubled && canBeDoubled(drop)) awards.back().Count *= 2;
    }
    return awards;
}

std::vector<DropInfo> sureDrops(const AwardList& awards) {
    std::vector<DropInfo> drops;
    for (auto& award : awards) drops.push_back({award, 1});
    return drops;
}

void needTili(const Player& player, int tili) {
    need(player.count(EResourceType::Money, EMoneyType::Tili) >= tili, EErrorCode::TiliNotEnough);
}

SweepRounds takeLoot(Player& player, const Loot& loot, int rounds) {
    player.pay(EMoneyType::Tili, loot.tili * rounds);
    SweepRounds rolled;
    AwardList all;
    for (int round = 0; round < rounds; ++round) {
        auto& awards = rolled.emplace_back(roll(loot.drops, dropsDouble(player, loot.function)));
        // Added after the roll, so event props are not doubled.
        std::ranges::copy(findEventProps(player, loot.function), std::back_inserter(awards));
        all.insert(all.end(), awards.begin(), awards.end());
    }
    player.give(mergeAwards(all));
    did(player, loot.taskType, rounds);
    return rolled;
}
