// For a world or guild boss: the damage so far, the next threshold, and a box for each one passed. The boxes are only
// for show; the server pays by the damage.
#pragma once
#include "game/common/tables/hero_tables.h"
#include "game/common/window/panel.h"

using HurtThresholds = std::vector<std::int64_t>;  // ascending
HurtThresholds thresholdsOf(const auto& boxes) {
    HurtThresholds all;
    for (auto& box : boxes) all.push_back(box.Hurt);
    std::ranges::sort(all);
    return all;
}

// Each of these modes supplies its boss's thresholds: g_bossHurtList[COMBAT_TYPE_WORLDBOSS] = [] { ... };
inline std::map<int, std::function<HurtThresholds()>> g_bossHurtList;

class qnCombatBox : public Panel {
public:
    explicit qnCombatBox(Node& panel);

    // Boxes drop from `from` onto the `ground`, and are removed with it.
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
