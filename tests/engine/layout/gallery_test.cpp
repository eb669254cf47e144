// The layouts in this folder as pictures: SHOTS=shots ./test Gallery
#include <gmock/gmock.h>
#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/draw/screen.h"
#include "engine/scene/label.h"
#include "engine/scene/layout/check.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/layout/reader.h"
#include "engine/scene/list.h"
#include "engine/scene/sprite.h"
#include "tests/expect.h"

namespace {
// One entry of the list. The state is the name of a state in the cell's layout, or empty for its
// plain look.
struct Task {
    const char *name, *count, *state;
    std::vector<const char*> awards;
};
}

static void showTask(Node& cell, const Task& task) {
    cell.findAs<Label>("name")->setText(task.name);
    cell.findAs<Label>("count")->setText(task.count);
    auto icons = cell.find("awards")->children();
    // The layout sets the number of icons, and awards beyond it are not shown. Visibility is set
    // both ways, so a cell that showed more awards before keeps none of them. The cast needs every
    // child of awards to be a Sprite.
    for (std::size_t i = 0; i < icons.size(); ++i)
        if ((icons[i]->visible = i < task.awards.size())) static_cast<Sprite*>(icons[i])->setPicture(task.awards[i]);
    setState(cell, task.state);
}

namespace {
struct Sight {
    int width, height;
    bool longTexts = false;  // twice as long as the English ones
};
}

static void show(const std::string& name, const std::string& xml, Sight sight, const char* folder) {
    // The smaller factor wins, so that at least 720 x 1480 fits on the screen. The layout stays
    // 720 wide and only gains height: 1080 x 1920 gives 1.297 and a height of 1480, while 1080 x
    // 2340 gives 1.5 and 1560.
    float scale = std::min(sight.width / 720.f, sight.height / 1480.f);
    layoutScreen = {720, sight.height / scale};
    if (sight.longTexts) layoutText = [](std::string_view text) { return format("%s %s", text, text); };
    Node scene;
    Node& root = scene.adopt(makeLayout(parseLayout(xml, name)));
    root.scale = {scale, scale};
    root.position = {sight.width / 2.f, sight.height / 2.f};
    // Only layouts with a list of this name get entries. They cover a finished, an open and a
    // claimed task, with one or two awards.
    if (auto* list = root.findAs<ListView>("tasks"))
        list->fill(std::vector<Task>{{"Win 10 campaign battles", "10 / 10", "done", {"item/q4/🔮", "item/q3/📘"}},
                                     {"Raise a hero to level 40", "32 / 40", "", {"item/q5/🎫", "item/q2/🍖"}},
                                     {"Log in", "1 / 1", "claimed", {"item/q3/💎"}}},
                   showTask);
    // Arranges the layout before it is checked. The doubled texts stay switched on until then, so
    // that they reach the cells of the list as well.
    root.tick(0.02f);
    layoutText = nullptr;
    EXPECT_THAT(layoutProblems(root), testing::IsEmpty()) << name << " at " << sight.width;
    // Without SHOTS the check above is the whole test, and no screen is needed.
    if (!folder) return;
    setPixelScale(scale);
    Screen screen({.width = sight.width, .height = sight.height, .offscreen = true});
    screen.begin(Color{60, 90, 80});
    scene.draw(screen, {});
    // The long texts are shown at a size that also occurs with the usual ones, so without this
    // ending one picture would overwrite the other.
    const char* kind = sight.longTexts ? "_long" : "";
    EXPECT_TRUE(screen.save(format("%s/%s_%dx%d%s.png", folder, name, sight.width, sight.height, kind)));
    screen.end();
}

TEST(Gallery, LooksGoodAtAllSizes) {
    const char* folder = std::getenv("SHOTS");
    if (folder) std::filesystem::create_directories(folder);
    // The path is relative, so the tests must be started from the folder that contains tests.
    for (auto& file : std::filesystem::directory_iterator("tests/engine/layout")) {
        if (file.path().extension() != ".xml") continue;
        for (Sight sight : {Sight{720, 1480}, {1080, 1920}, {1536, 2048}, {1080, 2340}, {720, 1480, true}})
            show(file.path().stem(), readFile(file.path()).value(), sight, folder);
    }
    // The size is shared by all layouts, and tests that fill the screen count on 720 x 1480.
    layoutScreen = {720, 1480};
}
