/*
 * Shows a legend's skills in four windows: the passive skills, the active skill's current and next
 * level, the raising of the active skill, and a tip for a single skill. They share showSkill for
 * icon, name and text, and showBuffButtons for the buffs. State is read from kFormation and the
 * next level from kTechHandler; raising goes through kFormation, and the window redraws on
 * Event_Update_Formation.
 */
#include "game/heroes/tech/tech_skills.h"

#include "game/common/foundation/holdings.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/text/markup.h"
#include "game/common/text/percent.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/stars.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/growth/growth_parts.h"
#include "game/heroes/tech/tech_handler.h"
#include "game/heroes/tips/tips.h"
#include "protocol/skill.h"

static const FormationSkillRow& actSkillOf(int tech) {
    return qnFormationSkillCsvTable[qnFormationCsvTable[tech].actSkill];
}

std::string getActSkillText(int tech, int level) { return removeColorString(actSkillOf(tech).getSkillLabel(level)); }

// The tap comes long after the loop, so the buff's id is captured by value.
void showBuffButtons(const PanelSlots& buttons, const std::vector<int>& buffs) {
    buttons.fill(buffs, [](Panel button, int buff) {
        button.picture("", qnHeroBuffTable[buff].showIcon);
        button.onTap("", [=] { showTipBuffWnd(buff); });
    });
}

static void showSkill(Panel card, const FormationSkillRow& skill, const std::string& text) {
    card.picture("icon", skill.icon);
    card.text("name", skill.name);
    card.text("desc", text);
}

namespace {
class tzTechSkillWnd : public qnBaseWnd {
public:
    tzTechSkillWnd() : qnBaseWnd("heroes/tech_skill", {.full = true, .retain = Retain::Lv3}) {
        money({EMoneyType::Diamond, EMoneyType::FormationExp});
    }
    // A legend that isn't awakened counts as level 0, so the page still lists its skills, with
    // those that need a higher level locked.
    void refresh(int tech) {
        auto own = g_Self::kFormation->getFormationDetail(tech);
        // This is a copy of the table's list, so the erase below leaves the table as it was. Ids
        // without a skill row must go before the cards look them up.
        auto skills = qnFormationCsvTable[tech].pasSkill;
        std::erase_if(skills, [](int id) { return !qnFormationSkillCsvTable.getRecord(id); });
        list("skills").fill(skills, [level = own ? own->Level : 0](Panel card, int id) {
            auto& skill = qnFormationSkillCsvTable[id];
            auto learned = g_Self::kFormation->getFormationSkill(id);
            // Whether a skill is open depends on the legend's level, while its text uses the
            // skill's own level, or 0 if not learned. A locked card keeps its text but gets no
            // buff buttons.
            bool open = level >= skill.unlock;
            showSkill(card, skill, skill.getSkillLabel(learned ? learned->Level : 0));
            card.say("opens", 10185, skill.unlock);  // "Opens at Lv.%d"
            card.state("", open ? "" : "locked");
            showBuffButtons(card.slots("buffs"), open ? skill.buffList : std::vector<int>{});
        });
    }
};

// The active skill at its current level and at the next, if there is one
class tzTechStarWnd : public qnBaseWnd {
public:
    tzTechStarWnd() : qnBaseWnd("heroes/tech_star") {
        onTap("cards", [this] { hide(); });
    }
    // Level 3 gives cards for 3 and 4, or for 3 alone if the table has no row 4.
    void refresh(int tech, int level) {
        std::vector<int> levels{level};
        if (qnFormationActSkillUpgradeTable.getRecord(level + 1)) levels.push_back(level + 1);
        slots("levels").fill(levels, [=](Panel card, int each) {
            card.say("level", 10187, each);  // "Lv.%d"
            card.text("desc", getActSkillText(tech, each));
        });
    }
};

// Keeps the tech and the level last shown. The level serves both the preview behind the icon and
// the comparison that tells a successful raise from other updates.
class tzTechStarUpWnd : public qnBaseWnd {
public:
    tzTechStarUpWnd() : qnBaseWnd("heroes/tech_starup") {
        onTap("up", [this] { onStarUp(); });
        onTap("icon", [this] { openWnd<tzTechStarWnd>(tech_, level_); });
        onEvent(Event_Update_Data, [this] { showNextLevel(); });
        onEvent(Event_Update_Formation, [this] {
            // refresh overwrites level_, so the old level has to be saved first. The effect plays
            // only if the level went up; an update that changes only the bless redraws quietly.
            int before = level_;
            refresh(tech_);
            if (level_ > before) playEffect(*this, "risen");
        });
    }
    void refresh(int tech) {
        auto skill = g_Self::kFormation->getFormationActSkill(tech);
        tech_ = tech;
        level_ = skill ? skill->Level : 0;
        showSkill(*this, actSkillOf(tech), getActSkillText(tech, level_));
        part<Stars>("stars").showEquip(level_);
        showNextLevel();
    }

private:
    // Also runs alone on Event_Update_Data, when the skill's level needn't be read again.
    void showNextLevel() {
        auto next = g_Self::kTechHandler->getNextActSkill(tech_);
        show("atMax", !next);
        show("step", next);
        // Past this point the active skill exists, since getNextActSkill returns null without it.
        // The reads of Level and Bless below rely on that.
        if (!next) return;
        bool allowed = g_Self::kFormation->getFormationDetail(tech_)->Level >= next->formationLvl;
        int bless = g_Self::kFormation->getFormationActSkill(tech_)->Bless;
        show("luck", allowed);
        show("limit", !allowed);
        enable("up", allowed);
        say("limit", 11867, next->formationLvl);  // "Needs legend Lv.%d"
        text("rate", percent(next->rate * 100));
        // Rounds up the bless still lacking, divided by the gain per attempt: 70 lacking at 20
        // each is 3.5, shown as 4. The cast keeps the fraction, and the lower bound of 1 prevents
        // a division by zero.
        text("attempts", int(std::ceil(double(FullBless - bless) / std::max(next->bless, 1))));
        bar("bless", bless, FullBless);
        if (!next->costList.empty()) showNeed(panel("need"), next->costList.front(), true);
    }
    // An empty cost list counts as free and must be tested before front(). The legend's level
    // isn't checked here; showNextLevel disables the button until it's high enough.
    void onStarUp() const {
        auto next = g_Self::kTechHandler->getNextActSkill(tech_);
        if (next && (next->costList.empty() || afford(next->costList.front())))
            g_Self::kFormation->raiseActSkill(tech_);
    }

    int tech_ = 0, level_ = 0;
};

// Starts from a skill row instead of a tech, so the tech is found through getFormationId. Without
// an active skill the text is that of level 1, where the other windows use 0.
class tzTechTipWnd : public qnBaseWnd {
public:
    tzTechTipWnd() : qnBaseWnd("heroes/tech_tip") {}
    void refresh(const FormationSkillRow& skill) {
        auto active = g_Self::kFormation->getFormationActSkill(getFormationId(skill.id));
        showSkill(*this, skill, skill.getSkillLabel(active ? active->Level : 1));
        say("type", skill.type == ESkillType::Active ? 10182 : 10183);  // "Active", "Passive"
        showBuffButtons(slots("buffs"), skill.buffList);
    }
};
}

void showTechSkillWnd(int tech) { openWnd<tzTechSkillWnd>(tech); }
void showTechStarUpWnd(int tech) { openWnd<tzTechStarUpWnd>(tech); }

WINDOW(tzTechSkillWnd, [] { showTechSkillWnd(g_GameData::BattleLayout->FormationId); })
WINDOW(tzTechStarUpWnd, [] { showTechStarUpWnd(FirstFormation); })
WINDOW(tzTechStarWnd, [] { openWnd<tzTechStarWnd>(FirstFormation, 3); })
WINDOW(tzTechTipWnd, [] { openWnd<tzTechTipWnd>(actSkillOf(4)); })
