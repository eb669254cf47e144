// The hero on the growth screen: figure, name and fight power, and what the hero has just gained
#pragma once
#include "game/common/window/panel.h"
#include "protocol/hero.h"

class tzHeroDetailWnd_Avatar : public Panel {
public:
    explicit tzHeroDetailWnd_Avatar(Panel layer);
    tzHeroDetailWnd_Avatar(const tzHeroDetailWnd_Avatar&) = delete;

    void refreshDetail(const Ref<HeroInfo>& hero);
    void speak() const;      // a spoken line, with voice
    void introduce() const;  // a line without voice, after a big step

private:
    void showChanges(const HeroInfo& before, const HeroInfo& now) const;
    void showHero() const;
    void showControls() const;
    void playAnimation() const;
    int heroTid() const { return hero_->HeroBaseInfo.TemplateId; }

    Ref<HeroInfo> hero_;  // kept when the window closes, so that gains made elsewhere show on return
};
