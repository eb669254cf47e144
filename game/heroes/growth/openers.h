// The windows in which a hero is raised, and those of other features to which they lead.
#pragma once
#include "game/common/window/openers.h"
#include "protocol/hero_soul.h"

inline Opener<int> showHeroDetailWnd{"showHeroDetailWnd"};                 // a template id
inline Opener<int> showHeroSkillInheritWnd{"showHeroSkillInheritWnd"};     // the hero who teaches
inline Opener<int, int> showHeroEquipSelectWnd{"showHeroEquipSelectWnd"};  // a hero, and the EEquipType of his slot
inline Opener<int> showHeroEquipStarWnd{"showHeroEquipStarWnd"}, showHeroGemWnd{"showHeroGemWnd"};  // of a hero

// Hints
inline Opener<HeroSkillInfo, int> showTipSkillWnd{"showTipSkillWnd"};  // a slot, and whose it is
inline Opener<int> showTipBuffWnd{"showTipBuffWnd"};
inline Opener<int, int> showTipMowenSuitWnd{"showTipMowenSuitWnd"};  // a bonus, and the suit of runes that gives it

// What a step of growth has brought
inline Opener<int> showShowHeroJinjieWnd{"showShowHeroJinjieWnd"};       // a hero who has a new colour
inline Opener<HeroBaseInfo> showHeroStarWnd{"showHeroStarWnd"};          // or a new star
inline Opener<FateHeroInfo> showShowHeroFateWnd{"showShowHeroFateWnd"};  // a fate that has grown, as it was before
inline Opener<HeroSoulEntry, int> showHeroSoulLevelUpWnd{"showHeroSoulLevelUpWnd"};  // a woken soul, and its hall

// His gear
inline Opener<int, int> showEquipSuitWnd{"showEquipSuitWnd"};  // a hero type, and the quality of his suit
inline Opener<> showMowenSuitWnd{"showMowenSuitWnd"};
inline Opener<Ref<MowenInfo>, int> showMowenCompareWnd{"showMowenCompareWnd"};  // with the one that this hero wears

// Other players
inline Opener<int> showHeroShare{"showHeroShare"};    // asks, then shows that hero in the world's chat
inline Opener<int> showRankOfType{"showRankOfType"};  // fetches the list of an ERankType and shows it
