// The parts of the forge's window.
#pragma once
#include "game/heroes/equipment/equip_handler.h"
#include "game/heroes/growth/equip_slot.h"

namespace EEquipDetailTab {
inline constexpr int Level = 0, Star = 1, Gems = 2;
}

struct Forged {
    int heroTid = 0;  // who wears it; 0: it lies in the bag
    EquipInfo piece;
};
FoundEquip sampleEquip();  // for the samples of windows: the worn piece with the most stars

// The wearer with his six slots, what can be done for all of them, and the piece's attributes.
class tzEquipDetailWnd_Comm : Panel {
public:
    explicit tzEquipDetailWnd_Comm(const Panel& window);
    void onChoose(const std::function<void(const EquipInfo&)>& chosen);  // another of his pieces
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
    int autoIndex_ = 2;  // the links that he last asked for
};
