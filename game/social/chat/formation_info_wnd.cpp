// A view of a player's line-up: the heroes with their skills, the flag and the legend. Players can share their own
// line-up from here, or challenge somebody else's.
#include "game/battle/line_up/formation_wnd.h"
#include "game/battle/line_up/player_head.h"
#include "game/battle/screen/combat_wnd.h"
#include "game/battle/screen/team_tips.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/base_wnd.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/collection/skill_slot.h"
#include "game/heroes/flags/flag_figure.h"
#include "game/social/chat/chat_wnd.h"
#include "game/social/friends/friend_handler.h"
#include "game/social/players/team_hero.h"

// Shows a line-up that arrives complete in a TipsInfo, so opening the window asks nothing of the
// server. The constructor sets what is the same for everyone, and refresh sets what depends on the
// player, including the taps that need data. The flag and the legend are optional and are hidden
// when they are missing. The share flag decides between a button to post the line-up and one to
// challenge its owner.
static void showHeroAndSkills(Panel cell, const BattleHeroDetail& hero) {
    constexpr std::array SkillSlots{2, 3, 4, 5};  // the first one holds the normal attack
    showTeamHero(cell.panel("hero"), hero);
    cell.slots("skills").fill(SkillSlots, [&](Panel slot, int index) {
        // Looks the skill up by its Index and not by its position, because the list may have gaps:
        // if no skill has index 4, that slot's icon is hidden and the others keep their places.
        auto skill = std::ranges::find_if(hero.SkillList, [=](auto& one) { return one.Index == index; });
        // Set to 0 before the choice below, so both cases start alike whatever the slot showed
        // before.
        showSkillIcon(slot, 0);
        if (skill == hero.SkillList.end()) slot.show("icon", false);
        else showOtherSkillSlot(slot, {index, skill->SkillId, skill->State});
    });
}

namespace {
class tzChatFormationInfoWnd : public qnBaseWnd {
public:
    tzChatFormationInfoWnd() : qnBaseWnd("social/chat_formationinfo", {.full = true, .outside = ""}) {
        say("share", 13052);      // "Share"
        say("challenge", 13005);  // "Duel"
        onTap("share", shareLineUp);
    }

    void refresh(const TipsInfo& info, bool share) {
        const RoleBaseInfo& role = info.RoleBaseInfo;
        showPlayer(panel("player"), role);
        text("fv", role.FV);
        showFlag(info.Flag);
        showLegend(info.Formation);
        slots("heroes").fill(info.HeroList, showHeroAndSkills);

        show("share", share);
        // The player's own line-up never offers a duel. Seen without the share flag, it has
        // neither button.
        show("challenge", !share && role.RoleId != g_Self::getPlayerId());
        // Keeps a copy of the id, because role refers to data that may be gone by the time of the
        // tap. This window and the chat are hidden before the request, whose answer opens the
        // line-up for the duel.
        onTap("challenge", [this, id = role.RoleId] {
            hide();
            hideChat();
            challengeFriend(id);
        });
    }

private:
    void showFlag(const std::optional<BattleFlag>& flag) {
        show("battleFlag", flag.has_value());
        if (!flag) return;
        part<FlagFigure>("flagFigure").show(flag->TemplateId, flag->ChangeTid, flag->Star);
        // The optional is captured by value and is known to be filled here, so the tap can unwrap
        // it later without a check.
        onTap("battleFlag", [flag] { showTipFlagWnd(*flag); });
    }

    void showLegend(const std::optional<BattleFormation>& legend) {
        show("legend", legend.has_value());
        if (!legend) return;
        picture("legendIcon", getFormationBigSkillIcon(legend->FormationId));
        onTap("legend", [legend] { showTipTechWnd(*legend); });
    }
};
}

void showChatFormationInfoWnd(TipsInfo info, bool share) { openWnd<tzChatFormationInfoWnd>(info, share); }

static TipsInfo sampleTeam() {
    TipsInfo team{.RoleBaseInfo = *g_GameData::RoleBaseInfo,
                  .Flag = BattleFlag{.TemplateId = 1, .Star = 22},
                  .Formation = BattleFormation{.FormationId = 1}};
    // An id for which no hero is found is skipped, so the sample can have fewer heroes than there
    // are slots.
    for (int id : g_Self::kFormation->slots)
        if (auto hero = getHeroByTemplateId(id)) team.HeroList.push_back(asTeamHero(*hero, 0));
    return team;
}
WINDOW(tzChatFormationInfoWnd, [] { showChatFormationInfoWnd(sampleTeam(), true); })
