// The diamond grid of the homeland.
#include <gtest/gtest.h>

#include "game/common/tables/home_grid.h"

TEST(HomeGrid, APlaceOnTheMapLeadsBackToItsCell) {
    EXPECT_EQ(pointChangePosition(MainTowerGround.at), (Point{2040, 1932}));
    EXPECT_EQ(positionChangePoint(middleOf(ReservedSquare)), (HomeCell{139, 38}));
    for (HomeCell cell : {HomeCell{10, 5}, HomeCell{98, -36}, HomeCell{220, 77}})
        EXPECT_EQ(positionChangePoint(pointChangePosition(cell)), cell);
    // Fractions are dropped: everything from 10 up to just below 11 belongs to cell 10.
    EXPECT_EQ(positionChangePoint(pointChangePosition(10.5f, 5)), (HomeCell{10, 5}));
    EXPECT_EQ(positionChangePoint(pointChangePosition(11, 5.5f)), (HomeCell{11, 5}));
    // A cell's place is its lowest corner, so one unit further down crosses both sides at once and
    // ends in (9, 4).
    EXPECT_EQ(positionChangePoint(pointChangePosition(10, 5) - Point{0, 1}), (HomeCell{9, 4}));
}

TEST(HomeGrid, TheLandIsAnOctagonAroundTheReservedSquare) {
    int cells = 0;
    for (int x = 0; x < 300; ++x)
        for (int y = -100; y < 200; ++y) cells += !getBuildOverBorder({{x, y}, 1});
    EXPECT_EQ(cells, 15834);
    // Seven cells from 120 end at 126, which is allowed; from 121 they would reach 127.
    EXPECT_FALSE(getBuildOverBorder({{120, 38}, 7}));
    EXPECT_TRUE(getBuildOverBorder({{121, 38}, 7}));
    EXPECT_TRUE(getBuildOverBorder({{61, 30}, 7}));
    EXPECT_TRUE(getBuildOverBorder({{INT_MAX, INT_MIN}, 7}));
}

TEST(HomeGrid, NeighboursDoNotOverlapAndABoosterReachesAsFarAsItsRange) {
    Footprint library{{100, 10}, 7};
    EXPECT_FALSE(getBuildOverlap(library, {{107, 10}, 5}));
    // The library covers 100 to 106 and 10 to 16, so the two share just the cell (106, 16).
    EXPECT_TRUE(getBuildOverlap(library, {{106, 16}, 5}));
    // The range of five covers 107 to 111 on one side and 95 to 99 on the other. Seven cells from
    // 89 end at 95 and touch it; from 88 they end at 94 and don't.
    EXPECT_TRUE(getBuildAddition(library, 5, {{111, 10}, 7}));
    EXPECT_FALSE(getBuildAddition(library, 5, {{112, 10}, 7}));
    EXPECT_TRUE(getBuildAddition(library, 5, {{89, 10}, 7}));
    EXPECT_FALSE(getBuildAddition(library, 5, {{88, 10}, 7}));
}

TEST(HomeGrid, AFreePlaceIsSoughtInEightDirections) {
    Footprint house[] = {{{100, 10}, 5}};
    EXPECT_EQ(findFreePlace({100, 10}, 5, house), (HomeCell{95, 5}));
    EXPECT_EQ(findFreePlace({1000, 1000}, 5, house), std::nullopt);
}
