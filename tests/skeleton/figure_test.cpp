/*
 * Checks that figures can be loaded, animated and drawn, and how long they stay in memory.
 * Skeletons are built from figures found by name, asked for animation lengths and bones, and drawn
 * on a canvas that counts calls and needs no graphics. A UI node then plays one animation after
 * another, with idle to fall back on. The last test watches a figure's address and a weak pointer
 * to its data to see what clearing the pool lets go.
 */
#include "game/foundation/animation.h"
#include "tests/expect.h"

// A canvas that only counts.
struct Counter : Canvas {
    int pictures = 0;
    // Counts calls, however many triangles one of them brings.
    void triangles(const Texture*, std::span<const Vertex>, std::span<const int>, Blend) override { ++pictures; }
    void pushClip(const Rect&) override {}
    void popClip() override {}
    void pushTarget(Texture&, Color) override {}
    void popTarget() override {}
};

TEST(Figure, everyHeroCanDoWhatBattlesAsk) {
    for (auto name : {"animation/hero/character_kaisa/character_kaisa", "animation/hero/90001/90001", "animation/pet/npc1/x"}) {
        Skeleton hero(findFigure(name));
        for (auto animation : {ANIMATION_SEQUENCE_IDLE, ANIMATION_SEQUENCE_CHARGE, ANIMATION_SEQUENCE_RUN, ANIMATION_SEQUENCE_RUNCRY,
                               ANIMATION_SEQUENCE_PICKUP, ANIMATION_SEQUENCE_SHOW, ANIMATION_SEQUENCE_IDLEATTACK,
                               ANIMATION_SEQUENCE_PHYATTACK, ANIMATION_SEQUENCE_SKILL1, ANIMATION_SEQUENCE_MELEE,
                               ANIMATION_SEQUENCE_CAST, ANIMATION_SEQUENCE_SONG, ANIMATION_SEQUENCE_DODGE, ANIMATION_SEQUENCE_WEAK,
                               ANIMATION_SEQUENCE_WIN, ANIMATION_SEQUENCE_DIE, ANIMATION_SEQUENCE_BEHIT, ANIMATION_SEQUENCE_BLOCK})
            EXPECT_GT(hero.duration(animation), 0.1f) << name << " " << animation;
        for (auto bone : {ANIMATION_FXDUMMY_BEHIT, ANIMATION_FXDUMMY_HEAD}) EXPECT_TRUE(hero.bone(bone)) << name << " " << bone;
        Counter canvas;
        hero.draw(canvas, {});
        EXPECT_GE(canvas.pictures, 5) << name;
    }
}

TEST(Animation, playOnceFallsBackToIdle) {
    qnUIAnimation node;
    EXPECT_EQ(node.playAnimationOnce("show", "idle").second, 0);  // shows nothing yet
    // True when a figure is newly loaded; asking for the same path again gives false and leaves
    // the running animation alone.
    EXPECT_TRUE(node.refreshBone("animation/hero/1/1"));
    float length = node.skeleton->duration("show");
    // The pair holds the entry that comes next and the length of the animation played first.
    auto [next, first] = node.playAnimationOnce("show", "run");
    EXPECT_EQ(first, length);
    EXPECT_EQ(next->animation->name, "run");
    // A tenth of a second past the end of "show", so the queued "run" is current.
    node.setStartTime(length + 0.1f);
    EXPECT_EQ(node.skeleton->current()->animation->name, "run");

    EXPECT_FALSE(node.refreshBone("animation/hero/1/1"));  // plays on
    EXPECT_EQ(node.curSequenceName, "show");
    // The figure has neither animation, so the result is an empty pair while idle plays.
    EXPECT_EQ(node.playAnimationOnce("fly", "swim"), (std::pair<Skeleton::Entry*, float>{}));
    EXPECT_EQ(node.skeleton->current()->animation->name, "idle");
    expectWarning("name is missing");
    node.playAnimationOnce("", "idle");
    EXPECT_EQ(node.getAnimDuration("fly"), 0);
}

TEST(Animation, figuresAreSharedUntilNobodyShowsThem) {
    auto first = createBoneAnimation("animation/hero/7/7.json"), second = createBoneAnimation("animation/hero/7/7.json", "other.atlas");
    const Figure* shared = &first->figure();
    EXPECT_EQ(shared, &second->figure());
    // The second skeleton still holds the figure, so clearing the pool must not drop it and a new
    // one gets the same address.
    first.reset();
    clearBonePoolAnimation();
    EXPECT_EQ(shared, &createBoneAnimation("animation/hero/7/7.json")->figure());
    // A weak pointer doesn't keep the data alive: until the pool is cleared, only the pool can be
    // what holds it.
    std::weak_ptr<const SkeletonData> data = findFigure("effect/ring")->data;
    EXPECT_FALSE(data.expired());
    clearBonePoolAnimation();
    EXPECT_TRUE(data.expired());
    EXPECT_FALSE(createBoneAnimation("nonsense.json"));
}
