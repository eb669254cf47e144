// The requests about equipment, gems and smelting are sent as they stand in their protocol headers, but for one.
#pragma once
#include "game/common/foundation/message.h"
#include "protocol/equip.h"
#include "protocol/hero.h"
#include "protocol/smelt.h"

EVENT(Event_WS_Equip_StarUpgrade_Ack)  // also when the try has failed
EVENT(Event_WS_Equip_Compose_Ack)
EVENT(Event_WS_Equip_HoleRefresh_Ack)
EVENT(Event_GemEquipCompose_Ack)
EVENT(Event_GemCompose_Ack, int gemMade, int composeIndex)
EVENT(Event_GemCollect_Ack)
EVENT(Event_Bag_ComposeBoxOpen_Ack)
EVENT(Event_Smelt_HeroFrag_Ack)
EVENT(Event_Smelt_EquipMeltCalc_Ack, int preview, AwardList returns)
EVENT(Event_Smelt_EquipFrag_Ack)  // pieces or fragments are smelted
EVENT(Event_MowenDecompose_Ack)

EquipSlot slotOf(int heroTid, const std::string& equipId);  // no hero: in the bag
void sendEquipStarUpgrade(const EquipSlot& slot);           // notes how the piece was, for the celebration

// What a star button does: tells the player what is missing, or tries. `repeats`: again and again, where that is offered.
void tryEquipStar(int heroTid, const EquipInfo& piece, bool repeats);
void raiseWorn(const HeroInfo& hero);      // all that he wears, as far as the gold lasts; or tells what is missing
int getStarTries(const EquipInfo& piece);  // the next star comes with this try at the latest
