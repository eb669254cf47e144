// A hero's runes: the circle of six slots with their totals ("heroes/heromowencomm"), and the runes the hero could wear
// in the selected slot ("heroes/mowen_choice").
#pragma once
#include "game/common/window/panel.h"
#include "game/heroes/runes/mowen_filter.h"
#include "protocol/hero.h"

class tzHeroMowenComm : public Panel {
public:
    tzHeroMowenComm(Panel circle, std::function<void(int mowenType)> onTouch);
    tzHeroMowenComm(const tzHeroMowenComm&) = delete;

    void refresh(const Ref<HeroInfo>& hero);
    void refreshSelect(int mowenType) const;  // 0: none

private:
    Panel slot(int mowenType) const { return panel(format("rune%d", mowenType)); }
    void showSlot(int mowenType) const;
    void showSums() const;

    Ref<HeroInfo> hero_;
};

class tzHeroDetailWnd_Mowen {
public:
    explicit tzHeroDetailWnd_Mowen(Panel layer);  // holds both layouts
    tzHeroDetailWnd_Mowen(const tzHeroDetailWnd_Mowen&) = delete;

    void refresh(const Ref<HeroInfo>& hero);  // resets the filter's suits, but not its qualities
    void update(const Ref<HeroInfo>& hero);   // keeps both
    void onTouch(int mowenType) const { kinds_.selectTab(mowenType - 1); }

private:
    int curSubTab() const { return kinds_.selectedTab() + 1; }
    void refreshSelectList();

    Panel choice_, kinds_;
    tzHeroMowenComm circle_;
    Ref<HeroInfo> hero_;
    MowenFilter filter_;
    std::pair<int, int> listed_;  // hero and slot the list was made for
};
