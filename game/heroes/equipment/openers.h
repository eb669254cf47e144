// Windows for equipment, gems and smelting. `heroTid` is the wearer of the piece; 0: it is in the bag.
#pragma once
#include "protocol/gem.h"

void showEquipDetailWnd(int heroTid, const EquipInfo& equip);  // levels, stars and gems
void showEquipSuitWnd(int heroType, int quality);              // quality of the equipment suit

// These keep trying until a star is gained or `goal` holes are linked, or until a material runs out.
inline constexpr int AutoStarFrom = 11;  // offered from this star on
void showEquipAutoStarWnd(int heroTid, const std::string& equipId);
void hideEquipAutoStarWnd();
void showEquipAutoGemWnd(int heroTid, const std::string& equipId, int goal);
void showEquipAutoSelWnd(int goal, std::function<void(int goal)> refreshAuto);

void showGemsSelect(const GemHole& hole, int heroTid, const EquipInfo& equip, int index);  // a gem for an open hole
// For a gem in the bag or, without a `gemId`, for the gem in that hole of a piece
void showGemComposeWnd(int gemId, const std::string& equipId = {}, int index = 0);
void showGemPreviewWnd(const AwardList& lowerGems, int composeIndex);
void showGemCastWnd(const GS_Gem_Cast_Ack& ack, const GemCastInfo& castInfo);

void showComposeWnd(int itemId, int count);  // by its recipe; `count` are still missing
void showComposeBoxWnd(const StackInfo& boxes);

// The two furnaces don't check whether they are unlocked: callers must, as the links "smelt_hero" and "smelt_equip" do.
void showDecomposeList();
void showHeroSmeltWnd();
void showEuipSmeltWnd();
