// What the four shops have for the player, and how far his spending in each has come.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/shop_tables.h"
#include "game/common/window/red_point.h"
#include "protocol/shop.h"

EVENT(Event_Update_Shop)  // a shop's goods have come for the first time
EVENT(Event_Update_ShopDetail)

class qnShopHandler : public Handler {
public:
    void updateShopList(const std::optional<ShopDetail>& shop);
    void updateShopDetail(const std::optional<ShopDetail>& shop);  // only one that is known

    const ShopDetail* getShopData(int shopType) const;
    std::vector<ShopSlot> getShopListByType(int shopType) const;  // in the order of its shelves
    const ShopTargetRow* getTargetRecord(int shopType) const;     // the first one that isn't claimed, else the last
    bool isGainByTypeAndTarget(int shopType, int target) const;
    int stateOf(const ShopTargetRow& target) const;  // ECommonState
    bool hasShopNotifyByType(int shopType) const;
    bool hasRedPoint() const;
};
HANDLER(kShopHandler, qnShopHandler)

namespace ERedPointType {
inline RedPoint Shop;
}

inline int shopFunction(int shopType) { return EFuncType::Shop1 + shopType - 1; }
