// The rich test account: much of everything that can be owned.
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_tables.h"
#include "game/common/tables/player_tables.h"
#include "protocol/formation.h"
#include "server/common/players.h"

RICH_ROLE(holdings) {
    auto& role = player.role();
    role.Level = 80;
    role.VipLevel = 8;
    role.FV = 1'234'567;
    for (auto& row : qnMoneyTable)
        if (row.id != EMoneyType::Tili && row.id != EMoneyType::RoleExp)
            player.give(EResourceType::Money, row.id, 1'000'000);
    player.give(EResourceType::Money, EMoneyType::RoleExp, getExpNeed(role.Level) / 2);
    for (auto& row : qnItemTable) player.give(EResourceType::Item, row.id, 50);
    for (auto& row : qnPropsTable)  // books and coupons don't stay in the bag
        if (row.type != EPropsType::SkillBook && row.type != EPropsType::VoucherCoupon)
            player.give(EResourceType::Props, row.id, 20);
    for (auto& row : qnBoxTable) player.give(EResourceType::Box, row.id, 10);
    for (auto& row : qnGemTable) player.give(EResourceType::Gem, row.id, 9);
    for (auto& row : qnMowenTable) player.give(EResourceType::Mowen, row.id, 1);
    for (auto& row : qnFlagTable) player.give(EResourceType::Flag, row.id, 1);
    for (auto& row : qnEquipTable) {
        player.give(EResourceType::Equip, row.id, 1);
        player.give(EResourceType::EquipFrag, row.id, 15);
    }
    auto& team = player[g_GameData::BattleLayout];
    team.FlagId = player[g_GameData::FlagList].back()->FlagId;
    for (auto& row : qnHeroTable) {
        if (!row.released()) continue;
        player.give(EResourceType::Hero, row.id, 1);
        player.give(EResourceType::HeroFrag, row.id, 40);
        if (team.Layout.size() == 6) continue;
        team.Layout.push_back(row.id);
        player.hero(row.id)->HeroBaseInfo.Star = 5;
    }
}
