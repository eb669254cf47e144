// Taps each row of the where-to-get window, which must lead to a place that has the thing.
#include "game/city/getway/way_kinds.h"
#include "game/common/tables/journey_tables.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/main_screen.h"
#include "protocol/mine.h"
#include "server/social/guild/guild.h"
#include "tests/offers/shop_journey.h"

using R = EResourceType;
namespace M = EMoneyType;
namespace W = EItemGetWayType;

namespace {

// One expectation: the row of this way, in the window opened for this thing, must lead to this
// window. A null showcase skips the search for the thing, for places that are only checked by
// name.
struct Lead {
    int way;
    AwardInfo thing;
    const char* window;
    const char* showcase = nullptr;  // the part of that window that must show the thing
};

struct WayJourney : ShopJourney {
    // Opens the where-to-get window for a thing from a known starting point, the bare main screen.
    // Despite its name, it takes nothing away from the player, so tests that compare amounts read
    // them themselves.
    void lack(const AwardInfo& thing) {
        closeWindows();
        showMain();
        run(0.5);
        showGetWayWnd(thing.Type, thing.Id, 0);
        run(0.5);
    }

    // In the first row with this button, and with this caption if there is one.
    bool pressInRow(std::string_view button, const std::string& caption = "") {
        for (int index = 0; index < in("ways").part<ListView>("").count(); ++index) {
            Panel row = cell("ways", index);
            // Rows differ in the buttons they carry, so the button is looked up in a way that may
            // come back empty, and such a row is passed over.
            Node* found = row.root().find(button);
            if (!found || !found->shown() || (!caption.empty() && textIn(row, "caption") != caption)) continue;
            press(row, button);
            run(1);
            // Returns at once, because the press may have replaced the window whose rows this loop
            // is walking.
            return true;
        }
        // Tells the caller that no row fitted, so that a missing row fails there and not as a
        // wrong window later.
        return false;
    }

    // A new season first offers a gift, and the mirage shows its rules.
    void passWelcome() {
        if (top() == "tzRuleCommonWnd") backTo("tzMirageWnd");
        // Each entry holds the greeting window, the button that accepts its gift and the window
        // expected behind it. When no greeting is on top nothing happens, so this can be called
        // after every kind of row.
        for (auto [welcome, button, behind] :
             {std::tuple("tzSeasonGiftWnd", "get", "tzSeasonWnd"), {"tzGradeSubjectWnd", "claim", "tzGradeWnd"}}) {
            if (top() != welcome) continue;
            press(button);
            run(2);
            backTo(behind);
        }
    }

    // Scrolls through lists.
    bool sees(Node& place, const AwardInfo& thing) {
        // A hidden node rules out everything below it, so an icon on a page that is not displayed
        // does not count as seen.
        if (!place.visible) return false;
        if (auto* picture = dynamic_cast<Sprite*>(&place))
            if (picture->texture() == Sprite(getAwardIconPath(thing.Type, thing.Id)).texture()) return true;
        if (auto* list = dynamic_cast<ListView*>(&place)) {
            for (int index = 0; index < list->count(); ++index) {
                // Brings each row into view before looking at it, as cells out of view may not
                // exist. The list is left at the row where the search ended.
                list->scrollTo(index);
                run(0.05);
                if (list->cell(index) && sees(*list->cell(index), thing)) return true;
            }
            // All rows have been searched by now, so going through the list's children as well
            // would only repeat work.
            return false;
        }
        return std::ranges::any_of(place.children(), [&](Node* child) { return sees(*child, thing); });
    }
};

}

// Sets the type and id and leaves the remaining fields at their defaults, as a lead needs no
// amount.
static AwardInfo money(int id) { return {R::Money, id}; }
// An id has meaning only together with its type: the table below uses these as an item, a prop and
// a hero's fragment, in that order.
constexpr int Pearl = 30101, Lantern = 40001, Scipio = 1003;

// clang-format off
static const Lead leads[] = {
    // Fights
    {W::GetWay_ForceAward,          money(M::RoleExp),     "tzForceWnd"},
    {W::GetWay_ForceElite,          money(M::RoleExp),     "tzForceEliteWnd"},
    {W::GetWay_TrialBoss,           money(M::RoleExp),     "tzTrialBossWnd"},
    {W::GetWay_OperateForce,        {R::Props, Lantern},   "tzForceWnd"},
    {W::GetWay_OperateElite,        {R::Props, Lantern},   "tzForceEliteWnd"},
    {W::GetWay_OperateTrialBoss,    {R::Props, Lantern},   "tzTrialBossWnd"},
    {W::GetWay_Bgz,                 money(M::Bgz),         "tzBgzWnd"},
    {W::GetWay_Mirage,              {R::Item, Pearl},      "tzMirageWnd"},
    {W::GetWay_Pata,                money(M::Bgz),         "tzPataWnd"},
    {W::GetWay_Trial,               {R::Item, Pearl},      "tzTrialWnd"},
    {W::GetWay_Arena,               money(M::Arena),       "tzArenaWnd"},
    {W::GetWay_Grade,               money(M::Arena),       "tzGradeWnd"},
    {W::GetWay_World,               money(M::Darksteel),   "tzWorldWnd"},
    {W::GetWay_WorldBoss,           money(M::HeroSoul),    "tzWorldBossWnd"},
    {W::GetWay_Bloody,              {R::Item, 4010401},    "tzBloodyEnterWnd"},  // the contest's medal
    {W::GetWay_Homeland,            {R::Item, 32601},      "tzHomeLandModelWnd"},  // the builder's whistle
    {W::GetWay_Mine,                {R::Props, MinePickaxe}, "tzEndlessMineWnd", ""},
    // Heroes and what they wear
    {W::GetWay_Bar,                 {R::HeroFrag, Scipio}, "tzBarWnd"},
    {W::GetWay_HeroFragSoul,        money(M::HeroSoul),    "tzDecompose_hero"},
    {W::GetWay_EquipFragSoul,       money(M::EquipSoul),   "tzDecompose_equip"},
    {W::GetWay_EquipSoul,           money(M::EquipSoul),   "tzDecompose_equip"},
    // Friends and the guild
    {W::GetWay_Friends,             money(M::Friendly),    "tzFriendWnd"},
    {W::GetWay_LegionBoss,          money(M::EquipSoul),   "tzLegionBossWnd"},
    {W::GetWay_LegionDonate,        money(M::Arena),       "tzLegionDonateWnd", ""},
    {W::GetWay_LegionDonateTarget,  {R::Item, Pearl},      "tzLegionDonateWnd", ""},
    {W::GetWay_LegionParty,         money(M::Tili),        "tzLegionDinnerWnd", ""},
    {W::GetWay_LegionRolling,       money(M::Arena),       "tzLegionRollingWnd"},
    // Tasks and seasons
    {W::GetWay_Task,                money(M::RoleExp),     "tzTaskWnd"},
    {W::GetWay_Task,                money(M::VipExp),      "tzTaskWnd", ""},
    {W::GetWay_Peerage,             money(M::Diamond),     "tzTaskWnd", ""},
    {W::GetWay_Overlord,            {R::Item, Pearl},      "tzTaskWnd", ""},
    {W::GetWay_Sign,                money(M::BarSoldier),  "tzActivityWnd_Sign", ""},
    {W::GetWay_Tili,                money(M::Tili),        "tzActivityWnd_Tili", ""},
    {W::GetWay_SeasonHero,          money(M::SeasonHeroScore), "tzBarWnd"},
    {W::GetWay_SeasonTask,          money(M::SeasonHeroJade),  "tzSeasonWnd", ""},
    {W::GetWay_SeasonScore,         {R::Item, Pearl},      "tzSeasonScoreWnd", ""},
    {W::GetWay_SeasonShop,          {R::Item, Pearl},      "tzSeasonWnd", ""},
    {W::GetWay_SeasonChallenge,     money(M::SeasonScore), "tzSeasonWnd", ""},
    {W::GetWay_SeasonChallengeShop, {R::Item, Pearl},      "tzSeasonChallengeShopWnd", ""},
    // Shops
    {W::GetWay_Shop1,               {R::Item, Pearl},      "tzShopWnd", "goods"},
    {W::GetWay_Shop2,               {R::Item, 30201},      "tzShopWnd", "goods"},  // the breakthrough stone
    {W::GetWay_Shop3,               money(M::FormationExp), "tzShopWnd", "goods"},
    {W::GetWay_Shop4,               money(M::Mochen),      "tzShopWnd", "goods"},
    {W::GetWay_VipGift,             money(M::HeroExp),     "tzVipShopWnd", "freeGift_page"},
    {W::GetWay_DirectBuy,           {R::Item, Pearl},      "tzVipShopWnd", "rechargeGift_page"},
    {W::GetWay_VipShop,             money(M::Diamond),     "tzVipShopWnd"},
    {W::GetWay_VipTequan,           money(M::Gold),        "tzVipShopWnd", "vip_page"},
    {W::GetWay_Upgrade,             money(M::Diamond),     "tzVipShopWnd", "upgrade_page"},
    {W::GetWay_Voucher,             money(M::Voucher),     "tzVipShopWnd", "recharge_page"},
    {W::GetWay_VoucherShop,         money(M::Diamond),     "tzOlvanePointShopWnd"},
};
// clang-format on

TEST(WayLeads, EveryKindOfRowOpensItsPlace) {
    // One game serves all the rows, so greetings already accepted and other progress carry over
    // from one lead to the next.
    WayJourney game;
    for (auto& [way, thing, window, showcase] : leads) {
        SCOPED_TRACE(format("%s: %s", getAwardName(thing.Type, thing.Id), getWayCaption(way)));
        game.lack(thing);
        // Several rows can have this button, so the caption decides. For example, role experience
        // has separate rows for the force, the elite force and the trial boss.
        EXPECT_TRUE(game.pressInRow("go", getWayCaption(way)));
        game.passWelcome();
        game.shot(format("way%02d", way));
        EXPECT_EQ(game.top(), window);
        // The part is looked up only in the expected window. After a wrong turn the check above
        // has already failed, and the named part might not exist.
        if (showcase && game.top() == window) {
            EXPECT_TRUE(game.sees(Windows::top()->part(showcase), thing));
        }
    }
}

TEST(WayLeads, WithoutAGuildItsRowsLeadToTheSearchForOne) {
    WayJourney game;
    game.changeOnServer([](Player& player) {
        dismiss(ownGuild(player), player);
        // The guild is left on the server, so the client has to be told before its rows can lead
        // elsewhere.
        player.sync<GS_Legion_Data_Req>();
    });
    for (auto& lead : leads) {
        // Picks the guild's leads by the name of their window, so a new guild lead added to the
        // table is covered here too.
        if (!std::string_view(lead.window).starts_with("tzLegion")) continue;
        game.lack(lead.thing);
        EXPECT_TRUE(game.pressInRow("go", getWayCaption(lead.way)));
        EXPECT_EQ(game.top(), "tzLegionNoWnd") << getWayCaption(lead.way);
    }
}

TEST(WayLeads, ABossOfTheTrialsIsSweptFromItsRow) {
    WayJourney game;
    auto dust = game.owned(M::Mochen);
    game.lack(money(M::Mochen));
    // No caption is given, so the first row with a visible sweep button is taken. The award is
    // then checked as a gain, not as an exact number.
    ASSERT_TRUE(game.pressInRow("sweep"));
    EXPECT_GT(game.owned(M::Mochen), dust);
}

TEST(WayLeads, APieceThatOnlyComesWholeHasNoRowOfFragments) {
    constexpr int TrustySword = 120001;
    WayJourney game;
    // Removes fragments the player may own, so that they cannot be a reason for the window to
    // mention them.
    game.changeOnServer([](Player& player) { player.stack(R::EquipFrag, TrustySword).Count = 0; });
    game.lack({R::Equip, TrustySword});
    for (int index = 0; index < game.in("ways").part<ListView>("").count(); ++index) {
        Panel row = game.cell("ways", index);
        // A row may lack this part altogether, so it is looked up before its visibility is asked
        // for.
        EXPECT_FALSE(row.root().find("pieces") && row.part("pieces").shown());
    }
}

TEST(WayLeads, ABookLeadsToTheHeroWhoTeachesIt) {
    WayJourney game;
    // Takes the first prop that some hero teaches instead of a fixed id, so the test follows the
    // tables when they change.
    auto book = std::ranges::find_if(qnPropsTable, [](auto& props) { return !getWaysSkillHeroList(props.id).empty(); });
    ASSERT_NE(book, qnPropsTable.end());
    game.lack({R::Props, book->id});
    ASSERT_TRUE(game.pressInRow("toHero"));
    EXPECT_EQ(game.top(), "tzHeroDetailWnd");
}

TEST(WayLeads, TheBoardsRowOpensTheFirstBoardThatHasIt) {
    WayJourney game;
    for (int board : {1, 2}) {
        auto& treasure = qnMonopolyTable[board].eliteAwardShow.at(0);
        // Checks the premise first: if the lookup named another board for this treasure, the map
        // checked below would be the wrong one.
        ASSERT_EQ(getWaysMaxMonopoly(treasure.Type, treasure.Id), board);
        game.lack(treasure);
        ASSERT_TRUE(game.pressInRow("goTo"));
        game.shot(format("way_board%d", board));
        EXPECT_EQ(game.top(), "tzMonopolyForceWnd");
        // Both boards open the same window, so its name is not enough. The selected mark tells
        // which board the row led to.
        EXPECT_TRUE(game.in(format("map%d", board)).part("selected").visible);
    }
}

TEST(WayLeads, EveryMoneyWithAnExchangeRowIsBoughtFromIt) {
    WayJourney game;
    for (auto& offer : qnMoneyTable) {
        // Counts the ways of the exchange kind among those of this money and skips the money if
        // there are none.
        if (!std::ranges::count(getWays(R::Money, offer.id), W::GetWay_Exchange, &GetWayEntry::wayType)) continue;
        SCOPED_TRACE(offer.name());
        auto before = game.owned(offer.id);
        game.lack(money(offer.id));
        // The second button is tried only when no row has the first, so at most one purchase is
        // started.
        EXPECT_TRUE(game.pressInRow("buy") || game.pressInRow("price"));
        // Walks through the dialogs by pressing whichever of these buttons is there. The amount is
        // compared before each press, so the walk stops as soon as the money arrives and nothing
        // is bought twice; the repeated name covers a dialog that asks again.
        for (auto button : {"btnOne", "use", "confirm", "confirm"})  // buttons of the various dialogs that sell it
            if (game.owned(offer.id) == before && Windows::top()->root().find(button)) game.press(button);
        EXPECT_GT(game.owned(offer.id), before) << game.top();
    }
}

TEST(WayLeads, ThePackBelowTheRowsIsBoughtInTheStore) {
    WayJourney game;
    // The money's row names the goods sold below the rows, and the first award of those goods is
    // the amount expected here.
    auto pack = qnVipShopTable[qnMoneyTable[M::Gold].goodsId].awardList.front();
    auto gold = game.owned(M::Gold);
    game.lack(money(M::Gold));
    game.pay(game.in("pay"), "");
    EXPECT_EQ(game.owned(M::Gold), gold + pack.Count);
    // The window stays open through the purchase and must show the new amount without being
    // reopened.
    EXPECT_EQ(game.text("owned"), format("Owned: %d", gold + pack.Count));
}
