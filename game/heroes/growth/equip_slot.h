// One of a hero's six equipment slots: an <equipSlot/>, with marks for what can be done there
#pragma once
#include "game/common/window/panel.h"
#include "protocol/hero.h"

enum class EEquipSlotMode {
    HeroDetail,   // a tap explains the piece, or lets the player choose one
    EquipDetail,  // a tap hands the piece to `refreshDetail`
    Display,
};

class qnHeroEquipSlot : public Panel {
public:
    qnHeroEquipSlot(Panel slot, int equipType, EEquipSlotMode mode);
    qnHeroEquipSlot(const qnHeroEquipSlot&) = delete;
    std::function<void(Ref<EquipInfo>)> refreshDetail;

    // Shows what the hero wears here or, without a hero, `piece` if it belongs here.
    void refresh(Ref<HeroInfo> hero, Ref<EquipInfo> piece = nullptr);
    void onTouch() const;

private:
    enum class Mark { None, Compose, RedPoint, LevelUp };
    Mark chooseMark() const;
    bool bagHasPiece() const;
    void showPiece() const;

    const int equipType_;
    const EEquipSlotMode mode_;
    Ref<HeroInfo> hero_;
    Ref<EquipInfo> equip_;
};

std::string getEmptySlotPicture(int equipType);
