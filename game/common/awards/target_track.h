// A bar that shows progress in points, with a box at every target. In a layout <targetTrack id="track"/>, and
//
//     showTargetTrack(panel("track"), {.points = 45, .targets = steps, .taken = {20}, .claim = [](int points) {...}});
#pragma once
#include "game/common/window/panel.h"

struct TrackTarget {
    int points = 0;
    AwardList awards;
};
struct TargetTrack {
    int points = 0;
    std::vector<TrackTarget> targets;  // in ascending order
    std::vector<int> taken;            // points of the targets already claimed
    std::function<void(int points)> claim;
    bool toScale = false;       // places the boxes in proportion to their points, else evenly
    double cap = 100;           // per cent at which the bar stops
    bool previews = false;      // a box that can't be claimed shows everything in it, not just the first thing
    bool lastIsDouble = false;  // the last box shows two of its awards

    bool isTaken(int target) const { return std::ranges::count(taken, target); }
    bool waits(int target) const { return target <= points && !isTaken(target); }
    double share() const;  // of the bar that is filled, from 0 to 1
};
void showTargetTrack(Panel place, const TargetTrack& track);  // flashes the points if they have changed
