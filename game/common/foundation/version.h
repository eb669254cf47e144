// The content version of this client, and the features that a build can leave out. Tables, windows and red points ask
// here, so that a feature that is off disappears everywhere at once.
#pragma once
#include "engine/std.h"

inline constexpr int MAX_ROLE_LEVEL = 200;

// How a build differs for those who see it first or elsewhere.
inline bool g_TSCheck = false, g_IOSTSCheck = false;  // the shops' reviewers: no community, no gift codes, no tutorials
inline bool g_CloundGame = false;                     // played in a browser, by guests alone
inline int g_playformType = 1;                        // the kind of build, as the servers count them

namespace g_VersionMgr {

inline const std::string curVersion = "v1.0";

// Whether content of that version ("v1.0") is shown; content without a version is not.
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
