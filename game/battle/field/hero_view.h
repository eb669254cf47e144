// A fighter on the field, with everything around the figure. It follows the battle's unit frame by frame.
#pragma once
#include "game/battle/field/hero_animation.h"
#include "game/battle/field/hero_buff.h"
#include "game/battle/field/hero_hud.h"

// Figures and their effects are drawn this much larger than the tables say, so that a hero nearly fills its row.
inline constexpr float FigureZoom = 1.46f;

class HeroView : public Node {
public:
    // Icons of passive skills pop up on `bubbles`, above everybody.
    HeroView(const qnHero& hero, Node& bubbles);
    void update();
    void onExit() override;
    void arrange() override;

    float getAnimScale() const;
    float getHudHpHeight() const;
    float getCombatBubbleNumHeight() const;
    float getCombatBubbleTextHeight() const;
    Point getFocusPos() const { return position + Point{0, getHudHpHeight() / 2}; }

    qnHeroBuff& buffAnchor(BuffPos where) { return *anchors_[where - BUFF_POS_HEAD]; }
    void popupPassiveSkillBubble(int skillId, float wait);
    void fade(bool in, float seconds);
    std::unique_ptr<Node> takeFigure();  // to be shown a little longer than the fighter exists

    // Rune effects wait in a queue, each at most once, and appear one per second.
    void queueRune(int buffId);
    int takeRuneEffect();  // 0: none is due

    const qnHero& hero;
    qnHeroAnimation& anim;

private:
    void addAnchor(BuffPos where, int order);

    Node &shadow_, &ground_;
    qnUIAnimation& focus_;
    qnHeroHud& hud_;
    std::array<qnHeroBuff*, 3> anchors_{};
    Weak<Sprite> skillIcon_;
    std::deque<int> runes_;
    double lastRuneTime_ = 0;
};
