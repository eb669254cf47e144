// Asks how often to buy or exchange something, and then does it once, with that count:
//
//     const int most = std::min(row.left(), owned / row.PropsNum);
//     showItemBatchWnd({.most = most, .awards = row.DstList, .confirm = [=](int n) {
//         send(GS_Operate_ResourceExchange_Req{.UUID = event, .Index = row.Index, .Count = n});
//     }});
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/exchange.h"

struct CountChoice {
    int most = 1;
    std::optional<int> start{};                   // none: 1
    AwardList awards;                             // up to three are shown; empty: the player buys attempts
    bool grows = false;                           // award counts are per unit, and get multiplied
    std::function<AwardInfo(int count)> price{};  // total for that count
    std::string cap{};                            // extra line for the player, such as how many are left today
    std::function<void(int count)> confirm;
    int whyNot = 0;                          // a notice, if nothing can be bought
    std::function<void(int count)> renew{};  // reopens it with a new day's limits
    bool asks = false;                       // `confirm` may refuse or ask again, so it closes the dialog itself
};
void showItemBatchWnd(CountChoice choice);

// Buys one currency with another, mostly diamonds: up to the daily limit, each time at the next price.
void showBuyMoneyWnd(int money, int start = 1);

EVENT(Event_Exchange_Money_Ack, GS_Exchange_Money_Ack ack)
EVENT(Event_Exchange_Discount_Ack)
