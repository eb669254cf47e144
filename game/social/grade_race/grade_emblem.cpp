/*
 * Draws a grade from two animated layers and a row of stars. The nodes are made once in the
 * constructor; refreshGradeId gives them the pictures and star count of a grade, and the enter and
 * exit calls then only change animations. A grade has to be set first, because starCount_ starts
 * at 0 and no star would appear.
 */
#include "game/social/grade_race/grade_emblem.h"

#include "engine/scene/layout/tag.h"
#include "game/common/tables/contest_tables.h"

constexpr Size EmblemSize{300, 300};
constexpr Point Middle{150, 125};
constexpr float FirstStarDelay = 0.4f, NextStarDelay = 0.1f;
// Offsets from Middle. Two stars use row 1 and stand at (120, 270) and (180, 270); the unused
// places in a row are not read.
constexpr Point StarPlaces[5][5] = {{{0, 150}},  // by number of stars
                                    {{-30, 145}, {30, 145}},
                                    {{-55, 125}, {0, 150}, {55, 125}},
                                    {{-75, 125}, {-26, 150}, {26, 150}, {75, 125}},
                                    {{-90, 120}, {-45, 135}, {0, 150}, {45, 135}, {90, 120}}};

static LayoutTag<tzGradeEffect> tag{"gradeEmblem"};

tzGradeEffect::tzGradeEffect() {
    setSize(EmblemSize);
    for (auto& layer : layers_) {
        layer = &add<qnUIAnimation>();
        layer->position = Middle;
    }
    for (auto& star : stars_) {
        star = &add<qnUIAnimation>();
        star->refreshBone("effect/spine/ui_shengji_shengxing1_star/ui_shengji_shengxing1_star");
    }
    hideStars();
}

void tzGradeEffect::refreshGradeId(int gradeId) {
    if (auto grade = qnGradeTable.getRecord(gradeId)) {
        layers_[0]->refreshBone(grade->spine);
        layers_[1]->refreshBone(grade->spine2);
        // Keeps the indexes into StarPlaces and stars_ in range: a table value of 7 shows 5 stars.
        starCount_ = std::clamp(grade->star, 0, int(stars_.size()));
        showStars();
    }
    for (auto* layer : layers_) layer->setAnimation("loop", true);
    for (auto* star : stars_) star->setAnimation("loop", true);
}

void tzGradeEffect::playerEnter() {
    for (auto* layer : layers_) layer->playAnimationOnce("enter", "loop");
}

void tzGradeEffect::playerExit() {
    for (auto* layer : layers_) layer->setAnimation("exit");
}

void tzGradeEffect::showStars() {
    hideStars();
    for (int i = 0; i < starCount_; ++i) {
        stars_[i]->position = Middle + StarPlaces[starCount_ - 1][i];
        stars_[i]->visible = true;
    }
}

void tzGradeEffect::hideStars() {
    // Without this, a step still waiting from playStarsEnter would show its star again afterwards.
    stop("stars");
    for (auto* star : stars_) star->visible = false;
}

void tzGradeEffect::playStarsEnter() {
    hideStars();
    std::vector<Act> steps;
    for (int i = 0; i < starCount_; ++i) {
        // Three stars appear after 0.4, 0.5 and 0.6 s, the third with "enter2".
        steps.push_back(delay(i == 0 ? FirstStarDelay : NextStarDelay));
        steps.push_back(call([star = stars_[i], isLast = i + 1 == starCount_] {
            star->visible = true;
            star->playAnimationOnce(isLast ? "enter2" : "enter1", "loop");
        }));
    }
    run(all(std::move(steps), true), "stars");
}

void showGradeBadge(Panel badge, int gradeId) {
    badge.part<tzGradeEffect>("emblem").refreshGradeId(gradeId);
    badge.text("gradeName", qnGradeTable[gradeId].name);
}
