/*
 * Fills two tooltips, a legend's and a flag's, from what the battle says about a team and from the
 * tables. An id without a row leaves the name and text empty. The flag's window holds the battle
 * while it shows, and the legend's does not.
 */
#include "game/battle/screen/team_tips.h"

#include "game/battle/screen/battle_hold.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/text/markup.h"
#include "game/common/window/item.h"
#include "game/heroes/tips/tip_parts.h"

namespace {
class tzTipTechWnd : public qnBaseWnd {
public:
    tzTipTechWnd() : qnBaseWnd("battle/tip_tech", TipOptions) {}
    void refresh(const BattleFormation& formation) {
        auto legend = qnFormationCsvTable.getRecord(formation.FormationId);
        show("icon", legend);
        // The icon is filled only if the row exists, since `legend` is null otherwise.
        if (legend) item("icon").refreshOther(legend->icon, "");
        showTipHead(*this, legend ? legend->name() : "", EQuality::Golden);
        // Takes the first active skill in the list, which also may have none.
        auto active = std::ranges::find(formation.SkillList, ESkillType::Active, &LegendSkillInfo::Type);
        auto skill =
            active == formation.SkillList.end() ? nullptr : qnFormationSkillCsvTable.getRecord(active->SkillId);
        // The level may be read here because a skill was found only if `active` points into the
        // list.
        text("text", skill ? removeColorString(skill->getSkillLabel(active->Level)) : "");
    }
};

class tzTipFlagWnd : public qnBaseWnd {
public:
    tzTipFlagWnd() : qnBaseWnd("battle/tip_flag", TipOptions) {}
    void onShow() override { battle_.hold(); }
    void onHide() override { battle_.release(); }

    void refresh(const BattleFlag& flag) {
        auto row = qnFlagTable.getRecord(flag.TemplateId);
        // The star value is a direct index into flagStarRecords, so it must lie within that table.
        // The number of stars to draw is worked out separately and is kept from going below zero.
        int quality = flagStarRecords[flag.Star].quality, lit = std::max(0, FlagStarRow::shown(flag.Star));
        showAwardHead(*this, EResourceType::Flag, flag.TemplateId);
        showTipHead(*this, row ? row->name() : "", quality);
        this->quality("icon", quality);
        stars("stars", lit, lit);
        text("text", row ? row->getSkillLabel(flag.Star) : "");
    }

private:
    BattleHold battle_;
};
}

void showTipTechWnd(BattleFormation formation) { openWnd<tzTipTechWnd>(formation); }
void showTipFlagWnd(BattleFlag flag) { openWnd<tzTipFlagWnd>(flag); }

// Opens the tooltip with the first legend of the table and its active skill at level 3, so no
// battle is needed.
WINDOW(tzTipTechWnd, [] {
    const FormationRow& legend = qnFormationCsvTable.records().front();
    showTipTechWnd({.FormationId = legend.id, .SkillList = {{legend.actSkill, ESkillType::Active, 3}}});
})
WINDOW(tzTipFlagWnd, [] { showTipFlagWnd({.TemplateId = 1, .Star = 22}); })
