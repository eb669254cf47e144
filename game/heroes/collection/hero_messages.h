// Requests that change heroes. Most are sent directly as declared in their protocol headers; the three here first note
// the old state, for the screens that show what has changed.
#pragma once
#include "game/common/foundation/message.h"
#include "protocol/handbook.h"
#include "protocol/hero_growth.h"
#include "protocol/hero_wear.h"

EVENT(Event_WS_HeroFrag_Compose_Ack)
EVENT(Event_Effect_WearSuit, SuitQuality before)
EVENT(Event_Update_Handbook)

void sendFateActive(const HeroInfo& hero, int fateId);
void sendEquipWear(const EquipSlot& from, const EquipSlot& to, int watchedHero = 0);
void sendEquipTakeon(int templateId);
