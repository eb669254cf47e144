// The numbers and words that rise over fighters. The pool is the layer they fly on; finished bubbles stay in it,
// hidden, until their class needs one again. The battle has a pool, and so does the idle battle.
#pragma once
#include "engine/scene/node.h"
#include "game/battle/rules/cues.h"

// Splits a number into nearly equal pieces that add up to it. None is 0, so a small number gives fewer pieces.
std::vector<std::int64_t> splitNumber(std::int64_t number, int pieces);

class qnBubblePool : public Node {
public:
    // `from` is just above a fighter's head; `range` scatters simultaneous numbers to both sides.
    void showNumBubble(Point from, ECombatBubble kind, std::int64_t value, float delay, int range);
    void showViolentBubble(Point from, ECombatBubble kind, std::int64_t value, int range);
    // Follows the hero at that height above the feet, and replaces the hero's previous word.
    void showTextBubble(Node& hero, float height, ECombatBubble kind, float delay, float duration);
    void liftTextBubble(const Node& hero, float height);  // makes way for something that appears beneath
    void showEnergyBubble(Point from, int value, float delay);
    void showDiedBubble(Point from, float delay);
    void showReviveBubble(Point from, float delay);

    void showIdleNumBubble(Point from, ECombatBubble kind, std::int64_t value);
    void showIdleViolentBubble(Point from, ECombatBubble kind, std::int64_t value);

    void arrange() override;
    void updateBubbleTimeScale();  // keeps them readable at every battle speed
    float width = 0;               // of the visible area, which no text may leave; 0: no limit

private:
    enum Class { Number, Violent, Text, Energy, Died, Revive, IdleNumber, IdleViolent, Classes };
    struct Bubble;

    Bubble& take(Class, const Node* hero = nullptr);
    void fly(Bubble&, Point from, Act motion);

    std::array<std::vector<Bubble*>, Classes> lists_;
};
