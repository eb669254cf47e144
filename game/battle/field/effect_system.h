// Every effect that is no fighter's own animation: on a fighter, at a place of the field, or flying. What it shows is a
// row of qnHeroEffectTable.
#pragma once
#include "game/battle/field/hero_view.h"
#include "game/battle/rules/missiles.h"

struct HeroEffectRow;

// The rotation that turns a picture towards `to`: one that looks to the right if that lies to the right, else to the left.
float getDegree(Point from, Point to);

std::unique_ptr<Skeleton> makeEffect(int effectId, const char* use);  // null: a warning has named the `use`
// It plays after its wait, and goes when it is over; one that loops stays. `other`: in place of the row's sequence.
void playEffect(Skeleton& effect, const HeroEffectRow& row, std::string_view other, float wait);

class qnEffectSystem {
public:
    explicit qnEffectSystem(Node& ground) : ground_(ground) {}

    void createInstantEffect(HeroView& view, const cue::Effect& effect);
    void createBombEffect(const cue::Bomb& bomb);
    void removeByHero(const qnHero& hero);
    void removeByEffectId(const qnHero& hero, int effectId);

    // Draws a missile where it is at that tick; one that has arrived is gone with the next `sweepMissiles`.
    void showMissile(const Flight& flight, int tick, const HeroView* from, const HeroView* target);
    void sweepMissiles();

private:
    struct Worn {
        const qnHero* hero;
        int effectId;
        Weak<Node> node;
    };
    struct Flying {
        Weak<Skeleton> node;
        Point from, to;
        bool seen = false;
    };
    Flying launch(const Flight& flight, const HeroView* from, const HeroView* target);
    void removeIf(const std::function<bool(const Worn&)>& goes);

    Node& ground_;
    std::vector<Worn> effectList;
    std::map<int, Flying> missiles_;  // by their flights
};
