// Treasures: each is woken and raised with copies of its own item.
#pragma once
#include "game/common/foundation/handler.h"
#include "game/common/tables/relic_tables.h"
#include "protocol/treasure.h"

class tzTreasureHandler : public Handler {
public:
    bool isTreasureActived(int id) const { return getTreasureInfo(id); }
    bool isCanActive(const TreasureRow& treasure) const;
    bool isCanUp(const TreasureRow& treasure) const;
    bool hasRedPoint() const;
    std::vector<const TreasureRow*> getTreasureListByType(int heroType) const;  // a hall, the best first

private:
    const ActiveTreasureInfo* getTreasureInfo(int id) const;  // null while it sleeps
};
HANDLER(53, kTreasureHandler, tzTreasureHandler)
