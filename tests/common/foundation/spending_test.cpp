/*
 * Runs a started game and checks when a price in points is charged: at once if it is zero or the
 * player has switched the question off, otherwise after "ok", and not at all if it exceeds what is
 * owned.
 */
#include "game/common/foundation/holdings.h"
#include "game/common/window/set_handler.h"
#include "game/offers/vip/voucher.h"
#include "tests/game.h"

TEST(Spending, PremiumPointsAreSpentOnlyWhenThePlayerMeansIt) {
    Game game({.start = Start::InGame});
    int spent = 0;
    auto spend = [&](std::int64_t cost) { showOlvanePointCostConfirm(cost, [&] { ++spent; }); };
    auto owned = getResourceByType(EResourceType::Money, EMoneyType::Voucher);
    ASSERT_GT(owned, 0);

    spend(0);
    EXPECT_EQ(spent, 1) << "what costs nothing needs no question";
    spend(owned);
    EXPECT_EQ(spent, 1);
    game.run(1);
    // Switches the question off; the next affordable price is then charged without one.
    game.tap("notify");
    game.tap("ok");
    EXPECT_EQ(spent, 2);
    EXPECT_FALSE(g_Self::kSetHandler->getOlvanePointNotifyState());
    game.run(1);
    spend(owned);
    EXPECT_EQ(spent, 3) << "the player doesn't want to be asked";
    spend(owned + 1);
    EXPECT_EQ(game.top(), "tzMessageNewBoxWnd");
    game.back();
    EXPECT_EQ(spent, 3);
}
