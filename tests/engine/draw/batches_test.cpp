/*
 * Puts one triangle into a new batch per call and compares digests: equal input has to give the
 * same digest, while a corner moved by 0.1, a narrower rectangle or another page of equal size has
 * to change it.
 */
#include "engine/draw/batches.h"
#include "tests/expect.h"

TEST(Batches, TheirDigestTellsWhetherAFrameLooksLikeTheLast) {
    auto page = std::make_shared<PixelPage>(8, 8);
    auto other = std::make_shared<PixelPage>(8, 8);
    auto digestOf = [](PixelPage& from, float x, int width) {
        Batches frame;
        const PageVertex corners[] = {{x, 0, 9, 9, 9, 9, 0, 0}, {9, 0, 9, 9, 9, 9, 1, 0}, {9, 9, 9, 9, 9, 9, 1, 1}};
        const int order[] = {0, 1, 2};
        frame.add(from, corners, order, {0, 0, width, 20});
        return frame.digest();
    };
    const auto first = digestOf(*page, 0, 20);
    EXPECT_EQ(digestOf(*page, 0, 20), first);
    EXPECT_NE(digestOf(*page, 0.1f, 20), first);
    EXPECT_NE(digestOf(*page, 0, 5), first);
    EXPECT_NE(digestOf(*other, 0, 20), first);
}
