// Battles that are viewed later: their statistics and reports, saved and shared ones, and what the server keeps.
#include "engine/base/aside.h"
#include "game/battle/results/battle_figures.h"
#include "game/battle/results/combat_filter.h"
#include "game/battle/results/report_phases.h"
#include "game/battle/results/results.h"
#include "game/battle/results/sample_battle.h"
#include "game/battle/system/reporter.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/window/link.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/friends/friend_handler.h"
#include "protocol/bloody.h"
#include "protocol/chat_share.h"
#include "server/common/battles.h"
#include "server/common/population.h"
#include "server/social/replays.h"
#include "tests/patient_game.h"
#include "tests/sent.h"
#include "tests/server/ask.h"

// One number serves as both hero id and template id, so a test can look the hero up in the tables.
static ResultHero fighter(int templateId, std::int64_t damage) {
    return {{.HeroId = templateId, .TemplateId = templateId}, {.Damage = damage}};
}
// The type is part of the UUID, so records of different types count as different battles, while
// two of the same type share one id. Our hero did 50 damage and the rival's 10.
static ResultInfo record(int type, int result = EBattleResult::Win1) {
    return {format("1:%d:0", type),
            type,
            result,
            {{{.RoleName = "Me"}, {fighter(1001, 50)}}},
            {{{.RoleName = "Rival"}, {fighter(1092, 10)}}}};
}

// Below a thousand the fraction is cut off, above it the value is rounded to one decimal. The unit
// is chosen before rounding, which is why 999,999 becomes 1000.0k and not 1.0m.
TEST(StoredBattle, PowersAreShortened) {
    for (auto [value, text] :
         {std::pair(999.9, "999"), {1000, "1.0k"}, {1299, "1.3k"}, {999'999, "1000.0k"}, {2'500'000, "2.5m"}})
        EXPECT_EQ(formatPower(value), text);
    g_eLanguage = ELanguageType::de;
    EXPECT_EQ(formatPower(1299), "1,3k");
}

TEST(StoredBattle, AuxiliariesHaveNoRowButSetTheScale) {
    Game tables({.start = Start::Empty});
    auto battle = record(EFuncType::Force);
    // This second enemy team consists of one auxiliary, whose 900 damage exceeds the 50 and 10 of
    // the others.
    battle.Enemy.push_back({{.RoleName = "Last", .Level = 7}, {fighter(90015, 900)}});
    auto figures = storedBattleFigures(battle);
    EXPECT_TRUE(figures.sides->back().heroes.empty());
    EXPECT_EQ(figures.sides->back().role.RoleName, "BOSS");
    EXPECT_EQ(figures.sides->back().role.Level, 7);
    // The first maximum comes from the hero without a row. The other two figures were set for
    // nobody, yet their maxima are 1 rather than 0.
    EXPECT_EQ(figures.maxima, (std::array<std::int64_t, 3>{900, 1, 1}));
    battle.Self.clear();
    // With one side missing there is nothing to compare, so the sides are absent altogether.
    EXPECT_FALSE(storedBattleFigures(battle).sides);
}

// All three records name the enemy "Rival"; the battle's type decides whether that name is shown
// or replaced by "BOSS".
TEST(StoredBattle, OnlyPlayersKeepTheirNames) {
    Game tables({.start = Start::Empty});
    for (auto [type, name] :
         {std::pair(EFuncType::Arena, "Rival"), {EFuncType::Bloody, "Rival"}, {EFuncType::Force, "BOSS"}})
        EXPECT_EQ(storedBattleFigures(record(type)).sides->back().role.RoleName, name) << type;
}

TEST(StoredBattle, TheFilterKnowsRangesAndOutcomes) {
    namespace F = EFuncType;
    struct Case {
        CombatFilter filter;
        int type, result;
        bool fits;
    };
    // An empty list restricts nothing. A mode can stand for a range, as Trial does for
    // TrialGoldFarming, and one fitting mode out of several is enough. The second list holds the
    // wanted outcomes: {false} turns away the won battle with result 3.
    for (auto& [filter, type, result, fits] : {Case{{}, F::Pata, 0, true},
                                               {{{F::Trial}}, F::TrialGoldFarming, 1, true},
                                               {{{F::Trial}}, F::Arena, 1, false},
                                               {{{F::World, F::Pata}}, F::WorldRes, 1, true},
                                               {{{F::Pata}, {false}}, F::Pata, 3, false},
                                               {{{}, {true, false}}, F::Pata, 0, true}})
        EXPECT_EQ(filter.isFIt(record(type, result)), fits) << type;
}

TEST(StoredBattle, ALogFallsIntoWavesRoundsAndTurns) {
    // Entries 103,2 and 103,3 open the second and third waves. In the first wave, the line before
    // 103,1 forms the ready phase, and each 102 opens a round, which makes three phases.
    auto log = readReplay(
        R"({"reports": [[101,0],[12,1,1],[103,1],[102,1],[13,"a"],[5,"b",3],[14,"a"],[26,"b"],[14,"a"],[6,"a",1],
                                          [13,"b"],[24,"b",1],[102,2],[103,2],[102,1],[103,3]]})");
    auto waves = splitReport(log->reports);
    ASSERT_EQ(waves.size(), 3);
    ASSERT_EQ(waves[0].phases.size(), 3);
    EXPECT_EQ(waves[0].phases[0].lines.size(), 1);
    EXPECT_EQ(turnsOf(waves[0].phases[1].lines), (std::vector{0, 0, 0, 0, 0, -1, 6, -1}));
    EXPECT_FALSE(waves[1].hasReady());
    EXPECT_TRUE(waves[2].phases.empty());
}

TEST(StoredBattle, ItIsReadSavedFoundAfterARestartAndShared) {
    {
        // The block destroys this game before the next one starts, so what the second finds can
        // only come from what was stored on the device.
        MainScreenGame game;
        fightSampleBattle();
        showBalanceDataWnd();
        game.run(0.5);
        for (auto tab : {"attributesTab", "skillsTab"}) {
            game.press(tab);
            game.shot(tab);
        }
        game.press("report");
        game.press("round1");
        game.press("turn3");
        game.shot("report_jumped");
        auto& lines = dynamic_cast<ListView&>(game.part("lines"));
        auto [top, bottom] = lines.inSight();
        EXPECT_GT(lines.scrolled().y, 0);
        // After the jump, the divider may be the first line in sight or the one just below it.
        EXPECT_TRUE(Panel(*lines.cell(top)).part("divider").visible ||
                    Panel(*lines.cell(top + 1)).part("divider").visible);
        game.press("close");
        game.press("collect");
        EXPECT_EQ(game.text("collect"), "Cancel");
        // A second, lost battle goes straight into the collection, so that the filter below has
        // two modes and two outcomes to tell apart.
        g_CombatReporter->collectLocal(record(EFuncType::Force, EBattleResult::Fail), {});
    }
    MainScreenGame game({.start = Start::InGame, .sameDevice = true});
    showCombatCollectWnd();
    game.run(0.5);
    // The battle collected last is the one on show when the window opens.
    EXPECT_EQ(game.textIn("right", "name"), "BOSS");
    game.press("filter");
    game.press(format("mode%d", EFuncType::Arena));
    game.press("losses");
    game.press("confirm");
    EXPECT_TRUE(game.shown("empty"));
    // The count is of the stored battles, not of the fitting ones: it stays at 2 although the list
    // is empty.
    EXPECT_EQ(game.text("count"), "(2/20)");
    game.press("filter");
    // A second press takes the outcome back, which leaves the mode alone as a filter and brings
    // the arena battle into the list.
    game.press("losses");
    game.press("confirm");
    game.press("battle1");
    game.press("report");
    EXPECT_EQ(game.top(), "tzCombatReportWnd");
    game.press("close");

    Sent<CS_Chat_BattleCollect_Req> sent;
    game.press("share");
    game.press("world");
    game.press("confirm");
    EXPECT_EQ(game.top(), "tzComBalanceDataWnd");
    // Looks on the server's side, to show that the share arrived there together with a log that
    // can be read.
    auto share = findShare(game.player().world(), sent.at(0).UUID);
    ASSERT_TRUE(share);
    EXPECT_TRUE(readReplay(share->BattleReplay));

    game.press("return");
    game.press("battle1", "delete");
    game.press("confirm");
    EXPECT_EQ(game.text("count"), "(1/20)");
    EXPECT_FALSE(game.shown("empty"));  // the filter is gone
}

TEST(StoredBattle, AShareWaitsForItsChannelAndAFriendsIsEchoed) {
    MainScreenGame game;
    Sent<CS_Chat_BattleCollect_Req> sent;
    showCombatShareWnd(record(EFuncType::Arena), {});
    game.run(0.5);
    // The last line in the world channel was written just now, so the choice of that channel is
    // answered with a notice to wait.
    g_Self::kChatHandler->ChatState = {.WorldCD = std::int64_t(g_Self::kTimeHandler->getServerTime())};
    game.press("world");
    EXPECT_TRUE(game.notice().starts_with("Wait"));

    // One friend is offline and one online; the button pressed below belongs to the one online, as
    // the id in the request proves.
    g_GameData::FriendsList.edit() = {{{inventedId(1), "Away"}, {ERoleState::Offline, 99}},
                                      {{inventedId(2), "Here"}, {ERoleState::Online, 1}}};
    Event_FriendsReferesh.send();
    game.run(0.2);
    game.shot("share_friends");
    game.press("friend1");
    game.press("confirm");
    auto echoed = g_Self::kChatHandler->getPrivateChatData(inventedId(2));
    ASSERT_EQ(sent.size(), 1);
    // The id has to travel as a number, not as text.
    EXPECT_TRUE(sent[0].TargetId.isNumber());
    EXPECT_EQ(sent[0].TargetId.whole(), inventedId(2));
    EXPECT_EQ(echoed.at(0).Action->Data["Enemy"]["RoleName"].text(), "Rival");
    EXPECT_EQ(game.top(), "tzMainWnd");
}

TEST(StoredBattle, ItsLogComesFromTheServerWhileThatKeepsIt) {
    MainScreenGame game;
    // For this type there is no report button at all. An arena battle has one even without a log,
    // because the log can be asked for when it is pressed.
    showComBalanceDataWnd(record(EFuncType::LegionBoss));
    EXPECT_FALSE(game.shown("report"));
    auto battle = record(EFuncType::Arena);
    showComBalanceDataWnd(battle);
    game.run(0.5);
    // This battle was opened without its log, and then it can't be collected.
    EXPECT_FALSE(game.shown("collect"));
    game.press("report");
    EXPECT_EQ(game.notice(), getStringTable(11844));

    auto& world = game.player().world();
    world.transact([&] { keepReplay(world, battle.UUID, R"({"reports": [[101,0],[26,1092]]})"); });
    game.press("report");
    EXPECT_TRUE(game.text("words").find(qnHeroTable[1092].name()) != std::string::npos);
}

// A weak symbol that nobody defines has the address null, so the test can ask at run time whether
// the sanitizer is linked in.
extern "C" [[gnu::weak]] void __asan_init();  // exists only with the address sanitizer, which slows everything down

// Another player's client may write anything into a shared battle, up to what the server lets through.
TEST(StoredBattle, AnAbsurdShareHoldsUpNoFrame) {
    constexpr int Most = std::numeric_limits<int>::max();
    const double Bearable = __asan_init ? 600 : 300;  // milliseconds, without optimisation and on a busy machine
    MainScreenGame game;
    expectWarning("HeroAvatar: -7");
    // Measures the input together with the frame it falls in, then fourteen more, since work may
    // be put off to later frames. The slowest single frame counts, not the sum, and it is the
    // thread's own time, so waiting for other processes isn't held against it.
    auto expectSwift = [&](const char* what, const std::function<void()>& input) {
        double worst = 0;
        for (int frame = 0; frame < 15; ++frame) {
            const double begun = threadTime();
            if (frame == 0) input();
            game.clock.advance(1 / 30.);
            game.client.frame();
            worst = std::max(worst, threadTime() - begun);
        }
        EXPECT_LT(worst, Bearable) << what;
    };

    // Each value here is extreme in its own way: a name of 300,000 letters, the highest possible
    // level and a negative picture id, for which the warning above is expected.
    const RoleBaseInfo rival{.RoleId = 5, .RoleName = std::string(300'000, 'W'), .Level = Most, .HeadId = -7};
    ResultHero hero{{.HeroId = "invented", .TemplateId = 1001, .AvatarId = -4, .Level = Most, .Star = Most}};
    hero.HeroDetail.QualityLevel = Most;
    ResultTeam team{rival, std::vector(1000, hero)};
    // On top of the thousand heroes in each team, the first one has 20,000 skills in his
    // statistics.
    team.HeroList[0].HurtData.SkillList.resize(20'000, {1, Most});
    const ResultInfo battle{"9:9:9", EFuncType::Arena, EBattleResult::Win3, {team}, {team}};
    // One turn opens and is followed by 20,000 lines that could each be its end, which would
    // punish a search that starts anew for every line.
    std::string log = R"({"reports": [[102,1],[13,"invented"])";
    for (int line = 0; line < 20'000; ++line) log += R"(,[14,"invented"])";
    log += "]}";
    // Written before the measuring begins, so that only the reading is timed.
    const std::string record = toJson(battle);

    execLink("chat");
    game.run(1);
    const ChatInfo line{.Content = {"12"},
                        .Action = ChatAction{EChatId::BattleCollect, GivenId(battle.UUID),
                                             fromJson<Json>(toJson(ChatBattle::of(battle)))},
                        .RoleBaseInfo = {.RoleId = 5, .RoleName = "Rival"},
                        .ChatType = EChatType::EWorld};
    expectSwift("its line in the chat", [&] { g_Self::kChatHandler->onNewChatNtf({line}); });
    // The steps depend on their order: the log and the record read here are what the statistics
    // show, and the later taps need that window to be open.
    std::optional<BattleReplay> replay;
    ResultInfo told;
    expectSwift("reading its log", [&] { replay = readReplay(log); });
    expectSwift("reading it", [&] { told = fromJson<ResultInfo>(record); });
    expectSwift("its statistics", [&] { showComBalanceDataWnd(told, replay); });
    expectSwift("its skills", [&] { dynamic_cast<Button&>(game.part("skillsTab")).tap(); });
    expectSwift("its report", [&] { dynamic_cast<Button&>(game.part("report")).tap(); });
    expectSwift("a round", [&] { dynamic_cast<Button&>(game.part("round1")).tap(); });
}

TEST(ReplayServer, KeepsOnlyTheLatestAndOnlyFromThoseWhoFought) {
    TestPlayer player;
    // The loop stores one log more than are kept, so number 0 is pushed out and number 1 is the
    // oldest left.
    for (std::size_t number = 0; number <= KeptReplays; ++number)
        keepReplay(player.world(), std::to_string(number), "log");
    auto fetch = [&](const char* uuid) {
        return ask<GS_Battle_GetReplay_Ack>(player, GS_Battle_GetReplay_Req{uuid}).Replay;
    };
    EXPECT_EQ(fetch("0"), "");
    EXPECT_EQ(fetch("1"), "log");
    // A log is kept under this id, but the player took no part in that battle and so can't replace
    // it.
    EXPECT_EQ(refusal(player, GS_Battle_SetReplay_Req{"1", "forged"}), EErrorCode::ParamError);
    EXPECT_EQ(refusal(player, CS_Chat_BattleCollect_Req{EChatType::ELegion, "5", "1"}), EErrorCode::ParamError);
    // The id alone has a million digits, and the request is refused although the channel is open
    // to everyone.
    const std::string endless(1'000'000, '1');
    EXPECT_EQ(
        refusal(player, CS_Chat_BattleCollect_Req{EChatType::EWorld, "", endless, toJson(ResultInfo{.UUID = endless})}),
        EErrorCode::ParamError);
}

TEST(ReplayServer, TellsASharedBattleAsItKnowsIt) {
    TestPlayer player(Rich);
    // Shares a battle with boastful claims about result and names, then returns what the server
    // has stored of it rather than what was sent.
    auto share = [&](std::string uuid) {
        ResultInfo claimed{
            .UUID = uuid,
            .Result = EBattleResult::Win3,
            .Self = {{{.RoleId = player.id(), .RoleName = "The Greatest"}}},
            .Enemy = {{{.RoleId = inventedId(1), .RoleName = std::string(100'000, 'x')}}, {{.RoleName = "Everybody"}}}};
        ask<CS_Chat_BattleCollect_Ack>(
            player,
            CS_Chat_BattleCollect_Req{.ChatType = EChatType::EWorld, .UUID = uuid, .ResultInfo = toJson(claimed)});
        return fromJson<ResultInfo>(findShare(player.world(), uuid)->ResultInfo);
    };
    // The server knows this battle as lost, and that outweighs the claimed victory.
    keepResult(player.world(), {.UUID = "1:7:0", .BattleType = EFuncType::Arena}, {.Result = EBattleResult::Fail});
    EXPECT_EQ(share("1:7:0").Result, EBattleResult::Fail);

    // No result is kept for this id, so the claim is all there is. Its names are still replaced by
    // those belonging to the role ids, and a side without an id loses its name.
    auto forgotten = share("1:8:0");
    EXPECT_EQ(forgotten.Self[0].RoleBaseInfo.RoleName, player.role().RoleName);
    EXPECT_EQ(forgotten.Enemy[0].RoleBaseInfo.RoleName,
              player.world().find(inventedId(1))->read(g_GameData::RoleBaseInfo).RoleName);
    EXPECT_EQ(forgotten.Enemy[1].RoleBaseInfo.RoleName, "");
}
