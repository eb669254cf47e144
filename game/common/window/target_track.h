// Points on their way along a bar, and a box at every target. In a layout <targetTrack id="track"/>, and
//
//     showTargetTrack(panel("track"), {.points = 45, .targets = targets, .taken = {20}, .claim = [](int points) { ... }});
#pragma once
#include "game/common/window/panel.h"

struct TrackTarget {
    int points = 0;
    AwardList awards;
};
struct TargetTrack {
    int points = 0;
    std::vector<TrackTarget> targets;  // rising
    std::vector<int> taken;            // the targets that were claimed, by their points
    std::function<void(int points)> claim;
    bool toScale = false;  // each box stands as far along as its points say; else all are equally far apart
    double cap = 100;      // per cent, at which the bar stops
    bool previews =
        false;  // a box that can't be claimed shows all that it holds, instead of explaining its first thing
    bool lastIsDouble = false;  // the last box shows two of its awards

    bool isTaken(int target) const { return std::ranges::count(taken, target); }
    bool waits(int target) const { return target <= points && !isTaken(target); }
    double share() const;  // of the bar, from 0 to 1
};
void showTargetTrack(Panel place, const TargetTrack& track);  // points that have changed since the last time flash
