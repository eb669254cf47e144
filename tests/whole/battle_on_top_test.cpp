// A new week begins during a battle that was started from a window. Whatever that window then wants to show or ask must
// wait until the battle is over.
#include "game/battle/screen/combat_wnd.h"
#include "server/common/calendar.h"
#include "tests/game.h"

constexpr int Shares = 4;
namespace {
class WeekEnds : public testing::TestWithParam<int> {};
}

TEST_P(WeekEnds, AndNothingOpensOverABattle) {
    Game game({.start = Start::InGame});
    for (std::size_t i = GetParam(); i < windowSamples().size(); i += Shares) {
        auto& [sample, open] = windowSamples()[i];
        game.closeWindows();
        open();
        game.run(0.3);
        const qnBaseWnd* place = Windows::top();
        if (!place || !place->options.full || Windows::holdNews()) continue;
        showSampleBattle();
        game.run(0.2);
        if (game.top() != "qnCombatWnd") continue;
        game.clock.advance(Week);
        game.run(1.5);
        EXPECT_EQ(game.top(), "qnCombatWnd") << "over " << sample;
    }
}
INSTANTIATE_TEST_SUITE_P(Shares, WeekEnds, testing::Range(0, Shares));
