// What the rules about heroes share.
#pragma once
#include "protocol/compose.h"
#include "protocol/hero_wear.h"
#include "server/common/serve.h"

HeroInfo& needHero(Player& player, int templateId);       // refuses if the player doesn't own the hero
AwardInfo itemsOfKind(int itemType, std::int64_t count);  // for types with only one item
void addBooks(Player& player, int skillId, std::int64_t count);
// Takes up to `most` out of the bag, and returns how many. The client asks for this whenever some arrive, perhaps
// twice, so there may be nothing left to use.
std::int64_t useProps(Player& player, int props, std::int64_t most);
EquipInfo& needPiece(Player& player, const EquipSlot& slot);  // refuses if it isn't there
AwardList costOf(int type, const IdCounts& list);             // refuses impossible counts
void takeGemOut(Player& player, GemHole& hole);               // into the bag, if there is one
void undress(Player& player, HeroInfo& hero);                 // puts all equipment and runes into the bag
