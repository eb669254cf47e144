// The windows of the guild. Open it with execLink("legion"), which fetches fresh data first.
#pragma once
#include "protocol/legion.h"
#include "protocol/rank.h"

// Finding, founding and leaving a guild
void showLegionNoWnd();
void showLegionCreateWnd();
void showLegionJoinCdWnd();  // the player has to wait before joining a guild, or pay
void showLegionQuitWnd();
void showLegionMemberWnd(const LegionTipsInfo& card);
void showLegionTips(std::int64_t legionId);  // fetches a guild and shows its members

// The player's own guild
void showLegionSceneWnd();
void showLegionOtherWnd();
void showLegionInfoWnd();
void showLegionTipWnd();
void showLegionLimitSetWnd();
void showLegionHallWnd();
void showLegionApplyWnd();
void showLegionLogWnd();

// The members' activities
void showLegionDonateWnd();
void showLegionDinner();
void showLegionRolling();
void showLegionBossWnd();
void showLegionBossRank(const std::vector<RankDetail>& ranks);
void showLegionBossAward();
