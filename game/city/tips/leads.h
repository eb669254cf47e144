// Where rows, tooltips and the player's card lead to in other features. Each feature defines its own functions.
#pragma once
#include "game/common/window/openers.h"
#include "protocol/role.h"

// Shops and activities. `need` is what the player is looking for.
void showShopWnd(int shop, AwardInfo need);  // EShopType
void showOlvanePointShopWnd(AwardInfo need);
void showGoldenTouch(int money);
void showActivitySignWnd();
void showActivityTiliWnd();

void sweepTrialBoss(int boss, int layer, int count);

// Other players
void showChatPrivate(RoleBaseInfo partner);  // replaces the friends' window, if that is open
void blockPlayer(RoleBaseInfo role);         // only once, however often it is called
void challengeFriend(std::int64_t id);
void deleteFriend(std::int64_t id);
void applyForFriend(std::int64_t id);
void showHomelandVisit(RoleBaseInfo role);
void showLegionTips(std::int64_t legionId);  // fetches a guild and shows its members
// Only from the arena's window, which may refuse. sweepArena returns whether the sweep has started.
void showArenaChallenge(std::int64_t opponent, int rank);
bool sweepArena();
