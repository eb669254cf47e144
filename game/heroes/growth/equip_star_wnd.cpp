// The stars of a hero's six pieces, each with its chance, luck and price
#include "game/common/tables/equip_rules.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/text/percent.h"
#include "game/common/window/bubble.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/equipment/openers.h"
#include "game/heroes/growth/growth_parts.h"
#include "game/heroes/growth/openers.h"
#include "game/heroes/growth/piece_row.h"
#include "game/heroes/growth/strip_wnd.h"

constexpr int Certain = 100;  // per cent

// The bar counts failed tries; once it is full, the next try can't fail.
static void showLuck(Panel row, const EquipInfo& piece, const EquipStarRow& next) {
    bool certain = next.rate >= Certain;
    int tries = certain ? 1 : getStarTries(piece);
    if (certain) {
        row.text("luckCount", "0/1");
        row.bar("luckBar", 1, 2);
    } else {
        row.text("luckCount", "%d/%d", piece.SLucky / LuckPerFailure, next.luckyValue / LuckPerFailure + 1);
        row.bar("luckBar", std::min(piece.SLucky, next.luckyValue), next.luckyValue + 1);
    }
    bool early = piece.Level < next.equipLvl, sure = tries == 1 && !early;
    row.state("forge", early ? "early" : sure ? "sure" : "");
    row.text("rate", getStringTable(11866) + percent(sure ? Certain : next.rate));  // "Chance of success: "
    row.say("needLevel", 11913, next.equipLvl);                                     // "Needs equipment Lv.%d"
    row.show("auto", piece.Star >= AutoStarFrom && !early);
    // "Full luck: success is certain after %d tries at most."
    row.onTap("luck", [tries] { g_Bubble.bubbleInfo(13130, tries); });
}

// The tick for repeated tries belongs to the row, so it stays for other heroes and when the window reopens.
static void showRow(Panel row, const HeroInfo& hero, int equipType, const EquipStarRow& next) {
    auto piece = showPieceHead(row, hero, equipType);
    row.show("forge", bool(piece));
    if (!piece) return;
    showLuck(row, *piece, next);
    showNeeds(row.slots("needs"), next.costList(equipType));
    row.onTap("starUp", [row, piece, heroTid = hero.HeroBaseInfo.TemplateId] {
        tryEquipStar(heroTid, *piece, row.part<Button>("autoTick").selected());
    });
}

namespace {
class tzHeroEquipStarWnd : public HeroStripWnd {
public:
    tzHeroEquipStarWnd() : HeroStripWnd("heroes/hero_equipstar") {
        money({EMoneyType::Diamond, EMoneyType::EquipSoul});
        panel("complete").say("limit", 11709);  // "Highest star reached"
        panel("plain").say("limit", 11931);     // "Only red or better equipment has stars."
    }

private:
    void showHero() override {
        const HeroInfo& hero = *heroDesc();
        std::vector<int> complete, plain;
        for (int type = EEquipType::Weapon; Panel row : rows_) {
            auto piece = getWornEquip(hero, type);
            bool starred = piece && piece->Quality >= EQuality::Red;
            auto next = starred ? qnEquipStarUpgradeTable.getRecord(piece->Star + 1) : nullptr;
            row.show("", next);
            if (next) showRow(row, hero, type, *next);
            else (starred ? complete : plain).push_back(type);
            ++type;
        }
        showPieceShelf(panel("complete"), hero, complete);
        showPieceShelf(panel("plain"), hero, plain);
        showWearer(*this, hero, rows_.size() - complete.size() - plain.size() + !complete.empty() + !plain.empty());
        showStrip();
    }
    const std::vector<Panel> rows_ = namePieceRows(part("pieces"));
};
}

void showHeroEquipStarWnd(int heroTid) {
    if (canShowHero(heroTid)) openWnd<tzHeroEquipStarWnd>(heroTid);
}
WINDOW(tzHeroEquipStarWnd, [] { showHeroEquipStarWnd(firstFighter()); })
