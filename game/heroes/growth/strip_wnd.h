// A full screen about one of the player's heroes, between the "scene" of the hero's country and the "strip" of all
// others. It follows the player's data, and closes when the hero is gone.
#pragma once
#include "game/common/window/base_wnd.h"
#include "protocol/hero.h"

class HeroStripWnd : public qnBaseWnd {
public:
    void refresh(int templateId);        // also rebuilds the strip
    void refreshDetail(int templateId);  // same as a tap on the hero's card
    void goTo(int templateId);           // also centres the hero's card
    void step(int places);               // along the strip, but not past its ends

    const Ref<HeroInfo>& heroDesc() const { return hero_; }
    int heroTid() const { return hero_ ? hero_->HeroBaseInfo.TemplateId : 0; }
    // For the tutorial's finger. Scrolls to the card; null until it is visible, so ask again in the next frame.
    Node* findCard(int templateId);

    void onFrameUpdate(float) override;

protected:
    explicit HeroStripWnd(std::string_view layout);
    virtual void showHero() = 0;                          // shows the hero and the strip
    virtual bool showsTraining() const { return false; }  // on the cards, instead of the fight power
    void onDataUpdateAck();
    void showStrip();

private:
    void listHeroes();
    int placeOf(int templateId) const;  // -1: the hero is newer than the strip

    Ref<HeroInfo> hero_;
    std::vector<int> heroList_;
    bool centring_ = false;
};

bool canShowHero(int templateId);  // owned by the player, and in the tables
int firstFighter();                // the strongest hero of the line-up
