// The windows of the world boss. Those of the result, the sweep and the records serve the other big bosses, too.
#pragma once
#include "game/modes/world/boss_handler.h"

void showWorldBossWnd();
void showWorldBossRankWnd(const std::vector<RankDetail>& rows);
void showWorldBossRebornWnd();

void showWorldBossBalance();                            // of the battle just fought: the window of a ResultRoute
void showWorldBossSweepWnd(bool isLegionBoss = false);  // shows kWorldBossHandler->sweepAwardList
void showBossRecordWnd(const std::vector<BossRecord>& records);

int worldBossScene(int number);  // from 1: each boss has his own
