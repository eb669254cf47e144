// Purchases with real money: the game server creates an order, the phone's store sells it, and the server verifies the
// sale with the store. What was bought arrives with GS_Pay_SuccessOrder.
#pragma once
#include "protocol/data_change.h"
#include "protocol/vip.h"

inline constexpr int PaidAlready = 31091;  // the error code while the same goods are on their way

struct PS_Pay_CreateOrder_Req {
    int GoodsId = 0, ChannelId = 0, Platform = 0;
    FIELDS(PS_Pay_CreateOrder_Req, GoodsId, ChannelId, Platform)
    bool isPaid = false;  // the store has sold the goods already, but the order is lost
};
struct PS_Pay_CreateOrder_Ack {
    GivenId OrderId;
    int GoodsId = 0;
    std::int64_t OrderTm = 0;
    double Price = 0;
    FIELDS(PS_Pay_CreateOrder_Ack, OrderId, GoodsId, OrderTm, Price)
};

struct PS_Pay_VerifyOrder_Req {
    int ChannelId = 0;
    GivenId OrderId;
    int GoodsId = 0;
    double Price = 0;
    Json OrderTm = "";  // seconds; an empty text if the store named the order
    std::string Data;   // the store's receipt: product, token, number
    FIELDS(PS_Pay_VerifyOrder_Req, ChannelId, OrderId, GoodsId, Price, OrderTm, Data)
};
struct PS_Pay_VerifyOrder_Ack {
    int Ret = 0;
    GivenId OrderId;
    FIELDS(PS_Pay_VerifyOrder_Ack, Ret, OrderId)
};

struct PS_Pay_VerifyOrderV2_Req {  // identified by the order alone
    int ChannelId = 0;
    std::string Data;
    FIELDS(PS_Pay_VerifyOrderV2_Req, ChannelId, Data)
};
struct PS_Pay_VerifyOrderV2_Ack {
    int Ret = 0;
    GivenId SDKOrderId;
    FIELDS(PS_Pay_VerifyOrderV2_Ack, Ret, SDKOrderId)
};

struct GS_Pay_SuccessOrder_Req {
    FIELDS(GS_Pay_SuccessOrder_Req)
};
struct GS_Pay_SuccessOrder_Ack : Changed {
    ::VipShopInfo VipShopInfo;
    FIELDS_OF(Changed, GS_Pay_SuccessOrder_Ack, VipShopInfo)
};
