// The endless mine: a shaft six cells wide, dug with three tools while its event runs
#pragma once
#include "protocol/data_change.h"
#include "protocol/enums.h"

inline constexpr int MineColumns = 6, MineRowsInReach = 7;  // the rows above the depth can be worked on
inline constexpr int MineOre = 10002, MinePickaxe = 10003, MineDrill = 10004, MineBomb = 10005;  // props
inline constexpr std::array MineTools{MinePickaxe, MineDrill, MineBomb};

struct EEndlessMinePlotType {
    static constexpr int Empty = 0, Clod = 1, Stone = 2, Copper = 3, Iron = 4, Gold = 5, Diamond = 6, Box = 7,
                         Drill = 8, Bomb = 9, Pickaxe = 10;
};

struct MineTargetInfo {
    int Index = 0, Target = 0, State = ECommonState::NO;
    ::AwardList AwardList;
    FIELDS(MineTargetInfo, Index, Target, State, AwardList)
};
struct MineExchangeInfo {
    int Index = 0, Cost = 0, Limit = 0, Count = 0;  // Cost: ore for one; Limit 0: unlimited
    ::AwardList AwardList;
    FIELDS(MineExchangeInfo, Index, Cost, Limit, Count, AwardList)
    bool soldOut() const { return Limit != 0 && Count >= Limit; }
};
struct MinePropsInfo {
    int PropsId = 0, Count = 0;
    int DailyCount = 0, BuyCount = 0;  // purchases allowed in a day, and made today
    FIELDS(MinePropsInfo, PropsId, Count, DailyCount, BuyCount)
};
struct EndlessMineBaseInfo {
    std::int64_t StartTm = 0, EndTm = 0;
    int Depth = 0;
    std::vector<MineTargetInfo> TargetList;  // by rising depth
    std::vector<MineExchangeInfo> ExchangeList;
    std::vector<MinePropsInfo> PropsList;
    FIELDS(EndlessMineBaseInfo, StartTm, EndTm, Depth, TargetList, ExchangeList, PropsList)
};
SECTION(::EndlessMineBaseInfo, EndlessMineBaseInfo)  // as it was at the login

struct MineCellInfo {
    int Index = 0;  // counted row by row
    int Plot = EEndlessMinePlotType::Empty, Visible = ETrueORFalse::False;
    int Prog = 0;  // above 0: a stone is cracked
    FIELDS(MineCellInfo, Index, Plot, Visible, Prog)
    bool isEmpty() const { return Plot == EEndlessMinePlotType::Empty; }
    // The pickaxe needs something to hit, drill and bomb need an empty cell.
    bool takes(int tool) const { return Visible == ETrueORFalse::True && isEmpty() != (tool == MinePickaxe); }
};
struct MineRowInfo {
    int Row = 0;
    std::vector<MineCellInfo> CellList;
    FIELDS(MineRowInfo, Row, CellList)
};
struct EndlessMineInfo {
    ::EndlessMineBaseInfo EndlessMineBaseInfo;
    std::vector<MineRowInfo> EndlessMineMap;
    FIELDS(EndlessMineInfo, EndlessMineBaseInfo, EndlessMineMap)
};

struct MinePlace {
    int row = 0, column = 0;
};
// The drill clears its column and widens at the bottom, the bomb clears a diamond. Nothing reaches below `depth`.
constexpr bool isInReach(int tool, MinePlace aim, MinePlace cell, int depth) {
    int across = std::max(cell.column - aim.column, aim.column - cell.column);
    int down = std::max(cell.row - aim.row, aim.row - cell.row);
    if (cell.row > depth || cell.row < depth - MineRowsInReach) return false;
    if (tool == MineDrill) return across == 0 || (across == 1 && cell.row == depth - 1);
    return across + down <= (tool == MineBomb ? 2 : 0);
}

struct GS_EndlessMine_Data_Req {
    FIELDS(GS_EndlessMine_Data_Req)
    bool open = false;  // the answer opens the window
};
struct GS_EndlessMine_Data_Ack {
    ::EndlessMineInfo EndlessMineInfo;
    FIELDS(GS_EndlessMine_Data_Ack, EndlessMineInfo)
};

struct MineStroke {
    int Index = 0;  // of the cell
    FIELDS(MineStroke, Index)
};
struct MineDug : Changed {
    ::EndlessMineInfo EndlessMineInfo;
    FIELDS_OF(Changed, MineDug, EndlessMineInfo)
};
struct GS_EndlessMine_Dig_Req : MineStroke {
    FIELDS_OF(MineStroke, GS_EndlessMine_Dig_Req)
};
struct GS_EndlessMine_Dig_Ack : MineDug {
    FIELDS_OF(MineDug, GS_EndlessMine_Dig_Ack)
};
struct GS_EndlessMine_Drill_Req : MineStroke {
    FIELDS_OF(MineStroke, GS_EndlessMine_Drill_Req)
};
struct GS_EndlessMine_Drill_Ack : MineDug {
    FIELDS_OF(MineDug, GS_EndlessMine_Drill_Ack)
};
struct GS_EndlessMine_Bomb_Req : MineStroke {
    FIELDS_OF(MineStroke, GS_EndlessMine_Bomb_Req)
};
struct GS_EndlessMine_Bomb_Ack : MineDug {
    FIELDS_OF(MineDug, GS_EndlessMine_Bomb_Ack)
};

struct MineTraded : Changed {
    ::EndlessMineBaseInfo EndlessMineBaseInfo;
    FIELDS_OF(Changed, MineTraded, EndlessMineBaseInfo)
};
struct GS_EndlessMine_TargetAward_Req {
    int Index = 0;
    FIELDS(GS_EndlessMine_TargetAward_Req, Index)
};
struct GS_EndlessMine_TargetAward_Ack : MineTraded {
    FIELDS_OF(MineTraded, GS_EndlessMine_TargetAward_Ack)
};
struct GS_EndlessMine_ExchangeAward_Req {
    int Index = 0, Count = 1;
    FIELDS(GS_EndlessMine_ExchangeAward_Req, Index, Count)
};
struct GS_EndlessMine_ExchangeAward_Ack : MineTraded {
    FIELDS_OF(MineTraded, GS_EndlessMine_ExchangeAward_Ack)
};
struct GS_EndlessMine_PropsBuy_Req {
    int PropsId = 0;
    FIELDS(GS_EndlessMine_PropsBuy_Req, PropsId)
};
struct GS_EndlessMine_PropsBuy_Ack : MineTraded {
    FIELDS_OF(MineTraded, GS_EndlessMine_PropsBuy_Ack)
};
