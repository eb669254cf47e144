// The card of one of the player's heroes: how he fares, and the place to cast his big skill from.
#pragma once
#include "game/battle/rules/hero.h"
#include "game/common/foundation/animation.h"

// Something that a hero piles up: as pips when it is five at most, else as a number.
struct qnHeroEnergy {
    static constexpr int MostPips = 5;
    bool visible = false;
    int count = 0, maxCount = 1000;
    std::string texturePath = "icon/star", textureHaloPath = "effect/glow";
};

class qnCombatHeroUI : public Node {
public:
    static constexpr float Width = 118;
    explicit qnCombatHeroUI(int index);  // from 1; its button is "card1"

    void refresh(const qnHero* hero);  // none: it hides
    void update();
    void flash();                        // his big skill begins
    void lightSkill(int skillSeqIndex);  // a learned one acts

    bool canTouch() const;
    void onTouch();

    const qnHero* hero = nullptr;
    qnHeroEnergy energy;

private:
    void showSkillTip() const;
    void updateHealth();
    void updateSkills();
    void updateCounter();
    void updateGlow();
    void rest();

    Node &face_, &card_, &btnFrame, &bigCard_;
    qnUIAnimation& flash_;
    std::vector<Node*> skills_;
    int lastEnergy = 0;
    bool flashing_ = false;
};
