/*
 * Turns a table row into a node that is placed, mirrored, handed to its parent and left to run by
 * itself. An instant effect sits on its unit or on the map and is only shown, while a missile
 * crosses the map and calls calcDamage at the end of its flight.
 */
#include "game/battle/idle/idle_effects.h"

#include "game/battle/field/effect_system.h"
#include "game/battle/idle/idle_skills.h"
#include "game/battle/idle/idle_system.h"

Node* createInstantEffect(IdleUnit* unit, int effectId) {
    auto made = unit && effectId ? makeEffect(effectId, "createInstantEffect") : nullptr;
    if (!made) return nullptr;
    const HeroEffectRow& row = qnHeroEffectTable[effectId];
    // Positions are relative to the parent: an effect that rides on the unit leaves out the unit's
    // place, one on the map has to add it.
    bool rides = row.parentNode != 0;
    Point offset{float(unit->facesRight() ? row.attackEffectPosX : -row.attackEffectPosX), float(row.attackEffectPosY)};
    made->position = unit->anim->bone(row.dummy) + offset + (rides ? Point{} : unit->position);
    made->scale = made->scale * unit->figureScale;
    made->mirrored = unit->facesRight() == row.rotateY;
    Node& parent = rides ? *unit : unit->system.dummyMapLayer;
    Skeleton& effect = parent.adopt(std::move(made), row.heroBehide ? IdleDepth::BehindUnits : IdleDepth::Effects);
    playEffect(effect, row, {}, 0);
    return &effect;
}

Node* createMissileEffect(tzGuajiHero& attacker, const HeroSkillRow& skill, int effectId) {
    constexpr float Speed = 1200, LongestFlight = 0.6f;
    const tzMonster* target = attacker.attackTarget;
    auto made = target && effectId ? makeEffect(effectId, "createMissileEffect") : nullptr;
    if (!made) return nullptr;
    const HeroEffectRow& row = qnHeroEffectTable[effectId];
    Point from = attacker.position + attacker.anim->bone(ANIMATION_FXDUMMY_BEHIT);
    Point to = target->position + target->anim->bone(row.dummy);
    made->position = from;
    made->rotation = getDegree(from, to);
    made->mirrored = (to.x > from.x) == row.rotateY;
    made->play(row.sequenceName, true);
    // The hero may be freed during the flight, and the blow is then dropped. The skill is held by
    // reference and has to outlive the missile.
    auto hit = [hero = Weak<tzGuajiHero>(&attacker), &skill] {
        if (hero) calcDamage(*hero, skill);
    };
    // A way of 360 takes 0.3 seconds; beyond 720 the time stays at 0.6 and the missile flies
    // faster instead.
    made->run(sequence(moveTo(std::min((to - from).length() / Speed, LongestFlight), to), call(hit), removeSelf()));
    return &attacker.system.dummyMapLayer.adopt(std::move(made), IdleDepth::Effects);
}
