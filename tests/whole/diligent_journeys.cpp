// Fights away from the campaign: the sites of the world map, journeys with their own team, the mine and the contests.
#include "game/common/tables/challenge_tables.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/tables/world_tables.h"
#include "protocol/bloody.h"
#include "protocol/grade_race.h"
#include "protocol/mine.h"
#include "protocol/mirage.h"
#include "protocol/world.h"
#include "protocol/world_boss.h"
#include "server/modes/monopoly/voyage.h"
#include "tests/whole/diligent.h"

// ---- The world map

void Diligent::visitSites() {
    if (!may(GS_World_Data_Req{})) return;
    // Copied, because the requests below may change the kept world while its lists are being
    // walked.
    const WorldInfo world = read(g_GameData::WorldInfo);
    const WorldEventInfo& sites = world.EventInfo;
    for (auto& site : sites.RollingList) {
        repeat(GS_WorldEvent_Rolling_Req{{site.NodeId}}, kEventBaseTable->freeThrows);
        may(GS_WorldEvent_RollingEnd_Req{{site.NodeId}});
    }
    for (auto& site : sites.FingerList) {
        // Each accepted request is one more round. The first refusal ends the loop, and then the
        // site is closed.
        while (may(GS_WorldEvent_FingerStart_Req{{site.NodeId}, EFinger::Rock})) {
        }
        may(GS_WorldEvent_FingerEnd_Req{{site.NodeId}});
    }
    for (auto& site : sites.BoxList) may(GS_WorldEvent_Box_Req{{site.NodeId}});
    for (auto& site : sites.TurntableList) may(GS_WorldEvent_Turntable_Req{{site.NodeId}});
    for (auto& site : sites.ShopList)
        for (auto& goods : qnEventShopTable)
            if (canSpare(goods.cost)) may(GS_WorldEvent_ShopBuy_Req{{site.NodeId}, goods.index, 1});
    for (auto& site : sites.HorseList)
        fight(GS_WorldEvent_HorseFightStart_Req{{site.NodeId}}, GS_WorldEvent_HorseFightResult_Req{},
              COMBAT_TYPE_WORLDHORSE);
    for (auto& mine : world.ResList)
        fight(GS_WorldRes_FightStart_Req{{mine.NodeId}}, GS_WorldRes_FightResult_Req{}, COMBAT_TYPE_WORLDRES);
}

void Diligent::fightWorldBoss() {
    const int boss = read(g_GameData::WorldBossInfo).Bid;
    fight(GS_WorldBoss_FightStart_Req{boss}, GS_WorldBoss_FightResult_Req{boss}, COMBAT_TYPE_WORLDBOSS);
    repeat(GS_WorldBoss_SaoDang_Req{boss});
}

// ---- Journeys. The server refuses what doesn't suit the place, so the player simply tries.

void Diligent::climbMirage() {
    may(GS_Mirage_ChooseHero_Req{{FirstFormation, team_}});
    // The kind of a node isn't looked up: requests go out in turn and the first accepted one
    // decides, as || stops there. A barrack needs two, and the hero comes from the answer to the
    // first, so their order is fixed. If that choice is refused, the fight is still tried.
    auto enters = [&](int node) {
        return may(GS_Mirage_EventBox_Req{{node}}) || may(GS_Mirage_EventAltar_Req{{node}}) ||
               may(GS_Mirage_EventSpring_Req{{node}}) || may(GS_Mirage_EventBuff_Req{{node}, 1, team_.front()}) ||
               may(GS_Mirage_EventPortal_Req{{node}}) ||
               (may(GS_Mirage_EventBarrack_Req{{node}}) &&
                may(GS_Mirage_ChooseBarrackHero_Req{
                    {node}, answer<GS_Mirage_EventBarrack_Ack>().BarrackHeroList.front().TemplateId})) ||
               fight(GS_Mirage_FightStart_Req{{node}}, GS_Mirage_FightResult_Req{{node}}, COMBAT_TYPE_MIRAGE);
    };
    // The map is asked for again before each step, because the next row depends on where the
    // player stands now. The climb ends when no node of that row lets the player in.
    for (bool climbs = true; climbs && may(GS_Mirage_Data_Req{});) {
        auto map = answer<GS_Mirage_Data_Ack>().MirageInfo->MirageMapInfo;
        // RoleSite counts from one, so site 1 is MapInfo[0]. From row 3, only nodes of row 4 are
        // tried, and any_of stops at the first one entered.
        const int row = map.MapInfo[map.RoleSite - 1].XY[0];
        climbs =
            std::ranges::any_of(map.MapInfo, [&](auto& node) { return node.XY[0] == row + 1 && enters(node.Index); });
    }
    for (auto& layer : qnMirageLayerTable) may(GS_Mirage_LayerAward_Req{layer.layer});
}

void Diligent::sailRound() {
    // Counts down, so with 3 boards the order is 3, 2, 1. The award of a board is asked for before
    // the request to open it.
    for (int board = int(qnMonopolyTable.size()); board > 0; --board) {  // the last one that is open
        may(GS_Monopoly_PassAward_Req{board});
        may(GS_Monopoly_Open_Req{{FirstFormation, team_}, board});
    }
    // A reference, not a copy: the loop at the end needs the state that each request leaves
    // behind.
    auto& voyage = read(keptVoyage);
    auto answers = [&] {
        return may(GS_Monopoly_RandomTrigger_Req{}) || may(GS_Monopoly_AbilitySet_Req{team_.front()}) ||
               may(GS_Monopoly_RecoverSet_Req{team_.front()}) ||
               fight(GS_Monopoly_FightStart_Req{}, GS_Monopoly_FightResult_Req{}, COMBAT_TYPE_MONOPOLY) ||
               may(GS_Monopoly_FightSkip_Req{});
    };
    auto moves = [&] {
        return voyage.board.RoleState.mayThrow() ? may(GS_Monopoly_GoStart_Req{}) : may(GS_Monopoly_GoContinue_Req{});
    };
    // Stops when the voyage has no id, or when nothing that is tried is accepted, since the same
    // requests would otherwise repeat forever.
    while (voyage.id() && (voyage.waiting ? answers() : moves())) {
    }
}

void Diligent::digInMine() {
    constexpr int Strokes = 100;
    if (!may(GS_EndlessMine_Data_Req{})) return;
    EndlessMineInfo mine = answer<GS_EndlessMine_Data_Ack>().EndlessMineInfo;
    // The first parameter only carries the request type. Rows are searched from the last to the
    // first, and a cell is tried only if the tool is in stock and fits it. The return right after
    // storing the new map is needed, since the row and cell in hand belonged to the old one.
    auto strikes = [&]<class Req>(Req, int tool) {  // as deep as possible
        for (auto row = mine.EndlessMineMap.rbegin(); row != mine.EndlessMineMap.rend(); ++row)
            for (auto& cell : row->CellList)
                if (count(EResourceType::Props, tool) && cell.takes(tool) && may(Req{{cell.Index}})) {
                    mine = answer<GS_EndlessMine_Dig_Ack>().EndlessMineInfo;
                    return true;
                }
        return false;
    };
    // One stroke per round: the drill is preferred, then the bomb, then the pickaxe, and the next
    // round begins with the drill again. Ends early when all three find nothing.
    for (int strokes = 0; strokes < Strokes; ++strokes)
        if (!strikes(GS_EndlessMine_Drill_Req{}, MineDrill) && !strikes(GS_EndlessMine_Bomb_Req{}, MineBomb) &&
            !strikes(GS_EndlessMine_Dig_Req{}, MinePickaxe))
            break;
    for (auto& target : mine.EndlessMineBaseInfo.TargetList) may(GS_EndlessMine_TargetAward_Req{target.Index});
    // Dearest first: costs of 5, 20 and 10 are tried as 20, 10, 5, so cheap goods get what is
    // left.
    std::ranges::sort(mine.EndlessMineBaseInfo.ExchangeList, std::greater(), &MineExchangeInfo::Cost);
    for (auto& goods : mine.EndlessMineBaseInfo.ExchangeList) repeat(GS_EndlessMine_ExchangeAward_Req{goods.Index});
}

// ---- Contests

void Diligent::joinRace() {
    constexpr int Fights = 10;
    may(GS_GradeRace_SeasonInit_Req{});
    for (int fights = 0; fights < Fights && may(GS_GradeRace_Data_Req{}); ++fights) {
        may(GS_GradeRace_UpgradeConfirm_Req{});
        if (may(GS_GradeRace_SelectCombatList_Req{})) {
            auto rivals = answer<GS_GradeRace_SelectCombatList_Ack>().CombatList;
            auto power = [](auto& rival) { return rival.RoleBaseInfo.FV; };
            // The lowest FV is picked: of 900, 700 and 800, the rival with 700. Ties go to the
            // first in the list.
            auto weakest = std::ranges::min(rivals, {}, power).RoleBaseInfo.RoleId;
            fight(GS_GradeRace_SelectFightStart_Req{weakest}, GS_GradeRace_SelectFightResult_Req{},
                  COMBAT_TYPE_GRADERACESELECT);
        }
        fight(GS_GradeRace_UpgradeFightStart_Req{}, GS_GradeRace_UpgradeFightResult_Req{},
              COMBAT_TYPE_GRADERACEUPGRADE);
    }
    may(GS_GradeRace_TargetAward_Req{});
    may(GS_GradeRace_HistoryAward_Req{});
}

// Buys whatever the food is enough for.
void Diligent::joinContest() {
    // Kept as a reference, so AttackNum and Food are current at each test below.
    auto& contest = read(g_GameData::BloodyBaseInfo);
    // Each active hero offer is tried at place 1, 2 and so on until one is accepted.
    auto buy = [&] {
        if (!may(GS_Bloody_Data_Req{})) return;
        auto info = *answer<GS_Bloody_Data_Ack>().BloodyInfo;
        for (auto& offer : info.BloodyShopInfo.SlotList)
            for (int place = 1; offer.sellsHero() && offer.Active && place <= BloodyPlaces; ++place)
                if (may(GS_Bloody_ShopHeroBuy_Req{offer.Index, place})) break;
    };
    while (contest.AttackNum > 0) {
        if (!contest.AttackLevelId && !may(GS_Bloody_LevelStart_Req{})) break;
        // The present offers get their chance before the first refresh; after that, each refresh
        // is followed by another round of buying.
        buy();
        while (contest.Food > 0 && may(GS_Bloody_ShopRefresh_Req{})) buy();
        // If the fight leaves AttackNum as it was, say 3 before and 3 after, the outer loop might
        // never end, so it is left here.
        const int left = contest.AttackNum;
        fight(GS_Bloody_FightStart_Req{}, GS_Bloody_FightResult_Req{}, COMBAT_TYPE_BLOODY);
        if (contest.AttackNum == left) break;
    }
    for (auto& level : bloodyLevels) may(GS_Bloody_PassLevelAward_Req{level.id});
}
