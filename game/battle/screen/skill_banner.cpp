/*
 * Watches the battle and sends a band across the sky when a new caster or legend appears. update()
 * compares both with those of the previous call, so it can run continually and still starts each
 * sweep once.
 */
#include "game/battle/screen/skill_banner.h"

#include "engine/scene/layout/layout.h"
#include "engine/scene/stage.h"
#include "game/battle/rules/skill.h"
#include "game/common/tables/formation_tables.h"

constexpr float FastestPace = 2.5f;  // battle speed up to which the band keeps its own pace

void SkillBanner::clear() {
    caster_ = nullptr;
    legendSide_ = nullptr;
    root().stopActions();
    root().visible = false;
}

void SkillBanner::update(const Battle& battle) {
    // Dividing by the time scale cancels the battle's speed up to 2.5. Beyond that the band
    // quickens: at 5 it moves twice as fast.
    root().speed = COMBAT_SPEED[1] / std::min(stage().timeScale, FastestPace);
    const qnHero* caster = battle.dark.attacker();
    // The exchange runs even when there is no caster, which lets the same hero be announced again
    // later.
    if (caster != std::exchange(caster_, caster) && caster && caster->isExecBigSkilling())
        sweep(caster->forceType, caster->avatarRecord.heroIcon, std::string(caster->heroRecord.name),
              std::string(caster->bigSkill->skillRecord.name));

    const qnCombatPlayer* side = battle.right.legend.isExecBigSkilling() ? &battle.right : nullptr;
    // If both legends strike at once, the left one is announced.
    if (battle.left.legend.isExecBigSkilling()) side = &battle.left;
    if (side == std::exchange(legendSide_, side) || !side) return;
    const FormationRow& legend = qnFormationCsvTable[side->legend.getId()];
    sweep(side->forceType, legend.icon, std::string(legend.name),
          std::string(qnFormationSkillCsvTable[legend.actSkill].name));
}

void SkillBanner::sweep(int side, std::string_view face, std::string_view who, std::string_view what) {
    bool left = side == ForceType::Left;
    picture("band", left ? "battle/band_blue" : "battle/band_red");
    picture("face", face);
    text("who", who);
    text("what", what);
    root().visible = true;
    root().run(sequence(playTimeline(left ? "left" : "right"), ::show(false)), "sweep");
}
