// Which runes a list shows
#pragma once
#include "game/common/window/panel.h"
#include "game/heroes/collection/filters.h"

inline constexpr int BelowRunes = EQuality::Purple - 1;  // all runes are above this quality
void showMowenQualityOption(Panel option, int step);     // `step` qualities above BelowRunes

struct MowenFilter {
    Ticked filterList, qualityList;  // suits, and qualities from purple on

    bool isSet() const { return !filterList.empty() || !qualityList.empty(); }
    bool isFIt(const MowenInfo& rune) const;
};

void showMowenFilterWnd(const MowenFilter& now, std::function<void(const MowenFilter&)> refreshSelectList);
