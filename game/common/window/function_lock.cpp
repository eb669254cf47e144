/*
 * Decides from tables and the player's progress whether features are still closed, and tells the
 * player what opens them. The NoTip checks only answer, so they suit code that merely draws a
 * state; the AndTip ones also show a window or notice, so they belong where the player taps.
 */
#include "game/common/window/function_lock.h"

#include "game/common/foundation/self_role.h"
#include "game/common/tables/function_tables.h"
#include "game/common/tables/legion_tables.h"
#include "game/common/tables/scene_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/common/window/link.h"

// A function without a row counts as locked, but a row with an unlock type other than the two
// tested here counts as open.
bool isLockNoTip(int function) {
    auto row = qnFunctionUnlockTable.getRecord(function);
    if (!row) return true;
    if (row->unlockType == EUnlockType::RoleLevel) return g_Self::getLevel() < row->unlockVal;
    return row->unlockType == EUnlockType::MainLevel && !g_Progress.isChapterPass(row->unlockVal);
}

bool isLockAndTip(int function) {
    bool locked = isLockNoTip(function);
    // Without a row there is nothing to describe, so the function stays locked silently.
    if (locked && qnFunctionUnlockTable.getRecord(function)) showLockTipWnd(function);
    return locked;
}

// A missing row counts as locked, too, so callers must check the pointer before reading a level or
// name from it.
static bool opensLater(const LegionUnlockRow* row) { return !row || g_Progress.getMyLegionLevel() < row->legionLvl; }

bool isLegionLockNoTip(int part) {
    return isLockNoTip(EFuncType::Legion) || opensLater(qnLegionUnlockTable.getRecord(part));
}

bool isLegionLockAndTip(int part) {
    auto row = qnLegionUnlockTable.getRecord(part);
    // "At guild Lv.%d you unlock: %s"
    if (row && opensLater(row)) g_Bubble.bubbleInfo(10659, row->legionLvl, std::string(row->name));
    return opensLater(row);
}

namespace {
class tzLockTipWnd : public qnBaseWnd {
public:
    tzLockTipWnd() : qnBaseWnd("common/locktip") {
        onTap("go", [] { execLink("force"); });
    }
    void refresh(int function) {
        auto& row = qnFunctionUnlockTable[function];
        text("title", row.name);
        text("desc", row.functionDesc);
        text("condition", row.getUnlockDesc());
        bool chapters = row.unlockType == EUnlockType::MainLevel && !row.bannerPath.empty();
        // The current chapter isn't finished yet, so it doesn't count as passed.
        int passed = g_Progress.getCurForceId() - 1;
        state("", chapters ? "" : "plain");
        show("go", !chapters || passed < row.unlockVal);
        if (!chapters) return;
        picture("banner", "image/tz_func/" + row.bannerPath);
        // Rounding up makes the first chapter visible, and the cap keeps the bar from looking
        // full: 1 of 300 gives 1, while 299 of 300 would round to 100 and is held at 99.
        bar("progress", std::min<double>(std::ceil(100. * passed / row.unlockVal), 99), 100);
        text("passed", format(getLayoutTable("chap:%d/%d"), std::min(passed, row.unlockVal), row.unlockVal));
    }
};
}
void showLockTipWnd(int function) { openWnd<tzLockTipWnd>(function); }
WINDOW(tzLockTipWnd, [] { showLockTipWnd(EFuncType::Arena); })

bool combatSkip(int combatType, bool showTip) {
    auto* kind = qnRandomSceneTable.getRecord(combatType);
    // True means skipping is allowed, the reverse of the lock checks. Without a row nothing
    // restricts it; with mainid 5, the player must have reached chapter 6.
    if (!kind || g_Progress.getCurForceId() > kind->mainid) return true;
    if (showTip) g_Bubble.bubbleInfo(10092, kind->mainid);  // names the chapter after which it is possible
    return false;
}
