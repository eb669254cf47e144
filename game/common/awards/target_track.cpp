/*
 * Draws a bar of progress with award boxes along it. TargetTrack::share turns points into the
 * filled part, and placesOf puts the same question for each target, so the boxes and the filling
 * follow one scale. showTargetTrack hands these places to Milestones, which positions its children
 * by them when it is arranged.
 */
#include "game/common/awards/target_track.h"

#include "engine/scene/layout/tag.h"
#include "game/common/awards/awards.h"
#include "game/common/window/item.h"
#include "game/common/window/task_row.h"

namespace {
// Its children stand on its lower edge, each at a share of its width.
class Milestones : public Node {
public:
    // One for each child, in order. Children beyond the end keep the position they have.
    std::vector<float> shares;
    void arrange() override {
        for (std::size_t i = 0; Node * child : children()) {
            child->anchor = {0.5f, 0};
            if (i < shares.size()) child->position = {shares[i++] * size().width, 0};
        }
    }
};
}
static LayoutTag<Milestones> tag{"milestones"};

// When not to scale, each target owns an equal part of the bar, which fills between the target
// before it and itself. With targets at 10, 30 and 70 and 20 points, the steps are 1, 0.5 and 0,
// so the share is 1.5 / 3 = 0.5; to scale it would be 20 / 70.
double TargetTrack::share() const {
    if (targets.empty()) return 0;
    if (toScale) return std::min(1., double(points) / std::max(1, targets.back().points));
    double steps = 0, last = 0;
    for (auto& target : targets) {
        // The lower limit of 1 avoids a division by zero when two targets have the same points.
        steps += std::clamp((points - last) / std::max(1., target.points - last), 0., 1.);
        last = target.points;
    }
    return steps / double(targets.size());
}

static void showBox(Panel box, const AwardInfo& award, const TrackTarget& target, const TargetTrack& track) {
    bool waits = track.waits(target.points);
    box.state("", track.isTaken(target.points) ? "taken" : waits ? "reached" : "");
    auto& icon = box.item("box");
    icon.refreshAward(award, {.name = false});
    // The taps copy what they need, since they outlive this call and `track` is only borrowed.
    if (waits) icon.onTap = [claim = track.claim, points = target.points] { claim(points); };
    else if (track.previews) icon.onTap = [awards = target.awards] { showOnlineAwardWnd(awards); };
    else icon.onTap = nullptr;
}

static void showTarget(Panel place, const TargetTrack& track, std::size_t index) {
    const TrackTarget& target = track.targets[index];
    place.text("points", target.points);
    place.picture("point", format("image/tz_task/task_point%d.png", int(track.points >= target.points)));
    std::size_t boxes = track.lastIsDouble && index + 1 == track.targets.size() ? 2 : 1;
    AwardList shown(target.awards.begin(), target.awards.begin() + int(std::min(boxes, target.awards.size())));
    place.slots("boxes").fill(shown, [&](Panel box, const AwardInfo& award) { showBox(box, award, target, track); });
}

// Takes a copy because it sets the points to each target in turn. Targets at 10, 20, 30 and 40
// that aren't to scale land at 0.25, 0.5, 0.75 and 1.
static std::vector<float> placesOf(TargetTrack track) {
    std::vector<float> shares;
    for (auto& target : track.targets) {
        track.points = target.points;
        shares.push_back(float(track.share()));
    }
    return shares;
}

void showTargetTrack(Panel place, const TargetTrack& track) {
    // The label still holds the number from the last call, so it is read before being overwritten.
    // An empty label means a first showing, which doesn't flash.
    std::string before = place.part<Label>("total").text(), now = std::to_string(track.points);
    if (!before.empty() && before != now) place.run("sum").play("", "flash");
    place.text("total", now);
    showCappedBar(place, "way", track.share(), 1, track.cap);
    place.part<Milestones>("targets").shares = placesOf(track);
    place.slots("targets").fill(track.targets,
                                [&](Panel target, auto&, int index) { showTarget(target, track, std::size_t(index)); });
}
