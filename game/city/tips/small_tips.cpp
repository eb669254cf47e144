// The small tooltips: a text beside what it explains, a buff, a team's legend and its flag
#include "engine/scene/layout/layout.h"
#include "game/battle/screen/combat_wnd.h"
#include "game/city/tips/openers.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/text/markup.h"
#include "game/common/window/item.h"
#include "game/heroes/tips/tip_parts.h"

namespace {

class tzTipTextWnd : public qnBaseWnd {
public:
    // The window itself starts empty, because the box has to be placed freely: the layout is
    // adopted as a child, next to the full-size root.
    tzTipTextWnd() : qnBaseWnd("", {.retain = Retain::Lv3, .outside = "nowhere"}) {
        root().adopt(loadLayout("city/tip_text")).anchor = {0, 1};
        root().add().id = "nowhere";  // every tap counts as outside it, and closes the window
    }

    // To the left of the anchor and below it, as far as the screen allows
    void refresh(const std::string& words, const Node* anchor) {
        constexpr float Below = 50, Margin = 40;
        text("text", words);
        Node& box = part("box");
        // Must come before the placing below, which reads the box's size.
        box.tick(0);  // takes the size of its text
        // The screen's lower left corner and the anchor's centre are both converted to the root's
        // coordinates, in which y grows upwards. Without an anchor the centre of the screen is
        // used.
        Rect screen = Windows::layer()->screenRect();
        Point corner = root().ownPoint({screen.x, screen.y});
        Point at = root().ownPoint(anchor ? anchor->screenRect().center() : screen.center());
        // The box ends at the anchor's centre but keeps 40 from the left edge: with the centre at
        // 300, a width of 400 and the edge at 0, it starts at 40 instead of -100.
        box.position = {std::max(at.x - box.size().width, corner.x + Margin), at.y - Below};
        // If the lower edge would leave the screen, the box goes above the anchor. With the anchor
        // at 200, a height of 180 and the screen's edge at 0, the bottom would be at -30, so the
        // top moves to 430 and the bottom to 250.
        if (box.position.y - box.size().height < corner.y) box.position.y = at.y + Below + box.size().height;
    }
};

class tzTipBuffWnd : public qnBaseWnd {
public:
    tzTipBuffWnd() : qnBaseWnd("city/tip_buff", TipOptions) {}
    void refresh(int buffId) {
        const HeroBuffRow& buff = qnHeroBuffTable[buffId];
        // Set both ways, since the window is reused and may still have the last buff's icon
        // hidden.
        show("icon", !buff.showIcon.empty());
        if (!buff.showIcon.empty()) picture("icon", buff.showIcon);
        text("name", buff.name);
        // A row with id 0 gets no description.
        text("text", buff.id ? getBuffDesc(buffId) : "");
    }
};

class tzTipTechWnd : public qnBaseWnd {
public:
    tzTipTechWnd() : qnBaseWnd("city/tip_tech", TipOptions) {}
    void refresh(const BattleFormation& formation) {
        auto legend = qnFormationCsvTable.getRecord(formation.FormationId);
        show("icon", legend);
        if (legend) item("icon").refreshOther(legend->icon, "");
        showTipHead(*this, legend ? legend->name() : "", EQuality::Golden);
        // The first active skill in the list is the one explained. A list without one and a skill
        // missing from the table both lead to a null `skill`, and so to an empty text.
        auto active = std::ranges::find(formation.SkillList, ESkillType::Active, &LegendSkillInfo::Type);
        auto skill =
            active == formation.SkillList.end() ? nullptr : qnFormationSkillCsvTable.getRecord(active->SkillId);
        // `active` may be the end of the list, but it is read only if `skill` was found, which
        // rules that out.
        text("text", skill ? removeColorString(skill->getSkillLabel(active->Level)) : "");
    }
};

class tzTipFlagWnd : public qnBaseWnd {
public:
    tzTipFlagWnd() : qnBaseWnd("city/tip_flag", TipOptions) {}
    // The hold follows the showing and hiding, not the life of the object: the window is kept
    // after closing, so a destructor would release it far too late.
    void onShow() override { battle_.hold(); }
    void onHide() override { battle_.release(); }

    void refresh(const BattleFlag& flag) {
        auto row = qnFlagTable.getRecord(flag.TemplateId);
        // A negative number of stars is shown as none.
        int quality = flagStarRecords[flag.Star].quality, lit = std::max(0, FlagStarRow::shown(flag.Star));
        // Sets icon, name and quality from the tables. The calls below must follow it, because
        // they replace the name and the quality with those of this flag and its stars.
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

// Registers the window behind showTextTip at program start; the variable itself isn't needed for
// anything else.
static const bool opensText =
    showTextTip.by([](std::string text, Node* anchor) { openWnd<tzTipTextWnd>(text, anchor); });
void showTipBuffWnd(int buffId) { openWnd<tzTipBuffWnd>(buffId); }
void showTipTechWnd(BattleFormation formation) { openWnd<tzTipTechWnd>(formation); }
void showTipFlagWnd(BattleFlag flag) { openWnd<tzTipFlagWnd>(flag); }

WINDOW(tzTipTextWnd, [] { showTextTip(getAttrDesc(EAttrType::Violent), nullptr); })
WINDOW(tzTipBuffWnd, [] { showTipBuffWnd(qnHeroBuffTable.records().front().id); })
WINDOW(tzTipTechWnd, [] {
    const FormationRow& legend = qnFormationCsvTable.records().front();
    showTipTechWnd({.FormationId = legend.id, .SkillList = {{legend.actSkill, ESkillType::Active, 3}}});
})
WINDOW(tzTipFlagWnd, [] { showTipFlagWnd({.TemplateId = 1, .Star = 22}); })
