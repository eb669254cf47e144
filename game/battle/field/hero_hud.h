// The display over a fighter's head: health, morale, shield and charge bars, arms, and buff icons.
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
