// The general ways to get something: what each is called, whether it is open to the player, and where it leads.
// The tables tell which of them give what (game/common/tables/getway.h).
#pragma once
#include "protocol/holdings.h"

// Fallbacks if no other way is known. None: an event may give it.
namespace EItemGetWayType {
inline constexpr int GetWay_None = 0, GetWay_Homeland = 91, GetWay_Bloody = 92, GetWay_Friends = 93, GetWay_Mine = 94;
}

std::vector<int> getWaysNoForce(int type, int id);    // all but levels, layers and boards
std::vector<int> getFixedWays(int money);             // those missing from the tables
std::vector<int> sortGetWays(std::vector<int> ways);  // open ones first
int getPassedValue(int way);                          // 1: it counts as open

std::string getWayCaption(int way);
bool isWayLocked(int way);
bool hasWayAction(int way);
void followWay(int way, const AwardInfo& need);

int getGoodsId(int type, int id);  // goods that sell it for real money; 0: none
