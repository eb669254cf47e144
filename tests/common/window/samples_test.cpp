// Opens every window that registers a sample on every kind of screen. SHOTS=folder saves them as pictures.
#include "engine/scene/layout/check.h"
#include "game/common/window/backdrop.h"
#include "tests/expect.h"
#include "tests/game.h"

namespace {
struct Phone {
    int width, height;
    const char* language;
};
class Samples : public testing::TestWithParam<Phone> {};
}

// Walks the whole tree. In a combat scene with an id other than 0, the first child must reach the
// top of the scene's parent, give or take one unit, or an empty strip would show above it.
static void expectFullScenes(const Node& node) {
    if (auto* scene = dynamic_cast<const qnCombatScene*>(&node); scene && scene->getSceneId()) {
        EXPECT_GE(scene->children().front()->screenRect().top(), scene->parent()->screenRect().top() - 1)
            << "nothing is drawn above scene " << scene->getSceneId();
    }
    for (const Node* child : node.children()) expectFullScenes(*child);
}

TEST_P(Samples, OpenWithoutFault) {
    auto [width, height, language] = GetParam();
    Game game({.start = Start::InGame, .width = width, .height = height, .language = language});
    for (auto& [name, open] : windowSamples()) {
        SCOPED_TRACE(name);
        open();
        game.run(0.5f);
        // A name without "__" is compared whole, because find then gives npos and substr takes
        // everything.
        EXPECT_EQ(game.top(), name.substr(0, name.find("__")));  // tzBarWnd__Season is a page of tzBarWnd
        for (auto& problem : layoutProblems(Windows::top()->root())) ADD_FAILURE() << problem;
        expectFullScenes(Windows::top()->root());
        game.shot(name + "_" + std::to_string(width) + language);
        // One game serves all samples of a phone, so a window has to be closed and given time to
        // go before the next is opened.
        game.closeWindows();
        game.run(0.2f);
    }
}
// Language and width together name a case, such as en720 or ru720. Neither is enough alone: three
// phones are English and six are 720 wide.
INSTANTIATE_TEST_SUITE_P(Phones, Samples,
                         testing::Values(Phone{720, 1480, "en"}, Phone{1080, 2400, "en"}, Phone{1536, 2048, "en"},
                                         Phone{720, 1480, "ru"}, Phone{720, 1480, "ara"}, Phone{720, 1480, "de"},
                                         Phone{720, 1480, "ja"}, Phone{720, 1480, "th"}),
                         [](auto& info) { return info.param.language + std::to_string(info.param.width); });
