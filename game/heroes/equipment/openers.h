// The windows of equipment, gems and smelting. A `heroTid` is who wears the piece; 0: it lies in the bag.
#pragma once
#include "protocol/gem.h"

void showEquipDetailWnd(int heroTid, const EquipInfo& equip);  // levels, stars and gems

// Try after try, until a star comes or so many holes are linked, or until a material runs out.
inline constexpr int AutoStarFrom = 11;  // the stars from which a screen offers it
void showEquipAutoStarWnd(int heroTid, const std::string& equipId);
void hideEquipAutoStarWnd();
void showEquipAutoGemWnd(int heroTid, const std::string& equipId, int goal);
void showEquipAutoSelWnd(int goal, std::function<void(int goal)> refreshAuto);

void showGemsSelect(const GemHole& hole, int heroTid, const EquipInfo& equip, int index);  // a gem for an open hole
// A gem of the bag; or, with no `gemId`, the one in that hole of a piece.
void showGemComposeWnd(int gemId, const std::string& equipId = {}, int index = 0);
void showGemPreviewWnd(const AwardList& lowerGems, int composeIndex);
void showGemCastWnd(const GS_Gem_Cast_Ack& ack, const GemCastInfo& castInfo);

void showComposeWnd(int itemId, int count);  // by its recipe; `count` are still missing
void showComposeBoxWnd(const StackInfo& boxes);

// Who opens one of the two furnaces asks its lock first, as the links "smelt_hero" and "smelt_equip" do.
void showDecomposeList();
void showHeroSmeltWnd();
void showEuipSmeltWnd();
