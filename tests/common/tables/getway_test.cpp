/*
 * Checks the register of places where an award can be got. The first test asks it about the rows
 * of the game's tables; the others add ways to invented ids and check which of them is offered for
 * a given progress. Ways added with obtainable() aren't taken back here, so the tests keep to ids
 * of their own, while those of a PlayerWays end with that object.
 */
#include "game/common/tables/data_config.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/force_tables.h"

#include "tests/expect.h"

// By itself, as fragments, from a box that can be got, or made from other items.
static bool canBeGot(int type, int id) {
    if (!getWays(type, id).empty()) return true;
    if (type == EResourceType::Equip && canBeGot(EResourceType::EquipFrag, id)) return true;
    // Follows boxes inside boxes. This ends as long as no chain of boxes without a way of their
    // own leads back to its start.
    for (auto box : getBoxRecords(type, id))
        if (canBeGot(EResourceType::Box, box->id)) return true;
    // A recipe is enough; its ingredients aren't followed.
    return type == EResourceType::Item && !qnItemTable[id].itemCompose.empty();
}

TEST(GetWay, EverythingCanBeGot) {
    createDataConfig();
    // The last argument picks the rows that must be obtainable. A row it turns down passes without
    // a search.
    auto expectWays = [](auto& table, int type, auto counts) {
        for (auto& row : table)
            EXPECT_TRUE(!counts(row) || canBeGot(type, row.id)) << table.base().path << " " << row.id;
    };
    auto all = [](auto&) { return true; };
    // Heroes are looked up by their fragments, because a way to a hero is listed there, too.
    expectWays(qnHeroTable, EResourceType::HeroFrag, [](auto& hero) { return hero.released(); });
    expectWays(qnEquipTable, EResourceType::Equip, all);
    expectWays(qnMowenTable, EResourceType::Mowen, all);
    expectWays(qnFlagTable, EResourceType::Flag, all);
    expectWays(qnGemTable, EResourceType::Gem, [](auto& gem) { return gem.type < EGemType::Level6; });
    // Frames and tools come from events, medals from contests, and the homeland makes its own supplies.
    expectWays(qnPropsTable, EResourceType::Props,
               [](auto& props) { return props.type == EPropsType::SkillBook || props.type == EPropsType::Artifact; });
    expectWays(qnItemTable, EResourceType::Item, [](auto& item) {
        return item.id != 4010401 && (item.type < EItemType::HomeBuildSpeed || item.type > EItemType::HomeSpeed);
    });
    expectWays(qnBoxTable, EResourceType::Box, [](auto& box) {
        bool fromVillages = box.id == 1012002 || box.id == 1012003;
        return box.id < 4002040 && !fromVillages;
    });
}

TEST(GetWay, OffersTheBestPlaceFirst) {
    const int thing = 900001;
    // A level's number holds its chapter in the thousands: 2003 belongs to chapter 2.
    for (int level : {1003, 2003, 3003, 4003})
        obtainable(EItemGetWayType::GetWay_ForceAward, {EResourceType::Item, thing, 1}, level / 1000, level);
    auto offered = [&](int threeStars, int passed) {
        return getWaysMaxForce(EResourceType::Item, thing, [=](int level) {
            return ForceLevelState{.passed = level <= passed, .threeStars = level <= threeStars};
        });
    };
    // The highest level with three stars comes first, then the highest one passed, then the lowest
    // of them all.
    EXPECT_EQ(offered(2003, 3003), 2003) << "it can be swept";
    EXPECT_EQ(offered(0, 3003), 3003);
    EXPECT_EQ(offered(0, 0), 1003);
    // Without a way the answer is 0, and the missing callback isn't called.
    EXPECT_EQ(getWaysMaxForce(EResourceType::Item, thing + 1, nullptr), 0);

    for (int level : {1001, 3002, 5001})
        obtainable(EItemGetWayType::GetWay_ForceElite, {EResourceType::Item, thing, 1}, level / 1000, level);
    // The highest level up to the given one is offered: 5001 is beyond 4005, so it is 3002. If
    // none is within reach, the lowest is.
    EXPECT_EQ(getWaysForceElite(EResourceType::Item, thing, 4005), 3002);
    EXPECT_EQ(getWaysForceElite(EResourceType::Item, thing, 0), 1001);

    for (auto [boss, layer] : {std::pair{2, 1}, {1, 4}, {1, 8}, {2, 9}})
        obtainable(EItemGetWayType::GetWay_TrialBoss, {EResourceType::Item, thing, 1}, boss, layer);
    // The callback tells the layer reached for each boss, 2 for boss 1 and 30 for boss 2. The
    // answer has one way per boss in the order of their numbers, though a way of boss 2 was added
    // first.
    auto bosses = getWaysTrialBosss(EResourceType::Item, thing, [](int boss) { return boss == 1 ? 2 : 30; });
    ASSERT_EQ(bosses.size(), 2u);
    EXPECT_EQ(bosses[0].levelId, 4) << "none is reached: the lowest layer of boss 1";
    EXPECT_EQ(bosses[1].levelId, 9);
}

TEST(GetWay, PlayersWaysEndWithThePlayer) {
    const AwardInfo hero{EResourceType::Hero, 900002, 1};
    auto count = [] { return getWays(EResourceType::HeroFrag, 900002).size(); };
    {
        PlayerWays season;
        season.add(EItemGetWayType::GetWay_SeasonHero, hero);
        season.add(EItemGetWayType::GetWay_SeasonHero, hero);
        EXPECT_EQ(count(), 1u) << "each way is listed once, and a hero under the fragments";
    }
    EXPECT_EQ(count(), 0u);
}
