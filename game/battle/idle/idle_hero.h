// The player's side of the idle battle: heroes who never die, and their team, which picks a pack and moves the camera.
#pragma once
#include "game/battle/idle/idle_unit.h"
#include "game/battle/idle/pending_state.h"

class tzHeroTeam;
class tzMonster;
class tzMonsterTeam;
class tzTipTalk;
struct IdleSkillRow;

enum class GuajiHeroState { Invalid, Show, Fight, Search, Sweep };

class tzGuajiHero : public IdleUnit {
public:
    tzGuajiHero(tzHeroTeam& team, const HeroRow& hero, int avatarId, int index);
    void update();
    Point placeInTeam() const;
    void playRise(int effectId);  // replaces the previous rise effect

    PendingState<GuajiHeroState> state;
    const IdleSkillRow *const action0, *const action1;  // normal attack and big skill; null: none
    tzMonster* attackTarget = nullptr;

private:
    void enter();
    void search();
    void chooseTarget();
    bool isInRange() const;
    void runToPlace();
    bool isMelee() const;

    tzHeroTeam& heroTeam;
    const int formationIndex;  // from 0, without gaps
    Point approach_;           // offset from the target
    bool isFirstStep_ = true;
    Weak<Node> selfEffect;
};

enum class HeroTeamState { Invalid, Show, Search, Sweep };

class tzHeroTeam {
public:
    explicit tzHeroTeam(tzGuajiSystem& system);
    void refreshHeros();         // from the line-up
    bool isLineUpShown() const;  // the same heroes, with the same looks
    bool isHeroTeamShowOk() const;
    void update(float dt);

    tzGuajiSystem& system;
    PendingState<HeroTeamState> state;
    std::vector<tzGuajiHero*> heros;
    Point position;
    tzMonsterTeam* attackTarget = nullptr;

private:
    void enter();
    void requestAll(GuajiHeroState wanted) const;
    void setPosition(Point place);
    void choosePack();
    void search(float dt);
    void fireBigSkills();
    void playSweep();
    void updateBubble(float dt);
    void hideBubble();

    std::vector<std::pair<int, int>> lineUp_;  // heroes and their avatars
    float fightTime = 0;
    tzTipTalk& tipTalk;  // only one speaks at a time
    const tzGuajiHero* speaker_ = nullptr;
    float talkWait_ = 0;  // until the speaker is done, or the next one may start
};
