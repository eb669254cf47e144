/*
 * Draws an event's heroes with their wounds and abilities. showEventHero fills a list cell and
 * showOnPedestal a figure on the field; both grey the fallen and share showAbilityMark and
 * showVitals, so the layouts must use the same part names. showAbility and confirmAbility serve
 * the windows where a hero learns an ability.
 */
#include "game/modes/event_team/hero_cells.h"

#include "engine/scene/layout/layout.h"
#include "game/battle/results/battle_figures.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/message_box.h"
#include "game/common/window/task_row.h"
#include "game/heroes/growth/skill_list.h"

void showVitals(Panel place, const EventHeroInfo& hero) {
    showCappedBar(place, "health", hero.HPPct, FullPct);
    showCappedBar(place, "energy", hero.MPPct, FullPct);
}

static void showAbilityMark(Panel place, const EventHeroInfo& hero) {
    // A hero without a known ability gives null, which hides the mark.
    auto ability = qnHeroAbilityOtherTable.getRecord(hero.ability());
    place.show("ability", ability);
    if (ability) place.picture("abilityIcon", ability->icon);
}

void showEventHero(Panel cell, const EventHeroInfo& hero, std::function<void()> onTap) {
    cell.root().id = format("hero%d", hero.TemplateId);
    auto& icon = cell.item("icon");
    icon.refreshHero(asHero(hero).HeroBaseInfo, true);
    // Set both ways, so that a cell filled again with a living hero loses its grey.
    icon.grey = !hero.lives();
    icon.onTap = std::move(onTap);
    cell.show("frozen", hero.Frozen);
    cell.picture("arms", getHeroArmsIconPath(hero.Arms.Type, hero.Arms.Level));
    showAbilityMark(cell, hero);
    showVitals(cell, hero);
}

void showOnPedestal(tzFormationSlot& pedestal, const EventHeroInfo* hero) {
    // Null becomes an empty figure, and the refresh still runs to clear whoever stood there.
    FieldHero figure = hero ? FieldHero::of(*hero) : FieldHero{};
    figure.boss = hero && hero->State == EBattleHeroState::Boss;
    pedestal.refresh(figure);

    const Panel& parts = pedestal.parts;
    // The layout with the wounds is added on the first call only; later calls find it and reuse
    // it.
    if (!parts.root().find("wounds")) parts.root().adopt(loadLayout("modes/event_pedestal"));
    // Must come before the return for null, or the bars of the former hero would stay on an empty
    // pedestal.
    parts.show("wounds", pedestal.getSlotTemplateId());
    if (!hero) return;
    parts.part("figure").grey = !hero->lives();
    showAbilityMark(parts, *hero);
    showVitals(parts, *hero);
}

void explainHero(const BattleHeroDetail& hero) { showTipHeroWnd(asHero(hero), false, 1); }

void showAbility(Panel card, int abilityId) {
    auto ability = qnHeroAbilityOtherTable.getRecord(abilityId);
    card.show("", ability);
    if (!ability) return;
    card.picture("icon", ability->icon);
    card.quality("frame", ability->quality);
    card.text("name", ability->name());
    card.text("desc", ability->desc());
    card.show("buff", ability->showbuff);
    if (ability->showbuff) showBuffButton(card.panel("buff"), ability->showbuff);
}

void confirmAbility(const EventHeroInfo& hero, std::function<void()> learn) {
    // With nothing to lose, `learn` runs at once without a question.
    if (!hero.ability()) return learn();
    showMessageBoxWnd(getStringTable(11927), std::move(learn));  // "This hero already has an ability. Replace it?"
}
