// Buying one money with another
#pragma once
#include "protocol/data_change.h"
#include "protocol/message.h"

struct MoneyExchangeInfo {
    int MoneyType = 0, Count = 0;  // Count: exchanges made today
    FIELDS(MoneyExchangeInfo, MoneyType, Count)
};
SECTION(std::vector<MoneyExchangeInfo>, ExchangeList)

struct GS_Exchange_Money_Req {
    int MoneyType = 0, Count = 1;
    FIELDS(GS_Exchange_Money_Req, MoneyType, Count)
    bool showsAwards = false;  // false: the requesting window shows them itself
};
struct GS_Exchange_Money_Ack : Changed {
    std::vector<MoneyExchangeInfo> ExchangeList;
    double Strike = 1;  // multiplier of a lucky exchange
    FIELDS_OF(Changed, GS_Exchange_Money_Ack, ExchangeList, Strike)
};

struct MoneyDiscountInfo {
    int MoneyType = 0, State = 0;  // 1: today's discount is used
    FIELDS(MoneyDiscountInfo, MoneyType, State)
};
SECTION(std::vector<MoneyDiscountInfo>, DiscountList)

struct GS_Exchange_Discount_Req {  // hero draw tickets; the first one each day is half price
    int MoneyType = 0, Count = 1;
    FIELDS(GS_Exchange_Discount_Req, MoneyType, Count)
};
struct GS_Exchange_Discount_Ack : Changed {
    std::vector<MoneyDiscountInfo> DiscountList;
    FIELDS_OF(Changed, GS_Exchange_Discount_Ack, DiscountList)
};
