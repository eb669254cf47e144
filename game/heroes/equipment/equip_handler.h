// The player's equipment: which pieces fit a hero, and what can be done for a piece now.
#pragma once
#include "game/common/foundation/handler.h"
#include "game/common/tables/equip_rules.h"
#include "protocol/hero.h"

struct EEquipTab {  // of the bag, and of the furnace
    static constexpr int All = 1, Weapons = 2, Armour = 3, Fragments = 4;
};

struct BagListEntry {  // a piece, or a stack of fragments
    int type = 0;      // EResourceType::Equip or EquipFrag
    Ref<EquipInfo> equip;
    StackInfo stack;
    int selNum = 0;  // of the fragments, those that are to be smelted

    int templateId() const { return equip ? equip->TemplateId : stack.Id; }
    int quality() const;  // a piece's own
    bool isSame(const BagListEntry& other) const;
};
using BagList = std::vector<BagListEntry>;

struct FoundEquip {
    Ref<EquipInfo> equip;  // null: the player has no such piece
    int heroTid = 0;       // who wears it; 0: it lies in the bag
};

class qnEquipHandler : public Handler {
public:
    FoundEquip getEquipById(std::string_view equipId) const;
    const HeroBaseInfo* isEquipOnHero(const EquipInfo& piece) const;                   // its wearer
    bool btempIdEquipHave(int templateId) const;                                       // in the bag
    std::vector<Ref<EquipInfo>> getEquipByHeroPos(int equipType, int heroType) const;  // of the bag, the best first

    // By EEquipTab.
    BagList getHeroEquipList(int tab) const;    // what is worn, from the strongest hero on
    BagList getUnHeroEquipList(int tab) const;  // the rest, the best first
    BagList getBagEquipList(int tab) const;     // both
    // All of these qualities that nobody wears.
    BagList getFastSmeltEquip(const std::set<int>& qualities) const;
    BagList getFastSmeltEquipFrag(const std::set<int>& qualities) const;

    bool getEquipCanUpgrade(const EquipInfo& piece) const;
    bool canUpgradeWorn(const HeroInfo& hero) const;  // any of his pieces
    bool getEquipCanStarUp(const EquipInfo& piece) const;
    bool getEquipCanEnchant(const EquipInfo& piece) const;                      // a gem for a hole, or a better one
    bool getEnchantItemRed(const GemHole& hole, const EquipInfo& piece) const;  // a better gem for a filled hole
    bool getGemCanUp(const EquipInfo& piece) const;                             // one of its gems can be composed
    bool getEquipNonUpgradeRed(const EquipInfo& piece) const;
    bool getEquipRed(const EquipInfo& piece) const { return getEquipCanUpgrade(piece) || getEquipNonUpgradeRed(piece); }
};
HANDLER(kEquipHandler, qnEquipHandler)

class Label;
void setEquipName(Label& label, int templateId, const EquipInfo* piece = nullptr);  // in the colour of its quality
