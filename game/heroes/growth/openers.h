// The windows in which a hero is raised, and the hints about his skills, for the lists that lead there.
#pragma once
#include "game/common/window/openers.h"

inline Opener<int> showHeroDetailWnd{"showHeroDetailWnd"};               // a template id
inline Opener<int> showHeroSkillInheritWnd{"showHeroSkillInheritWnd"};   // the hero who teaches
inline Opener<FateHeroInfo> showShowHeroFateWnd{"showShowHeroFateWnd"};  // a fate that has grown, as it was before
inline Opener<HeroSkillInfo, int> showTipSkillWnd{"showTipSkillWnd"};    // a slot, and whose it is
inline Opener<int> showTipBuffWnd{"showTipBuffWnd"};
