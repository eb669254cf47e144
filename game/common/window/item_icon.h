// Which picture and which words stand for what. Nothing here fails: what a table lacks has a picture that says so.
#pragma once
#include "game/common/tables/hero_tables.h"

std::string getAwardIconPath(int type, int id);
std::string getAwardName(int type, int id);
std::string getAwardDesc(int type, int id);
int getAwardQuality(int type, int id);  // from 1 to 8 chooses the frame; -1 where the table lacks it

std::string getPlayerHeadIconPath(int heroOrAvatarId);
std::string getHeroHandbookPath(int avatarId);
std::string getEquipIconPath(int equipId);
std::string getSkillIconPath(int skillId);
std::string getHeroTypeIconPath(int heroType);
std::string getHeroRarityPath(int heroId);
std::string getHeroArmsIconPath(int armsType, int armsLevel = 0);
std::string getElementIconPath(int element);
std::string getLegionIconPath(int emblem);  // of a guild; empty for none
