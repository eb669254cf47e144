// Handles the server's answers about the guild, and links to it. Those about the boss are in boss_fight.cpp.
#include "game/common/foundation/sync.h"
#include "game/common/window/link.h"
#include "game/common/window/news.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/guild/legion_handler.h"
#include "game/social/guild/legion_help.h"
#include "game/social/guild/legion_windows.h"

// Steps shared by the ON_ACK entries below. They are generic, so one step serves every answer that
// has the field it reads.
static constexpr auto putDetail = [](auto& ack) { kLegionHandler->updateLegionDetail(ack.LegionDetail); };
static constexpr auto putBase = [](auto& ack) { kLegionHandler->updateLegionBaseInfo(ack.LegionBaseInfo); };
static constexpr auto putSettings = [](auto& ack) { kLegionHandler->updateLegionSetInfo(ack.LegionSetInfo); };
static constexpr auto putMembers = [](auto& ack) { kLegionHandler->updateMemberList(ack.MemberList); };
static constexpr auto putApplications = [](auto& ack) { kLegionHandler->updateApplyList(ack.ApplyList); };
static constexpr auto dropApplication = [](auto& ack) { kLegionHandler->deleteApplyList(ack.PlayerId); };
constexpr int ApplicationSent = 10670, Done = 11333;  // "Your application is on its way.", "Done!"

// The windows that only make sense for a member; leaveLegion hides them all. A new window of this
// kind has to be added here, or it stays open after the player has left. The windows for finding
// and founding a guild are absent because they serve players without one.
constexpr const char* Rooms[] = {"tzLegionWnd",          "tzLegionRollingWnd",   "tzLegionDinnerWnd",
                                 "tzLegionBossWnd",      "tzLegionDonateWnd",    "tzLegionOtherWnd",
                                 "tzLegionLogWnd",       "tzLegionInfoWnd",      "tzLegionHallWnd",
                                 "tzLegionApplyWnd",     "tzLegionChangeWnd",    "tzLegionSignChangeWnd",
                                 "tzLegionTipWnd",       "tzLegionAuthorityWnd", "tzLegionBossRankWnd",
                                 "tzLegionBossAwardWnd", "tzLegionBossBuffWnd",  "tzLegionJoinCdClearWnd"};

static void hideWindows(std::span<const char* const> names) {
    for (const char* name : names) hideWnd(name);
}

static void enterLegion() {
    hideWindows(std::array{"tzLegionCreateWnd", "tzLegionNoWnd"});
    showLegionSceneWnd();
}

static void leaveLegion() {
    kLegionHandler->forgetLegion();
    g_Self::kChatHandler->forgetLegionLines();
    hideWindows(Rooms);
}

void leaveExpelled() {
    g_Bubble.bubbleInfo(10681);  // "You are no longer in the guild."
    // closeAbove needs the room's window, so this runs before leaveLegion hides the rooms.
    for (const char* name : Rooms)
        if (qnBaseWnd* room = Windows::find(name)) closeAbove(*room);
    leaveLegion();
}

// ---- Finding, joining and leaving

ON_ACK(GS_Legion_Recommend, [](auto& ack) { kLegionHandler->updateRecommendList(ack.RecommendList); })
ON_ACK(GS_Legion_Search, [](auto& ack) {
    kLegionHandler->searchList = ack.SearchList;
    // An empty result still replaces searchList, but the event isn't sent, so listeners hear only
    // of searches that found something.
    if (ack.SearchList.empty()) g_Bubble.bubbleInfo(10679);  // "No guild found."
    else Event_LegionSearchAck.send();
})
ON_ACK(GS_Legion_TipsInfo, [](auto& ack) {
    if (ack.LegionTipsInfo) showLegionMemberWnd(*ack.LegionTipsInfo);
})
ON_ACK(GS_Legion_Create, change, PUT(LegionInfo), putDetail, enterLegion)
ON_ACK(GS_Legion_Apply, [](auto& ack, auto& req) {
    if (ack.Ret != RET_OK) return;
    // The guild's id is taken from the request. A refused application returns above and so is
    // never marked as applied.
    kLegionHandler->appliedIdList.insert(req.LegionId);
    g_Bubble.bubbleInfo(ApplicationSent);
    Event_LegionApplyAck.send();
})
ON_ACK(GS_Legion_JoinQuick, PUT(LegionInfo), [](auto& ack) {
    // LegionInfo has been stored by the step before, so its LegionId tells the two outcomes apart:
    // above 0 the player was admitted at once, otherwise the guild has only received an
    // application.
    if (!kLegionHandler->isJoinedLegion()) return g_Bubble.bubbleInfo(ApplicationSent);
    putDetail(ack);
    enterLegion();
})
ON_ACK(GS_Legion_ClearJoinCD, change, PUT(LegionInfo))
ON_ACK(GS_Legion_Quit, PUT(LegionInfo), toast(10680), leaveLegion)  // "You have left the guild."

// A guild's card gives way to the player's own guild, even if it was closed a moment ago. So accepted applicants land
// in their new guild, unless they have gone elsewhere.
static void takeLegionData(const GS_Legion_Data_Ack& ack, const GS_Legion_Data_Req& req) {
    if (!g_GameData::present()) return;
    // Has to be read before LegionInfo is overwritten on the next line, since isJoinedLegion looks
    // at that same data.
    const bool wasMember = kLegionHandler->isJoinedLegion();
    g_GameData::LegionInfo.edit() = ack.LegionInfo;
    putDetail(ack);
    qnBaseWnd* card = Windows::find("tzLegionMemberWnd");
    if (card) card->hide();
    if (!kLegionHandler->isJoinedLegion()) {
        leaveExpelled();
        // Sent only if this answer ended a membership, and after leaveExpelled, so listeners find
        // the guild already forgotten.
        if (wasMember) Event_LegionTickOutAck.send();
        return;
    }
    // A player who waits at the list of guilds and is accepted has wasMember false and
    // tzLegionNoWnd shown, so the hall is offered as news. A member whose data is merely
    // refreshed, with no card found, gets new data and no window. A request with open set skips
    // this and enters at once.
    const bool leadsOn = card || (!wasMember && Windows::shown("tzLegionNoWnd"));
    if (req.open) enterLegion();
    else if (leadsOn) news(ifStillHere(enterLegion));
    putMembers(ack);
}
SYNC(GS_Legion_Data)
ON_ACK(GS_Legion_Data, takeLegionData)
ON_ACK(GS_Legion_Members, putBase, putMembers, Event_GuildNeighbours)

// ---- Managing the guild

SYNC(GS_Legion_ApplyList)
ON_ACK(GS_Legion_ApplyList, putApplications)
ON_ACK(GS_Legion_ApplyPass, dropApplication, putBase)
ON_ACK(GS_Legion_ApplyPassAll, putApplications, putBase)
ON_ACK(GS_Legion_ApplyRefuse, dropApplication)
ON_ACK(GS_Legion_ApplyRefuseAll, putApplications)
static constexpr auto dropMember = [](auto& ack) { kLegionHandler->deleteMemberList(ack.PlayerId); };
// The settings bring the KickCount that the expel button checks against the daily limit, and the
// base info brings the new MemberCount. Dropping the row alone would leave both out of date.
ON_ACK(GS_Legion_Kick, toast(11330), dropMember, putSettings, putBase)  // "The member was removed."
ON_ACK(GS_Legion_OfficialSet, putSettings, Event_LegionMemberAck)
ON_ACK(GS_Legion_NameChange, toast(Done), putBase, change)
ON_ACK(GS_Legion_IconChange, toast(Done), putBase, change)
ON_ACK(GS_Legion_SignChange, putSettings)
ON_ACK(GS_Legion_JoinSet, toast(10669), putBase)  // "Saved."

// ---- The members' activities

ON_ACK(GS_LegionAux_Donate, change, PUT(LegionInfo), putDetail)
ON_ACK(GS_LegionAux_DonateTarget, change, PUT(LegionInfo), Event_LegionDonateTarget)
ON_ACK(GS_LegionAux_Dinner, change, PUT(LegionInfo), Event_LegionDinner)
ON_ACK(GS_LegionAux_Rolling, change, PUT(LegionInfo), Event_LegionRollingOpenAck)
ON_ACK(GS_LegionAux_RollingEnd, change, PUT(LegionInfo), Event_LegionLuckCatEnd)
ON_ACK(GS_LegionAux_LogList, [](auto& ack) { kLegionHandler->loglist = ack.LogList; }, Event_LegionLogAck)

// ---- Links

LINK(legion) {
    static const std::map<std::string, int> parts{
        {"dinner", ElegionFuncType::Dinner}, {"rolling", ElegionFuncType::Rolling}, {"boss", ElegionFuncType::Boss}};
    // Has to be stored before openLegion, because the hall takes pendingPart when it refreshes.
    // The page "boss" stores Boss and an unknown page stores 0, while an empty page leaves the
    // earlier value alone.
    if (!page.empty()) kLegionHandler->pendingPart = parts.contains(page) ? parts.at(page) : 0;
    kLegionHandler->openLegion();
}

LINK(legion_donate) {
    // Goes straight to the donations without passing through the hall. Players without a guild end
    // up at the list of guilds instead.
    if (kLegionHandler->isJoinedLegion()) showLegionDonateWnd();
    else kLegionHandler->openLegion();
}

bool askGuildNeighbours() {
    // Sends a request each time, without the throttle that the members' window uses. The answer
    // first updates memberList and then sends Event_GuildNeighbours.
    if (kLegionHandler->isJoinedLegion()) send(GS_Legion_Members_Req{});
    return kLegionHandler->isJoinedLegion();
}

Friends guildNeighbours() {
    Friends all;
    for (auto& member : kLegionHandler->memberList)
        if (member.id() != g_GameData::RoleBaseInfo->RoleId) all.push_back({member.RoleBaseInfo, member.RoleStateInfo});
    return all;
}

// Only asks. The card opens when the answer to GS_Legion_TipsInfo arrives, and not at all if that
// carries no guild.
void showLegionTips(std::int64_t legionId) { send(GS_Legion_TipsInfo_Req{legionId}); }
