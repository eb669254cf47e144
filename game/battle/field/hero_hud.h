// What stands over a fighter's head: his health, morale, shield and charge, his arms, and the icons of his buffs.
#pragma once
#include "engine/scene/progress.h"
#include "game/battle/rules/hero.h"

class qnHeroHud : public Node {
public:
    explicit qnHeroHud(const qnHero& hero);
    void update();

private:
    void updateBuffIcons();

    const qnHero& hero_;
    Node& bars_;
    ProgressBar &hp_, &hpSecond_, &mp_, &shield_, &charge_;
    std::vector<BuffIcon> icons_;
};
