/*
 * Turns things into money by the selling fields of their table rows. Everything rests on
 * getSalePrice: isSellable asks it for the price of one, and getSaleSums adds its results up by
 * currency.
 */
#include "game/common/tables/sale.h"

#include "game/common/tables/resource_tables.h"

AwardInfo getSalePrice(const AwardInfo& things) {
    auto priceIn = [&](const auto& row) {
        // Works for both row types, as they name their selling fields alike. Four things at 30
        // each give a count of 120; without a currency the count is 0.
        return AwardInfo{EResourceType::Money, row.sellMoney, row.sellMoney ? row.sellPrice * things.Count : 0};
    };
    if (things.Type == EResourceType::Item) return priceIn(qnItemTable[things.Id]);
    if (things.Type == EResourceType::Props) return priceIn(qnPropsTable[things.Id]);
    return {};
}

bool isSellable(int type, int id) { return getSalePrice({type, id, 1}).Count > 0; }

AwardList getSaleSums(const AwardList& things) {
    AwardList sums;
    for (const AwardInfo& thing : things) {
        AwardInfo price = getSalePrice(thing);
        auto sum = std::ranges::find(sums, price.Id, &AwardInfo::Id);
        if (sum != sums.end()) sum->Count += price.Count;
        else if (price.Count > 0) sums.push_back(price);
    }
    return sums;
}
