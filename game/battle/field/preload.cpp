/*
 * Spreads the loading of skeletons over the time before the fighting starts. The constructor
 * preloads the sounds at once and queues skeleton names without duplicates: fighters first, then
 * skill effects, then the legends' effects. While the battle is in its ready state, update takes
 * one name at a time off the queue, and paint draws the pictures of newly loaded figures with the
 * canvas set to rehearse.
 */
#include "game/battle/field/preload.h"

#include "engine/base/clock.h"
#include "engine/sound/sound.h"
#include "game/battle/rules/battle.h"
#include "game/battle/rules/skill.h"
#include "game/common/tables/formation_tables.h"

constexpr double Between = 0.05, GivesUpAfter = 15;  // real seconds

qnCombatPreLoad::qnCombatPreLoad(const Battle& battle) : battle_(battle), startTime(getGlobalTime()) {
    auto want = [this](int effectId) {
        const HeroEffectRow* row = qnHeroEffectTable.getRecord(effectId);
        if (row) addAnimTask(row->effectFile);
    };
    auto hear = [](const std::string& sound) {
        if (!sound.empty()) preloadSound(sound);
    };
    for (const qnHero* hero : battle.everybody()) {
        addAnimTask(hero->avatarRecord.bone);  // including all faces
        for (const HeroAvatarSoundRow& row : qnHeroAvatarSoundTable)
            if (row.avatarId == hero->avatarRecord.sound) hear(row.sound);
        for (auto& skill : hero->skillList) hear(skill->skillRecord.attackSound);
    }
    for (const qnHero* hero : battle.everybody())
        for (auto& skill : hero->skillList) {
            const HeroSkillRow& row = skill->skillRecord;
            for (int id :
                 {row.riseEffectId, row.riseAttackEffectId, row.flyEffectId, row.hitEffectId, row.targetEffectId})
                want(id);
        }
    for (const qnCombatPlayer* side : {&battle.left, &battle.right})
        if (!side->legend.isEmpty()) want(qnFormationCsvTable[side->legend.getId()].riseEffectId);
}

void qnCombatPreLoad::addAnimTask(const std::string& skeleton) {
    if (!skeleton.empty() && !std::ranges::count(taskList, skeleton)) taskList.push_back(skeleton);
}

void qnCombatPreLoad::update() {
    double now = getGlobalTime();
    bool working = battle_.state() == CombatState_Ready && now - startTime <= GivesUpAfter;
    // With more than 0.05 seconds between tasks, roughly 300 at most fit into the 15 seconds;
    // whatever is left in the queue then isn't loaded here.
    if (!working || taskList.empty() || now - lastTaskTime <= Between) return;
    lastTaskTime = now;
    if (FigureRef figure = findFigure(taskList.front())) loaded_.push_back(figure);
    // A figure that can't be found is dropped as well, so it doesn't block the queue.
    taskList.pop_front();
}

// Pixels are only made when a picture is first drawn, so each is rehearsed once.
void qnCombatPreLoad::paint(Canvas& canvas, const Transform& place, Color, bool) {
    const bool rehearsing = std::exchange(canvas.rehearsing, true);
    // painted_ keeps its value between frames, so only figures added since the last call are
    // drawn.
    for (; painted_ < loaded_.size(); ++painted_)
        for (const TextureRef& texture : loaded_[painted_]->pictures)
            if (texture) canvas.stretched(*texture, place, {0, 0, texture->size.width, texture->size.height}, White);
    canvas.rehearsing = rehearsing;
}
