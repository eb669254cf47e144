// The figures that the result screens show, for a battle just fought or from a record.
#pragma once
#include "protocol/combat.h"

HeroInfo asHero(const BattleHeroDetail& detail);  // as icons and tooltips expect it

struct HeroFigures {
    HeroInfo hero;
    double factor = 1;                     // the attributes are divided by this
    std::array<double, 5> attributes{};    // health, physical attack and defence, magic attack and defence
    std::array<std::int64_t, 3> totals{};  // damage dealt, damage taken, healing
    std::vector<SkillUse> skillUses;       // without the normal attack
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
    std::array<std::int64_t, 3> maxima{1, 1, 1};      // of the totals, over everybody who fought; they scale the bars
    bool won = false;
    bool plainHeads = false;  // levels and stars mean nothing in this battle

    void count(const std::array<std::int64_t, 3>& totals);
};

BattleFigures lastBattleFigures();  // ties for the best hero go to the earlier one
BattleFigures storedBattleFigures(const ResultInfo& result);

// The player's side, as the result panel and the lose window show it: at most six heroes, and ties go to the later one.
BattleFigures ownFigures();
int mvpAvatarId(const BattleFigures& battle);

RoleBaseInfo enemyRoleOf(const ResultInfo& result);  // named "BOSS" unless it is a player
std::string formatPower(double value);               // 999, 12.3k, 2.5m
