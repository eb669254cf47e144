// Taps every control of every window twice, as a hasty finger does. Once the first tap has done something, the second
// one must neither send a request nor open or close a window: it was meant for what lay there before. Only buttons that
// are marked `eager` in their layout may act twice.
#include "engine/scene/last_tap.h"
#include "engine/scene/stage.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/state_machine.h"
#include "tests/game.h"

constexpr int Shares = 4;

namespace {
struct Target {
    std::string name;
    Point at;
    bool eager = false;
};

class HastyFinger : public testing::TestWithParam<int> {
protected:
    HastyFinger() {
        g_gameRoad = [this, road = g_gameRoad](Request request) {
            const bool posts = request.name.starts_with("CS_");  // quietly, as nothing waits for the answer
            const bool reads =
                (request.quiet && !posts) || request.name.ends_with("Data_Req") || request.name.ends_with("List_Req");
            if (!reads) deeds.push_back(request.name);
            road(std::move(request));
        };
    }

    void wait(double seconds) {
        constexpr double LongFrame = 0.1;
        for (double end = os_timenow() + seconds - LongFrame; os_timenow() < end; game.run(0))
            game.clock.advance(LongFrame);
    }

    void open(const WindowSample& sample) {
        if (g_GameStateMachine->getCurrStateId() != GameState_Main) game.enter();
        game.closeWindows();
        wait(0.2);
        sample.open();
        wait(0.6);
        deeds.clear();
    }

    // One control of each kind: the rows of a list all have the same.
    void collect(Node& node, const std::string& path, std::set<const void*>& kinds, std::vector<Target>& targets) {
        if (!node.visible || !node.touchable) return;
        const std::string name = node.id.empty() ? path : path + "." + node.id;
        const Point middle = node.screenRect().center();
        auto* control = dynamic_cast<Control*>(&node);
        auto* button = dynamic_cast<Button*>(&node);
        auto* list = dynamic_cast<ListView*>(node.parent() ? node.parent()->parent() : nullptr);
        const bool isTapped = (control && control->enabled()) || (list && list->onTap);
        const bool isNew = !node.layout || !kinds.contains(node.layout.get());
        if (isTapped && isNew && Rect{0, 0, 720, 1480}.contains(middle)) {
            kinds.insert(node.layout.get());
            targets.push_back({name, middle, button && button->eager});
        }
        for (Node* child : node.children()) collect(*child, name, kinds, targets);
    }

    void tapTwice(const Target& target, double pause) {
        auto tap = [&] {
            stage().touchDown(0, target.at);
            game.run(0);
            const auto before = std::pair(game.top(), deeds);
            stage().touchUp(0, target.at);
            return before;
        };
        forgetLastTap();
        const auto untouched = tap();
        wait(pause);
        const bool acted = untouched != std::pair(game.top(), deeds);
        const auto [top, first] = tap();
        if (!acted || target.eager) return;
        EXPECT_EQ(game.top(), top);
        EXPECT_EQ(deeds, first);
        wait(1);  // some send their request only after an animation
        for (auto& late : std::span(deeds).subspan(first.size()))
            EXPECT_FALSE(std::ranges::count(first, late)) << late << " is sent again";
    }

    Game game{{.start = Start::InGame}};
    std::vector<std::string> deeds;  // requests since the window was opened
};
}

TEST_P(HastyFinger, DoesOneThingAtATime) {
    int taps = 0;
    for (std::size_t i = GetParam(); i < windowSamples().size(); i += Shares) {
        const WindowSample& sample = windowSamples()[i];
        open(sample);
        if (!Windows::top()) continue;
        std::vector<Target> targets{{"outside", {10, 10}}};
        std::set<const void*> kinds;
        collect(Windows::top()->root(), "", kinds, targets);
        for (const Target& target : targets) {
            SCOPED_TRACE(sample.name + ": " + target.name);
            open(sample);
            tapTwice(target, 0.1 * (1 + taps++ % 3));
        }
    }
    std::cout << taps << " places\n";
}
INSTANTIATE_TEST_SUITE_P(Shares, HastyFinger, testing::Range(0, Shares));
