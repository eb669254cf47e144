/*
 * Fills one side's panel with a row per hero, from figures worked out beforehand, and gives the
 * headings above the rows their tooltips. The view merely switches layout states: attributes,
 * totals and skills are written into a row whichever of them shows, so the states must match the
 * names in the layout.
 */
#include "game/battle/results/balance_rows.h"

#include "game/common/window/item.h"
#include "game/common/window/task_row.h"

constexpr int FirstTotalTip = 11644;      // "Damage dealt"
constexpr int FirstAttributeTip = 11632;  // "Health: a hero falls when none is left"

static void explain(Panel side, std::string_view headings, int tip) {
    // Children that are not buttons use up no number: the first button gets `tip`, the second
    // `tip` + 1, so the table's texts must stand in the order of the buttons.
    for (Node* child : side.part(headings).children())
        if (auto* heading = dynamic_cast<Button*>(child))
            heading->onTap = [heading, text = tip++] { showTextTip(getStringTable(text), heading); };
}

void explainHeadings(Panel side) {
    explain(side, "totalHeads", FirstTotalTip);
    explain(side, "attributeHeads", FirstAttributeTip);
}

static void showHead(Panel row, const HeroFigures& hero, bool plain) {
    auto& head = row.item("headDummy");
    head.refreshBalanceHero(hero.hero, hero.factor);
    head.grey = hero.dead;
    if (plain) {
        head.setItemLevel("");
        head.nodeStar->visible = false;
    }
    row.show("mvp", hero.mvp);
}

static void showRow(Panel row, const HeroFigures& hero, const BattleFigures& battle) {
    showHead(row, hero, battle.plainHeads);
    row.slots("attributes").fill(hero.attributes, [](Panel place, double value) {
        place.text("value", formatPower(value));
    });
    row.slots("totals").fill(hero.totals, [&](Panel place, std::int64_t total, int kind) {
        place.text("value", total);
        // The maximum covers both sides, so bars of one kind can be compared across them.
        showCappedBar(place, "bar", double(total), double(battle.maxima[kind]));
    });
    row.slots("skills").fill(hero.skillUses, [](Panel place, const SkillUse& use) {
        place.item("skill").refreshSkill(use.SkillId);
        place.text("uses", "X%d", use.Count);
    });
}

void showRows(Panel side, const BattleFigures& battle, int index, FiguresView view) {
    constexpr const char* States[] = {"attributes", "totals", "skills"};
    // Without sides the span is empty, and fill gets no heroes.
    auto heroes = battle.sides ? std::span((*battle.sides)[index].heroes) : std::span<const HeroFigures>();
    side.state("heads", States[int(view)]);
    side.slots("rows").fill(heroes, [&](Panel row, const HeroFigures& hero) {
        row.state("", States[int(view)]);
        showRow(row, hero, battle);
    });
}
