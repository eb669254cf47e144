// The road of functions unlocked by the campaign
#include "game/common/foundation/self_role.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/item.h"
#include "game/common/window/link.h"
#include "game/modes/campaign/force_handler.h"
#include "game/modes/campaign/new_function.h"
#include "protocol/function.h"

constexpr std::size_t Length = 10;

// Functions with claimed awards, and the next ones after them; `Length` in all
static std::vector<const FunctionRow*> road() {
    std::vector<const FunctionRow*> rows, next;
    for (auto row : functionsBy(EUnlockType::MainLevel)) {
        if (g_Self::isFuncAwardGetted(row->id)) rows.push_back(row);
        else if (row->showTime != EFunShowTime::NoTip) next.push_back(row);
    }
    // One place is kept for a claimed function if there is one. With 3 claimed and 20 to come, 9
    // are taken, which makes 12 rows, and the 2 with the lowest chapters are dropped below. With
    // none claimed, all 10 may be new.
    next.resize(std::min(next.size(), rows.empty() ? Length : Length - 1));
    rows.insert(rows.end(), next.begin(), next.end());
    std::ranges::sort(rows, {}, [](auto row) { return std::pair(row->unlockVal, row->id); });
    if (rows.size() > Length) rows.erase(rows.begin(), rows.end() - Length);
    return rows;
}

static bool taken(const FunctionRow* row) { return g_Self::isFuncAwardGetted(row->id); }

static void showFunction(Panel cell, const FunctionRow* row) {
    const bool locked = isLockNoTip(row->id), isTaken = taken(row);
    // A claimed award outranks the lock, so "ready" is left for functions that are open and
    // unclaimed.
    cell.state("", isTaken ? "taken" : locked ? "" : "ready");
    cell.text("number", row->unlockVal);
    cell.picture("icon", row->icon);
    cell.text("name", std::string(row->name));
    // "Claimed", "Ready to claim"
    cell.text("state", locked ? row->getUnlockShortDesc() : getStringTable(isTaken ? 10213 : 11617));
    cell.show("state", !isTaken || !row->awardList.empty());  // some features bring nothing to claim
    cell.slots("awards").fill(row->awardList, [=](Panel place, const AwardInfo& award) {
        place.item("award").refreshAward(award, {.name = false});
        place.item("award").needTip = locked || isTaken;  // a tap on a waiting award claims it instead
        place.part("award").grey = isTaken;
        place.show("tick", isTaken);
    });
}

namespace {
class tzNewFuncListWnd : public qnBaseWnd {
public:
    tzNewFuncListWnd() : qnBaseWnd("modes/newfunclist", {.full = true}) {
        money({EMoneyType::Diamond});
        onTap("go", [] { execLink("force"); });
        // Redraws the list only. The notice opened by refresh moves on to the next function by
        // itself, and a full refresh would open it a second time.
        onEvent(Event_GS_Func_UnlockAward_Ack, [this] { refreshList(); });
    }
    void refresh() {
        // "Unlocks: "
        text("title",
             getStringTable(13073) + format(getLayoutTable("Chap.%d"), g_Self::kForceHandler->getCurForceId()));
        refreshList();
        // Comes after the list, so the notice opens over cells that are already filled.
        if (g_Self::kNewFunctions->hasNewFuncNotify()) showNewFuncWnd(*g_Self::kNewFunctions->getNextFunction());
    }
    void onRestoreRender() override { refresh(); }

private:
    void refreshList() {
        auto rows = road();
        // Claimed functions normally come first on the road, so their number is also the index of
        // the first unclaimed one: with 4 claimed the list scrolls to index 4, the fifth cell.
        int claimed = int(std::ranges::count_if(rows, taken));
        // The handler keeps its own copy of the rows, so an index always fits the list it was
        // filled with. A locked function only gives its tip and a claimed one does nothing. Any
        // other tap offers the first unclaimed award, which needn't be that of the tapped cell.
        list("functions").view.onTap = [=, this](int index) {
            if (!isLockAndTip(rows[index]->id) && !taken(rows[index])) refresh();  // offers the award
        };
        list("functions").fill(rows, showFunction).scrollTo(claimed);
    }
};
}

void showNewFuncListWnd() { openWnd<tzNewFuncListWnd>(); }
WINDOW(tzNewFuncListWnd, [] {
    g_GameData::FuncAwardInfo.edit().FuncList.push_back(EFuncType::Homeland);  // or its award would cover the list
    showNewFuncListWnd();
})
