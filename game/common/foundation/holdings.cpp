/*
 * Looks up what the player owns and merges the server's changes into it. applyChange first
 * replaces the single records, then shows the awards, then merges each list by the identity of its
 * records and sends that list's event. Event_Update_Data closes the round. The `change` step of an
 * answer arrives here through ApplyChange::apply, which is set at start.
 */
#include "game/common/foundation/holdings.h"

#include "engine/base/at_start.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "protocol/entry_of.h"

static const std::vector<StackInfo>* stacks(int type) {
    switch (type) {
        case EResourceType::Money: return &*g_GameData::MoneyList;
        case EResourceType::Props: return &*g_GameData::PropsList;
        case EResourceType::Item: return &*g_GameData::ItemList;
        case EResourceType::Box: return &*g_GameData::BoxList;
        case EResourceType::Gem: return &*g_GameData::GemList;
        case EResourceType::EquipFrag: return &*g_GameData::EquipFragList;
        case EResourceType::HeroFrag: return &*g_GameData::HeroFragList;
        // Heroes, equipment, runes and flags are not kept as stacks, so their lookups end here and
        // count as 0.
        default: return nullptr;
    }
}

static const StackInfo* stack(int type, int id) {
    auto list = stacks(type);
    if (!list) return nullptr;
    return entryOf(*list, &StackInfo::Id, id);
}

std::int64_t getResourceByType(int type, int id) {
    // These two kinds of experience are asked for like money, but their values are read from
    // records of their own, not from MoneyList.
    if (type == EResourceType::Money && id == EMoneyType::RoleExp) return g_GameData::RoleCommonInfo->RoleExp;
    if (type == EResourceType::Money && id == EMoneyType::VipExp) return g_GameData::VipExpInfo->VipExp;
    auto found = stack(type, id);
    return found ? found->Count : 0;
}

bool hasEnoughCount(int type, int id, std::int64_t count) {
    auto found = stack(type, id);
    return found && found->Count >= count;
}

Ref<HeroInfo> getHeroByTemplateId(int id) {
    for (auto& hero : *g_GameData::HeroList)
        if (hero->HeroBaseInfo.TemplateId == id) return hero;
    return nullptr;
}

// The key by which apply finds the old version of a record. Its type must be comparable with the
// ids in the delta's Del list.
static int identity(const StackInfo& stack) { return stack.Id; }
static int identity(const Ref<HeroInfo>& hero) { return hero->HeroBaseInfo.TemplateId; }
static const std::string& identity(const Ref<EquipInfo>& equip) { return equip->EquipId; }
static const std::string& identity(const Ref<MowenInfo>& rune) { return rune->MowenId; }
static const std::string& identity(const Ref<FlagInfo>& flag) { return flag->FlagId; }

// Updated records move to the end of their list. `each` is called with every record, and whether it is new.
template <class T, class Id, class F>
static void apply(const std::optional<Delta<T, Id>>& delta, const Section<std::vector<T>>& section, Event<>& event,
                  F each) {
    // A list that the answer leaves out sends no event, while a delta that is present sends one
    // even if it is empty.
    if (!delta) return;
    auto& list = section.edit();
    auto take = [&](const auto& id) {
        auto found = std::ranges::find_if(list, [&](const T& entry) { return identity(entry) == id; });
        if (found == list.end()) return false;
        list.erase(found);
        return true;
    };
    // Example: for a list of 1, 2, 3 with Update 2, 5 and Del 1, the result is 3, 2, 5, and `each`
    // hears that 2 is known and 5 is new.
    for (const T& record : delta->Update) {
        bool known = take(identity(record));
        list.push_back(record);
        // The record is already in the list, but later updates and all deletions are still to
        // come.
        each(record, !known);
    }
    // Deletions come last, so an id in both lists ends up removed.
    for (const Id& id : delta->Del) take(id);
    event.send();
}
template <class T, class Id>
static void apply(const std::optional<Delta<T, Id>>& delta, const Section<std::vector<T>>& section, Event<>& event) {
    apply(delta, section, event, [](const T&, bool) {});
}

void applyChange(const Changed& answer, Awards awards) {
    // Without a DataChange nothing happens at all: no awards and no events.
    if (!answer.DataChange) return;
    const DataChange& change = *answer.DataChange;
    if (change.RoleBaseInfo) g_Self::updateBaseInfo(*change.RoleBaseInfo);
    if (change.RoleCommonInfo) {
        g_GameData::RoleCommonInfo.edit() = *change.RoleCommonInfo;
        Event_Update_BaseInfo.send();
    }
    if (change.VipExpInfo) {
        g_GameData::VipExpInfo.edit() = *change.VipExpInfo;
        Event_Update_BaseInfo.send();
    }
    // Hidden awards are shown after all when opensNothing() holds.
    if ((awards == Awards::Show || opensNothing()) && answer.AwardList && g_showAwards) g_showAwards(*answer.AwardList);

    apply(change.Money, g_GameData::MoneyList, Event_Update_Money);
    // Props, items, boxes and gems share Event_Update_Item, so one answer can send it four times,
    // the first time before the later lists have changed. Listeners that need all lists up to date
    // should wait for Event_Update_Data.
    apply(change.Props, g_GameData::PropsList, Event_Update_Item,
          [](const StackInfo& stack, bool) { Event_Props_Updated.send(stack); });
    apply(change.Item, g_GameData::ItemList, Event_Update_Item, [](const StackInfo& stack, bool isNew) {
        if (isNew) Event_Item_New.send(stack.Id);
    });
    apply(change.Box, g_GameData::BoxList, Event_Update_Item);
    apply(change.Gem, g_GameData::GemList, Event_Update_Item);
    // A copy, because the answer is const and its deletions have to be dropped.
    auto heroes = change.Hero;
    if (heroes) heroes->Del.clear();  // heroes only disappear when all data is reloaded
    apply(heroes, g_GameData::HeroList, Event_Update_Hero);
    apply(change.Equip, g_GameData::EquipList, Event_Update_Equip);
    apply(change.EquipFrag, g_GameData::EquipFragList, Event_Update_Equip);
    apply(change.HeroFrag, g_GameData::HeroFragList, Event_Update_FragHero);
    apply(change.Mowen, g_GameData::MowenList, Event_Update_Mowen);
    apply(change.Flag, g_GameData::FlagList, Event_Update_Flag);
    Event_Update_Data.send();
}

// Handles every answer that lists `change` among its steps.
static const AtStart linked([] { ApplyChange::apply = [](const Changed& answer) { applyChange(answer); }; });
