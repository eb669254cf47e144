// The player's equipment: which pieces fit a hero, and what can be done for a piece now
#pragma once
#include "game/common/foundation/handler.h"
#include "game/common/tables/equip_rules.h"
#include "protocol/hero.h"

struct EEquipTab {  // in the bag and the furnace
    static constexpr int All = 1, Weapons = 2, Armour = 3, Fragments = 4;
};

struct BagListEntry {  // a piece, or a stack of fragments
    int type = 0;      // EResourceType::Equip or EquipFrag
    Ref<EquipInfo> equip;
    StackInfo stack;
    int selNum = 0;  // number of fragments selected for smelting

    int templateId() const { return equip ? equip->TemplateId : stack.Id; }
    int quality() const;  // of the piece itself, not of its template
    bool isSame(const BagListEntry& other) const;
};
using BagList = std::vector<BagListEntry>;

struct FoundEquip {
    Ref<EquipInfo> equip;  // null: the player has no such piece
    int heroTid = 0;       // the wearer; 0: in the bag
};

class qnEquipHandler : public Handler {
public:
    FoundEquip getEquipById(std::string_view equipId) const;
    const HeroBaseInfo* isEquipOnHero(const EquipInfo& piece) const;                   // its wearer
    bool btempIdEquipHave(int templateId) const;                                       // the bag has one
    std::vector<Ref<EquipInfo>> getEquipByHeroPos(int equipType, int heroType) const;  // in the bag, best first

    // By EEquipTab
    BagList getHeroEquipList(int tab) const;    // worn pieces, strongest hero first
    BagList getUnHeroEquipList(int tab) const;  // all others, best first
    BagList getBagEquipList(int tab) const;     // both
    // All unworn ones of these qualities
    BagList getFastSmeltEquip(const std::set<int>& qualities) const;
    BagList getFastSmeltEquipFrag(const std::set<int>& qualities) const;

    bool getEquipCanUpgrade(const EquipInfo& piece) const;
    bool canUpgradeWorn(const HeroInfo& hero) const;  // any piece the hero wears
    bool getEquipCanStarUp(const EquipInfo& piece) const;
    bool getEquipCanEnchant(const EquipInfo& piece) const;  // a gem for an empty hole, or a better gem
    bool getEnchantItemRed(const GemHole& hole, const EquipInfo& piece) const;  // a better gem for a filled hole
    bool getGemCanUp(const EquipInfo& piece) const;                             // one of its gems can be composed
    bool getEquipNonUpgradeRed(const EquipInfo& piece) const;
    bool getEquipRed(const EquipInfo& piece) const { return getEquipCanUpgrade(piece) || getEquipNonUpgradeRed(piece); }
};
HANDLER(kEquipHandler, qnEquipHandler)

class Label;
void setEquipName(Label& label, int templateId, const EquipInfo* piece = nullptr);  // in the colour of its quality
