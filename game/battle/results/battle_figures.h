// What the result screens tell of a battle, whether it has just been fought or comes from a record.
#pragma once
#include "protocol/combat.h"

HeroInfo asHero(const BattleHeroDetail& detail);  // as icons and tooltips take him

struct HeroFigures {
    HeroInfo hero;
    double factor = 1;                     // by which his attributes are divided
    std::array<double, 5> attributes{};    // health, physical attack and defence, magic attack and defence
    std::array<std::int64_t, 3> totals{};  // damage dealt, damage taken, healing
    std::vector<SkillUse> skillUses;       // not his normal attack
    double mvpData = 0;
    bool dead = false, mvp = false;

    int avatarId() const;
};

struct SideFigures {
    RoleBaseInfo role;
    std::vector<HeroFigures> heroes;
};

struct BattleFigures {
    std::optional<std::array<SideFigures, 2>> sides;  // the player's, then the enemy's
    std::array<std::int64_t, 3> maxima{1, 1, 1};      // of the totals, over all who fought: the scale of every bar
    bool won = false;
    bool plainHeads = false;  // levels and stars mean nothing in this battle

    void count(const std::array<std::int64_t, 3>& totals);
};

BattleFigures lastBattleFigures();  // of two who did equally well, the earlier one is the best
BattleFigures storedBattleFigures(const ResultInfo& result);

// The player's side as the result panel and the lose window show it: six at most, and there the later of two equals is the best.
BattleFigures ownFigures();
int mvpAvatarId(const BattleFigures& battle);

RoleBaseInfo enemyRoleOf(const ResultInfo& result);  // named "BOSS" unless he is a player
std::string formatPower(double value);               // 999, 12.3k, 2.5m
