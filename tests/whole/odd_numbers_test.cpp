// A server of another version may send numbers that this client doesn't know: levels, heroes, kinds of things. Nothing
// may crash or freeze.
#include "engine/base/aside.h"
#include "game/common/foundation/any_of.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/state_machine.h"
#include "server/common/serve.h"
#include "tests/game.h"
#include "tests/server/any_request.h"
#include "tests/spoil.h"

// Works on the text, so it needs no knowledge of the fields. In {"Level":12} the 12 may become
// 99999, while digits within a name such as "hero1" stay.
static std::string withOddNumbers(const std::string& json, int percent) {
    static const std::vector<std::string> Odd{"0", "-1", "1", "3", "7", "99999", "2147483647"};
    std::string made;
    for (std::size_t i = 0; i < json.size();) {
        // A number begins right behind a colon, bracket or comma. If 12 isn't chosen, its 1 is
        // copied, and the 2 no longer counts as a beginning, so each number has one chance.
        const bool isNumber = i && std::strchr(":[,", json[i - 1]) && std::strchr("-0123456789", json[i]);
        if (isNumber && random(1, 100) <= percent) {
            made += anyOf(Odd);
            // Skips the rest of the old number. If the text ends with it, npos is cut down to the
            // size, which ends the loop.
            i = std::min(json.find_first_not_of("-.0123456789", i), json.size());
        } else made += json[i++];
    }
    return made;
}

// Includes a moment of play and the closing, as a window may also freeze while it updates or goes
// away.
static void expectSwift(Game& game, const std::function<void()>& happens) {
    constexpr double Bearable = 5000;  // milliseconds, without optimisation
    const double begun = threadTime();
    happens();
    game.run(0.1);
    game.closeWindows();
    EXPECT_LT(threadTime() - begun, Bearable);
}

TEST(OddNumbers, OfThePlayerStopNoWindow) {
    expectWarning("");
    for (int round = fuzzRounds(1); round > 0; --round) {
        Game game({.start = Start::InGame});
        seedRandom(round + 1);  // now, as a game begins with the same numbers each time
        // Replaces about half of the numbers in the client's data, and all windows are then opened
        // on this same data.
        g_GameData::own.read(fromJson<Json>(withOddNumbers(g_GameData::own.write(), 50)));
        expectSwift(game, g_Self::onAfterEnterGame);
        for (auto& [name, open] : windowSamples()) {
            SCOPED_TRACE(name);
            expectSwift(game, open);
        }
    }
}

static Message answerOf(Player& player, const ServerRule& rule) {
    constexpr int Tries = 20;
    auto leaf = [](auto&) { return anyOf(LikelyValues); };
    Message answer;
    // Random requests are often refused, so it asks up to 20 times for something other than an
    // error. If each try is refused, the last error is the answer.
    for (int i = 0; i < Tries && (!i || answer.name == msgName<ErrorCode_Ack>()); ++i)
        answer = serveRequest(player, MSG_ID(rule.request().name), fromJson<Json>(anyRequest(rule.request, leaf)));
    // Drops what the tries have pushed, so that it doesn't reach the client beside the spoilt
    // answer.
    player.takePushes();
    return answer;
}

TEST(OddNumbers, InAnswersStopNobody) {
    expectWarning("");
    std::optional<Game> game;
    for (auto& [id, rule] : allRules()) {
        if (!rule.request().name.starts_with("GS_") || rule.request().name.starts_with("GS_Test_")) continue;
        // The game is kept from one answer to the next, so odd data adds up until something leads
        // out of the main state.
        if (!game || g_GameStateMachine->getCurrStateId() != GameState_Main) {  // an odd battle counts as cheating
            game.reset();
            game.emplace(GameOptions{.start = Start::InGame});
        }
        const Message answer = answerOf(game->player(), rule);
        const std::string odd = withOddNumbers(answer.text, 30);
        SCOPED_TRACE(answer.name + " " + odd.substr(0, 1000));
        expectSwift(*game, [&] { handleAnswer(MSG_ID(answer.name), fromJson<Json>(odd)); });
    }
}
