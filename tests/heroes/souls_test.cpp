// The soul halls: waking, raising, and what the heroes gain.
#include "game/common/window/link.h"
#include "game/heroes/collection/hero_card.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/souls/soul_handler.h"
#include "protocol/hero_growth.h"
#include "tests/heroes/celebration.h"
#include "tests/patient_game.h"
#include "tests/sent.h"
#include "tests/server/ask.h"

// Wakes and raises souls in their halls and checks that the heroes gain what the windows
// announced. The window tests change the player's stock or stars on the server, wait for the
// client to hear of it, and then press their way through a hall. They also count the requests that
// fetch the heroes anew, since these should go out once and at the right moment. The last test
// asks the server directly, comparing its preview with the result and the price paid.
constexpr int Caesar = 1001, Crassus = 1012, Gladiator = 1092;

// Works the attributes out anew on each call, so a value kept from before a change can be compared
// with one taken after it.
static std::int64_t health(int id) {
    return qnHeroHelper::getHeroAttributeTable(*getHeroByTemplateId(id))[EAttrType::HP];
}

static void openHall(MainScreenGame& game, std::string_view tab) {
    execLink("herosoul");
    game.run(0.5);
    game.press(tab);
}

TEST(Souls, AHallIsWokenAndRaisedAsThePreviewSaid) {
    MainScreenGame game;
    auto& souls = g_Self::kHeroSoulHandler;
    openHall(game, "hall3");
    // Both values are taken before the soul wakes, one for a hero it strengthens and one for a
    // hero it must leave alone.
    std::int64_t asleep = health(Caesar), other = health(Crassus);
    game.press(heroCardId(Caesar));
    EXPECT_TRUE(celebrated(game, "tzShowHeroSoulWnd"));
    // The announced value is a lower bound, as the hero may gain more than the soul's own share.
    EXPECT_GE(health(Caesar) - asleep, std::stoi(game.textIn("attr4", "value")));
    EXPECT_EQ(health(Crassus), other);
    // Raising all stays hidden while souls of the hall can still be woken.
    EXPECT_FALSE(game.shown("upgradeAll"));

    game.press("activateAll");
    EXPECT_EQ(game.top(), "tzHeroSoulActiveWnd");
    game.run(1);
    game.shot("souls_woken");
    game.press("close");
    EXPECT_FALSE(souls->hasTypeNewByType(EHeroType::STR));

    // A level costs 5, so 103 pays for 20 levels and leaves 3.
    constexpr int Purse = 103;
    game.player().stack(EResourceType::Money, EMoneyType::HeroHall3).Count = Purse;
    game.run(1.2);
    Sent<GS_Hero_Data_Req> fetched;
    game.press("upgradeAll");
    // Kept as text, because the same words must appear in the result and then in the hall.
    std::string promised = game.text("after");
    EXPECT_EQ(promised, format("Lv.%d", souls->getAllHeroSoulLevels(EHeroType::STR) + Purse / 5));
    game.press("confirm");
    ASSERT_EQ(game.top(), "tzHeroSoulResultWnd");
    EXPECT_EQ(game.textIn("total", "after"), promised);
    EXPECT_EQ(game.textIn("attr4", "gain"), " +3000");
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::HeroHall3), Purse % 5);
    EXPECT_EQ(fetched.size(), 1u);
    game.press("close");
    EXPECT_EQ(game.text("total"), promised);
    // The 3 that are left do not pay for another level.
    EXPECT_TRUE(game.part("upgradeAll").grey);
}

TEST(Souls, OneSoulRisesAsFarAsItsHeroAllowsAndTheBackKeyFetchesTheHeroes) {
    MainScreenGame game;
    int member = heroSoulHalls[EHeroType::INT].front()->id;
    // Two stars allow two levels, so one raise reaches the limit and the next one is refused with
    // the 3 stars it needs.
    game.player().hero(member)->HeroBaseInfo.Star = 2;
    game.run(1.2);
    openHall(game, "hall2");
    game.press(heroCardId(member));
    Sent<GS_Hero_Data_Req> fetched;
    game.press("upgrade");
    EXPECT_EQ(game.text("before"), "Lv.2");
    EXPECT_TRUE(game.shown("needStar"));
    game.press("upgrade");
    EXPECT_EQ(game.notice(), getStringTable(10321, 3));
    // The raise alone fetches nothing yet. Leaving by the back key must do it, or the heroes would
    // keep their old values.
    EXPECT_TRUE(fetched.empty());
    game.back();
    game.run(0.5);
    EXPECT_EQ(fetched.size(), 1u);
}

TEST(Souls, TheServerChecksWhatTheScreensCheck) {
    TestPlayer beginner, player(Rich);
    EXPECT_NE(refusal(beginner, GS_HeroSoul_Activate_Req{Gladiator}), 0);
    EXPECT_EQ(refusal(player, GS_HeroSoul_Activate_Req{Gladiator}), EErrorCode::HeroCannot);
    EXPECT_EQ(refusal(player, GS_HeroSoul_LevelUpgrade_Req{Caesar}), EErrorCode::NotOwned);
    // The second mention finds the soul already woken by the first. The whole request is undone,
    // which is why Caesar can still be woken two lines further down.
    EXPECT_EQ(refusal(player, GS_HeroSoul_ActivateAll_Req{EHeroType::STR, {Caesar, Caesar}}), EErrorCode::OwnedAlready);
    EXPECT_EQ(refusal(player, GS_HeroSoul_ActivateAll_Req{EHeroType::STR, {Crassus}}), EErrorCode::HeroCannot);
    EXPECT_EQ(refusal(player, GS_HeroSoul_Activate_Req{Caesar}), 0);

    // With all stars, the rise is limited by the hero's fragments.
    player.hero(Caesar)->HeroBaseInfo.Star = 8;
    auto preview = ask<GS_HeroSoul_UpgradeAllCalc_Ack>(player, GS_HeroSoul_UpgradeAllCalc_Req{EHeroType::STR});
    std::vector<std::int64_t> left;
    // Worked out before paying: the stock less the price in the preview, for each kind of cost.
    for (auto& cost : preview.CostList) left.push_back(player.count(cost.Type, cost.Id) - cost.Count);
    auto result = ask<GS_HeroSoul_UpgradeAll_Ack>(player, GS_HeroSoul_UpgradeAll_Req{EHeroType::STR});
    // Compared as JSON, which covers every field of the lists at once.
    EXPECT_EQ(toJson(result.UpgradeList), toJson(preview.UpgradeList));
    EXPECT_EQ(result.UpgradeList.at(0).After, 15);
    for (std::size_t i = 0; auto& cost : preview.CostList) EXPECT_EQ(player.count(cost.Type, cost.Id), left[i++]);
    // The rise went as far as possible, so neither a single raise nor a new preview has anything
    // left to offer.
    EXPECT_NE(refusal(player, GS_HeroSoul_LevelUpgrade_Req{Caesar}), 0);
    EXPECT_NE(refusal(player, GS_HeroSoul_UpgradeAllCalc_Req{EHeroType::STR}), 0);
}
