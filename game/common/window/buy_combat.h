// Buys more attempts at something with a daily limit, for diamonds. A mode's button for it is one line:
//
//     showBuyCombatWnd({.price = kPataBaseTable->combat.buyCost, .bought = g_GameData::PataInfo->BuyCombat,
//                       .allowed = &VipRow::pataBuy, .buy = [](int n) { send(GS_Pata_BuyCombat_Req{n}); }});
//
// Players who have reached their limit are told which VIP level allows more.
#pragma once
#include "game/common/tables/vip_tables.h"
#include "game/common/window/openers.h"

struct BuyCombat {
    int price = 0, bought = 0;                   // diamonds per attempt; attempts bought today
    std::variant<int, int VipRow::*> allowed{};  // per day: the same for all, or by VIP level
    int atOnce = 0;                              // most at a time; 0: any number
    bool tellsLeft = true;                       // shows how many can still be bought
    std::function<void()> tooPoor{};             // runs instead of the dialog if the player can't pay for one
    std::function<void(int count)> buy;
};
void showBuyCombatWnd(const BuyCombat& offer);

inline Opener<int, int VipRow::*> showVipLevelWnd;  // benefits of a VIP level, with this line marked
