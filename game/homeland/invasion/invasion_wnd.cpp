// An announced invasion: the invaders march on a turning ground, and once all are beaten, the boss waits there.
#include "game/common/foundation/server_clock.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/quality.h"
#include "game/homeland/invasion/invasion.h"
#include "game/homeland/map/build_picture.h"
#include "game/homeland/state/home_handler.h"
#include "game/homeland/windows.h"

constexpr int GroundTiles = 16, Runners = 4;
constexpr float GroundRadius = 716, RunnerStep = 8;  // degrees, or a hundred units along the ground
constexpr float SecondsATurn = 20, BossAngle = 10;

// Places the node on the ground, that many degrees from the top.
static void standAt(Node& node, float degrees) {
    // Angles count from the top, so the sine gives x and the cosine y: 0 degrees is (0, 716) and
    // 90 degrees is (716, 0). The node is rotated by the same angle, so it leans with its place on
    // the circle.
    float radians = degrees * std::numbers::pi_v<float> / 180;
    node.position = {GroundRadius * std::sin(radians), GroundRadius * std::cos(radians)};
    node.rotation = degrees;
}

void showInvaderMarks(Node& row, std::string_view nobody) {
    const HomeForceInfo& force = homeland().ForceInfo;
    // The list holds only invaders still to be fought: 5 in all with 2 left makes 3 beaten.
    int beaten = force.EnemyCount - int(force.EnemyList.size());
    for (int n = 0; Node * mark : row.children()) {
        std::string_view invader = n < beaten ? "image/tz_homeland/fight_ok.png" : "image/tz_homeland/fight_ing.png";
        // The counter moves on here, after the picture for an invader was chosen with its old
        // value. With 3 of 5 beaten, marks 0 to 2 show the beaten picture, 3 and 4 the fighting
        // one, and the rest nobody.
        Panel(*mark).picture("", n++ < force.EnemyCount ? invader : nobody);
    }
}

namespace {
// The ground and the figures hang side by side on one hub, and only the ground turns, so the
// runners seem to advance while staying in place. Refresh picks the stage: invaders left means a
// turning ground with runners, none left means a still ground with the boss.
class tzHomeLandForceWnd : public qnBaseWnd {
public:
    tzHomeLandForceWnd() : qnBaseWnd("homeland/homeland_force", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        layGround();
        // The figures are made once and then reused, shown or hidden, by every refresh. They
        // belong to the hub and not to the ground, or they would be carried round with it.
        for (auto& runner : runners) runner = &hub.add<qnHeroAvatar>();
        onTap("fight", askNextInvasionFight);
        onEvent(Event_HomelandForce_FightResult_Ack, [this] { refresh(); });
        onEvent(Event_HomelandBoss_FightResult_Ack, [this] { refresh(); });
    }

    void refresh() {
        auto& force = homeland().ForceInfo;
        bool isBossStage = force.EnemyList.empty();
        text("number", force.ForceId);
        if (auto* tower = home->getMainBuild()) part<tzHomeLandBuildAnim>("tower").refresh(tower->Type, tower->Level);
        picture("sky", isBossStage ? format("image/tz_bg/bg%d.jpg", force.BossId + 2) : "backdrop/voyage_night");
        turnGround(!isBossStage);
        if (isBossStage) showBoss(force.BossId);
        else showRunners(force.EnemyList);
        showInvaderMarks(part("markers"), "homeland/march/nobody");
        text("left", homeDuration(double(force.StartTm - serverSecond())));
    }

    void onFrameUpdate(float) override {
        // The exchange stores the current second and returns the old one, so the rest runs at most
        // once a second and not on every frame.
        if (std::exchange(shownSecond, serverSecond()) == serverSecond()) return;
        // When the start is reached, the state is no longer Announced and the march has nothing
        // more to show.
        if (home->getForceState() != EForceState::Announced) return hide();
        text("left", homeDuration(double(homeland().ForceInfo.StartTm - serverSecond())));
    }
    void onShow() override {
        shownSecond = serverSecond();
        say("name", 13179);  // "Invaders are coming"
    }

private:
    void layGround() {
        for (int i = 0; i < GroundTiles; ++i) {
            // Four pictures repeat around the circle, with a tile every 22.5 degrees: tile 5 uses
            // picture 1 and stands at 112.5 degrees.
            auto& tile = ground.add<Sprite>(format("homeland/march/%d", i % 4));
            tile.anchor = {0.5f, 0.1f};
            standAt(tile, 360.f * float(i) / GroundTiles);
        }
        ground.add<Sprite>("homeland/march/earth");
    }

    void turnGround(bool turns) {
        // Every refresh comes through here, so the old turn is stopped first. Otherwise a second
        // one would be added to it and the ground would speed up.
        ground.stop("turn");
        if (turns) ground.run(forever(rotateBy(SecondsATurn, 360)), "turn");
        for (Node* tile : ground.children()) tile->color = turns ? White : FORCE_COLOR_GRAY;
    }

    // The same figures serve as runners and as the boss, so visibility, avatar, direction and
    // place are all set again. A caller who wants another direction has to change the scale after
    // this call.
    qnHeroAvatar& showFigure(int index, int avatarId, float degrees) {
        qnHeroAvatar& figure = *runners[index];
        figure.visible = true;
        figure.refreshHeadAvatar(avatarId);
        figure.scale = {-1, 1};
        standAt(figure, degrees);
        return figure;
    }

    void showRunners(const std::vector<HomeInvader>& invaders) {
        // At most the first four invaders are shown, at 0, 8, 16 and 24 degrees. Figures without
        // an invader are hidden, so a shrinking list leaves none behind.
        for (int i = 0; i < Runners; ++i)
            if (i < std::ssize(invaders)) showFigure(i, invaders[i].HeadId, float(i) * RunnerStep).playMoveAnimation();
            else runners[i]->visible = false;
    }

    void showBoss(int bossId) {
        // An empty list hides all the runners before the first figure is used again for the boss.
        showRunners({});
        // A negative template id means there is no figure to show, and the ground stays empty.
        if (getBossTemplateId(bossId) < 0) return;
        showFigure(0, getBossTemplateId(bossId), BossAngle).playIdleAnimation();
        runners[0]->scale = {1, 1};  // the boss is drawn facing left
    }

    // The hub must be declared before the ground, which is added to it. Both are ready before the
    // constructor's body lays the tiles and adds the runners.
    Node& hub = part("world").add();
    Node& ground = hub.add();
    std::array<qnHeroAvatar*, Runners> runners{};
    std::int64_t shownSecond = 0;
};
}

void showHomeLandForceWnd() { openWnd<tzHomeLandForceWnd>(); }

// The sample account's invasion is already under way, so this moves its start into the future.
static void announceSample(bool bossStage) {
    auto& force = home->HomelandInfo.ForceInfo;
    // This is a copy, so the list can be put back after the window has been opened.
    const auto invaders = force.EnemyList;
    force.StartTm = force.EndTm - 1;
    // Refresh takes an empty list for the boss's stage, so clearing it is enough to show that
    // stage.
    if (bossStage) force.EnemyList.clear();
    showHomeLandForceWnd();
    force.EnemyList = invaders;
}
WINDOW(tzHomeLandForceWnd, [] { withHomeland([] { announceSample(false); }); })
WINDOW(tzHomeLandForceWnd__Boss, [] { withHomeland([] { announceSample(true); }); })
