// What the player owns, and how the server's answers change it.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/data_change.h"
#include "protocol/enums.h"

EVENT(Event_Update_Money)
EVENT(Event_Update_Item)
EVENT(Event_Update_Hero)
EVENT(Event_Update_Equip)
EVENT(Event_Update_FragHero)
EVENT(Event_Update_Mowen)
EVENT(Event_Update_Flag)
EVENT(Event_Update_Data)  // after all of the above
EVENT(Event_Props_Updated, StackInfo stack)
EVENT(Event_Item_New, int id)

// Moneys, items, props, boxes, gems and fragments are counted; a hero, a piece of equipment, a rune or a flag is not.
std::int64_t getResourceByType(int type, int id);
// False for a stack that the player never had, even for a count of 0.
bool hasEnoughCount(int type, int id, std::int64_t count);
inline std::int64_t getResourceMoneyByType(int money) { return getResourceByType(EResourceType::Money, money); }
inline bool hasEnoughMoney(int money, std::int64_t count) { return hasEnoughCount(EResourceType::Money, money, count); }

Ref<HeroInfo> getHeroByTemplateId(int id);  // null when the player doesn't own that hero

enum class Awards { Show, Hidden };
// Puts an answer's change into the player's data and sends the events of what changed. Awards are shown first, while
// the player's heroes are still those of before.
void applyChange(const Changed& answer, Awards awards = Awards::Show);
inline std::function<void(AwardList)> g_showAwards;  // set by the award windows
