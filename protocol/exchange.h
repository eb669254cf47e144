// Buying one money with another.
#pragma once
#include "protocol/data_change.h"
#include "protocol/message.h"

struct MoneyExchangeInfo {
    int MoneyType = 0, Count = 0;  // how often today
    FIELDS(MoneyExchangeInfo, MoneyType, Count)
};
SECTION(std::vector<MoneyExchangeInfo>, ExchangeList)

struct GS_Exchange_Money_Req {
    int MoneyType = 0, Count = 1;
    FIELDS(GS_Exchange_Money_Req, MoneyType, Count)
    bool showsAwards = false;  // the window that asks shows them itself
};
struct GS_Exchange_Money_Ack : Changed {
    std::vector<MoneyExchangeInfo> ExchangeList;
    double Strike = 1;  // a lucky exchange gives so many times as much
    FIELDS_OF(Changed, GS_Exchange_Money_Ack, ExchangeList, Strike)
};
