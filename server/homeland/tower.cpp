// The main tower's tasks and light, and the handbook.
#include "protocol/homeland.h"
#include "server/common/calendar.h"
#include "server/common/claim.h"
#include "server/common/tasks.h"
#include "server/homeland/land.h"

// Sells brightness for the main tower and pays the awards of its tasks and of the handbook. The
// handbook works in two steps: claims for building levels add to `TotalScore`, and that score then
// opens the target awards. `closeLand` rebuilds `MainTask`, so a task reference must not be used
// after it.
SERVE(GS_Homeland_MainTaskAward) {
    HomelandInfo& land = openLand(player);
    TaskInfo& task = need(entryOf(land.MainTask, &TaskInfo::TaskId, req.TaskId));
    claimOnce(task.State);
    player.give(homeMainTaskRecords[req.TaskId].awardList);
    closeLand(player);
    ack.MainTask = land.MainTask;
}

// At full brightness this only makes the light last longer.
SERVE(GS_Homeland_MainTowerBuff) {
    HomelandInfo& land = openLand(player);
    auto& buff = kHomeBaseTable->mainTower.buff;
    player.pay({buff.cost});
    land.MapInfo.MainTower.Light = std::min(land.MapInfo.MainTower.Light + buff.incr, MostHomeLight);
    // Restarts the period, so a whole one passes before the next fading.
    player[keptLand].litTm = serverTime();
    did(player, ETaskType::HomelandTowerBoost);
    closeLand(player);
    ack.MapInfo = land.MapInfo;
    ack.MainTask = land.MainTask;
}

SERVE(GS_Homeland_HandBookScore) {
    HomeHandBook& book = openLand(player).HandBook;
    auto& entry = need(entryOf(book.BuildList, &HomeBookEntry::Type, req.Type));
    need(entry.Record < entry.Reach, EErrorCode::AwardTaken);
    // `Record` is raised before the lookup: from 2, the row of level 3 is added. Each request
    // claims one level.
    book.TotalScore += homeBuildUpgradeRecords(entry.Type, ++entry.Record).handBook;
    ack.HandBook = book;
}

// Claims are stored as a single score, so a claim pays the lower targets, too.
SERVE(GS_Homeland_HandBookTargetAward) {
    HomeHandBook& book = openLand(player).HandBook;
    need(homeHandBookRecords.getRecord(req.Score));
    need(req.Score > book.RecordScore, EErrorCode::AwardTaken);
    need(req.Score <= book.TotalScore, EErrorCode::TargetNotReached);
    // With targets 10, 20 and 30 and `RecordScore` 10, a claim for 30 pays 20 and 30.
    for (auto& target : homeHandBookRecords)
        if (target.score > book.RecordScore && target.score <= req.Score) player.give(target.awardList);
    book.RecordScore = req.Score;
    closeLand(player);
    ack.HandBook = book;
}
