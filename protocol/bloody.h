// The bloody contest: in a run the player buys a team for food, and fights one opponent after another until the shields
// are gone.
#pragma once
#include "protocol/combat.h"
#include "protocol/rank.h"

namespace EFuncType {
inline constexpr int Bloody = 120;
}

inline constexpr int BloodyTopLevel = 5;   // endless, and ranked by wins
inline constexpr int BloodyPassWins = 10;  // wins needed to clear a level
inline constexpr int BloodyShields = 10;   // at the start of a run
inline constexpr int BloodyPlaces = 6;     // in a team; its layout is sent with BloodyLayoutSize places
inline constexpr int BloodyLayoutSize = 9;
inline constexpr int BloodyHeroLevel = 30, BloodyHeroQuality = 11;  // the same for every hero of the contest

struct EBloodyShopSlotType {
    static constexpr int Hero = 1, Ability = 2;
};
struct ETeamType {
    static constexpr int Self = 1, Enemy = 2;
};

struct BloodyBaseInfo {
    std::int64_t StartTm = 0, EndTm = 0, SettleTm = 0;  // visible until EndTm, playable until SettleTm
    int AttackNum = 0, AttackMax = 0;
    std::int64_t AttackRecover = 0;  // when the next attack is restored
    int WinCount = 0, WinBest = 0;   // in this run; in the season's best run
    int AttackLevelId = 0;           // level of the current run; 0: no run
    int PassLevelId = 0;
    std::vector<int> PassAward;  // levels whose award is claimed
    int Shiel = 0, Food = 0;
    int InitFood = 0, ResetFood = 0;  // food for the next run: the level's own, and the bonus earned in this run
    FIELDS(BloodyBaseInfo, StartTm, EndTm, SettleTm, AttackNum, AttackMax, AttackRecover, WinCount, WinBest,
           AttackLevelId, PassLevelId, PassAward, Shiel, Food, InitFood, ResetFood)
    int currentLevel() const { return AttackLevelId ? AttackLevelId : std::min(PassLevelId + 1, BloodyTopLevel); }
    bool isTaken(int level) const { return std::ranges::count(PassAward, level); }
};
SECTION(::BloodyBaseInfo, BloodyBaseInfo)

struct BloodyHero {
    int Index = 0;  // place: 1 to 3 in front, 4 to 6 behind them
    int TemplateId = 0, AvatarId = 0;
    int Star = 1, StarLevel = 0;  // StarLevel: copies on the way to the next star
    int AbilityId = 0;
    FIELDS(BloodyHero, Index, TemplateId, AvatarId, Star, StarLevel, AbilityId)
};
struct BloodyTeamInfo {
    std::vector<BloodyHero> HeroList;
    FIELDS(BloodyTeamInfo, HeroList)

    // Null if no hero matches.
    const BloodyHero* at(int place) const { return findBy(&BloodyHero::Index, place); }
    const BloodyHero* find(int templateId) const { return findBy(&BloodyHero::TemplateId, templateId); }
    const BloodyHero* findBy(int BloodyHero::* field, int value) const {
        auto found = std::ranges::find(HeroList, value, field);
        return found != HeroList.end() && found->TemplateId ? &*found : nullptr;
    }
};

struct BloodyShopSlot {
    int Index = 0, Type = EBloodyShopSlotType::Hero;
    int Tid = 0;  // a hero's template or an ability; 0: sold
    int Star = 1, Food = 0;
    int Active = ETrueORFalse::False, Lock = ETrueORFalse::False;  // opened; kept when the shop is refreshed
    FIELDS(BloodyShopSlot, Index, Type, Tid, Star, Food, Active, Lock)
    bool sellsHero() const { return Type == EBloodyShopSlotType::Hero; }
};
struct BloodyShopInfo {
    std::vector<BloodyShopSlot> SlotList;
    int RefeshFood = 0;
    FIELDS(BloodyShopInfo, SlotList, RefeshFood)
};

struct BloodyInfo {
    ::BloodyBaseInfo BloodyBaseInfo;
    ::BloodyTeamInfo BloodyTeamInfo, EnemyTeamInfo;
    ::BloodyShopInfo BloodyShopInfo;
    FIELDS(BloodyInfo, BloodyBaseInfo, BloodyTeamInfo, EnemyTeamInfo, BloodyShopInfo)
};

// Most answers consist of this alone.
struct BloodyChanged : Changed {
    std::optional<::BloodyInfo> BloodyInfo;
    FIELDS_OF(Changed, BloodyChanged, BloodyInfo)
};

// ---- The season

struct GS_Bloody_Data_Req {
    FIELDS(GS_Bloody_Data_Req)
};
struct GS_Bloody_Data_Ack : BloodyChanged {
    std::optional<RankData> SelfRank;
    FIELDS_OF(BloodyChanged, GS_Bloody_Data_Ack, SelfRank)
};

struct GS_Bloody_LevelStart_Req {
    FIELDS(GS_Bloody_LevelStart_Req)
};
struct GS_Bloody_LevelStart_Ack : BloodyChanged {
    FIELDS_OF(BloodyChanged, GS_Bloody_LevelStart_Ack)
};

struct GS_Bloody_AttackBuy_Req {
    int Count = 0;
    FIELDS(GS_Bloody_AttackBuy_Req, Count)
};
struct GS_Bloody_AttackBuy_Ack : BloodyChanged {
    FIELDS_OF(BloodyChanged, GS_Bloody_AttackBuy_Ack)
};

struct GS_Bloody_PassLevelAward_Req {
    int LevelId = 0;
    FIELDS(GS_Bloody_PassLevelAward_Req, LevelId)
};
struct GS_Bloody_PassLevelAward_Ack : BloodyChanged {
    FIELDS_OF(BloodyChanged, GS_Bloody_PassLevelAward_Ack)
};

struct GS_Bloody_RankList_Req {
    FIELDS(GS_Bloody_RankList_Req)
};
struct GS_Bloody_RankList_Ack {
    std::vector<RankDetail> RankList;
    FIELDS(GS_Bloody_RankList_Ack, RankList)
};

struct GS_Bloody_PlayerTeam_Req {
    std::int64_t PlayerId = 0;
    FIELDS(GS_Bloody_PlayerTeam_Req, PlayerId)
};
struct GS_Bloody_PlayerTeam_Ack {
    ::BloodyTeamInfo BloodyTeamInfo;
    FIELDS(GS_Bloody_PlayerTeam_Ack, BloodyTeamInfo)
};

// ---- The shop and the team

struct GS_Bloody_ShopRefresh_Req {
    FIELDS(GS_Bloody_ShopRefresh_Req)
};
struct GS_Bloody_ShopRefresh_Ack : BloodyChanged {
    FIELDS_OF(BloodyChanged, GS_Bloody_ShopRefresh_Ack)
};

struct GS_Bloody_ShopSlotActive_Req {
    int Index = 0;
    FIELDS(GS_Bloody_ShopSlotActive_Req, Index)
};
struct GS_Bloody_ShopSlotActive_Ack : BloodyChanged {
    FIELDS_OF(BloodyChanged, GS_Bloody_ShopSlotActive_Ack)
};

struct GS_Bloody_ShopItemLock_Req {
    int Index = 0;
    FIELDS(GS_Bloody_ShopItemLock_Req, Index)
};
struct GS_Bloody_ShopItemLock_Ack : BloodyChanged {
    FIELDS_OF(BloodyChanged, GS_Bloody_ShopItemLock_Ack)
};

struct GS_Bloody_ShopItemUnlock_Req {
    int Index = 0;
    FIELDS(GS_Bloody_ShopItemUnlock_Req, Index)
};
struct GS_Bloody_ShopItemUnlock_Ack : BloodyChanged {
    FIELDS_OF(BloodyChanged, GS_Bloody_ShopItemUnlock_Ack)
};

struct GS_Bloody_ShopHeroBuy_Req {
    int Index = 0;
    int LayoutIndex = 0;
    FIELDS(GS_Bloody_ShopHeroBuy_Req, Index, LayoutIndex)
};
struct GS_Bloody_ShopHeroBuy_Ack : BloodyChanged {
    FIELDS_OF(BloodyChanged, GS_Bloody_ShopHeroBuy_Ack)
};

struct GS_Bloody_ShopAbilityBuy_Req {
    int Index = 0;
    int HeroTid = 0;
    FIELDS(GS_Bloody_ShopAbilityBuy_Req, Index, HeroTid)
};
struct GS_Bloody_ShopAbilityBuy_Ack : BloodyChanged {
    FIELDS_OF(BloodyChanged, GS_Bloody_ShopAbilityBuy_Ack)
};

struct GS_Bloody_HeroSale_Req {
    int HeroTid = 0;
    FIELDS(GS_Bloody_HeroSale_Req, HeroTid)
};
struct GS_Bloody_HeroSale_Ack : BloodyChanged {
    FIELDS_OF(BloodyChanged, GS_Bloody_HeroSale_Ack)
};

struct GS_Bloody_SetLayout_Req {
    std::array<int, BloodyLayoutSize> Layout{};
    FIELDS(GS_Bloody_SetLayout_Req, Layout)
};
struct GS_Bloody_SetLayout_Ack : BloodyChanged {
    FIELDS_OF(BloodyChanged, GS_Bloody_SetLayout_Ack)
};

struct GS_Bloody_TeamHeroTips_Req {
    int TeamType = ETeamType::Self;
    int Index = 0;
    FIELDS(GS_Bloody_TeamHeroTips_Req, TeamType, Index)
};
struct GS_Bloody_ShopHeroTips_Req {
    int Index = 0;
    FIELDS(GS_Bloody_ShopHeroTips_Req, Index)
};
struct GS_Bloody_HeroTips_Ack {  // answers both
    BattleHeroDetail HeroDetail;
    FIELDS(GS_Bloody_HeroTips_Ack, HeroDetail)
};

// ---- A fight

struct GS_Bloody_FightStart_Req {
    int FoodRetain = 0;  // 1: pays diamonds to keep the food
    FIELDS(GS_Bloody_FightStart_Req, FoodRetain)
};
struct GS_Bloody_FightStart_Ack : BattleReady {
    std::int64_t PlayerId = 0;
    std::optional<::BloodyInfo> BloodyInfo;
    FIELDS_OF(BattleReady, GS_Bloody_FightStart_Ack, PlayerId, BloodyInfo)
};

struct GS_Bloody_FightResult_Req {
    std::int64_t PlayerId = 0;
    ::BattleResult BattleResult;
    FIELDS(GS_Bloody_FightResult_Req, PlayerId, BattleResult)
};
struct GS_Bloody_FightResult_Ack : BattleBalance {
    std::optional<::BloodyInfo> BloodyInfo;
    int SettleFood = 0;
    FIELDS_OF(BattleBalance, GS_Bloody_FightResult_Ack, BloodyInfo, SettleFood)
};
