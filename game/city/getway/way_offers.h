// Whether something is really on offer now: the tables list all months and events, but nothing from the homeland.
#pragma once
#include "game/common/tables/getway.h"

bool isOnOfferNow(const GetWayEntry& entry);
int getLastWay(int type, int id);  // for things without any other way; can be GetWay_None
