// The notice of a new function
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/modes/campaign/force_handler.h"
#include "game/modes/campaign/new_function.h"
#include "protocol/function.h"

ON_ACK(GS_Func_UnlockAward, PUT(FuncAwardInfo), change, Event_GS_Func_UnlockAward_Ack)

static bool isOpen(const FunctionRow& row) {
    // A role level is reached when it is equalled, while a chapter has to be passed. Functions
    // with any other kind of unlocking count as open.
    if (row.unlockType == EUnlockType::RoleLevel) return g_Self::getLevel() >= row.unlockVal;
    return row.unlockType != EUnlockType::MainLevel || g_Self::kForceHandler->isForcePass(row.unlockVal);
}

namespace {
// Serves two flows. Opened by itself, it shows one function, takes it off the waiting list once
// the award is claimed, and closes. Opened by the player, it goes on to the next function after
// each claim. In both, a claim leaves the window open until the answer arrives.
class tzNewFuncWnd : public qnBaseWnd {
public:
    tzNewFuncWnd() : qnBaseWnd("modes/newfunc", {.outside = ""}) {
        onTap("get", [this] { onGet(); });
        onEvent(Event_GS_Func_UnlockAward_Ack, [this] { onUnlockAwardAck(); });
        onEvent(Event_Failed<GS_Func_UnlockAward_Req>, [this](auto&, int code) {
            // Nothing is marked and the window stays, so the player can tap again.
            if (code == NoAnswer) return;
            g_Self::kNewFunctions->popHomeFunShow(record->id);  // else it would open again at each return
            hide();
        });
    }

    void refresh(const FunctionRow& row, bool autoShow) {
        // Leaves before `record` is set: there is nothing to announce or to claim.
        if (row.showTime == EFunShowTime::NoTip || g_Self::isFuncAwardGetted(row.id)) return hide();
        record = &row;
        isAutoShow = autoShow;
        bool open = isOpen(row);
        text("title", getStringTable(open ? 11260 : 11261));  // "New feature unlocked!", "Unlocks soon"
        text("name", std::string(row.name));
        text("desc", std::string(row.functionDesc));
        text("condition", row.getUnlockDesc());
        show("condition", !open);
        text("get", open ? getLayoutTable("Claim") : getStringTable(10442));  // "OK"
        picture("icon", row.icon);
        slots("awards").fill(row.awardList, [](Panel place, const AwardInfo& award) {
            place.item("").refreshAward(award, {.name = false});
            place.item("").needTip = false;
        });
        // The pointer is valid only while the sequence runs, so its last step clears it. onGet
        // relies on that to tell a skip from a claim.
        opening = &run().play("", "appear").then([this] { opening = nullptr; });
        // Runs under a name of its own, beside the opening and not in place of it.
        if (g_Audio) run("sign").wait(0.4f).then([] { g_Audio->playSound(AudioDefine::UI_EQUIP_UPGRADE); });
    }

    bool holdsNews() const override { return isAutoShow; }

private:
    void onGet() {
        if (opening) return opening->skip();  // the first tap only skips the animation
        // An award claimed elsewhere in the meantime only has to leave the waiting list. A
        // function that is still locked has nothing to send, so the button just closes.
        if (g_Self::isFuncAwardGetted(record->id)) g_Self::kNewFunctions->popHomeFunShow(record->id);
        else if (isOpen(*record)) return send(GS_Func_UnlockAward_Req{.FuncType = record->id});
        hide();
    }
    void onUnlockAwardAck() {
        if (isAutoShow) {
            g_Self::kNewFunctions->popHomeFunShow(record->id);
            return hide();
        }
        // The next function may still be locked. The window then shows it as a preview with its
        // condition, and the button ends the chain.
        auto next = g_Self::kNewFunctions->getNextFunction();
        if (!next) return hide();
        run().wait(0.5f).then([this, next] { refresh(*next, false); });
    }

    const FunctionRow* record = nullptr;
    bool isAutoShow = false;
    Sequence* opening = nullptr;  // while it runs
};
}

void showNewFuncWnd(const FunctionRow& row, bool isAutoShow) { openWnd<tzNewFuncWnd>(row, isAutoShow); }
WINDOW(tzNewFuncWnd, [] {
    // With the award marked as claimed, refresh would hide the window at once.
    std::erase(g_GameData::FuncAwardInfo.edit().FuncList, EFuncType::World);
    showNewFuncWnd(qnFunctionUnlockTable[EFuncType::World]);
})
