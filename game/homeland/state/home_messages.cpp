// Handles the homeland's answers. Those about the invasion and the wild area are handled beside their screens.
#include "game/common/foundation/sync.h"
#include "game/common/window/bubble.h"
#include "game/homeland/state/home_answers.h"
#include "game/homeland/state/home_openers.h"

// Moves the land out of the answer, so steps that come later should read it from home and not from
// ack. An answer without a land leaves the copy as it was.
static void putLand(HomelandAnswer& ack) { home->updateHomelandInfo(std::move(ack.HomelandInfo)); }
// Makes a step that looks at the request and not at the answer: the text appears only if the
// player chose to pay with diamonds, and the same request without them stays silent.
static auto toastForDiamonds(int text) {
    return [text](auto&, auto& req) {
        if (req.UseDiamond) g_Bubble.bubbleInfo(text);
    };
}
constexpr int BuildingFinished = 10585, BuildingRisen = 13225, BuildingGone = 13156, ResearchFinished = 13224,
              Bought = 10678;

// Relies on putLand having run, since that is what makes isLoaded true on the first entry.
// Requests from withHomeland and update carry an instead action, which replaces the opening of the
// window.
static void enter(const GS_Homeland_Data_Ack&, const GS_Homeland_Data_Req& req) {
    if (!home->isLoaded()) return;
    if (req.instead) req.instead();
    else showHomeLandModelWnd();
}
ON_ACK(GS_Homeland_Data, putLand, change, enter, Event_Homeland_Data_Ack)
[[maybe_unused]] static const bool syncs = addSync(MSG_ID("GS_Homeland_Data_Req"), [] { home->isOutdated = true; });
ON_ACK(GS_Homeland_MoneyOutput, change, Event_Homeland_Data_Ack)

// ---- Buildings and the tower

static void created(const GS_Homeland_BuildCreate_Ack& ack) { Event_Homeland_BuildCreated.send(ack.BuildId); }

// putLand comes before created, so whoever receives the event can already find the new building by
// its id.
ON_ACK(GS_Homeland_BuildCreate, change, putLand, created, Event_Homeland_Build_Ack)
ON_ACK(GS_Homeland_BuildUpgrade, toastForDiamonds(BuildingRisen), putLand, change, Event_Homeland_Build_Ack)
ON_ACK(GS_Homeland_BuildSpeedItem, putLand, change, Event_Homeland_Speed_Ack, Event_Homeland_Build_Ack)
ON_ACK(GS_Homeland_BuildSpeedDiamond, toast(BuildingFinished), putLand, change, Event_Homeland_Build_Ack,
       Event_Homeland_Speed_Ack)
ON_ACK(GS_Homeland_BuildDestroy, putLand, toast(BuildingGone), change, Event_Homeland_Build_Ack)
ON_ACK(
    GS_Homeland_BuildMove, PUT_HOME(MapInfo), [] { home->isOutdated = true; },  // this can change which boosters apply
    Event_Homeland_Build_Ack)

ON_ACK(GS_Homeland_MainTaskAward, PUT_HOME(MainTask), change, Event_Homeland_Build_Ack)
ON_ACK(GS_Homeland_MainTowerBuff, PUT_HOME(MapInfo), PUT_HOME(MainTask), change, Event_Homeland_MainTowerBuff_Ack)

// ---- Heroes

#define ON_PLACED(Name) \
    ON_ACK(Name, PUT_HOME(MapInfo), PUT_HOME(MainTask), PUT_HOME(MoneyList), Event_Homeland_HeroSet_Ack)
ON_PLACED(GS_Homeland_HouseHeroSet)
ON_PLACED(GS_Homeland_HouseHeroSetFast)
ON_PLACED(GS_Homeland_HouseHeroRemoveFast)
ON_PLACED(GS_Homeland_ProduceHeroSet)
ON_PLACED(GS_Homeland_ProduceHeroSetFast)
ON_PLACED(GS_Homeland_ProduceHeroRemoveFast)

// ---- The handbook

ON_ACK(GS_Homeland_HandBookScore, PUT_HOME(HandBook), Event_Homeland_HandBook_Ack)
ON_ACK(GS_Homeland_HandBookTargetAward, PUT_HOME(HandBook), change, Event_Homeland_HandBook_Ack)

// ---- Research and queues

ON_ACK(GS_HomelandTech_Active, toastForDiamonds(ResearchFinished), change, PUT_HOME(TechInfo), PUT_HOME(BuildType),
       Event_Homeland_TechActive_Ack, Event_Homeland_Build_Ack)
ON_ACK(GS_HomelandTech_SpeedItem, PUT_HOME(TechInfo), PUT_HOME(BuildType), change, Event_Homeland_TechActive_Ack,
       Event_Homeland_Build_Ack, Event_Homeland_Speed_Ack)
ON_ACK(GS_HomelandTech_SpeedDiamond, toast(ResearchFinished), PUT_HOME(TechInfo), PUT_HOME(BuildType), change,
       Event_Homeland_TechActive_Ack, Event_Homeland_Build_Ack, Event_Homeland_Speed_Ack)

static void putQueues(const QueueBought& ack) { home->updateBaseInfo(ack.BaseInfo); }
// The answer's BaseInfo replaces just that section, with its numbers of queues. Build_Ack goes
// last, so screens that listen to it see the new numbers.
ON_ACK(GS_Homeland_BuyQueue, toast(Bought), change, putQueues, Event_Homeland_Build_Ack)
ON_ACK(GS_HomelandTech_BuyQueue, toast(Bought), change, putQueues, Event_Homeland_Build_Ack)

// ---- Visits

static void keepVisit(const PlayerHomeland& ack) { home->playerHomeland = ack; }
// Takes the answer by a reference that isn't const, so that the list can be moved instead of
// copied. It replaces the previous list as a whole.
static void keepVisitors(GS_HomelandVisit_VisitorList_Ack& ack) { home->visitorList = std::move(ack.VisitorList); }

// The window is opened without arguments, so the visited land must be stored first. Help with an
// upgrade stores it in the same way, but then sends an event instead of opening the window.
ON_ACK(GS_HomelandVisit_Player, keepVisit, [] { showHomeLandVisitWnd(); })
ON_ACK(GS_HomelandVisit_HelpUpgrade, keepVisit, Event_Homeland_Visit_Ack)
ON_ACK(GS_HomelandVisit_VisitorList, keepVisitors, Event_Homeland_VisitorList_Ack)
