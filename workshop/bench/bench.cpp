/*
 * Runs the measurements of the workshop, all of them or those named, and reports times and memory.
 * bench() checks the names, prepares an empty user folder and goes through the table of
 * measurements from top to bottom. Some run alone, before there is a client; the others share one
 * rich client, which is created for the first of them and brought to the main screen by arrive().
 * Times leave out the painting where a graphics card would do it.
 */
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/scene/layout/reader.h"
#include "engine/scene/stage.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/window/news.h"
#include "game/common/window/red_point.h"
#include "game/common/window/scene.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/collection/intro_handler.h"
#include "protocol/bag.h"
#include "protocol/building.h"
#include "protocol/handbook.h"
#include "workshop/bench/measure.h"
#include "workshop/commands.h"

// The median time to update and submit one frame of a full stage.
static void benchFrame(Client& client) {
    auto scene = std::make_unique<Node>();
    scene->anchor = {0, 0};
    // The scene owns the labels. These pointers stay valid when it moves to the stage, since only
    // its owner changes, not the nodes.
    std::vector<Label*> labels;
    for (int i = 0; i < 2000; ++i) {
        auto& sprite = scene->add<Sprite>(i % 2 ? "icon/gold" : "icon/diamond");
        sprite.position = {float(i * 37 % 720), float(i * 91 % 1480)};
        sprite.run(forever(rotateBy(2, 360)));
        sprite.run(forever(sequence(moveBy(1, {30, 10}), moveBy(1, {-30, -10}))));
    }
    for (int i = 0; i < 200; ++i) {
        labels.push_back(&scene->add<Label>("Label " + std::to_string(i)));
        labels.back()->position = {float(i * 53 % 720), float(i * 71 % 1480)};
    }
    stage().replace(std::move(scene));
    std::vector<double> times;
    for (int frame = 0; frame < 200; ++frame) {
        client.screen().begin();
        auto start = Clock::now();
        // With 61 numbers for each frame and only 60 labels, no text ever comes back: frame 0
        // shows 0 to 59, frame 1 shows 61 to 120. No label can profit from a text that was drawn
        // before.
        for (int i = 0; i < 60; ++i) labels[i]->setText("Score " + std::to_string(frame * 61 + i));
        stage().tick(1 / 60.f);
        stage().draw(client.screen());
        client.screen().end();
        times.push_back(since(start) - client.screen().counts.painting);
    }
    // Puts only the middle value in its place, which is all that a median needs.
    std::ranges::nth_element(times, times.begin() + 100);
    report("one frame: 2,000 moving sprites, 200 labels, 60 of them changing", times[100], "ms");
}

// Whole frames of the busy main screen while the city is dragged and then pinched, without waiting between frames.
static void benchCity(Client& client) {
    Windows::hideAll(Windows::find("tzMainWnd"));
    forgetNews();
    std::vector<double> own, painted;
    // The first 30 frames run without a touch and are not recorded, so that the work after hiding
    // the windows doesn't count.
    for (int frame = -30; frame < 600; ++frame) {
        Point way{260 * std::sin(float(frame) / 20), 300 * std::sin(float(frame) / 33)};
        if (frame == 0) stage().touchDown(0, {360, 600});
        // From here on only the second finger moves while the first rests where it was, which
        // turns the drag into a pinch.
        if (frame == 300) stage().touchDown(1, {400, 700});
        if (frame >= 0) stage().touchMove(frame < 300 ? 0 : 1, Point{360, 700} + way);
        auto start = Clock::now();
        client.frame();
        client.draw();
        if (frame < 0) continue;
        painted.push_back(since(start));
        own.push_back(painted.back() - client.screen().counts.painting);
    }
    for (int finger : {0, 1}) stage().touchUp(finger, {360, 700});
    // Pointers, so that the vectors are sorted in place instead of copied.
    for (auto [times, what] : {std::pair{&own, "a frame of the main screen while the city is dragged and pinched"},
                               {&painted, "the same with a processor that paints in place of a graphics card"}}) {
        std::ranges::sort(*times);
        report(what, (*times)[300], "ms");
        report("... the longest of 600", times->back(), "ms");
    }
}

// From opening a window until it is shown: first including reading its layout, then the median of many.
static void benchWindows(Client& client) {
    stage().replace(std::make_unique<GameScene>("bench"));
    client.draw();
    // Lives outside the loop, so the layout is parsed in the first round only, and times[0] alone
    // includes the reading.
    ElementRef layout;
    std::vector<double> times;
    for (int i = 0; i < 40; ++i) {
        auto start = Clock::now();
        if (!layout)
            layout = parseLayout(R"(<window title="Bench"><column repeat="10">
            <row><image picture="icon/gift"/><label text="Heroes"/><toggle/><button style="green" text="Claim"/></row>
            </column></window>)",
                                 "bench");
        Node& window = Windows::layer()->adopt(makeLayout(layout));
        stage().tick(0);
        client.draw();
        times.push_back(since(start) - client.screen().counts.painting);
        window.remove();
    }
    report("a window of 40 controls, opened for the first time", times[0], "ms");
    // Only after times[0] has been reported, since this reorders the times.
    std::ranges::nth_element(times, times.begin() + 20);
    report("... and again", times[20], "ms");
}

// The full round trip: encode, send, serve, reply, decode and apply.
static void benchMessages() {
    constexpr int Count = 20000;
    auto start = Clock::now();
    for (int i = 0; i < Count; ++i) send(GS_Func_BuildingReport_Req{.BuildingId = 1 + i % 8}, Quiet{});
    while (g_WsMsgHandler->waiting()) netPoll(0.01);
    // since() gives milliseconds, so the quotient is already in thousands per second: 20,000
    // messages in 400 ms are 50.
    report("messages to the game server and back", Count / since(start), "thousand/s");
}

// The bags stay full, but hold nothing better than what the heroes wear, and there is no money to spend.
static void leaveNothingToDo() {
    // The stacks stay in the lists with a count of 0, so the checks still have to go through all
    // of them.
    for (auto* stacks : {&g_GameData::MoneyList, &g_GameData::ItemList, &g_GameData::EquipFragList})
        for (StackInfo& stack : stacks->edit()) stack.Count = 0;
    for (auto& piece : g_GameData::EquipList.edit()) piece->Quality = EQuality::White;
    for (auto& book : g_GameData::SkillBookList.edit()) book.Count = 0;
    for (auto& hero : g_GameData::HeroList.edit()) {
        int id = hero->HeroBaseInfo.TemplateId, star = hero->HeroBaseInfo.Star;
        hero->SkillInherit = ECommonState::END;
        for (auto fate : getHeroFateRecord(id)) hero->FateHeroList.push_back({fate->id, star});
        for (auto& worn : hero->EquipList) worn.Equip->GemList.clear();
        // Fills each slot with the same first rune, so there must be at least one in the bag.
        for (int slot = EMowenType::Type1; slot <= EMowenType::Type6; ++slot)
            hero->MowenList.push_back({.MowenType = slot, .Mowen = g_GameData::MowenList->front()});
        g_Self::kIntroHandler->updateDescribeDetail(IntroDescribe{id, star});
        g_GameData::HandbookInfo.edit().HeroList.push_back(id);
    }
}

// Runs at least one frame, even for 0 seconds; benchRedPoints() relies on that to advance frame by
// frame.
static void runFor(Client& client, double seconds) {
    auto start = Clock::now();
    do {
        client.waitForNextFrame();
        client.frame();
        client.draw();
    } while (since(start) < seconds * 1000);
}

// On the main screen of a player who has everything.
static void benchGame(Client& client) {
    while (!g_GameStateMachine->isOneSecondPassed()) client.frame();
    report("memory with the main screen open", megabytes(), "MB");
    std::vector<double> times;
    for (int frame = 0; frame < 200; ++frame) {
        client.waitForNextFrame();
        // Starts after the wait and stops before drawing, so only the update is measured.
        auto start = Clock::now();
        client.frame();
        times.push_back(since(start));
        client.draw();
    }
    std::ranges::nth_element(times, times.begin() + 100);
    report("updating it for one frame", times[100], "ms");

    Changed changed{.DataChange = DataChange{}};
    auto& items = changed.DataChange->Item.emplace().Update;
    auto& heroes = changed.DataChange->Hero.emplace().Update;
    for (int i = 0; i < 180; ++i) items.push_back({.Id = 10000 + i, .Count = i});
    auto& owned = *g_GameData::HeroList;
    // Sends back heroes that the player owns already, at most 20 and fewer if there aren't as
    // many.
    heroes.assign(owned.begin(), owned.begin() + std::min<std::size_t>(20, owned.size()));
    auto changing = Clock::now();
    applyChange(changed);
    report("a change of 180 items and 20 heroes, its screens refreshed", since(changing), "ms");
}

static void benchRedPoints(Client& client) {
    while (!g_GameStateMachine->isOneSecondPassed()) runFor(client, 0);  // red points are only updated once a second
    auto start = Clock::now();
    for (int i = 0; i < 1000; ++i) g_Self::kRedPointHandler->update(0);
    report("the main screen's red points, for each second", since(start), "us");  // ms for a thousand updates

    // The second round needs this because a check may stop at the first reason for a red point.
    // With no reason left, each one runs to its end.
    leaveNothingToDo();
    start = Clock::now();
    for (int i = 0; i < 1000; ++i) g_Self::kRedPointHandler->update(0);
    report(hasRedPoint(ERedPointType::Hero) ? "... (a hero still has one)"
                                            : "... when no hero has one, so that every check runs",
           since(start), "us");
}

static void benchTablesAlone() {
    // What the tables leave in memory goes away with the process and doesn't weigh on later
    // measurements.
    inOwnProcess([] {
        benchTables();
        benchLongTables();
    });
}

static void arrive(LocalClient& client) {
    enterByTap(client);
    runFor(client, 2);
}

// In a process of its own, since it leaves the player poor.
static void benchRedPointsAlone() {
    inOwnProcess([] {
        RichClient client;
        arrive(client);
        benchRedPoints(client);
    });
    // The process has ended, but its files have not: without this, the next client could start
    // from the folder of the poor player.
    std::filesystem::remove_all(userFolder());
}

static void benchOpeningsAndMemory(Client& client) {
    benchOpenings(client);
    report("memory after that, where each window had a scene of its own", megabytes(), "MB");
}

namespace {
// Each row sets exactly one of the two functions; bench() looks at `alone` first and otherwise
// calls `inGame` without a check.
struct Measurement {
    std::string_view name;
    void (*alone)() = nullptr;          // runs before there is a client
    void (*inGame)(Client&) = nullptr;  // runs on the rich account, once the main screen is open
};
}

// The order matters: each measurement starts from the state that the previous ones left behind.
static const Measurement Measurements[] = {
    {"tables", benchTablesAlone},
    {"start", benchStart},
    {"enter", benchEnter},
    {"slow", benchSlow},
    {"memory", benchMemory},
    {"red-points", benchRedPointsAlone},
    {"main", {}, benchGame},
    {"city", {}, benchCity},
    {"battle", {}, benchBattleWindow},
    {"bag", {}, benchBag},
    {"homeland", {}, benchHomeland},
    {"chat", {}, benchChat},
    {"openings", {}, benchOpeningsAndMemory},
    {"layout", {}, benchWindows},
    {"figures", {}, benchFigures},
    {"sprites", {}, benchFrame},
    {"messages", {}, [](Client&) { benchMessages(); }},
    {"requests", {}, [](Client&) { benchSavedRequests(); }},
    {"new-world", {}, [](Client&) { benchNewWorld(); }},
    {"rules", {}, [](Client&) { benchBattle(); }},
    {"idle", {}, benchIdleBattle},  // last: it moves the clock
};

// Stops at the first unknown name and lists the known ones. An empty list passes, as it stands for
// all measurements.
static bool areKnown(const std::vector<std::string>& names) {
    for (const std::string& name : names) {
        if (std::ranges::count(Measurements, name, &Measurement::name)) continue;
        std::string known;
        for (const Measurement& measurement : Measurements) known += " " + std::string(measurement.name);
        std::fprintf(stderr, "There is no measurement %s, only:%s\n", name.c_str(), known.c_str());
        return false;
    }
    return true;
}

// Returns 2 for an unknown name, before anything has been set up or deleted.
int bench(const Options& options) {
    if (!areKnown(options.names)) return 2;
    v_PutoutLog = false;
    setenv("SDL_NO_SIGNAL_HANDLERS", "1", true);  // lets Ctrl-C end the process: nothing here looks for a closed window
    // Has to come before remove_all() below, which would otherwise empty the folder used until
    // then. The new one lies beside the executable.
    setUserFolder(std::filesystem::read_symlink("/proc/self/exe").replace_filename("bench_user"));
    if (options.firstPicture) return showFirstPicture();
    std::filesystem::remove_all(userFolder());

    // Created only when a measurement needs it, so that asking for "tables" alone doesn't start a
    // game. It then lives until the end, and state passes from one measurement to the next.
    std::optional<RichClient> client;
    for (const Measurement& measurement : Measurements) {
        // Names choose rows but not their order: "bag city" still runs the city first.
        if (!options.names.empty() && !std::ranges::count(options.names, measurement.name)) continue;
        if (measurement.alone) {
            measurement.alone();
            continue;
        }
        if (!client) arrive(client.emplace());
        measurement.inGame(*client);
    }
    return 0;
}
