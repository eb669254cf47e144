/*
 * Fills the pieces that the rune screens share: a rune's cell, a sub-attribute row and the badges
 * for suit bonuses. showMowenChangeItem builds on showMowenItem and adds the tap that leads to the
 * comparison or the tips. Who wears a rune is asked of the hero handler by the rune's id, as the
 * cell is given only the rune.
 */
#include "game/heroes/runes/mowen_item.h"

#include "game/common/tables/hero_growth_tables.h"
#include "game/common/text/percent.h"
#include "game/common/window/link.h"
#include "game/common/window/notices.h"
#include "game/common/window/quality.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/runes/mowen_handler.h"
#include "game/heroes/tips/tips.h"

std::string getMowenLevelString(const MowenInfo& rune) { return rune.Level > 1 ? format("+%d", rune.Level - 1) : ""; }

int countExcellent(const MowenInfo& rune) {
    return int(std::ranges::count_if(rune.SubAttrList, &SubAttrInfo::Excellence));
}

void showMowenSubAttr(Panel row, const SubAttrInfo& sub) {
    constexpr int RomanTexts = 11801, HighestRoman = 5;  // " II" and so on follow it, by level
    auto& [attr, add, value] = sub.SubAttr;
    // Level 1 has no numeral. Level 2 takes text 11803 and level 5 takes 11806, where higher
    // levels stop too.
    std::string numeral = sub.Level > 1 ? getStringTable(RomanTexts + std::min(sub.Level, HighestRoman)) : "";
    qnHeroHelper::setHeroAttrTip(row, attr);
    row.text("name", getItemPropStr(attr) + numeral);
    // Fixed values are rounded up, so 10.2 shows as 11. Others are stored as fractions: 0.125 is
    // passed on as 12.5.
    if (add == EAttrAdditionType::Fixed) row.text("value", std::int64_t(std::ceil(value)));
    else row.text("value", percent(value * 100, 2));
    row.show("excellent", sub.Excellence);
}

void showMowenItem(Panel cell, const MowenInfo& rune) {
    auto& row = qnMowenTable[rune.TemplateId];
    auto wearer = g_Self::kHeroHandler->getHeroBaseByMowenId(rune.MowenId);
    cell.quality("rune", row.quality);
    cell.picture("icon", row.icon);
    cell.text("level", getMowenLevelString(rune));
    // Only the length of this vector matters; its zeros are never read.
    cell.slots("excellence").fill(std::vector<int>(countExcellent(rune)), [](Panel, int) {});  // a mark for each
    // A worn rune shows its wearer and no lock, even if it is locked.
    cell.show("lock", rune.Collected && !wearer);
    cell.show("new", rune.New);
    cell.show("wearer", wearer);
    // The rest reads the wearer, which is null for a rune in the bag.
    if (!wearer) return;
    int step = qnHeroRarityTable[qnHeroTable[wearer->TemplateId].rarity].qualityLvl;
    cell.quality("wearerFrame", qnColor::getHeroBand(step));
    cell.picture("wearerFace", getHeroIconPath(wearer->AvatarId));
}

// The tap replaces none of the looks set by showMowenItem; it only hides the "new" mark, at once
// and on this cell alone.
void showMowenChangeItem(Panel cell, const Ref<MowenInfo>& rune, int heroTid) {
    showMowenItem(cell, *rune);
    cell.onTap("rune", [=] {
        cell.show("new", false);
        // Asked at the time of the tap, because the slot may have been filled or emptied since the
        // cell was drawn.
        bool taken = bool(g_Self::kHeroHandler->getHeroMowenByPos(heroTid, qnMowenTable[rune->TemplateId].type));
        if (taken) showMowenCompareWnd(rune, heroTid);
        else showMowenTipsWnd({.rune = rune, .heroTid = heroTid});
    });
}

void showSuitBonuses(const PanelSlots& badges, const std::map<int, int>& runes) {
    struct Bonus {
        const MowenSuitRow* suit;
        int pieces, buff;
    };
    // Each suit can give two badges: a count of 4 yields both the 2 and the 4 piece bonus, a count
    // of 3 only the first, and 1 none. A bonus whose buff is 0 and a suit missing from the table
    // are left out.
    std::vector<Bonus> bonuses;
    for (auto [suitId, count] : runes)
        if (auto suit = mowenSuitRecords.getRecord(suitId))
            for (Bonus bonus : {Bonus{suit, 2, suit->buff2}, Bonus{suit, 4, suit->buff4}})
                if (count >= bonus.pieces && bonus.buff) bonuses.push_back(bonus);
    badges.fill(bonuses, [](Panel badge, const Bonus& bonus) {
        badge.picture("icon", bonus.suit->icon);
        badge.text("pieces", "x%d", bonus.pieces);
        badge.onTap("", [bonus] { showTipMowenSuitWnd(bonus.buff, bonus.suit->id); });
    });
}

void bindMowenWays(Panel screen) {
    screen.onTap("decompose", showMowenDecomposeWnd);
    screen.onTap("trialBoss", [] { execLink("trialboss"); });
    screen.onTap("rule", [] { showRuleWnd(RuleType_Mowen); });
}
