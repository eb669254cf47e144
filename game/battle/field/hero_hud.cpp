/*
 * Shows a fighter's health, morale, shield, charge and buff icons in a loaded layout. `update`
 * reads everything afresh from the hero and can run every frame, because `slideTo` ignores
 * unchanged values and the icons are redrawn only when they differ.
 */
#include "game/battle/field/hero_hud.h"

#include "engine/scene/layout/layout.h"
#include "game/battle/field/gauges.h"
#include "game/battle/rules/battle.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/panel.h"

constexpr float QuickSlide = 0.2f;  // seconds, for morale and charge

static ProgressBar& barOf(Node& bars, std::string_view id) { return Panel(bars).part<ProgressBar>(id); }

static void showBuffIcon(Panel place, const BuffIcon& icon) {
    place.picture("icon", qnHeroBuffTable[icon.buffId].showIcon);
    place.text("layers", icon.layers > 1 ? std::to_string(icon.layers) : "");
    Node& node = place.root();
    // Places are reused, so a former icon's blinking and half-faded opacity must not carry over.
    node.stop("blink");
    node.opacity = 1;
    // Takes a second to reach full opacity, then drops to 0.7 in 0.08 seconds.
    if (icon.lastTurn) node.run(forever(sequence(fadeTo(1, 1), fadeTo(0.7f, 0.08f))), "blink");
}

qnHeroHud::qnHeroHud(const qnHero& hero)
    : hero_(hero),
      bars_(adopt(loadLayout("battle/combat_hud"))),
      hp_(barOf(bars_, "hp")),
      hpSecond_(barOf(bars_, "hpSecond")),
      mp_(barOf(bars_, "mp")),
      shield_(barOf(bars_, "shield")),
      charge_(barOf(bars_, "charge")) {
    bars_.anchor = {0.5f, 0};
    Panel bars(bars_);
    if (!hero.isLeft()) bars.state("", "enemy");
    auto& arms = hero.battleHeroDetail.Arms;
    bars.show("arms", arms.Type != 0);
    if (arms.Type) bars.picture("arms", getHeroArmsIconPath(arms.Type, arms.Level));
}

void qnHeroHud::update() {
    auto [upper, lower] = healthLayers(hero_.getHpPercent(), hero_.battle.isPvP() || hero_.hasBossState());
    slideTo(hp_, upper);
    slideTo(hpSecond_, lower);
    slideTo(mp_, hero_.getMpPercent(), QuickSlide);
    // The shield jumps to its value instead of sliding.
    slideTo(shield_, hero_.getMsPercent(), 0);
    slideTo(charge_, hero_.getGaugePercent(), QuickSlide);
    charge_.visible = hero_.getGaugePercent() > 0;  // the hydra's runes charge it while she lies dead
    updateBuffIcons();
}

void qnHeroHud::updateBuffIcons() {
    auto icons = hero_.battle.buffs->iconsOf(hero_);
    // Buffs without a picture go before the comparison, so they neither take a place nor cause a
    // redraw.
    std::erase_if(icons, [](const BuffIcon& icon) {
        const HeroBuffRow* row = qnHeroBuffTable.getRecord(icon.buffId);
        return !row || row->showIcon.empty();
    });
    // Redrawing the same icons would restart their blinking on each update.
    if (icons == icons_) return;
    icons_ = std::move(icons);
    auto icon = icons_.begin();
    auto rows = Panel(bars_).part("states").children();
    std::ranges::reverse(rows);  // the lower one fills first
    // Places left over are hidden, and icons beyond the last place aren't shown.
    for (Node* row : rows)
        for (Node* place : row->children()) {
            place->visible = icon != icons_.end();
            if (place->visible) showBuffIcon(Panel(*place), *icon++);
        }
}
