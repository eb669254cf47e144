// The player's land: its buildings, invaders and the wild around it.
#include "game/common/tables/wild_tables.h"
#include "protocol/homeland_force.h"
#include "protocol/homeland_wild.h"
#include "server/homeland/land.h"
#include "tests/whole/diligent.h"

// The first request must be accepted, since build() and exploreWild() work from keptLand. A
// refusal ends the visit before the award requests too.
void Diligent::tendLand() {
    if (!may(GS_Homeland_Data_Req{})) return;
    build();
    exploreWild();
    // Loops over a copy of the tasks, so a change to keptLand during a request can't upset the
    // iteration.
    for (auto& task : std::vector(read(keptLand).info.MainTask)) may(GS_Homeland_MainTaskAward_Req{task.TaskId});
    for (auto& type : homeBuildRecords) repeat(GS_Homeland_HandBookScore_Req{type.type});
    for (auto& target : homeHandBookRecords) may(GS_Homeland_HandBookTargetAward_Req{target.score});
}

void Diligent::build() {
    // Takes the request by value, so each call fills in its own copy. With 3 of an item in stock,
    // all 3 go into one request; items the player lacks are passed over.
    auto hurry = [this](auto request) {
        for (auto& item : homeSpeedItemRecords)
            if (int have = int(count(EResourceType::Item, item.id))) {
                request.ItemList = {{item.id, have}};
                may(request);
            }
    };
    for (auto& tech : homeTechRecords)
        if (may(GS_HomelandTech_Active_Req{tech.id})) hurry(GS_HomelandTech_SpeedItem_Req{tech.id});
    for (auto [type, limit] : std::vector(read(keptLand).info.BuildType.TypeList)) {
        // Gathered anew for each type, so a building that keptLand gained in an earlier round is
        // also kept clear of. Without a free place the type is skipped.
        std::vector<Footprint> others;
        for (auto& build : read(keptLand).info.MapInfo.BuildList) others.push_back(footprintOf(build));
        auto place = findFreePlace(MainTowerGround.at, homeBuildRecords[type].length, others);
        if (place) may(GS_Homeland_BuildCreate_Req{type, *place});
    }
    for (auto& build : std::vector(read(keptLand).info.MapInfo.BuildList)) {  // the tower is the first
        if (may(GS_Homeland_BuildUpgrade_Req{build.BuildId})) hurry(GS_Homeland_BuildSpeedItem_Req{build.BuildId});
        may(GS_Homeland_ProduceHeroSetFast_Req{build.BuildId});
        may(GS_Homeland_HouseHeroSetFast_Req{build.BuildId});
    }
}

// Fights cost light, which research needs first.
void Diligent::defendLand() {
    if (!may(GS_Homeland_Data_Req{})) return;
    auto* store = entryOf(read(keptLand).info.MoneyList, &HomeMoney::MoneyType, EMoneyType::HomeLight);
    // Compares with half the store in whole numbers: with a limit of 1000, the player stays home
    // at 499 light and fights at 500.
    if (money(EMoneyType::HomeLight) < store->Limit / 2) return;
    may(GS_Homeland_MainTowerBuff_Req{});
    for (auto& invader : std::vector(read(keptLand).info.ForceInfo.EnemyList))
        fight(GS_HomelandForce_FightStart_Req{invader.RoleId}, GS_HomelandForce_FightResult_Req{invader.RoleId},
              COMBAT_TYPE_HOMELANDFORCE);
    fight(GS_HomelandForce_BossFightStart_Req{}, GS_HomelandForce_BossFightResult_Req{}, COMBAT_TYPE_HOMELANDBOSS);
}

void Diligent::exploreWild() {
    // A copy, so the loops over events and robbers go by the state at the start, whatever the
    // requests change.
    const WildEventInfo wild = read(keptLand).info.WildEvent;
    for (auto& event : wild.EventList) may(GS_HomelandWild_EventComplete_Req{event.NodeId});
    for (auto& place : std::vector(read(keptLand).info.MapInfo.ProduceList)) {
        if (place.Output) continue;  // only the airship's crew goes out
        // A scout takes the first event that is accepted. The break leaves just the inner loop,
        // and the next scout tries the events from the beginning again.
        for (auto& scout : place.HeroList)
            for (auto& event : wild.EventList)
                if (may(GS_HomelandWild_EventStart_Req{event.NodeId, event.EventId, scout.HeroTid})) break;
    }
    for (auto& robbers : wild.FightList)
        fight(GS_HomelandWild_EventFightStart_Req{robbers.NodeId, robbers.EventId},
              GS_HomelandWild_EventFightResult_Req{robbers.NodeId, robbers.EventId}, COMBAT_TYPE_HOMELANDWILD);
    for (auto& village : wildVillageRecords) {
        may(GS_HomelandWild_VillageUpgrade_Req{village.id});
        may(GS_HomelandWild_VillageTask_Req{village.id});
    }
}
