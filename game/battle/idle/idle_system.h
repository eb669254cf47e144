// The idle battle: the line-up fights the monsters of a dungeon chapter forever. It is only for show; the server
// decides what it earns. The system is a node that fills its parent, and runs while that is on screen.
#pragma once
#include "game/battle/idle/idle_coins.h"
#include "game/battle/idle/idle_hero.h"
#include "game/battle/idle/idle_monster.h"
#include "game/common/tables/world_tables.h"

class qnBubblePool;

struct IdleDepth {  // on the map; units are in between, see idleDepth
    static constexpr int Ground = -3, Shadows = -2, BehindUnits = -1;
    static constexpr int Coins = 1'000'000, Effects = 1'000'001, Numbers = 1'000'002, Talk = 1'000'003;
};

enum class GuajiState { Invalid, Ready, Fight, Sweep };

class tzGuajiSystem : public Node {
public:
    explicit tzGuajiSystem(int chapterId);

    void start();  // with the current line-up; may be called again at any time
    // Plays a sweep with touches blocked, and then calls `over`. False: impossible right now, and nothing is called.
    bool sweep(std::function<void()> over);
    bool isSweeping() const { return bool(sweepOver_); }
    void endSweep();  // at once

    void onTick(float dt) override;
    void arrange() override;

    const DungeonChapterRow& chapter;
    bool isInSight = true;  // no full window covers it
    bool isWatched = true;  // nor does any other window, so its blows are heard

    // For its members
    Node& showSweepEffect(Point place);
    const std::vector<const HeroRow*> monsterKinds;
    Node &dummyMapLayer, &nodeYingzi;  // the map, and the shadows on it
    qnBubblePool& bubble;
    tzGuajiGoldBatch& guajiGoldBatch;
    Point camera;  // the point of the map that it looks at
    PendingState<GuajiState> state;
    tzHeroTeam leftPlayer;
    std::array<tzMonsterTeam, 3> listMonsterTeam;

private:
    void enter(GuajiState left);
    void requestPacks(MonsterTeamState wanted);

    bool starFlag = false;
    Point looksAt_;  // glides after the camera
    std::function<void()> sweepOver_;
    Weak<Node> effectSweep;
};
inline Weak<tzGuajiSystem> g_GuajiSystem;  // owned by the dungeon window
