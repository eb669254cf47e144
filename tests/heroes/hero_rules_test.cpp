// The local server's rules for heroes.
#include "game/common/tables/hero_rules.h"

#include "game/common/tables/equip_tables.h"
#include "protocol/formation.h"
#include "protocol/handbook.h"
#include "protocol/hero_growth.h"
#include "protocol/hero_intro.h"
#include "protocol/hero_reset.h"
#include "protocol/hero_wear.h"
#include "tests/server/ask.h"

namespace {

constexpr int Fresh = 1102, Other = 1106,
              Leader = 1001;  // two that the rich account hasn't raised, and one that it has

// Requests go straight to a player made afresh for each test, with no windows. A refusal of 0
// means that the request was carried out, and other values are error codes. The clock is declared
// before the player, so it exists first and is destroyed last.
class HeroRules : public testing::Test {
protected:
    // The hero must be owned, as the result of findHero is dereferenced unchecked.
    const HeroInfo& hero(int id = Fresh) { return *player.findHero(id); }
    const HeroBaseInfo& base(int id = Fresh) { return hero(id).HeroBaseInfo; }
    // Sets the count outright instead of adding to it, so a test can state exactly what the player
    // has.
    void hold(int type, int id, std::int64_t count) { player.stack(type, id).Count = count; }
    void does(const auto& request) { EXPECT_EQ(refusal(player, request), 0) << toJson(request); }
    static int itemOf(int type) { return itemsOfType[type].front()->id; }
    // Writes all money and item counts as one text to compare before and after. The map sorts by
    // key, so the order of the lists doesn't matter, and the prefixes keep a money and an item
    // with the same id apart.
    std::string stacks() {
        std::map<std::string, std::int64_t> all;
        for (auto& stack : player.read(g_GameData::MoneyList)) all[format("money%d", stack.Id)] = stack.Count;
        for (auto& stack : player.read(g_GameData::ItemList)) all[format("item%d", stack.Id)] = stack.Count;
        return toJson(all);
    }
    TestClock clock;
    TestPlayer player{Rich};
};

}

TEST_F(HeroRules, TenLevelsAreThoseThatLeaveSomethingOver) {
    // Exactly the price of three levels, from 1 to 4. The request for ten stops at 3, because
    // reaching 4 would leave nothing over. The next one takes level 4 all the same, since a
    // request buys at least one level, and then a third finds nothing left to pay with.
    hold(EResourceType::Money, EMoneyType::HeroExp, levelCost(heroLevelCost, 1, 3, MAX_ROLE_LEVEL));
    auto before = base().FV;
    does(GS_Hero_LevelUpgrade_Req{Fresh, 10});
    EXPECT_EQ(base().Level, 3);
    EXPECT_GT(base().FV, before);
    does(GS_Hero_LevelUpgrade_Req{Fresh, 10});  // at least one level
    EXPECT_EQ(base().Level, 4);
    EXPECT_NE(refusal(player, GS_Hero_LevelUpgrade_Req{Fresh, 1}), 0);
    EXPECT_EQ(refusal(player, GS_Hero_LevelUpgrade_Req{Leader, 1}), EErrorCode::LevelTooLow);
    EXPECT_EQ(refusal(player, GS_Hero_QualityUpgrade_Req{Fresh}), EErrorCode::LevelTooLow);
}

TEST_F(HeroRules, ASummonTakesNothingButTheFragmentsThatItsWindowNames) {
    constexpr int Surena = 2301;  // not owned
    hold(EResourceType::HeroFrag, Surena, getHeroComposeNeed(Surena).frag);
    // With no souls at all, a summon that charged any would be refused.
    hold(EResourceType::Money, EMoneyType::HeroSoul, 0);
    does(GS_Hero_Compose_Req{Surena});
}

TEST_F(HeroRules, StarsGoFastUpToTheLastLevelAndUniversalFragmentsHelp) {
    int star = base().Star;
    hold(EResourceType::HeroFrag, Fresh, 9999);
    // Even with fragments to spare, the fast way ends at the last star level and leaves the whole
    // star to the ordinary upgrade.
    does(GS_Hero_FastStarUpgrade_Req{Fresh});
    EXPECT_EQ(std::pair(base().Star, base().StarLevel), std::pair(star, MaxStarLevel));
    // Two fragments short. Without leave to use universal ones the upgrade is refused; with it,
    // two of the three universal fragments fill the gap and one remains.
    hold(EResourceType::HeroFrag, Fresh, getHeroStarNeed(star, MaxStarLevel).frag - 2);
    EXPECT_NE(refusal(player, GS_Hero_StarUpgrade_Req{Fresh, 0}), 0);
    hold(EResourceType::HeroFrag, Fresh, getHeroStarNeed(star, MaxStarLevel).frag - 2);
    hold(EResourceType::Item, itemOf(EItemType::SSRUniversalFrag), 3);
    does(GS_Hero_StarUpgrade_Req{Fresh, 1});
    EXPECT_EQ(std::pair(base().Star, base().StarLevel), std::pair(star + 1, 0));
    EXPECT_EQ(player.count(EResourceType::Item, itemOf(EItemType::SSRUniversalFrag)), 1);

    auto fate = getHeroFateRecord(Fresh).front();
    // Activating a fate records the partner's present star, so the same request is refused while
    // that star hasn't changed. Another hero can't activate it either.
    does(GS_Hero_FateActive_Req{Fresh, fate->id});
    EXPECT_EQ(getFateStar(hero(), fate->id), base(fate->tid).Star);
    EXPECT_NE(refusal(player, GS_Hero_FateActive_Req{Fresh, fate->id}), 0);
    EXPECT_NE(refusal(player, GS_Hero_FateActive_Req{Other, fate->id}), 0);
}

TEST_F(HeroRules, ABookIsWornOnceAndCanBeTakenOver) {
    for (int id : {Fresh, Other}) player.hero(id)->HeroBaseInfo.QualityLevel = MaxQualityLevel;
    player.hero(Other)->HeroBaseInfo.Star = 8;
    does(GS_Hero_Data_Req{});
    // Kept in a variable because find_if returns no usable iterator into a temporary list.
    auto skills = getSkillList();
    // The book must suit both heroes and be worn by nobody, or the refusals below could come from
    // something other than the single copy.
    int skill = (*std::ranges::find_if(skills, [&](auto row) {
                    return isCanHeroWear(*row, hero()) && isCanHeroWear(*row, hero(Other)) &&
                           getSkillWearers(player.read(g_GameData::HeroList), row->id).empty();
                }))->id;
    // Exactly one copy, so a second wearer must be refused until the first gives it up.
    player[g_GameData::SkillBookList] = {{skill, 1}};
    does(GS_Hero_SkillSet_Req{Fresh, 4, skill});
    EXPECT_EQ(refusal(player, GS_Hero_SkillSet_Req{Other, 5, skill}), EErrorCode::InUse);
    EXPECT_EQ(refusal(player, GS_Hero_SkillSwap_Req{Fresh, 4, Other, 2}), EErrorCode::Locked);  // the hero's own skill
    // The refused swap must have left the book where it was.
    EXPECT_TRUE(hasSkill(hero(), skill));
    does(GS_Hero_SkillSwap_Req{Fresh, 4, Other, 5});
    EXPECT_FALSE(hasSkill(hero(), skill));
    EXPECT_TRUE(hasSkill(hero(Other), skill));

    auto taught = ask<GS_Hero_SkillInherit_Ack>(player, GS_Hero_SkillInherit_Req{Other});
    EXPECT_EQ(taught.SkillId, heroSkillInherits[Other].skillId);
    // The book given above and the one just taught.
    EXPECT_EQ(taught.SkillBookList->size(), 2);
    EXPECT_EQ(refusal(player, GS_Hero_SkillInherit_Req{Other}), EErrorCode::AwardTaken);
}

TEST_F(HeroRules, NothingIsLostInChangingClothes) {
    auto inBag = [&] { return player.read(g_GameData::EquipList).size(); };
    // Counts the bag and what Leader wears, but nothing for the twin, so the sum holds only if the
    // twin starts bare. At the end both are undressed and the bag alone must reach this number.
    auto whole = inBag() + hero(Leader).EquipList.size();
    // Looks for an owned hero of Leader's type still at level 1, so that the two can exchange
    // weapons. Ownership is tested before base(), which needs an owned hero.
    int twin =
        std::ranges::find_if(qnHeroTable, [&](auto& row) {
            return row.heroType == qnHeroTable[Leader].heroType && player.findHero(row.id) && base(row.id).Level == 1;
        })->id;
    does(GS_Hero_EquipTakeon_Req{twin});
    ASSERT_EQ(hero(twin).EquipList.size(), 6);
    auto weapon = [&](int id) { return getWornEquip(hero(id), EEquipType::Weapon)->EquipId; };
    // Both ids are noted before the exchange, as weapon() reads what is worn at the moment.
    std::string sword = weapon(Leader), old = weapon(twin);
    EquipSlot leaders{EEquipSlotType::Hero, Leader, sword}, twins{EEquipSlotType::Hero, twin, old};
    auto moved = ask<GS_Hero_EquipWear_Ack>(player, GS_Hero_EquipWear_Req{leaders, twins});
    EXPECT_EQ(weapon(twin), sword);
    EXPECT_EQ(weapon(Leader), old);
    EXPECT_EQ(moved.DataChange->Hero->Update.size(), 2);
    // The slots still name the old owners, so repeating the request must fail instead of swapping
    // back.
    EXPECT_NE(refusal(player, GS_Hero_EquipWear_Req{leaders, twins}), 0);

    // Enough gold for each of the six pieces to reach level 2.
    hold(EResourceType::Money, EMoneyType::Gold, 6 * *equipLevelCost(2));
    does(GS_Hero_EquipUpgrade_Req{twin});
    for (auto& worn : hero(twin).EquipList) EXPECT_GE(worn.Equip->Level, 2);
    for (int id : {twin, Leader}) does(GS_Hero_EquipTakeoff_Req{id});
    EXPECT_EQ(inBag(), whole);

    auto rune = hero(Leader).MowenList.front().Mowen;
    MowenSlot worn{EEquipSlotType::Hero, Leader, rune->MowenId}, bag{EEquipSlotType::Bag, 0, rune->MowenId};
    // The rune goes to the bag first, because the second request names the bag as the place it
    // comes from.
    does(GS_Hero_MowenWear_Req{worn, bag});
    does(GS_Hero_MowenWear_Req{bag, {EEquipSlotType::Hero, twin}});
    EXPECT_EQ(hero(twin).MowenList.at(0).Mowen->MowenId, rune->MowenId);
}

TEST_F(HeroRules, TheBestEquipmentBringsTheGemsAlong) {
    auto worth = base(Leader).FV;
    does(GS_Hero_EquipTakeon_Req{Leader});
    // Strictly more: an exchange that left the hero's worth equal would fail too.
    EXPECT_GT(base(Leader).FV, worth);
}

TEST_F(HeroRules, EquallyGoodWeaponsGoToThoseTheyAreMadeFor) {
    constexpr int Spartacus = 1010, Scipio = 1003, Scipios = 160002, Nobodys = 160010;
    player[g_GameData::BattleLayout].Layout = {Spartacus, Scipio};
    // Undressing comes before the clearing, so that the old equipment is in the bag and goes with
    // it. The two weapons given next are then the only choice.
    for (int id : {Spartacus, Scipio}) does(GS_Hero_EquipTakeoff_Req{id});
    player[g_GameData::EquipList].clear();
    for (int weapon : {Scipios, Nobodys}) player.give(EResourceType::Equip, weapon, 1);
    // Spartacus dresses first and could take either weapon, yet must leave 160002 for Scipio.
    for (int id : {Spartacus, Scipio}) does(GS_Hero_EquipTakeon_Req{id});
    EXPECT_EQ(getWornEquip(hero(Spartacus), EEquipType::Weapon)->TemplateId, Nobodys);
    EXPECT_EQ(getWornEquip(hero(Scipio), EEquipType::Weapon)->TemplateId, Scipios);
}

TEST_F(HeroRules, AResetGivesBackAllThatWasSpent) {
    // Set before the snapshot, so that the items spent on training count among those to be given
    // back.
    hold(EResourceType::Item, itemOf(EItemType::HeroXiulian), 999);
    does(GS_Hero_Data_Req{});
    std::string before = stacks(), fresh = toJson(hero());
    for (int tens = 0; tens < 2; ++tens) does(GS_Hero_LevelUpgrade_Req{Fresh, 10});
    for (int step = 0; step < 5; ++step) does(GS_Hero_QualityUpgrade_Req{Fresh});
    // The breakthrough is refused until enough training has been done, and accepted after the 900
    // below.
    EXPECT_EQ(refusal(player, GS_Hero_XiulianTupo_Req{Fresh}), EErrorCode::TargetNotReached);
    EXPECT_NE(refusal(player, GS_Hero_XiulianUpgrade_Req{Fresh, 1, ETrueORFalse::True}), 0);  // there are items left
    does(GS_Hero_XiulianUpgrade_Req{Fresh, 900});
    does(GS_Hero_XiulianTupo_Req{Fresh});
    does(GS_Hero_XiulianUpgrade_Req{Fresh, 7});
    does(GS_Hero_EquipTakeon_Req{Fresh});

    auto preview = ask<GS_Smelt_HeroResetCalc_Ack>(player, GS_Smelt_HeroResetCalc_Req{Fresh});
    auto result = ask<GS_Smelt_HeroResetConfirm_Ack>(player, GS_Smelt_HeroResetConfirm_Req{Fresh});
    // The preview must promise exactly what the reset then pays, and must not change anything
    // itself, or the comparisons below would fail.
    EXPECT_EQ(toJson(*result.AwardList), toJson(*preview.AwardList));
    EXPECT_EQ(result.DataChange->Equip->Update.size(), 6);
    EXPECT_EQ(stacks(), before);
    EXPECT_EQ(toJson(hero()), fresh);
    // A hero already back at the beginning has nothing to reset.
    EXPECT_EQ(refusal(player, GS_Smelt_HeroResetConfirm_Req{Fresh}), EErrorCode::HeroCannot);

    hold(EResourceType::Item, HeroResetItem, 0);
    // Leader has been raised, so here it is the missing item that prevents the reset.
    EXPECT_EQ(refusal(player, GS_Smelt_HeroResetConfirm_Req{Leader}), EErrorCode::ItemNotEnough);
}

TEST_F(HeroRules, PlayersChooseSkillsThatHelp) {
    for (auto& row : qnHeroTable) {
        if (!row.released()) continue;
        auto& best = row.intro().recommend_skill;
        for (int id : best) EXPECT_TRUE(qnHeroSkillTable[id].fits(row.heroType)) << row.id << " can't learn " << id;
        auto chosen = *ask<GS_Intro_HeroSkill_Ack>(player, GS_Intro_HeroSkill_Req{row.id}).SkillList;
        ASSERT_GE(chosen.size(), 4u) << row.id;
        for (std::size_t place = 0; place < chosen.size(); ++place) {
            auto& skill = qnHeroSkillTable[chosen[place].SkillId];
            // The recommended skills fill the first places in whatever order. With three
            // recommended, places 0 to 2 must come from that list, and from place 3 on a skill
            // must be a TurnSkill or share the hero's element.
            if (place < best.size()) EXPECT_TRUE(std::ranges::count(best, skill.id)) << row.id << ": " << skill.id;
            else EXPECT_TRUE(skill.type == HeroSkillRow::TurnSkill || skill.element == row.elementType) << row.id;
        }
    }
}

TEST_F(HeroRules, OneRatingAndOneCommentADay) {
    auto rate = [&](int stars) {
        return *ask<GS_Intro_HeroStarSet_Ack>(player, GS_Intro_HeroStarSet_Req{Leader, stars}).IntroHeroStar;
    };
    int raters = rate(0).HeroIntroStar.StarNum;
    EXPECT_EQ(refusal(player, GS_Intro_HeroCommentSet_Req{Fresh, "Fine"}), EErrorCode::TargetNotReached);
    // A refused comment starts no pause, as the good one right after it goes through.
    EXPECT_EQ(refusal(player, GS_Intro_HeroCommentSet_Req{Leader, "Fine!"}), EErrorCode::ParamError);
    does(GS_Intro_HeroCommentSet_Req{Leader, "Fine"});
    // One unit short of the pause both a rating and a comment are still refused; the last unit
    // opens them again.
    clock.advance(IntroPause - 1);
    EXPECT_EQ(refusal(player, GS_Intro_HeroStarSet_Req{Leader, 5}), EErrorCode::Cooling);
    EXPECT_EQ(refusal(player, GS_Intro_HeroCommentSet_Req{Leader, "Again"}), EErrorCode::Cooling);
    clock.advance(1);
    EXPECT_EQ(refusal(player, GS_Intro_HeroStarSet_Req{Leader, 6}), EErrorCode::ParamError);
    // The second rating replaces the player's first, so the number of raters stays the same.
    EXPECT_EQ(rate(5).HeroIntroStar.StarNum, raters);
    EXPECT_EQ(refusal(player, GS_Handbook_HeroTarget_Req{5}), EErrorCode::TargetNotReached);
    EXPECT_EQ(refusal(player, GS_Handbook_HeroActivate_Req{Leader}), EErrorCode::AwardTaken);
}

// Starts from an ordinary account instead of the rich one. At role level 2 a hero can already gain
// levels, while stars are still locked, whatever fragments there are.
TEST(NewHeroes, GrowOnlyInWhatIsOpen) {
    TestPlayer player;
    int first = player.read(g_GameData::HeroList).at(0)->HeroBaseInfo.TemplateId;
    player.role().Level = 2;
    player.give(EResourceType::Money, EMoneyType::HeroExp, 100);
    EXPECT_EQ(refusal(player, GS_Hero_LevelUpgrade_Req{first, 1}), 0);
    EXPECT_EQ(refusal(player, GS_Hero_StarUpgrade_Req{first}), EErrorCode::FunctionLocked);
}
