// One side of a battle: its waves, the units of the wave on the field, its legend and its flag.
#pragma once
#include "game/battle/rules/timeline.h"

class qnCombatPlayer;

// The legends' passives that the formula checks.
struct LegendFlag {
    static constexpr int SharpensCriticalHits = 107, HealsWithEachHit = 207, HealsWithEachDodge = 307;
    static constexpr int DullsCriticalHits = 407, HealsWithSideKills = 507, ShieldsTheWeakest = 607;
};

// What a legend does. Its steps run on its own timeline, which nothing freezes.
class qnBaseLegendSkill {
public:
    virtual ~qnBaseLegendSkill() = default;
    virtual void action() = 0;                            // fires
    virtual void execInitPassiveSkill(qnHero& hero) = 0;  // for every unit that enters, friend or foe

    bool actioning = false;
    bool darkening = false;  // its overlay is showing
    std::int64_t damageStat = 0, cureStat = 0;
    std::set<int> flags;  // ids of the passives that the formula and the skill check, such as 307
    Timeline timeline;
};

// What a flag does.
class qnBaseFlagSkill {
public:
    virtual ~qnBaseFlagSkill() = default;
    virtual void execInitPassiveSkill(qnHero& hero) = 0;  // for every unit that enters, friend or foe
    virtual void newRound(int round, double delay) = 0;

    bool actioning = false;
    Timeline timeline;
};

// Defined next to the legends and the flags; null for an unknown one.
std::unique_ptr<qnBaseLegendSkill> createLegender(qnCombatPlayer&, const BattleFormation&);
std::unique_ptr<qnBaseFlagSkill> createFlag(qnCombatPlayer&, const BattleFlag&);

// A side's legend with its gauge.
class qnCombatLegend {
public:
    static constexpr int FullEnergy = 100;
    qnCombatLegend(qnCombatPlayer& side, const BattleFormation& formation);

    const BattleFormation& battleGod;
    std::unique_ptr<qnBaseLegendSkill> legender;

    int getId() const { return battleGod.FormationId; }
    bool isEmpty() const { return !legender; }
    bool hasFlag(int passiveSkillId) const { return legender && legender->flags.contains(passiveSkillId); }
    int getEnergy() const { return energy_; }
    int getEnergyPercent() const { return std::clamp(energy_, 0, FullEnergy); }
    bool isCanExec() const { return legender && energy_ >= FullEnergy && isIntact(); }
    bool isIntact() const { return seal_ == ~energy_; }  // false: changed from outside the game
    bool isExecBigSkilling() const { return legender && legender->actioning; }

    void addEnergy(int amount);
    void newRound(int round);
    void execBigSkill();
    bool checkAutoExecBigSkill();

private:
    void setEnergy(int energy);
    qnCombatPlayer& side_;
    int energy_ = 0, seal_ = ~0;
};

class qnCombatFlag {
public:
    qnCombatFlag(qnCombatPlayer& side, const BattleFlag& record);

    const BattleFlag& battleGod;
    std::unique_ptr<qnBaseFlagSkill> flag;

    int getId() const { return battleGod.TemplateId; }
    bool isEmpty() const { return !flag; }
    bool isExecBigSkilling() const { return flag && flag->actioning; }
};

class qnCombatPlayer {
public:
    qnCombatPlayer(Battle& battle, int forceType, const std::vector<BattleTeam>& teamList);
    qnCombatPlayer(const qnCombatPlayer&) = delete;

    Battle& battle;
    const int forceType;
    const std::vector<BattleTeam>& teamList;
    const int maxSection;
    int curSection = 1;
    int curRoundLiveSection = 1;  // in the trial with endless enemies: how often they have started over
    qnCombatLegend legend;
    qnCombatFlag flag;
    Heroes heros;                           // by slot; copy it before a loop in which somebody may be hit
    bool is30001 = false, is30002 = false;  // team buffs: weaker healing, weaker hits

    qnCombatPlayer& other() const;
    const BattleTeam& getCurPlayerTeam() const;
    const RoleBaseInfo& getCurPlayerBaseInfo() const { return getCurPlayerTeam().RoleBaseInfo; }

    // ---- Its units
    Heroes living() const;
    Heroes getHeroListSkipHelper() const;
    qnHero* getHeroByIndex(int slot) const;  // dead or alive
    qnHero* getLiveHeroByFormationIndex(int slot) const;
    qnHero* getBossHero() const;  // while it lives
    int getLivedHeroCount() const;
    bool isAllDied() const;
    bool isAllRealDied() const;  // and finished dying
    double getCurTotalHp() const;
    double getMaxTotalHp() const;
    std::int64_t getBigBossHitHpStat() const;  // the damage of all its waves and its legend

    // Adds a unit for a skill. It stands at its home, last in the list and in no state of life yet. Null for an invalid
    // record.
    qnHero* summon(const BattleHeroDetail& detail, double factor);
    void sortHeros();
    void pause();  // freezes its units
    void resume();

    // ---- Its waves
    bool isLastSection() const;
    void initHeros(int section);
    void initServerBuff();
    void gotoNextSection();
    void clearHeroAddedProperty();  // when the other side's wave has changed
    void reborn();

private:
    std::int64_t lastBossStatAccum = 0;
};
