/*
 * Draws the battle from two sources: cues, which arrive one at a time through take, and the
 * battle's state, which update reads. A Join cue creates a fighter's view and a Leave cue drops
 * it; in between, viewOf finds it, and cues for heroes without a view are skipped. update also
 * saves up battle time, which onTick turns into the speed of the ground, so that everything
 * standing on it moves in step with the battle. Cues have to come before update, because depths,
 * missiles and darkness are worked out for the views present at that moment.
 */
#include "game/battle/field/battle_field.h"

#include "game/battle/field/depth.h"
#include "game/battle/field/seen_at.h"
#include "game/battle/rules/battle.h"
#include "game/common/foundation/audio.h"

constexpr Size FieldSize{720, 1480};
constexpr float DarkOpacity = 180 / 255.f, DarkFade = 0.08f;
constexpr float LeaveFade = 0.3f;  // of the last wave's fallen, when the next one comes
constexpr float FlagScale = 0.5f, FlagSky = 1500, FlagFall = 0.3f;
constexpr float ShakeStrength = 2, ShakePace = 1.1f;

static Point flagHome(int side) { return {side == ForceType::Left ? 180.f : 550.f, FieldDepth}; }

template <class T>
static T& addAt(Node& ground, int depth) {
    return ground.adopt(std::make_unique<T>(), depth);
}

BattleField::BattleField(const Battle& battle)
    : battle_(battle),
      ground_(add()),
      touchable(addAt<Node>(ground_, Depth::Touchable)),
      bubbles(addAt<qnBubblePool>(ground_, Depth::Bubbles)),
      dark_(addAt<Fill>(ground_, Depth::Dark)),
      shake_(ground_.add<qnUIAnimation>()),
      preload_(add<qnCombatPreLoad>(battle)) {
    id = "field";
    bubbles.width = FieldSize.width;
    dark_.id = "dark";
    // Twice the field's size, so that the darkness still covers what shows beyond the edges when
    // arrange shrinks the field.
    dark_.setSize(FieldSize * 2);
    dark_.position = {FieldSize.width / 2, FieldSize.height / 2};
    dark_.opacity = 0;
    shake_.refreshBone("effect/spine/doudong");
    for (int side : {ForceType::Left, ForceType::Right}) {
        auto& flag = addAt<FlagFigure>(ground_, Depth::Flags);
        const BattleFlag& record = battle.side(side).flag.battleGod;
        flag.show(record.TemplateId, record.ChangeTid, record.Star);
        flag.scale = {FlagScale, FlagScale};
        flag.position = flagHome(side);
        // Two places, indexed from Left, so Right must be the number right after it.
        flags_[side - ForceType::Left] = &flag;
    }
}

HeroView* BattleField::viewOf(const qnHero* hero) const {
    auto found = std::ranges::find_if(views_, [hero](HeroView* view) { return &view->hero == hero; });
    return found == views_.end() ? nullptr : *found;
}

// ---- What lasts

void BattleField::update(double battleSeconds) {
    // Added up rather than set, so no battle time is lost if several updates come before a tick.
    owed_ += float(battleSeconds);
    for (HeroView* view : views_) {
        view->update();
        if (int depth = depthOf(*view); depth != view->order()) view->setOrder(depth);
        // At most one waiting rune per fighter starts in an update; 0 means there is none.
        if (int rune = view->takeRuneEffect()) effects_.createInstantEffect(*view, {&view->hero, rune});
    }
    // Either view may be null, for a hero who has left while the missile is still in the air.
    for (const Flight& flight : battle_.flights)
        effects_.showMissile(flight, battle_.now(), viewOf(flight.missile.attacker), viewOf(flight.missile.target));
    effects_.sweepMissiles();
    updateDarkness();
    bubbles.updateBubbleTimeScale();
    preload_.update();
}

void BattleField::onTick(float dt) {
    // If 0.04 battle seconds are owed and the frame takes 0.02, the ground runs at double speed.
    // With nothing owed it stands still. A frame of no length keeps the debt for the next one and
    // avoids dividing by zero.
    if (dt > 0) ground_.speed = std::exchange(owed_, 0) / dt;
}

// On tall phones, the scene is wider than the screen, so the fighters' field shrinks around its middle.
void BattleField::arrange() {
    const Node& scene = *parent();
    // With a screen 720 wide and a scene scaled by 1.2, the field would take 864, so it shrinks to
    // 0.83. It is never enlarged.
    const float fit = std::min(1.f, scene.parent()->size().width / (FieldSize.width * scene.scale.x));
    scale = {fit, fit};
    // Scaling works from the origin, so this shift keeps the middle where it was: at 0.75, x moves
    // by 90, and 90 + 360 * 0.75 is 360 again.
    position = Point{FieldSize.width / 2, (LowestRow + FieldDepth) / 2} * (1 - fit);
}

int BattleField::depthOf(const HeroView& view) const {
    const qnHero& hero = view.hero;
    // The caster comes first, so its place doesn't depend on its row or on being lifted.
    if (battle_.dark.attacker() == &hero) return Depth::Caster;
    bool visiting = hero.position() != hero.fixPosition;  // it stands in front of the unit it strikes
    bool struck = battle_.dark.isLifted(hero) || battle_.qte.getQteTarget() == &hero;
    // In a skill's darkness, just the units it strikes are lifted above the dark layer. When a
    // legend darkens the field without one, the fighters are all lifted.
    bool lifted = battle_.dark.isDarking() ? struck : battle_.isLegendDarkening();
    return Depth::ofFighter(view.position.y) + visiting + (lifted ? 2 * Depth::Dark : 0);
}

void BattleField::updateDarkness() {
    bool dark = battle_.dark.isDarking() || battle_.isLegendDarkening();
    // Acts on a change alone; otherwise each update would start the fade anew and it would never
    // finish.
    if (dark != std::exchange(darkened_, dark)) dark_.run(fadeTo(DarkFade, dark ? DarkOpacity : 0), "fade");
}

Point BattleField::shakeOffset() const {
    // Without a skeleton or that bone, the scene simply doesn't shake.
    auto bone = shake_.skeleton ? shake_.skeleton->bone("bone") : std::nullopt;
    return bone ? bone->position * ShakeStrength : Point{};
}

// ---- The moments. Cues without a `show` here are left to the window.

void BattleField::take(const Cue& cue) {
    std::visit(
        [this]<class Moment>(const Moment& moment) {
            // The choice is made at compile time by which overload of show exists, so a new kind
            // of cue needs no entry here, just a show. A cue about one fighter must have a member
            // called hero.
            if constexpr (requires(HeroView& view) { this->show(view, moment); }) {
                if (HeroView* view = viewOf(moment.hero)) {
                    // Has to happen before show, since numbers and texts start from the view's
                    // position.
                    view->position = seenAt(moment.hero->position());  // a guard may have just jumped in
                    show(*view, moment);
                }
            } else if constexpr (requires { this->show(moment); }) {
                show(moment);
            }
        },
        cue);
}

// The ground owns the view; views_ merely points to it, so show(Leave) must take it out of the
// list before removing it.
void BattleField::show(const cue::Join& join) { views_.push_back(&ground_.add<HeroView>(*join.hero, bubbles)); }

void BattleField::show(const cue::Leave& leave) {
    HeroView* view = viewOf(leave.hero);
    if (!view) return;
    effects_.removeByHero(*leave.hero);
    std::erase(views_, view);
    if (view->visible)
        ground_.adopt(view->takeFigure(), view->order()).run(sequence(fadeTo(LeaveFade, 0), removeSelf()), "fade");
    view->remove();
}

void BattleField::show(const cue::Bomb& bomb) { effects_.createBombEffect(bomb); }
void BattleField::show(const cue::Sound& sound) { g_Audio->playSound(sound.path); }
void BattleField::show(const cue::FlagActs& acts) { flagOf(acts.side).playAnimationOnce("phyattack"); }
void BattleField::show(const cue::GuardsFlee&) { shake_.setAnimation("animation", false, ShakePace); }

void BattleField::show(const cue::Wave& wave) {
    FlagFigure& flag = flagOf(wave.side);
    flag.position.y = FlagSky;
    auto strike = [this] {
        // A side may have no flag standing. The sound plays on landing if at least one side has
        // one.
        if (std::ranges::any_of(flags_, &FlagFigure::stands)) g_Audio->playSound("audio/sound/tz_attack_lxh_rx.mp3");
    };
    flag.run(sequence(moveTo(FlagFall, flagHome(wave.side), Ease::In), call(strike)), "land");
}

void BattleField::show(HeroView& view, const cue::Animation& animation) {
    auto& [hero, name, loop, then, blows] = animation;
    // The order of these cases matters. An attack with blows comes first and goes back to idle if
    // no follow-up is named; a looping one ignores its blows and is handled below.
    if (!blows.empty() && !loop)
        return view.anim.playAttack(name, then.empty() ? hero->getIdleWeakSequence() : then, blows);
    if (name == ANIMATION_SEQUENCE_BEHIT || name == ANIMATION_SEQUENCE_DODGE) return view.anim.react(name, then);
    if (!then.empty()) return view.anim.playAnimationOnce(name, then);
    view.anim.setAnimation(name, loop);
}

// A boss's guards only fall once they have run off the field.
static bool isOutOfSight(const HeroView& view) { return view.position.x > FieldSize.width; }

void BattleField::show(HeroView& view, const cue::Number& number) {
    if (isOutOfSight(view)) return;
    // Relies on the enum's order: the critical kinds must come from NormalViolentDecHp on.
    bool violent = number.kind >= ECombatBubble::NormalViolentDecHp;
    Point from = view.position + Point{0, view.getCombatBubbleNumHeight()};
    float wait = number.delay;
    // With a delay of 0.2 and an interval of 0.1, three pieces appear after 0.2, 0.3 and 0.4
    // seconds. Critical pieces ignore the wait and pop up together.
    for (std::int64_t value : splitNumber(number.value, number.pieces)) {
        if (violent) bubbles.showViolentBubble(from, number.kind, value, number.spread);
        else bubbles.showNumBubble(from, number.kind, value, wait, number.spread);
        wait += number.interval;
    }
}

void BattleField::show(HeroView& view, const cue::Text& text) {
    bubbles.showTextBubble(view, view.getCombatBubbleTextHeight(), text.kind, text.delay, text.duration);
}
void BattleField::show(HeroView& view, const cue::Died&) {
    if (isOutOfSight(view)) return;
    bubbles.showDiedBubble(view.position + Point{0, view.getCombatBubbleTextHeight()}, 1);
}
void BattleField::show(HeroView& view, const cue::Revived&) {
    bubbles.showReviveBubble(view.position + Point{0, view.getCombatBubbleTextHeight()}, 0);
}
void BattleField::show(HeroView& view, const cue::Fade& fade) { view.fade(fade.in, fade.seconds); }
// Just queued; update starts the effect later, so several runes at once don't cover each other.
void BattleField::show(HeroView& view, const cue::Rune& rune) { view.queueRune(rune.buffId); }
void BattleField::show(HeroView& view, const cue::PassiveIcon& icon) {
    view.popupPassiveSkillBubble(icon.skillId, icon.delay);
    // The height is asked for after the icon has popped up, so that a text already showing can
    // move to where it now belongs.
    bubbles.liftTextBubble(view, view.getCombatBubbleTextHeight());
}
void BattleField::show(HeroView& view, const cue::BuffLoop& loop) {
    view.buffAnchor(loop.anchor).showBuffEffect(loop.buffId, loop.name);
}
void BattleField::show(HeroView& view, const cue::Effect& effect) { effects_.createInstantEffect(view, effect); }
void BattleField::show(HeroView& view, const cue::EffectEnd& end) {
    effects_.removeByEffectId(view.hero, end.effectId);
}
