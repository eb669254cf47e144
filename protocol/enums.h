#pragma once

// The numbers that the client, the game server and the data tables share. Whatever stands here travels in messages or
// in saved data: give a new member a new number and never change an old one. They are plain ints, so that an id from a
// message, a table row or a calculation ("Shop1 + type - 1") meets them without a cast.

struct EResourceType {
    static constexpr int Money = 1, Props = 2, Item = 3, Equip = 4, Hero = 5, EquipFrag = 6, HeroFrag = 7, Box = 9,
                         Gem = 10, Mowen = 11, Flag = 12;
};

struct EMoneyType {
    static constexpr int Gold = 1, Diamond = 2, Voucher = 3, Tili = 4;                     // Tili is stamina
    static constexpr int HeroSoul = 11, EquipSoul = 12, BarSoldier = 13, BarGeneral = 14;  // the two draw tickets
    static constexpr int Friendly = 15;
    static constexpr int Arena = 16, Legion = 16, WorldWar = 16;  // honour: what the contests pay
    static constexpr int Pata = 18, Bgz = 18;                     // merit: what tower and expedition pay
    static constexpr int VipExp = 31, RoleExp = 32, HeroExp = 33, FormationExp = 34, Darksteel = 35, Mochen = 37;
    static constexpr int HeroHall1 = 38, HeroHall2 = 39, HeroHall3 = 40;  // one for each EHeroType
    static constexpr int GradeRaceScore = 42;                             // saves the points of a lost grade fight
    static constexpr int LimitTimeHero = 51, LimitVipHero = 52, CatcherCoin = 53, SeasonHeroJade = 54;
    static constexpr int SeasonHeroScore = 55, PrayLanternCoin = 56, SeasonScore = 58, Dice = 59, EquipHole = 60;
    static constexpr int HomeLight = 61, HomeWood = 62, HomeOre = 63, HomeFood = 64;
};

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

// What an item of type Cost gives when it is used.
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

struct ESkillType {
    static constexpr int Active = 1, Passive = 2;
};

struct ESkillState {
    static constexpr int UnActive = 0, ActiveDefault = 1, ActiveUnset = 2, ActiveSet = 3;
};

struct ESkillElement {
    static constexpr int Dian = 1, Du = 2, Huo = 3, Shui = 4, Xue = 5;  // lightning, poison, fire, water, blood
};

struct ESkillTag {
    static constexpr int PhysicAttack = 1, MagicAttack = 2, Cure = 3, Near = 4, Distant = 5, MultiTrigger = 6,
                         MultiTarget = 7, Active = 8, PassiveSkill = 9;
};

struct EBuffType {
    static constexpr int Normal = 1, Gem = 2, Mowen = 3;
};

struct EBuffTag {
    static constexpr int Benefit = 1, Debuff = 2, Shield = 3, CanAdd = 4, Continue = 5, Control = 6;
};

// Whether an award waits: not yet, now, taken.
struct ECommonState {
    static constexpr int NO = 0, YES = 1, END = 2;
};

struct ETrueORFalse {
    static constexpr int False = 0, True = 1;
};

// What a player can be allowed to use. A battle record names its mode by these numbers, so the four trials and the
// world fights stand in a row, and season is the last one announced on the main screen.
struct EFuncType {
    static constexpr int Force = 1, Idle = 2, Bgz = 3, Legion = 5, LegionBoss = 6, Pata = 7, CrossGradeRace = 8;
    static constexpr int Chat = 20, Rank = 21, BattleResult = 22, Layout = 23, WorldBoss = 27;
    static constexpr int Friends = 30, FriendsCombat = 31, Train = 32;
    static constexpr int Trial = 40, TrialRoundKill = 41, TrialRoundLive = 42, TrialImageFight = 43,
                         TrialGoldFarming = 44;
    static constexpr int Arena = 45;
    static constexpr int HeroLevel = 51, HeroQuality = 52, HeroStar = 53, HeroSkill = 54, HeroFate = 55,
                         HeroXiulian = 56, SkillInherit = 57;
    static constexpr int ForceElite = 68, TrialBoss = 71, Treasure = 72, Artifact = 73, Mowen = 74, HeroSoul = 79;
    static constexpr int Shop1 = 81, Shop2 = 82, Shop3 = 83, Shop4 = 84;
    static constexpr int EquipLevel = 91, EquipStar = 92, EquipGem = 93, Flag = 94, Formation = 95, FormationSkill = 96;
    static constexpr int SmeltEquipMelt = 98, SmeltHeroFrag = 99, SmeltHeroReset = 100;
    static constexpr int Bar = 105;
    static constexpr int DailyTask = 101, Miji = 102, Peerage = 103, Overlord = 104;
    static constexpr int World = 111, WorldRes = 112, WorldHorse = 113, WorldWarTrial = 114, CrossWorldWar = 115;
    static constexpr int Bloody = 120, Mirage = 121, Monopoly = 122, Homeland = 123;
    static constexpr int MonthSeason = 181;
};

struct EUnlockType {
    static constexpr int RoleLevel = 1, MainLevel = 2;
};

// When a newly opened function is announced: never, at once, or once the main screen stands alone.
struct EFunShowTime {
    static constexpr int NoTip = 0, Imm = 1, Home = 2;
};

struct ETrialType {
    static constexpr int RoundKill = 1, RoundLive = 2, ImageFight = 3, GoldFarming = 4;
};

struct EShopType {
    static constexpr int Shop1 = 1, Shop2 = 2, Shop3 = 3, Shop4 = 4;
};

struct EBarType {
    static constexpr int Normal = 1, Special = 2, Season = 3;
};

struct ERankType {
    static constexpr int RoleLevel = 1, Force = 2, WorldDungeon = 3, Arena = 4, Pata = 5, FV = 6, HeroSoul = 7,
                         WorldBoss = 8, Peerage = 9, DiamondCost = 10, MaxNum = 10;
};

struct ELegionOfficial {
    static constexpr int Member = 1, Adviser = 2, Leader = 3;
};

struct EBattleResult {
    static constexpr int Fail = 0, Win1 = 1, Win2 = 2, Win3 = 3;
};

struct EBattleHeroState {
    static constexpr int Normal = 0, Boss = 1, Helper = 2;
};

// Where the client was installed from, or who vouches for the player.
struct EChannelType {
    static constexpr int qn = 1, visitor = 2, iOS = 3, googleplay = 4, onestore = 5, huawei = 6, qooapp = 7,
                         samsung = 8;
};

struct EGoodsType {
    static constexpr int Gift = 1, Func = 2, Subscribe = 3, Season = 4;
};

struct EFuncGoodsType {
    static constexpr int Daily = 1;
};

struct EOpeartePlanType {
    static constexpr int Normal = 1, NewServer = 2, Holiday = 3;
};

// The kinds of operations event.
struct EOperateType {
    static constexpr int RechargeDaily = 1, RechargeDailySingle = 2, RechargeDailySum = 3, RechargeSingle = 4,
                         RechargeSum = 5, RechargeGift = 6, ConsumDailySum = 7, ConsumSum = 8, LimitTimeHero = 9,
                         LimitTimeShop = 10, LimitVipHero = 11, LoginSum = 12, DailyActive = 13, BarDrawNormal = 14,
                         BarDrawCountry = 15, DoubleDropForce = 16, DoubleDropElite = 17, DoubleDropTrial = 18,
                         Bloody = 19, PropsExchange = 20, ScratchCard = 21, CollectWord = 22, CollectHero = 23,
                         CipherBox = 24, BarrageCmd = 25, SuperCard = 26, LimitTimeCatcher = 27, HolidayTask = 28,
                         PrayLantern = 30, ResourceExchange = 31, Fusion = 33, NoviceGift = 34, MonthCard = 35,
                         DailySign = 36, LuckyCat = 37, DailyFeast = 38, Sign7 = 40, LoginAward30 = 41,
                         EndlessMine = 42, Deposit = 45, InfiniteGift = 46, LimitTimeRoulette = 47;
};
