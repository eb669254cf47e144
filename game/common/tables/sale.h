// The selling prices of items and props, shared by the client and the local server.
#pragma once
#include "protocol/holdings.h"

AwardInfo getSalePrice(const AwardInfo& things);  // in some currency; a count of 0 if it can't be sold
bool isSellable(int type, int id);
AwardList getSaleSums(const AwardList& things);  // one sum per currency, in order of first occurrence
