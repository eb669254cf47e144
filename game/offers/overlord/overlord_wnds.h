// The dialogs around the overlord's track.
#pragma once
#include "engine/std.h"

void showOverlordActiveWnd();   // sells the track
void showOverlordLevelUpWnd();  // sells levels
void showOverlordSubjectWnd();  // says that no period is running
void showOverlordRankWnd();
void showOverlordScoreWnd();

std::string describeOverlordLevel(int target);  // what the player would gain by rising to that level
