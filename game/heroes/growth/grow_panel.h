// The growth tab of a hero: five pages, one for each way to raise the hero
#pragma once
#include "game/common/window/panel.h"
#include "game/heroes/collection/hero_handler.h"

class tzHeroDetailWnd;

class GrowPage : public Panel {
public:
    GrowPage(Panel layer, tzHeroDetailWnd& wnd) : Panel(layer), wnd_(wnd) {}
    GrowPage(const GrowPage&) = delete;
    virtual ~GrowPage() = default;

    void refresh(const Ref<HeroInfo>& hero);
    void endInterlude();

protected:
    virtual void draw() = 0;
    // Shows what the hero has gained since this page last showed them. True if it draws the page itself afterwards.
    virtual bool celebrate(const HeroBaseInfo& /*before*/) { return false; }
    // Steps during which touches are blocked, until endInterlude or the next refresh cuts them short
    Sequence& beginInterlude();
    const HeroBaseInfo& base() const { return hero_->HeroBaseInfo; }

    tzHeroDetailWnd& wnd_;
    Ref<HeroInfo> hero_;

private:
    bool blocks_ = false;
};

std::unique_ptr<GrowPage> createHeroDetailJinjiePanel(Panel layer, tzHeroDetailWnd& wnd);  // quality
std::unique_ptr<GrowPage> createHeroDetailWnd_StarupPanel(Panel layer, tzHeroDetailWnd& wnd);
std::unique_ptr<GrowPage> createHeroFateDetailPanel(Panel layer, tzHeroDetailWnd& wnd);
std::unique_ptr<GrowPage> createHeroDetailSkillPanel(Panel layer, tzHeroDetailWnd& wnd);
std::unique_ptr<GrowPage> createHeroDetailXiliangPanel(Panel layer, tzHeroDetailWnd& wnd);  // training

class tzHeroDetailWnd_Grow : public Panel {
public:
    tzHeroDetailWnd_Grow(Panel layer, tzHeroDetailWnd& wnd);
    tzHeroDetailWnd_Grow(const tzHeroDetailWnd_Grow&) = delete;

    void refresh(const Ref<HeroInfo>& hero);
    void onTouch(EGrowTab tab) const { selectTab(int(tab) - 1); }  // doesn't check whether it is locked
    EGrowTab currGrowTab() const { return EGrowTab(selectedTab() + 1); }
    void endInterlude() const;

private:
    std::vector<std::unique_ptr<GrowPage>> pages_;
    Ref<HeroInfo> hero_;
};
