// The player's equipment: which pieces fit a hero, and what can be done for a piece now.
#pragma once
#include "game/common/foundation/handler.h"
#include "protocol/holdings.h"

class qnEquipHandler : public Handler {
public:
    std::vector<Ref<EquipInfo>> getEquipByHeroPos(int equipType, int heroType) const;  // of the bag, the best first

    bool getEquipCanUpgrade(const EquipInfo& piece) const;
    bool getEquipCanStarUp(const EquipInfo& piece) const;
    bool getEquipCanEnchant(const EquipInfo& piece) const;                      // a gem for a hole, or a better one
    bool getEnchantItemRed(const GemHole& hole, const EquipInfo& piece) const;  // a better gem for a filled hole
    bool getGemCanUp(const EquipInfo& piece) const;                             // one of its gems can be composed
    bool getEquipNonUpgradeRed(const EquipInfo& piece) const;
    bool getEquipRed(const EquipInfo& piece) const { return getEquipCanUpgrade(piece) || getEquipNonUpgradeRed(piece); }
};
HANDLER(12, kEquipHandler, qnEquipHandler)
