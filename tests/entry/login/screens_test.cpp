// What a player sees before the game, on every kind of phone. SHOTS=folder saves it as pictures.
#include "engine/scene/layout/check.h"
#include "game/common/foundation/state_machine.h"
#include "tests/entry/login/enroll.h"

namespace {
struct Phone {
    int width, height;
    const char* language;
};
class LoginScreens : public testing::TestWithParam<Phone> {};
}

TEST_P(LoginScreens, FitEveryPhone) {
    auto [width, height, language] = GetParam();
    Game game({.width = width, .height = height, .language = language});
    // Checks the window on top, so each screen must have settled before the call. Problems are
    // added as failures without ending the test, and the remaining screens are still looked at. A
    // picture is named like login_720en.
    auto look = [&](const std::string& name) {
        SCOPED_TRACE(name);
        for (auto& problem : layoutProblems(Windows::top()->root())) ADD_FAILURE() << problem;
        game.shot(name + "_" + std::to_string(width) + language);
    };
    enroll(game);
    game.run(2);
    look("login");
    game.tap("server");
    game.run(1);
    look("servers");
    // Each window is hidden again before the next tap, which is meant for the login window beneath
    // it.
    Windows::top()->hide();
    game.run(0.5);
    game.tap("notice");
    game.run(1);
    look("notices");
    game.tap(Panel(Windows::top()->root()).list("titles").view.cell(0)->screenRect().center());
    game.run(0.5);
    look("notice");
    Windows::top()->hide();
    game.run(0.5);
    game.tap("style");
    game.run(1);
    look("theme");
    Windows::top()->hide();
    game.run(0.5);
    // With the answer 2 seconds late, the picture taken after 1.5 seconds still shows the waiting.
    game.server().faults.next("US_User_Ready", Fault::Late, 2);
    game.tap("enter");
    game.run(1.5);
    game.shot("waiting_" + std::to_string(width) + language);
    ASSERT_TRUE(game.until([] { return g_GameStateMachine->getCurrStateId() == GameState_Main; }));
    look("loading");
    ASSERT_TRUE(game.until([&] { return Windows::find("tzMainWnd"); }));  // the news may be shown over it
    // The picture is taken 2.5 seconds into the 6 that the server is away, before the connection
    // can return.
    game.server().away(6);
    game.run(2.5);
    game.shot("offline_" + std::to_string(width) + language);
    g_GameStateMachine->SetState(GameState_Logo);
    game.run(1);
    look("logo");
}
// Names the tests by language and width, such as en720 and ara1536. GoogleTest needs these to be
// unique, so two phones that differ only in height would clash.
INSTANTIATE_TEST_SUITE_P(Phones, LoginScreens,
                         testing::Values(Phone{720, 1480, "en"}, Phone{1080, 1920, "ru"}, Phone{1536, 2048, "ara"},
                                         Phone{720, 1480, "ru"}, Phone{720, 1480, "ara"}),
                         [](auto& info) { return info.param.language + std::to_string(info.param.width); });
