// The dialogs around the overlord's track.
#pragma once
#include "engine/std.h"

void showOverlordActiveWnd();   // sells the track
void showOverlordLevelUpWnd();  // sells levels
void showOverlordSubjectWnd();  // says that no period runs
void showOverlordRankWnd();
void showOverlordScoreWnd();

std::string describeOverlordLevel(int target);  // what it would mean for him to rise to that level
