// Windows of other features to which the line-up and the battle screens lead. Each says beside its code how it opens.
#pragma once
#include "game/common/window/openers.h"
#include "protocol/player_card.h"

struct ETechOrigin {  // whose legend is being chosen
    static constexpr int Editor = 0, LineUp = 1, Mirage = 2, Monopoly = 3;
};
inline Opener<int> showTechChangeWnd{"showTechChangeWnd"};  // ETechOrigin
inline Opener<> showNewTechWnd{"showNewTechWnd"};           // the legend `lastFormationId` of kFormation has woken

inline Opener<> showFlagDetailWnd{"showFlagDetailWnd"};      // the player's own
inline Opener<BattleFlag> showTipFlagWnd{"showTipFlagWnd"};  // anybody's

inline Opener<int> showTipHeroSkillWnd{"showTipHeroSkillWnd"};  // the skills of a hero's template

inline Opener<TipsInfo, int, std::int64_t> showTipPlayerWnd{"showTipPlayerWnd"};  // EFormationTip, and its parameter
// true: it offers to share the team
inline Opener<TipsInfo, bool> showChatFormationInfoWnd{"showChatFormationInfoWnd"};
