// Other players and the passing of time, as seen by clients.
#include "engine/base/random.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/function_tables.h"
#include "game/common/window/function_lock.h"
#include "protocol/activity.h"
#include "protocol/bloody.h"
#include "protocol/challenge.h"
#include "protocol/channel.h"
#include "protocol/exchange.h"
#include "protocol/formation.h"
#include "protocol/grade_race.h"
#include "protocol/legion.h"
#include "protocol/like.h"
#include "protocol/looks.h"
#include "protocol/mail.h"
#include "protocol/mine.h"
#include "protocol/operate.h"
#include "protocol/season.h"
#include "server/common/calendar.h"
#include "server/common/mail.h"
#include "server/common/population.h"
#include "tests/entry/tutorial/pupil.h"
#include "tests/game.h"
#include "tests/server/ask.h"

static std::int64_t fightValue(const Player& player) { return player.read(g_GameData::RoleBaseInfo).FV; }

TEST(Population, IsTheSameWheneverAndInWhateverOrderItIsAsked) {
    Player one, other;
    // The first world is asked for place 3 before place 800. The second gets another random seed
    // and is asked for 800 straight away, yet both must write the same text.
    one.world().find(inventedId(3));
    std::string first = one.world().find(inventedId(800))->data.write();
    seedRandom(99);
    Player& again = *other.world().find(inventedId(800));
    EXPECT_EQ(again.data.write(), first);
    EXPECT_EQ(playerNamed(other.world(), again.read(g_GameData::RoleBaseInfo).RoleName), &again);
    // InventedPlayers is the last place that exists; one further gives null.
    EXPECT_FALSE(other.world().find(inventedId(InventedPlayers + 1)));
}

TEST(Population, ReachesFromBeginnersToTheTop) {
    TestPlayer beginner;
    World& world = beginner.world();
    // Places run from the strongest to the weakest, so each value must be below the one before.
    // The maximum lets the first place pass, and after the loop this holds the value of the last
    // place.
    std::int64_t stronger = std::numeric_limits<std::int64_t>::max();
    for (int place : {1, 300, 900, 1800, 2800, 3600, InventedPlayers}) {
        std::int64_t value = fightValue(*world.find(inventedId(place)));
        EXPECT_LT(value, stronger) << place;
        stronger = value;
    }
    EXPECT_LT(stronger, 4 * fightValue(beginner));
    constexpr int Near = 50;
    constexpr double Beatable = 1.6;
    // Compares places 50 apart, from 50 with 100 up to 2950 with 3000. The better one may have
    // less than 1.6 times the fight value of the other, so that the climb has no wall in it.
    for (int place = Near; place < 3000; place += Near)
        EXPECT_LT(double(fightValue(*world.find(inventedId(place)))),
                  Beatable * double(fightValue(*world.find(inventedId(place + Near)))))
            << place;
    for (Player* near : playersNear(world, 30, 5)) EXPECT_NEAR(near->level(), 30, 3);

    // Set directly, without earning it, to put the real player at the head of a list that
    // otherwise holds invented ones.
    beginner.role().Level = 150;
    auto best = bestPlayers(world, 10, &Player::level);
    ASSERT_EQ(best.size(), 10u);
    EXPECT_EQ(best[0].player, &beginner) << "real players are among them";

    // Membership is told twice, in the guild's list and in the player's own data, and the two must
    // agree; the last member stands for the rest.
    for (auto& guild : inventedGuilds())
        EXPECT_EQ(world.find(guild.members.back())->read(g_GameData::LegionInfo).LegionId, guild.id);
}

TEST(Calendar, NeverRunsOut) {
    constexpr std::int64_t NewYear2100 = 4'102'444'800;  // a Friday
    // The number is the year times 100 plus the month, so one second before 2100 is still 209912.
    EXPECT_EQ(monthAt(NewYear2100 - 1).number, 209912);
    // Forty days on is 10 February. The year 2100 is no leap year, so that month ends after 31 +
    // 28 = 59 days.
    EXPECT_EQ(monthAt(NewYear2100 + 40 * Day).end, NewYear2100 + 59 * Day);
    // Weeks begin on Monday, four days before that Friday.
    EXPECT_EQ(weekAt(NewYear2100).start, NewYear2100 - 4 * Day);
    // Open from 18 to 22 o'clock. At 3 the answer is the evening to come, at 18 and 21 the running
    // one, and at 22 it is already tomorrow's, at 18 + 24 = 42 hours.
    constexpr Cycle Evenings{.every = Day, .begins = 18 * Hour, .lasts = 4 * Hour};
    for (auto [hour, start] : {std::pair(3, 18), {18, 18}, {21, 18}, {22, 42}})
        EXPECT_EQ(Evenings.at(NewYear2100 + hour * Hour).start, NewYear2100 + start * Hour) << hour;
}

TEST(Calendar, BringsNewRoundsAndKeepsTheRunningOnes) {
    TestClock clock;
    TestPlayer player(Rich);
    // Stays bound to the player's data, so the checks below see what passTime has changed there.
    auto& events = player.read(g_GameData::OperateInfo);
    auto runs = [](const auto& dates) { return Period{dates.StartTm, dates.EndTm}.isOpen(); };
    // Marks the running round: entering the game must leave the 30 alone, whereas the rounds that
    // follow begin with no score.
    player[g_GameData::OperateInfo].LimitTimeHeroList.at(0).BaseData.LeftScore = 30;
    enterGame(player);
    EXPECT_EQ(events.LimitTimeHeroList.at(0).BaseData.LeftScore, 30);
    EXPECT_EQ(player.read(g_GameData::MirageBaseInfo).Layer, 2);
    // The steps add up, so the second look is 408 days after the start, when a long row of rounds
    // has been missed.
    for (std::int64_t away : {8 * Day, 400 * Day}) {
        clock.advance(double(away));
        passTime(player);
        EXPECT_TRUE(runs(player.read(g_GameData::SeasonInfo)));
        EXPECT_TRUE(runs(player.read(g_GameData::BloodyBaseInfo)));
        EXPECT_TRUE(runs(player.read(g_GameData::EndlessMineBaseInfo)));
        EXPECT_TRUE(runs(player.read(g_GameData::GradeRaceInfo).OpenInfo));
        EXPECT_TRUE(runs(events.PrayLanternList.at(0).BaseInfo));
        EXPECT_GT(player.read(g_GameData::MirageBaseInfo).RestTm, serverTime());
        EXPECT_EQ(player.read(g_GameData::MirageBaseInfo).Layer, 1);
        ASSERT_FALSE(events.LimitTimeHeroList.empty());
        for (auto& guest : events.LimitTimeHeroList) EXPECT_TRUE(runs(guest.BaseInfo) && !guest.BaseData.LeftScore);
    }
}

// Skips the frames in between, but not the heartbeats that keep the connection.
static void pass(Game& game, std::int64_t seconds) {
    game.clock.advance(double(seconds));
    game.run(2);
}

TEST(Time, ADayBeginsWhileAPlayerIsOnline) {
    Game game({.start = Start::InGame});
    // The like and the exchange leave traces of today, a used like and an entry in the exchange
    // list, which the new day has to clear.
    send(GS_Like_Click_Req{inventedId(1)});
    send(GS_Exchange_Money_Req{.MoneyType = EMoneyType::Gold, .showsAwards = true});
    game.run(0.5);
    // A copy, because the live data is overwritten when the day changes.
    const RoleCommonInfo before = *g_GameData::RoleCommonInfo;
    ASSERT_EQ(g_GameData::ExchangeList->size(), 1u);
    pass(game, today().end - serverTime());
    EXPECT_EQ(g_GameData::RoleCommonInfo->NextRefresh, before.NextRefresh + Day);
    EXPECT_EQ(g_GameData::RoleCommonInfo->DailyLike, before.DailyLike + 1);
    EXPECT_TRUE(g_GameData::ExchangeList->empty());
}

TEST(Time, StaminaComesBackUpToItsCap) {
    Game game;
    enterUntaught(game);
    auto stamina = [] { return getResourceMoneyByType(EMoneyType::Tili); };
    const auto before = stamina();
    // The numbers fit one point in five minutes: 8 minutes give one and leave 3 over, and 2 more
    // complete the second.
    pass(game, 8 * Minute);
    EXPECT_EQ(stamina(), before + 1);
    pass(game, 2 * Minute);
    EXPECT_EQ(stamina(), before + 2) << "what was waited counts";
    pass(game, 5 * Hour);
    EXPECT_EQ(stamina(), 120);
    // Paying 10 takes the full 120 to 110. Four minutes are too short for a point, so one could
    // only come from time counted while the stamina was full.
    game.player().pay(EMoneyType::Tili, 10);
    game.run(1);
    pass(game, 4 * Minute);
    EXPECT_EQ(stamina(), 110) << "nothing was saved up while it was full";
}

TEST(Pushes, ReachAnotherPlayersSession) {
    Game game({.start = Start::InGame});
    const auto mails = g_GameData::MailList->size();
    const auto gold = getResourceMoneyByType(EMoneyType::Gold);
    World& world = game.player().world();
    Player& sender = world.ofAccount("another");
    // The change comes from another account's side, and the running client sends no request for
    // it. The mail and the gold can reach its data only as pushes.
    world.transact([&] {
        makeRole(sender, "Sender");
        Player& receiver = *sender.world().find(g_Self::getPlayerId());
        sendMail(receiver, {.templateId = EMailTemplate::ArenaRank, .params = {"3"}});
        receiver.give(EResourceType::Money, EMoneyType::Gold, 5);
    });
    game.run(1.5);
    EXPECT_EQ(g_GameData::MailList->size(), mails + 1);
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::Gold), gold + 5);
}

TEST(Gate, RefusesUnknownAndClosedServers) {
    Game game;
    auto guest = game.server().accounts.makeGuest();
    auto pass = game.server().accounts.enter(EChannelType::visitor, guest.id + ";" + guest.token).value();
    // Declared before the socket, whose callback appends to it, so it also outlives the socket.
    std::vector<std::int64_t> codes;
    WebSocket line(
        replaceAll(game.server().address(), "http:", "ws:") + "/gate",
        {.message = [&](std::string text, bool) { codes.push_back(fromJson<Envelope>(text).Msg["RetCode"].whole()); }});
    // Numbers the requests and afterwards tells how many answers to wait for.
    int seq = 0;
    for (int server : {0, -1, 24, 4, 5})
        line.send(envelope(msgId<GL_Game_Login_Req>(), ++seq, 0,
                           toJson(GL_Game_Login_Req{.ServerId = server, .Guid = pass.guid, .Ticket = pass.ticket})));
    // Stops as soon as the five answers are there, and gives up after 500 polls so that a silent
    // gate fails the test instead of hanging it.
    for (int tries = 0; tries < 500 && std::ssize(codes) < seq; ++tries) netPoll(0.01);
    using Error = EErrorCode;
    // Answers come in the order of the requests: 0, -1 and 24 are unknown, 4 is closed, and 5 lets
    // the guest in.
    EXPECT_THAT(codes,
                testing::ElementsAre(Error::ParamError, Error::ParamError, Error::ParamError, Error::Maintenance, 0));
}

// Other players' clients show it everywhere.
TEST(RoleName, IsOneThatThePlayerCouldHaveTyped) {
    TestPlayer player;
    Player newcomer;
    for (std::string name :
         {std::string(300'000, 'W'), std::string("two\nlines"), std::string("[color=0xFF0000]x"), std::string("abc")}) {
        // The message shows only the first 20 characters, since one of the names has 300000.
        EXPECT_EQ(refusal(player, GS_Reset_RoleName_Req{name}), EErrorCode::NameIllegal) << name.substr(0, 20);
        EXPECT_EQ(refusal(newcomer, RS_Role_Create_Req{.RoleName = name}), EErrorCode::NameIllegal);
    }
    EXPECT_EQ(refusal(player, GS_Reset_RoleName_Req{"Aurelia 7"}), 0);
    // A role may be created without a name. That it works here also shows that the refused
    // attempts left no role behind.
    EXPECT_EQ(refusal(newcomer, RS_Role_Create_Req{}), 0);
}

TEST(RichAccount, HasEveryFunctionOpen) {
    Game game({.start = Start::InGame});
    for (auto& function : qnFunctionUnlockTable) EXPECT_FALSE(isLockNoTip(function.id)) << function.id;
}
