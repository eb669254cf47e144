// Drags and pinches a full homeland with ten heroes and an invasion in its streets.
#include "engine/scene/stage.h"
#include "game/common/tables/home_grid.h"
#include "game/common/window/news.h"
#include "game/common/window/scene.h"
#include "game/homeland/state/home_handler.h"
#include "game/homeland/state/home_openers.h"
#include "workshop/bench/measure.h"

// Times a crowded homeland while two simulated fingers move over it, and reports the average and
// the longest frame. benchHomeland gives the land time to load, changes home->HomelandInfo in
// place, opens the window on it, and puts the saved copy back at the end. The warm-up frames after
// opening are not counted.
constexpr int Buildings = 70, Frames = 600, WarmUp = 120;

// Fills the rich account's land with as many buildings as research ever allows.
static void fillLand(HomelandInfo& land) {
    std::vector<Footprint> taken;
    auto& builds = land.MapInfo.BuildList;
    for (auto& build : builds) taken.push_back({build.XY, homeBuildRecords[build.Type].length});
    // Stops after 700 tries, so a land with too little room ends up with fewer buildings.
    for (int n = 0; std::ssize(builds) < Buildings && n < 10 * Buildings; ++n) {
        int type = 2 + n % 20, length = homeBuildRecords[type].length;
        // Tries a grid of eight columns, ten cells apart: n = 9 gives 115, 14.
        Footprint plot{{105 + n % 8 * 10, 4 + n / 8 * 10}, length};
        if (!isFreePlace(plot, taken)) continue;
        taken.push_back(plot);
        builds.push_back({.BuildId = 1000 + n, .Type = type, .XY = plot.at});
    }
    // Copies the first invader into the new places; at(0) throws if the land has none.
    land.ForceInfo.EnemyList.resize(MostInvaders, land.ForceInfo.EnemyList.at(0));
    // The copies share one RoleId until they are numbered from 1 here.
    for (int n = 0; auto& invader : land.ForceInfo.EnemyList) invader.RoleId = ++n;
}

// Two fingers circle the screen while they pinch in and out.
static void moveFingers(int frame) {
    Rect screen = Windows::layer()->screenRect();
    float turn = frame * 0.05f, reach = screen.width / 4;
    Point middle = screen.center() + Point{std::sin(turn), std::cos(turn)} * reach;
    // Half the distance between the fingers swings from 0.35 to 0.85 of reach, at half the speed
    // of the circling.
    Point apart{reach * (0.6f + 0.25f * std::sin(turn / 2)), 0};
    for (int finger : {0, 1}) {
        Point at = finger ? middle + apart : middle - apart;
        // Fingers go down in frame 0 only, so the calls must start there; later frames just move
        // them.
        if (frame == 0) stage().touchDown(finger, at);
        else stage().touchMove(finger, at);
    }
}

void benchHomeland(Client& client) {
    stage().replace(std::make_unique<GameScene>("bench"));
    withHomeland([] {});
    for (int frame = 0; frame < WarmUp; ++frame) workOfFrame(client, [] {});
    // Without a loaded land there is nothing to fill, and no figure is reported.
    if (!home->isLoaded()) return;
    HomelandInfo before = homeland();
    fillLand(home->HomelandInfo);
    showHomeLandWnd();
    forgetNews();  // skips the tower's celebration
    for (int frame = 0; frame < WarmUp; ++frame) workOfFrame(client, [] {});

    double all = 0, longest = 0;
    for (int frame = 0; frame < Frames; ++frame) {
        double work = workOfFrame(client, [=] { moveFingers(frame); });
        all += work;
        longest = std::max(longest, work);
    }
    report("a full homeland under attack, dragged and pinched: a frame", all / Frames, "ms");
    report("... the longest", longest, "ms");
    stage().cancelTouches();
    Windows::hideAll();
    home->HomelandInfo = before;
}
