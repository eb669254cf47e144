// What each of the first nine levels teaches, in the line-up and in the battle.
#include "game/city/lessons/lessons.h"

#include "engine/base/at_start.h"
#include "engine/scene/layout/layout.h"
#include "game/battle/line_up/embattle_wnd.h"
#include "game/battle/screen/arms_relation_wnd.h"
#include "game/battle/screen/combat_wnd.h"
#include "game/heroes/collection/formation_handler.h"

constexpr int Catapulter = 1192;
constexpr int FirstFreeSlot = 1, BackSlot = 5, NoSlot = 7;
constexpr float OverTheCards = 640;  // height of a tip in a battle

// Both references are taken without a check, so call these only while the window in question
// exists.
static tzEmbattleWnd& lineUpWnd() { return *findWnd<tzEmbattleWnd>(); }
static qnCombatWnd& battleWnd() { return *findWnd<qnCombatWnd>(); }
static int teamSize() { return g_Self::kFormation->getWorkingHeroCount(); }

// Installed once at startup and left in place. The rules ask for the current step at each drag, so
// nothing has to be undone when a lesson ends.
static const AtStart narrowsDragging([] {
    g_DragLesson.mayLift = [](int slot) { return g_Guide->guideId() != GUIDE_STEP_Force003 || slot == FirstFreeSlot; };
    g_DragLesson.mayDropOn = [](int slot) {
        int step = g_Guide->guideId();
        // In the third level only slot 5 accepts a hero, in the fourth only NoSlot; in the other
        // steps every slot passes.
        return step == GUIDE_STEP_Force003 ? slot == BackSlot : step != GUIDE_STEP_Force004 || slot == NoSlot;
    };
});

namespace {
// Pauses the battle for as long as this lives.
struct BattleWaits : BattleHold {
    // A script keeps this as a local, so the battle goes on when the script finishes or is
    // destroyed. release() lets it run earlier, and hold() stops it again.
    BattleWaits() { hold(); }
};

// Draws something over the line-up for as long as this lives.
class Mark {
public:
    Mark(std::string_view kind, std::string_view slot, Point offset = {}) {
        Node& node = Windows::layer()->adopt(loadLayout(format("entry/%s", kind)), 1);
        // Lets the player's touches through to the slots beneath the drawing.
        node.touchable = false;
        node.anchor = {0.5f, 0.5f};
        node.position = placeOf(slot) + offset;
        node_ = &node;
    }
    // A copy would share the node, and the first of the two to go would remove it for both.
    Mark(const Mark&) = delete;
    ~Mark() {
        // The node may already have gone with its layer; the weak pointer is then empty.
        if (node_) node_->remove();
    }
    void glideTo(std::string_view slot) const {
        // One round takes 1.9 seconds: jump to the start, fade in for 0.3, glide for 1, rest for
        // 0.3, fade out for 0.3. The start is the position at the time of the call.
        node_->run(forever(sequence(moveTo(0, node_->position), fadeTo(0.3f, 1), moveTo(1, placeOf(slot), Ease::InOut),
                                    delay(0.3f), fadeTo(0.3f, 0))));
    }

private:
    static Point placeOf(std::string_view slot) {
        // Slots and marks have different parents, so the slot's centre goes through screen
        // coordinates into those of the layer.
        return Windows::layer()->ownPoint(lineUpWnd().part(slot).screenRect().center());
    }
    Weak<Node> node_;
};
}

// ---- In the line-up

static Script explainRows() {
    // The mark takes its place from the slot's rectangle when it is created, so the slot has to be
    // reached first.
    co_await reach("tzEmbattleWnd.slot1");
    Mark own("guide_arrow", "slot1", {-80, -90});
    co_await tip(3003, 350);
}

static Script teachPlaces() {
    co_await dialogue(3001);
    // Asked again on a later try at the level: a line-up that is already right needs no lesson.
    if (lineUpWnd().isGuideHeros_10003()) co_return;
    // With a single hero there is nobody to spare for the drag, so the catapulter joins first.
    if (teamSize() < 2) {
        Target card = format("tzEmbattleWnd.heroes.hero%d", Catapulter);
        co_await tipAt(card, 3002, 900);
        co_await finger(card);
        toggleInLineUp(Catapulter);
    }
    co_await explainRows();
    Mark hand("guide_drag", "slot1");
    hand.glideTo("slot5");
    // Closing the line-up ends the wait too; the hand then vanishes with this function.
    co_await until([] { return lineUpWnd().isGuideHeros_10003() || !lineUpWnd().isShow(); });
    hideWnd("tzArmsRelationWnd");
}

static Script showLegend() {
    co_await tip(4001, 300);
    lineUpWnd().show("layerLegend");
    co_await finger("tzEmbattleWnd.spriteLegendIcon");
    lineUpWnd().onTechTouch();
    co_await tipAt("tzTechChangeWnd.legend1.icon", 4002, 500);
    co_await press("tzTechChangeWnd.close");
    co_await tip(4003);
}

static Script fillTeam() { return press("tzEmbattleWnd.btnAuto"); }

static Script teachAutoLineUp() {
    co_await tipAt("tzEmbattleWnd.btnAuto", 5001);
    co_await fillTeam();
}

static Script bringDrawnHero() {
    // fight() repeats the line-up lesson after a defeat, and by then the team may already be full
    // enough.
    if (teamSize() >= 4) co_return;
    co_await tip(6006);
    co_await fillTeam();
}

static Script bringVolunteers() {
    if (teamSize() >= 5) co_return;
    co_await dialogue(8001);
    co_await fillTeam();
}

// ---- In the battle

static Script teachBigSkill() {
    BattleWaits pause;
    qnCombatHeroUI& card = *battleWnd().heroUIList.front();
    // Fills the hero's energy, so that his skill is ready whatever happened in the battle so far.
    if (card.hero) g_CombatSystem->command(Command::FullMorale, card.hero->serial);
    co_await tipAt("qnCombatWnd.card1", 2002);
    co_await finger("qnCombatWnd.card1");
    // The battle must run again before the touches below, or the skill could not start and the
    // loop would not end.
    pause.release();
    hideGuideWnd();
    // Goes on until the energy has been spent, the hero is dead or gone, or the battle is over.
    while (card.hero && !card.hero->isDie() && card.hero->curMp >= qnHero::maxMp && card.hero->battle.isFighting()) {
        card.onTouch();  // the hero may be in the middle of a blow, and the touch then waits
        co_await NextFrame{};
    }
}

static Script teachArms() {
    BattleWaits pause;
    co_await tipAt("qnCombatWnd.armsTip", 3004, 770);
    showArmsRelationWnd();
    co_await press("tzArmsRelationWnd.close");
}

static Script teachLegend() {
    BattleWaits pause;
    g_CombatSystem->command(Command::LegendEnergy, qnCombatLegend::FullEnergy);
    co_await tipAt("qnCombatWnd.legend", 4004, OverTheCards);
    co_await finger("qnCombatWnd.legend");
    pause.release();
    battleWnd().onLegendTouch();
    // A battle that ends during the skill also ends the wait. That is checked first, before the
    // battle itself is looked at.
    co_await until([] { return !g_isFighting() || !g_CombatSystem->battle().left.legend.isExecBigSkilling(); });
    // Paused again, so that the closing dialogue doesn't cost the player any rounds.
    pause.hold();
    co_await dialogue(4005);
}

// `enemy`: position in the wave, from 1.
static Script focusOn(int enemy) {
    co_await finger("qnCombatWnd.focus");
    battleWnd().onFocus();
    // With no focus window there is no target to point at, so the step ends here.
    if (!Windows::shown("tzCombatFocusWnd")) co_await endStep();
    Target aim = format("tzCombatFocusWnd.target%d", enemy);
    if (aim.node()) co_await press(aim);  // else the enemy has already fallen, and the player picks another
}

static Script teachFocus() {
    constexpr int Healer = 4;
    BattleWaits pause;
    co_await tipAt("qnCombatWnd.focus", 7002, OverTheCards);
    co_await focusOn(Healer);
}

// The new speed and the automatic mode take effect in the battle once the pause ends with this
// function.
static Script teachSpeedAndAuto() {
    constexpr int SecondSpeed = 2;
    BattleWaits pause;
    co_await tip(8002, OverTheCards);
    co_await finger("qnCombatWnd.speed");
    battleWnd().onMuilt(SecondSpeed);
    co_await finger("qnCombatWnd.auto");
    battleWnd().onAuto();
}

static Script focusOnBoss() {
    constexpr int Boss = 3;
    BattleWaits pause;
    co_await tip(9001, OverTheCards);
    co_await focusOn(Boss);
}

// Fields left out keep their defaults: no script, no change of energy, first wave and first round.
// The fourth level, for example, takes 50 energy at the start and teaches the legend from round 2;
// the ninth waits for wave 2.
static const Lesson lessons[] = {
    {.level = GUIDE_STEP_FRISTIN, .lineUp = [] { return tip(1003); }},
    {.level = GUIDE_STEP_Force002, .lineUp = [] { return tip(2001); }, .round = 3, .battle = teachBigSkill},
    {.level = GUIDE_STEP_Force003, .lineUp = teachPlaces, .battle = teachArms},
    {.level = GUIDE_STEP_Force004, .lineUp = showLegend, .legendEnergy = -50, .round = 2, .battle = teachLegend},
    {.level = GUIDE_STEP_Force005, .lineUp = teachAutoLineUp},
    {.level = GUIDE_STEP_Force006, .beforeBoss = growTheTeam, .lineUp = bringDrawnHero},
    {.level = GUIDE_STEP_Force007,
     .lineUp = [] { return tipAt("tzEmbattleWnd.enemy6", 7001, 200); },
     .legendEnergy = -10,
     .battle = teachFocus},
    {.level = GUIDE_STEP_Force008, .lineUp = bringVolunteers, .legendEnergy = -50, .battle = teachSpeedAndAuto},
    {.level = GUIDE_STEP_Force009, .wave = 2, .battle = focusOnBoss},
};
// Exists for its side effect: the lessons are registered while the program starts. all_of stops at
// the first false, so registerLesson has to return true for the later ones to follow.
static const bool known = std::ranges::all_of(lessons, registerLesson);
