// What every part of a battle agrees on: its time, its field, and the names of its animations.
#pragma once
#include "engine/scene/geometry.h"
#include "protocol/combat.h"

class Battle;
class qnHero;
class qnBaseSkill;
using Heroes = std::vector<qnHero*>;

// ---- Time. Seconds are battle seconds, which the battle's speed makes pass faster, unless they are called real.

inline constexpr int TicksPerSecond = 300;
inline constexpr int TicksPerRealSecond = 390;  // as at the first speed
int ticksOf(double seconds);                    // rounded up, and never below 0
constexpr double frames(double count) { return count / 30; }

inline constexpr std::array<float, 4> COMBAT_SPEED = {1, 1.3f, 2, 5};  // by the player's choice, from 1
inline constexpr double SPEED_SKILL_FLASH = 1.5, SPEED_MP_HALO = 1.5;
inline constexpr double FIGHT_CHARGE_TIME = 0.06;       // a dash to the target
inline constexpr double FIGHT_RETREAT_TIME = 0.06;      // and back
inline constexpr double FIGHT_NORMAL_WAIT_TIME = 0.06;  // from there to the action's end
inline constexpr double FIGHT_RANGEWAIT_TIME = 0.4;     // from a missile's hit until its skill hears of it
inline constexpr double FIGHT_MISSILE_WAIT_TIME = 0.4;

// ---- The field: 720 x 1480. Slots 1 to 3 are a side's front column from the top, 4 to 6 stand behind them.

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
    static constexpr int Rune = 90014, Snake = 90015, Phantom = 90016;  // the hydra's and the dragon's company
};
constexpr bool isSummonTemplate(int id) { return id >= BossTemplate::Rune && id <= BossTemplate::Phantom; }

// ---- Animations

// Where on a unit a buff's looping effect stands.
enum BuffPos { BUFF_POS_HEAD = 1, BUFF_POS_FRONT, BUFF_POS_GROUND };

// ---- Outcomes

enum class EDamageResult { Immune = 1, Unhit, Hit, Violent };
enum class EQTEEval { Bad, Good, Great, Perfect };

// What rises over a unit. Weaked: the attacker's arms beat the target's; Violent: a critical hit.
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
