// What rows, tooltips and the player's card lead to in other features. Each of those defines it beside its code.
#pragma once
#include "game/common/window/openers.h"
#include "protocol/role.h"

// Shops and activities. `need` is what the player came for.
void showShopWnd(int shop, AwardInfo need);  // EShopType
void showOlvanePointShopWnd(AwardInfo need);
inline Opener<int> showGoldenTouch{"showGoldenTouch"};  // a money
void showActivitySignWnd();
void showActivityTiliWnd();

void sweepTrialBoss(int boss, int layer, int count);

// Other players
void showChatPrivate(RoleBaseInfo partner);  // in place of the friends' window, if that is open
void blockPlayer(RoleBaseInfo role);         // once, however often it is asked for
inline Opener<std::int64_t> challengeFriend{"challengeFriend"};
void deleteFriend(std::int64_t id);
inline Opener<std::int64_t> applyForFriend{"applyForFriend"};
void showHomelandVisit(RoleBaseInfo role);
inline Opener<std::int64_t> showLegionTips{"showLegionTips"};  // fetches a guild and shows its members
// Only from the arena's window, which may refuse. The sweep tells whether it has begun.
void showArenaChallenge(std::int64_t opponent, int rank);
bool sweepArena();
