// What each VIP level gives: one pack, and a daily gift.
#include "server/offers/vip/vip_shop.h"

// Serves both the packs and the daily gifts; the list passed in decides how long a level counts as
// taken. Lower levels can be taken too: VIP 3 may claim levels 1, 2 and 3 once each, if the table
// has them.
static const VipLevelPackRow& takeOnce(Player& player, std::vector<int>& taken, int level) {
    auto& row = need(qnVipLevelPackTable.getRecord(level));
    need(level <= player.read(g_GameData::RoleBaseInfo).VipLevel, EErrorCode::VipTooLow);
    need(!std::ranges::count(taken, level), EErrorCode::AwardTaken);
    taken.push_back(level);
    return row;
}

// Only the daily list is cleared. LevelPack stays, so a level's pack can be bought just once.
NEW_DAY(vipGifts) { player[g_GameData::VipActivityInfo].DailyAward.clear(); }

RICH_ROLE(vipLevels) { player[g_GameData::VipActivityInfo].LevelPack = {0}; }

SERVE(GS_Vip_ActivityData) { ack.VipActivityInfo = player.read(g_GameData::VipActivityInfo); }

SERVE(GS_Vip_DailyAward) {
    auto& taken = player[g_GameData::VipActivityInfo].DailyAward;
    auto& gift = takeOnce(player, taken, req.VipLevel).dailyAward;
    // A level may have a pack but no daily gift.
    need(!gift.empty());
    player.give(gift);
    ack.DailyAward = taken;
}

SERVE(GS_Vip_LevelPack) {
    auto& taken = player[g_GameData::VipActivityInfo].LevelPack;
    auto& pack = takeOnce(player, taken, req.VipLevel);
    player.pay(EMoneyType::Diamond, pack.salePrice);
    player.give(pack.awardList);
    ack.LevelPack = taken;
}
