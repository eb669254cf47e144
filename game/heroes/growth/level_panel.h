// The level and equipment tabs of a hero, which share the hero's attributes and skills
#pragma once
#include "game/heroes/growth/equip_slot.h"
#include "protocol/hero_wear.h"

// Only passed by reference here, so the declaration is enough.
struct Affordable;

class tzHeroDetailWnd_Detail : public Panel {
public:
    explicit tzHeroDetailWnd_Detail(Panel layer);
    tzHeroDetailWnd_Detail(const tzHeroDetailWnd_Detail&) = delete;

    // Must run before the buttons can work, as their handlers read hero_.
    void refresh(const Ref<HeroInfo>& hero);
    // Compares with the suit as it was before the change.
    void onEffectWearSuit(const SuitQuality& before) const;

private:
    void showAttributes() const;
    void showLevelButtons() const;
    void showLevelButton(std::string_view id, int count, const Affordable& shown) const;
    void showSuit() const;
    void showEquipMarks() const;
    void onUpgrade(int count) const;
    // Needs a hero, so it can't be called before the first refresh.
    int heroTid() const { return hero_->HeroBaseInfo.TemplateId; }

    Ref<HeroInfo> hero_;
    std::vector<std::unique_ptr<qnHeroEquipSlot>> equipSlot_;
};
