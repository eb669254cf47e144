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

// Counts currencies, items, props, boxes, gems and fragments, but not heroes, equipment, runes or flags.
std::int64_t getResourceByType(int type, int id);
// False for a stack that the player has never had, even for a count of 0.
bool hasEnoughCount(int type, int id, std::int64_t count);
inline std::int64_t getResourceMoneyByType(int money) { return getResourceByType(EResourceType::Money, money); }
inline bool hasEnoughMoney(int money, std::int64_t count) { return hasEnoughCount(EResourceType::Money, money, count); }

Ref<HeroInfo> getHeroByTemplateId(int id);  // null if the player doesn't own that hero

enum class Awards { Show, Hidden };
// Applies an answer's change to the player's data and sends the matching events. Awards are shown first, before the
// player's heroes change.
void applyChange(const Changed& answer, Awards awards = Awards::Show);
// A step of ON_ACK in place of `change`, where the answer's own window shows the awards, or nothing does.
inline void changeQuietly(const Changed& answer) { applyChange(answer, Awards::Hidden); }
inline std::function<void(AwardList)> g_showAwards;  // set by the award windows
