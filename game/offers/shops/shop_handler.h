// The goods of the four shops, and how much the player has spent in each.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/shop_tables.h"
#include "game/common/window/red_point.h"
#include "protocol/shop.h"

EVENT(Event_Update_Shop)  // a shop's goods have arrived for the first time
EVENT(Event_Update_ShopDetail)

class qnShopHandler : public Handler {
public:
    void updateShopList(const std::optional<ShopDetail>& shop);
    void updateShopDetail(const std::optional<ShopDetail>& shop);  // ignores a shop whose goods haven't been loaded yet

    const ShopDetail* getShopData(int shopType) const;
    std::vector<ShopSlot> getShopListByType(int shopType) const;  // in the order of its shelves
    const ShopTargetRow* getTargetRecord(int shopType) const;     // the first unclaimed one, or else the last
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

// Two shops with goods of their own: premium points buy everything in the first, the second sells `money`.
void showOlvanePointShopWnd(AwardInfo need);  // `need`: what the player is looking for
void showGoldenTouch(int money);
