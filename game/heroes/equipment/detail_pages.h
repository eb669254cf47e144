// The parts of the forge window
#pragma once
#include "game/heroes/equipment/equip_handler.h"
#include "game/heroes/growth/equip_slot.h"

namespace EEquipDetailTab {
inline constexpr int Level = 0, Star = 1, Gems = 2;
}

struct Forged {
    int heroTid = 0;  // the wearer; 0: in the bag
    EquipInfo piece;
};
FoundEquip sampleEquip();  // for window samples: the worn piece with the most stars

// The wearer with all six slots, the actions for all of them, and the piece's attributes
class tzEquipDetailWnd_Comm : Panel {
public:
    explicit tzEquipDetailWnd_Comm(const Panel& window);
    void onChoose(const std::function<void(const EquipInfo&)>& chosen);  // a tap on another piece
    void refreshDetail(const Forged& forged, int tab);

private:
    void showWearer(const Ref<HeroInfo>& hero) const;
    void showAttributes(const EquipInfo& piece, int tab) const;
    std::list<qnHeroEquipSlot> slots_;
};

class tzEquipDetailWnd_Up_star : Panel {
public:
    explicit tzEquipDetailWnd_Up_star(const Panel& window);
    void refresh(const Forged& forged);

private:
    void showLevel() const;
    void showLevelButton(const char* id, int count) const;
    void showStar() const;
    void onUpgrade(int count) const;
    Forged forged_;
};

class tzEquipDetailWnd_Gem : Panel {
public:
    explicit tzEquipDetailWnd_Gem(const Panel& page);
    void refresh(const Forged& forged);

private:
    void refreshAuto(int goal);
    Forged forged_;
    int autoIndex_ = 2;  // number of linked holes last chosen as the goal
};
