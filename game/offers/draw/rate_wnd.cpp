/*
 * Shows the odds of a draw in two windows. One lists prizes whose rate texts the caller has
 * already formatted; the other looks up a lucky diamond tier and works out its percentages from
 * weights. The two functions near the end open them and pass their arguments on to refresh.
 */
#include "game/offers/draw/rate_wnd.h"

#include "game/common/tables/event_tables.h"
#include "game/common/text/percent.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"

static void showRate(Panel cell, const RateEntry& entry) {
    cell.item("prize").refreshAward(entry.prize, {.name = false});
    // Comes after refreshAward, so that this number replaces whatever that call has put there.
    cell.item("prize").setItemNumber(std::to_string(entry.prize.Count));  // for heroes, too
    cell.text("rate", entry.rate);
}

namespace {
class tzRateWnd : public qnBaseWnd {
public:
    tzRateWnd() : qnBaseWnd("offers/draw/rate") {}

    void refresh(const std::vector<RateEntry>& entries, bool note) {
        show("note", note);
        list("prizes").fill(entries, showRate).scrollTo(0);
    }
};

class tzRateLuckyDiamondWnd : public qnBaseWnd {
public:
    tzRateLuckyDiamondWnd() : qnBaseWnd("offers/draw/rate_luckydiamond") {}

    void refresh(int needVip) {
        // The search doesn't stop at a match, so the last tier with this needVip counts. Without a
        // match the tier keeps its default values.
        LuckyDiamondTier tier;
        for (auto& other : kLuckyDiamondTable->awardList)
            if (other.needVip == needVip) tier = other;
        // The sum has to be complete before the rows are filled, as each row divides by it.
        double weights = 0;
        for (auto& band : tier.awardRand) weights += band.weight;
        // Lower bound of the next row, starting at the price. With a price of 100 and bands of 150
        // and 300, the rows read 100< <=150 and 150< <=300, so the bands have to be in ascending
        // order.
        auto above = tier.diamondCost;
        slots("bands").fill(tier.awardRand, [&](Panel row, const LuckyDiamondOutcome& band) {
            row.text("above", "%d<", std::exchange(above, band.diamond));
            row.text("upTo", "<=%d", band.diamond);
            // weights is a double, so the division keeps its fraction: a weight of 1 out of 8
            // gives 12.5.
            row.text("rate", percent(100 * band.weight / weights, 2));
            row.bar("share", band.weight, weights);
        });
    }
};
}

void showRateWnd(const std::vector<RateEntry>& entries, bool note) { openWnd<tzRateWnd>(entries, note); }
void showRateLuckyDiamondWnd(int needVip) { openWnd<tzRateLuckyDiamondWnd>(needVip); }

WINDOW(tzRateWnd, [] {
    constexpr int Caesar = 1001;
    // The sample rates add up to 100: 0.1, twice 19.95 and three times 20.
    std::vector<RateEntry> entries{{{EResourceType::Hero, Caesar, 1}, percent(0.1, 2)}};
    for (int count : {1, 5}) entries.push_back({{EResourceType::HeroFrag, Caesar, count}, percent(19.95, 2)});
    for (int kind : {EMoneyType::Gold, EMoneyType::HeroExp, EMoneyType::Diamond})
        entries.push_back({{EResourceType::Money, kind, 200}, percent(20, 2)});
    showRateWnd(entries, true);
})
WINDOW(tzRateLuckyDiamondWnd, [] { showRateLuckyDiamondWnd(kLuckyDiamondTable->awardList.front().needVip); })
