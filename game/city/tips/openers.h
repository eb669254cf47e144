// Tooltips and celebrations that the features open. Those that every icon needs (showAwardTip, showTextTip,
// showGetWayWnd...) stand a floor lower, in game/common/window/openers.h.
#pragma once
#include "game/battle/line_up/openers.h"
#include "game/common/foundation/event.h"
#include "game/heroes/growth/openers.h"

// Tooltips
struct GemTip {
    int heroTid = 0;  // who wears the piece; 0: it lies in the bag
    EquipInfo equip;
    int index = 0;  // of the hole
    bool viewOnly = false;
};
inline Opener<GemTip> showGemTipsWnd{"showGemTipsWnd"};
EVENT(Event_TipMowenWnd_Hide)

// What has grown
inline Opener<EquipInfo, EquipInfo> showEquipStarWnd{"showEquipStarWnd"};  // the piece before, and now
inline Opener<int, int> showShowTechStarWnd{"showShowTechStarWnd"};        // the new level of its skill, and the legend
inline Opener<int> checkShowHomeLevelUpWnd{"checkShowHomeLevelUpWnd"};     // the main tower's new level

// What is new
inline Opener<int, Next> showNewForceChapterWnd{"showNewForceChapterWnd"};  // `next` isn't run for chapter 1
inline Opener<> showBgzPassWnd{"showBgzPassWnd"};                           // ends with Event_BalanceOver_Win
