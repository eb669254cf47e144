#include "engine/draw/recipe.h"
#include "tests/expect.h"

namespace {

// The first and last painted column and row of a drawing centred on 40 x 40 pixels.
std::array<int, 4> extentOf(const std::string& layer) {
    Pixels pixels = paintRecipe(readRecipes("test 40x40\n    " + layer, "test.txt").front(), {40, 40}, 1);
    std::array<int, 4> extent{40, 40, -1, -1};
    for (int y = 0; y < 40; ++y)
        for (int x = 0; x < 40; ++x)
            if (pixels.row(y)[x] >> 24 > 128)
                extent = {std::min(extent[0], x), std::min(extent[1], y), std::max(extent[2], x),
                          std::max(extent[3], y)};
    return extent;
}

TEST(Ink, OutlinesLieAroundTheOrigin) {
    for (auto [layer, extent] : std::map<std::string, std::array<int, 4>>{
             {R"(tint d="M-10,-5 H10 V5 H-10Z")", {10, 15, 29, 24}},
             {R"(tint d="M-10-5 h20 v10 l-20,0z")", {10, 15, 29, 24}},
             {R"(tint d="O0,0 8 E12,0 4 4")", {12, 12, 35, 27}},
             {R"(tint d="M0,0 H4 V4 H0Z" at=10,10)", {10, 30, 13, 33}},
             {R"(ink fill=#F00 edge=3 d="M-10,-5 H10 V5 H-10Z")", {7, 12, 32, 27}}})
        EXPECT_EQ(extentOf(layer), extent) << layer;
}

// The drawing is a circle of 9 around the origin, with an outline of 3.
TEST(Ink, AFitBendsFormsAndKeepsTheWidthOfTheirOutlines) {
    for (auto [fit, extent] : std::map<std::string, std::array<int, 4>>{
             {"", {8, 8, 31, 31}},
             {"fit=-20:-20:1.6,20:20:1.6", {3, 8, 36, 31}},           // only wider
             {"fit=-20:-24:1:5,20:16:1:5", {13, 4, 36, 27}},          // only moved
             {"fit=-9:-9:1,9:14:1", {8, 8, 31, 36}},                  // stretched downwards
             {"fit=-20:-20:1.6,20:20:1.6 tilt=90", {8, 3, 31, 36}}})  // as the figure itself sees it
        EXPECT_EQ(extentOf("part name=wear/fist/skin/dye.red " + fit), extent) << fit;
}

TEST(Ink, WhatIsDamagedIsLeftOut) {
    expectWarning("damaged outline");
    expectWarning("no recipe for part 'nothing'");
    for (auto layer : {R"(tint d="M0,0 H9 V9 L")", R"(tint d="M0,0 H9 V9 Z 5")", R"(tint d="X1")", R"(tint d="O0,0 0")",
                       "part name=nothing"})
        EXPECT_EQ(extentOf(layer)[2], -1) << layer;
}

}
