// The arena's windows, and what they have in common with those of the other contests.
#pragma once
#include "game/common/window/base_wnd.h"
#include "protocol/role.h"

void showArenaWnd();
void showArenaRecordWnd();
void showArenaRankAwardWnd();
void showArenaRankUp();          // after a win: counts the rank down, if it has changed
void showArenaHistoryBestWnd();  // in its place, when he has never stood so high

// Challenges the best of the opponents on offer, even where his button would sweep.
void challengeFirstArenaRival();

// Fills a <rivalRow/>: banner, picture, name and fight value. Players of other servers have theirs before their names.
enum class WithServer { No, Yes };
void showRival(Panel row, RoleBaseInfo role, WithServer server = WithServer::No);
