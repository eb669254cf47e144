/*
 * Turns the damage dealt to a boss into a total, a bar towards the next threshold and boxes on the
 * ground. refresh() sets up the thresholds, the ground and the starting point, so it has to come
 * before update(), which drops one box for each threshold newly reached. A tapped box flies to the
 * counter and is counted only on arrival, so lastBoxCount (dropped) can run ahead of collectBox
 * (collected).
 */
#include "game/battle/screen/combat_box.h"

#include "engine/base/random.h"
#include "game/battle/field/gauges.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/quality.h"

constexpr int Places = 26;
constexpr std::int64_t BeyondAll = 999'999'999;  // the threshold after the last one
constexpr float Flight = 1;                      // seconds, both down from the boss and up to the counter

// Boxes gather on the free ground below the boss, row by row, where they cover nobody.
static Point restingPlace(int number) {
    // Box 1 takes place 0 at (402, 540); box 7 takes place 6, the second column of the second row,
    // at (464, 504). Box 27 starts again at place 0.
    constexpr int Columns = 5;
    int place = (number - 1) % Places;
    return {402 + 62 * float(place % Columns), 540 - 36 * float(place / Columns)};
}

qnCombatBox::qnCombatBox(Node& panel) : Panel(panel) {
    part<Button>("bossSkill").onEvent = [this](std::string_view event) {
        // A finger sliding off the icon and back changes nothing; any event besides these and
        // "down" closes the details.
        if (event != "leave" && event != "enter") show("skillDetail", event == "down");
    };
}

void qnCombatBox::refresh(HurtThresholds thresholds, const HeroRow* boss, Node& ground, Point from) {
    thresholds_ = std::move(thresholds);
    ground_ = &ground;
    from_ = from;
    lastBoxCount = collectBox = 0;
    // No real damage equals -1, so update(0) below gets past its early return and draws the empty
    // state.
    shownDamage_ = -1;
    text("boxCount", 0);
    text("boxBossName", boss ? std::string(boss->name) : "");
    show("bossSkill", false);
    show("skillDetail", false);
    if (boss) showSkill(*boss);
    update(0);
}

void qnCombatBox::showSkill(const HeroRow& boss) {
    const HeroSkillRow* skill = qnHeroSkillTable.getRecord(boss.skillId[1]);
    if (!skill) return;
    show("bossSkill");
    for (const char* frame : {"bossSkill", "detailFrame"})
        picture(frame, qnColor::getSkillFrameByQuality(skill->quality));
    for (const char* icon : {"bossSkillIcon", "detailIcon"}) picture(icon, skill->icon);
    text("detailName", skill->name);
    text("detailText", skill->description());
}

void qnCombatBox::update(std::int64_t damage) {
    if (std::exchange(shownDamage_, damage) == damage) return;
    // Damage equal to a threshold reaches it: with 100, 200 and 300, a damage of 200 gives 2. One
    // big hit can drop several boxes in the loop. The search relies on ascending thresholds.
    int reached = int(std::ranges::upper_bound(thresholds_, damage) - thresholds_.begin());
    while (lastBoxCount < reached) drop(++lastBoxCount);

    std::int64_t last = lastBoxCount ? thresholds_[lastBoxCount - 1] : 0;
    std::int64_t next = lastBoxCount < std::ssize(thresholds_) ? thresholds_[lastBoxCount] : BeyondAll;
    // "Total damage: "
    text("damage", getStringTable(10080) + formatBossHurt(double(damage)) + "/" + formatBossHurt(double(next)));
    // The bar shows what is still missing: between 200 and 300, a damage of 225 leaves 75 percent.
    // It stays full if the last threshold is not below BeyondAll, where the span would be zero or
    // negative.
    double left = next > last ? 100. * double(next - damage) / double(next - last) : 100;
    part<SectionBar>("damageBar").show(lastBoxCount, left, true);
}

void qnCombatBox::drop(int number) {
    // The reference is weak because the ground goes with the battlefield. Without it the box still
    // counts as dropped but isn't shown.
    if (!ground_) return;
    auto& box = ground_->add<Button>("chest/gold");
    box.id = format("box%d", number);
    box.scale = {0.7f, 0.7f};
    box.position = from_;
    box.opacity = 0;
    box.setOrder(-int(restingPlace(number).y));
    // No tap may start the flight to the counter while the box is still falling; the end of the
    // sequence enables it.
    box.setEnabled(false);
    box.onTap = [this, &box, number] { collect(box, number); };
    box.run(sequence(together(fadeTo(Flight / 4, 1), jumpTo(Flight, restingPlace(number), 160)),
                     call([&box] { box.setEnabled(true); })));
}

void qnCombatBox::collect(Button& box, int number) {
    Node& counter = part("boxCounter");
    // The counter sits elsewhere in the window, so its screen position is converted to the
    // coordinates the box moves in.
    Point goal = box.parent()->ownPoint(counter.screenRect().center());
    float side = number % 2 ? -1 : 1;
    // Odd boxes swing to one side and even ones to the other, by random amounts, so boxes
    // collected together don't share one path.
    Point first = restingPlace(number) + Point{side * float(random(1, 200)), float(random(1, 200))};
    Point second = goal + Point{side * float(random(1, 200)), float(random(-200, 0))};
    auto count = [this] { text("boxCount", ++collectBox); };
    box.run(sequence(together(bezierTo(Flight, first, second, goal), fadeTo(Flight, 0.5f)), call(count), removeSelf()),
            "fly");
}
