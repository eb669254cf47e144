// A place on a fighter where buff effects loop: at the head, in front or on the ground. Several effects take turns.
#pragma once
#include "engine/scene/node.h"
#include "game/battle/rules/hero.h"

class qnHeroBuff : public Node {
public:
    qnHeroBuff(const qnHero& hero, bool mirrored) : hero_(hero), mirrored_(mirrored) {}

    void showBuffEffect(int buffId, std::string_view name);
    void update();
    const std::string& curSequenceName() const { return showing_; }  // empty: nothing shows

private:
    struct Loop {
        int buffId;
        std::string name;
    };
    void show(const std::string& name, bool begins = false);

    const qnHero& hero_;
    const bool mirrored_;
    std::vector<Loop> buffList;  // the next one to show comes first
    std::string showing_;
    double lastBuffTime = 0;
};
