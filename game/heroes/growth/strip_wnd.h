// A full screen about one of the player's heroes, before the "scene" of his country and above the "strip" of all others.
// It follows the player's data, and closes when the hero is gone.
#pragma once
#include "game/common/window/base_wnd.h"
#include "protocol/hero.h"

class HeroStripWnd : public qnBaseWnd {
public:
    void refresh(int templateId);        // lists the heroes anew
    void refreshDetail(int templateId);  // what a tap on his card does
    void goTo(int templateId);           // and his card moves into the middle
    void step(int places);               // along the strip; nothing beyond its ends

    const Ref<HeroInfo>& heroDesc() const { return hero_; }
    int heroTid() const { return hero_ ? hero_->HeroBaseInfo.TemplateId : 0; }
    // For the tutorial's finger. Null until the card is in sight: it is scrolled to, so ask again in the next frame.
    Node* findCard(int templateId);

    void onFrameUpdate(float) override;

protected:
    explicit HeroStripWnd(std::string_view layout);
    virtual void showHero() = 0;                          // and the strip
    virtual bool showsTraining() const { return false; }  // on the cards, in place of the fight value
    void onDataUpdateAck();
    void showStrip();

private:
    void listHeroes();
    int placeOf(int templateId) const;  // -1: he has come since the strip was made

    Ref<HeroInfo> hero_;
    std::vector<int> heroList_;
    bool centring_ = false;
};

bool canShowHero(int templateId);  // he is the player's, and the tables know him
int firstFighter();                // the strongest hero of the line-up
