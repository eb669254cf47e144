/*
 * Tests equipment and gems against the options the player has ticked, and opens the two windows
 * where those options are chosen. Ticks are kept as option numbers, each one below the quality it
 * means, so both the tests and the option pictures convert through qualityOfOption. The windows
 * only name their layout and groups; FilterWnd receives the present filter and the callback for
 * the new one.
 */
#include "game/heroes/equipment/filters.h"

#include "game/heroes/collection/filter_wnd.h"

// No tick means no restriction. With {2, 4} ticked, only qualities 3 and 5 pass.
static bool letsQuality(const Ticked& ticked, int quality) {
    return ticked.empty() || std::ranges::count(ticked, quality, qualityOfOption);
}

bool EquipFilter::passes(int quality) const { return letsQuality(filterEquipQualityList, quality); }
// Both groups must agree. Shapes are compared as ticked, without the shift by one that qualities
// need.
bool GemFilter::passes(const GemRow& gem) const {
    return lets(filterShapeList, gem.gemShape) && letsQuality(filterQualityList, gem.quality);
}

void showQualityOption(Panel option, int value) {
    option.text("name", qnQualityTable[qualityOfOption(value)].name);
    option.show("icon");
    option.picture("icon", format("ui/swatch_q%d", qualityOfOption(value)));
}

namespace {
class tzEquipFilterWnd : public FilterWnd<EquipFilter> {
public:
    tzEquipFilterWnd() : FilterWnd("heroes/equip_filter") {
        group("qualities", &EquipFilter::filterEquipQualityList, showQualityOption);
    }
};

class tzGemFilterWnd : public FilterWnd<GemFilter> {
public:
    tzGemFilterWnd() : FilterWnd("heroes/gem_filter") {
        group("shapes", &GemFilter::filterShapeList, [](Panel option, int shape) {
            option.show("icon");
            option.picture("icon", format("goods/gem/3/%d", shape));
        });
        group("qualities", &GemFilter::filterQualityList, showQualityOption);
    }
};
}

void showEquipFilterWnd(const EquipFilter& now, std::function<void(const EquipFilter&)> refreshFilter) {
    openWnd<tzEquipFilterWnd>(now, std::move(refreshFilter));
}
void showGemFilterWnd(const GemFilter& now, std::function<void(const GemFilter&)> refreshFilter) {
    openWnd<tzGemFilterWnd>(now, std::move(refreshFilter));
}

WINDOW(tzEquipFilterWnd, [] { showEquipFilterWnd({{2, 4}}, [](auto&) {}); })
WINDOW(tzGemFilterWnd, [] { showGemFilterWnd({.filterShapeList = {3}}, [](auto&) {}); })
