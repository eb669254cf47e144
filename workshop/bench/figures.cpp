// The cost of drawing heroes for the first time.
#include "engine/draw/pictures.h"
#include "engine/scene/skeleton.h"
#include "engine/scene/sprite.h"
#include "engine/scene/stage.h"
#include "game/common/tables/hero_tables.h"
#include "workshop/bench/measure.h"

// Times the first frames that show heroes and portraits. Both parts begin with emptyStage, which
// puts a bare node on the stage and only then drops the loaded figures and pictures, so the
// portraits gain nothing from what the heroes loaded before. The stage owns that node; the
// reference handed back stays good only until the scene is replaced again. benchTwelve times the
// making of the skeletons apart from their first frame, then plays four animations on all of them
// together.
static Node& emptyStage(Client& client) {
    auto scene = std::make_unique<Node>();
    Node& empty = *scene;
    empty.anchor = {0, 0};
    stage().replace(std::move(scene));
    stage().tick(0);
    forgetFigures();
    purgePictures();
    client.draw();
    return empty;
}

// Leaves out the painting of triangles, which a graphics card takes over.
static double timeFrame(Client& client) {
    auto start = Clock::now();
    stage().tick(1 / 60.f);
    client.draw();
    return since(start) - client.screen().counts.painting;
}

static void benchTwelve(Client& client) {
    Node& field = emptyStage(client);
    std::vector<Skeleton*> heroes;
    auto start = Clock::now();
    for (auto& avatar : qnHeroAvatarTable) {
        if (heroes.size() == 12) break;
        heroes.push_back(&field.add<Skeleton>(findFigure(avatar.bone)));
        // The new hero is already counted here: the first stands at 360, 200, and the third opens
        // the next row at 120, 420.
        heroes.back()->position = {120.f + heroes.size() % 3 * 240, 200.f + heroes.size() / 3 * 220};
    }
    const double made = since(start);
    report("twelve heroes, made for the first time", made, "ms");
    report("... and drawn", timeFrame(client), "ms");
    double longest = 0;
    for (const char* animation : {"attack_normal", "attack_special", "behit", "die"}) {
        for (Skeleton* hero : heroes) hero->play(animation);
        // Sixty steps of a sixtieth: one second of each animation.
        for (int frame = 0; frame < 60; ++frame) longest = std::max(longest, timeFrame(client));
    }
    report("... the longest frame while all of them strike and fall at once", longest, "ms");
}

static void benchPortraits(Client& client) {
    Node& wall = emptyStage(client);
    int count = 0;
    for (auto& avatar : qnHeroAvatarTable) {
        // Six to a row: count 7 gives column 1 and row 1, which is 187, 190.
        wall.add<Sprite>(avatar.heroIcon).position = {72.f + count % 6 * 115, 70.f + count / 6 * 120};
        ++count;
    }
    report(format("all %d portraits, drawn for the first time", count), timeFrame(client), "ms");
    report("... memory with them on the screen", megabytes(), "MB");
}

void benchFigures(Client& client) {
    benchTwelve(client);
    benchPortraits(client);
}
