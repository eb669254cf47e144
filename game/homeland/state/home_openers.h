// What the home-land's messages and windows ask of its map and of the screen around it.
#pragma once
#include "game/common/window/openers.h"

inline Opener<> showHomeLandModelWnd{"showHomeLandModelWnd"};  // the clouds, and under them the land
inline Opener<> showHomeLandWnd{"showHomeLandWnd"}, hideHomeLandWnd{"hideHomeLandWnd"};
inline Opener<> showHomeLandScoreUpWnd{"showHomeLandScoreUpWnd"};  // shows nothing unless the score has risen
inline Opener<> showHomeLandVisitWnd{"showHomeLandVisitWnd"};      // the handler's `playerHomeland`
inline Opener<> showHomeLandVillageWnd{"showHomeLandVillageWnd"};

// Glides to the building with that id and opens its menu; true: with the strip of the others of its type.
inline Opener<int, bool> gotoBuildAnim{"gotoBuildAnim"};
inline void gotoBuild(int buildId) { gotoBuildAnim(buildId, true); }
inline Opener<int> findCreatePoint{"findCreatePoint"};  // a building of that type, to be placed near the view's middle
inline bool (*g_isMovingBuild)() = [] { return false; };  // news of the land would end that
