// Requests about equipment, gems and smelting. All but one are sent directly as declared in their protocol headers.
#pragma once
#include "game/common/foundation/message.h"
#include "protocol/equip.h"
#include "protocol/hero.h"
#include "protocol/smelt.h"

EVENT(Event_WS_Equip_StarUpgrade_Ack)  // also after a failed try
EVENT(Event_WS_Equip_Compose_Ack)
EVENT(Event_WS_Equip_HoleRefresh_Ack)
EVENT(Event_GemEquipCompose_Ack)
EVENT(Event_GemCompose_Ack, int gemMade, int composeIndex)
EVENT(Event_GemCollect_Ack)
EVENT(Event_Bag_ComposeBoxOpen_Ack)
EVENT(Event_Smelt_HeroFrag_Ack)
EVENT(Event_Smelt_EquipMeltCalc_Ack, int preview, AwardList returns)
EVENT(Event_Smelt_EquipFrag_Ack)  // pieces or fragments were smelted
EVENT(Event_MowenDecompose_Ack)

EquipSlot slotOf(int heroTid, const std::string& equipId);  // heroTid 0: in the bag
void sendEquipStarUpgrade(const EquipSlot& slot);           // notes the piece's old state, for the celebration

// What a star button does: tries, or tells the player what is missing. `repeats`: keeps trying, where that is offered.
void tryEquipStar(int heroTid, const EquipInfo& piece, bool repeats);
void raiseWorn(const HeroInfo& hero);  // levels up everything worn as far as the gold goes, or tells what is missing
int getStarTries(const EquipInfo& piece);  // number of tries that guarantee the next star
