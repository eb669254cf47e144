// The windows of the artifacts, and what they share.
#pragma once
#include "game/common/window/panel.h"

void showArtifactFateWnd();  // all fates: the way in
void showArtifactUpWnd(int fateId, int artifactId);
void showArtifactSmeltWnd();

void showArtifactItem(Panel cell, int artifactId);          // an <artifactItem/>, grey while it sleeps
std::string getArtifactBuffLine(int buffId, double share);  // "Health of all your heroes + 1.2%"
