// The player's flags, the one the team fights under, and the looks it can be given
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/common_tables.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"
#include "game/common/window/message_box.h"
#include "game/common/window/notices.h"
#include "game/heroes/flags/flag_handler.h"
#include "game/heroes/flags/flag_parts.h"
#include "protocol/flag.h"

// Two windows share one base that keeps a list of flags, puts the selected one on the stand and
// refills the list whenever the selection moves. The derived windows tell it which flag counts as
// in use and which buttons fit the selection. Using a flag or a look only sends a request;
// Event_Update_Flag then makes the base look up its flags again by id and redraw. Both windows
// judge looks by the battle layout's current look, which the detail window takes as set when it is
// above zero.
static int lookInUse() { return g_GameData::BattleLayout->ChangeTid; }

namespace {
// A list of flags, with the selected one on the stand. The list keeps its order until it is opened again.
class FlagListWnd : public qnBaseWnd {
protected:
    FlagListWnd(std::string_view layout, WndOptions options) : qnBaseWnd(layout, std::move(options)) {
        onEvent(Event_Update_Flag, [this] { onDataUpdateAck(); });
    }
    void showFlags(Flags flags, std::string_view flagId) {
        flags_ = std::move(flags);
        auto found = std::ranges::find(flags_, flagId, &FlagInfo::FlagId);
        // An id that matches no flag selects the first one; an empty list selects nothing.
        refreshDetail(found != flags_.end() ? *found : flags_.empty() ? nullptr : flags_.front());
    }
    virtual bool isInUse(const FlagInfo& flag) const = 0;
    virtual void showButtons() = 0;

    Ref<FlagInfo> flagDetail;

private:
    void onDataUpdateAck() {
        // Entries are replaced in place, so the order on screen holds. Flags the handler no longer
        // finds come back null and are erased next; newly gained ones are not added here.
        for (auto& flag : flags_) flag = g_Self::kFlagHandler->getFlagByFlagId(flag->FlagId);
        std::erase(flags_, nullptr);
        // The id comes from the old flagDetail, which holds its flag until refreshDetail replaces
        // it, so the selection survives the exchange.
        showFlags(flags_, flagDetail ? flagDetail->FlagId : "");
    }
    void refreshDetail(Ref<FlagInfo> flag) {
        // Must be set before the list is filled, because showCell compares each flag with it for
        // the "chosen" mark.
        flagDetail = flag;
        list("flags").fill(flags_, [this](Panel cell, auto& each, int index) { showCell(cell, each, index); });
        show("stand", bool(flag));
        show("buttons", bool(flag));
        // showButtons dereferences flagDetail, so it must not run without a selection.
        if (!flag) return;
        showFlagStand(panel("stand"), *flag);
        showButtons();
    }
    void showCell(Panel cell, const Ref<FlagInfo>& flag, int index) {
        cell.root().id = format("flag%d", index + 1);
        showFlagItem(cell, *flag);
        cell.show("new", flag->New && flag != touched_);
        cell.show("chosen", flag == flagDetail);
        cell.show("tick", isInUse(*flag));
        cell.onTap("flag", [=, this] {
            if (flag->New) send(GS_Flag_RemoveNew_Req{flag->FlagId}, Quiet{});
            // The assignment happens before the list is refilled, so the same redraw already drops
            // the "new" mark.
            refreshDetail(touched_ = flag);
        });
    }

    Flags flags_;
    Ref<FlagInfo> touched_;  // no longer shown as new, even before the server confirms it
};

class tzFlagChangeWnd : public FlagListWnd {
public:
    tzFlagChangeWnd() : FlagListWnd("heroes/flagchange", {.begins = true}) {
        money({EMoneyType::Diamond});
        onTap("use", [this] {
            showMessageBoxWnd(getStringTable(11990, price()),  // "Change the look for %d diamonds?"
                              [id = flagDetail->FlagId] { send(GS_Flag_ChangeSet_Req{id}); });
        });
        onTap("cancel", [] {
            // "Return to the flag's own look?"
            showMessageBoxWnd(getStringTable(11986), [] { send(GS_Flag_ChangeCancel_Req{}); });
        });
    }
    void refresh() { showFlags(g_Self::kFlagHandler->getFlagChangeList(), ""); }

private:
    static int price() { return gameCommonTable->flag.changeDiamond; }
    bool isInUse(const FlagInfo& flag) const override { return flag.TemplateId == lookInUse(); }
    void showButtons() override {
        cost("use", EMoneyType::Diamond, price());
        // Both buttons test the same condition, so exactly one of them is shown.
        show("use", !isInUse(*flagDetail));
        show("cancel", isInUse(*flagDetail));
    }
};

class tzFlagDetailWnd : public FlagListWnd {
public:
    tzFlagDetailWnd() : FlagListWnd("heroes/flagdetail", {.full = true, .retain = Retain::Lv3, .begins = true}) {
        onTap("use", [this] { send(GS_Flag_Set_Req{flagDetail->FlagId}); });
        onTap("starUp", [this] { showFlagStarDetailWnd(flagDetail); });
        onTap("rule", [] { showRuleWnd(RuleType_Change); });
        onTap("looks", [] { openWnd<tzFlagChangeWnd>(); });
    }
    void refresh(const std::string& flagId) { showFlags(g_Self::kFlagHandler->getFlagList(), flagId); }

private:
    bool isInUse(const FlagInfo& flag) const override { return isTeamFlag(flag); }
    void showButtons() override {
        // A flag whose row has `change` set serves only as a look: it gets a note in place of the
        // star button.
        bool isLook = qnFlagTable[flagDetail->TemplateId].change;
        show("use", !isInUse(*flagDetail));
        show("starUp", !isLook);
        show("onlyLook", isLook);
        show("looks", !g_Self::kFlagHandler->getFlagChangeList().empty());
        // With a look set the picture is button_flagchange.png, without one
        // button_flagchange0.png.
        picture("looks", format("image/tz_button/button_flagchange%s.png", lookInUse() > 0 ? "" : "0"));
        show("look", lookInUse() > 0);
        if (lookInUse() > 0) picture("look", qnFlagTable[lookInUse()].icon);
    }
};
}

void showFlagDetailWndOf(const std::string& flagId) { openWnd<tzFlagDetailWnd>(flagId); }
void showFlagDetailWnd() { showFlagDetailWndOf(""); }
LINK(flag) {
    // The lock comes first, so a player without the feature gets no bubble about owning no flag.
    if (isLockNoTip(EFuncType::Flag)) return;
    if (g_GameData::FlagList->empty()) return g_Bubble.bubbleInfo(13116);  // "You don't own a battle flag yet."
    showFlagDetailWnd();
}
WINDOW(tzFlagDetailWnd, [] { showFlagDetailWnd(); })
WINDOW(tzFlagChangeWnd, [] { openWnd<tzFlagChangeWnd>(); })
