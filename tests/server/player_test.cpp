#include "server/common/player.h"
#include "game/common/tables/player_tables.h"
#include "tests/expect.h"

TEST(Player, GrowsWithExperience) {
    Player player;
    player.role().Level = 1;
    player.give(EResourceType::Money, EMoneyType::RoleExp, getExpNeed(1) + getExpNeed(2) + 5);
    Changed answer;
    player.fillChange(answer);
    EXPECT_EQ(answer.DataChange->RoleBaseInfo->Level, 3);
    EXPECT_EQ(answer.DataChange->RoleCommonInfo->RoleExp, 5);
    EXPECT_EQ(player.count(EResourceType::Money, EMoneyType::RoleExp), 0);
}
