// What the screens that raise a hero have in common.
#pragma once
#include "game/common/window/costs.h"
#include "game/common/window/panel.h"
#include "protocol/hero.h"

inline bool isSameHero(const Ref<HeroInfo>& a, const Ref<HeroInfo>& b) {
    return a && b && a->HeroBaseInfo.TemplateId == b->HeroBaseInfo.TemplateId;
}

void playEffect(const Panel& panel, std::string_view figure);  // a hidden <figure> shows itself, once

// Fills a <need/>: a cost that is red while it is short, and that leads to where more can be had. Of money it shows the
// price alone, unless `withOwned`.
void showNeed(Panel need, const AwardInfo& cost, bool withOwned = false);
void showNeeds(const PanelSlots& needs, const AwardList& costs, bool withOwned = false);
