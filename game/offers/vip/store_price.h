// The label of a button that costs real money: "$4.99", or "JPY:790" if the player's store uses the local currency.
#pragma once
#include "engine/std.h"

enum class Won { Signed, Bare };  // on OneStore: "KRW:6000" or "6000"

// `dollars`: the server's price; by default the table's. Goods without any price read "Buy".
std::string storePriceText(int goodsId, std::optional<double> dollars = {}, Won won = Won::Signed);
