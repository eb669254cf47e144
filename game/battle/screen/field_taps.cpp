/*
 * Draws the ring of a timed tap and the energy balls, and turns touches on them into calls to
 * g_CombatSystem. The ring keeps no time of its own: update() reads the battle's ring and the
 * driver's progress, and moves the skeleton to match. What showGrade() displays stays until
 * update() finds no qte attack running, and then fades.
 */
#include "game/battle/screen/field_taps.h"

#include "engine/scene/layout/layout.h"
#include "game/battle/system/combat_system.h"
#include "game/battle/system/driver.h"
#include "game/common/window/panel.h"

// Indexed by EQTEEval, so the order must follow that enum.
constexpr std::array Grades{"bad", "good", "great", "perfect"};
constexpr float GradePace = 0.5f;
constexpr float BallExit = 0.6f;  // seconds

TimedTap::TimedTap(const BattleField& field)
    : field_(field),
      face_(adopt(loadLayout("battle/combat_qte"))),
      grade_(Panel(face_).part("grade")),
      ring_(Panel(face_).part<qnUIAnimation>("ringFigure")) {
    ring_.speed = 0;  // driven by the clock that grades the tap
    // Reacts to the press, not the release, because the moment of the touch is what gets graded.
    Panel(face_).part<Button>("ring").onEvent = [](std::string_view event) {
        if (event == "down") g_CombatSystem->tapRing();
    };
    update();
}

void TimedTap::update() {
    const qnCombatQte& qte = g_CombatSystem->battle().qte;
    const qnCombatQte::Ring& ring = qte.ring();
    ring_.visible = ring.shown;
    Panel(face_).show("ring", ring.shown && !ring.graded);
    // acting() keeps a fade that is under way from being started again by the next update.
    if (grade_.visible && !grade_.acting() && !qte.getQteAttack())
        grade_.run(sequence(delay(1), fadeTo(0.25f, 0), show(false)));
    if (!ring.shown || !ring_.skeleton) return;

    // A new serial means another ring: it moves to its target and starts open again.
    if (std::exchange(serial_, ring.serial) != ring.serial) {
        if (const HeroView* target = field_.viewOf(ring.target)) position = target->getFocusPos();
        ring_.setAnimation("animation");
        drawn_ = 0;
    }
    // Never runs backwards. With 0.4 drawn, progress 0.5 and an animation of 2 seconds, the
    // skeleton advances by 0.2 seconds.
    float closed = std::max(drawn_, g_CombatSystem->driver().ringProgress());
    ring_.skeleton->advance((closed - std::exchange(drawn_, closed)) * ring_.skeleton->duration("animation"));
    ring_.opacity = ring.graded ? 0.35f : 1;
}

void TimedTap::showGrade(EQTEEval grade) {
    const char* name = Grades[int(grade)];
    Panel(grade_).state("", name);
    Panel(grade_).part<qnUIAnimation>("gradeFigure").setAnimation(name, false, GradePace);
    // Stops the fade of an earlier grade, which would otherwise hide this one.
    grade_.stopActions();
    grade_.visible = true;
    grade_.opacity = 1;
}

qnCombatEnergyBall::qnCombatEnergyBall(int ball, Point place) {
    position = place;
    Panel face(adopt(loadLayout("battle/combat_energyball")));
    orb_ = &face.part<qnUIAnimation>("orb");
    orb_->playAnimationOnce("enter", "loop");
    auto& button = face.part<Button>("ball");
    button.id = format("ball%d", ball);
    button.onTap = [ball] { g_CombatSystem->command(Command::Ball, ball); };
}

void qnCombatEnergyBall::leave() {
    touchable = false;
    orb_->setAnimation("exit");
    run(sequence(delay(BallExit), removeSelf()));
}
