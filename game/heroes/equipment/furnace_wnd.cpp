/*
 * Plays the burning of the furnace windows and handles the ticks of their quick selection. Once
 * the smelting is answered, burn blocks touches, waits, and only then calls the derived refresh,
 * which clears the selection. burning_ records that a wait is pending, so closing the window
 * midway can cancel it and lift the block.
 */
#include "game/heroes/equipment/furnace_wnd.h"

#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/window/model_wnd.h"
#include "game/common/window/notices.h"
#include "game/heroes/growth/growth_parts.h"

FurnaceWnd::FurnaceWnd(std::string_view layout, const Kind& kind)
    : qnBaseWnd(layout, {.full = true, .outside = "", .begins = true, .newTag = kind.newTag}) {
    money({kind.souls});
    onTap("rule", [rule = kind.rule] { showRuleWnd(rule); });
    onEvent(kind.smelted, [this, seconds = kind.burns] { burn(seconds); });
}

void FurnaceWnd::burn(float seconds) {
    g_Audio->playSound(AudioDefine::UI_NORMAL_UPGRADE);
    playEffect(*this, "flare");
    burning_ = true;
    showModelWnd();
    run("furnace").wait(seconds).then([this] {
        burning_ = false;
        hideModelWnd();
        refresh();
    });
}

// Clearing the flag while testing it lifts the block just once; a window that is not burning
// leaves the model window alone.
void FurnaceWnd::onHide() {
    if (!std::exchange(burning_, false)) return;
    run("furnace");  // cancels the wait
    hideModelWnd();
}

QuickChoiceWnd::QuickChoiceWnd(std::string_view layout, void (*label)(Panel, int)) : qnBaseWnd(layout) {
    int value = 0;
    // Values follow the order of the options in the layout, counted from 1, so moving an option
    // there changes its meaning.
    for (Node* node : part("options").children()) {
        Panel option(*node);
        node->id = format("option%d", ++value);
        auto showTick = [=, this] { option.state("", ticked_.contains(value) ? "ticked" : ""); };
        label(option, value);
        showTick();
        option.onTap("", [=, this] {
            // erase returns 0 if the value was not ticked, and then it is added.
            if (!ticked_.erase(value)) ticked_.insert(value);
            showTick();
        });
    }
    onTap("cancel", [this] { hide(); });
    onTap("confirm", [this] {
        hide();
        fire(confirmed_, ticked_);
    });
}
