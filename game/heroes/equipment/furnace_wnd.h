// What the two windows with a <furnace/> have in common.
#pragma once
#include "game/common/window/base_wnd.h"
#include "game/heroes/collection/filters.h"

class FurnaceWnd : public qnBaseWnd {
public:
    struct Kind {
        int newTag, souls, rule;  // ENewTagType, EMoneyType, RuleType_
        Event<>& smelted;
        float burns;  // seconds, for which nothing can be touched
    };
    FurnaceWnd(std::string_view layout, const Kind& kind);
    virtual void refresh() = 0;  // nothing is chosen
    void onHide() override;

private:
    void burn(float seconds);
    bool burning_ = false;
};

// A row of <option/>s, of which the first is ticked to begin with. The ticks stay as long as the window.
class QuickChoiceWnd : public qnBaseWnd {
public:
    QuickChoiceWnd(std::string_view layout, void (*label)(Panel option, int value));
    void refresh(std::function<void(const Ticked&)> confirmed) { confirmed_ = std::move(confirmed); }

private:
    Ticked ticked_{1};
    std::function<void(const Ticked&)> confirmed_;
};
