/*
 * Shows one chapter as a road of stages and starts the fight at the selected one. The constructor
 * builds the nodes once, and refresh then moves, hides and repaints them for a chapter. refresh
 * also stores the selection in forceId and record, which the drawing and fighting methods read, so
 * it has to run first. A tap on an open stage calls refresh again with that stage. The fight
 * button goes through onFight and its sword to onBoss, which opens a popup or asks the server for
 * the line-up.
 */
#include "game/modes/campaign/force_level_wnd.h"

#include "engine/scene/layout/layout.h"
#include "engine/scene/sprite.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/common/window/model_wnd.h"
#include "game/modes/campaign/force_handler.h"
#include "protocol/force_fights.h"

// Nine stages have eight gaps, so the constructor makes 8 * 2 = 16 dots.
constexpr int Stages = 9, DotsBetween = 2;
constexpr Size Map{720, 1480};
constexpr float SwordFalls = 7 / 30.f, SwordRests = 25 / 30.f;  // seconds
// The stages get their own orders in showStage, which have to stay below AboveStages. The largest
// on the map, at y = 0 and x = 720, is 1480 * 148 + 720 = 219,760.
constexpr int BeneathStages = 1, AboveStages = 1'000'000;       // drawing order

namespace {
struct MapGround : Node, Roaming {};  // the awards move with the figure, and may cover what stands there
}

static auto& campaign = g_Self::kForceHandler;
static Point pointOf(const std::array<int, 2>& xy) { return {float(xy[0]), float(xy[1])}; }
// The middle itself, x = 360, counts as the right half. Badges, figure and awards share this test,
// so they agree about the side.
static bool isOnTheLeft(Point place) { return place.x < Map.width / 2; }

std::string getChapterLandmark(int chapter) { return format("image/tz_icon/force/fl_forcetag_%d_02.png", chapter); }
const char* getStageBadge(bool perfect) {
    return perfect ? "image/tz_force/stage_perfect.png" : "image/tz_force/stage_cleared.png";
}

tzForceLevelWnd::tzForceLevelWnd()
    : qnBaseWnd("modes/force_level", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
    Node& ground = part("map").adopt(std::make_unique<MapGround>(), BeneathStages);
    // The ids given here are how part, panel and picture find these nodes later.
    auto place = [&ground](std::unique_ptr<Node> node, std::string id, int order) {
        node->id = std::move(id);
        node->anchor = {0.5f, 0.5f};
        return &ground.adopt(std::move(node), order);
    };
    // The landmark stands on its point instead of being centred on it.
    place(std::make_unique<Sprite>(), "landmark", 0)->anchor.y = 0;
    for (int i = 1; i <= (Stages - 1) * DotsBetween; ++i)
        dots_.push_back(place(std::make_unique<Sprite>("campaign/dot"), format("dot%d", i), BeneathStages));
    // Ids count from 1 to match level.index, while stages_ counts from 0: "stage1" is stages_[0].
    // The order given here holds only until showStage sets one by position.
    for (int i = 1; i <= Stages; ++i)
        stages_.push_back(place(loadLayout("modes/tb_force_level"), format("stage%d", i), BeneathStages));
    awards_ = place(loadLayout("modes/tb_force_awards"), "levelAwards", AboveStages);
    place(std::make_unique<qnHeroAvatar>(), "traveller", AboveStages);
    part("strike").adopt(createUIAnimation(), AboveStages).id = "sword";

    money({EMoneyType::Tili});
    cost("fightCost", EMoneyType::Tili, ForceTili);
    onTap("btnFight", [this] { onFight(); });
    onTap("btnClose", [this] { hide(); });
    // Without a stage, refresh moves record on to the first level that isn't passed. goOn in
    // force_messages.cpp relies on this when it calls onFight for the next level.
    Panel::onEvent(Event_Update_Force, [this] { refresh(forceId); });  // the next fight may start while it is hidden
}

void tzForceLevelWnd::refresh(int chapter, int stage) {
    auto& row = qnForceTable[chapter];
    auto& levels = levelsOfForce[chapter];
    auto& road = qnForceSceneTable[row.sceneId];
    // The shortest list sets the count, so the indexes below are valid in all three. With none the
    // method stops before std::clamp, whose upper bound would be below its lower one, and before
    // the old selection is touched.
    int stages = int(std::min({levels.size(), road.positions.size(), stages_.size()}));
    if (!stages) return warning("chapter %d has no map", chapter);
    // With 4 levels passed this selects stage 5. In a finished chapter of nine it gives 10, which
    // the clamp brings back to 9.
    if (!stage) stage = campaign->getPassLevelsByForceId(chapter) + 1;
    stage = std::clamp(stage, 1, stages);
    forceId = chapter;
    record = levels[stage - 1];

    say("title", 10172, getNumberBig(chapter));  // "Chapter %s"
    text("stars", "%d/%d", campaign->getStarsByForceId(chapter), row.awardStar);
    std::string hint = campaign->getChapterHint(chapter);
    text("hint", hint);
    show("hintPlate", !hint.empty());
    // Stage taps and progress events come through here too, so the scene is loaded again only when
    // it differs.
    if (auto& scene = part<qnCombatScene>("scene"); scene.getSceneId() != row.sceneId) scene.load(row.sceneId);
    picture("landmark", getChapterLandmark(chapter));
    part("landmark").position = pointOf(road.positions.back()) + Point{0, 10};
    // Runs over all nine nodes, so that stages left from a longer chapter are hidden.
    for (int i = 0; i < Stages; ++i) {
        stages_[i]->visible = i < stages;
        if (i < stages) showStage(*levels[i], pointOf(road.positions[i]));
    }
    showDots(road);
    showTraveller(pointOf(road.positions[stage - 1]));
}

void tzForceLevelWnd::showStage(const ForceLevelRow& level, Point place) {
    constexpr int StagesPerBadge = 3;
    Panel stage = panel(format("stage%d", level.index));
    stage.root().position = place;
    // Height outweighs x once two stages are 5 units apart, as 5 * 148 = 740 is more than the
    // map's width of 720. Closer than that, x can decide.
    stage.root().setOrder(int((Map.height - place.y) * 148 + place.x));  // nearer stages are drawn on top
    int now = campaign->getCurForceLevelId().level, stars = campaign->getStarsByLevelId(level.id);
    // A normal level can't be chosen again once the player is past it, but a big one stays open.
    // When all levels are passed, the last one equals now and so isn't spent.
    bool spent = !level.isBig() && level.id < now;
    stage.picture("plate", level.isBig() ? "image/tz_force/stage_big.png" : "image/tz_force/stage_normal.png");
    stage.part("plate").grey = spent;
    // Only stages 3, 6 and 9 can carry a badge, and only once they have stars.
    bool hasBadge = stars && level.index % StagesPerBadge == 0;
    stage.state("", !hasBadge ? "" : isOnTheLeft(place) ? "wonLeft" : "wonRight");
    for (auto badge : {"badgeLeft", "badgeRight"}) stage.picture(badge, getStageBadge(stars == AllStars));
    // Whether the stage is open is worked out here and kept in the handler, so a change in
    // progress takes effect with the next refresh.
    stage.onTap("go", [this, &level, open = !spent && level.id <= now] {
        if (open) refresh(forceId, level.index);
    });
}

// The dots are grey up to the stage after the next one to fight.
void tzForceLevelWnd::showDots(const ForceSceneRow& road) const {
    auto now = campaign->getCurForceLevelId();
    // The last digit of a level's id serves as its stage number: an id ending in 5 greys 2 * 5 =
    // 10 dots, up to stage 6. For a chapter already behind the player, 2 * 9 = 18 covers all 16
    // dots.
    int grey = DotsBetween * (forceId < now.chapter ? Stages : now.level % 10);
    for (int i = 0; i < std::ssize(dots_); ++i) {
        dots_[i]->visible = i < std::ssize(road.dots);
        if (dots_[i]->visible) dots_[i]->position = pointOf(road.dots[i]);
        dots_[i]->grey = i < grey;
    }
}

// The player's figure faces the middle of the map, where the level's awards are shown.
void tzForceLevelWnd::showTraveller(Point place) const {
    constexpr float Small = 0.8f;
    constexpr Point Beside{50, 60};
    float inward = isOnTheLeft(place) ? 1 : -1;
    auto& traveller = part<qnHeroAvatar>("traveller");
    traveller.refresh(g_Self::getHeadId());
    traveller.position = place;
    // A negative x scale mirrors the figure, which happens on the left half.
    traveller.scale = {-inward * Small, Small};

    Panel awards(*awards_);
    // At x = 200 the awards' left edge is at 250, and at x = 500 their right edge is at 450, so
    // they extend towards the middle on both sides.
    awards_->position = place + Point{inward * Beside.x, Beside.y};
    awards_->anchor.x = isOnTheLeft(place) ? 0 : 1;
    awards.text("level", "%d-%d", record->fid, record->index);
    awards.slots("awards").fill(AwardList(record->awardList.begin(), record->awardList.end()));
}

void tzForceLevelWnd::onFight() {
    constexpr Point AboveStage{0, 80};
    if (!record) return;
    // On a hidden map the sword would be pointless, so the fight goes on at once.
    if (!isShow()) return onBoss();
    auto& sword = part<qnUIAnimation>("sword");
    // The sword belongs to "strike" and not to the map's ground, so the figure's place is
    // converted by way of screen coordinates.
    sword.position = part("strike").ownPoint(part("traveller").screenPoint({})) + AboveStage;
    sword.refreshBone("ui_tuitu_jian/ui_tuitu_jian");
    sword.setAnimation("animation");
    show("strike");
    showModelWnd();
    run("sword")
        .wait(SwordFalls)
        .then([] { g_Audio->playSound("audio/sound/tz_attack_lxh_rx.mp3"); })
        .wait(SwordRests)
        .then([this] {
            show("strike", false);
            hideModelWnd();
            // The window may have been hidden in the meantime, and then no fight should open. The
            // two lines above run in either case, to undo what was shown before the sword fell.
            if (isShow()) onBoss();
        });
}

void tzForceLevelWnd::onBoss() const {
    if (!record) return;
    if (record->isBig()) showLevelWnd(*record);
    else previewLevel(record->id);
}

void previewLevel(int levelId) {
    // The answer to this request opens the line-up, in force_messages.cpp.
    if (afford(EMoneyType::Tili, ForceTili)) send(GS_Force_FightPreview_Req{levelId});
}

void showForceLevelWnd(int chapter, int stage) { openWnd<tzForceLevelWnd>(chapter, stage); }
WINDOW(tzForceLevelWnd, [] { showForceLevelWnd(campaign->getCurForceId()); })
