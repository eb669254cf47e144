// The sums about equipment and gems on which the client and the local server must agree.
#pragma once
#include "game/common/tables/equip_tables.h"

inline constexpr int MaxHoles = 5, MaxEquipStar = 20;
inline constexpr int LuckPerFailure = 10;     // of a try for a star
inline constexpr int HoleRefreshCost = 10;    // of EMoneyType::EquipHole
inline constexpr int GemsPerLevel = 5;        // make one of the next level
inline constexpr double SharePerLink = 0.02;  // see isAddition

// By attribute: what the piece would give at that level and star. Whoever shows or stores them takes roundedUp.
std::map<int, double> calEquipMainList(const EquipInfo& piece, int level, int star);
std::int64_t roundedUp(double value);  // not misled by the noise of a calculation

inline const EquipHoleRow& getHoleRow(int index) { return qnEquipHoleTable(1, index); }  // its level and its cost
// The links: holes whose next one has the same shape. Five holes make a ring. Each adds to the main attributes.
int isAddition(const std::vector<GemHole>& holes);
int mostLinks(const std::vector<GemHole>& holes);  // that so many holes can have

std::int64_t gemWorth(int level);                         // in gems of level 1
bool gemSuits(const GemRow& gem, const EquipRow& piece);  // an attack of the wrong kind is of no use
inline bool isSameKind(const GemRow& a, const GemRow& b) { return a.type == b.type && a.gemShape == b.gemShape; }

void insertAward(AwardList& awards, const AwardInfo& award);  // adds to one of its type and id, if there is one
AwardList getFragSmeltReturns(int equipId, std::int64_t count);
int getHeroFragSoul(int heroId);  // what one of his fragments is smelted into
