// What rows, tooltips and the player's card lead to in other features. Each of those says beside its code what happens:
//
//     static const bool opens = showShopWnd.by([](int shop, AwardInfo need) { openWnd<tzShopWnd>(shop, need); });
#pragma once
#include "game/common/window/openers.h"
#include "protocol/legion.h"
#include "protocol/role.h"

// Shops and activities. `need` is what the player came for.
inline Opener<int, AwardInfo> showShopWnd{"showShopWnd"};  // EShopType
inline Opener<AwardInfo> showOlvanePointShopWnd{"showOlvanePointShopWnd"};
inline Opener<int> showGoldenTouch{"showGoldenTouch"};  // a money; without it, showBuyMoneyWnd sells that
inline Opener<> showActivitySignWnd{"showActivitySignWnd"}, showActivityTiliWnd{"showActivityTiliWnd"};

inline Opener<int, int, int> sweepTrialBoss{"sweepTrialBoss"};  // the boss, its layer, how often

// Other players
inline Opener<RoleBaseInfo> showChatPrivate{"showChatPrivate"};  // in place of the friends' window, if that is open
inline Opener<RoleBaseInfo> blockPlayer{"blockPlayer"};          // once, however often it is asked for
inline Opener<std::int64_t> challengeFriend{"challengeFriend"}, deleteFriend{"deleteFriend"},
    applyForFriend{"applyForFriend"};
inline Opener<RoleBaseInfo> showHomelandVisit{"showHomelandVisit"};
inline Opener<std::int64_t> showLegionTips{"showLegionTips"};  // fetches a guild and shows its members
inline std::function<int(std::int64_t roleId)> g_legionOfficeOf = [](std::int64_t) { return ELegionOfficial::Member; };
// Only from the arena's window, which may refuse. The sweep tells whether it has begun.
inline Opener<std::int64_t, int> showArenaChallenge{"showArenaChallenge"};  // the opponent, and his rank
inline std::function<bool()> g_sweepArena = [] { return false; };
