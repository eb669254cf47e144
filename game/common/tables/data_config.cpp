/*
 * Fills all settings and tables in one pass and, along the way, builds up the list of ways to get
 * each thing. Control runs through four stages: settings, the tables named in a fixed order,
 * whatever tables remain, and finally the ways that no table row registers. The stages share the
 * record kept by obtainable(), which row types feed from their ways() methods. Since that record
 * follows the order of the calls, moving a table or a stage changes what players see, even though
 * the loaded data stays the same.
 */
#include "game/common/tables/data_config.h"

#include "game/common/tables/challenge_tables.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/tables/draw_tables.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/event_tables.h"
#include "game/common/tables/force_tables.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/tables/function_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/hero_tables.h"
#include "game/common/tables/journey_tables.h"
#include "game/common/tables/legion_tables.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/tables/relic_tables.h"
#include "game/common/tables/resource_tables.h"
#include "game/common/tables/scene_tables.h"
#include "game/common/tables/season_tables.h"
#include "game/common/tables/shop_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/tables/task_tables.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/tables/world_tables.h"

// Takes tables of different row types in one call, which is why it is a template. The fold over
// the comma operator runs strictly from left to right, so the order of the arguments is the order
// of loading.
template <class... Rows>
static void load(const Table<Rows>&... tables) {
    (tables.base().load(), ...);
}

// Call it once: a second call would repeat the obtainable() calls at its end. To move a way up or
// down in the windows, move its table in the list. For example, qnBgzBoxTable stands before
// qnTrialCsvTable, so a thing given by both shows the expedition ahead of the trial.
void createDataConfig() {
    // Settings come first, so that they are filled before any table loads and before the legion
    // awards are read from kLegionBaseTable below.
    for (auto settings : SettingsBase::all()) settings->load();

    // If there are several ways to get a thing, they are listed in this order.
    load(qnMainCityTable, qnMainMapTable, qnDepositTable, qnNoviceLoginTable, qnSignTable, qnSignTargetTable,
         qnZhlLevelTable, qnMainTalkTable, qnArenaBestRankAwardTable, qnArenaDailyAwardTable, qnHeroAbilityOtherTable,
         qnBarProbabilityTable, qnBarProbabilityDetailTable, qnBarPoolNormalTable, qnBarSpecialHeroTable,
         qnBarSpecialPoolTable, qnBgzBoxTable, qnEquipHoleTable, qnEquipLevelUpgradeTable, qnEquipQualityTable,
         qnEquipStarUpgradeTable, qnEquipSuitTable, qnEquipCastTable, qnMowenTable, mowenLevelRecords, mowenSuitRecords,
         qnEquipTable, qnHeroIntroTable, qnHeroTable, qnItemTable, qnBoxTable, qnGemTable, qnMoneyTable,
         qnMoneyDiscountTable, qnMoneyExchangeTable, qnPropsTable, qnForceTable, qnForceLevelTable, qnForceTalkTable,
         qnForceNpcTable, qnForceSceneTable, qnForceTargetTable, qnForceEliteTable, qnForceEliteLevelTable,
         qnForceEliteNpcTable, qnFormationCsvTable, qnFormationActSkillUpgradeTable, qnFormationGradeCsvTable,
         qnFormationSkillCsvTable, qnFormationUpgradeCsvTable, qnGradeTable, qnGradeTargetAwardTable, qnFateHeroTable,
         qnFlagTable, flagStarRecords, qnHeroBuffTable, heroBuffTags, qnHeroEffectTable, qnHeroAvatarTable,
         qnHeroAvatarSoundTable, qnHeroLevelUpgradeTable, qnHeroQualityTable, qnHeroRarityTable, qnHeroSkillTable,
         heroSkillTags, heroSkillInherits, tzHeroCountryTable, armsLevelRecords, armsRelateRecords, qnHeroSoulTable,
         qnHeroSoulUpgradeTable, qnHeroStarUpgradeTable, qnHeroXiulianUpgradeTable, tzTeamBuffTable, qnTrialCsvTable,
         qnTrialUnlockCsvTable, qnTrialBossAwardTable, qnTrialBossLayerTable, qnTrialBossTable, qnShop1Table,
         qnShop2Table, qnShop3Table, qnShop4Table, qnShopTargetTable, qnFunctionUnlockTable, qnPlayerUpgradeTable,
         qnPataPassAwardTable, qnPataUnlockTable, qnRandBoxTable, qnRankAwardTable, opsDiamondRecord, opsFV,
         opsHeroSoul, opsIdle, opsPeerage, qnLegionAuthorityTable, qnLegionLevelTable, qnLegionBossTable,
         qnLegionBossHurtAwardTable, qnLegionDonateTargetTable, qnLegionUnlockTable, qnLogTempTable, qnNpcShowTable,
         qnTaskTypeTable, qnDailyTaskTable, qnDailyTaskTargetTable, qnMijiTaskTable, qnMonthTaskTable,
         qnMonthTaskTargetTable, qnNoviceDiscount7Table, qnNoviceTask14Table, qnNoviceTask14TargetTable,
         qnNoviceTask7Table, qnNoviceTask7TargetTable, qnSeasonChallengeTaskTable, qnSeasonChallengeTypeTable,
         qnSeasonNewerTaskTable, qnSeasonNewerTaskTargetTable, qnVipTable, qnVipGoodsPriceTable, qnVipLevelPackTable,
         qnVipDailyPackTable, qnVipShopTable, qnVipDiamondShopTable, qnViptequandescTable, qnVipChanenlGoodsTable,
         qnVipDirectShopTable, qnVoucherShopTable, qnVoucherCouponTable, qnWorldBossTable, qnWorldBossHurtAwardTable,
         qnWorldBossRankAwardTable, qnPeerageTable, qnPeerageUpgradeTaskTable, qnHolidayTable, qnOperateClientTable,
         qnPrayLanternAwardTable, qnLimitTimeRouletteTable, qnLimitVipHeroTable, qnOverlordExchangeTable,
         qnOverlordLevelAwardTable, qnOverlordRankAwardTable, qnOverlordThemeTable, qnGuideTalkTable, qnHeadFrameTable,
         qnProcessTable, qnRandomSceneTable, qnScrollTempTable, qnChatTempTable, qnSeasonChallengeShopTable,
         qnSeasonHeroTable, qnSeasonHeroListTable, qnSeasonHeroPoolTable, qnSeasonNewerShopTable, qnSeasonShopTable,
         qnLoginStyleTable, qnPlayerStyleTable, qnQualityTable, tzSceneTable, qnHolidayTaskLevelTable,
         qnHolidayTaskTaskTable, bloodyHeroStars, bloodyLevels, bloodySettles, bloodyRankAwards, qnFusionTable,
         qnGetwayClientTable, qnMirageEventAwardTable, qnMirageLayerTable, qnTreasureTable, qnTreasureQualityTable,
         qnTreasureUpgradeTable, tzReportTable, qnSloganTable, tzHandbookTable, qnMonopolyTable,
         qnMonopolyLandTypeTable, qnMonopolyEventTypeTable, qnMonopolyLandMapTable, qnDungeonChapterTable,
         qnDungeonLevelTable, qnDungeonNpcTable, qnDungeonRandomTable, qnEventShopTable, qnWorldMapAreaTable,
         qnWorldMapNodeTable, qnWorldResTable);
    // Catches the tables that the list doesn't name, such as animationLengths, so a new table gets
    // loaded even if nobody adds it above. Its ways then come after those of the named tables. The
    // named tables are visited again here, so load() must not register their ways a second time.
    for (auto table : TableBase::all()) table->load();

    // These awards sit inside a settings object, not in table rows with a ways() method, so they
    // are registered by hand. Coming after the tables, they end up behind the ways found there.
    for (auto& award : kLegionBaseTable->rolling.rollingAward)
        obtainable(EItemGetWayType::GetWay_LegionRolling, award.awardList);
    // Links a currency to a place where it can be had. The count is fixed at 1, as the amount
    // varies and only the type and id matter here.
    auto money = [](int wayType, int id) { obtainable(wayType, AwardInfo{EResourceType::Money, id, 1}); };
    money(EItemGetWayType::GetWay_VipShop, EMoneyType::Diamond);
    money(EItemGetWayType::GetWay_Voucher, EMoneyType::Voucher);
    // Diamonds are registered for a second way; the VIP shop, registered above, stays ahead of it.
    money(EItemGetWayType::GetWay_Upgrade, EMoneyType::Diamond);
    money(EItemGetWayType::GetWay_SeasonHero, EMoneyType::SeasonHeroScore);
}
