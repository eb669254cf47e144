// The layouts in this folder as pictures: SHOTS=shots build/dev/tests --gtest_filter='Gallery*'
#include "engine/base/format.h"
#include "engine/draw/screen.h"
#include "engine/scene/layout/check.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/layout/reader.h"
#include "tests/expect.h"
#include <gmock/gmock.h>

TEST(Gallery, Draws) {
    const char* folder = std::getenv("SHOTS");
    if (!folder) GTEST_SKIP() << "SHOTS names no folder";
    std::filesystem::create_directories(folder);
    for (auto& file : std::filesystem::directory_iterator("tests/layout")) {
        if (file.path().extension() != ".xml") continue;
        std::ifstream in(file.path());
        std::string xml(std::istreambuf_iterator<char>(in), {}), name = file.path().stem();
        // A tall phone, a squatter one and a tablet, so the same layout is checked with and
        // without spare width beside it.
        for (auto [width, height] : {std::pair{720, 1480}, {1080, 1920}, {1536, 2048}}) {
            Screen screen({.width = width, .height = height, .offscreen = true});
            // The tighter side decides. For 1080 x 1920 that is min(1.5, 1.297), so the 720 units
            // take about 934 pixels and the rest of the width stays free at the sides.
            float scale = std::min(width / 720.f, height / 1480.f);
            setPixelScale(scale);
            // Set before the layout is built and arranged. For these three sizes the height comes
            // to 1480 units, as the height is the tighter side or an exact fit.
            layoutScreen = {720, height / scale};
            Node scene;
            Node& root = scene.adopt(makeLayout(parseLayout(xml, file.path())));
            root.scale = {scale, scale};
            root.position = {width / 2.f, height / 2.f};
            arrangeNow(root);
            EXPECT_THAT(layoutProblems(root), testing::IsEmpty()) << name << " at " << width;
            screen.begin(Color{60, 90, 80});
            scene.draw(screen, {});
            EXPECT_TRUE(screen.save(format("%s/%s_%d.png", folder, name, width)));
            screen.end();
        }
    }
}
