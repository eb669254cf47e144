/*
 * Selects player styles, frames and talk lines for display, and tells the experience that a level
 * needs.
 */
#include "game/common/tables/player_tables.h"

#include "game/common/foundation/any_of.h"
#include "game/common/text/markup.h"

int getExpNeed(int level) {
    // A row's exp leads up to its own level, so the need at level 5 stands in row 6.
    auto next = qnPlayerUpgradeTable.getRecord(level + 1);
    return next ? next->exp : qnPlayerUpgradeTable[level].exp;
}

template <class Row>
static std::vector<const Row*> released(const Table<Row>& table) {
    std::vector<const Row*> list;
    for (auto& row : table)
        if (g_VersionMgr::isReleased(row.version)) list.push_back(&row);
    // Rows without a sort field, such as LoginStyleRow, keep the table's order, as do equal ones.
    if constexpr (requires(Row& row) { row.sort; }) std::ranges::stable_sort(list, {}, &Row::sort);
    return list;
}
std::vector<const HeadFrameRow*> getHeadFrameList() { return released(qnHeadFrameTable); }
std::vector<const PlayerStyleRow*> getPlayerStyleList() { return released(qnPlayerStyleTable); }
std::vector<const LoginStyleRow*> getLoginStyleList() { return released(qnLoginStyleTable); }

std::string MainTalkRow::text() const {
    // Without desc, the line is built as "[desc1]desc2".
    return desc.empty() ? GetTempStringTranslate("[" + desc1() + "]" + desc2()) : GetTempStringTranslate(desc(), false);
}

std::string getRandomDesc() {
    auto& talks = qnMainTalkTable.records();
    return talks.empty() ? "" : anyOf(talks).text();
}
