// The windows that open over the homeland. They identify a building by its id.
#pragma once
#include "protocol/homeland_info.h"

enum class HomeWork { Build = 1, Tech };

void showHomeLandBuildCreateWnd(int type, HomeCell cell);
void showHomeLandBuildWnd(int buildId);
void showHomeLandTipWnd(int buildId);  // how its figure is made up
void showHomeLandBuildUpgradeWnd(int buildId);
void openUpgrade(const HomeBuild& build);  // that window, or the main tower's own
void showHomeLandOutResWnd(int money);

void showHomeLandBuildSpeedWnd(HomeWork kind, int buildOrTechId);
void showHomeLandBuyQueueWnd(HomeWork kind);
void showHomeTechWnd(int techId = 0);  // scrolled to that research
void showHomeLandTechUpgradeWnd(int techId);

void showHomeLandHeroWnd();
void showHomeLandHeroSelectWnd(int buildId, int leavingHero);  // leavingHero 0: for a free place
void showHomeLandHeroTipWnd(int buildId, int heroTid);

void showHomeLandMainTowerWnd();
void showHomeLandMainTowerUpgradeWnd();
void showHomeLandHandbookWnd();
void showHomeLandForceWnd();
