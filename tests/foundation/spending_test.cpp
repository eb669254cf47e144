// What leaves the client on the player's behalf: premium points, and who he is.
#include "engine/base/device.h"
#include "engine/base/settings.h"
#include "game/foundation/holdings.h"
#include "game/foundation/settings_keys.h"
#include "game/foundation/web.h"
#include "game/set/set_handler.h"
#include "game/vip/voucher.h"
#include "tests/game.h"

TEST(Spending, PremiumPointsAreSpentOnlyWhenThePlayerMeansIt) {
    Game game({.start = Start::InGame});
    int spent = 0;
    // The callback runs only when the spending goes ahead, so `spent` counts what was agreed to,
    // not what was asked.
    auto spend = [&](std::int64_t cost) { showOlvanePointCostConfirm(cost, [&] { ++spent; }); };
    auto owned = getResourceByType(EResourceType::Money, EMoneyType::Voucher);
    // With nothing owned, spend(owned) would repeat the free case and never ask.
    ASSERT_GT(owned, 0);

    spend(0);
    EXPECT_EQ(spent, 1) << "what costs nothing needs no question";
    spend(owned);
    // The question is still open here, so the count stays at 1 until "ok" is tapped.
    EXPECT_EQ(spent, 1);
    game.run(1);
    game.tap("notify");
    game.tap("ok");
    EXPECT_EQ(spent, 2);
    EXPECT_FALSE(g_Self::kSetHandler->getOlvanePointNotifyState());
    game.run(1);
    spend(owned);
    EXPECT_EQ(spent, 3) << "he doesn't want to be asked";
    // One point more than he owns still opens a window, although he has turned the question off,
    // and going back spends nothing.
    spend(owned + 1);
    EXPECT_EQ(game.top(), "tzMessageNewBoxWnd");
    game.back();
    EXPECT_EQ(spent, 3);
}

TEST(Links, OnlyTheMakersSiteLearnsWhoComes) {
    Game game({.start = Start::Empty});
    std::string opened;
    g_openUrl = [&](const std::string& address) { opened = address; };
    g_site = "maker.example";
    qnGameCore::setConfigValue(CONFIG_KEY_UUID, "phone");
    qnGameCore::setConfigValue(CONFIG_KEY_GUID, "player 9");
    qnGameCore::setConfigValue(CONFIG_KEY_CHANNEL, 1);
    // The site must match a whole name at the end of the host: a longer name with the same ending
    // gets nothing, nor does an address that has it only in its query. Added values are escaped,
    // as the space in the guid shows, while foreign addresses stay exactly as they were.
    const std::pair<const char*, const char*> cases[] = {
        {"https://www.maker.example/news", "https://www.maker.example/news/?imei=phone&guid=player%209&channel=1&version=1.1&lang=3"},
        {"https://elsewhere.example/100%25?from=maker.example", "https://elsewhere.example/100%25?from=maker.example"},
        {"https://notmaker.example", "https://notmaker.example"},
    };
    for (auto& [address, expected] : cases) {
        LinkToURL(address);
        EXPECT_EQ(opened, expected);
    }
    // Both are global and would otherwise reach into later tests; the opener also refers to a
    // local variable.
    g_openUrl = nullptr;
    g_site.clear();
}
