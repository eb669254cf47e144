// How heroes are sorted, and what the client finds that can be done for them.
#include "game/common/foundation/self_role.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/text/comment.h"
#include "game/common/window/function_lock.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/collection/hero_tips.h"
#include "game/heroes/collection/intro_handler.h"
#include "game/heroes/equipment/gem_handler.h"
#include "game/social/chat/chat_handler.h"
#include "protocol/force.h"
#include "protocol/handbook.h"
#include "tests/expect.h"

namespace {

constexpr int Caesar = 1001, Scipio = 1003, Rare = 1011, Common = 1091;  // SSR, SSR, SR, R; the first two of strength

// Sets up the client's handlers and data without a game or server. A high level and finished
// chapters keep progress from locking anything, so each test is decided by the heroes and stocks
// it adds.
class HeroChecks : public testing::Test {
protected:
    HeroChecks() {
        g_Self::create();
        g_GameData::RoleBaseInfo.edit().Level = 60;
        // Half of the largest number stands for having passed every level and leaves room to add
        // to it without overflow.
        g_GameData::ForceInfo.edit().LevelId = std::numeric_limits<int>::max() / 2;
        g_Progress.isChapterPass = [](int) { return true; };
    }
    // Progress, data and handlers are global, so whatever stayed here would be seen by the next
    // test.
    ~HeroChecks() override {
        g_Progress = progress_;
        g_GameData::own.clear();
        g_Self::free();
    }
    // The result refers to the hero's own object and not to its slot in the list, so tests can go
    // on changing it after adding others.
    static HeroInfo& own(HeroBaseInfo base) {
        return *g_GameData::HeroList.edit().emplace_back(makeRef(HeroInfo{.HeroBaseInfo = base}));
    }
    static void lineUp(std::vector<int> heroes) { g_Self::kFormation->updateServerFormation({.Layout = heroes}); }
    static std::vector<int> ids(const HeroRefs& list) {
        std::vector<int> ids;
        for (auto& hero : list) ids.push_back(hero->HeroBaseInfo.TemplateId);
        return ids;
    }
    qnHeroHandler& heroes() { return *g_Self::kHeroHandler.operator->(); }

private:
    // Initialised before the constructor's body runs, so it holds the progress from before
    // isChapterPass was replaced.
    Progress progress_ = g_Progress;
};

}

TEST_F(HeroChecks, EachListHasItsOwnOrder) {
    own({.TemplateId = Common, .Level = 9, .FV = 500});
    own({.TemplateId = Rare, .Level = 2, .FV = 900});
    own({.TemplateId = Scipio, .Level = 5, .FV = 100});
    // Caesar and Scipio are even in rarity and FV, which lets the rest decide: Caesar has the
    // higher quality and leads in getSortedHeros(), Scipio has the higher level and leads in the
    // other two lists.
    own({.TemplateId = Caesar, .Level = 1, .Quality = 3, .FV = 100});
    lineUp({Common});
    // Common is lined up and therefore missing here. Rare comes last in spite of the highest FV,
    // as rarity goes first in this list.
    EXPECT_EQ(ids(heroes().getNoUseHeros()), (std::vector{Scipio, Caesar, Rare}));
    EXPECT_EQ(ids(heroes().getSortedHeros()), (std::vector{Rare, Common, Caesar, Scipio}));
    EXPECT_EQ(heroes().getHeroByCountry(AllCountries, EHeroTab::All), (std::vector{Common, Rare, Scipio, Caesar}));
    // None of the four heroes is of this country, and that must give an empty list.
    EXPECT_EQ(heroes().getHeroByCountry(qnHeroTable[Caesar].country + 2, EHeroTab::All), std::vector<int>{});
}

TEST_F(HeroChecks, WhoIsNearestToBeingSummonedComesFirst) {
    own({.TemplateId = Caesar});
    int scipio = getHeroComposeNeed(Scipio).frag, rare = getHeroComposeNeed(Rare).frag;
    // One stack for each place in the order: an unknown hero, one who is owned, one who lacks a
    // single fragment, and one who is complete.
    g_GameData::HeroFragList.edit() = {{-7, 999}, {Caesar, 999}, {Scipio, scipio - 1}, {Rare, rare}};
    auto stacks = g_Self::kHeroFragHandler->getSortedHeroFragsByType();
    ASSERT_EQ(stacks.size(), std::ranges::count_if(qnHeroTable, &HeroRow::released));  // minus Caesar, plus the unknown
    EXPECT_EQ(stacks[0].Id, Rare);
    EXPECT_EQ(stacks[1].Id, Scipio);
    // Rare, though of lower rarity, came first for being complete, and Scipio next for lacking
    // just one. Among those without fragments, rarity leads.
    EXPECT_GE(qnHeroTable[stacks[2].Id].rarity, ERarityType::SSR);
    EXPECT_EQ(stacks.back().Id, -7);
    EXPECT_EQ(g_Self::kHeroFragHandler->hastHeroFragComposeNotify(), Rare);
}

TEST_F(HeroChecks, FragmentsAreForTheHeroThenForTheNextStar) {
    auto need = [] { return g_Self::kHeroFragHandler->getHeroNextNeeds(Caesar); };
    auto step = [](int star, int level) { return qnHeroStarUpgradeTable(star, level).costFrag; };
    EXPECT_EQ(need(), getHeroComposeNeed(Caesar).frag);
    own({.TemplateId = Caesar, .Star = 4, .StarLevel = 5});
    // From level 5 of star 4, two levels remain up to 7, and then comes the step to star 5. The
    // need is the sum of all three.
    EXPECT_EQ(need(), step(4, 6) + step(4, 7) + step(5, 0));
    g_GameData::HeroList.edit().clear();
    own({.TemplateId = Caesar, .Star = 8});
    // Beyond star 8 there is nothing to save for, so the need is that of the way already gone:
    // seven levels of star 7, which cost the same, and the step to 8.
    EXPECT_EQ(need(), 7 * step(7, 1) + step(8, 0)) << "what the last star has cost";
}

// Higher stones are made of lower ones, which the same step may also need.
TEST_F(HeroChecks, RecipesDrawOnOneStock) {
    auto made = [](int id) { return !qnItemTable[id].itemCompose.empty(); };
    // One ingredient that is not made of anything itself keeps the recipe a single step deep, so
    // the sums below are exact.
    auto high = std::ranges::find_if(
        qnItemTable, [&](auto& item) { return item.itemCompose.size() == 1 && !made(item.itemCompose[0][0]); });
    ASSERT_NE(high, qnItemTable.end());
    auto [low, each] = high->itemCompose[0];
    AwardInfo three{EResourceType::Item, high->id, 3};
    // Three are wanted and one is there, so two must be made, which takes 2 * each of the lower
    // stone. With one stone less it fails.
    g_GameData::ItemList.edit() = {{high->id, 1}, {low, 2 * each}};
    EXPECT_TRUE(heroes().canCompose(three));
    EXPECT_FALSE(heroes().canCompose({EResourceType::Item, high->id, 1}));  // one is owned already
    g_GameData::ItemList.edit()[1].Count--;
    EXPECT_FALSE(heroes().canCompose(three));

    // The row belongs to the table that all tests share. It is changed in place and put back on
    // the last line, so nothing in between may leave the test early.
    auto& step = const_cast<HeroQualityRow&>(qnHeroQualityTable(qnHeroTable[Caesar].qualityId, 2));
    auto kept = std::exchange(step.costList, {{EResourceType::Item, high->id, 1}, {EResourceType::Item, low, 1}});
    auto& hero = own({.TemplateId = Caesar, .Level = 60, .QualityLevel = 1});
    // Enough to make the higher stone, or to pay the lower one, but not both. One more stone
    // covers the step, which shows that the two costs draw on the same stock.
    g_GameData::ItemList.edit() = {{low, each}};
    EXPECT_FALSE(heroes().getHeroCanPhaseUp(hero));
    g_GameData::ItemList.edit() = {{low, each + 1}};
    EXPECT_TRUE(heroes().getHeroCanPhaseUp(hero));
    step.costList = kept;
}

TEST_F(HeroChecks, OnlyTheLineUpHasRedPoints) {
    // At the player's level and the top quality, the next star is the one thing left to do, and
    // the stocks below pay for exactly that.
    auto& hero = own({.TemplateId = Common, .Level = 60, .QualityLevel = MaxQualityLevel, .Star = 1, .StarLevel = 7});
    auto [frag, soul] = getHeroStarNeed(1, 7);
    g_GameData::MoneyList.edit() = {{EMoneyType::HeroSoul, soul}, {EMoneyType::HeroExp, 1'000'000}};
    g_GameData::HeroFragList.edit() = {{Common, frag}};
    // A hero outside the line-up is reported by this separate question and not by the red point.
    EXPECT_TRUE(heroes().getNoUseHeroNotify());
    EXPECT_FALSE(heroes().hasRedPoint());
    // The 0 is an empty place; a hero behind it must still be found.
    lineUp({0, Common});
    EXPECT_TRUE(heroes().hasRedPoint());
    // At the last star even 9999 fragments have no use. The hero's level is the player's, too, so
    // nothing is left to call for.
    hero.HeroBaseInfo.Star = qnHeroRarityTable[ERarityType::R].starMax;
    g_GameData::HeroFragList.edit()[0].Count = 9999;
    EXPECT_FALSE(heroes().hasRedPoint());
    --hero.HeroBaseInfo.Level;  // now below the player's level
    EXPECT_TRUE(heroes().hasRedPoint());
}

TEST_F(HeroChecks, TrainingCallsWhenItCanBeFilledAtOneGo) {
    auto& hero = own({.TemplateId = Caesar, .Level = 60});
    int cap = qnHeroXiulianUpgradeTable(ERarityType::SSR, 1).attrMax;
    int pill = itemsOfType[EItemType::HeroXiulian][0]->id, stone = itemsOfType[EItemType::HeroTupo][0]->id;
    // Strength may reach 2 * cap and stands at cap - 1, so it lacks cap + 1 points; the other two
    // are full. With cap pills it is one short, and the pill added below completes it.
    hero.Xiulian.AttrList = {{1, 1, cap - 1.}, {2, 1, 1. * cap}, {3, 1, 1. * cap}};  // strength has twice that cap
    g_GameData::ItemList.edit() = {{pill, cap}, {stone, 9}};
    EXPECT_FALSE(heroes().getHeroCanXiLian(hero));
    g_GameData::ItemList.edit()[0].Count++;
    EXPECT_TRUE(heroes().getHeroCanXiLian(hero));
    // Strength now lacks cap points and the pills cover them. The third value, far over its cap,
    // must not stop the call.
    hero.Xiulian.AttrList[0].Value = cap;
    hero.Xiulian.AttrList[2].Value = 2 * cap;
    EXPECT_TRUE(heroes().getHeroCanXiLian(hero));
    // At level 1 the same stocks and values give no call.
    hero.HeroBaseInfo.Level = 1;
    EXPECT_FALSE(heroes().getHeroCanXiLian(hero));
}

TEST_F(HeroChecks, AFateWaitsForThePartnerAndASlotForAFreeBook) {
    auto& hero = own({.TemplateId = Caesar, .Star = 5});
    auto fate = getHeroFateRecord(Caesar).back();
    EXPECT_FALSE(heroes().getHeroCanFate(hero));
    auto& partner = own({.TemplateId = fate->tid, .Star = 3});
    EXPECT_TRUE(heroes().getHeroCanFate(hero));
    // Asked for one fate, the answer must not come from another that is ready.
    EXPECT_FALSE(heroes().getHeroCanFate(hero, fate->id + 1));
    // The fate is now on record with 3, the partner's star, so there is nothing more to gain from
    // it.
    hero.FateHeroList = {{fate->id, 3}};
    EXPECT_FALSE(heroes().getHeroCanFate(hero));

    auto skills = getSkillList();
    // The skill must have a props item as well, since the last step below supplies the book in
    // that form.
    auto skill = *std::ranges::find_if(skills, [&](auto row) { return row->propsId && isCanHeroWear(*row, hero); });
    g_GameData::SkillBookList.edit() = {{skill->id, 1}};
    EXPECT_FALSE(heroes().getHeroCanSkill(hero));
    hero.SkillList = {{4, 0, ESkillState::ActiveUnset}};
    EXPECT_TRUE(heroes().getHeroCanSkill(hero));
    // The single book is now in the partner's slot, so none is free for this hero.
    partner.SkillList = {{4, skill->id, ESkillState::ActiveSet}};
    EXPECT_FALSE(heroes().getHeroCanSkill(hero));
    // A book that still lies in the bag as props counts as a second copy.
    g_GameData::PropsList.edit() = {{skill->propsId, 1}};
    EXPECT_TRUE(heroes().getHeroCanSkill(hero));
}

TEST_F(HeroChecks, SomethingBetterToWear) {
    auto& hero = own({.TemplateId = Caesar});
    auto& sword = *std::ranges::find_if(qnEquipTable, [](auto& row) {
        // Without a fate hero, the sword is compared by quality alone and fits any hero of
        // strength.
        return row.fits(EEquipType::Weapon, EHeroType::STR) && row.quality == EQuality::Blue && row.fateHero.empty();
    });
    auto piece = [&](int quality) {
        return makeRef(EquipInfo{.TemplateId = sword.id, .Quality = quality, .Level = 60});
    };
    EXPECT_FALSE(heroes().getHeroEquipNotify(hero));
    g_GameData::EquipList.edit() = {piece(EQuality::Blue)};
    EXPECT_TRUE(heroes().getHeroEquipNotify(hero));
    // The same quality as the one in the bag is no improvement, so the call ends.
    hero.EquipList = {{.EquipType = EEquipType::Weapon, .Equip = piece(EQuality::Blue)}};
    EXPECT_FALSE(heroes().getHeroEquipNotify(hero));
    // One blue piece makes no suit while the other places are empty.
    EXPECT_EQ(heroes().getSuitQuality(Caesar), (SuitQuality{EQuality::White, false}));

    g_GameData::EquipList.edit().clear();
    // Just enough fragments for the blue sword. They don't call while a blue one is worn, but do
    // once it is replaced by a green one.
    g_GameData::EquipFragList.edit() = {{sword.id, qnEquipQualityTable[sword.quality].composeFragNum}};
    EXPECT_FALSE(heroes().getHeroEquipNotify(hero));
    hero.EquipList[0].Equip = piece(EQuality::Green);
    EXPECT_TRUE(heroes().getHeroEquipNotify(hero));
}

TEST_F(HeroChecks, LowerGemsCountForHigherOnes) {
    auto gem = [](int level) {
        // The column named type is what holds a gem's level here.
        return std::ranges::find_if(qnGemTable, [=](auto& row) { return row.type == level && row.gemShape == 1; })->id;
    };
    // Five gems make one of the next level: 25 of level 1 give 5, with the 10 of level 2 that is
    // 15, which give 3, and the one of level 3 makes 4. With 24 only 14 and then 2 come out, so 3
    // in all. The nine of level 4 are never counted downwards.
    g_GameData::GemList.edit() = {{gem(3), 1}, {gem(2), 10}, {gem(1), 25}, {gem(4), 9}};
    EXPECT_TRUE(g_Self::kGemHandler->previewRed(3, 1, 4));
    // There are no gems of shape 2, and the others must not stand in for them.
    EXPECT_FALSE(g_Self::kGemHandler->previewRed(3, 2, 1));
    g_GameData::GemList.edit()[2].Count--;
    EXPECT_FALSE(g_Self::kGemHandler->previewRed(3, 1, 4));
}

TEST_F(HeroChecks, TheHandbookCallsForEntriesTargetsAndStories) {
    own({.TemplateId = Common, .Star = 5});
    EXPECT_FALSE(heroes().hasHandbookRedPoint());
    auto& book = g_GameData::HandbookInfo.edit();
    for (int id : {Caesar, Scipio, Rare}) {
        own({.TemplateId = id, .Star = 2});
        EXPECT_TRUE(heroes().hasHandbookRedPoint());
        book.HeroList.push_back(id);
        // Entering a hero settles the call for that hero. Rare is the third entry, which reaches
        // the target of 3, so the call stays until HeroTarget says that it was taken.
        EXPECT_EQ(heroes().hasHandbookRedPoint(), id == Rare);  // only the first target is left
    }
    book.HeroTarget = 3;
    EXPECT_FALSE(heroes().hasHandbookRedPoint());
    // Stars 3 and 4 each open a story, and receiving its text ends the call. The loop shows that
    // the story of star 3 doesn't count as that of star 4.
    for (int star : {3, 4}) {
        getHeroByTemplateId(Rare)->HeroBaseInfo.Star = star;
        EXPECT_TRUE(heroes().hasHandbookRedPoint());
        g_Self::kIntroHandler->updateDescribeDetail(IntroDescribe{Rare, star});
        EXPECT_FALSE(heroes().hasHandbookRedPoint());
    }
}

TEST(HeroNumbers, RoundAsBattlesExpect) {
    constexpr int Fixed = EAttrAdditionType::Fixed, Share = EAttrAdditionType::Percent;
    using Values = std::map<int, std::int64_t>;
    // Entries of the same attribute are not added: 2.5 replaces 9 and is rounded to 3, while 2.4
    // becomes 2. The small share of 0.05 ends up as 1 and not as 0.
    EXPECT_EQ(qnHeroHelper::getHeroAttributeTable({{1, Fixed, 9}, {1, Fixed, 2.5}, {2, Fixed, 2.4}, {3, Share, 0.05}}),
              (Values{{1, 3}, {2, 2}, {3, 1}}));
    // Here 5 is divided by 2, and 2.5 is rounded up again.
    EXPECT_EQ(qnHeroHelper::getHeroAttributeTable(std::vector<AttrTriple>{{1, Fixed, 5}}, 2), (Values{{1, 3}}));

    // The main attribute and the extra ones are added, 12 + 8 = 20. The last argument is the
    // number of decimals for a share, and an attribute that the rune lacks gives a plain 0.
    MowenInfo rune{.MainAttr = {4, Fixed, 12}, .SubAttrList = {{{4, Fixed, 8}}, {{5, Share, 0.125}}}};
    HeroInfo hero{.MowenList = {{.MowenType = 1, .Mowen = makeRef(rune)}}};
    EXPECT_EQ(getMowenTotalString(hero, 4, 1), "20");
    EXPECT_EQ(getMowenTotalString(hero, 5, 1), "12.5%");
    EXPECT_EQ(getMowenTotalString(hero, 5, 2), "12.50%");
    EXPECT_EQ(getMowenTotalString(hero, 6, 1), "0");
}

TEST(HeroComments, AreCheckedInOrder) {
    // The third text is also too long but must get 10758, so that check comes before the one for
    // length. A text of exactly MAX_CHAT_LEN passes, and one more character fails.
    const std::pair<std::string, int> cases[] = {{"", 11160},
                                                 {"goldseller!", 10764},
                                                 {"gold_sel ler" + std::string(MAX_CHAT_LEN, 'a'), 10758},
                                                 {std::string(MAX_CHAT_LEN + 1, 'a'), 11693},
                                                 {std::string(MAX_CHAT_LEN, 'a'), 0},
                                                 {"Two words 好", 0}};
    for (auto& [text, fault] : cases)
        EXPECT_EQ(getCommentFault(text), fault ? getStringTable(fault, MAX_CHAT_LEN) : "") << text;
    // The sign takes three bytes in UTF-8 and the limit counts bytes, so for such a text the
    // message names a third of it as the number of characters.
    std::string chinese;
    while (chinese.size() <= MAX_CHAT_LEN) chinese += "好";
    EXPECT_EQ(getCommentFault(chinese), getStringTable(11693, MAX_CHAT_LEN / 3));
    // Colour tags go, as does a # with three digits: #0121 leaves its last 1. #12 has too few
    // digits and stays, like the # at the end. Each line break becomes one space, even the one of
    // two characters.
    EXPECT_EQ(chatStringFilter("[color=0xFF0000]No#0121[/color]\r\n#12\nmore#"), "No1 #12 more#");
}
