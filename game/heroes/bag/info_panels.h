// The four variants of the card for one thing in the bag. Its head is already filled, and the thing is in the tables.
#pragma once
#include "game/common/window/base_wnd.h"
#include "game/common/window/openers.h"
#include "game/heroes/bag/bag_entry.h"
#include "protocol/hero_wear.h"

void showEquipInfo(qnBaseWnd& card, const EquipInfo& piece);
void showFragInfo(qnBaseWnd& card, const StackInfo& fragments);
void showGemInfo(qnBaseWnd& card, const StackInfo& gems);
void showGemCollectInfo(const Panel& card, int gemTid);
void showOtherInfo(qnBaseWnd& card, const BagEntry& entry);  // items, props, boxes and moneys

void showEquipShare(EquipSlot slot);  // asks, then shows the piece in the world chat
