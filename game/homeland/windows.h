// The windows that open over the home-land. A building is named by its id.
#pragma once
#include "game/common/window/openers.h"
#include "protocol/homeland_info.h"

enum class HomeWork { Build = 1, Tech };

inline Opener<int, HomeXY> showHomeLandBuildCreateWnd{"showHomeLandBuildCreateWnd"};  // a type, and where
inline Opener<int> showHomeLandBuildWnd{"showHomeLandBuildWnd"};
inline Opener<int> showHomeLandBuildUpgradeWnd{"showHomeLandBuildUpgradeWnd"};
inline Opener<HomeWork, int> showHomeLandBuildSpeedWnd{"showHomeLandBuildSpeedWnd"};  // a building or a research
inline Opener<HomeWork> showHomeLandBuyQueueWnd{"showHomeLandBuyQueueWnd"};
inline Opener<int> showHomeTechWnd{"showHomeTechWnd"};  // at that research; 0: at none
inline Opener<int> showHomeLandTechUpgradeWnd{"showHomeLandTechUpgradeWnd"};
inline Opener<> showHomeLandMainTowerWnd{"showHomeLandMainTowerWnd"};
inline Opener<> showHomeLandMainTowerUpgradeWnd{"showHomeLandMainTowerUpgradeWnd"};
inline Opener<> showHomeLandHeroWnd{"showHomeLandHeroWnd"};
inline Opener<int, int> showHomeLandHeroSelectWnd{"showHomeLandHeroSelectWnd"};  // a building, and who leaves it or 0
inline Opener<> showHomeLandHandbookWnd{"showHomeLandHandbookWnd"};
inline Opener<int> showHomeLandOutResWnd{"showHomeLandOutResWnd"};  // a money
inline Opener<> showHomeLandForceWnd{"showHomeLandForceWnd"};
