/*
 * Decides when the notice of a new function opens and remembers which ones were announced. A
 * setting per player and function holds "1" while a notice waits and "0" once it is done; the list
 * in memory mirrors the waiting ones and is rebuilt from the settings on entering the game. After
 * a battle a function is either shown through the news or pushed onto the list, and update opens
 * the front one when the player comes back to the main screen. The entry stays until
 * popHomeFunShow is called for it.
 */
#include "game/modes/campaign/new_function.h"

#include "engine/base/settings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/main_screen.h"
#include "game/common/window/news.h"
#include "game/modes/campaign/force_handler.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_wnds.h"
#include "protocol/function.h"

constexpr int TutorialLevel = 5;  // up to this level, nothing interrupts the tutorial

// The player's id keeps the marks of several accounts on one device apart: player 42 and function
// 7 give "42_newfun_7".
static std::string key(int function) { return format("%s_newfun_%d", g_Self::getPlayerId(), function); }

void qnNewFunctions::pushHomeFunShow(const FunctionRow& row) {
    // Refuses what was already announced and what is waiting already, so repeated calls add no
    // second notice. The list keeps the row's address, so the row has to be one that lives on,
    // like those of the table.
    if (qnGameCore::getConfigValue(key(row.id)) == "0" ||
        std::ranges::count(waitShowNewFunList, row.id, &FunctionRow::id))
        return;
    waitShowNewFunList.push_back(&row);
    qnGameCore::setConfigValue(key(row.id), 1);
}

void qnNewFunctions::popHomeFunShow(int function) {
    qnGameCore::setConfigValue(key(function), 0);
    std::erase_if(waitShowNewFunList, [=](auto row) { return row->id == function; });
}

void qnNewFunctions::onAfterEnterGame() {
    std::vector<const FunctionRow*> rows;
    for (auto& row : qnFunctionUnlockTable)
        if (qnGameCore::getConfigValue(key(row.id)) == "1") rows.push_back(&row);
    // After a restart the notices come in the order of their ids, not in the order in which they
    // began to wait.
    std::ranges::sort(rows, {}, &FunctionRow::id);
    for (auto row : rows) pushHomeFunShow(*row);
}

const FunctionRow* qnNewFunctions::getNextFunction() const {
    for (auto row : functionsBy(EUnlockType::MainLevel))
        if (row->unlockVal && row->showTime != EFunShowTime::NoTip && !g_Self::isFuncAwardGetted(row->id)) return row;
    return nullptr;
}

bool qnNewFunctions::hasNewFuncNotify() const {
    auto next = getNextFunction();
    return next && g_Self::kForceHandler->isForcePass(next->unlockVal);
}

void qnNewFunctions::checkNewFunction(int chapter) {
    auto row = getCurNewFunction(chapter);
    if (!row) return;
    if (row->showTime == EFunShowTime::Home && !isOnlyMainVisible()) pushHomeFunShow(*row);
    else news([row] { showNewFuncWnd(*row, true); });
}

void qnNewFunctions::announceInCampaign(int chapter) {
    auto row = getCurNewFunction(chapter);
    if (!row || row->showTime == EFunShowTime::Home || qnGameCore::getConfigValue(key(row->id)) == "0") return;
    news([row] { showNewFuncWnd(*row, true); });
    // Marked as soon as it is handed to the news, not when the window opens, so another call for
    // the same chapter adds nothing.
    popHomeFunShow(row->id);
}

// Announces one function each time the player returns to the main screen.
void qnNewFunctions::update(float) {
    // `before` must be read ahead of the update below. Another window turns the flag off, and its
    // closing makes `alone` true while `before` is false: that is a return. While the notice is
    // open the flag stays on, so its closing doesn't count.
    const bool alone = isOnlyMainVisible(), before = lastOnlyMainVisible;
    // Closing the notice itself is no return: it would open again at once.
    lastOnlyMainVisible = alone || (before && Windows::shown("tzNewFuncWnd"));
    if (before || !alone) return;
    // The flag is already set here, so a return during the tutorial is used up and the notice
    // waits for the next one.
    if (Windows::isGuiding() && g_Self::getLevel() <= TutorialLevel) return;
    // A function whose award was already claimed from the list would block all others.
    while (!waitShowNewFunList.empty() && g_Self::isFuncAwardGetted(waitShowNewFunList.front()->id))
        popHomeFunShow(waitShowNewFunList.front()->id);
    // The offer goes first and uses up this return; a waiting function has its turn at the next.
    if (g_Self::kForceHandler->isFirstPassChapter6 && !g_Self::kVipHandler->isNoviceRecharge()) {
        g_Self::kForceHandler->isFirstPassChapter6 = false;
        showNoviceRechargeWnd();
    } else if (!waitShowNewFunList.empty()) {
        showNewFuncWnd(*waitShowNewFunList.front(), true);
    }
}
