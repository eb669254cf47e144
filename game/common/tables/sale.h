// What items and props are sold for. The client and the local server both ask here.
#pragma once
#include "protocol/holdings.h"

AwardInfo getSalePrice(const AwardInfo& things);  // a money; of none of it for what has no price
bool isSellable(int type, int id);
AwardList getSaleSums(const AwardList& things);  // one for each money, in the order in which they first occur
