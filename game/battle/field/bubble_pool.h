// The numbers and words that rise over fighters. The pool is the layer that they fly on; a bubble that has ended stays in
// it, unseen, for the next one of its class. The battle has a pool, and so has the idle battle.
#pragma once
#include "engine/scene/node.h"
#include "game/battle/rules/cues.h"

// Into so many nearly equal parts, which add up to it. None is 0: a small number gives fewer.
std::vector<std::int64_t> splitNumber(std::int64_t number, int pieces);

class qnBubblePool : public Node {
public:
    // `from` is just over a fighter's head; `range` scatters numbers that come together to both sides.
    void showNumBubble(Point from, ECombatBubble kind, std::int64_t value, float delay, int range);
    void showViolentBubble(Point from, ECombatBubble kind, std::int64_t value, int range);
    // Rides on the hero, so high over his feet, and replaces the word that he had.
    void showTextBubble(Node& hero, float height, ECombatBubble kind, float delay, float duration);
    void showEnergyBubble(Point from, int value, float delay);
    void showDiedBubble(Point from, float delay);
    void showReviveBubble(Point from, float delay);

    void showIdleNumBubble(Point from, ECombatBubble kind, std::int64_t value);
    void showIdleViolentBubble(Point from, ECombatBubble kind, std::int64_t value);

    void arrange() override;
    void updateBubbleTimeScale();  // so that they can be read at every battle speed
    float width = 0;               // of what can be seen: no text hangs over its edges. 0: it has none

private:
    enum Class { Number, Violent, Text, Energy, Died, Revive, IdleNumber, IdleViolent, Classes };
    struct Bubble;

    Bubble& take(Class, const Node* hero = nullptr);
    void fly(Bubble&, Point from, Act motion);

    std::array<std::vector<Bubble*>, Classes> lists_;
};
