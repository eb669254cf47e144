// What the shops and the store sell
#pragma once

struct EGoodsType {
    static constexpr int Gift = 1, Func = 2, Subscribe = 3, Season = 4;
};

struct EFuncGoodsType {
    static constexpr int Daily = 1;
};

struct EShopType {
    static constexpr int Shop1 = 1, Shop2 = 2, Shop3 = 3, Shop4 = 4;
};
struct ERefreshType {  // when a purchase limit resets
    static constexpr int Daily = 1, Weekly = 2, Monthly = 3;
};
