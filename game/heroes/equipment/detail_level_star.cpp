// The forge's pages for levels and stars
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/text/percent.h"
#include "game/common/window/bubble.h"
#include "game/heroes/equipment/detail_pages.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/equipment/openers.h"
#include "game/heroes/growth/growth_parts.h"

// Both the price on a button and the check in onUpgrade come from here, so they agree for the same
// piece and count.
static std::int64_t getCost(const EquipInfo& piece, int count) {
    return levelCost(equipLevelCost, piece.Level, count, g_Self::getLevel());
}

tzEquipDetailWnd_Up_star::tzEquipDetailWnd_Up_star(const Panel& window) : Panel(window) {
    // The toggle is read at the tap, so its latest setting counts.
    onTap("starUp", [this] { tryEquipStar(forged_.heroTid, forged_.piece, part<Toggle>("autoStar").selected()); });
}

void tzEquipDetailWnd_Up_star::refresh(const Forged& forged) {
    forged_ = forged;
    showLevel();
    showStar();
}

void tzEquipDetailWnd_Up_star::showLevel() const {
    int level = forged_.piece.Level;
    auto can = affordableLevels(equipLevelCost, level, getResourceMoneyByType(EMoneyType::Gold), g_Self::getLevel());
    text("levelNow", "Lv.%d", level);
    text("levelNext", "Lv.%d", std::min(level + 1, MAX_ROLE_LEVEL));
    showLevelButton("upOne", 1);
    // This button offers as many levels as the gold allows. With too little gold for even one, it
    // still shows the price of a single level instead of an offer of zero.
    showLevelButton("upTen", std::max(can.levels, 1));
}

void tzEquipDetailWnd_Up_star::showLevelButton(const char* id, int count) const {
    panel(id).say("title", 13099, count);  // "Level up x%d"
    // "...can't go above your own."
    onTap(id, forged_.piece.Level >= g_Self::getLevel() ? 10745 : 0, [=, this] { onUpgrade(count); });
    cost(id, EMoneyType::Gold, getCost(forged_.piece, count));
    badge(id, [this] { return g_Self::kEquipHandler->getEquipCanUpgrade(forged_.piece); });
}

// The count is the one the button showed when it was drawn, but the price is computed again from
// the current piece. Nothing is sent if the gold falls short.
void tzEquipDetailWnd_Up_star::onUpgrade(int count) const {
    auto& [heroTid, piece] = forged_;
    if (afford(EMoneyType::Gold, getCost(piece, count)))
        send(GS_Equip_LevelUpgrade_Req{slotOf(heroTid, piece.EquipId), count});
}

void tzEquipDetailWnd_Up_star::showStar() const {
    constexpr std::size_t MaterialsShown = 2;
    auto& piece = forged_.piece;
    auto next = qnEquipStarUpgradeTable.getRecord(piece.Star + 1);
    // There is no row after the last star, so the page switches to its final state before anything
    // reads the next row.
    if (!next) return state("star_page", "max");
    // One remaining try means that the luck is full, so the rate is shown as 100 whatever the
    // table says. A level that is too low comes first and rules this out.
    bool tooLow = piece.Level < next->equipLvl, certain = !tooLow && getStarTries(piece) == 1;
    state("star_page", tooLow ? "tooLow" : certain ? "certain" : "");
    text("rate", getStringTable(11866) + percent(certain ? 100 : next->rate));  // "Chance of success: "
    text("tries", getStarTries(piece));
    bar("luckBar", piece.SLucky, next->luckyValue);
    say("limit", 11913, next->equipLvl);  // "Needs equipment Lv.%d"
    // The same threshold as in tryEquipStar, which ignores the toggle below it.
    show("auto", piece.Star >= AutoStarFrom);
    AwardList materials = next->costList(qnEquipTable[piece.TemplateId].type);
    // Only shortens the list for display: three costs become two, and a single one stays.
    // tryEquipStar checks the full list.
    materials.resize(std::min(materials.size(), MaterialsShown));
    showNeeds(slots("materials"), materials);
    badge("starUp", [this] { return g_Self::kEquipHandler->getEquipCanStarUp(forged_.piece); });
}
