// The heroes in a pool, and their odds
#include "game/common/tables/season_tables.h"
#include "game/common/text/percent.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/child.h"
#include "game/common/window/notices.h"
#include "game/common/window/openers.h"
#include "game/heroes/collection/hero_card.h"
#include "game/offers/draw/bar_page.h"
#include "protocol/bar.h"

namespace {
// hero == 0 marks a heading, and only headings use title and rarity. Hero lines are built by
// position as {hero, rate}, so these two fields must stay first and in this order.
struct PoolLine {  // a hero, or the heading of the heroes below it
    int hero = 0;
    std::string rate, title{};
    int rarity = 0;
};
using PoolLines = std::vector<PoolLine>;
}

// Null for the normal pool, which features nobody, and for an id that its table lacks.
static const BarSpecialHeroRow* featuredOf(int barType, int listId) {
    if (barType == EBarType::Special) return qnBarSpecialHeroTable.getRecord(listId);
    return barType == EBarType::Season ? qnSeasonHeroListTable.getRecord(listId) : nullptr;
}

static void addFeatured(PoolLines& lines, int barType, const BarSpecialHeroRow& featured) {
    int title = barType == EBarType::Season ? 11774 : 13085;  // "Season heroes", "Limited heroes"
    lines.push_back({.rate = percent(featured.getHeroRateCount(), 2), .title = getStringTable(title)});
    auto heroes = featured.getHeroIdList();
    auto rates = featured.getHeroRateList();
    // Heroes and rates are separate lists that may differ in length. With 3 heroes and 2 rates the
    // third hero gets a rate of 0, and surplus rates are cut, so rates[i] exists for each hero.
    rates.resize(heroes.size());
    // Heroes without a row are left out with a warning, since showLine() looks each one up in
    // qnHeroTable.
    for (std::size_t i = 0; i < heroes.size(); ++i)
        if (qnHeroTable.getRecord(heroes[i])) lines.push_back({heroes[i], percent(rates[i], 2)});
        else warning("error hero template id: %d", heroes[i]);
}

static std::vector<int> getHeroIdList(int barType, int rarity, const BarSpecialHeroRow& featured) {
    if (barType == EBarType::Normal) return getIdListByRarity(qnBarPoolNormalTable, rarity);
    if (barType == EBarType::Special) return getIdListByRarity(qnBarSpecialPoolTable, rarity);
    auto heroes = getIdListByRarity(qnSeasonHeroPoolTable, rarity);
    // The season's featured heroes already stand at the top with their own rates; without this
    // they would be listed twice.
    for (int shownAbove : featured.getHeroIdList()) std::erase(heroes, shownAbove);
    return heroes;
}

// The table keeps its rates as text, and atof turns text that is no number into 0. A pool without
// a row gives an empty string, for which showHeading() also drops the word before the rate.
static std::string rateOfRarity(int barType, int rarity) {
    auto* rates = qnBarProbabilityTable.getRecord(barType);
    if (!rates) return "";
    auto& rate = rarity == ERarityType::SSR  ? rates->probability1
                 : rarity == ERarityType::SR ? rates->probability2
                                             : rates->probability3;
    return percent(std::atof(rate.c_str()), 2);
}

static void addRarity(PoolLines& lines, int barType, int rarity, const std::vector<int>& heroes) {
    // Only R may be missing altogether. SSR and SR keep their heading and rate even with no heroes
    // below it.
    if (rarity == ERarityType::R && heroes.empty()) return;
    bool ofSeason = barType == EBarType::Season && rarity > ERarityType::R;
    // "Season"
    lines.push_back(
        {.rate = rateOfRarity(barType, rarity), .title = ofSeason ? getStringTable(11942) : "", .rarity = rarity});
    for (int hero : heroes) {
        // A hero without a detail row is still listed, with a chance of 0.
        auto* chance = qnBarProbabilityDetailTable.getRecord(barType, hero);
        lines.push_back({hero, percent(chance ? chance->probability : 0, 2)});
    }
}

// Builds the list from top to bottom: the featured heroes, if the pool type has them, then SSR, SR
// and R, each as a heading followed by its heroes.
static PoolLines linesOf(int barType, int listId) {
    auto* list = featuredOf(barType, listId);
    // An empty row stands in for a missing one, so the steps below need no null check.
    const BarSpecialHeroRow featured = list ? *list : BarSpecialHeroRow{};
    PoolLines lines;
    if (barType != EBarType::Normal) addFeatured(lines, barType, featured);
    for (int rarity : {ERarityType::SSR, ERarityType::SR, ERarityType::R})
        addRarity(lines, barType, rarity, getHeroIdList(barType, rarity, featured));
    return lines;
}

// Name and rarity are switched both on and off, so the outcome doesn't depend on what the cell
// showed before. The picture is only set for a real rarity, as there is a file name per rarity.
static void showHeading(Panel cell, const PoolLine& line) {
    cell.text("name", line.title);
    cell.show("name", !line.title.empty());
    cell.show("rarity", line.rarity);
    if (line.rarity) cell.picture("rarity", format("image/tz_icon/herotag/rarity%d.png", line.rarity));
    cell.text("rate", line.rate.empty() ? "" : getStringTable(11601) + line.rate);  // "Chance: "
}

static void showLine(Panel cell, const PoolLine& line) {
    if (!line.hero) return showHeading(cell, line);
    Panel card = childOf(cell);
    showHeroTemplateCard(card, qnHeroTable[line.hero], false, false);
    // The hero's id is copied into the handler, which outlives the line it came from.
    card.onTap("", [hero = line.hero] { showAwardTip(EResourceType::Hero, hero); });
    cell.text("rate", line.rate);
}

namespace {
class tzBarPoolWnd : public qnBaseWnd {
public:
    tzBarPoolWnd() : qnBaseWnd("offers/draw/bar_pool") {}

    void refresh(int barType, int listId) {
        constexpr int NormalRules = 11862, SpecialRules = 11864, SeasonRules = 11861;
        int rules = barType == EBarType::Special  ? SpecialRules
                    : barType == EBarType::Season ? SeasonRules
                                                  : NormalRules;
        onTap("btnRule", [rules] { showRuleWnd(rules); });
        PoolLines lines = linesOf(barType, listId);
        // The list may ask for kinds after refresh() has returned, so the lambda holds its own
        // copy of the lines. Its test must match the one in showLine(), or a line would be drawn
        // into a cell of the wrong kind.
        auto kind = [lines](int i) { return lines[i].hero ? "hero" : "heading"; };
        list("heroes").kinds(kind).fill(lines, showLine).scrollTo(0);
    }
};
}

void showBarPoolWnd(int barType, int listId) { openWnd<tzBarPoolWnd>(barType, listId); }
WINDOW(tzBarPoolWnd, [] { showBarPoolWnd(EBarType::Season, qnSeasonHeroListTable.records().front().id); })
