// The ways from the main screen to windows that no feature's journey reaches by taps. Add a row here for each new
// window without a journey. STEPS=1 reports every tap.
#include "game/city/map/city_map.h"
#include "server/common/mail.h"
#include "tests/whole/regular.h"

namespace {
// One row of the table: after goHome() and, if a building is given, enterBuilding(), the taps are
// made in order and `window` has to be the one on top.
struct Way {
    const char* window;
    int building;  // the EFuncType of the building to enter first
    std::vector<const char*> taps;
};
// NoBuilding has to stay 0, since the test takes any other number for a building to enter. Caesar
// is a hero's id, used both for his place on screen ("hero1001") and for the award in the mail.
constexpr int NoBuilding = 0, Caesar = 1001;
namespace F = EFuncType;

const Way ways[] = {
    // The city
    {"tzAccountAwardWnd", NoBuilding, {"head/face", "info_page/account"}},
    {"tzCommunityWnd", NoBuilding, {"menu", "community"}},
    // Heroes and their gear
    {"tzSkillFilterWnd", NoBuilding, {"menuPanel/hero", "skills", "filter"}},
    {"tzEquipFilterWnd", NoBuilding, {"bag", "btnSell", "equip", "btnFilter"}},  // selling expired props comes first
    {"tzTechSkillWnd", NoBuilding, {"menu", "tech", "passives/passive*"}},
    {"tzTechStarWnd", NoBuilding, {"menu", "tech", "star", "icon"}},
    {"tzMowenSuitFilterWnd", F::Mowen, {"filter"}},
    {"tzTipMowenSuitWnd", F::Mowen, {"bonuses/icon"}},
    {"tzTreasureAttrTipWnd", F::Treasure, {"tip"}},
    {"tzArtifactUpWnd", NoBuilding, {"menu", "artifact", "fate1/go"}},
    {"tzArtifactSmeltWnd", NoBuilding, {"menu", "artifact", "smelt"}},
    {"tzShowHeroSoulWnd", F::HeroSoul, {"hall3", "members/hero*"}},
    // Modes
    {"tzAwardPreviewWnd", NoBuilding, {"force", "btnTrialBoss", "preview"}},
    {"tzWorldOutResWnd", NoBuilding, {"menuPanel/world", "node1130/go", "btnOutput"}},
    {"tzWorldDungeonAwardWnd", NoBuilding, {"menuPanel/world", "node1130/go", "btnFinds"}},
    {"tzWorldBossRankWnd", F::WorldBoss, {"btnRank"}},
    {"tzBgzPreviewWnd", F::Bgz, {"preview"}},
    {"tzMonopolyLandInfoWnd", F::Monopoly, {"fight", "confirm", "confirm", "cell3/touch"}},
    // Offers
    {"tzTipTextWnd", NoBuilding, {"activities/vip", "awards/award", "country"}},  // from the offered hero's tooltip
    {"tzVipRuleWnd", NoBuilding, {"activities/vip", "rule"}},
    {"tzOlvanePointCouponWnd", NoBuilding, {"voucher", "coupons"}},
    {"tzNoviceTask14Wnd", NoBuilding, {"noviceTask14"}},
    {"tzOperate_LimitTimeHero", NoBuilding, {"operate", "tab9/open"}},
    {"tzRateWnd", NoBuilding, {"operate", "tab11/open", "rate"}},
    {"tzOperate_DoubleDrop", NoBuilding, {"operate", "tab18/open"}},
    {"tzOperateWnd_ResourceExchange", NoBuilding, {"operate", "tab31/open"}},
    {"tzFusionAwardWnd", NoBuilding, {"operate", "tab33/open", "awards"}},
    {"tzRateLuckyDiamondWnd", NoBuilding, {"operate", "tab37/open", "rate"}},
    {"tzPrayLanternPreviewWnd", NoBuilding, {"holiday", "tab30/open", "preview"}},
    // Other players, and the homeland
    {"tzBloodyRankAwardWnd", NoBuilding, {"bloody", "level5/rank", "awards"}},
    {"tzHeroAbilitySkillTipWnd", NoBuilding, {"bloody", "level5/rank", "rank1/formation", "heroes/ability"}},
    {"tzLegionAuthorityWnd", F::Legion, {"members", "rule"}},
    {"tzHomeLandAwardWnd", NoBuilding, {"homeland", "handbook", "awards"}},
};

// The player has everything, and waits until clouds and fog have cleared.
struct Visitor : Regular {
    explicit Visitor(std::string channel = "") : Regular({.start = Start::InGame, .channel = std::move(channel)}) {}

    // Gives each path up to five seconds to appear before touching it. The first touch that fails
    // ends the walk with false and leaves the game where it got stuck, so that the caller can name
    // that window.
    bool follow(const std::vector<const char*>& taps) {
        constexpr int LongestWait = 5;  // seconds
        return std::ranges::all_of(taps, [this](const char* path) {
            // Seeks before each wait, so a path that is already there costs no time. After the
            // fifth wait there is no further seek: the touch itself decides whether the path came
            // in the last second.
            for (int waited = 0; waited < LongestWait && !seek(path); ++waited) wait(1);
            return touch(path);
        });
    }
};
}

// All rows share one game, so each starts with goHome() to leave the previous row's window. The
// expectations don't stop the test, and one broken way doesn't hide the others.
TEST(Ways, LeadFromTheMainScreenToTheirWindows) {
    Visitor game;
    for (const Way& way : ways) {
        game.goHome();
        if (way.building) game.enterBuilding(way.building);
        EXPECT_TRUE(game.follow(way.taps)) << "the way to " << way.window << " ends at " << game.top();
        // Needed besides follow(), which only tells that each tap was made, not where the last one
        // led.
        EXPECT_EQ(game.top(), way.window);
    }
}

TEST(Ways, AHeroWhoIsHeldInThePracticeShowsHisSkill) {
    Visitor game;
    game.enterBuilding(F::Train);
    game.hold(format("hero%d", Caesar));
    EXPECT_EQ(game.top(), "tzTipHeroSkillWnd");
}

// The offer comes by itself after a while, so the test waits for it and gives up at once if it
// doesn't come, as the other steps need it.
TEST(Ways, TheElfShowsWhatSheHasToSell) {
    Visitor game;
    auto& city = dynamic_cast<CityMap&>(game.part("city"));
    tzCityElf& elf = *city.cityHeroMgr.bubbleGiftHero;
    ASSERT_TRUE(game.until([&] { return elf.tipTalk.offersGift(); }, 60));
    // The tap goes to a point on the screen, not to a path, so the elf is revealed and the game
    // run once before her rectangle is read.
    city.reveal(elf, 0);
    game.run(0);
    game.tap(elf.screenRect().center());
    EXPECT_EQ(game.top(), "tzActivityBubbleGiftWnd");
    game.wait(1);
    game.tap("buy");
    game.wait(1);
    // The same question that was waited for above: buying has to end the offer.
    EXPECT_FALSE(elf.tipTalk.offersGift());
}

// The visitor has the hero already, so the copy in the mail is a duplicate. The check comes after
// goHome(), when top() could no longer tell, and therefore uses count().
TEST(Ways, AHeroWhomThePlayerHasAlreadyTurnsIntoFragments) {
    Visitor game;
    sendMail(game.player(),
             {.templateId = EMailTemplate::ArenaRank, .params = {"1"}, .awards = {{EResourceType::Hero, Caesar, 1}}});
    game.wait(2);
    game.walk({"mail", "takeAll"});
    game.goHome();
    EXPECT_TRUE(game.count("tzBarGetNewHeroWnd"));
}

TEST(Ways, OneStoreHasRulesForTheFirstChat) {
    Visitor game("onestore");
    game.touch("chat");
    EXPECT_EQ(game.top(), "tzChatRuleWnd");
}

TEST(Ways, LeadBackOverTheLoginToTheAccount) {
    // The first entry spells out its type so that the second can be a plain list. Each entry needs
    // a new game, since the channel is set at the start and the walk logs the player out.
    for (auto [channel, lastTap, window] :
         {std::array{"", "deleteAccount", "tzAccountDelWnd"}, {"iOS", "confirm", "qnAccountChange"}}) {
        MainScreenGame game({.start = Start::InGame, .channel = channel});
        game.press("face");
        game.press("logout");
        game.run(3);
        game.press("change");
        game.press(lastTap);
        EXPECT_EQ(game.top(), window);
    }
}
