// The four faces of the card that shows one thing of the bag. The card has set its head, and knows the thing's record.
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

void showEquipShare(EquipSlot slot);  // asks, then shows the piece in the world's chat
