// What a building's plate tells of its feature: that something in it is new, or waits.
#pragma once

bool isBuildingNew(int function);
bool doesBuildingWait(int function);
