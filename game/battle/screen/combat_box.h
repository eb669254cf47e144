// Against a world or guild boss: the damage so far against the next threshold, and a box for each one that is passed.
// The boxes are only for the eye; the server pays by the damage.
#pragma once
#include "game/common/tables/hero_tables.h"
#include "game/common/window/panel.h"

using HurtThresholds = std::vector<std::int64_t>;  // rising
HurtThresholds thresholdsOf(const auto& boxes) {
    HurtThresholds all;
    for (auto& box : boxes) all.push_back(box.Hurt);
    std::ranges::sort(all);
    return all;
}

// Each of these modes says where its boss's thresholds come from: g_bossHurtList[COMBAT_TYPE_WORLDBOSS] = [] { ... };
inline std::map<int, std::function<HurtThresholds()>> g_bossHurtList;

class qnCombatBox : public Panel {
public:
    explicit qnCombatBox(Node& panel);

    // Boxes fall from `from` on the `ground`, and go with it.
    void refresh(HurtThresholds thresholds, const HeroRow* boss, Node& ground, Point from);
    void update(std::int64_t damage);

private:
    void showSkill(const HeroRow& boss);
    void drop(int number);
    void collect(Button& box, int number);

    HurtThresholds thresholds_;
    Weak<Node> ground_;
    Point from_;
    int lastBoxCount = 0, collectBox = 0;
    std::int64_t shownDamage_ = -1;
};
