// The windows of the artifacts, and their shared parts
#pragma once
#include "game/common/window/panel.h"

void showArtifactFateWnd();  // all bonds: the entry window
void showArtifactUpWnd(int fateId, int artifactId);
void showArtifactSmeltWnd();

void showArtifactItem(Panel cell, int artifactId);          // an <artifactItem/>, grey until awakened
std::string getArtifactBuffLine(int buffId, double share);  // "Health of all your heroes + 1.2%"
