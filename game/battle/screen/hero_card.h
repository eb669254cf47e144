// The card of one of the player's heroes: it shows how the hero is doing, and casts the big skill.
#pragma once
#include "game/battle/rules/hero.h"
#include "game/common/foundation/animation.h"

// Something a hero collects, shown as pips if the maximum is at most five, and otherwise as a number. No skill uses it
// yet.
struct qnHeroEnergy {
    static constexpr int MostPips = 5;
    bool visible = false;
    int count = 0, maxCount = 1000;
    std::string texturePath = "icon/star", textureHaloPath = "effect/glow";
};

class qnCombatHeroUI : public Node {
public:
    static constexpr float Width = 118;
    explicit qnCombatHeroUI(int index);  // from 1; the first one's button is "card1"

    void refresh(const qnHero* hero);  // null: hides the card
    void update();
    void flash();  // when the big skill starts: enlarges the card for a moment
    bool isFlashing() const { return flashing_; }
    void lightSkill(int skillSeqIndex);  // when a learned skill acts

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
