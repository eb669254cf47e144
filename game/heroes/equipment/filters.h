// Which equipment and which gems the bag lists. Option 1 of a row of qualities is green: white has none.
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

// Only their confirm button hands the new choice back.
void showEquipFilterWnd(const EquipFilter& now, std::function<void(const EquipFilter&)> refreshFilter);
void showGemFilterWnd(const GemFilter& now, std::function<void(const GemFilter&)> refreshFilter);
