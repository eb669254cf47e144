/*
 * Shows the player's line-up as a page without an enemy, and packs the team for sharing.
 * LineUpEditor does the editing inside the loaded layout, while shownTeam() gathers heroes, flag
 * and legend when the share button is tapped.
 */
#include "game/battle/line_up/formation_wnd.h"

#include "engine/scene/layout/layout.h"
#include "engine/scene/layout/tag.h"
#include "game/battle/line_up/legend_picker.h"
#include "game/common/foundation/holdings.h"
#include "game/common/window/notices.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/flags/flag_handler.h"

static LayoutTag<tzFormationWnd> tag{"formation", {}, {.like = "stack"}};

// page_ is declared before editor_ and so is built first, which the editor needs.
tzFormationWnd::tzFormationWnd() : Box(Stack), page_(adopt(loadLayout("battle/formation"))), editor_(page_, false) {
    page_.onTap("spriteLegendIcon", [] { showTechChangeWnd(); });
    page_.onTap("editTeams", showMultEditWnd);
    page_.onTap("teamRule", [] { showRuleWnd(RuleType_MultEdit); });
    page_.onTap("share", [this] { showChatFormationInfoWnd(shownTeam(), true); });
    page_.onEvent(Event_Update_Formation, [this] {
        // Changes are ignored while the page is out of sight, so its owner has to call refresh()
        // when it returns.
        if (running() && shown()) editor_.onFormationChanged();
    });
}

BattleHeroDetail asTeamHero(const HeroInfo& hero, int slot) {
    auto& base = hero.HeroBaseInfo;
    BattleHeroDetail detail;
    detail.Index = slot;
    detail.HeroId = base.HeroId;
    detail.TemplateId = base.TemplateId;
    detail.AvatarId = base.AvatarId;
    detail.Level = base.Level;
    detail.QualityLevel = base.QualityLevel;
    detail.Star = base.Star;
    for (auto& skill : hero.SkillList)
        detail.SkillList.push_back({skill.Index, skill.SkillId, base.Level, skill.State});
    detail.Arms = {base.Arms.Type, base.Arms.Level, base.Arms.AbilityList};
    return detail;
}

static BattleFormation describe(const FormationEntry& legend) {
    BattleFormation formation{.FormationId = legend.FormationId, .Level = legend.Level, .Grade = legend.Grade};
    for (auto& skill : legend.SkillList) formation.SkillList.push_back({skill.SkillId, skill.Type, skill.Level});
    return formation;
}

TipsInfo tzFormationWnd::shownTeam() const {
    auto& layout = *g_GameData::BattleLayout;
    TipsInfo team{.RoleBaseInfo = *g_GameData::RoleBaseInfo};
    // Reads the heroes from the pedestals, so exactly what is on screen is shared. Empty slots and
    // heroes no longer owned are skipped, and the others keep their slot numbers.
    for (int slot = 1; slot <= FieldSlots; ++slot)
        if (auto hero = getHeroByTemplateId(editor_.field.slot(slot).getSlotTemplateId()))
            team.HeroList.push_back(asTeamHero(*hero, slot));
    // Flag and legend are optional; without them their fields keep the defaults.
    if (auto flag = g_Self::kFlagHandler->getTeamFlag())
        team.Flag = BattleFlag{.TemplateId = flag->TemplateId, .Star = flag->Star, .ChangeTid = layout.ChangeTid};
    if (auto legend = g_Self::kFormation->getFormationDetail(layout.FormationId)) team.Formation = describe(*legend);
    return team;
}
