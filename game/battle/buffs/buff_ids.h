// The buffs that rules and skills know by name. Durations, tags and pictures are in qnHeroBuffTable.
#pragma once

namespace BuffId {

// States.
constexpr int Stunned = 101;
constexpr int Silenced = 102;
constexpr int Taunted = 103;
constexpr int Torn = 104;  // in layers
constexpr int Burning = 105;
constexpr int Poisoned = 106;  // in layers
constexpr int Mending = 107;   // in layers
constexpr int LockedOn = 108;
constexpr int Strengthened = 109;
constexpr int Charging = 110;
constexpr int Piercing = 111;
constexpr int Dazed = 113;  // in layers
constexpr int Soul = 114;
constexpr int Guarding = 115;
constexpr int Guarded = 116;
constexpr int Chained = 117;
constexpr int Destiny = 118;
constexpr int Valour = 119;
constexpr int Panic = 120;
constexpr int Melting = 121;
constexpr int BeyondHealing = 122;
constexpr int Crippled = 123;
constexpr int PoisonedBlade = 124;
constexpr int Slowed = 125;
constexpr int Frozen = 126;
constexpr int ActsAgain = 129;
constexpr int Fatigue = 199;  // in layers

// Properties, up and down.
constexpr int PhysicalDamageUp = 201, PhysicalDamageDown = 208;
constexpr int MagicDamageUp = 202, MagicDamageDown = 209;
constexpr int DamageUp = 203, DamageDown = 210;
constexpr int PhysicalDefenceUp = 204, PhysicalDefenceDown = 211;
constexpr int MagicDefenceUp = 205, MagicDefenceDown = 212;
constexpr int DefenceUp = 206, DefenceDown = 213;
constexpr int HealthUp = 207, HealthDown = 214;
constexpr int CriticalDamage = 215;  // critical hits hurt more
constexpr int CriticalRate = 216;    // and come more often

// Immunities.
constexpr int ImmuneToPhysical = 301;
constexpr int ImmuneToMagic = 302;
constexpr int Invincible = 303;
constexpr int InvincibleAfterRebirth = 305;  // for the whole side

// Shields.
constexpr int PlainShield = 401;  // absorbs
constexpr int FireShield = 402;
constexpr int IronShield = 403;
constexpr int RomanShield = 404;
constexpr int IceShield = 405;  // absorbs
constexpr int ThornShield = 406;
constexpr int BloodShield = 407;  // absorbs
constexpr int PoisonShield = 408;

// Only given by bosses.
constexpr int MirrorModel = 528;
constexpr int CageOfFlames = 529;  // the dragon's
constexpr int MirrorImage = 530;

// Arms abilities that list another buff, and when that buff applies.
constexpr int ArmsAtHalfHealth = 20600;  // on the hero, on first falling to half health
constexpr int ArmsFromTargets = 20601;   // removed from every unit the hero hits
constexpr int ArmsOnTargetsInRound1 = 20602;
constexpr int ArmsOnTargetsInRounds1And2 = 20603;
constexpr int ArmsImmunity = 20604;       // never: the hero is immune to it
constexpr int ArmsOnFirstHealed = 20605;  // on the first ally the hero heals
constexpr int ArmsOnSelfInRound1 = 20606;
constexpr int ArmsOnNeighbourInRound1 = 20607;
constexpr int ArmsOnFirstTwoHealed = 20608;
constexpr int ArmsOnSelfInRounds1And2 = 20609;
constexpr int ArmsOnNeighbourInRounds1And2 = 20610;

// Rune suits.
constexpr int RunesPhysicalDamage = 40001;
constexpr int RunesFinishTheWeak = 40002;  // always critical against the nearly dead
constexpr int RunesAlliesDamage = 40003;
constexpr int RunesTakeMorale = 40004;               // normal attacks may take all of it
constexpr int RunesAgainstPhysicalCritical = 40005;  // fewer critical hits from physical attackers
constexpr int RunesHalveHits = 40006;                // only sometimes
constexpr int RunesHeal = 40007;
constexpr int RunesHealTheWounded = 40008;
constexpr int RunesMagicDamage = 40009;
constexpr int RunesHitTheHealthiest = 40010;
constexpr int RunesAgainstMagic = 40011;
constexpr int RunesLastStand = 40012;  // invincible once, close to death
constexpr int RunesCritical = 40013;
constexpr int RunesDodge = 40014;
constexpr int RunesMorale = 40015;  // starts each wave with some

}

// For a whole side.
namespace SideBuff {
constexpr int GuildBossImmunity = 601, GuildBossDamage = 602;
constexpr int Health = 701;
constexpr int PhysicalAttack = 702, PhysicalDefence = 703;
constexpr int MagicAttack = 704, MagicDefence = 705;
constexpr int HealsCountLess = 30001;
constexpr int HitsDoLess = 30002;
constexpr int Morale = 5010;  // for heroes picked by a target rule
}
