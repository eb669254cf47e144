// The client's content version, and features that a build can leave out. Tables, windows and red points check here, so
// that a disabled feature disappears everywhere at once.
#pragma once
#include "engine/std.h"

inline constexpr int MAX_ROLE_LEVEL = 200;

// Special builds
inline bool g_TSCheck = false, g_IOSTSCheck = false;  // for app store reviewers: no community, gift codes or tutorials
inline bool g_CloundGame = false;                     // played in a browser, by guests only
inline int g_playformType = 1;                        // the type of build, as numbered by the servers

namespace g_VersionMgr {

inline const std::string curVersion = "v1.0";

// Whether content of that version ("v1.0") is shown. Content without a version is not.
bool isReleased(std::string_view version);

inline bool isOpen_CrossGradeRace() { return true; }
inline bool isOpen_LegendStarUp() { return true; }
inline bool isOpen_Tech6() { return true; }
inline bool isOpen_Mirage() { return true; }
inline bool isOpen_EquipStar() { return true; }
inline bool isOpen_Artifact() { return true; }
inline bool isOpen_Mowen() { return true; }
int getMaxGemsComposeLevel();
inline int getMaxRoleLevel() { return MAX_ROLE_LEVEL; }

}
