// The hall of legends, where they are awakened and raised, and where the player chooses who leads the team
#include "game/common/foundation/animation.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/text/percent.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/notices.h"
#include "game/common/window/stars.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/growth/growth_parts.h"
#include "game/heroes/tech/tech_handler.h"
#include "game/heroes/tech/tech_skills.h"
#include "protocol/hero_growth.h"
#include "protocol/legend.h"
#include "protocol/line_up.h"

// One window shows a list of legends and the details of the selected one, whose id is kept in id_.
// Opening the window, tapping a card and either of the two update events all end in
// refreshSelectItem(), which redraws everything from the tables and the player's holdings. The
// buttons hold no redraw of their own: they send a request, open another window or show a message.
// The effect of an upgrade is driven from outside through g_TechUpgradeFlag, which showFigure()
// uses up.
constexpr int TechScenes = 112;  // scene ids of the legends follow this one

static bool isInUse(int tech) { return tech == g_GameData::BattleLayout->FormationId; }

namespace {
class tzTechWnd : public qnBaseWnd {
public:
    tzTechWnd() : qnBaseWnd("heroes/tech", {.full = true, .retain = Retain::Lv3, .newTag = ENewTagType::Tech}) {
        money({EMoneyType::FormationExp});
        // Shares its handler with the "upgrade" button, which gets its tap in showNextStep()
        // because its refusal depends on the state of the legend.
        onTap("grade", [this] { onUpgrade(); });
        onTap("change", [this] { onChange(); });
        onTap("rule", [] { showRuleWnd(RuleType_Tech); });
        onTap("miji", [] { execLink("miji"); });
        badge("miji", ERedPointType::Miji);
        // Redraws with the current id_, so an update doesn't throw the player back to the legend
        // in use.
        for (auto* event : {&Event_Update_Formation, &Event_Update_Data})
            onEvent(*event, [this] { refreshSelectItem(id_); });
    }
    void refresh() {
        int used = g_GameData::BattleLayout->FormationId;
        // Must be cleared before refreshSelectItem(), or a flag left from earlier would play the
        // upgrade effect as the window opens.
        g_TechUpgradeFlag = false;
        lastAttrPct = g_GameData::FormationInfo->AttrPct;
        // Selects the legend in use, or FirstFormation if the layout's id has no row. When
        // isUnasked() is true the earlier selection stays.
        if (!isUnasked()) id_ = qnFormationCsvTable.getRecord(used) ? used : FirstFormation;
        refreshSelectItem(id_);
    }

private:
    const FormationRow& record() const { return qnFormationCsvTable[id_]; }
    // Null for a legend the player doesn't own, so test the result before reading a level from it.
    const FormationEntry* techInfo() const { return g_Self::kFormation->getFormationDetail(id_); }

    void refreshSelectItem(int id) {
        // Comes first, as record(), techInfo() and all the show methods below read id_ instead of
        // taking an argument.
        id_ = id;
        auto own = techInfo();
        // AttrPct is a fraction: 0.12 is passed to percent() as 12.
        text("total", percent(g_GameData::FormationInfo->AttrPct * 100));
        text("title", (own ? format("Lv.%d ", own->Level) : "") + std::string(record().name));
        say("bonus", 13122, percent(own ? own->AttrPct * 100 : 0));  // "Bonus %s"
        show("change", own);
        picture("change", format("image/tz_button/button_fight%s.png", isInUse(id) ? "_sel" : ""));
        // The whole list is filled again on each selection, because the size and the mark of a
        // card depend on id_.
        list("techs").fill(qnFormationCsvTable, [this](Panel cell, auto& row) { showTechItem(cell, row); });
        showFigure();
        showActiveSkill();
        showPassiveSkills();
        showNextStep();
    }

    void showTechItem(Panel cell, const FormationRow& row) {
        auto own = g_Self::kFormation->getFormationDetail(row.id);
        cell.root().id = format("tech%d", row.id);
        cell.picture("icon", row.icon);
        cell.part("icon").scale = Point{1, 1} * (row.id == id_ ? 1.15f : 1);
        cell.part("icon").grey = !own;
        cell.text("level", own ? format("Lv.%d", own->Level) : "");
        cell.show("lock", !own);
        cell.show("used", isInUse(row.id));
        cell.show("chosen", row.id == id_);
        // The badge and the tap keep the id by value and so don't depend on the row reference
        // after this call.
        cell.badge("card", [id = row.id] { return g_Self::kTechHandler->getHeroNotify(id); });
        cell.onTap("card", [this, id = row.id] { refreshSelectItem(id); });
    }

    void showFigure() {
        auto& scene = part<qnCombatScene>("back");
        // Loads only when the scene differs, as update events redraw the same legend. Legend 3 has
        // scene 112 + 3 = 115.
        if (scene.getSceneId() != TechScenes + id_) scene.load(TechScenes + id_);
        auto& figure = part<qnUIAnimation>("figure");
        if (figure.refreshBone(record().path)) figure.setAnimation(ANIMATION_SEQUENCE_IDLE, true);
        // Reads and clears the flag in one step, so the sound and the effect come once per upgrade
        // however often the window is redrawn.
        if (!std::exchange(g_TechUpgradeFlag, false)) return;
        g_Audio->playSound(AudioDefine::UI_TECH_UPGRADE);
        figure.playAnimationOnce("leveup", ANIMATION_SEQUENCE_IDLE);
    }

    void showActiveSkill() {
        auto& skill = qnFormationSkillCsvTable[record().actSkill];
        auto learned = g_Self::kFormation->getFormationActSkill(id_);
        bool open = !isLockNoTip(EFuncType::FormationSkill);
        picture("skillIcon", skill.icon);
        text("skillName", skill.name);
        // A skill not learned yet is described at level 0, and its stars stay hidden.
        text("skill", getActSkillText(id_, learned ? learned->Level : 0));
        show("stars", open && learned);
        if (learned) part<Stars>("stars").showEquip(learned->Level);
        show("star", open);
        badge("star", [this] { return g_Self::kTechHandler->getTechCanActSkill(id_); });
        // A text id other than 0 is the reason to refuse the tap; 0 lets the star window open.
        onTap("star", techInfo() ? 0 : 13048, [this] { showTechStarUpWnd(id_); });  // "Activate this legend first."
        showBuffButtons(slots("buffs"), skill.buffList);
    }

    void showPassiveSkills() {
        slots("passives").fill(record().pasSkill, [this](Panel button, int skill) {
            button.root().id = format("passive%d", skill);
            button.picture("", qnFormationSkillCsvTable[skill].icon);
            button.root().grey = !g_Self::kFormation->isPassiveActive(id_, skill);
            // Every button opens the same window for the whole legend, whichever skill it stands
            // for.
            button.onTap("", [this] { showTechSkillWnd(id_); });
        });
    }

    // The state from getNextStep() decides which of "atMax", "grade" and "upgrade" is visible,
    // never more than one. The upgrade button serves two states and changes its label: "Activate"
    // for Inactive, "Upgrade" for Levelling.
    void showNextStep() {
        auto [state, costs] = g_Self::kTechHandler->getNextStep(id_);
        show("atMax", state == TechState::AtCap);
        show("grade", state == TechState::GradeBreak);
        show("upgrade", state == TechState::Inactive || state == TechState::Levelling);
        say("upgrade", state == TechState::Inactive ? 10166 : 10167);  // "Activate", "Upgrade"
        badge("upgrade", [this] { return g_Self::kTechHandler->getTechCanActive(id_); });
        // "The level can't go above your own."
        const bool highest = state == TechState::Levelling && techInfo()->Level >= g_Self::getLevel();
        // The level is read only while Levelling, because an inactive legend has no entry behind
        // techInfo(). With the player at level 30, a legend at level 30 is refused with text 10315
        // and one at 29 may go on.
        onTap("upgrade", highest ? 10315 : 0, [this] { onUpgrade(); });
        showNeeds(slots("needs"), costs.value_or(AwardList{}), state != TechState::Levelling);
    }

    // Asks for the next step again at the moment of the tap, as the holdings may have changed
    // since the last drawing. Without costs there is no step to take, and nothing is sent.
    void onUpgrade() const {
        auto [state, costs] = g_Self::kTechHandler->getNextStep(id_);
        if (!costs) return;
        if (!affordAll(*costs)) return onOption();
        if (state == TechState::Inactive) g_Self::kFormation->activateFormation(id_);
        else if (state == TechState::GradeBreak) send(GS_Formation_GradeUpgrade_Req{id_});
        else send(GS_Formation_LevelUpgrade_Req{id_, 1});
    }
    // Asks for the heroes' data only if the total bonus has changed since refresh() noted it.
    void onOption() const {
        if (g_GameData::FormationInfo->AttrPct != lastAttrPct) send(GS_Hero_Data_Req{});
    }
    void onChange() const {
        if (isInUse(id_)) g_Bubble.bubbleInfo(13128);  // "You are already using this legend."
        else send(GS_Formation_SetFormation_Req{id_});
    }

    // The selected legend. It must have a row in the table, since record() indexes with it
    // unchecked.
    int id_ = FirstFormation;
    double lastAttrPct = 0;  // of all legends, when the window opened
};
}

LINK(tech) { openWnd<tzTechWnd>(); }
WINDOW(tzTechWnd, [] { openWnd<tzTechWnd>(); })
