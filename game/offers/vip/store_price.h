// What a button says of goods that cost real money: "$4.99", or "JPY:790" where the player's store takes his own currency.
#pragma once
#include "engine/std.h"

enum class Won { Signed, Bare };  // on OneStore: "KRW:6000" or "6000"

// `dollars`: the price that the server has named; without it, the table's. Goods without any price read "Buy".
std::string storePriceText(int goodsId, std::optional<double> dollars = {}, Won won = Won::Signed);
