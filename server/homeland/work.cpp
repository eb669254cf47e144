// Work on the homeland: building and research, their queues, and what speeds them up.
#include "protocol/homeland.h"
#include "server/common/calendar.h"
#include "server/homeland/land.h"

// With diamonds, the player pays what they have, and diamonds cover the rest and the wait.
static void payWork(Player& player, AwardList costs, int seconds, bool withDiamonds) {
    // Costs arrives as a copy, so trimming it here leaves the table row alone. For a cost of 100
    // with 30 owned, the shortfall of 70 is priced in diamonds and the cost drops to 30.
    if (withDiamonds) {
        std::int64_t diamonds = diamondsForTime(seconds);
        for (auto& cost : costs) {
            std::int64_t owned = player.count(cost.Type, cost.Id);
            diamonds += diamondsForShortfall(cost, owned);
            // This has to follow the shortfall, which needs the full cost.
            cost.Count = std::min(cost.Count, owned);
        }
        // One entry holds the price of both the wait and all shortfalls, so a single payment
        // settles everything.
        costs.push_back({EResourceType::Money, EMoneyType::Diamond, diamonds});
    }
    player.pay(costs);
}

// Returns when the work ends. With diamonds that is at once, so it needs no queue.
static std::int64_t beginWork(Player& player, const auto& row, bool withDiamonds, const auto& works, int queues) {
    // An entry stays in its list after its work is done, so only those with an end time take up a
    // queue.
    auto busy = std::ranges::count_if(works, [](auto& work) { return work.EndTm > 0; });
    need(withDiamonds || busy < queues, EErrorCode::QueuesBusy);
    payWork(player, row.costList, row.time, withDiamonds);
    // Zero stands for no work, so even work that ends at once gets the present time as its end.
    return serverTime() + (withDiamonds ? 0 : row.time);
}

static void finishWithDiamonds(Player& player, std::int64_t& endTm) {
    // An end of zero means that nothing is under way, so there is nothing to finish.
    need(endTm > 0, EErrorCode::DataChanged);
    player.pay(EMoneyType::Diamond, diamondsForTime(endTm - serverTime()));
    endTm = serverTime();
}

// Works through the stacks in the order of the request and changes endTm in place. Each stack is
// measured against the time that the stacks before it have left.
static void speedWithItems(Player& player, std::int64_t& endTm, const SpeedItems& items, int itemType) {
    need(endTm > 0, EErrorCode::DataChanged);
    need(!items.empty());
    for (auto [id, count] : items) {
        auto& item = need(homeSpeedItemRecords.getRecord(id));
        need(item.speeds(itemType));
        needCount(count);
        std::int64_t each = item.minute * Minute;
        // Rounds up, but takes no more than the wait needs: with 12 minutes left and items of 5
        // minutes, a stack of 10 loses only 3. Once the end has reached the present, further
        // stacks use 0.
        std::int64_t used = std::min<std::int64_t>(count, (endTm - serverTime() + each - 1) / each);
        player.pay({{EResourceType::Item, id, used}});
        // The last item may overshoot. Three items of 5 minutes against 12 left would put the end
        // 3 minutes into the past, so it stops at the present.
        endTm = std::max(endTm - used * each, serverTime());
    }
}

// ---- Buildings

static void answerWithLand(Player& player, HomelandAnswer& ack) {
    // The land is read after closeLand, so the answer includes whatever closing it changes.
    closeLand(player);
    ack.HomelandInfo = player.read(keptLand).info;
}

SERVE(GS_Homeland_BuildCreate) {
    HomelandInfo& land = openLand(player);
    need(need(homeBuildRecords.getRecord(req.Type)).isOffered());
    int limit = need(entryOf(land.BuildType.TypeList, &HomeTypeLimit::Type, req.Type), EErrorCode::Locked).Limit;
    // Counts the buildings before the new one joins them: with a limit of 3, the third is accepted
    // at a count of 2.
    need(std::ranges::count(land.MapInfo.BuildList, req.Type, &HomeBuild::Type) < limit, EErrorCode::LimitReached);
    HomeBuild& build = addBuild(player[keptLand], req.Type, req.XY);
    need(fitsOnLand(land, build), EErrorCode::PlaceTaken);
    // A new building has no wait, so it skips beginWork and its queue check, and diamonds only
    // fill in for missing resources.
    payWork(player, levelOf(build).costList, 0, req.UseDiamond);
    ack.BuildId = build.BuildId;
    answerWithLand(player, ack);
}

SERVE(GS_Homeland_BuildUpgrade) {
    HomelandInfo& land = openLand(player);
    HomeBuild& build = needBuild(land, req.BuildId);
    // One building can't have two upgrades at once. This also means that beginWork doesn't count
    // the building itself as busy.
    need(!build.EndTm, EErrorCode::InUse);
    auto& next = need(nextLevelOf(build), EErrorCode::MaxLevel);
    need(isResearched(land, next.techId), EErrorCode::Locked);
    // The main tower rises only when every main task has reached its END state; other buildings
    // skip this.
    if (build.Type == EHomeBuildType::MainTower)
        for (auto& task : land.MainTask) need(task.State == ECommonState::END, EErrorCode::TargetNotReached);
    // Only the end time is set here, and Level stays as it is. The queue is checked before
    // anything is paid.
    build.EndTm = beginWork(player, next, req.UseDiamond, land.MapInfo.BuildList, land.BaseInfo.BuildQueue);
    answerWithLand(player, ack);
}

SERVE(GS_Homeland_BuildSpeedItem) {
    speedWithItems(player, needBuild(openLand(player), req.BuildId).EndTm, req.ItemList, EItemType::HomeBuildSpeed);
    answerWithLand(player, ack);
}

SERVE(GS_Homeland_BuildSpeedDiamond) {
    finishWithDiamonds(player, needBuild(openLand(player), req.BuildId).EndTm);
    answerWithLand(player, ack);
}

// Pays back half the cost of all its levels, and of one that is being built.
SERVE(GS_Homeland_BuildDestroy) {
    HomelandInfo& land = openLand(player);
    // A copy, because the entry is erased before its level and end time are read for the refund.
    const HomeBuild gone = needBuild(land, req.BuildId);
    need(homeBuildRecords[gone.Type].destroy);
    std::erase_if(land.MapInfo.BuildList, [&](auto& build) { return build.BuildId == req.BuildId; });
    // A building at level 3 with an upgrade under way pays back levels 1 to 4, since the fourth
    // was paid at its start. Each cost is halved by itself and rounded down, so 25 gives 12.
    for (int level = 1; level <= gone.Level + (gone.EndTm > 0); ++level)
        for (auto& cost : homeBuildUpgradeRecords(gone.Type, level).costList)
            player.give({{cost.Type, cost.Id, cost.Count / 2}}, false);
    ack.BuildId = req.BuildId;
    answerWithLand(player, ack);
}

SERVE(GS_Homeland_BuildMove) {
    HomelandInfo& land = openLand(player);
    HomeBuild& build = needBuild(land, req.BuildId);
    need(build.Type != EHomeBuildType::MainTower);
    build.XY = req.XY;
    need(fitsOnLand(land, build), EErrorCode::PlaceTaken);
    recount(player);
    ack.MapInfo = land.MapInfo;
}

// ---- Research

static void answerWithResearch(Player& player, Researched& ack) {
    closeLand(player);
    ack.TechInfo = player.read(keptLand).info.TechInfo;
    ack.BuildType = player.read(keptLand).info.BuildType;
}

// Returns a reference into the stored list, so the speed-ups change the research itself. A
// technology that was never begun has no entry and fails here.
static std::int64_t& endOfResearch(Player& player, int techId) {
    return need(entryOf(openLand(player).TechInfo.TechList, &HomeTech::TechId, techId)).EndTm;
}

SERVE(GS_HomelandTech_Active) {
    HomelandInfo& land = openLand(player);
    auto& techs = land.TechInfo.TechList;
    auto& row = need(homeTechRecords.getRecord(req.TechId));
    // An entry is made when research begins, so this refuses both finished technologies and those
    // still in work.
    need(!entryOf(techs, &HomeTech::TechId, row.id), EErrorCode::OwnedAlready);
    need(towerLevel(land) >= row.unlockLvl, EErrorCode::Locked);
    for (int before : row.unlock) need(isResearched(land, before), EErrorCode::Locked);
    // The queues are counted and the cost paid before the new entry joins the list, so it doesn't
    // count against itself.
    techs.push_back({row.id, beginWork(player, row, req.UseDiamond, techs, land.BaseInfo.TechQueue)});
    answerWithResearch(player, ack);
}

SERVE(GS_HomelandTech_SpeedItem) {
    speedWithItems(player, endOfResearch(player, req.TechId), req.ItemList, EItemType::HomeTechSpeed);
    answerWithResearch(player, ack);
}

SERVE(GS_HomelandTech_SpeedDiamond) {
    finishWithDiamonds(player, endOfResearch(player, req.TechId));
    answerWithResearch(player, ack);
}

// ---- More queues

static void buyQueue(Player& player, int& bought, const HomeBase::Work& work, QueueBought& ack) {
    // Compares the old count and then raises it: with a buyNum of 2, the purchase at 1 passes and
    // leaves 2, and the next is refused.
    need(bought++ < work.queue.buyNum, EErrorCode::LimitReached);
    player.pay({work.queue.buyCost});
    closeLand(player);
    ack.BaseInfo = player.read(keptLand).info.BaseInfo;
}

SERVE(GS_Homeland_BuyQueue) { buyQueue(player, openLand(player).BaseInfo.BuyBuildQueue, kHomeBaseTable->build, ack); }

SERVE(GS_HomelandTech_BuyQueue) {
    // The land is opened for its effect alone, because this count lies in keptLand itself and not
    // in the info that openLand returns.
    openLand(player);
    buyQueue(player, player[keptLand].boughtTechQueues, kHomeBaseTable->tech, ack);
}
