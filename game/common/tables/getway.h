// Where to get everything. Tables register their ways as they load (`ways()` of their rows, see table.h), and the
// where-to-get windows look them up. A new feature declares its way next to its table, in the same namespace.
#pragma once
#include "protocol/holdings.h"

namespace EItemGetWayType {
inline constexpr int GetWay_ForceAward = 1, GetWay_ForceElite = 2, GetWay_TrialBoss = 3, GetWay_Monopoly = 4,
                     GetWay_Bar = 5, GetWay_Bgz = 6, GetWay_World = 7, GetWay_Pata = 8, GetWay_Trial = 9,
                     GetWay_WorldBoss = 10, GetWay_Arena = 11, GetWay_Grade = 12, GetWay_Mirage = 13;
inline constexpr int GetWay_Shop1 = 21, GetWay_Shop2 = 22, GetWay_Shop3 = 23, GetWay_Shop4 = 24, GetWay_Exchange = 25,
                     GetWay_VipShop = 26, GetWay_Voucher = 27, GetWay_VoucherShop = 28, GetWay_DirectBuy = 29,
                     GetWay_VipTequan = 30, GetWay_VipGift = 31, GetWay_VipDaily = 32, GetWay_VipDailyGift = 33,
                     GetWay_MonthCard = 34, GetWay_Upgrade = 35;
inline constexpr int GetWay_LegionBoss = 41, GetWay_LegionDonate = 42, GetWay_LegionDonateTarget = 43,
                     GetWay_LegionRolling = 44, GetWay_LegionParty = 45;
inline constexpr int GetWay_Sign = 51, GetWay_Task = 52, GetWay_Peerage = 53, GetWay_Overlord = 54,
                     GetWay_SeasonTask = 55, GetWay_SeasonShop = 56, GetWay_SeasonScore = 57, GetWay_SeasonHero = 58,
                     GetWay_SeasonChallenge = 59, GetWay_SeasonChallengeShop = 60, GetWay_OnlineAward = 61,
                     GetWay_Tili = 62;
inline constexpr int GetWay_OperateForce = 71, GetWay_OperateElite = 72, GetWay_OperateTrialBoss = 73;
inline constexpr int GetWay_EquipSoul = 81, GetWay_EquipFragSoul = 82, GetWay_HeroFragSoul = 83,
                     GetWay_ExchangeFriend = 84, GetWay_TechStar = 85;
}

struct GetWayEntry {
    int wayType = 0;
    int forceId = 0, levelId = 0;  // the chapter, trial boss or board and its level or layer; 0 for other ways
    int itemType = 0, itemId = 0;  // heroes are listed under their fragments
    const void* owner = nullptr;   // the PlayerWays that will remove it
};

void obtainable(int wayType, const AwardInfo& award, int forceId = 0, int levelId = 0);
template <class Awards>
void obtainable(int wayType, const std::vector<Awards>& awards, int forceId = 0, int levelId = 0) {
    for (const AwardInfo& award : awards) obtainable(wayType, award, forceId, levelId);
}

const std::vector<GetWayEntry>& getWays(int itemType, int id);

// Which of many places to offer the player first, depending on their progress.
struct ForceLevelState {
    bool passed = false, threeStars = false;
};
int getWaysMaxForce(int itemType, int id, const std::function<ForceLevelState(int levelId)>& stateOf);  // 0 for none
int getWaysForceElite(int itemType, int id, int reachedLevelId);                                        // 0 for none
std::vector<GetWayEntry> getWaysTrialBosss(int itemType, int id, const std::function<int(int bossId)>& layerOf);
int getWaysMaxMonopoly(int itemType, int id);  // first board that has it, 0 for none

// Ways that only this player has. A handler keeps them as a member, and they end with it.
class PlayerWays {
public:
    PlayerWays() = default;
    PlayerWays(const PlayerWays&) = delete;
    ~PlayerWays() { clear(); }
    void add(int wayType, const AwardInfo& award);
    void clear();
};
