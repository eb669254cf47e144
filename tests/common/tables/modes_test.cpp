/*
 * Checks the small calculations that the game modes make from their tables: the order of levels,
 * chances, rank bands, stars, prices, seasons and the order of lists. Many expected values are the
 * tables' present content, so a change to a table can call for a change here. Several cases sit on
 * the last value of a range and the first one after it, where such a calculation goes wrong most
 * easily.
 */
#include "game/common/tables/challenge_tables.h"
#include "game/common/tables/common_tables.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/tables/event_tables.h"
#include "game/common/tables/relic_tables.h"
#include "game/common/tables/season_tables.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/tables/world_tables.h"

#include "protocol/channel.h"
#include "tests/expect.h"

TEST(Modes, LevelsFollowEachOther) {
    // The thousands are the chapter. After the last level of a chapter comes the first of the
    // next, 0 follows the very last, and an unknown number such as 77 starts from the beginning.
    for (auto [level, next] : {std::pair{0, 1001}, {1004, 1005}, {1009, 2001}, {36009, 0}, {77, 1001}})
        EXPECT_EQ(getNextForceLevelId(level), next) << level;
    // These chapters have five levels, not nine.
    for (auto [level, next] : {std::pair{0, 1001}, {1004, 1005}, {1005, 2001}, {26005, 0}})
        EXPECT_EQ(getNextEliteLevelId(level), next) << level;
    EXPECT_EQ(getLastRecord(2001)->id, 1005);
    EXPECT_EQ(getLastRecord(1001), nullptr);
    // The answer is the last chapter that is complete: 1004 is one short of the end of chapter 1,
    // so it gives 0.
    for (auto [level, chapter] : {std::pair{1004, 0}, {1005, 1}, {2001, 1}})
        EXPECT_EQ(getPassChapterId(level), chapter);

    EXPECT_EQ(getMaxForceLevelId(2), 2009);
    expectWarning("can not find MaxForceLevelId for chapterId: 99");
    EXPECT_EQ(getMaxForceLevelId(99), 360009);
}

TEST(Modes, ChancesReadWell) {
    EXPECT_EQ((DropInfo{{}, 0.125}.chanceLabel()), "12%");
    // In floating point 0.29 * 100 is slightly less than 29, so cutting off the decimals would
    // show 28%.
    EXPECT_EQ((DropInfo{{}, 0.29}.chanceLabel()), "29%");
    EXPECT_EQ(DropInfo{}.chanceLabel(), "");

    EXPECT_EQ(getBgzBoxes(EBgzBoxType::Small, 1).front().chance, "33.33%");
    auto boxes = getBgzBoxes(EBgzBoxType::Big, 50);
    ASSERT_EQ(boxes.size(), 12u);
    EXPECT_EQ(boxes.front().chance, "0.21%") << "the rarest first";

    EXPECT_EQ(getRateString(99, EResourceType::Money, EMoneyType::Gold), "0.0%") << "a box that gives nothing";
}

TEST(Modes, RanksFallIntoBands) {
    std::string labels;
    for (auto& band : getWorldBossRanks(1)) labels += band.label + ", ";
    EXPECT_EQ(labels, "1, 2, 3, 4 - 10, 11 - 50, 51 - 100, 101 - 500, 501 - 1000, 1001 - 2000, 2001 - 5000, ");
    // The list starts at the given rank and cuts the band it falls into. A band with a single rank
    // left shows one number.
    EXPECT_EQ(getWorldBossRanks(1, 5).front().label, "5 - 10");
    EXPECT_EQ(getWorldBossRanks(1, 10).front().label, "10");
    // The addresses are compared: rank 7 must get the very list of the band 4 - 10, not an equal
    // one.
    EXPECT_EQ(&getWorldBossRankAward(1, 7), &getWorldBossRanks(1, 10).front().row->awardList);
    EXPECT_TRUE(getWorldBossRankAward(1, 5001).empty());

    EXPECT_EQ(arenaDailyAwards.from(11)->showRank, "11—20");
    EXPECT_EQ(arenaDailyAwards.from(5001), nullptr);
}

TEST(Modes, CopiesBecomeStars) {
    struct {
        BloodyStar hero;
        int copies;
        BloodyStar merged;
    } cases[] = {{{1, 0}, 1, {1, 1}}, {{1, 0}, 3, {2, 1}}, {{3, 1}, 3, {4, 0}}, {{7, 5}, 10, {8, 7}}};
    // Star n costs n copies, and what is left over is kept. From {7, 5}, ten more copies make 15;
    // star 8 takes 8 of them and 7 remain. The first eight stars together cost 1 + 2 + ... + 8 =
    // 36.
    for (auto& [hero, copies, merged] : cases) EXPECT_EQ(calFragToStar(hero, copies), merged) << hero.star;
    EXPECT_EQ(calStarToFrag(8), 36);
}

TEST(Modes, NewPiecesFollowTheBoard) {
    FusionCells board{};
    // The piece is random, so many draws are checked against the allowed range instead of one
    // value.
    for (int i = 0; i < 200; ++i) {
        auto piece = randomCurItem(0, 2, 2, board, 0);
        EXPECT_TRUE(piece.curLevel >= 1 && piece.curLevel <= 2 && piece.curColor >= 1 && piece.curColor <= 3);
    }
}

TEST(Modes, TasksAndPricesSpeakThePlayersLanguage) {
    EXPECT_EQ(getTaskDesc(ETaskType::ForceElitePass, 7), "Clear 35 stages of the elite campaign");
    EXPECT_EQ(getTaskDesc(ETaskType::PeerageId, 7), "Reach the title Baron I");
    EXPECT_EQ(getTaskDesc(999, 7), "");

    const int googleplay = EChannelType::googleplay, onestore = EChannelType::onestore;
    EXPECT_EQ(getStorePrice(220005, googleplay), "$4.99") << "it has the price of other goods";
    EXPECT_EQ(getDifferPriceStr(330002, 330001, googleplay), "$10");
    // The language decides the currency of one channel, while the other still answers in KRW.
    g_eLanguage = ELanguageType::ja;
    EXPECT_EQ(getStorePrice(220005, googleplay), "JPY:790");
    EXPECT_EQ(getStorePrice(220005, onestore), "KRW:6000");
    EXPECT_EQ(getStorePrice(1, googleplay), "");
    // An amount is replaced if it is a price of the store. $7 isn't one, so it stays, and so does
    // the punctuation behind the amounts.
    EXPECT_EQ(withStorePrices("Only $4.99, not $9.99. $7 stay.", googleplay), "Only JPY:790, not JPY:1590. $7 stay.");
}

TEST(Modes, SeasonsAndHolidaysComeAndGo) {
    EXPECT_EQ(getSeasonHeroes(202603), (std::vector{1601, 1204, 1101}));
    EXPECT_EQ(getSeasonHeroes(202512), std::vector<int>());
    // The holiday changes within one second, at the turn of the year. A server number that doesn't
    // exist gets 1, as does a day in August.
    EXPECT_EQ(getHolidayId("2026-12-31 23:59:59", 10001), 5);
    EXPECT_EQ(getHolidayId("2027-01-01 00:00:00", 10001), 6);
    EXPECT_EQ(getHolidayId("2027-08-01 00:00:00", 10001), 1);
    EXPECT_EQ(getHolidayId("2027-12-24 18:00:00", 10000), 1) << "no server has this number";
}

TEST(Modes, PaidAwardsAreLockedUntilTheTrackIsBought) {
    auto awards = getLevelUpAwardList(1, 5, false, 1101);
    // False sorts before true, so what the player gets without paying stands first.
    EXPECT_TRUE(std::ranges::is_sorted(awards, {}, &LockedAward::locked));
    auto fragments = std::ranges::find(awards, 1101, &LockedAward::Id);
    ASSERT_NE(fragments, awards.end());
    EXPECT_TRUE(fragments->locked);
    EXPECT_FALSE(std::ranges::any_of(getLevelUpAwardList(1, 5, true, 1101), &LockedAward::locked));
}

TEST(Modes, TreasuresThatAreAwakeComeFirst) {
    auto hall = getTreasureListByType(EHeroType::AGI, [](int) { return TreasureState::Asleep; });
    ASSERT_GT(hall.size(), 2u);
    EXPECT_GT(hall.front()->quality, hall.back()->quality);
    // Kept before the hall is replaced. The treasure that came last for its quality must come
    // first once it alone is awake.
    auto last = hall.back();
    hall = getTreasureListByType(
        EHeroType::AGI, [=](int id) { return id == last->id ? TreasureState::Awake : TreasureState::CanWake; });
    EXPECT_EQ(hall.front(), last);
}
