// What the rules about heroes share.
#pragma once
#include "server/common/serve.h"

HeroInfo& needHero(Player& player, int templateId);       // refuses when he isn't the player's
AwardInfo itemsOfKind(int itemType, std::int64_t count);  // for a type of which there is one item
void addBooks(Player& player, int skillId, std::int64_t count);
void undress(Player& player, HeroInfo& hero);  // his equipment and his runes go into the bag
