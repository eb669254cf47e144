// What the game's tests need beyond main.cpp, which the engine's share.
#include "engine/base/at_start.h"
#include "engine/base/log.h"
#include "game/common/foundation/message_log.h"
#include "game/common/text/language.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/openers.h"
#include "server/common/store.h"
#include "tests/expect.h"

namespace {

auto hooks() { return std::tie(g_Progress, Windows::isGuiding, g_isFighting); }

// Each test speaks English, whichever tests ran before. Tests may replace what features have hooked in, so the
// originals are put back afterwards.
struct SameGame : testing::EmptyTestEventListener {
    void OnTestProgramStart(const testing::UnitTest&) override {
        if (v_PutoutLog) g_onMessage = [](std::string_view content) { std::cout << content.substr(0, 500) << "\n"; };
        Store::waitsForDisk = false;
        g_eLanguage = ELanguageType::en;
        real = hooks();
    }
    void OnTestStart(const testing::TestInfo&) override {
        if (g_eLanguage != ELanguageType::en) useLanguage("en");
    }
    void OnTestEnd(const testing::TestInfo&) override { hooks() = real; }

    std::tuple<Progress, std::function<bool()>, bool (*)()> real;
};

const AtStart watched([] { testing::UnitTest::GetInstance()->listeners().Append(new SameGame); });

}
