// The arena's windows, and what they share with those of the other contests.
#pragma once
#include "game/common/window/base_wnd.h"
#include "protocol/role.h"

void showArenaWnd();
void showArenaRecordWnd();
void showArenaRankAwardWnd();
void showArenaRankUp();          // after a win: counts the rank down, if it has changed
void showArenaHistoryBestWnd();  // shown instead for a new personal best

// Only from the arena's window, which may refuse. sweepArena returns whether the sweep has started.
void showArenaChallenge(std::int64_t opponent, int rank);
bool sweepArena();

// Challenges the best opponent on the list, even one whose button would offer a quick fight.
void challengeFirstArenaRival();

// Fills a <rivalRow/>: banner, picture, name and fight power. Names from other servers have their server in front.
enum class WithServer { No, Yes };
void showRival(Panel row, RoleBaseInfo role, WithServer server = WithServer::No);
