// Every effect that isn't a fighter's own animation: on a fighter, at a place on the field, or in flight. Each is a row
// of qnHeroEffectTable.
#pragma once
#include "game/battle/field/hero_view.h"
#include "game/battle/rules/missiles.h"

struct HeroEffectRow;

// The rotation that points a picture at `to`. The picture must face right if `to` is to the right, and otherwise left.
float getDegree(Point from, Point to);

std::unique_ptr<Skeleton> makeEffect(int effectId, const char* use);  // null: a warning has named the `use`
// Plays after the wait and then disappears, unless it loops. `other` replaces the row's sequence.
void playEffect(Skeleton& effect, const HeroEffectRow& row, std::string_view other, float wait);

class qnEffectSystem {
public:
    explicit qnEffectSystem(Node& ground) : ground_(ground) {}

    void createInstantEffect(HeroView& view, const cue::Effect& effect);
    void createBombEffect(const cue::Bomb& bomb);
    void removeByHero(const qnHero& hero);
    void removeByEffectId(const qnHero& hero, int effectId);

    // Draws a missile where it is at that tick. Once it has arrived, the next `sweepMissiles` removes it.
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
    std::map<int, Flying> missiles_;  // by flight id
};
