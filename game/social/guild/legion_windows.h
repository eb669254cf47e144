// The windows of the guild. The way in is execLink("legion"), which fetches fresh data first.
#pragma once
#include "protocol/legion.h"
#include "protocol/rank.h"

// Finding, founding and leaving one
void showLegionNoWnd();
void showLegionCreateWnd();
void showLegionJoinCdWnd();  // he must wait before he may join, or pay
void showLegionQuitWnd();
void showLegionMemberWnd(const LegionTipsInfo& card);

// His own
void showLegionSceneWnd();
void showLegionOtherWnd();
void showLegionInfoWnd();
void showLegionTipWnd();
void showLegionLimitSetWnd();
void showLegionHallWnd();
void showLegionApplyWnd();
void showLegionLogWnd();

// What its members do
void showLegionDonateWnd();
void showLegionDinner();
void showLegionRolling();
void showLegionBossWnd();
void showLegionBossRank(const std::vector<RankDetail>& ranks);
void showLegionBossAward();
