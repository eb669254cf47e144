// A grade as a picture: two animated layers with up to five stars above them. In a layout <gradeEmblem id="emblem"/>,
// and part<tzGradeEffect>("emblem").refreshGradeId(12).
#pragma once
#include "game/common/foundation/animation.h"
#include "game/common/window/panel.h"

class tzGradeEffect : public Node {
public:
    tzGradeEffect();

    void refreshGradeId(int gradeId);  // ignores an unknown grade
    void playerEnter();
    void playerExit();

    void hideStars();
    void playStarsEnter();  // one after the other, the last one with a bang

private:
    void showStars();

    std::array<qnUIAnimation*, 2> layers_;
    std::array<qnUIAnimation*, 5> stars_;
    int starCount_ = 0;
};

void showGradeBadge(Panel badge, int gradeId);  // fills a <gradeBadge/>: the emblem above the grade's name
