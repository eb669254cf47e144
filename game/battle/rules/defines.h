// What every part of a battle shares: time, the field, special units and outcomes.
#pragma once
#include "engine/scene/geometry.h"
#include "protocol/combat.h"

class Battle;
class qnHero;
class qnBaseSkill;
using Heroes = std::vector<qnHero*>;

// ---- Time. Seconds are battle seconds, which pass faster at higher battle speeds, unless they are called real.

inline constexpr int TicksPerSecond = 300;
inline constexpr int TicksPerRealSecond = 390;  // at the first speed
int ticksOf(double seconds);                    // rounded up, and never below 0
constexpr double frames(double count) { return count / 30; }

inline constexpr std::array<float, 4> COMBAT_SPEED = {1, 1.3f, 2, 5};  // index: the player's choice, from 1
inline constexpr double SPEED_SKILL_FLASH = 1.5, SPEED_MP_HALO = 1.5;
inline constexpr double FIGHT_CHARGE_TIME = 0.06;       // a dash to the target
inline constexpr double FIGHT_RETREAT_TIME = 0.06;      // back home
inline constexpr double FIGHT_NORMAL_WAIT_TIME = 0.06;  // between getting home and the end of the action
inline constexpr double FIGHT_RANGEWAIT_TIME = 0.4;     // between a missile's hit and its skill being told
inline constexpr double FIGHT_MISSILE_WAIT_TIME = 0.4;

// ---- The field: 720 x 1480. Slots 1 to 3 are a side's front column from top to bottom, 4 to 6 are behind them.

inline constexpr int SlotCount = 6, MiddleOfTheBack = 5;
constexpr int getFlipForceType(int side) { return side == ForceType::Left ? ForceType::Right : ForceType::Left; }
constexpr float towardsEnemy(int side) { return side == ForceType::Left ? 1.f : -1.f; }
constexpr int getTargetFormationRow(int slot) { return slot >= 1 && slot <= SlotCount ? (slot - 1) % 3 + 1 : 0; }
constexpr int getTargetFormationColumn(int slot) { return slot >= 1 && slot <= SlotCount ? (slot - 1) / 3 + 1 : 0; }

Point getCombatHeroPos(int side, int slot);
int getCombatFormationLine(float y);  // the row at that height
int getLineZOrder(float y);
Point getCombatCenterPos();
Point getFormationCenterPos(int side);
Point getFormationRowCenterPos(int side, int slot);  // the middle of the slot's column
Point getFormationLineFristPos(int side, int slot);  // the front of the slot's row
Point getFormationLineFristFrontPos(int side, int slot, float offset = 80);
Point getFormationCenterFrontPos(int side, float offset = 80);
Point getFormationRowFrontPos(int side, int slot, float offset = 100);

// ---- Units with rules of their own

struct BossTemplate {
    static constexpr int Hydra = 90011, Fox = 90012, Dragon = 90013;
    static constexpr int Rune = 90014, Snake = 90015, Phantom = 90016;  // companions of the hydra and the dragon
};
constexpr bool isSummonTemplate(int id) { return id >= BossTemplate::Rune && id <= BossTemplate::Phantom; }

// ---- Effects

// Where on a unit a buff's looping effect appears.
enum BuffPos { BUFF_POS_HEAD = 1, BUFF_POS_FRONT, BUFF_POS_GROUND };

// ---- Outcomes

enum class EDamageResult { Immune = 1, Unhit, Hit, Violent };
enum class EQTEEval { Bad, Good, Great, Perfect };

// Floating words and numbers. Weaked: the attacker's arms beat the target's; Violent: a critical hit.
enum class ECombatBubble {
    Unknown,
    AddHp,
    NormalDecHp,
    WeakedDecHp,
    UnWeakDecHp,
    NormalViolentDecHp,
    WeakedViolentDecHp,
    UnWeakViolentDecHp,
    PhysicDefendUp = 16,
    PhysicDefendDown,
    MagicDefendUp = 20,
    MagicDefendDown,
    PhysicMagicDefendUp = 24,
    PhysicMagicDefendDown,
    ViolentUp = 30,
    ViolentDown,
    MaxHpUp = 40,
    MaxHpDown,
    Unhit,
    Immune,
    MpUp = 46,
    MpDown,
    FanTan = 53,
    PhysicDamageUp = 58,
    PhysicDamageDown,
    MagicDamageUp,
    MagicDamageDown,
    PhysicMagicDamageUp,
    PhysicMagicDamageDown,
    JianMian = 67,
    PropertyUp = 70,
    PropertyDown,
    ClearShield = 75,
};
