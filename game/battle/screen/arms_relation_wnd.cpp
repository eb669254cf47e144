/*
 * Names the three hero types and explains a type in a tip when its button is tapped, while a hold
 * keeps a running battle paused from show to hide.
 */
#include "game/battle/screen/arms_relation_wnd.h"

#include "game/battle/rules/battle.h"
#include "game/battle/screen/battle_hold.h"
#include "game/common/text/attributes.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/openers.h"

namespace {
class tzArmsRelationWnd : public qnBaseWnd {
public:
    tzArmsRelationWnd() : qnBaseWnd("battle/arms_relation", {.retain = Retain::Lv3}) {
        for (int type : {EHeroType::AGI, EHeroType::INT, EHeroType::STR}) {
            Node& button = part(format("type%d", type));
            text(format("name%d", type), getItemPropStr(type));
            onTap(button.id,
                  [this, type, &button] { showTextTip(part<Label>(format("about%d", type)).text(), &button); });
        }
    }
    void onShow() override {
        // The window can open with no battle at all, so hasBattle() has to be asked before
        // battle().
        if (g_CombatSystem->hasBattle() && !g_CombatSystem->battle().isFinished()) hold_.hold();
    }
    // Does nothing if onShow() took no hold.
    void onHide() override { hold_.release(); }

private:
    BattleHold hold_;
};
}

void showArmsRelationWnd() { openWnd<tzArmsRelationWnd>(); }
WINDOW(tzArmsRelationWnd, [] { showArmsRelationWnd(); })
