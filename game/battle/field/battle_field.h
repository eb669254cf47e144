// The visible battle: fighters, flags, effects, darkness and bubbles, in the battle's own 720 x 1480. It shows the
// battle's cues, reads the rest each frame, and never answers. It runs on battle time, so a pause stops it.
#pragma once
#include "engine/scene/sprite.h"
#include "game/battle/field/bubble_pool.h"
#include "game/battle/field/effect_system.h"
#include "game/battle/field/preload.h"
#include "game/heroes/flags/flag_figure.h"

class BattleField : public Node, public Roaming {
public:
    explicit BattleField(const Battle& battle);

    void take(const Cue& cue);
    void update(double battleSeconds);  // call after taking the cues of that time
    void onTick(float dt) override;
    void arrange() override;  // keeps both teams in sight

    HeroView* viewOf(const qnHero* hero) const;  // null: not on the field
    FlagFigure& flagOf(int side) const { return *flags_[side - ForceType::Left]; }
    Point shakeOffset() const;  // how far the whole scene is shifted right now

private:
    const Battle& battle_;
    Node& ground_;

public:
    Node& touchable;  // above fighters and effects, below the bubbles: for things the player can tap
    qnBubblePool& bubbles;

private:
    void show(const cue::Join&);
    void show(const cue::Leave&);
    void show(const cue::Bomb&);
    void show(const cue::Sound&);
    void show(const cue::Wave&);
    void show(const cue::FlagActs&);
    void show(const cue::GuardsFlee&);
    // What happens to a single fighter.
    void show(HeroView&, const cue::Animation&);
    void show(HeroView&, const cue::Fade&);
    void show(HeroView&, const cue::Number&);
    void show(HeroView&, const cue::Text&);
    void show(HeroView&, const cue::Died&);
    void show(HeroView&, const cue::Revived&);
    void show(HeroView&, const cue::PassiveIcon&);
    void show(HeroView&, const cue::Rune&);
    void show(HeroView&, const cue::BuffLoop&);
    void show(HeroView&, const cue::Effect&);
    void show(HeroView&, const cue::EffectEnd&);

    int depthOf(const HeroView& view) const;
    void updateDarkness();

    qnEffectSystem effects_{ground_};
    Fill& dark_;
    qnUIAnimation& shake_;
    qnCombatPreLoad& preload_;
    std::array<FlagFigure*, 2> flags_{};
    std::vector<HeroView*> views_;
    bool darkened_ = false;
    float owed_ = 0;  // battle seconds for the next frame to catch up
};
