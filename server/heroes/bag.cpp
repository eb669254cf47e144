#include "protocol/bag.h"

#include "game/common/tables/shop_tables.h"
#include "game/common/tables/skill_tables.h"
#include "server/common/players.h"
#include "server/heroes/heroes.h"

void addBooks(Player& player, int skill, std::int64_t count) {
    auto& books = player[g_GameData::SkillBookList];
    auto book = std::ranges::find(books, skill, &SkillBookInfo::SkillId);
    if (book != books.end()) book->Count += count;
    else if (count) books.push_back({skill, count});
}
static void addCoupons(Player& player, int coupon, std::int64_t count) {
    while (count-- > 0) player[g_GameData::VoucherShopInfo].CouponList.push_back({player.newId(), coupon});
}

// The client asks by itself whenever some arrive, and so perhaps twice: then there is nothing left to do.
static std::int64_t use(Player& player, int props, std::int64_t most) {
    auto count = std::min(player.count(EResourceType::Props, props), most);
    player.pay({{EResourceType::Props, props, count}});
    return count;
}

SERVE(GS_Bag_SkillBookActive) {
    auto& skill = need(getSkillByProps(req.TemplateId));
    addBooks(player, skill.id, use(player, req.TemplateId, std::numeric_limits<std::int64_t>::max()));
    ack.SkillBookList = player[g_GameData::SkillBookList];
}

SERVE(GS_Bag_VoucherCouponActive) {
    auto& coupons = couponOfProps[req.PropsId];
    need(!coupons.empty());
    addCoupons(player, coupons[0]->id, use(player, req.PropsId, req.Count));
    ack.VoucherShopInfo = player[g_GameData::VoucherShopInfo];
}

RICH_ROLE(bag) {
    for (auto skill : getSkillList())
        if (skill->propsId) addBooks(player, skill->id, 3);
    for (auto& coupon : qnVoucherCouponTable) addCoupons(player, coupon.id, 2);
}
