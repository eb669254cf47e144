// What the client does with the server's answers about the line-up, saved teams and legends.
#include "game/common/foundation/message.h"
#include "game/common/window/bubble.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/tech/tech_handler.h"
#include "protocol/legend.h"
#include "protocol/line_up.h"

// The new layout and team are stored before updateServerFormation, which reads that layout and
// sends the event. Screens that refresh on it therefore find everything in place. An answer
// without a team clears the old one.
static void takeLineUp(LineUpChanged& ack) {
    g_GameData::BattleLayout.edit() = ack.BattleLayout;
    g_Self::kFormation->BattleTeam = ack.BattleTeam ? makeRef(*ack.BattleTeam) : nullptr;
    change(ack);
    g_Self::kFormation->updateServerFormation(*g_GameData::BattleLayout);
}
static void confirmLineUp() { g_Bubble.bubbleInfo(11333); }  // "Done!"
// Has to run before takeLineUp, whose event is the moment when screens may look at the flag.
static void keepHeroesQuiet() { g_Self::kFormation->isSelfClick = false; }

// The flag isn't cleared here, so the value that save set for this request is still there when the
// event goes out.
ON_ACK(GS_Formation_SetLayout, takeLineUp)
ON_ACK(GS_Formation_SetFormation, takeLineUp, confirmLineUp)
ON_ACK(GS_Layout_SetBattle, keepHeroesQuiet, takeLineUp, confirmLineUp)

ON_ACK(GS_Layout_Set, PUT(LayoutInfo), Event_SetMultLayout)
ON_ACK(GS_Layout_SortTop, PUT(LayoutInfo), Event_SetMultLayout)
ON_ACK(GS_Layout_Remove, PUT(LayoutInfo), Event_SetMultLayout)

static void markUpgrade() { g_TechUpgradeFlag = true; }
static void celebrateLegend() { showNewTechWnd(); }

// The legend list is stored first, so that the window opened by celebrateLegend can already find
// the new legend.
ON_ACK(GS_Formation_Activate, PUT(FormationInfo), change, celebrateLegend, Event_Update_Formation)
ON_ACK(GS_Formation_LevelUpgrade, markUpgrade, change, PUT(FormationInfo), Event_Update_Formation)
ON_ACK(GS_Formation_GradeUpgrade, markUpgrade, change, PUT(FormationInfo), Event_Update_Formation)
ON_ACK(GS_Formation_ActSkillLevel, change, PUT(FormationInfo), Event_Update_Formation)
ON_ACK(GS_Formation_ActSkillGrade, markUpgrade, PUT(FormationInfo), change, Event_Update_Formation)
ON_ACK(GS_Formation_PasSkillActivate, PUT(FormationInfo), Event_Update_Formation)
ON_ACK(GS_Formation_PasSkillLevel, markUpgrade, PUT(FormationInfo), change, Event_Update_Formation)
