// The windows of the world map. The tutorial points at "node1010.lbName" of tzWorldWnd, at btnFight, btnSweep and the
// last of btnAwards (btnGain) of tzWorldDungeonWnd, at btnGet of tzWorldGainWnd and at btnUse of tzWorldDungeonFastWnd.
#pragma once
#include "game/common/window/base_wnd.h"
#include "game/modes/world/world_handler.h"

void showWorldWnd();

void showWorldDungeonWnd();
void refreshWorldDungeonWnd(bool fightsOn);  // after a battle; `fightsOn` opens the line-up for the next level
void showWorldDungeonLevelWnd();
void showWorldOutResWnd();
void showWorldDungeonAwardWnd();

void showWorldGainWnd();
void showWorldDungeonFastWnd();
void showWorldDungeonFastAwardWnd(const AwardList& awards);

void showWorldResourceWnd(const NodeRes& node, const std::vector<BattleHeroDetail>& defenders);

void showWorldRollingWnd(int nodeId);
void showWorldBoxWnd(int nodeId);
void showWorldFingerWnd(int nodeId);
void showWorldHorseWnd(int nodeId);
void showWorldShopWnd(int nodeId);
void showWorldTurntableWnd(int nodeId);

// ---- Shared by several of them
const DungeonChapterRow& currentChapter();
std::string chapterName(int chapterId);
void showDefenders(PanelSlots places, const std::vector<BattleHeroDetail>& heroes);
