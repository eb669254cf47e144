// Equipment and gem calculations on which the client and the local server must agree.
#pragma once
#include "game/common/tables/equip_tables.h"

inline constexpr int MaxHoles = 5, MaxEquipStar = 20;
inline constexpr int LuckPerFailure = 10;     // for each failed star upgrade
inline constexpr int HoleRefreshCost = 10;    // in EMoneyType::EquipHole
inline constexpr int GemsPerLevel = 5;        // needed for one of the next level
inline constexpr double SharePerLink = 0.02;  // see isAddition

// What the piece would give at that level and star, by attribute. Use roundedUp before showing or storing the values.
std::map<int, double> calEquipMainList(const EquipInfo& piece, int level, int star);
std::int64_t roundedUp(double value);  // ignores floating-point noise

inline const EquipHoleRow& getHoleRow(int index) { return qnEquipHoleTable(1, index); }  // level and cost of a hole
// Counts links: neighbouring holes of the same shape, with five forming a ring. Each adds to the main attributes.
int isAddition(const std::vector<GemHole>& holes);
int mostLinks(const std::vector<GemHole>& holes);  // most links that so many holes can have

std::int64_t gemWorth(int level);                         // in gems of level 1
bool gemSuits(const GemRow& gem, const EquipRow& piece);  // gems for the wrong kind of attack are useless
inline bool isSameKind(const GemRow& a, const GemRow& b) { return a.type == b.type && a.gemShape == b.gemShape; }

void insertAward(AwardList& awards, const AwardInfo& award);  // adds to an award of the same type and id, if any
AwardList getFragSmeltReturns(int equipId, std::int64_t count);
int getHeroFragSoul(int heroId);  // souls gained by smelting one fragment
