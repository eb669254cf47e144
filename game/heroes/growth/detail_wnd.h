// The screen for raising one hero. It contains no rules: it selects a panel and passes it the hero. Tab and sub-tab are
// kept when it closes. showHeroDetailWnd(id) of openers.h opens it.
#pragma once
#include "game/heroes/growth/avatar_panel.h"
#include "game/heroes/growth/grow_panel.h"
#include "game/heroes/growth/level_panel.h"
#include "game/heroes/growth/rune_tab.h"
#include "game/heroes/growth/strip_wnd.h"

enum class EHeroDetailTab { Level, Grow, Equip, Mowen };

class tzHeroDetailWnd : public HeroStripWnd {
public:
    tzHeroDetailWnd();
    void refresh(int templateId);
    void choose(EHeroDetailTab tab);  // unless it is still locked
    void choose(EGrowTab tab);
    EHeroDetailTab currTab() const { return EHeroDetailTab(selectedTab()); }

    void setHeroDetailTabMoney();
    void onHide() override { grow_.endInterlude(); }

    tzHeroDetailWnd_Avatar moduleAvatar{panel("portrait")};

private:
    void showHero() override;
    bool showsTraining() const override;
    void doSelectTab();
    void wireBars();

    tzHeroDetailWnd_Detail detail_{panel("body")};
    tzHeroDetailWnd_Grow grow_{panel("body"), *this};
    tzHeroDetailWnd_Mowen runes_{panel("body")};
};

void showHeroDetailTab(int templateId, EHeroDetailTab tab);
void showHeroGrowTab(int templateId, EGrowTab tab);
