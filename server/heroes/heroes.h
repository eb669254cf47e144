// What the rules about heroes share.
#pragma once
#include "protocol/compose.h"
#include "protocol/hero_wear.h"
#include "server/common/serve.h"

HeroInfo& needHero(Player& player, int templateId);       // refuses when he isn't the player's
AwardInfo itemsOfKind(int itemType, std::int64_t count);  // for a type of which there is one item
void addBooks(Player& player, int skillId, std::int64_t count);
EquipInfo& needPiece(Player& player, const EquipSlot& slot);  // refuses when it isn't there
AwardList costOf(int type, const IdCounts& list);             // refuses a count that makes no sense
void takeGemOut(Player& player, GemHole& hole);               // if there is one: into the bag
void undress(Player& player, HeroInfo& hero);                 // his equipment and his runes go into the bag
