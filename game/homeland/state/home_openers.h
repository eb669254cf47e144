// What the home-land's messages and windows ask of its map and of the screen around it.
#pragma once
#include "engine/std.h"

void showHomeLandModelWnd();  // the clouds, and under them the land
void showHomeLandWnd();
void hideHomeLandWnd();
void showHomeLandScoreUpWnd();  // shows nothing unless the score has risen
void showHomeLandVisitWnd();    // the handler's `playerHomeland`
void showHomeLandVillageWnd();

// Glides to the building with that id and opens its menu, and if asked the strip of the others of its type.
void gotoBuildAnim(int buildId, bool withList);
inline void gotoBuild(int buildId) { gotoBuildAnim(buildId, true); }
void findCreatePoint(int type);  // a building of that type, to be placed near the view's middle
bool isMovingBuild();            // news of the land would end that
