// How the homeland's messages and windows control its map and the screen around it.
#pragma once
#include "engine/std.h"

void showHomeLandModelWnd();  // the clouds, and the land beneath them
void showHomeLandWnd();
void hideHomeLandWnd();
void showHomeLandScoreUpWnd();  // shows nothing unless the score has risen
void showHomeLandVisitWnd();    // shows the handler's `playerHomeland`
void showHomeLandVillageWnd();

// Glides to the building with that id and opens its menu. `withList` also shows the strip of others of its type.
void gotoBuildAnim(int buildId, bool withList);
inline void gotoBuild(int buildId) { gotoBuildAnim(buildId, true); }
void findCreatePoint(int type);  // starts placing a building of that type, near the middle of the view
bool isMovingBuild();            // refreshing the land would end the move
