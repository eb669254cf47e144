// The monsters of the idle battle, in packs of six of a kind. They wander until a hero comes near, and a beaten pack
// returns elsewhere.
#pragma once
#include "game/battle/idle/idle_unit.h"
#include "game/battle/idle/pending_state.h"

class tzGuajiHero;
class tzMonsterTeam;

enum class MonsterState { Invalid, Show, Fight, Search, Die, MoveForward, Sweep };

class tzMonster : public IdleUnit {
public:
    tzMonster(tzMonsterTeam& team, const HeroRow& kind);
    void refreshNewId(const HeroRow& kind);  // it keeps its hit points
    void update();
    void loseHp(const tzGuajiHero& attacker, std::int64_t damage, bool isCritical);
    bool isDie() const { return curHp <= 0; }

    PendingState<MonsterState> state;

private:
    void leave(MonsterState left);
    void enter();
    void step();
    void search();
    void wander();
    void chase();
    void strike();
    void fall();

    tzMonsterTeam& heroTeam;
    Weak<tzGuajiHero> attackTarget;
    Point approach_;           // offset from its target
    bool isFirstStep_ = true;  // of wandering, or of a chase
};

enum class MonsterTeamState { Invalid, Show, Search, Sweep, Die };

class tzMonsterTeam {
public:
    static constexpr int Size = 6;
    explicit tzMonsterTeam(tzGuajiSystem& system);
    tzMonsterTeam(const tzMonsterTeam&) = delete;
    void update(float dt);
    void countDeath();
    std::vector<tzMonster*> living() const;
    bool isAllRealDied() const { return std::ranges::all_of(heros, &tzMonster::isDie); }

    tzGuajiSystem& system;
    PendingState<MonsterTeamState> state;
    std::vector<tzMonster*> heros;  // including the fallen; empty if the chapter has no monsters
    Point position;

private:
    const HeroRow* drawKind() const;
    void setPosition(Point place);
    void requestAll(MonsterState wanted) const;
    void enter(MonsterTeamState left);
    void step(float dt);

    int dieHeroNum = 0;  // a sweep doesn't clear it
    float lastAllDieTime = 0;
};
