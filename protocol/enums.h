#pragma once

// The numbers that all features share. They travel in messages and in saved data: give a new member a new number and
// never change an old one. As plain ints they need no casts when compared with ids from messages and table rows, or
// when calculated ("Shop1 + type - 1").
//
// Nearly all code includes this header, so a new feature declares its money and function next to its own records, in
// the same namespaces, as protocol/bloody.h does. tools/check_sources finds numbers that are given twice.

struct EResourceType {
    static constexpr int Money = 1, Props = 2, Item = 3, Equip = 4, Hero = 5, EquipFrag = 6, HeroFrag = 7, Box = 9,
                         Gem = 10, Mowen = 11, Flag = 12;
};

namespace EMoneyType {
inline constexpr int Gold = 1, Diamond = 2, Voucher = 3, Tili = 4;                     // Tili is stamina
inline constexpr int HeroSoul = 11, EquipSoul = 12, BarSoldier = 13, BarGeneral = 14;  // the last two: draw tickets
inline constexpr int Friendly = 15;
inline constexpr int Arena = 16, Legion = 16, WorldWar = 16;  // honour, paid by the contests
inline constexpr int Pata = 18, Bgz = 18;                     // merit, paid by the tower and the expedition
inline constexpr int VipExp = 31, RoleExp = 32, HeroExp = 33, FormationExp = 34, Darksteel = 35, Mochen = 37;
inline constexpr int HeroHall1 = 38, HeroHall2 = 39, HeroHall3 = 40;  // one for each EHeroType
inline constexpr int GradeRaceScore = 42;  // protects the player's points when a grade fight is lost
inline constexpr int LimitTimeHero = 51, SeasonHeroJade = 54, SeasonHeroScore = 55, SeasonScore = 58, Dice = 59,
                     EquipHole = 60;
inline constexpr int HomeLight = 61, HomeWood = 62, HomeOre = 63, HomeFood = 64;
}

struct EQuality {
    static constexpr int White = 1, Green = 2, Blue = 3, Purple = 4, Golden = 5, Red = 6, Orange = 7, Colour = 8,
                         Max = 8;
};

struct ERarityType {
    static constexpr int R = 1, SR = 2, SSR = 3, UR = 4;
};

// Each type beats the next one in the ring: agility, intelligence, strength, agility. Arms types share these numbers.
struct EHeroType {
    static constexpr int AGI = 1, INT = 2, STR = 3;
};

struct EAttrType {
    static constexpr int AGI = 1, INT = 2, STR = 3, HP = 4, PhysicAttack = 5, PhysicDefend = 6, MagicAttack = 7,
                         MagicDefend = 8, Violent = 9, Tough = 10, Hit = 11, Dodge = 12, PierceDamage = 13, Block = 14,
                         Speed = 15, MinNum = 1, MaxNum = 15;
};

struct EAttrAdditionType {
    static constexpr int Fixed = 1, Percent = 2;
};

struct EEquipType {
    static constexpr int Weapon = 1, Helmet = 2, Armor = 3, Gloves = 4, Amulet = 5, Boots = 6;
};

struct EEquipSlotType {
    static constexpr int Bag = 1, Hero = 2;
};

struct EGemType {
    static constexpr int Level6 = 6, MaxNum = 6;
};

struct EMowenType {
    static constexpr int Type1 = 1, Type2 = 2, Type3 = 3, Type4 = 4, Type5 = 5, Type6 = 6;
};

struct EItemType {
    static constexpr int Cost = 1, HeroReset = 2, HeroXiulian = 3, HeroTupo = 4, SRUniversalFrag = 5,
                         SSRUniversalFrag = 6, Revive = 7, RoleNameCard = 8, HomeBuildSpeed = 9, HomeTechSpeed = 10,
                         HomeSpeed = 11, ArtifactStar = 12, RandBox = 13, SelectBox = 14, ComposeBox = 15, Gem = 16;
};

// What an item of type Cost gives when used
struct ECostType {
    static constexpr int HeadFrame = 1, PlayerStyle = 2, Fashion = 3;
};

struct EPropsType {
    static constexpr int SkillBook = 1, HeadFrame = 2, PlayerStyle = 3, VoucherCoupon = 4, HeroArt = 5, Artifact = 6,
                         Pickaxe = 7, Drill = 8, Bomb = 9, Ore = 10;
};

struct EBoxType {
    static constexpr int RandBox = 1, SelectBox = 2, ComposeBox = 3, AwardBox = 4;
};

// State of an award: not available yet, claimable, claimed
struct ECommonState {
    static constexpr int NO = 0, YES = 1, END = 2;
};

struct ETrueORFalse {
    static constexpr int False = 0, True = 1;
};

// Functions that a player unlocks. Battle records name their mode by these numbers, so the four trials and the world
// fights must stay consecutive. The main screen announces functions in the order of their numbers, the season last.
namespace EFuncType {
inline constexpr int Force = 1, Idle = 2, Bgz = 3, Legion = 5, LegionBoss = 6, Pata = 7, CrossGradeRace = 8;
inline constexpr int Chat = 20, Rank = 21, BattleResult = 22, Layout = 23, WorldBoss = 27;
inline constexpr int Friends = 30, FriendsCombat = 31, Train = 32;
inline constexpr int Trial = 40, TrialRoundKill = 41, TrialRoundLive = 42, TrialImageFight = 43, TrialGoldFarming = 44;
inline constexpr int Arena = 45;
inline constexpr int HeroLevel = 51, HeroQuality = 52, HeroStar = 53, HeroSkill = 54, HeroFate = 55, HeroXiulian = 56,
                     SkillInherit = 57;
inline constexpr int ForceElite = 68, TrialBoss = 71, Treasure = 72, Artifact = 73, Mowen = 74, HeroSoul = 79;
inline constexpr int Shop1 = 81, Shop2 = 82, Shop3 = 83, Shop4 = 84;
inline constexpr int EquipLevel = 91, EquipStar = 92, EquipGem = 93, Flag = 94, Formation = 95, FormationSkill = 96;
inline constexpr int SmeltEquipMelt = 98, SmeltHeroFrag = 99, SmeltHeroReset = 100;
inline constexpr int Bar = 105;
inline constexpr int DailyTask = 101, Miji = 102, Peerage = 103, Overlord = 104;
inline constexpr int World = 111, WorldRes = 112, WorldHorse = 113, WorldWarTrial = 114, CrossWorldWar = 115;
inline constexpr int Mirage = 121, Monopoly = 122, Homeland = 123;
inline constexpr int MonthSeason = 181;
}

struct EUnlockType {
    static constexpr int RoleLevel = 1, MainLevel = 2;
};
