// Skeletal animations for the game, and the two nodes that show them in windows.
//
//     auto& hero = add<qnUIAnimation>();
//     hero.refreshHeroTemplateId(id);
//     hero.playAnimationOnce(ANIMATION_SEQUENCE_SHOW, ANIMATION_SEQUENCE_IDLE);
#pragma once
#include "engine/scene/skeleton.h"
#include "game/common/foundation/animation_names.h"

// Creates a node, or returns null if neither a file nor a recipe matches. Reading a skeleton is expensive, so its data
// is pooled and shared by all nodes of that file until clearBonePoolAnimation drops what is no longer shown.
std::unique_ptr<Skeleton> createBoneAnimation(std::string_view skeletonFile, std::string_view atlasFile = {});
inline std::unique_ptr<Skeleton> createSkeletonAnimation(std::string_view skeletonFile,
                                                         std::string_view atlasFile = {}) {
    return createBoneAnimation(skeletonFile, atlasFile);
}
inline void clearBonePoolAnimation() { forgetFigures(); }

// Set by the hero tables. Without them, every avatar id still has a figure of its own.
inline std::function<std::string(int avatarId)> g_avatarBone;  // path of the skeleton; empty: no such avatar
inline std::function<int(int heroTemplateId)> g_heroAvatar;    // 0: no such hero, so the id is an avatar's

// A skeletal animation in a window. Without a skeleton, its functions do nothing.
class qnUIAnimation : public Node {
public:
    bool refreshBone(const std::string& path);  // false: already shown, and plays on
    bool refresh(const std::string& skeletonFile, const std::string& atlasFile);
    bool refreshAvatarId(int avatarId);
    bool refreshHeroTemplateId(int templateId);
    void free();

    // Plays one animation, then loops the next. Returns the entry of the next one and the duration of the first. An
    // animation that the skeleton lacks is replaced by "idle" and counts as 0 seconds.
    std::pair<Skeleton::Entry*, float> playAnimationOnce(std::string_view name, std::string_view next);
    Skeleton::Entry* setAnimation(std::string_view name, bool loop = false, std::optional<float> timeScale = {});
    float getAnimDuration(std::string_view name);  // 0 if there is none; also starts the animation
    void clearTracks();
    void setTimeScale(float timeScale);
    void setStartTime(float seconds);
    void setRandomStartTime();  // keeps many of a kind from moving in step
    bool isComplete() const;
    int getAvatarId() const { return avatarId; }

    Skeleton* skeleton = nullptr;
    std::string skeletonFile, textureFile, curSequenceName;
    int avatarId = 0;
};

// A hero's portrait card, by the card's name.
class qnHeroCardAnim : public qnUIAnimation {
public:
    qnHeroCardAnim() { scale = {0.5f, 0.5f}; }
    bool refreshBone(const std::string& card) { return qnUIAnimation::refreshBone(cardPath + card + "/" + card); }
    float playAnimationOnce(std::string_view name, std::string_view next) {
        return qnUIAnimation::playAnimationOnce(name, next).second;
    }
    std::string cardPath = "animation/art/";
};

inline std::unique_ptr<qnUIAnimation> createUIAnimation() { return std::make_unique<qnUIAnimation>(); }
inline std::unique_ptr<qnHeroCardAnim> createHeroCardAnimation() { return std::make_unique<qnHeroCardAnim>(); }
