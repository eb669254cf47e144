// The rich test account: much of everything that can be owned.
#include "game/tables/equip_tables.h"
#include "game/tables/hero_tables.h"
#include "game/tables/player_tables.h"
#include "server/players.h"

RICH_ROLE(holdings) {
    auto& role = player.role();
    // Other rules for this account, such as those of the level fund and the growth gifts, start
    // from the player's level, so they need this to be set before they run.
    role.Level = 80;
    role.VipLevel = 8;
    role.FV = 1'234'567;
    // A million of each money except two. RoleExp follows below in an amount that suits the level,
    // and Tili is not given at all.
    for (auto& row : qnMoneyTable)
        if (row.id != EMoneyType::Tili && row.id != EMoneyType::RoleExp) player.give(EResourceType::Money, row.id, 1'000'000);
    // Half of what getExpNeed asks for at level 80, which is why the level has to be set before
    // this line.
    player.give(EResourceType::Money, EMoneyType::RoleExp, getExpNeed(role.Level) / 2);
    for (auto& row : qnItemTable) player.give(EResourceType::Item, row.id, 50);
    for (auto& row : qnPropsTable)  // books and coupons don't stay in the bag
        if (row.type != EPropsType::SkillBook && row.type != EPropsType::VoucherCoupon) player.give(EResourceType::Props, row.id, 20);
    for (auto& row : qnBoxTable) player.give(EResourceType::Box, row.id, 10);
    for (auto& row : qnGemTable) player.give(EResourceType::Gem, row.id, 9);
    for (auto& row : qnMowenTable) player.give(EResourceType::Mowen, row.id, 1);
    for (auto& row : qnFlagTable) player.give(EResourceType::Flag, row.id, 1);
    // Each piece of equipment comes whole and with 15 fragments as well, so both kinds of holding
    // can be seen.
    for (auto& row : qnEquipTable) {
        player.give(EResourceType::Equip, row.id, 1);
        player.give(EResourceType::EquipFrag, row.id, 15);
    }
    for (auto& row : qnHeroTable)
        if (row.released()) {
            player.give(EResourceType::Hero, row.id, 1);
            player.give(EResourceType::HeroFrag, row.id, 40);
        }
}
