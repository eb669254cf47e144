// Skeletal animations for the game, and the two nodes by which windows show them.
//
//     auto& hero = add<qnUIAnimation>();
//     hero.refreshHeroTemplateId(id);
//     hero.playAnimationOnce(ANIMATION_SEQUENCE_SHOW, ANIMATION_SEQUENCE_IDLE);
#pragma once
#include "engine/scene/skeleton.h"
#include "game/common/foundation/animation_names.h"

// A new node, or none where neither a file nor a recipe fits. Reading a skeleton is costly, a node is not: what was
// read is pooled and shared by all nodes of that file until clearBonePoolAnimation drops what no node shows any more.
std::unique_ptr<Skeleton> createBoneAnimation(std::string_view skeletonFile, std::string_view atlasFile = {});
inline std::unique_ptr<Skeleton> createSkeletonAnimation(std::string_view skeletonFile,
                                                         std::string_view atlasFile = {}) {
    return createBoneAnimation(skeletonFile, atlasFile);
}
inline void clearBonePoolAnimation() { forgetFigures(); }

// The hero tables plug in here. Without them every avatar id still has a figure of its own.
inline std::function<std::string(int avatarId)> g_avatarBone;  // its skeleton's path, empty: no such avatar
inline std::function<int(int heroTemplateId)> g_heroAvatar;    // 0: no such hero, the id is an avatar's own

// A skeletal animation in a window. While it shows none, its operations do nothing.
class qnUIAnimation : public Node {
public:
    bool refreshBone(const std::string& path);  // false: it is shown already and plays on
    bool refresh(const std::string& skeletonFile, const std::string& atlasFile);
    bool refreshAvatarId(int avatarId);
    bool refreshHeroTemplateId(int templateId);
    void free();

    // Plays one animation, then the next in a loop. Gives the entry of the next, and how long the first one lasts. What
    // the skeleton lacks is replaced by "idle" and counts as 0 seconds.
    std::pair<Skeleton::Entry*, float> playAnimationOnce(std::string_view name, std::string_view next);
    Skeleton::Entry* setAnimation(std::string_view name, bool loop = false, std::optional<float> timeScale = {});
    float getAnimDuration(std::string_view name);  // 0: there is none; starts the animation
    void clearTracks();
    void setTimeScale(float timeScale);
    void setStartTime(float seconds);
    void setRandomStartTime();  // so that many of a kind don't move in step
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
