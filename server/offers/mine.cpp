// The endless mine. Each week brings a new shaft. Rows are made when needed, and dropped once out of reach.
#include "protocol/mine.h"

#include "game/common/tables/challenge_tables.h"
#include "game/common/tables/progress_tables.h"
#include "protocol/entry_of.h"
#include "server/common/calendar.h"
#include "server/common/claim.h"
#include "server/common/lottery.h"
#include "server/common/mail.h"
#include "server/common/players.h"

namespace {
// Gives each player a mine for the week, held in two records: the base info with depth, targets,
// offers and tools, and the shaft with its rows of cells. beginRound replaces both together.
// Requests pass through mineOf first, which begins a round that is due and refreshes the counts,
// so the shaft must be fetched after that call. A strike pays for the tool, empties the cells in
// reach, and lets settle light, lengthen and trim the shaft before the whole mine is sent back.
struct MinePlotRow {
    int plot = 0, weight = 0;
    AwardList awardList;
    FIELDS(MinePlotRow, plot, weight, awardList)
};
TABLE(MinePlotRow, qnMinePlotTable, "config/server/minePlots")
TABLE(MineTargetInfo, qnMineTargetTable, "config/server/mineTargets")
TABLE(MineExchangeInfo, qnMineExchangeTable, "config/server/mineExchanges")
}

using Plot = EEndlessMinePlotType;
using Shaft = std::vector<MineRowInfo>;
constexpr Cycle MineRounds{.every = Week, .begins = 4 * Day};  // from Friday to Friday
constexpr int RowsBelowDepth = 6;
static const Kept<Shaft> shaftOf{"MineShaft"};

static int rollPlot() { return drawLot(qnMinePlotTable.records(), &MinePlotRow::weight).plot; }

static void deepen(Shaft& shaft, int depth) {
    // Rows are numbered from -MineRowsInReach, so at depth 0 settle has nothing to drop yet. Later
    // calls go on after the last row, which keeps the numbers free of gaps.
    for (int row = shaft.empty() ? -MineRowsInReach : shaft.back().Row + 1; row <= depth + RowsBelowDepth; ++row) {
        bool surface = shaft.empty();  // the top row is open to the sky
        auto& cells = shaft.emplace_back(MineRowInfo{.Row = row}).CellList;
        // The index runs on across rows: the first cell has 1, the first of the second row
        // MineColumns + 1. strike turns it back into row and column, so both formulas must change
        // together.
        for (int column = 0; column < MineColumns; ++column)
            cells.push_back({.Index = (row + MineRowsInReach) * MineColumns + column + 1,
                             .Plot = surface ? Plot::Clod : rollPlot(),
                             .Visible = surface ? ETrueORFalse::True : ETrueORFalse::False});
    }
}

// Light spreads from each open cell to its four neighbours, and so through caves. Returns the deepest open row.
static int uncover(Shaft& shaft) {
    // Takes a position in the shaft, not a Row number. Positions outside count as closed, so the
    // edges need no care below.
    auto isOpen = [&](int row, int column) {
        if (row < 0 || row >= std::ssize(shaft) || column < 0 || column >= MineColumns) return false;
        return shaft[row].CellList[column].takes(MineDrill);
    };
    int deepest = shaft.front().Row - 1;
    for (bool more = true; std::exchange(more, false);)
        for (int row = 0; row < std::ssize(shaft); ++row)
            for (int column = 0; column < MineColumns; ++column) {
                MineCellInfo& cell = shaft[row].CellList[column];
                if (isOpen(row, column)) deepest = std::max(deepest, shaft[row].Row);
                if (cell.Visible == ETrueORFalse::True) continue;
                if (isOpen(row - 1, column) || isOpen(row + 1, column) || isOpen(row, column - 1) ||
                    isOpen(row, column + 1)) {
                    cell.Visible = ETrueORFalse::True;
                    more = true;
                }
            }
    return deepest;
}

// Always leaves a row to dig below the deepest open cell.
static void settle(Shaft& shaft, int& depth) {
    // New rows may bring open cells that reach deeper still, so this repeats until the depth
    // holds. With the deepest open cell in row 3 the depth becomes 5: strike then accepts rows up
    // to 4, and deepen makes rows down to 11.
    for (int wanted; (wanted = uncover(shaft) + 2) > depth;) deepen(shaft, depth = wanted);
    // Rows go only from the top, so strike can still find a row by its distance from the first.
    std::erase_if(shaft, [&](auto& row) { return row.Row < depth - MineRowsInReach; });
}

static void giveTools(Player& player, int MineTool::* count) {
    for (int tool : MineTools)
        if (int given = kEndlessMineBaseTable->toolOf(tool).*count)
            player.give({{EResourceType::Props, tool, given}}, false);
}

static void beginRound(Player& player, Period round) {
    // Must come before the old record is overwritten on the next line.
    sendUnclaimed(player, unclaimed(player.read(g_GameData::EndlessMineBaseInfo)));
    auto& mine = player[g_GameData::EndlessMineBaseInfo] = {.StartTm = round.start, .EndTm = round.end};
    mine.TargetList.assign(qnMineTargetTable.begin(), qnMineTargetTable.end());
    mine.ExchangeList.assign(qnMineExchangeTable.begin(), qnMineExchangeTable.end());
    mine.PropsList = {{MineOre}};
    for (int tool : MineTools)
        mine.PropsList.push_back({.PropsId = tool, .DailyCount = kEndlessMineBaseTable->toolOf(tool).dailyNum});
    deepen(player[shaftOf] = {}, mine.Depth);
    giveTools(player, &MineTool::firstStock);
}

// Begins a new round if due, and counts the tools in the bag.
static EndlessMineBaseInfo& mineOf(Player& player) {
    // An empty shaft also calls for a new round, since strike and uncover use its first row.
    if (Period round = MineRounds.current();
        player.read(g_GameData::EndlessMineBaseInfo).StartTm != round.start || player.read(shaftOf).empty())
        beginRound(player, round);
    EndlessMineBaseInfo& mine = player[g_GameData::EndlessMineBaseInfo];
    for (auto& props : mine.PropsList) props.Count = int(player.count(EResourceType::Props, props.PropsId));
    // Only targets still at NO are raised, so a claimed one is not offered again.
    for (auto& target : mine.TargetList)
        if (target.State == ECommonState::NO && mine.Depth >= target.Target) target.State = ECommonState::YES;
    return mine;
}
// Braces evaluate from left to right, so the shaft is read after mineOf may have replaced it.
static EndlessMineInfo wholeMineOf(Player& player) { return {mineOf(player), player.read(shaftOf)}; }

ENTERS(mine) { mineOf(player); }
NEW_DAY(mine) {
    for (auto& props : player[g_GameData::EndlessMineBaseInfo].PropsList) props.BuyCount = 0;
    giveTools(player, &MineTool::dailyGift);
}

static EndlessMineInfo strike(Player& player, int tool, int index) {
    int& depth = mineOf(player).Depth;
    Shaft& shaft = player[shaftOf];
    // Index 0 would give column -1, as the remainder keeps the sign.
    need(index > 0);
    const MinePlace aim{(index - 1) / MineColumns - MineRowsInReach, (index - 1) % MineColumns};
    need(aim.row >= shaft.front().Row && aim.row < depth &&
         shaft[aim.row - shaft.front().Row].CellList[aim.column].takes(tool));
    player.pay({{EResourceType::Props, tool, 1}});

    AwardList finds;
    for (auto& row : shaft)
        for (int column = 0; column < MineColumns; ++column) {
            MineCellInfo& cell = row.CellList[column];
            if (!isInReach(tool, aim, {row.Row, column}, depth)) continue;
            // Stone needs two blows of the pickaxe: the first only raises Prog from 0 to 1, the
            // second finds it at 1 and goes on to empty the cell. Other tools empty it at once.
            if (tool == MinePickaxe && cell.Plot == Plot::Stone && cell.Prog++ == 0) continue;
            auto& inside = qnMinePlotTable[cell.Plot].awardList;
            finds.insert(finds.end(), inside.begin(), inside.end());
            cell = {.Index = cell.Index, .Visible = ETrueORFalse::True};
        }
    player.give(mergeAwards(finds));
    settle(shaft, depth);
    return wholeMineOf(player);
}

SERVE(GS_EndlessMine_Data) { ack.EndlessMineInfo = wholeMineOf(player); }
SERVE(GS_EndlessMine_Dig) { ack.EndlessMineInfo = strike(player, MinePickaxe, req.Index); }
SERVE(GS_EndlessMine_Drill) { ack.EndlessMineInfo = strike(player, MineDrill, req.Index); }
SERVE(GS_EndlessMine_Bomb) { ack.EndlessMineInfo = strike(player, MineBomb, req.Index); }

SERVE(GS_EndlessMine_TargetAward) {
    auto& target = need(entryOf(mineOf(player).TargetList, &MineTargetInfo::Index, req.Index));
    claimOnce(target.State);
    player.give(target.AwardList);
    ack.EndlessMineBaseInfo = mineOf(player);
}

SERVE(GS_EndlessMine_ExchangeAward) {
    auto& offer = need(entryOf(mineOf(player).ExchangeList, &MineExchangeInfo::Index, req.Index));
    // A Limit of 0 means no limit. With a limit of 5 and 3 taken, 2 more pass and 3 are refused.
    offer.Count += req.Count;
    need(offer.Limit == 0 || offer.Count <= offer.Limit, EErrorCode::LimitReached);
    player.pay({{EResourceType::Props, MineOre, std::int64_t(offer.Cost) * req.Count}});
    // A copy, as the offer itself must keep the amounts for a single exchange.
    AwardList awards = offer.AwardList;
    for (auto& award : awards) award.Count *= req.Count;
    player.give(awards);
    ack.EndlessMineBaseInfo = mineOf(player);
}

SERVE(GS_EndlessMine_PropsBuy) {
    auto& props = need(entryOf(mineOf(player).PropsList, &MinePropsInfo::PropsId, req.PropsId));
    // The count before this purchase is compared: with a DailyCount of 2, counts 0 and 1 pass, and
    // 2 is refused until NEW_DAY sets it back to 0.
    need(props.BuyCount++ < props.DailyCount, EErrorCode::LimitReached);
    const MineTool& tool = kEndlessMineBaseTable->toolOf(req.PropsId);
    player.pay(EMoneyType::Diamond, tool.diamond);
    player.give(EResourceType::Props, req.PropsId, tool.count);
    ack.EndlessMineBaseInfo = mineOf(player);
}
