// The windows of the world boss. The result, the sweep and the records also serve the other big bosses.
#pragma once
#include "game/modes/world/boss_handler.h"

void showWorldBossWnd();
void showWorldBossRankWnd(const std::vector<RankDetail>& rows);
void showWorldBossRebornWnd();

void showWorldBossBalance();                            // shows the battle just fought; for a ResultRoute
void showWorldBossSweepWnd(bool isLegionBoss = false);  // shows kWorldBossHandler->sweepAwardList
void showBossRecordWnd(const std::vector<BossRecord>& records);

int worldBossScene(int number);  // each boss has its own; they count from 1
