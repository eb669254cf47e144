/*
 * Loads a skeleton for a figure and plays its animations. The ways to choose one, by path, avatar
 * or hero, all lead to refresh(), which replaces the skeleton only if the file differs. When
 * loading fails, the pointer stays null and the playing methods return empty results, so a figure
 * without a skeleton can still be used.
 */
#include "game/common/foundation/animation.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/scene/layout/tag.h"

// In layouts, `skeleton` names a file and `play` the animation that it loops.
static LayoutTag<qnUIAnimation> tag{
    "figure",
    {{"skeleton", [](qnUIAnimation& figure, const std::string& path) { figure.refreshBone(path); }},
     {"hero", [](qnUIAnimation& figure, int templateId) { figure.refreshHeroTemplateId(templateId); }},
     {"play", [](qnUIAnimation& figure, std::string_view name) { figure.setAnimation(name, true); }}}};

// The figure is looked up by its path without ".json"; the atlas name serves only the log message.
std::unique_ptr<Skeleton> createBoneAnimation(std::string_view skeletonFile, std::string_view atlasFile) {
    std::string_view path = skeletonFile;
    if (path.ends_with(".json")) path.remove_suffix(5);
    if (auto figure = findFigure(path)) return std::make_unique<Skeleton>(std::move(figure));
    echoInfo("failed to create skeleton animation(%s, %s)", skeletonFile, atlasFile);
    return nullptr;
}

bool qnUIAnimation::refreshBone(const std::string& path) { return refresh(path + ".json", path + ".atlas"); }

bool qnUIAnimation::refresh(const std::string& file, const std::string& atlas) {
    // The name is kept even if loading fails, so the same file isn't tried again until free()
    // clears it. True means that the file has changed, not that it was loaded.
    if (file == skeletonFile) return false;
    free();
    skeletonFile = file;
    textureFile = atlas;
    curSequenceName.clear();
    if (auto made = createBoneAnimation(file, atlas)) skeleton = &adopt(std::move(made));
    return true;
}

// Without g_avatarBone, id 12 leads to "animation/hero/12/12". False can mean that no path was
// found, or that this figure is loaded already.
bool qnUIAnimation::refreshAvatarId(int id) {
    avatarId = id;
    std::string bone = g_avatarBone ? g_avatarBone(id) : format("animation/hero/%d/%d", id, id);
    if (!bone.empty()) return refreshBone(bone);
    warning("can not find avatarId: %d", id);
    return false;
}

bool qnUIAnimation::refreshHeroTemplateId(int id) {
    // Zero stands for no avatar of its own; the template id then serves as the avatar id.
    int avatar = g_heroAvatar ? g_heroAvatar(id) : 0;
    return refreshAvatarId(avatar ? avatar : id);
}

void qnUIAnimation::free() {
    if (skeleton) skeleton->remove();
    // The other methods test this pointer before use, so it mustn't outlast the removed skeleton.
    skeleton = nullptr;
    skeletonFile.clear();
    textureFile.clear();
}

// Returns the entry queued for `next` and the length of `name`. If `name` is missing, idle plays
// and the length is 0. If `next` is missing, idle is queued but the returned entry is null, so
// callers have to check it.
std::pair<Skeleton::Entry*, float> qnUIAnimation::playAnimationOnce(std::string_view name, std::string_view next) {
    if (name.empty() || next.empty()) {
        warning("playAnimationOnce: a name is missing");
        return std::pair{nullptr, 0.f};
    }
    curSequenceName = name;
    if (!skeleton) return {};
    auto first = skeleton->play(name);
    if (!first) {
        skeleton->play(ANIMATION_SEQUENCE_IDLE);
        echo("setAnimation failed: ", name);
    }
    float length = first ? first->endTime : 0;
    auto queued = skeleton->queue(next, true);
    if (!queued) {
        skeleton->queue(ANIMATION_SEQUENCE_IDLE, true);
        echo("addAnimation failed: ", next);
    }
    return {queued, length};
}

Skeleton::Entry* qnUIAnimation::setAnimation(std::string_view name, bool loop, std::optional<float> timeScale) {
    if (name.empty()) {
        warning("setAnimation: the name is missing");
        return nullptr;
    }
    if (!skeleton) return nullptr;
    curSequenceName = name;
    // Without a time scale, the speed set earlier stays in force.
    if (timeScale) skeleton->speed = *timeScale;
    skeleton->rest();
    return skeleton->play(name, loop);
}

// Finds the length by really starting the animation, so whatever was playing is interrupted, and
// curSequenceName still holds the earlier name. Without a skeleton or such an animation the result
// is 0.
float qnUIAnimation::getAnimDuration(std::string_view name) {
    clearTracks();
    auto entry = skeleton ? skeleton->play(name) : nullptr;
    return entry ? entry->endTime : 0;
}

void qnUIAnimation::clearTracks() {
    if (skeleton) skeleton->rest();
}

void qnUIAnimation::setTimeScale(float timeScale) {
    if (skeleton) skeleton->speed = timeScale;
}

void qnUIAnimation::setStartTime(float seconds) {
    if (skeleton) skeleton->advance(seconds);
}

// Up to one second, in thousandths: 250 becomes 0.25. Figures with the same animation then don't
// move in step.
void qnUIAnimation::setRandomStartTime() { setStartTime(random(0, 1000) / 1000.f); }

// A looping animation counts as complete once its first round is over, though it plays on.
bool qnUIAnimation::isComplete() const {
    auto entry = skeleton ? skeleton->current() : nullptr;
    return entry && entry->rounds > 0;
}
