// Whether a building's plate marks its feature as new, or as having something waiting
#pragma once

bool isBuildingNew(int function);
bool doesBuildingWait(int function);
