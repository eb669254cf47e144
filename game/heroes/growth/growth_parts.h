// Shared parts of the screens that raise a hero
#pragma once
#include "game/common/window/costs.h"
#include "game/common/window/panel.h"
#include "protocol/hero.h"

inline bool isSameHero(const Ref<HeroInfo>& a, const Ref<HeroInfo>& b) {
    return a && b && a->HeroBaseInfo.TemplateId == b->HeroBaseInfo.TemplateId;
}

void playEffect(const Panel& panel, std::string_view figure);  // shows a hidden <figure> and plays it once

// Fills a <need/>: a cost, red if the player lacks it, that leads to where to get more. For money, it shows the owned
// amount only if `withOwned`.
void showNeed(Panel need, const AwardInfo& cost, bool withOwned = false);
void showNeeds(const PanelSlots& needs, const AwardList& costs, bool withOwned = false);
