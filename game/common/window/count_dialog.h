// Asks how many times something is bought or exchanged, and then does it once, with that count:
//
//     showItemBatchWnd({.most = std::min(row.left(), owned / row.PropsNum), .awards = row.DstList, .confirm = [=](int n) {
//         send(GS_Operate_ResourceExchange_Req{.UUID = event, .Index = row.Index, .Count = n});
//     }});
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/exchange.h"

struct CountChoice {
    int most = 1;
    std::optional<int> start{};                   // none: 1
    AwardList awards;                             // up to three are shown; none: he buys fights
    bool grows = false;                           // their counts are those of one, and multiplied
    std::function<AwardInfo(int count)> price{};  // of so many together
    std::string cap{};                            // what else the player should know: how many are left today
    std::function<void(int count)> confirm;
    std::function<void(int count)> renew{};  // opens it once more, with what a new day allows
    bool asks = false;                       // `confirm` may refuse or ask once more: it closes the dialog by itself
};
void showItemBatchWnd(CountChoice choice);

// Buys a money for another, mostly diamonds: as often as the day allows, each time at the next price.
void showBuyMoneyWnd(int money, int start = 1);

EVENT(Event_Exchange_Money_Ack, GS_Exchange_Money_Ack ack)
EVENT(Event_Exchange_Discount_Ack)
