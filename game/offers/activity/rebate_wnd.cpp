// The rebate for players who paid and logged in during the closed test. Only one role can claim it, and only once.
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/notices.h"
#include "game/offers/activity/activity_handler.h"

static void showRebate(Panel wnd, const std::string& block, const std::optional<Rebate>& rebate) {
    wnd.show(block, rebate && rebate->State == ECommonState::YES);
    if (rebate) wnd.slots(block + "Awards").fill(rebate->AwardList);
}

namespace {

class tzRebateConfirmWnd : public qnBaseWnd {
public:
    tzRebateConfirmWnd() : qnBaseWnd("offers/activity/rebate_confirm", {.retain = Retain::Lv3}) {
        onTap("confirm", [this] {
            hide();
            send(GS_Activity_RebateAward_Req{});
        });
    }
};

class tzRebateWnd : public qnBaseWnd {
public:
    tzRebateWnd() : qnBaseWnd("offers/activity/rebate", {.retain = Retain::Lv3, .outside = ""}) {
        onTap("get", [] { openWnd<tzRebateConfirmWnd>(); });
        onTap("rule", [] { showRuleWnd(RuleType_Rebate); });
        onEvent(Event_RebateAward_Ack, [this] { refresh(); });
    }

    void refresh() {
        auto& rebates = g_GameData::ActivityInfo->RebateAward;
        if (!rebates) return;
        showRebate(*this, "recharge", rebates->RechargeRebate);
        showRebate(*this, "login", rebates->Login7Rebate);
        // "You topped up %d yuan during the closed test. This is your rebate:"
        if (rebates->RechargeRebate) say("recharged", 18501, rebates->RechargeRebate->Amount);
    }
};
}

void showRebateWnd() { openWnd<tzRebateWnd>(); }
WINDOW(tzRebateWnd, [] { showRebateWnd(); })
WINDOW(tzRebateConfirmWnd, [] { openWnd<tzRebateConfirmWnd>(); })
