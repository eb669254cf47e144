// Whether a place really has a thing: the tables name the offers of every month and event, and none of the home-land.
#pragma once
#include "game/common/tables/getway.h"

bool isOnOfferNow(const GetWayEntry& entry);
int getLastWay(int type, int id);  // for a thing without any other way; GetWay_None: there is none
