// The rich test account: much of everything that can be owned.
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/force_tables.h"
#include "game/common/tables/hero_tables.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/vip_tables.h"
#include "protocol/force.h"
#include "protocol/formation.h"
#include "server/common/grown_team.h"
#include "server/common/players.h"

// Experience is left out here because giveRiches sets the level and gives the VIP experience
// itself. Tili refills with time.
static void fillBags(Player& player) {
    for (auto& row : qnMoneyTable)
        if (row.id != EMoneyType::Tili && row.id != EMoneyType::RoleExp && row.id != EMoneyType::VipExp)
            player.give(EResourceType::Money, row.id, 1'000'000);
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
}

// The first six heroes are the team; the others haven't been raised at all.
static void gatherHeroes(Player& player) {
    constexpr double Polish = 0.85;
    std::vector<int> lineUp;
    for (auto& row : qnHeroTable) {
        if (!row.released()) continue;
        // makeRole has already run giveFirstThings, which may have brought this hero.
        if (!player.findHero(row.id)) player.give(EResourceType::Hero, row.id, 1);
        player.give(EResourceType::HeroFrag, row.id, 40);
        // Table order decides who is in the team: the first released heroes, until the field slots
        // are full.
        if (lineUp.size() < FieldSlots) lineUp.push_back(row.id);
    }
    growTeam(player, lineUp, Polish);
    // Set after growTeam, so that five stars hold whatever it chose. The loop above made sure that
    // each of these heroes is owned, so `hero` doesn't return null here.
    for (int id : lineUp) player.hero(id)->HeroBaseInfo.Star = 5;
}

// makeRole calls this after the NEW_ROLE rules, so what is set here replaces their values, and
// before the RICH_ROLE rules, which may change it again.
void giveRiches(Player& player) {
    constexpr int Level = 80, Vip = 8, Chapter = 16;  // the previous chapter unlocks the last function
    // The fixed seed makes the draws below come out the same for each rich account.
    Seeded always(1);
    player.role().Level = Level;
    player.common().RoleExp = getExpNeed(Level) / 2;
    // The VIP level isn't written here: the experience from the table's row for level 8 goes
    // through `give`.
    player.give(EResourceType::Money, EMoneyType::VipExp, qnVipTable[Vip].exp);
    player[g_GameData::ForceInfo].LevelId = getMinForceLevelId(Chapter) + 3;
    fillBags(player);
    gatherHeroes(player);
}
