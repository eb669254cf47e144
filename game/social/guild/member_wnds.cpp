// The members of the player's guild, the rights of their offices, and the applicants.
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/text/markup.h"
#include "game/common/window/bubble.h"
#include "game/common/window/message_box.h"
#include "game/common/window/openers.h"
#include "game/social/friends/friend_handler.h"
#include "game/social/guild/legion_help.h"
#include "game/social/ranks/rank_row.h"
#include "protocol/player_card.h"

using Office = ELegionOfficial;

// A time slightly ahead of the server's clock counts as now: at second 1060, a time of 1000 gives
// 60 seconds and a time of 1065 gives 0, not -5.
static std::string timeSince(double time) { return getPassTimeShort(std::max(0., serverSecond() - time)); }

namespace {
// The names double as panel ids in both the sheet of rights and the window for managing a member,
// so the two layouts have to use the same ones.
constexpr std::pair<const char*, int> Offices[] = {
    {"member", Office::Member}, {"adviser", Office::Adviser}, {"leader", Office::Leader}};

class tzLegionAuthorityWnd : public qnBaseWnd {
public:
    tzLegionAuthorityWnd() : qnBaseWnd("social/legion_authority") {
        onTap("sheet", [this] { hide(); });
    }

    void refresh() {
        for (auto [id, office] : Offices) setLegionOffice(panel("columns"), id, office);
        // The table is only displayed. The windows below decide by office what to offer, so
        // changing a row here doesn't change what they allow.
        slots("rights").fill(qnLegionAuthorityTable, [](Panel row, const LegionAuthorityRow& right) {
            row.text("right", right.desc);
            row.show("memberMay", right.member);
            row.show("adviserMay", right.adviser);
            row.show("leaderMay", right.leader);
        });
    }
};

// The leader can give a member another office or expel them. An adviser can only expel.
class tzLegionManageWnd : public qnBaseWnd {
public:
    tzLegionManageWnd() : qnBaseWnd("social/legion_manage") {
        for (auto [id, office] : Offices) {
            setLegionOffice(panel(id), "caption", office);
            // Each button keeps its own copy of the office, which is still there when the loop has
            // ended.
            onTap(id, [this, office = office] { choose(office); });
        }
        onTap("expel", [this] { choose(Expel); });
        onTap("rights", [] { openWnd<tzLegionAuthorityWnd>(); });
        onTap("confirm", [this] { onConfirm(); });
        // This window isn't in the list that leaveLegion hides, so it closes itself when the
        // player is expelled.
        onEvent(Event_LegionTickOutAck, [this] { hide(); });
    }

    void refresh(const RoleBaseInfo& member) {
        member_ = member;
        // Has to be set before choose, which compares the new choice with it.
        office_ = kLegionHandler->getOfficeById(member.RoleId);
        showPlayerPlate(panel("who"), member);
        setLegionOffice(*this, "office", office_);
        const bool leads = kLegionHandler->getSelfOffice() == Office::Leader;
        show("offices", leads);
        // For the leader the member's present office is marked, and "confirm" stays off until
        // another entry is picked. An adviser sees no offices and starts at Expel, so "confirm" is
        // on at once.
        choose(leads ? office_ : Expel);
    }

private:
    // chosen_ holds either an office or this entry, so the number must differ from those of the
    // offices, 1 to 3.
    static constexpr int Expel = 4;  // the entry after the offices

    void choose(int entry) {
        chosen_ = entry;
        for (auto [id, office] : Offices) panel(id).state("", office == entry ? "chosen" : "");
        panel("expel").state("", entry == Expel ? "chosen" : "");
        enable("confirm", entry != office_);
    }

    void onConfirm() {
        // Expelling and handing over the guild ask the player first. A change between member and
        // adviser is sent straight away, as the leader can undo it.
        if (chosen_ == Expel) expel();
        else if (chosen_ == Office::Leader) handOver();
        else sendAndClose(GS_Legion_OfficialSet_Req{member_.RoleId, chosen_});
    }

    void expel() const {
        // With a limit of 5, the fifth member can still be expelled and the sixth can't. The
        // answer to each expulsion brings the new count along with the settings.
        if (g_GameData::LegionDetail->LegionSetInfo.KickCount >= kLegionBaseTable->dailyKickLimit)
            return g_Bubble.bubbleInfo(10398);                // "No more members can be removed today."
        askFirst(11729, GS_Legion_Kick_Req{member_.RoleId});  // "Remove %s from the guild?"
    }

    void handOver() const {
        // LeaderChangeCD is the moment when the wait ends, not its length: 5000 at server second
        // 4400 leaves 600 seconds. A moment already past gives a negative number and lets the
        // question through.
        double wait = double(g_GameData::LegionDetail->LegionSetInfo.LeaderChangeCD) - serverSecond();
        // "A new leader can be chosen in "
        if (wait > 0) return g_Bubble.bubbleInfo(getStringTable(10761) + SprintfHHMMSSNo24(wait));
        askFirst(11730, GS_Legion_OfficialSet_Req{member_.RoleId, Office::Leader});  // "Make %s the new leader? ..."
    }

    void askFirst(int question, auto request) const {
        // The name loses its markup so that a player's name can't change how the question looks.
        // The request is copied into the callback because the answer comes after this function has
        // returned.
        showMessageBoxWnd(getStringTable(question, withoutMarkup(member_.RoleName)),
                          [request] { sendAndClose(request); });
    }

    static void sendAndClose(auto request) {
        // Closes without waiting for the server. The members' window changes later, when the
        // answer has updated the handler.
        send(request);
        hideWnd<tzLegionManageWnd>();
    }

    RoleBaseInfo member_;
    int office_ = Office::Member, chosen_ = Office::Member;
};

class tzLegionHallWnd : public qnBaseWnd {
public:
    tzLegionHallWnd() : qnBaseWnd("social/legion_have_join", KeptLegionScreen) {
        onTap("rule", [] { openWnd<tzLegionAuthorityWnd>(); });
        // Both events matter: a new member list or a changed office sends the first, and the
        // second covers the guild's own details, such as the count.
        for (auto* event : {&Event_LegionMemberAck, &Event_LegionDetailAck}) onEvent(*event, [this] { showMembers(); });
    }

    void refresh() {
        // Reopening within ten seconds shows the kept list without asking again. Otherwise the
        // kept list fills the wait until the answer arrives.
        if (kLegionHandler->memberThrottle.isDue()) send(GS_Legion_Members_Req{});
        showMembers();
    }

private:
    void showMembers() {
        auto& guild = g_GameData::LegionDetail->LegionBaseInfo;
        text("count", "%d/%d", guild.MemberCount, guild.MemberMax);
        show("manageHeading", kLegionHandler->isOfficer());
        list("members").fill(kLegionHandler->memberList, showMember);
    }

    static void showMember(Panel row, const LegionMemberInfo& member) {
        // Looked up in the guild's settings and not in the member's row, so a new office shows
        // even though the member list wasn't fetched again.
        const int office = kLegionHandler->getOfficeById(member.id());
        const bool online = member.RoleStateInfo.State == ERoleState::Online;
        showPlayerPlate(row, member.RoleBaseInfo);
        row.picture("row", member.id() == g_Self::getPlayerId() ? "image/tz_friend/friend_cell_self.png"
                                                                : "image/tz_friend/friend_cell.png");
        row.state("row", online ? "online" : "");
        row.text("note", online ? getStringTable(10206) : timeSince(double(member.RoleStateInfo.LoginTm)));  // "Online"
        row.picture("office", format("image/tz_legion/legion_office%d.png", office));
        row.text("active", member.Active);
        row.show("managing", kLegionHandler->isOfficer());
        // Only lower offices can be managed: an adviser, 2, gets the button for members, 1, but
        // not for other advisers or the leader. This also keeps it off the player's own row.
        row.show("manage", office < kLegionHandler->getSelfOffice());
        // Copies the role, since memberList may be replaced while the row can still be tapped.
        row.onTap("manage", [role = member.RoleBaseInfo] { openWnd<tzLegionManageWnd>(role); });
        row.onTap("row",
                  [member] { send(GS_Formation_TipsInfo_Req{member.id(), EFormationTip::Legion, member.Active}); });
    }
};

class tzLegionApplyWnd : public qnBaseWnd {
public:
    tzLegionApplyWnd() : qnBaseWnd("social/legion_apply") {
        onTap("refuseAll", [] { send(GS_Legion_ApplyRefuseAll_Req{}); });
        onTap("acceptAll", [] { send(GS_Legion_ApplyPassAll_Req{}); });
        onEvent(Event_LegionApplyListAck, [this] { refresh(); });
    }

    // Asks each time the window is shown, without a throttle. The applications already known stay
    // visible until Event_LegionApplyListAck redraws them.
    void onShow() override { send(GS_Legion_ApplyList_Req{}); }

    void refresh() {
        auto& applications = kLegionHandler->applyList;
        list("applications").fill(applications, showApplication);
        show("empty", applications.empty());
        for (auto* button : {"refuseAll", "acceptAll"}) enable(button, !applications.empty());
        auto& guild = g_GameData::LegionDetail->LegionBaseInfo;
        // The line is hidden while the guild isn't known. Otherwise a guild that approves its
        // applicants shows only that; one with open entry and a JoinLvl of 20 shows "To join:
        // Reach Lv.20".
        show("terms", kLegionHandler->legionDetail());
        // "To join: ", "By approval", "Reach Lv.%d"
        text("terms",
             getStringTable(11473) + (guild.Confirm ? getStringTable(10404) : getStringTable(10405, guild.JoinLvl)));
    }

private:
    static void showApplication(Panel row, const LegionApplyInfo& application) {
        const std::int64_t id = application.id();
        showPlayerPlate(row, application.RoleBaseInfo);
        row.text("level", application.RoleBaseInfo.Level);
        row.text("note", timeSince(double(application.ApplyTm) + g_Self::kTimeHandler->getTimeZoneDelt()));
        // The callbacks hold only the id, because the application itself may leave applyList. A
        // tap doesn't remove the row; that happens when the server's answer drops the application.
        row.onTap("refuse", [id] { send(GS_Legion_ApplyRefuse_Req{id}); });
        row.onTap("accept", [id] { send(GS_Legion_ApplyPass_Req{id}); });
        row.onTap("row", [id] { showPlayerCard(id); });
    }
};
}

void showLegionHallWnd() { openWnd<tzLegionHallWnd>(); }
void showLegionApplyWnd() { openWnd<tzLegionApplyWnd>(); }
WINDOW(tzLegionHallWnd, showLegionHallWnd)
WINDOW(tzLegionApplyWnd, showLegionApplyWnd)
WINDOW(tzLegionAuthorityWnd, [] { openWnd<tzLegionAuthorityWnd>(); })
WINDOW(tzLegionManageWnd, [] {
    // The leader is written into the client's copy before the window opens, because its refresh
    // reads the offices. The role shown is the first of FriendsList, which must not be empty, as
    // at(0) throws then.
    g_GameData::LegionDetail.edit().LegionSetInfo.LeaderId = g_Self::getPlayerId();
    openWnd<tzLegionManageWnd>(g_GameData::FriendsList->at(0).RoleBaseInfo);
})
