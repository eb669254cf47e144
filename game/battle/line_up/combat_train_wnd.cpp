// The practice ground: the player fills both sides of the field with heroes, skills and, on the desktop, abilities.
#include "engine/phone/device.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/slider.h"
#include "game/battle/line_up/practice.h"
#include "game/battle/line_up/team_field.h"
#include "game/battle/system/combat_system.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/text/markup.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/link.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/notices.h"
#include "game/heroes/collection/filters.h"
#include "game/heroes/tips/tips.h"

constexpr int Scene = 133;
constexpr int ShownQualityLevel = 5;
constexpr int BigSkillType = 2;  // the types above it can be learned
// The smaller scale is for holders at rest. showSlot() grows them to the larger one while a picked
// skill waits to be placed.
constexpr float HolderScale = 0.4f, WaitingHolderScale = 0.6f;

static bool isDesktop() { return getTargetPlatform() == "win32"; }

namespace {
class tzCombatTrainWnd : public qnBaseWnd {
public:
    tzCombatTrainWnd()
        : qnBaseWnd("battle/combat_train",
                    {.full = true, .outside = "", .begins = true, .newTag = ENewTagType::Train}) {
        part<qnCombatScene>("scene").load(Scene);
        bindField();
        // Side 0 is the left team and side 1 the right, here and in every loop over the sides.
        for (int side : {0, 1}) bindLevel(side);
        tabs({"heroTab", "skillTab", "abilityTab"}, [this](int) { showTab(); });
        show("abilityTab", isDesktop());
        onTap("rule", [] { showRuleWnd(RuleType_Train); });
        onTap("filter", [this] { chooseFilter(); });
        onTap("ground", [this] { pick(0, 0); });
        onTap("fight", [this] { onFight(); });
    }

    // Drops the filter and whatever was picked, but not practice_, so the teams and levels set up
    // earlier are still there when the same window is refreshed. The levels are set again only to
    // write them into the bars.
    void refresh() {
        filter_ = {};
        pick(0, 0);
        for (int side : {0, 1}) setLevel(side, practice_.levels[side]);
        selectTab(HeroTab);
    }

private:
    enum Tab { HeroTab, SkillTab, AbilityTab };

    void bindField() {
        // The field counts its slots from 1 and practice_ from 0, hence the subtraction. Taps
        // remove a hero only while the hero tab is open, so a near miss of a holder on the other
        // tabs costs nothing. Clearing the entry also clears his skills, while the ability belongs
        // to the slot and stays.
        field_.onTap = [this](int slot) {
            if (selectedTab() != HeroTab) return;
            practice_.heroes[slot - 1] = {};
            pick(0, 0);
        };
        // Whole entries change places, so skills travel with their heroes. Dropping slot 2 on slot
        // 5 swaps heroes[1] and heroes[4]; abilities[1] and abilities[4] stay where they are. An
        // empty target works too, since its empty entry simply moves back.
        field_.onDrop = [this](int from, int to) {
            std::swap(practice_.heroes[from - 1], practice_.heroes[to - 1]);
            pick(0, 0);
        };
        // The holders are adopted into each pedestal's own parts, which is where showSlot() looks
        // for them later. The lambdas keep the slot counted from 0, ready for indexing practice_.
        for (int slot = 0; slot < Practice::Slots; ++slot) {
            Panel holders(field_.slot(slot + 1).parts.root().adopt(loadLayout("battle/tb_combattrain_slot")));
            holders.onTap("skill1", [this, slot] { onHeroSkill(slot, 0); });
            holders.onTap("skill2", [this, slot] { onHeroSkill(slot, 1); });
            holders.onTap("ability", [this, slot] { onHeroAbility(slot); });
        }
    }

    Panel levelBar(int side) const { return panel(side ? "rightLevel" : "leftLevel"); }

    void bindLevel(int side) {
        auto& slider = levelBar(side).part<Slider>("bar");
        // Only the upper end is set on the bar. The lower limit of 1 comes from the clamp in
        // setLevel().
        slider.max = MAX_ROLE_LEVEL;
        slider.onChange = [this, side](float level) { setLevel(side, int(level)); };
        // The level is read when the button is tapped, not when it is bound, so the step starts
        // from the current value.
        levelBar(side).onTap("less", [this, side] { setLevel(side, practice_.levels[side] - 1); });
        levelBar(side).onTap("more", [this, side] { setLevel(side, practice_.levels[side] + 1); });
    }

    void setLevel(int side, int wanted) {
        // Bar and buttons both end up here, so this clamp is what keeps levels between 1 and
        // MAX_ROLE_LEVEL. Tapping "less" at level 1 asks for 0 and stores 1. The result is written
        // back to the bar, which so rests on a whole level: a drag to 12.7 arrives as 12.
        int level = practice_.levels[side] = std::clamp(wanted, 1, MAX_ROLE_LEVEL);
        levelBar(side).text("level", "Lv.%d", level);
        levelBar(side).part<Slider>("bar").setValue(float(level));
    }

    // Chooses what the next tap on a holder puts into it.
    void pick(int skill, int ability) {
        // Zero means that nothing is picked. Callers pass at most one value that isn't zero, so a
        // skill and an ability never wait together. The slots are redrawn because the scale of
        // their holders depends on the picked skill, the lists because of their "picked" marks.
        heroSkillId = skill;
        heroAbility = ability;
        for (int slot = 0; slot < Practice::Slots; ++slot) showSlot(slot);
        for (auto id : {"skills", "abilities"}) list(id).view.refresh();
    }

    // Takes the slot counted from 0 and adds 1 for the field. A slot without a known hero hides
    // its holders and frees the pedestal, and the rest, which needs the hero's row, is skipped.
    void showSlot(int slot) const {
        auto& [id, skills] = practice_.heroes[slot];
        auto& pedestal = field_.slot(slot + 1);
        auto row = qnHeroTable.getRecord(id);
        pedestal.parts.show("holders", row);
        if (!row) return pedestal.free();
        pedestal.refresh({id, 0, ShownQualityLevel, row->armsType, row->armsLevel, row->name});
        for (int i : {0, 1}) {
            auto& holder = pedestal.parts.item(format("skill%d", i + 1));
            if (skills[i]) holder.refreshSkill(skills[i]);
            else holder.refreshOther("ui/plus", "");
            // Only a picked skill enlarges the holders. A picked ability leaves them at rest.
            holder.run(scaleTo(0.15f, heroSkillId ? WaitingHolderScale : HolderScale, Ease::BackOut), "wait");
        }
        // Looked up by slot and not by hero, so a hero who is moved here gets the ability of this
        // slot. Without a record the icon is emptied.
        auto ability = qnHeroAbilityOtherTable.getRecord(practice_.abilities[slot]);
        pedestal.parts.show("ability", isDesktop());
        pedestal.parts.part<Button>("ability").setIcon(ability ? std::string(ability->icon) : "");
    }

    void onHeroSkill(int slot, int holder) {
        auto& skills = practice_.heroes[slot].skills;
        // With nothing picked, or on another tab, this is 0, and the tap empties the holder.
        int skill = selectedTab() == SkillTab ? heroSkillId : 0;
        // Looks through both holders, so tapping the one that already has the skill is refused as
        // well. Zero skips the check, or a hero could not have two empty holders. After a refusal
        // the skill remains picked.
        if (skill && std::ranges::count(skills, skill))
            return g_Bubble.bubbleInfo(13093);  // "This hero already has that skill."
        skills[holder] = skill;
        // The pick is used up: each further holder needs the skill to be tapped again.
        pick(0, 0);
    }

    void onHeroAbility(int slot) {
        // Unlike a skill, the ability stays picked, so it can be given to several slots in a row,
        // and the same one may be used more than once. As nothing else changes, redrawing this
        // slot is enough.
        practice_.abilities[slot] = selectedTab() == AbilityTab ? heroAbility : 0;
        showSlot(slot);
    }

    // Fills only the list of the open tab. The pick isn't cleared by changing tabs, which is why
    // onHeroSkill() and onHeroAbility() check the tab before they use it.
    void showTab() {
        int tab = selectedTab();
        picture("heroTab", tab == HeroTab ? "image/tz_button/btn_layout2.png" : "image/tz_button/btn_layout1.png");
        picture("skillTab", tab == SkillTab ? "image/tz_button/btn_edit2.png" : "image/tz_button/btn_edit1.png");
        picture("abilityTab", tab == AbilityTab ? "image/tz_button/btn_frag2.png" : "image/tz_button/btn_frag1.png");
        show("filter", tab == HeroTab);
        if (tab == HeroTab) listHeroes();
        else if (tab == SkillTab) listSkills();
        else listAbilities();
    }

    void chooseFilter() {
        // The chosen filter is kept until the next refresh(), and the window is opened with it, so
        // the player continues from his last choice.
        auto refreshFilter = [this](const HeroFilter& chosen) {
            filter_ = chosen;
            listHeroes();
        };
        showHeroFilterWnd(filter_, refreshFilter, true);
    }

    void listHeroes() {
        std::vector<const HeroRow*> heroes;
        for (auto& row : qnHeroTable)
            if (row.released() && filter_.passes(row)) heroes.push_back(&row);
        // The minus sign puts the rarest first while ids still ascend. Rarity 5 with id 20 gives
        // (-5, 20), which comes before (-5, 31) and before (-4, 3).
        std::ranges::sort(heroes, {}, [](auto row) { return std::pair(-row->rarity, row->id); });
        picture("filter", getFilterPicture(filter_.isSet()));
        list("heroes").fill(heroes, [this](Panel cell, auto row) { showHero(cell, *row); });
    }

    void showHero(Panel cell, const HeroRow& row) {
        cell.root().id = format("hero%d", row.id);
        cell.picture("arms", getHeroArmsIconPath(row.armsType, row.armsLevel));
        auto& icon = cell.item("icon");
        icon.refreshAward(EResourceType::Hero, row.id, 1, {.name = isDesktop(), .rarity = true});
        // The callbacks outlive this call, so they copy the id and don't hold on to the row.
        icon.onLongPress = [id = row.id] { showTipHeroSkillWnd(id); };
        icon.onTap = [this, id = row.id] {
            // place() looks for the slot itself and reports by its result whether the hero got
            // one. Only then is there something to redraw.
            if (practice_.place(id)) pick(0, 0);
            else g_Bubble.bubbleInfo(10704);  // "Your squad is full."
        };
    }

    void listSkills() {
        std::vector<const HeroSkillRow*> skills;
        // Takes types from 3 upwards, and of these only what has been released.
        for (auto& row : qnHeroSkillTable)
            if (row.type > BigSkillType && g_VersionMgr::isReleased(row.preShow)) skills.push_back(&row);
        std::ranges::sort(skills, {}, &HeroSkillRow::id);
        list("skills").fill(skills, [this](Panel cell, auto row) {
            cell.root().id = format("book%d", row->id);
            cell.item("icon").refreshSkill(row->id);
            cell.text("name", row->name());
            cell.show("name", isDesktop());
            cell.show("picked", row->id == heroSkillId);
            // Captures the pointer to the table's row, which therefore has to stay valid for as
            // long as the cell can be tapped.
            cell.onTap("icon", [this, row] {
                say("skillText", 19413, row->name(), removeColorString(row->description()));  // "%s: %s"
                pick(row->id, 0);
            });
        });
    }

    void listAbilities() {
        std::vector<const HeroAbilityRow*> abilities;
        // Lists every row: there is no check for type or release as there is for skills.
        for (auto& row : qnHeroAbilityOtherTable) abilities.push_back(&row);
        std::ranges::sort(abilities, {}, &HeroAbilityRow::id);
        list("abilities").fill(abilities, [this](Panel cell, auto row) {
            cell.root().id = format("ability%d", row->id);
            cell.part<Button>("icon").setIcon(row->icon);
            cell.text("name", row->name);
            cell.show("picked", row->id == heroAbility);
            cell.onTap("icon", [this, row] {
                say("abilityText", 19413, row->name(), removeColorString(row->desc()));
                pick(0, row->id);
            });
        });
    }

    void onFight() const {
        // Zero means that the teams can fight. Anything else is the number of the text that tells
        // the player what is wrong.
        if (int fault = practice_.fault()) return g_Bubble.bubbleInfo(fault);
        // The battle takes place in the scene already shown behind this window, and has to be told
        // so before it starts.
        g_CombatSystem->combatSceneId = Scene;
        g_CombatSystem->startBattle(BattleReady{.BattleInfo = practice_.battle()}, COMBAT_TYPE_LOCALTEST);
    }

    // Initialised after the base class has loaded the layout and before the constructor's body
    // runs, so bindField() can already reach the slots.
    TeamField field_{*this, TeamField::BothEdited};
    Practice practice_;
    HeroFilter filter_;
    // What is picked for the next tap on a holder, 0 for nothing. Change them through pick(),
    // which also redraws what depends on them.
    int heroSkillId = 0, heroAbility = 0;
};
}

LINK(train) { openWnd<tzCombatTrainWnd>(); }
WINDOW(tzCombatTrainWnd, [] { openWnd<tzCombatTrainWnd>(); })
