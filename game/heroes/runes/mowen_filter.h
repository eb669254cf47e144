// Which runes a list shows.
#pragma once
#include "game/heroes/collection/filters.h"

struct MowenFilter {
    Ticked filterList, qualityList;  // suits, and qualities from purple on

    bool isSet() const { return !filterList.empty() || !qualityList.empty(); }
    bool isFIt(const MowenInfo& rune) const;
};

void showMowenFilterWnd(const MowenFilter& now, std::function<void(const MowenFilter&)> refreshSelectList);
