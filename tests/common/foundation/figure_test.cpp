/*
 * Checks the way from a figure's name to what is drawn and played. Names are resolved to shared
 * figures, a Skeleton plays their animations, and a counting canvas stands in for the screen where
 * drawing matters. The first tests cover the figure data and the names that lead to it. The later
 * ones use the same figures through the animation node and the pool, where the order of calls
 * matters, as a node shows nothing before its first refresh.
 */
#include "game/common/foundation/animation.h"

#include "engine/base/files.h"
#include "engine/base/record.h"
#include "engine/base/text.h"
#include "engine/draw/recipe.h"
#include "tests/expect.h"

namespace {
// A canvas that only counts.
struct Counter : Canvas {
    // Counts calls, not triangles: one call with many triangles adds 1.
    int pictures = 0;
    void triangles(const Texture*, std::span<const Vertex>, std::span<const int>, Blend) override { ++pictures; }
    void pushClip(const Rect&) override {}
    void popClip() override {}
    void pushTarget(Texture&, Color) override {}
    void popTarget() override {}
};
}

// A misspelt bone, picture or file in any recipe causes a warning, which fails the test.
TEST(Figure, AllRecipesAreWhole) {
    Counter canvas;
    // Draws each animation at its middle, where a pose is likely to differ from the one at rest.
    // One skeleton plays them all in turn.
    auto show = [&canvas](FigureRef figure) {
        Skeleton skeleton(figure);
        for (auto& animation : figure->data->animations) {
            skeleton.play(animation.name);
            skeleton.advance(animation.duration / 2);
            skeleton.draw(canvas, {});
        }
    };
    // The two excluded files are tables of names and are read below. From the others the last five
    // characters are cut, so "burst.json" becomes "burst".
    for (std::string file : listFiles("assets/skeleton"))
        if (file != "figures.json" && file != "heroes.json") show(makeFigure(file.substr(0, file.size() - 5), {}));
    for (std::string file : {"figures.json", "heroes.json"}) {
        auto table = fromJson<Json>(*readFile(findAsset("skeleton/" + file)));
        for (auto& row : table["figures"])
            for (auto& name : row["names"]) {
                // A star in a name stands for any text, so an x takes its place to give a name
                // that can be looked up.
                std::string some = replaceAll(name.text(), "*", "x");
                auto figure = findFigure(row["skeleton"].text().empty() && some[0] == 'x' ? "effect/" + some : some);
                ASSERT_TRUE(figure) << name.text();
                show(figure);
            }
    }
    // Guards against a test that passes because hardly anything was listed or drawn.
    EXPECT_GT(canvas.pictures, 1000);
}

TEST(Figure, NamesSayWhatIsShown) {
    for (auto [name, skeleton] :
         std::map<std::string, std::string>{{"effect/burst/fire", "burst"},
                                            {"effect/buff/401", "shield"},
                                            {"effect/buff/105", "buff"},
                                            {"effect/buff/mowen/mowen_leibao/mowen_leibao", "rain"},
                                            {"effect/spine/ui_toucheffect/ui_dianji20201116", "sparkle"},
                                            {"effect/spine/doudong/doudong", "shake"},
                                            {"ui_guochang_yun3/ui_guochang_yun3", "clouds"},
                                            {"homeland/effect/ui_levelup/ui_levelup", "title"},
                                            {"animation/huodong/ui_shengji_dengji2/ui_shengji_dengji2", "title"},
                                            {"animation/hero/character_juedoushi/character_juedoushi", "humanoid"},
                                            {"animation/boss/90002/character_90002", "humanoid"},
                                            {"animation/boss/90013/character_90013", "creature"}}) {
        auto figure = findFigure(name);
        ASSERT_TRUE(figure) << name;
        // The figure carries the name of the skeleton it was built on, not the name it was asked
        // for, so many names can share one skeleton.
        EXPECT_EQ(figure->name, skeleton) << name;
    }
}

TEST(Figure, SaysWhenNobodyHasDrawnIt) {
    // An unknown name still gives a figure. Only its catchAll flag tells that no entry of its own
    // was found, so a check for null would not notice.
    for (auto name : {"effect/spine/ui_new_die/ui_new_die", "effect/buff/unheard/unheard", "animation/hero/nobody/x"})
        EXPECT_TRUE(findFigure(name)->catchAll) << name;
    for (auto name : {"effect/storm/fire", "effect/buff/hunmi/hunmi", "animation/boss/90011/x"})
        EXPECT_FALSE(findFigure(name)->catchAll) << name;
    // Recipes carry the same flag with the same meaning.
    EXPECT_TRUE(findRecipe("image/tz_icon/item/7.png")->catchAll);
    EXPECT_FALSE(findRecipe("hero/icon/1001")->catchAll);
}

// The battle uses that event to match each swing to its hits.
TEST(Figure, AttacksFitTheWeaponAndHitOnce) {
    // The first entry spells out std::array so that the type of the list, and with it that of the
    // other rows, can be deduced.
    for (auto [model, normal, special] : {std::array{"kaisa", "slash", "leap"},
                                          {"lvbu", "thrust", "whirl"},
                                          {"kunanie", "shoot", "volley"},
                                          {"zhugeliang", "cast", "call"}}) {
        auto hero = findFigure(std::string("animation/hero/character_") + model + "/x");
        // The number at the end of the asked name doesn't need an animation of its own: the hero
        // answers with the swing of its weapon.
        EXPECT_EQ(hero->find("attack_normal_2")->name, normal);
        EXPECT_EQ(hero->find("attack_special")->name, special);
    }
    // Exactly one event is needed for each attack: none would leave a swing without its hit, and
    // two would count it twice. The names include a hero and two bosses.
    for (auto name : {"animation/hero/character_kaisa/x", "animation/boss/90003/x", "animation/boss/90013/x"})
        for (auto attack :
             {"attack_melee", "attack_special_7", "attack_song", "skill1", "skill2_1", "skill3_2", "skill6"})
            EXPECT_EQ(findFigure(name)->find(attack)->events.size(), 1u) << name << " " << attack;
}

TEST(Figure, EveryHeroCanDoWhatBattlesAsk) {
    // One figure of a player's hero, one of an enemy and one of a pet, since battles ask all of
    // them for the same animations and bones.
    for (auto name :
         {"animation/hero/character_kaisa/character_kaisa", "animation/hero/90001/90001", "animation/pet/npc1/x"}) {
        Skeleton hero(findFigure(name));
        for (auto animation :
             {ANIMATION_SEQUENCE_IDLE, ANIMATION_SEQUENCE_CHARGE, ANIMATION_SEQUENCE_RUN, ANIMATION_SEQUENCE_RUNCRY,
              ANIMATION_SEQUENCE_PICKUP, ANIMATION_SEQUENCE_SHOW, ANIMATION_SEQUENCE_IDLEATTACK,
              ANIMATION_SEQUENCE_PHYATTACK, ANIMATION_SEQUENCE_SKILL1, ANIMATION_SEQUENCE_MELEE,
              ANIMATION_SEQUENCE_CAST, ANIMATION_SEQUENCE_SONG, ANIMATION_SEQUENCE_DODGE, ANIMATION_SEQUENCE_WEAK,
              ANIMATION_SEQUENCE_WIN, ANIMATION_SEQUENCE_DIE, ANIMATION_SEQUENCE_BEHIT, ANIMATION_SEQUENCE_BLOCK})
            EXPECT_GT(hero.duration(animation), 0.1f) << name << " " << animation;
        for (auto bone : {ANIMATION_FXDUMMY_BEHIT, ANIMATION_FXDUMMY_HEAD})
            EXPECT_TRUE(hero.bone(bone)) << name << " " << bone;
        Counter canvas;
        hero.draw(canvas, {});
        EXPECT_GE(canvas.pictures, 5) << name;
    }
}

TEST(Figure, BuildsChangeHowFiguresStandAndMove) {
    Skeleton child(findFigure("animation/hero/character_hasideluba/x")),
        giant(findFigure("animation/hero/character_lvbu/x"));
    EXPECT_GT(giant.bone("fxdummy_Head")->position.y, child.bone("fxdummy_Head")->position.y * 1.3f);
    // A plain name leads to the variant for the figure's build where there is one. The giant's
    // "idle" therefore lasts as long as "idle giant", while "idle_attack" is the same for both
    // builds.
    EXPECT_EQ(giant.duration("idle"), giant.duration("idle giant"));  // instead of what others do
    EXPECT_NE(giant.duration("idle"), giant.duration("idle child"));
    EXPECT_EQ(giant.duration("idle_attack"), child.duration("idle_attack"));

    auto swing = [](Skeleton& hero) {
        const float resting = hero.bone("legFar")->rotation;
        hero.play("thrust");
        hero.advance(0.3f);  // the lunge
        return std::abs(hero.bone("legFar")->rotation - resting);
    };
    EXPECT_GT(swing(giant), 15);
    EXPECT_LT(swing(giant), swing(child) * 0.7f);  // as long legs would leave a skirt
}

TEST(Animation, PlayOnceFallsBackToIdle) {
    qnUIAnimation node;
    EXPECT_EQ(node.playAnimationOnce("show", "idle").second, 0);  // nothing is shown yet
    // The result tells whether the figure has changed. Asking for the same one again gives false
    // further down and leaves the running animation alone.
    EXPECT_TRUE(node.refreshBone("animation/hero/1/1"));
    float length = node.skeleton->duration("show");
    auto [next, first] = node.playAnimationOnce("show", "run");
    // The second value is the length of the first animation, which is also the moment when the
    // next one takes over.
    EXPECT_EQ(first, length);
    EXPECT_EQ(next->animation->name, "run");
    // Moves just past the end of "show", so the queued "run" must have become the current
    // animation.
    node.setStartTime(length + 0.1f);
    EXPECT_EQ(node.skeleton->current()->animation->name, "run");

    EXPECT_FALSE(node.refreshBone("animation/hero/1/1"));  // keeps playing
    EXPECT_EQ(node.curSequenceName, "show");
    // If neither name exists, the result is a null entry and a length of 0, and the skeleton goes
    // to "idle" by itself.
    EXPECT_EQ(node.playAnimationOnce("fly", "swim"), (std::pair<Skeleton::Entry*, float>{}));
    EXPECT_EQ(node.skeleton->current()->animation->name, "idle");
    // Has to come before the call that warns, as an unannounced warning fails the test.
    expectWarning("name is missing");
    node.playAnimationOnce("", "idle");
    EXPECT_EQ(node.getAnimDuration("fly"), 0);
}

TEST(Animation, HeroesAreFoundByTheirIds) {
    qnUIAnimation node;
    EXPECT_TRUE(node.refreshHeroTemplateId(1001));
    EXPECT_EQ(node.skeletonFile, "animation/hero/character_kaisa/character_kaisa.json");
    EXPECT_TRUE(node.refreshHeroTemplateId(90013));  // an enemy, not a player's hero
    expectWarning("can not find HeroAvatar: 4711");
    EXPECT_TRUE(node.refreshHeroTemplateId(4711));
    EXPECT_EQ(node.skeletonFile, "animation/pet/npc1/character_npc1.json");
    EXPECT_EQ(node.getAvatarId(), 4711);
}

TEST(Animation, FiguresAreSharedUntilNobodyShowsThem) {
    // The second call names another atlas and still gets the same figure, so the atlas plays no
    // part in the sharing.
    auto first = createBoneAnimation("animation/hero/7/7.json"),
         second = createBoneAnimation("animation/hero/7/7.json", "other.atlas");
    const Figure* shared = &first->figure();
    EXPECT_EQ(shared, &second->figure());
    first.reset();
    // Clearing drops only what nobody uses. The second node still holds the figure, so a new node
    // gets the same one.
    clearBonePoolAnimation();
    EXPECT_EQ(shared, &createBoneAnimation("animation/hero/7/7.json")->figure());
    // A weak pointer doesn't keep the data alive. It survives up to the next clearing only because
    // the pool holds it.
    std::weak_ptr<const SkeletonData> data = findFigure("effect/ring")->data;
    EXPECT_FALSE(data.expired());
    clearBonePoolAnimation();
    EXPECT_TRUE(data.expired());
    EXPECT_FALSE(createBoneAnimation("nonsense.json"));
}
