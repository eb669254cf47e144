/*
 * Measures the client's speed and memory and prints a line for each figure. The order of the
 * benchmarks matters: tables are measured first, before this process makes a Client, whose
 * constructor loads them too. Child processes then time the start. After that a single offscreen
 * client serves the scene benchmarks, which share the global stage and each replace its scene. The
 * benchmark that reads lengthened tables over the real ones comes last, since the others would
 * otherwise run on its made-up rows.
 */
#include <spawn.h>
#include <sys/wait.h>

#include <iostream>

#include "app/client.h"
#include "app/commands.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/stage.h"
#include "game/city/city_map.h"
#include "game/foundation/state_machine.h"
#include "game/tables/data_config.h"
#include "game/tables/table.h"
#include "game/window/red_point.h"
#include "game/window/scene.h"

using Clock = std::chrono::steady_clock;
static double since(Clock::time_point start) { return std::chrono::duration<double, std::milli>(Clock::now() - start).count(); }

static void report(const std::string& what, double value, const char* unit) {
    std::printf("%-64s %8.2f %s\n", what.c_str(), value, unit);
}

static double megabytes() {  // of this process
    long pages = 0, resident = 0;
    // The second number in statm is the resident set in pages. The next line takes a page as 4096
    // bytes, so 25,000 pages give 102.4 MB.
    std::ifstream("/proc/self/statm") >> pages >> resident;
    return double(resident) * 4096 / 1e6;
}

// A full stage: update and draw submission of one frame, the middle of many.
static void benchFrame(Client& client) {
    auto scene = std::make_unique<Node>();
    scene->anchor = {0, 0};
    std::vector<Label*> labels;
    for (int i = 0; i < 2000; ++i) {
        auto& sprite = scene->add<Sprite>(i % 2 ? "icon/gold" : "icon/diamond");
        // The factors scatter the sprites without a random generator, so every run draws the same
        // scene: sprite 20 lands at (740 % 720, 1820 % 1480) = (20, 340).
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
        // Frame f uses the numbers from 61f to 61f + 59, so no score comes up twice: frame 0 ends
        // at 59 and frame 1 starts at 61. Text drawn for an earlier score can't be used again.
        for (int i = 0; i < 60; ++i) labels[i]->setText("Score " + std::to_string(frame * 61 + i));
        stage().tick(1 / 60.f);
        stage().draw(client.screen(), client.screen().size());
        times.push_back(since(start));
        client.screen().end();
    }
    std::ranges::nth_element(times, times.begin() + 100);
    report("one frame: 2,000 moving sprites, 200 labels, 60 of them changing", times[100], "ms");
}

// The city while it is dragged about and pinched: the middle one of many frames, and the longest.
static void benchCity(Client& client) {
    stage().replace(std::make_unique<GameScene>("bench"));
    Windows::layer()->adopt(std::make_unique<CityMap>()).anchor = {0, 0};
    std::vector<double> times;
    // The 30 frames below zero let the city settle and aren't recorded. One finger drags from
    // frame 0 on; from frame 300 it rests while a second one moves, which makes the pinch.
    for (int frame = -30; frame < 600; ++frame) {
        if (frame == 0) stage().touchDown(0, {360, 700});
        if (frame == 300) stage().touchDown(1, {400, 800});
        if (frame >= 0) stage().touchMove(frame < 300 ? 0 : 1, {360 + 300 * std::sin(frame / 20.f), 700 + 500 * std::sin(frame / 33.f)});
        client.screen().begin();
        auto start = Clock::now();
        stage().tick(1 / 60.f);
        stage().draw(client.screen(), client.screen().size());
        client.screen().end();
        // Painting is taken off here, so that the figures show the running cost of a frame. The
        // first frame's report below leaves it in.
        if (frame >= 0) times.push_back(since(start) - client.screen().counts.painting);
        if (frame == -30) report("the city's first frame, which draws its pictures", since(start), "ms");
    }
    std::ranges::sort(times);
    report("a frame of the city while it is dragged and pinched", times[300], "ms");
    report("... the longest of 600", times.back(), "ms");
}

static void benchWindows() {
    stage().replace(std::make_unique<GameScene>("bench"));
    for (const char* which : {"first", "second", "third"}) {
        auto start = Clock::now();
        auto root = loadLayout("bench");
        stage().scene()->adopt(std::move(root));
        stage().tick(0);
        report(std::string("a window of 40 controls, opened for the ") + which + " time", since(start), "ms");
        stage().scene()->children().back()->remove();
    }
}

// All red points of a rich player, which are asked for once a second.
static void benchRedPoints(Client& client) {
    client.enterAsGuest();
    // No frame runs between the end of this loop and the timed calls, so they find the state
    // machine as it was when a second had just passed.
    while (!g_GameData::present() || !g_GameStateMachine->isOneSecondPassed()) {
        client.frame();
        client.waitForNextFrame();
    }
    auto start = Clock::now();
    for (int i = 0; i < 1000; ++i) g_Self::kRedPointHandler->update(0);
    // The milliseconds for 1000 calls equal the microseconds for one: 5 ms in total means 5 us
    // each.
    report("red points of a rich player, for each second", since(start), "us");
}

// From the start of a process to its first picture.
static void benchStart() {
    std::string self = std::filesystem::read_symlink("/proc/self/exe"), shots = std::filesystem::temp_directory_path() / "first_picture";
    char* words[] = {self.data(), const_cast<char*>("--shots"), shots.data(), const_cast<char*>("qnLoginWnd"), nullptr};
    for (const char* which : {"cold", "warm"}) {
        auto start = Clock::now();
        pid_t child;
        if (posix_spawn(&child, self.c_str(), nullptr, nullptr, words, environ) != 0) return;
        int status = 0;
        // Waits for the child to exit, so the figure also holds the saving of the picture and the
        // shutdown.
        waitpid(child, &status, 0);
        report(std::string("from process start to the first picture, ") + which, since(start), "ms");
    }
}

static void benchTables() {
    double before = megabytes();
    auto start = Clock::now();
    createDataConfig();
    for (auto table : TableBase::all()) {
        auto rows = table->rows();
        // Converting a TextKey to a string looks its text up; the result is dropped, as only the
        // time counts. Rows are addressed as raw bytes: with a row size of 48 and an offset of 16,
        // the field of row 2 is at byte 112.
        for (auto& field : table->rowCodec().record().fields)
            if (field.codec == &codec<TextKey>)
                for (std::size_t i = 0; i < rows.count; ++i)
                    std::string(*reinterpret_cast<const TextKey*>(static_cast<const char*>(rows.first) +
                                                                  i * table->rowCodec().size + field.offset));
    }
    report("all tables, loaded and translated", since(start), "ms");
    report("their memory", megabytes() - before, "MB");
}

// How loading grows: every table comes twenty times as long, each time with other ids.
static void benchLongTables() {
    std::vector<std::string> texts;
    for (auto table : TableBase::all()) {
        auto lines = split(readFile(table->path + ".csv").value_or(""), "\n");
        std::erase_if(lines, [](auto& line) { return line.empty() || line[0] == '#'; });
        auto& text = texts.emplace_back(lines[0] + "\n");
        for (int copy = 0; copy < 20; ++copy)
            for (std::size_t i = 1; i < lines.size(); ++i) {
                // Without a comma, find answers npos; the line's length takes its place, so that
                // substr below yields an empty rest instead of throwing.
                auto comma = std::min(lines[i].find(','), lines[i].size());
                auto id = std::atoi(lines[i].c_str());
                // Id 7 becomes 300000007 in copy 3. Ids from 0 to 99,999,999 stay distinct across
                // copies, and the largest shift, 1.9 billion, still leaves room for them in an
                // int.
                text += std::to_string(id + copy * 100000000) + lines[i].substr(comma) + "\n";
            }
    }
    double before = megabytes();
    auto start = Clock::now();
    // The texts were built beforehand, so only reading is timed. They are matched to the tables by
    // position in all().
    for (std::size_t i = 0; i < texts.size(); ++i) TableBase::all()[i]->read(texts[i]);
    report("tables with 20 times the rows, loaded", since(start), "ms");
    report("their memory", megabytes() - before, "MB");
}

int bench() {
    v_PutoutLog = false;
    benchTables();
    benchStart();
    // Emptied before the client is made, so that no settings of an earlier run affect the figures.
    setUserFolder(std::filesystem::temp_directory_path() / "client_bench");
    std::filesystem::remove_all(userFolder());
    Client client({.screen = {.offscreen = true}, .rich = true});
    benchRedPoints(client);
    benchFrame(client);
    benchCity(client);
    benchWindows();
    report("memory", megabytes(), "MB");
    benchLongTables();
    return 0;
}
