// The where-to-get window leads to whatever is missing, and can get some things at once.
#include "game/city/getway/way_kinds.h"
#include "game/common/foundation/holdings.h"
#include "game/common/tables/force_tables.h"
#include "game/common/tables/player_tables.h"
#include "game/common/window/openers.h"
#include "game/modes/campaign/force_elite_handler.h"
#include "game/modes/campaign/force_handler.h"
#include "protocol/exchange.h"
#include "protocol/force_fights.h"
#include "protocol/vip.h"
#include "server/common/player.h"
#include "tests/patient_game.h"
#include "tests/sent.h"

using R = EResourceType;
namespace M = EMoneyType;
namespace W = EItemGetWayType;

namespace {
// Adds the steps that these tests share: giving the player things, opening the window for
// something missing, and pressing a button in the right row.
struct WayGame : MainScreenGame {
    void own(int type, int id, std::int64_t count) {
        // This sets the server's count to an exact number and does not add to it. The wait gives
        // the client time to learn of it.
        player().stack(type, id).Count = count;
        run(1.5);
    }
    // Without a need the window shows just the number owned. With one it shows both, as in 1/30.
    void ask(int type, int id, std::int64_t need = 0) {
        showGetWayWnd(type, id, need);
        run(0.5);
    }
    // The first row with this button, scrolled into view.
    Panel rowWith(std::string_view button) {
        auto& ways = dynamic_cast<ListView&>(part("ways"));
        for (int i = 0; i < ways.count(); ++i) {
            // The row is left in view, because pressInRow taps at its place on the screen.
            ways.scrollTo(i);
            run(0.1);
            // A row may contain the button but hide it, so finding it is not enough.
            if (Node* found = ways.cell(i)->find(button); found && found->shown()) return Panel(*ways.cell(i));
        }
        throw std::runtime_error(format("no row shows %s", button));
    }
    void pressInRow(std::string_view button) {
        tap(rowWith(button).part(button).screenRect().center());
        run(1);
    }
};
}

// Needs a running game, because it asks which levels this player can sweep now. It returns the
// first item they drop, and throws if there is none, so that the test cannot pass on nothing.
static const DropInfo& sweptMaterial() {
    for (auto& level : qnForceLevelTable)
        if (level.symbol && g_Self::kForceHandler->getForceCanFightSweep(level.id).canSweep)
            for (auto& drop : level.awardList)
                if (drop.Type == R::Item) return drop;
    throw std::runtime_error("the player can sweep for no material");
}

TEST(GetWay, ExperienceIsCountedToo) {
    WayGame game;
    game.ask(R::Money, M::VipExp);
    EXPECT_EQ(game.text("owned"), format("Owned: %d", g_GameData::VipExpInfo->VipExp));
    EXPECT_EQ(game.part("money").findAs<Label>("num")->text(), formatMoney(g_GameData::VipExpInfo->VipExp));
}

TEST(GetWay, TenSweepsFromTheRowRaiseTheCount) {
    WayGame game;
    int stone = sweptMaterial().Id;
    game.own(R::Item, stone, 1);
    // Ten sweeps take 50 stamina. With 49, the button opens the window for stamina and sends no
    // request.
    game.own(R::Money, M::Tili, 49);
    Sent<GS_Force_SaoDang_Req> sweeps;
    game.ask(R::Item, stone, 30);
    game.shot("getway_material");
    EXPECT_EQ(game.text("owned"), "Owned: 1/30");
    game.pressInRow("sweepMany");
    EXPECT_EQ(game.text("name"), qnMoneyTable[M::Tili].name());
    EXPECT_TRUE(sweeps.empty());
    game.shot("getway_stamina");

    game.own(R::Money, M::Tili, 50);
    game.ask(R::Item, stone, 30);
    game.pressInRow("sweepMany");
    ASSERT_EQ(sweeps.size(), 1u);
    EXPECT_EQ(sweeps[0].Count, 10);
    EXPECT_GT(getResourceByType(R::Item, stone), 1);
    // The window is named in the path, so the text is read from it whatever lies on top.
    EXPECT_EQ(game.text("tzGetWayWnd.owned"), format("Owned: %d/30", getResourceByType(R::Item, stone)));
}

// Something that only the elite campaign drops, first in a level that the player has (or hasn't) passed.
static AwardInfo eliteDrop(bool passed) {
    for (auto& level : qnForceEliteLevelTable)
        for (auto& drop : level.awardList) {
            // The result is the number of the first elite level with this drop, or 0 if there is
            // none.
            int offered = g_Self::kForceEliteHandler->getWaysForceElite(drop.Type, drop.Id);
            bool inCampaign =
                std::ranges::count(getWays(drop.Type, drop.Id), W::GetWay_ForceAward, &GetWayEntry::wayType);
            // Drops of the normal campaign are left out, because their rows have sweep buttons too
            // and rowWith takes the first it finds. A level counts as passed up to and including
            // LevelId.
            if (offered && !inCampaign && (offered <= g_GameData::ForceEliteInfo->LevelId) == passed) return drop;
        }
    throw std::runtime_error("the elite campaign has no such drop of its own");
}

TEST(GetWay, AnEliteLevelIsSweptOnceItIsPassed) {
    WayGame game;
    Sent<GS_ForceElite_SaoDang_Req> sweeps;
    AwardInfo near = eliteDrop(true), far = eliteDrop(false);
    game.ask(far.Type, far.Id);
    game.shot("getway_elite_far");
    EXPECT_TRUE(game.rowWith("goTo").part("goTo").grey);
    // The grey button can still be pressed, and answers with a notice.
    game.pressInRow("goTo");
    EXPECT_EQ(game.notice(), getStringTable(11252));

    // 99 stamina is too little for ten sweeps but enough for one, which costs 20 and leaves 79.
    game.own(R::Money, M::Tili, 99);
    game.ask(near.Type, near.Id);
    game.shot("getway_elite");
    game.pressInRow("sweepMany");
    EXPECT_EQ(game.text("name"), qnMoneyTable[M::Tili].name());
    game.ask(near.Type, near.Id);
    game.pressInRow("sweep");
    ASSERT_EQ(sweeps.size(), 1u);
    EXPECT_EQ(sweeps[0].Count, 1);
    EXPECT_EQ(getResourceMoneyByType(M::Tili), 79);
    EXPECT_TRUE(game.until([&] { return game.top() == "tzForceEliteSweepWnd"; }));
}

TEST(GetWay, FragmentsBecomeThePieceAndPartsTheItem) {
    WayGame game;
    int piece = g_GameData::EquipList->front()->TemplateId;
    auto pieces = g_GameData::EquipList->size();
    // The client's first piece of equipment is known to exist, and its fragments are given in
    // plenty, so exactly one more piece must appear.
    game.own(R::EquipFrag, piece, 500);
    game.ask(R::Equip, piece);
    game.pressInRow("use");
    EXPECT_EQ(g_GameData::EquipList->size(), pieces + 1);

    game.run(4);
    game.ask(R::Item, 30321, 5);  // three rough stones make a smooth one
    game.pressInRow("compose");
    EXPECT_EQ(game.top(), "tzComposeWnd");
    EXPECT_FALSE(Windows::find("tzGetWayWnd")->isShow());
}

TEST(GetWay, AHerosFragmentsAreCountedAnew) {
    WayGame game;
    // The window is opened before the fragments arrive, so it must correct its count while it
    // stands open.
    showHeroGetWay(1001);
    game.own(R::HeroFrag, 1001, 77);
    EXPECT_TRUE(game.text("owned").starts_with("77/"));
    game.press("fate");
    EXPECT_EQ(game.top(), "tzGetWayFateWnd");
}

TEST(GetWay, StaminaIsExchangedUpToTheDaysLimit) {
    WayGame game;
    // The expected amount comes from the exchange table, so the test holds if the table changes.
    const int after = 200 + qnMoneyExchangeTable[M::Tili].count;
    game.own(R::Money, M::Tili, 200);
    game.ask(R::Money, M::Tili);
    game.pressInRow("price");
    EXPECT_EQ(game.text("tzGetWayWnd.owned"), format("Owned: %d", after));
    game.run(4);

    // So many exchanges today are beyond the limit: the price turns grey, and pressing it brings a
    // notice and leaves the stamina as it was.
    g_GameData::ExchangeList.edit() = {{M::Tili, 999}};
    game.ask(R::Money, M::Tili);
    EXPECT_TRUE(game.rowWith("price").part("price").grey);
    game.pressInRow("price");
    EXPECT_EQ(game.notice(), getStringTable(10445));
    EXPECT_EQ(getResourceMoneyByType(M::Tili), after);
}

TEST(GetWay, MissingWoodIsBoughtInOneTap) {
    WayGame game;
    game.own(R::Money, M::HomeWood, 200);
    auto diamonds = getResourceMoneyByType(M::Diamond);
    game.ask(R::Money, M::HomeWood, 200);
    // With 200 owned and 200 needed nothing is missing, so there is nothing to buy in one tap.
    EXPECT_FALSE(game.rowWith("price").part("fastBuy").visible);
    game.ask(R::Money, M::HomeWood, 2300);
    game.shot("getway_wood");
    game.pressInRow("fastBuy");
    // 2300 - 200 = 2100 are missing. The purchase brings 3000 for 30 diamonds, more than the need,
    // and so ends at 3200.
    EXPECT_EQ(getResourceMoneyByType(M::HomeWood), 3200);
    EXPECT_EQ(getResourceMoneyByType(M::Diamond), diamonds - 30);
    EXPECT_FALSE(Windows::find("tzGetWayWnd")->isShow());
}

TEST(GetWay, ChestsAreOpenedFromTheirRows) {
    WayGame game;
    auto wood = [] { return getResourceMoneyByType(M::HomeWood); };
    auto chests = getBoxRecords(R::Money, M::HomeWood);
    // All kinds of chest that hold wood are emptied first, so that only the kind given below can
    // be opened.
    for (auto* chest : chests) game.player().stack(R::Box, chest->id).Count = 0;
    int best = chests.front()->id;
    game.own(R::Box, best, 1);
    game.own(R::Money, M::HomeWood, 200);
    game.ask(R::Money, M::HomeWood);
    game.pressInRow("use");
    // The yield of one chest is measured here, and the sums below build on it.
    auto perChest = wood() - 200;
    ASSERT_GT(perChest, 0);
    EXPECT_EQ(game.text("tzGetWayWnd.owned"), format("Owned: %d", wood()));
    game.run(4);

    game.ask(R::Money, M::HomeWood);
    game.pressInRow("use");  // none is left
    EXPECT_EQ(game.text("name"), chests.front()->name());

    game.own(R::Box, best, 5);
    game.ask(R::Money, M::HomeWood);
    game.pressInRow("use");
    // With several chests the button opens a window of its own, and going back from it leaves all
    // five unopened.
    EXPECT_EQ(game.top(), "tzBagBoxOpen");
    game.back();
    // Two chests would fall one short of this need, so the fast button must open three: 5 - 3 = 2
    // remain.
    game.ask(R::Money, M::HomeWood, wood() + 2 * perChest + 1);
    game.pressInRow("fast");
    EXPECT_EQ(getResourceByType(R::Box, best), 2);
    // The single chest from the start and these three make four.
    EXPECT_EQ(wood(), 200 + 4 * perChest);
    EXPECT_FALSE(Windows::find("tzGetWayWnd")->isShow());
}

TEST(GetWay, TicketsCostFriendship) {
    WayGame game;
    // A ticket costs 10, so 9 is just too little. The window stays open, and the same row works
    // once 10 are there.
    game.own(R::Money, M::Friendly, 9);
    game.ask(R::Money, M::BarSoldier);
    game.shot("getway_ticket");
    game.pressInRow("price");
    EXPECT_EQ(game.notice(), getStringTable(11926));

    auto tickets = getResourceMoneyByType(M::BarSoldier);
    game.own(R::Money, M::Friendly, 10);
    game.pressInRow("price");
    game.press("confirm");
    // Exactly one ticket is bought, and the friendship is used up.
    EXPECT_EQ(getResourceMoneyByType(M::BarSoldier), tickets + 1);
    EXPECT_EQ(getResourceMoneyByType(M::Friendly), 0);
}

TEST(GetWay, APackIsOfferedOnlyIfTheServerSellsIt) {
    WayGame game;
    game.ask(R::Money, M::Gold);
    EXPECT_EQ(game.text("pay"), "$2.99");
    // The packs on sale come from this list, so without it the offer disappears while the window
    // still opens.
    g_GameData::VipShopInfo.edit().PathwayShop.clear();
    game.ask(R::Money, M::Gold);
    EXPECT_FALSE(game.shown("offer"));
    game.ask(R::Item, 999);  // no such item
    EXPECT_EQ(game.top(), "tzMainWnd");
}

TEST(GetWay, OpenWaysComeFirstAndEveryKindHasItsWords) {
    WayGame game;
    for (auto& kind : qnGetwayClientTable) {
        bool hasNoRow = kind.id == W::GetWay_Monopoly || kind.id == W::GetWay_OnlineAward ||
                        kind.id == W::GetWay_Exchange || kind.id == W::GetWay_ExchangeFriend;
        // Two truth values that must differ: a kind either has an action or is one of the four
        // without a row, never both or neither.
        EXPECT_NE(hasWayAction(kind.id), hasNoRow) << kind.id;
        EXPECT_FALSE(getWayCaption(kind.id).empty()) << kind.id;
    }
    // A new player without campaign progress has ways that are still locked, which the sorting
    // needs to tell apart.
    g_GameData::RoleBaseInfo.edit().Level = 1;
    g_GameData::ForceInfo.edit() = {};
    EXPECT_TRUE(isWayLocked(W::GetWay_World));  // locked, but still listed among the open ones
    // World leads although it is locked, and Arena moves from first to last.
    EXPECT_EQ(sortGetWays({W::GetWay_Arena, W::GetWay_Task, W::GetWay_ForceAward, W::GetWay_World}),
              (std::vector{W::GetWay_World, W::GetWay_Task, W::GetWay_ForceAward, W::GetWay_Arena}));
}
