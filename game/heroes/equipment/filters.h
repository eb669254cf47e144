// Filters for the bag's equipment and gems. Quality options start at green; there is none for white.
#pragma once
#include "game/heroes/collection/filters.h"

class Panel;

struct EquipFilter {
    Ticked filterEquipQualityList;

    bool isSet() const { return !filterEquipQualityList.empty(); }
    bool passes(int quality) const;
};

struct GemFilter {
    Ticked filterShapeList, filterQualityList;

    bool isSet() const { return !filterShapeList.empty() || !filterQualityList.empty(); }
    bool passes(const GemRow& gem) const;
};

inline int qualityOfOption(int option) { return option + 1; }
void showQualityOption(Panel option, int value);

// Only the confirm button returns the new choice.
void showEquipFilterWnd(const EquipFilter& now, std::function<void(const EquipFilter&)> refreshFilter);
void showGemFilterWnd(const GemFilter& now, std::function<void(const GemFilter&)> refreshFilter);
