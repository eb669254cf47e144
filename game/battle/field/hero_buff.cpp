/*
 * Shows one buff effect at a time and switches between them. `showBuffEffect` puts a new one on at
 * once, and `update` drops those whose buff has ended and gives the others their turns. The effect
 * last chosen is at the back of `buffList`.
 */
#include "game/battle/field/hero_buff.h"

#include "engine/base/clock.h"
#include "engine/base/format.h"
#include "game/battle/rules/battle.h"
#include "game/common/foundation/animation.h"

constexpr double Turn = 1;  // real seconds for each effect

void qnHeroBuff::showBuffEffect(int buffId, std::string_view name) {
    std::erase_if(buffList, [buffId](const Loop& loop) { return loop.buffId == buffId; });
    buffList.push_back({buffId, std::string(name)});
    show(buffList.back().name, true);
}

void qnHeroBuff::update() {
    std::erase_if(buffList, [this](const Loop& loop) { return !hero_.battle.buffs->heroHasBuff(hero_, loop.buffId); });
    if (buffList.empty()) return show("");
    // If the buff behind the showing effect has ended, the next takes over without waiting.
    bool stays = std::ranges::count(buffList, showing_, &Loop::name);
    if (stays && getGlobalTime() - lastBuffTime < Turn) return;
    auto next = std::ranges::find_if(buffList, [this](const Loop& loop) { return loop.name != showing_; });
    if (next == buffList.end()) return;
    // With A, B, C and C showing, A is next and the list becomes B, C, A.
    std::rotate(buffList.begin(), next + 1, buffList.end());
    show(buffList.back().name);
}

void qnHeroBuff::show(const std::string& name, bool begins) {
    if (name == showing_) return;
    showing_ = name;
    lastBuffTime = getGlobalTime();
    clear();
    auto effect = name.empty() ? nullptr : createBoneAnimation(format("effect/buff/%s/%s", name, name));
    if (!effect) return;
    effect->id = name;
    effect->mirrored = mirrored_;
    effect->opacity = 0;
    if (begins) effect->play("come");
    effect->queue("keep", true);
    adopt(std::move(effect)).run(fadeTo(0.2f, 1));
}
