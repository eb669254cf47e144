// Money that a player has taken back from the store: first a warning, then a last notice, until it is repaid.
#include "server/offers/vip/vip_shop.h"

static void tell(Player& player) {
    // For a player who is offline the change waits in the saved shop info, which goes out with the
    // next answer that carries it.
    if (player.online) player.sync<GS_Pay_VipShopInfo_Req>();
}

void chargeBack(Player& player, double dollars) {
    player[g_GameData::VipShopInfo].ChargebackInfo = ChargebackInfo{.State = EChargebackState::Warning,
                                                                    .ExpireTm = serverTime() + Week,
                                                                    .Repayment = dollars,
                                                                    .VoidAmount = dollars};
    tell(player);
}

TIME_PASSES(chargeback) {
    auto& debt = player.read(g_GameData::VipShopInfo).ChargebackInfo;
    // Only a warning moves on. The last notice has no further step here and stays until the debt
    // is repaid.
    if (!debt || debt->State != EChargebackState::Warning || debt->ExpireTm > serverTime()) return;
    ChargebackInfo& last = *player[g_GameData::VipShopInfo].ChargebackInfo;
    last.State = EChargebackState::Danger;
    // The second week counts from this change and not from the end of the first, so the last
    // notice lasts a full week however late this runs.
    last.ExpireTm = serverTime() + Week;
    tell(player);
}

static const Goods repayments{{
    .is = [](const VipShopRow& goods) { return std::ranges::count(RepaymentGoods, goods.goodsId) > 0; },
    .onOffer = [](Player& player,
                  const VipShopRow&) { return player.read(g_GameData::VipShopInfo).ChargebackInfo.has_value(); },
    .deliver =
        [](Player& player, const VipShopRow& goods) {
            auto& debt = player[g_GameData::VipShopInfo].ChargebackInfo;
            // An earlier payment may already have cleared the debt, and an empty one can't be
            // lowered.
            if (!debt) return;
            // Rounded to cents because doubles leave remainders: 1.1 less 1 and then less 0.1
            // comes out slightly above zero, and the debt would never end. Paying more than is
            // owed ends it too.
            debt->Repayment = std::round((debt->Repayment - goods.price) * 100) / 100;
            if (debt->Repayment <= 0) debt.reset();
        },
}};
