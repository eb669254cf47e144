// Base of the two windows with a <furnace/>, and of their quick selection
#pragma once
#include "game/common/window/base_wnd.h"
#include "game/heroes/collection/filters.h"

class FurnaceWnd : public qnBaseWnd {
public:
    struct Kind {
        int newTag, souls, rule;  // ENewTagType, EMoneyType, RuleType_
        Event<>& smelted;
        float burns;  // seconds during which touches are blocked
    };
    FurnaceWnd(std::string_view layout, const Kind& kind);
    virtual void refresh() = 0;  // clears the selection
    void onHide() override;

private:
    void burn(float seconds);
    bool burning_ = false;
};

// A row of <option/>s, with the first one ticked at the start. The ticks last as long as the window.
class QuickChoiceWnd : public qnBaseWnd {
public:
    QuickChoiceWnd(std::string_view layout, void (*label)(Panel option, int value));
    void refresh(std::function<void(const Ticked&)> confirmed) { confirmed_ = std::move(confirmed); }

private:
    Ticked ticked_{1};
    std::function<void(const Ticked&)> confirmed_;
};
