// The hero himself on the screen that raises him: his figure, name and worth, and what he has just gained.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/hero.h"

class tzHeroDetailWnd_Avatar : public Panel {
public:
    explicit tzHeroDetailWnd_Avatar(Panel layer);
    tzHeroDetailWnd_Avatar(const tzHeroDetailWnd_Avatar&) = delete;

    void refreshDetail(const Ref<HeroInfo>& hero);
    void speak() const;      // a line of his, with his voice
    void introduce() const;  // silently, after a great step

private:
    void showChanges(const HeroInfo& before, const HeroInfo& now) const;
    void showHero() const;
    void showControls() const;
    void playAnimation() const;
    int heroTid() const { return hero_->HeroBaseInfo.TemplateId; }

    Ref<HeroInfo> hero_;  // outlasts closing: what he gains elsewhere is shown when the player comes back
};
