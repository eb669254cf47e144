/*
 * Builds the starting state of both adventures from their tables, and finds what a fight on the
 * board gives. A mirage map is drawn at random within each row, while a board follows its table
 * cell by cell. eventOfLand supplies the event for each cell of a new board.
 */
#include "game/common/tables/journey_tables.h"

#include "engine/base/random.h"

// Rows are staggered: columns 1, 3, 5 on odd rows and 2, 4 on even ones. A lone node is as central as possible.
static int columnOf(int place, int count, int row) {
    if (count == 1) return row % 2 ? 3 : 4;
    // Places count from 1: on odd rows 1, 2, 3 become columns 1, 3, 5, and on even rows 1, 2
    // become 2, 4.
    return 2 * place - row % 2;
}

MirageMapInfo makeMirageMap(int layer) {
    MirageMapInfo map;
    for (auto& row : qnMirageMapTable) {
        if (row.layer != layer) continue;
        int count = int(row.events.size()), place = 0;
        // The drawn numbers are used as a shuffle counting from 1, hence the - 1 below. Index runs
        // on across the rows, while place starts again in each.
        for (int drawn : getRandomIndex(count, count))
            map.MapInfo.push_back({.Index = int(map.MapInfo.size()) + 1,
                                   .XY = {row.row, columnOf(++place, count, row.row)},
                                   .Event = row.events[drawn - 1]});
    }
    return map;
}

int eventOfLand(int landType) {
    if (isResourceLand(landType)) return EMonopolyEventType::Res;
    return landType == EMonopolyLandType::Rebirth ? EMonopolyEventType::Rebirth : landType;  // the rest are identical
}

MonopolyInfo makeBoard(int boardId) {
    constexpr int IdsPerBoard = 100;
    MonopolyInfo board{.OpenInfo = {.MonopolyId = boardId, .PassAward = ECommonState::NO}};
    for (int cell = 1; cell <= MONOPOLY_MAX_CELL; ++cell) {
        // Board 3, cell 7 is row 307. This leaves room for 99 cells before the ids run into the
        // next board's.
        auto& land = qnMonopolyLandMapTable[boardId * IdsPerBoard + cell];
        board.LandList.push_back(
            {.Index = cell, .LandId = land.id, .LandType = land.landType, .EventType = eventOfLand(land.landType)});
    }
    return board;
}

BoardLoot lootOfFight(int boardId, int landId, int event) {
    using Kind = EMonopolyEventType;
    // Either record may be null, so each branch tests the one it reads. Other events fall through
    // to empty loot with randBox -1.
    auto board = qnMonopolyTable.getRecord(boardId);
    auto land = qnMonopolyLandMapTable.getRecord(landId);
    if (land && (event == Kind::Fight || event == Kind::Level4))
        return {land->npcAwardList, land->npcAwardShow, land->npcAwardRandid};
    if (board && event == Kind::FightElite)
        return {board->eliteAwardList, board->eliteAwardShow, board->eliteAwardRandid};
    if (board && event == Kind::FightBoss) return {board->bossAwardList, board->bossAwardShow, board->bossAwardRandid};
    return {};
}

int reviveItemId() {
    auto item = std::ranges::find(qnItemTable, EItemType::Revive, &ItemRow::type);
    return item == qnItemTable.end() ? 0 : item->id;
}
