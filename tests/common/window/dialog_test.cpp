// Dialogs that many features share: names, buying attempts, notices.
#include "engine/phone/desktop.h"
#include "engine/phone/device.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/sync.h"
#include "game/common/foundation/web.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/buy_combat.h"
#include "game/common/window/count_dialog.h"
#include "game/common/window/names.h"
#include "game/common/window/notices.h"
#include "game/common/window/podium.h"
#include "game/social/players/looks.h"
#include "protocol/channel.h"
#include "protocol/event_games.h"
#include "protocol/exchange.h"
#include "tests/game.h"

namespace {
class DialogTest : public testing::Test {
protected:
    Game game{{.start = Start::InGame}};
};
}

TEST_F(DialogTest, NamesAreCheckedBeforeOthersReadThem) {
    struct Case {
        const char* typed;
        int refusal;  // 0: accepted
    };
    // Two Latin letters or one Chinese character are refused with the same text, while two Chinese
    // characters pass. Spaces alone have a refusal of their own, as has the accented letter. The
    // last case shows that a space and an underscore inside a bad word don't hide it.
    for (auto [typed, refusal] : {Case{"  ", 10762},
                                  {" ab ", 11586},
                                  {"凯", 11586},
                                  {"凯撒", 0},
                                  {"Ren\u00e9e", 10764},
                                  {"Ada_Ash 7", 0},
                                  {"f u_ck you", 10758}}) {
        auto name = checkedName(typed);
        EXPECT_EQ(name.has_value(), !refusal) << typed;
        if (refusal) {
            EXPECT_EQ(game.notice(), getStringTable(refusal)) << typed;
        }
    }
}

TEST_F(DialogTest, ANewNameIsFreeOnceAndThenCosts) {
    // Renames as a player would and tells whether it worked. Confirm is tapped twice, with a pause
    // for the window to react, and the new name may take up to five seconds to arrive in g_Self.
    auto rename = [&](const std::string& name) {
        showChangeNameWnd();
        game.run(0.3);
        game.type("input", name);
        game.tap("confirm");
        game.run(0.3);
        game.tap("confirm");
        return game.until([&] { return g_Self::getName() == name; }, 5);
    };
    EXPECT_TRUE(rename("Ada Ash"));
    showChangeNameWnd();
    game.run(0.3);
    EXPECT_FALSE(game.shown("free"));
    EXPECT_TRUE(rename("Bane Bay"));
}

TEST_F(DialogTest, ANameThatThePlayerCannotPayLeadsToTheShop) {
    // Marks the free change as used, so this name has to be paid for.
    g_GameData::RoleCommonInfo.edit().RolenameChange = 1;
    g_GameData::ItemList.edit().clear();  // including cards for a new name
    g_GameData::MoneyList.edit().clear();
    showChangeNameWnd();
    game.run(0.3);
    game.tap("random");
    // The rolled name needs a moment before it can be confirmed.
    game.run(0.6);
    game.shot("rename_rolled");
    game.tap("confirm");
    EXPECT_TRUE(game.until([&] { return game.top() == "tzVipShopWnd"; }, 2)) << game.top();
}

TEST_F(DialogTest, TriesAreSoldUpToWhatTheVipLevelAllows) {
    int bought = 0, level = g_Self::getVipLevel(), allowed = qnVipTable[level].pataBuy;
    // With more than three allowed, the first offer below starts from a player who has already
    // bought some.
    ASSERT_GT(allowed, 3);
    auto offer = [&](int before) {
        // The limit is passed as a pointer to a column of the VIP table, not as a number. This
        // lets the dialog look up which level would allow more.
        showBuyCombatWnd(
            {.price = 10, .bought = before, .allowed = &VipRow::pataBuy, .buy = [&](int count) { bought += count; }});
        game.run(0.3);
    };
    offer(allowed - 3);
    game.shot("buy_tries");
    game.tap("max");
    // All but three tries are used up, so max stops at 3, whatever the table allows.
    EXPECT_EQ(game.text("number"), "3/3");
    game.tap("confirm");
    EXPECT_EQ(bought, 3);
    offer(allowed);
    // With nothing left, the text names the next VIP level that raises this limit.
    EXPECT_EQ(game.text("text"), getStringTable(13123, getNextVipFor(&VipRow::pataBuy, level)));
    game.back();
    // A plain number as limit belongs to no VIP level, so the text can't point to a higher one.
    showBuyCombatWnd({.price = 10, .bought = 2, .allowed = 2});
    game.run(0.3);
    EXPECT_EQ(game.text("text"), getStringTable(10789));
}

TEST_F(DialogTest, TriesThatThePlayerCannotPayAreRefused) {
    int bought = 0, ledAway = 0;
    // One try costs one diamond more than the player has. Although nine are allowed and five
    // offered at once, the affordable count is 0.
    BuyCombat offer{
        .price = int(getResourceMoneyByType(EMoneyType::Diamond)) + 1, .allowed = 9, .atOnce = 5, .buy = [&](int) {
            ++bought;
        }};
    showBuyCombatWnd(offer);
    game.run(0.3);
    game.shot("buy_tries_poor");
    EXPECT_EQ(game.text("number"), "0/0");
    game.tap("confirm");
    EXPECT_EQ(game.notice(), getStringTable(11393));
    // The refusal leaves the dialog open.
    EXPECT_EQ(game.top(), "tzItemBatchWnd");
    game.back();
    // With this handler set, a player who can't pay for one try is led away at once and the dialog
    // doesn't open.
    offer.tooPoor = [&] { ++ledAway; };
    showBuyCombatWnd(offer);
    EXPECT_NE(game.top(), "tzItemBatchWnd");
    EXPECT_EQ(std::pair(bought, ledAway), std::pair(0, 1));
}

TEST_F(DialogTest, WhatIsUsedUpForTodayIsSoldAgainAtMidnight) {
    // So many exchanges are used up that none is left for today.
    g_GameData::ExchangeList.edit() = {{EMoneyType::EquipHole, 999}};
    showBuyMoneyWnd(EMoneyType::EquipHole, 10);
    game.run(0.3);
    EXPECT_TRUE(game.part("confirm").grey);
    // A grey button still takes the tap and answers with the reason.
    game.tap("confirm");
    EXPECT_EQ(game.notice(), getStringTable(10445));
    g_GameData::ExchangeList.edit().clear();
    // The dialog stays open and refreshes itself on this event. Without it, clearing the list
    // would change nothing on the screen.
    Event_Game_Data.send();
    game.run(0.3);
    EXPECT_FALSE(game.part("confirm").grey);
    // Only the chosen count is compared, since the number behind the slash depends on other data.
    EXPECT_EQ(game.text("number").substr(0, 3), "10/");
}

TEST_F(DialogTest, OnlyOurOwnSiteLearnsWhoComes) {
    std::string opened;
    // Catches each address instead of opening it. The lambda refers to a local variable, so it
    // must be taken out again before the test ends.
    g_openUrl = [&](const std::string& address) { opened = address; };
    g_site = "https://our.game";
    playChannel("huawei");
    openCommunity("/community/#/home");
    playChannel("");
    EXPECT_TRUE(opened.starts_with("https://our.game/community/#/home/?imei=")) << opened;
    EXPECT_THAT(opened, testing::HasSubstr(format("&channel=%d&", EChannelType::huawei)));
    // The name of our site appears in the query, at the front of a longer host and before the @,
    // but the host is a different one each time. Nothing may be appended to these addresses, and
    // the percent sign must come through unchanged.
    for (std::string other :
         {"https://other.org/?our.game", "https://our.game.other.org/100%25", "https://our.game@other.org/"}) {
        LinkToURL(other);
        EXPECT_EQ(opened, other);
    }
    expectWarning("not a web page");
    // Cleared first, so that an empty string afterwards proves that neither address was opened.
    opened.clear();
    for (std::string other : {"tel:110", "file:///etc/passwd"}) LinkToURL(other);
    EXPECT_EQ(opened, "");
    g_openUrl = nullptr;
    g_site.clear();
}

TEST_F(DialogTest, RulesTellWhenTheyWereRead) {
    int read = 0;
    showRuleWnd(RuleType_Mirage, [&] { ++read; });
    game.run(0.3);
    game.back();
    EXPECT_EQ(read, 1);
    // This window has no callback, and the one given before must not be called again when it
    // closes.
    showRuleStringWnd("Other rules");
    game.run(0.3);
    game.back();
    EXPECT_EQ(read, 1);
}

TEST_F(DialogTest, TheFirstOfARankingStrollAboutAndKeepApart) {
    auto& podium = Windows::layer()->add<Podium>();
    podium.anchor = {0, 0};
    podium.position = {0, 500};
    podium.setSize({720, 300});
    std::vector<Podium::Place> places;
    for (int rank = 1; rank <= 6; ++rank)
        places.push_back(
            {rank, {.RoleId = rank, .RoleName = "Player " + std::to_string(rank), .HeadId = 1001 + (rank % 2) * 2}});
    podium.refresh(places);
    podium.tipTalkSlogan();
    game.run(2);
    game.shot("podium");
    std::vector<Node*> walkers;
    for (Node* child : podium.children()) walkers.push_back(child);
    // Six places were given, but five walkers appear. The test stops here if that fails, because
    // walkers[0] is read below.
    ASSERT_EQ(walkers.size(), 5u);
    int moved = 0;
    // Compares the first walker's place once a second. Between 11 and 57 changes in 60 seconds
    // mean that it walks as well as rests.
    for (int second = 0; second < 60; ++second) {
        Point before = walkers[0]->position;
        game.run(1);
        moved += walkers[0]->position != before;
        for (Node* walker : walkers) EXPECT_TRUE(podium.rect().contains(walker->position)) << second;
    }
    EXPECT_GT(moved, 10);
    EXPECT_LT(moved, 58);  // they rest at times
    places.resize(2);
    // Takes nodes away, so the pointers in walkers must not be used from here on.
    podium.refresh(places);
    EXPECT_EQ(podium.children().size(), 2u);
}
