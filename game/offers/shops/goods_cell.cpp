/*
 * Fills two optional parts of a goods cell, each hidden when its value is 0: what is left of a
 * purchase limit, and the discount badge.
 */
#include "game/offers/shops/goods_cell.h"

#include "game/common/tables/world_tables.h"
#include "protocol/goods.h"

static std::string periodWord(int refreshType) {
    switch (refreshType) {
        case ERefreshType::Daily: return getStringTable(11577) + " ";    // "Left today"
        case ERefreshType::Weekly: return getStringTable(11611) + " ";   // "Left this week"
        case ERefreshType::Monthly: return getStringTable(11578) + " ";  // "Left this month"
    }
    return "";
}

void showLimit(Panel cell, int limit, int bought, int refreshType) {
    cell.show("limit", limit != 0);
    // A limit of 5 with 7 bought reads 0/5, as the rest can't drop below zero.
    cell.text("limit", "%s%d/%d", periodWord(refreshType), std::max(0, limit - bought), limit);
}

void showDiscount(Panel cell, int tenthsPaid) {
    cell.show("off", tenthsPaid != 0);
    if (tenthsPaid) cell.picture("off", getOffPath(tenthsPaid));
}
