// Treasures: each is awakened and raised with copies of its own item
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/relic_tables.h"
#include "game/common/window/red_point.h"
#include "protocol/treasure.h"

EVENT(Event_Treasure_Data_Ack)

struct TreasureChange {
    int Id = 0, oldLevel = 0, Level = 0;
};

class tzTreasureHandler : public Handler {
public:
    int getTreasureLevel(int id) const;  // 0: not awakened
    bool isTreasureActived(int id) const { return getTreasureLevel(id) > 0; }
    const TreasureHallInfo& getHall(int heroType) const;                        // empty if the player has none
    std::vector<const TreasureRow*> getTreasureListByType(int heroType) const;  // one hall, best first
    std::vector<const TreasureRow*> getSurplusTreasures() const;                // at their cap, with copies left over

    bool isCanActive(const TreasureRow& treasure) const;
    bool isCanUp(const TreasureRow& treasure) const;
    bool isHaveCanAvtiveTreasure() const;
    bool isHaveCanUpTreasure() const;
    bool hasRedPoint() const;

    void takeUpgrade(TreasuresChanged& ack);
    void renewHeroes();                              // reloads them if treasures have risen since the last call
    std::vector<TreasureChange> updateTreasureList;  // what the last upgrade has changed

private:
    bool canRise(const TreasureRow& treasure) const;
    bool hasRisen_ = false;
};
HANDLER(kTreasureHandler, tzTreasureHandler)

namespace ERedPointType {
inline RedPoint Treasure;
}

std::int64_t countCopies(const TreasureRow& treasure);
