// A player on the homeland, who uses real touches on its map.
#pragma once
#include "engine/scene/stage.h"
#include "game/common/foundation/holdings.h"
#include "game/common/window/main_screen.h"
#include "game/homeland/map/home_map.h"
#include "game/homeland/state/home_handler.h"
#include "server/homeland/land.h"
#include "tests/game.h"

class OnHomeLand : public testing::Test {
protected:
    static constexpr int Tower = 1, Hut = 2, Mill = 3, House = 4;  // the ids of a beginner's buildings

    void beBeginner() { game.player()[keptLand].rich = false; }  // only on the land; the player has everything else
    HomelandInfo& onServer() { return game.player()[keptLand].info; }

    // From the city, through the clouds and the tower's celebration.
    void enter() {
        game.closeWindows();
        showMain();
        game.run(0.3);
        tap("homeland");
        // There can be moments without any window on the way, so the top is checked before its
        // name is read.
        game.until([] { return Windows::top() && Windows::top()->winName() == "tzHomeLandModelWnd"; });
        game.run(2.2);
        leaveWindows();
    }
    void leaveWindows() {
        game.closeWindows("tzHomeLandWnd");
        game.run(0.3);
        ASSERT_EQ(game.top(), "tzHomeLandWnd");
    }

    tzHomeLandMap& map() { return dynamic_cast<tzHomeLandMap&>(game.part("tzHomeLandWnd.land")); }
    // The building must already stand on the map, as the pointer isn't checked; the same goes for
    // a type passed to firstOf().
    StandingBuild& building(int id) { return *map().getBuild(id); }
    StandingBuild& firstOf(int type) {
        return building(entryOf(homeland().MapInfo.BuildList, &HomeBuild::Type, type)->BuildId);
    }
    Point onScreen(Point onMap) { return map().content().screenPoint(onMap); }
    // Moves the map at once, keeping its zoom, and lets a moment pass before working out the
    // screen point. A point taken before the move would be out of date.
    Point lookAt(Point onMap) {
        map().focus(onMap, map().zoom(), 0);
        game.run(0.05);
        return onScreen(onMap);
    }
    Point lookAt(const StandingBuild& node) { return lookAt(middleOf(node.ground())); }

    void tap(Point screen) {
        game.tap(screen);
        game.run(0.8);
    }
    void tap(Node& node) { tap(node.screenRect().center()); }
    void tap(std::string_view id) { tap(game.part(id)); }
    void tapCell(HomeCell cell) { tap(lookAt(middleOf({cell, 1}))); }
    void hold(Point screen, double seconds) {
        stage().touchDown(0, screen);
        game.run(seconds);
        stage().touchUp(0, screen);
        game.run(0.1);
    }
    // The finger goes in equal parts, with 4 steps at 25, 50, 75 and 100 percent of the way, and
    // rests at the end before it lifts.
    void drag(Point from, Point to, int steps) {
        stage().touchDown(0, from);
        for (int step = 1; step <= steps; ++step) {
            stage().touchMove(0, from + (to - from) * (float(step) / steps));
            game.run(0.05);
        }
        game.run(0.3);
        stage().touchUp(0, to);
        game.run(0.1);
    }
    // All visible nodes with that id, on the map or in a window.
    static std::vector<Node*> allShown(Node& in, std::string_view id) {
        std::vector<Node*> found;
        if (in.id == id && in.shown()) found.push_back(&in);
        for (Node* child : in.children()) std::ranges::copy(allShown(*child, id), std::back_inserter(found));
        return found;
    }
    static bool shows(Node& in, std::string_view id) { return !allShown(in, id).empty(); }
    // The server's clock jumps by the full time, while the client runs only 2.5 seconds to catch
    // up.
    void pass(double seconds) {
        game.clock.advance(seconds);
        game.run(2.5);
    }

    Game game{{.start = Start::InGame}};
};
