// Uses up everything that a day allows, and leaves a window open over midnight. It must then show the same as when it
// is opened again. All windows that register a sample are tested.
#include <regex>

#include "engine/scene/scroll.h"
#include "game/common/foundation/message.h"
#include "game/common/window/count_dialog.h"
#include "game/common/window/stroll.h"
#include "game/common/window/tip_talk.h"
#include "game/modes/world/world_windows.h"
#include "game/offers/events/event_kinds.h"
#include "protocol/activity.h"
#include "protocol/arena.h"
#include "protocol/exchange.h"
#include "protocol/expedition.h"
#include "protocol/grade_race.h"
#include "protocol/legion.h"
#include "protocol/novice_task.h"
#include "protocol/shop.h"
#include "protocol/sync.h"
#include "protocol/task_lists.h"
#include "protocol/tower.h"
#include "protocol/trial.h"
#include "protocol/world.h"
#include "server/common/calendar.h"
#include "tests/game.h"

// Sets everything with a limit to that limit, and everything that can be claimed to claimed.
static Json usedUp(const Json& data) {
    // Each pair names a counter and the field with its limit in the same map, so {"Count": 1,
    // "Limit": 5} comes out with Count 5. The pairs are tried in order: where Limit and LimitNum
    // are both set, LimitNum decides.
    constexpr std::pair<const char*, const char*> Limits[] = {
        {"CombatCount", "DailyCount"}, {"SelectNum", "SelectMax"}, {"Count", "Limit"}, {"Count", "LimitNum"}};
    if (data.isList()) {
        Json list = Json::list();
        for (const Json& item : data) list.push(usedUp(item));
        return list;
    }
    if (!data.isMap()) return data;
    Json used = Json::map();
    // Goes into the children first, so that counters at any depth in lists and maps are filled.
    // Fields that no rule below touches keep their values.
    for (auto& key : data.keys()) used.set(key, usedUp(data[key]));
    // A limit of 0 leaves its counter alone.
    for (auto [count, limit] : Limits)
        if (data[limit].whole()) used.set(count, data[limit]);
    if (data["State"].whole() == ECommonState::YES) used.set("State", ECommonState::END);
    return used;
}
// Passes each section through JSON and back into its own type, so that one set of rules, which
// knows only field names, serves sections of quite different types. A counter under a name that
// usedUp doesn't look for stays as it was.
template <class... T>
static void useUp(Player& player, const Section<T>&... sections) {
    ((player[sections] = fromJson<T>(toJson(usedUp(fromJson<Json>(toJson(player[sections])))))), ...);
}

// Changes the server's player directly instead of playing through the day. The client knows
// nothing of this until the request at the end brings it the new data.
static void useUpTheDay(Player& player) {
    useUp(player, g_GameData::ArenaInfo, g_GameData::PataInfo, g_GameData::BgzInfo, g_GameData::TrialInfo,
          g_GameData::GradeRaceInfo, g_GameData::ShopList, g_GameData::LegionInfo, g_GameData::DailyTaskInfo);
    // From here on come the sections that aren't handed to useUp, so their values are set one by
    // one.
    player[g_GameData::WorldInfo].IdleInfo.FastGain = 3;
    // Adds an entry for each number from 1 to 39, behind whatever the list already holds.
    for (int money = 1; money < 40; ++money) player[g_GameData::ExchangeList].push_back({money, 20});
    // The novice tasks run from the start of yesterday for a week, which is until six days after
    // the start of today. The coming midnight therefore falls within their time and doesn't end
    // them.
    auto yesterday = today().start - Day;
    player[g_GameData::NoviceTask7Info].BaseInfo = {yesterday, yesterday + Week, 2};
    player[g_GameData::NoviceTask14Info].BaseInfo = {yesterday, yesterday + Week, 9};
    send(GS_Game_Data_Req{});  // at once, since a push may take a second
}

using Lines = std::set<std::string>;

// Collects what a player could read below this node, one line for each text, led by the node's id.
// As the lines form a set, their order is lost and equal rows count once.
static void readLines(Node& node, Lines& lines) {
    // "2d 5h" and "23:59:58" both become "TIME", while "5/10" and "3 days" stay as they are, and a
    // difference in them counts.
    static const std::regex times{"([0-9]+( ?[dhm]\\b|(:[0-9]{2})+) ?)+"};  // they change from one moment to the next
    static const std::set<std::string> strangers{"level", "amount"};        // other players' values, which come and go
    // Returning here leaves out the whole branch, not only this node.
    if (!node.visible || node.id == "money" || strangers.contains(node.id)) return;
    if (dynamic_cast<tzTipTalk*>(&node) || dynamic_cast<Stroll*>(&node)) return;
    std::string text;
    if (auto* label = dynamic_cast<Label*>(&node)) text = label->text();
    // The state belongs to the line: a button that has the right title but is wrongly enabled
    // counts as a difference.
    if (auto* button = dynamic_cast<Button*>(&node)) text = button->title() + (button->enabled() ? "" : " (off)");
    if (!text.empty())
        lines.insert(node.id + (node.grey ? " (grey): " : ": ") + std::regex_replace(text, times, "TIME"));
    for (Node* child : node.inside().children()) readLines(*child, lines);
}
// The window must exist, shown or not, since the result of the search is used unchecked.
static Lines linesOf(std::string_view wnd) {
    Lines lines;
    readLines(Windows::find(wnd)->root(), lines);
    return lines;
}

// Whatever a window shows each time it is opened, and still a moment later, must also be in the one that has stayed
// open. Random content may repeat by chance, but not four times.
static void expectTheSame(Game& game, std::string_view wnd, const std::function<void()>& open) {
    // Must be read before the loop, which closes the window that has stayed open.
    const Lines before = linesOf(wnd);
    Lines missing;
    for (int opening = 0; opening < 4; ++opening) {
        game.closeWindows();
        open();
        for (double seconds : {0.4, 1.0}) {
            game.run(seconds);
            Lines now = linesOf(wnd);
            if (missing.empty()) missing = now;
            // What remains was in every new reading so far and not in the old window. If the old
            // one had "a: 1" and the first reading gives "a: 1" and "b: 2", then "b: 2" remains; a
            // later reading with "b: 3" removes it, and the test is content. Lines that only the
            // old window has are not reported.
            std::erase_if(missing, [&](auto& line) { return !now.contains(line) || before.contains(line); });
            if (missing.empty()) return;
        }
    }
    // Reached only if a line has survived all eight readings, two for each opening, so this fails
    // and prints those lines.
    EXPECT_THAT(missing, testing::IsEmpty());
}

// Windows that keep yesterday's answer, random content, data made up by their sample, or the player's scroll position.
// The mirage starts a lesson. A mail stays open while new ones come.
static const std::set<std::string> Lasting{"tzRankListWnd",
                                           "tzWorldBossRankWnd",
                                           "tzLegionBossRankWnd",
                                           "tzLikeWnd",
                                           "tzSetWnd",
                                           "tzTipPlayerWnd",
                                           "tzHomeLandMainTowerUpgradeWnd__TasksDone",
                                           "tzTipMowenWnd",
                                           "tzSeasonNewerWnd",
                                           "tzLegionRollingWnd",
                                           "tzNewFuncListWnd",
                                           "tzGradeLogWnd",
                                           "tzBossRecordWnd",
                                           "tzWorldBossWnd",
                                           "tzMirageWnd",
                                           "tzOverlordRankWnd",
                                           "tzLegionNoWnd",
                                           "tzWorldDungeonLevelWnd",
                                           "tzMailDetailWnd",
                                           "tzOperateWnd_RedBag"};

// Share 3 takes the samples 3, 11, 19 and so on. Each sample belongs to exactly one share, and a
// newly registered one is included by itself.
constexpr int Shares = 8;
namespace {
// The parameter is the index of the first sample that the share takes.
class NewDay : public testing::TestWithParam<int> {};
}

// One game serves the whole share, and its clock moves on to the end of another week for each
// sample.
TEST_P(NewDay, ReachesEveryOpenWindow) {
    Game game({.start = Start::InGame});
    for (std::size_t i = GetParam(); i < windowSamples().size(); i += Shares) {
        auto& [sample, open] = windowSamples()[i];
        if (Lasting.contains(sample)) continue;
        SCOPED_TRACE(sample);
        // The end of a week is also the end of a day, so both kinds of limits begin anew. Of the
        // 1.5 seconds, 0.2 pass before the window opens, which leaves it about 1.3 seconds before
        // midnight.
        game.clock.advance(double(thisWeek().end) - os_timenow() - 1.5);
        send(GS_Game_Data_Req{});  // begins the new day
        game.run(0.1);
        // Comes after the new day has begun, as its beginning would give back what has just been
        // used up.
        useUpTheDay(game.player());
        game.run(0.1);
        open();
        // Long enough to pass midnight by about 1.2 seconds, in which the new data can arrive and
        // be shown.
        game.run(2.5);
        // A window with several samples tells them apart behind two underscores:
        // "tzHomeLandMainTowerUpgradeWnd__TasksDone" is looked up without "__TasksDone". Without
        // them, find gives npos and the whole name is kept.
        const std::string name = sample.substr(0, sample.find("__"));
        if (!Windows::find(name) || !Windows::find(name)->isShow()) continue;  // it was closed by the new day
        expectTheSame(game, name, open);
        game.closeWindows();
    }
}

// Goes on below a view that it has found, so views within views are found as well.
static void findLongViews(Node& node, std::vector<ScrollView*>& found) {
    constexpr float Long = 150;
    if (!node.visible) return;
    if (auto* view = dynamic_cast<ScrollView*>(&node); view && view->end().length() > Long) found.push_back(view);
    for (Node* child : node.inside().children()) findLongViews(*child, found);
}

TEST_P(NewDay, LeavesEveryViewWhereItIs) {
    constexpr float Row = 40;  // of room for something that has come or gone
    Game game({.start = Start::InGame});
    for (std::size_t i = GetParam(); i < windowSamples().size(); i += Shares) {
        auto& [sample, open] = windowSamples()[i];
        SCOPED_TRACE(sample);
        game.closeWindows();
        open();
        game.run(1.5);
        auto* wnd = Windows::shown(sample.substr(0, sample.find("__")));
        std::vector<ScrollView*> views;
        if (wnd) findLongViews(wnd->root(), views);
        if (views.empty()) continue;
        // Somewhere in the middle, so that a jump to either end is noticed. Even the shortest view
        // here, just over 150 long, then stands at more than 67, which is further from its
        // beginning than Row allows.
        for (auto* view : views) view->scrollTo(view->end() * 0.45f, 0);
        game.run(0.3);
        // Weak, since the new data may make a window build its rows again. A view that is gone by
        // then is passed over below.
        std::vector<std::pair<Weak<Node>, Point>> places;
        for (auto* view : views) places.emplace_back(view, view->scrolled());
        send(GS_Game_Data_Req{}, Quiet{});
        game.run(1);
        for (auto& [view, place] : places)
            if (view) {
                EXPECT_LT((static_cast<ScrollView&>(*view).scrolled() - place).length(), Row) << view->id;
            }
    }
}
// Range leaves out its end, so the shares are 0 to 7.
INSTANTIATE_TEST_SUITE_P(Shares, NewDay, testing::Range(0, Shares));

TEST(NewRound, IsWhereAnEventsPageGoesOn) {
    Game game({.start = Start::InGame});
    std::set<int> seen;
    for (bool holiday : {false, true})
        for (EventTab& tab : eventTabs(holiday)) {
            // An event is tested once, even if it is listed both with and without the holiday. One
            // without an end isn't marked as seen.
            if (!tab.base.EndTm || !seen.insert(tab.type).second) continue;
            if (tab.type == EOperateType::LimitTimeHero) continue;  // with several heroes, the hub shows the first
            if (tab.type == EOperateType::BarrageCmd) continue;     // greetings fly about
            SCOPED_TRACE(format("event %d", tab.type));
            // Asked again because the clock has moved on for the events before this one, and the
            // list of the loop dates from before that.
            auto tabs = eventTabs(holiday);
            auto now = std::ranges::find(tabs, tab.type, &EventTab::type);
            if (now == tabs.end()) continue;  // its round ended together with an earlier one
            now->open();
            game.run(0.3);
            std::string name = game.top();
            // The round ends one second later, within the 2.5 seconds that follow.
            game.clock.advance(now->endTm() - double(serverTime()) - 1);
            game.run(2.5);
            tabs = eventTabs(holiday);
            auto next = std::ranges::find(tabs, tab.type, &EventTab::type);
            // The page must stay if the event has another round, and must close if it has none.
            EXPECT_EQ(Windows::find(name)->isShow(), next != tabs.end());
            if (next != tabs.end()) expectTheSame(game, name, [&] { next->open(); });
            game.closeWindows();
        }
}

TEST(Night, InTheOpenDungeonIsNotPlayedInOneFrame) {
    Game game({.start = Start::InGame});
    showWorldDungeonWnd();
    game.run(20);
    // Counted after the dungeon has been running for a while, so that its usual nodes are already
    // included.
    int nodes = Node::living;
    game.clock.advance(12 * Hour);
    // A single frame has to take in all twelve hours. Playing them out at once would show in the
    // number of nodes.
    game.client.frame();
    EXPECT_LT(Node::living, nodes + 100);
}

TEST(NewData, TakesNothingFromThePlayersHands) {
    // Each case has a sample, the control to touch, and the node whose text shows the player's
    // choice. Where the two nodes are the same, it is a field to type into.
    constexpr std::array<std::string_view, 3> cases[] = {{"tzCodeWnd", "input", "input"},
                                                         {"tzChangeTextWnd", "input", "input"},
                                                         {"tzLegionSignChangeWnd", "input", "input"},
                                                         {"tzBagBoxOpen", "dec", "number"},
                                                         {"tzItemBatchWnd", "dec", "number"},
                                                         {"tzActivityWnd_DepositDetail", "max", "number"},
                                                         {"tzHeroGemWnd", "hero1012", "pieceName"},
                                                         {"tzArtifactUpWnd", "next", "title"},
                                                         {"tzTechWnd", "tech1", "title"},
                                                         {"tzFlagDetailWnd", "flag2", "name"},
                                                         {"tzTrialBossWnd", "boss1", "bossName"}};
    Game game({.start = Start::InGame});
    for (auto [sample, touched, shows] : cases) {
        SCOPED_TRACE(sample);
        game.closeWindows();
        std::ranges::find(windowSamples(), sample, &WindowSample::name)->open();
        game.run(1);
        const std::string before = game.text(shows);
        if (touched == shows) game.type(touched, "half a line");
        else game.tap(touched);
        game.run(0.5);
        const std::string chosen = game.text(shows);
        // Without this, a tap that changes nothing would let the check below pass for no reason.
        EXPECT_NE(chosen, before);
        send(GS_Game_Data_Req{}, Quiet{});
        game.run(0.5);
        EXPECT_EQ(game.text(shows), chosen);
    }
}

TEST(NewData, StaysUnderAQuestion) {
    Game game({.start = Start::InGame});
    showBuyMoneyWnd(EMoneyType::BarGeneral, 7);
    game.run(0.5);
    game.tap("confirm");
    game.run(0.5);
    // Ends the test if the question hasn't come up, since new data would then have nothing to
    // disturb.
    ASSERT_EQ(game.top(), "tzMessageBoxWnd");
    send(GS_Game_Data_Req{}, Quiet{});
    game.run(0.5);
    EXPECT_EQ(game.top(), "tzMessageBoxWnd");
}

TEST(NewData, LeavesTheHomeLandsListOfBuildingsOpen) {
    Game game({.start = Start::InGame});
    std::ranges::find(windowSamples(), "tzHomeLandWnd", &WindowSample::name)->open();
    game.run(1);
    game.tap("build");
    ASSERT_TRUE(game.shown("typeTray"));
    send(GS_Game_Data_Req{}, Quiet{});
    game.run(0.5);
    EXPECT_TRUE(game.shown("typeTray"));
}
