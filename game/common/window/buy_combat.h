// More tries of what can be done only so often a day, for diamonds. A mode's button for it is one line:
//
//     showBuyCombatWnd({.price = kPataBaseTable->combat.buyCost, .bought = g_GameData::PataInfo->BuyCombat,
//                       .allowed = &VipRow::pataBuy, .buy = [](int n) { send(GS_Pata_BuyCombat_Req{n}); }});
//
// A player who may buy no more is told which VIP level allows it.
#pragma once
#include "game/common/tables/vip_tables.h"
#include "game/common/window/openers.h"

struct BuyCombat {
    int price = 0, bought = 0;                   // diamonds for one; how many he has bought today
    std::variant<int, int VipRow::*> allowed{};  // in a day: by his VIP level, or the same for all
    int atOnce = 0;                              // 0: any number
    bool tellsLeft = true;                       // how many he may still buy
    std::function<void()> tooPoor{};             // in place of the dialog, if he can't pay for one
    std::function<void(int count)> buy;
};
void showBuyCombatWnd(const BuyCombat& offer);

inline Opener<int, int VipRow::*> showVipLevelWnd;  // what a VIP level gives, with this line marked
