// The gem holes of a hero's six pieces
#include "game/common/tables/equip_rules.h"
#include "game/common/text/percent.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/equipment/gem_hole.h"
#include "game/heroes/growth/openers.h"
#include "game/heroes/growth/piece_row.h"
#include "game/heroes/growth/strip_wnd.h"

namespace {

class tzHeroGemItem : public Panel {
public:
    tzHeroGemItem(Panel row, int equipType) : Panel(row), equipType_(equipType) {
        for (int index = 1; Node * hole : part("holes").children()) {
            hole->id = format("hole%d", index);
            holes_.push_back(std::make_unique<tzGemCommonItem>(Panel(*hole), index++));
        }
    }

    void refresh(const HeroInfo& hero) const {
        auto piece = showPieceHead(*this, hero, equipType_);
        bool hasHoles = piece && piece->Quality >= EQuality::Purple;
        double addition = hasHoles ? piece->AttrInfo.Addition : 0;
        state("", hasHoles ? "" : "plain");
        text("addition", addition > 0 ? getStringTable(10047) + "+" + percent(addition * 100) : "");  // "Bonus "
        if (hasHoles)
            for (auto& hole : holes_) hole->refresh(hero.HeroBaseInfo.TemplateId, *piece);
    }

private:
    int equipType_;
    std::vector<std::unique_ptr<tzGemCommonItem>> holes_;
};

class tzHeroGemWnd : public HeroStripWnd {
public:
    tzHeroGemWnd() : HeroStripWnd("heroes/hero_gem") {
        money({EMoneyType::Diamond, EMoneyType::EquipHole});
        for (int type = EEquipType::Weapon; Panel row : namePieceRows(part("pieces"))) rows_.emplace_back(row, type++);
        onTap("fill", [this] { send(GS_Hero_EquipGemSet_Req{heroTid(), EGemSetType::Empty}); });
        onTap("removeAll", [this] { send(GS_Hero_EquipGemRemove_Req{heroTid()}); });
    }

private:
    void showHero() override {
        for (auto& row : rows_) row.refresh(*heroDesc());
        showStrip();
    }
    std::vector<tzHeroGemItem> rows_;
};

}

void showHeroGemWnd(int heroTid) {
    if (canShowHero(heroTid)) openWnd<tzHeroGemWnd>(heroTid);
}
WINDOW(tzHeroGemWnd, [] { showHeroGemWnd(firstFighter()); })
