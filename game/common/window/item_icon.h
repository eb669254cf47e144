// Pictures and texts for everything in the game. Nothing here fails: unknown things get a picture that says so.
#pragma once
#include "game/common/tables/hero_tables.h"

std::string getAwardIconPath(int type, int id);
std::string getAwardName(int type, int id);
std::string getAwardDesc(int type, int id);
int getAwardQuality(int type, int id);  // 1 to 8, for the frame; -1 if the table lacks it

std::string getPlayerHeadIconPath(int heroOrAvatarId);
std::string getRoundHeadPath(int heroOrAvatarId);  // the same, cut to lie in a player's round frame
std::string getHeroHandbookPath(int avatarId);
std::string getEquipIconPath(int equipId);
std::string getSkillIconPath(int skillId);
std::string getHeroTypeIconPath(int heroType);
std::string getHeroRarityPath(int heroId);
std::string getHeroArmsIconPath(int armsType, int armsLevel = 0);
std::string getElementIconPath(int element);
std::string getLegionIconPath(int emblem);  // of a guild; empty for none
