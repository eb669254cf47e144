/*
 * Turns props into skill books, and sells things from the bag. useProps() takes as many props as
 * the player has, up to a limit, and returns the number, which addBooks() adds to the player's
 * books. A sale tests the whole list before it pays and gives, so one entry that can't be sold
 * stops all of it.
 */
#include "protocol/bag.h"

#include "game/common/tables/sale.h"
#include "game/common/tables/shop_tables.h"
#include "game/common/tables/skill_tables.h"
#include "server/common/calendar.h"
#include "server/common/players.h"
#include "server/heroes/heroes.h"

void addBooks(Player& player, int skill, std::int64_t count) {
    auto& books = player[g_GameData::SkillBookList];
    auto book = std::ranges::find(books, skill, &SkillBookInfo::SkillId);
    // A count of 0 adds no entry, so a player without the props doesn't get an empty book.
    if (book != books.end()) book->Count += count;
    else if (count) books.push_back({skill, count});
}
std::int64_t useProps(Player& player, int props, std::int64_t most) {
    // With 7 props, a limit of 5 uses 5 and a limit of 10 uses 7.
    auto count = std::min(player.count(EResourceType::Props, props), most);
    player.pay({{EResourceType::Props, props, count}});
    return count;
}

SERVE(GS_Bag_SkillBookActive) {
    auto& skill = need(getSkillByProps(req.TemplateId));
    addBooks(player, skill.id, useProps(player, req.TemplateId, std::numeric_limits<std::int64_t>::max()));
    ack.SkillBookList = player[g_GameData::SkillBookList];
}

// Expired props can be sold even if they bring nothing.
static bool hasExpired(Player& player, const AwardInfo& thing) {
    if (thing.Type != EResourceType::Props || !player.count(thing.Type, thing.Id)) return false;
    std::int64_t end = player.stack(thing.Type, thing.Id).ExpireTm;
    // An end of 0 means that the props don't expire. Otherwise they count as expired from the very
    // second of their end.
    return end && end <= serverTime();
}

SERVE(GS_Bag_ItemSale) {
    need(!req.SaleList.empty());
    for (const AwardInfo& thing : req.SaleList)
        need(thing.Count > 0 && (isSellable(thing.Type, thing.Id) || hasExpired(player, thing)));
    player.pay(req.SaleList);
    player.give(getSaleSums(req.SaleList));
}

RICH_ROLE(bag) {
    constexpr int RiceCake = 40007, Firework = 40008;  // from a festival that is over
    for (int props : {RiceCake, Firework}) player.stack(EResourceType::Props, props).ExpireTm = today().start - Day;
    for (auto skill : getSkillList())
        if (skill->propsId) addBooks(player, skill->id, 3);
}
