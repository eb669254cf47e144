// Login, purchase and battle over a connection that can break anywhere, even silently: everything is served once, and
// the player is never stuck for longer than one time-out. ROUNDS=100 SEED=7 ./test BadLine
#include "tests/entry/login/bad_line.h"
#include "game/battle/rules/battle.h"

#include "engine/base/random.h"
#include "engine/scene/stage.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/state_machine.h"
#include "game/entry/connection/net_tip.h"
#include "protocol/exchange.h"
#include "protocol/login.h"
#include "tests/modes/campaign_game.h"
#include "tests/sent.h"

namespace {
struct Traveller : CampaignGame {
    Traveller() : CampaignGame({.start = Start::InGame}) {
        // The relay is a member, so it has already taken the server's real port when this body
        // puts its own port in that place. Swapping the two would make the relay connect to
        // itself.
        server().directory.gate.Port = line.port;
        server().faults.heldUntil = INFINITY;  // so that frames don't wait for answers
    }

    BadLine line{server().directory.gate.Port};
    double stuck = 0, longest = 0;  // seconds during which touches are blocked
    int cuts = 0, silences = 0;

    // Taps again whenever that is possible and nothing has happened.
    bool insist(const std::function<void()>& tap, const std::function<bool()>& done) {
        // Far enough back that the first tap needn't wait for the three seconds between taps.
        double tappedAt = -10;
        for (double end = os_timenow() + 90; !done(); run(0)) {
            // Each pass counts as a thirtieth of a second. One pass with touches enabled starts
            // the count again, so longest holds the longest unbroken block, not the sum.
            stuck = stage().touchEnabled ? 0 : stuck + 1 / 30.;
            longest = std::max(longest, stuck);
            if (os_timenow() > end) return false;
            // While touches are blocked the player couldn't tap either, so nothing is sent then;
            // done is still asked on each pass.
            if (!stage().touchEnabled || os_timenow() - tappedAt < 3) continue;
            tappedAt = os_timenow();
            tap();
        }
        return true;
    }
    bool isAtLogin() { return g_GameStateMachine->getCurrStateId() == GameState_Login && top() == "qnLoginWnd"; }
    bool isInside() { return Windows::find("tzMainWnd") && g_GameData::present(); }
    std::int64_t tickets() { return getResourceMoneyByType(EMoneyType::BarSoldier); }
    void breakLine(int within) {
        // One draw decides both the counter and the manner of the break, so the printed totals
        // match what was asked of the line.
        bool silently = random(0, 3) == 0;
        ++(silently ? silences : cuts);
        line.breakAfter(random(0, within), silently);
    }

    bool logsInAnew() {
        if (!insist([] { send(GL_Game_LoginOut_Req{}); }, [this] { return isAtLogin(); })) return false;
        run(1);
        // Armed only once the login window is there, so that this break is meant for the way in,
        // not for the logout.
        breakLine(3000);
        return insist(
            [this] {
                // The taps go on until the player is inside, and some may fall due when the login
                // window isn't on top; those do nothing.
                if (isAtLogin()) tap("enter");
            },
            [this] { return isInside(); });
    }
    bool buys() {
        auto had = tickets();
        breakLine(600);
        // The same request may go out several times. Waiting for any change, rather than for one
        // more ticket, lets a double purchase end the wait and fail the checks below.
        bool came =
            insist([] { send(GS_Exchange_Discount_Req{EMoneyType::BarSoldier, 1}); }, [&] { return tickets() != had; });
        // Time for late or repeated answers to arrive: a purchase served twice would show as had +
        // 2, in the client's count or in the server's.
        run(20);
        EXPECT_EQ(tickets(), had + 1);
        EXPECT_EQ(player().count(EResourceType::Money, EMoneyType::BarSoldier), had + 1);
        return came;
    }
    // The connection breaks while the result is being sent.
    bool wins() {
        constexpr int Level = 2001;  // the first after the tutorial
        startAfter(1009);
        setTili(100);
        if (!insist([] { send(GS_Force_FightPreview_Req{Level}); }, [this] { return top() == "tzEmbattleWnd"; }))
            return false;
        run(1);
        if (!insist([this] { press("btnFight"); }, [] { return g_isFighting(); })) return false;
        auto beaten = [] {
            auto& enemy = g_CombatSystem->battle().right;
            // Dead enemies alone are not enough, as another section may follow.
            return enemy.isLastSection() && enemy.isAllDied();
        };
        if (!watchUntil(beaten)) return false;
        breakLine(3000);
        // Nothing is tapped again here: the result has to get through by itself, with only the
        // message box being closed. This wait is not counted in longest, which insist alone
        // updates.
        bool won = until(
            [this] {
                if (top() == "tzMessageBoxWnd") back();  // "Leave the battle?"
                return top() == "tzBalanceWinWnd";
            },
            90);
        run(20);
        EXPECT_EQ(player()[g_GameData::ForceInfo].LevelId, Level);
        // Client and server must agree on the gold, however often the result was sent.
        EXPECT_EQ(player().count(EResourceType::Money, EMoneyType::Gold), getResourceMoneyByType(EMoneyType::Gold));
        return won;
    }
};
}

TEST(BadLine, CostsThePlayerNothingButTime) {
    const char *rounds = std::getenv("ROUNDS"), *seed = std::getenv("SEED");
    // The same seed repeats the same breaks; it is set before anything is drawn.
    if (seed) seedRandom(std::strtoull(seed, nullptr, 10));
    // One game serves all rounds, so each starts from what the last one left, and the counters
    // cover them all.
    Traveller game;
    for (int round = 0; round < (rounds ? std::atoi(rounds) : 5); ++round) {
        SCOPED_TRACE(round);
        ASSERT_TRUE(game.logsInAnew()) << game.top();
        game.closeWindows();
        game.player().give(EResourceType::Money, EMoneyType::Diamond, 1000);
        game.run(1.2);
        ASSERT_TRUE(game.buys()) << game.top();
        ASSERT_TRUE(game.wins()) << game.top();
        game.closeWindows();
    }
    // The 0.2 s allow for six frames beyond the time-out.
    EXPECT_LE(game.longest, NET_TIMEOUT + 0.2);
    if (rounds)
        std::cout << game.cuts << " cuts, " << game.silences << " silences, longest wait " << game.longest << " s\n";
}

// As with many plans whose data is used up: bringing this player's data takes 20 seconds.
TEST(BadLine, MayBeSlow) {
    // Whole bytes: 266 a frame, so 20 seconds of 30 frames let through about 160,000.
    constexpr int BytesPerFrame = 8000 / 30;
    Traveller game;
    ASSERT_TRUE(game.insist([] { send(GL_Game_LoginOut_Req{}); }, [&] { return game.isAtLogin(); }));
    game.run(1);
    // Made before the tap, so that the first request is counted too.
    Sent<RS_Role_Ready_Req> asked;
    game.tap("enter");
    EXPECT_TRUE(game.until(
        [&] {
            // The first grant ends the unlimited passage, so the logout above still ran at full
            // speed. From here each frame must grant anew, or the line stands still.
            game.line.grant(BytesPerFrame);
            return game.isInside();
        },
        40));
    // A second request would mean that slowness was taken for loss, and would put the same data on
    // the slow line again.
    EXPECT_EQ(asked.size(), 1u) << "each answer brings all data";
}
