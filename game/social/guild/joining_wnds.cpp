// Joining and leaving a guild: the list of guilds, a guild's card, founding one, and the wait after leaving.
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "engine/phone/channel.h"
#include "engine/scene/edit_box.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/names.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/openers.h"
#include "game/social/friends/friend_handler.h"
#include "game/social/guild/legion_help.h"
#include "game/social/ranks/rank_row.h"

static void showGuildRow(Panel row, const LegionBriefInfo& guild) {
    showLegionFace(row, guild);
    row.text("count", "%d/%d", guild.MemberCount, guild.MemberMax);
    row.text("active", guild.Active);
    // Keeps only the id, since the row's guild belongs to a list that the next answer replaces.
    row.onTap("row", [id = guild.LegionId] { send(GS_Legion_TipsInfo_Req{id}); });
}

// A player still waiting after leaving a guild is shown the wait, with the offer to end it,
// instead of sending a request.
static void joinQuickly() {
    if (kLegionHandler->getJoinWait() > 0) showLegionJoinCdWnd();
    else send(GS_Legion_JoinQuick_Req{});
}

// Goes through the obstacles in turn, first the player's own and then the guild's level. The first
// one found brings its message or window, and the request is sent only if there is none.
static void applyTo(const LegionBaseInfo& guild) {
    if (isLockAndTip(EFuncType::Legion)) return;
    // 0 while the player has no guild. The check for the same guild must come before the one for
    // any guild, or members would be asked to leave when they tap their own.
    const std::int64_t own = g_GameData::LegionInfo->LegionId;
    if (own && own == guild.LegionId) g_Bubble.bubbleInfo(11214);  // "This is your own guild."
    else if (own) showLegionQuitWnd();
    else if (kLegionHandler->getJoinWait() > 0) showLegionJoinCdWnd();
    else if (g_GameData::RoleBaseInfo->Level < guild.JoinLvl)  // the guild may have raised it since the player applied
        // "Your application is on its way.", "Your level is too low..."
        g_Bubble.bubbleInfo(kLegionHandler->appliedIdList.contains(guild.LegionId) ? 10670 : 10414);
    else send(GS_Legion_Apply_Req{guild.LegionId});
}

namespace {
// Offers guilds to a player who has none. Recommended guilds and search results share one list,
// and whichever answer came last fills it. Quick joining is offered only beside recommendations,
// and only if there are some.
class tzLegionNoWnd : public qnBaseWnd {
public:
    tzLegionNoWnd()
        : qnBaseWnd("social/legion_have_nojoin", {.full = true, .outside = "", .newTag = ENewTagType::Legion}) {
        money({EMoneyType::Diamond});
        part<EditBox>("input").setHint(getStringTable(10415));  // "Guild name or ID"
        onTap("search", [this] { search(); });
        onTap("refresh", [this] { askAgain(); });
        onTap("quick", joinQuickly);
        onTap("create", showLegionCreateWnd);
        everySecond("refresh", [this] { showRest(); });
        onEvent(Event_LegionRecommendAck, [this] { showRecommended(); });
        onEvent(Event_LegionApplyAck, [this] { showRecommended(); });
        onEvent(Event_LegionSearchAck, [this] { showGuilds(kLegionHandler->searchList, false); });
        onEvent(Event_LegionTickOutAck, [this] { hide(); });
    }

    void refresh() {
        // Checked again each second, because an application may be accepted while the window is
        // open.
        everySecond("actions", [this] { show("actions", !kLegionHandler->isJoinedLegion()); });
        // The answer takes a moment, so the list already held is shown meanwhile.
        // Event_LegionRecommendAck then replaces it.
        send(GS_Legion_Recommend_Req{});
        showRecommended();
        showRest();
    }

private:
    void showRecommended() {
        auto& guilds = kLegionHandler->recommendList;
        show("refresh", !guilds.empty());
        showGuilds(guilds, !guilds.empty());
    }

    void showGuilds(const std::vector<LegionBriefInfo>& guilds, bool offersQuickJoin) {
        show("quick", offersQuickJoin);
        list("guilds").fill(guilds, showGuildRow).scrollTo(0);
    }

    void search() const {
        std::string wanted = trim(part<EditBox>("input").text());
        // A blank field sends nothing and leaves the list as it is.
        if (!wanted.empty()) send(GS_Legion_Search_Req{wanted});
    }

    void askAgain() {
        constexpr double Rest = 5;
        send(GS_Legion_Recommend_Req{});
        // Tapped at second 100, the button rests until 105. Only the tap starts the rest, not the
        // request made on opening.
        restsUntil_ = serverSecond() + Rest;
        // Disables the button at once. Waiting for the next tick would leave time for a second
        // tap.
        showRest();
    }

    void showRest() const {
        double left = restsUntil_ - serverSecond();
        enable("refresh", left <= 0);
        // Counts down on the button itself, and puts its usual label back when the rest is over.
        text("refresh", left > 0 ? SprintfMMSS(left) : getStringTable(11156));  // "Refresh"
    }

    // 0 lies in the past, so the button can be used from the start.
    double restsUntil_ = 0;
};

// Shows one guild's card. All it knows of that guild comes from the card handed to refresh(),
// since the player needn't be a member and g_GameData holds only the player's own.
class tzLegionMemberWnd : public qnBaseWnd {
public:
    tzLegionMemberWnd() : qnBaseWnd("social/legion_member") {}

    void refresh(const LegionTipsInfo& card) {
        auto& guild = card.LegionBaseInfo;
        showLegionFace(panel("head"), guild);
        text("active", "%s%d", getStringTable(10401), guild.Active);                          // "Activity: "
        text("count", "%s%d/%d", getStringTable(10400), guild.MemberCount, guild.MemberMax);  // "Members: "
        // "To join: ", "By approval", "Free to join"
        text("terms", "%sLv.%d    %s", getStringTable(11580), guild.JoinLvl,
             getStringTable(guild.Confirm ? 10395 : 10394));
        // Keeps its own copy of the offices, so the rows don't depend on the card outliving this
        // call. The office is looked up by role id, because the member's record is a plain
        // RoleBaseInfo.
        auto showMember = [offices = card.LegionSetInfo](Panel row, const RoleBaseInfo& role) {
            showPlayerPlate(row, role);
            setLegionOffice(row, "office", offices.officeOf(role.RoleId));
            row.onTap("row", [id = role.RoleId] { showPlayerCard(id); });
        };
        list("members").fill(card.MemberList, showMember).scrollTo(0);
        part("apply").grey = guild.LegionId == g_GameData::LegionInfo->LegionId;
        // Copies the guild for the same reason. Its JoinLvl is therefore the one from when the
        // card was fetched.
        onTap("apply", [guild] { applyTo(guild); });
    }
};

// Founds a guild from an emblem, a name and joining terms, all sent in one request.
class tzLegionCreateWnd : public qnBaseWnd {
public:
    tzLegionCreateWnd() : qnBaseWnd("social/legion_create", {.begins = true}) {
        part<EditBox>("input").limit = MAX_ROLENAME_LEN;
        part<EditBox>("input").setHint(getStringTable(10768));  // "Guild name"
        onTap("create", [this] { create(); });
    }

    void refresh() {
        constexpr int Proposed = 10;  // suggests one of this many first emblems
        auto& emblems = kLegionBaseTable->icon.iconList;
        // A place beyond the end of a short list chooses nothing: with 6 emblems, place 7 leaves
        // the picker as it was.
        if (int place = random(0, Proposed - 1); place < std::ssize(emblems)) emblem_.choose(emblems[place]);
        cost("create", EMoneyType::Diamond, kLegionBaseTable->createDiamond);
    }

private:
    void create() const {
        GameCallSDKFunction("hideNavigation");
        // Diamonds are checked before the name, so a player who can't pay isn't told about the
        // name first.
        if (!hasDiamondsOrShop(kLegionBaseTable->createDiamond)) return;
        if (auto name = typedLegionName(*this))
            send(GS_Legion_Create_Req{emblem_.chosen(), *name, terms_.level(), terms_.confirm()});
    }

    EmblemPicker emblem_{panel("emblems")};
    JoinTerms terms_{panel("terms")};
};

// Before the player leaves, warns of the wait that follows. During the wait, offers to end it.
class tzLegionJoinCdClearWnd : public qnBaseWnd {
public:
    tzLegionJoinCdClearWnd() : qnBaseWnd("social/legionjoincdclear") {
        onTap("clear", [this] { closeAfter([] { send(GS_Legion_ClearJoinCD_Req{}); }); });
        onTap("yes", [this] { quit(); });
        onTap("no", [this] { hide(); });
    }

    // One window serves both cases, and isLeaving picks the layout as well as what the clock does.
    void refresh(bool isLeaving) {
        state("", isLeaving ? "leaving" : "");
        say("warning", 13098,
            kLegionBaseTable->quitCDHour);  // "You must wait %d hours before you can join another guild."
        for (auto* price : {"clear", "price"}) cost(price, EMoneyType::Diamond, kLegionBaseTable->clearCDDiamond);
        // Must do nothing while the player is leaving: no wait is running yet, so showWait() would
        // find 0 seconds left and close the window at once.
        everySecond("wait", [this, isLeaving] {
            if (!isLeaving) showWait();
        });
    }

private:
    void showWait() {
        double left = kLegionHandler->getJoinWait();
        text("time", left > 0 ? SprintfHHMMSSNo24(left) : "");
        // Closes the window whether the wait ran out or was cleared, since either way
        // getJoinWait() falls to 0.
        if (left <= 0) hide();
    }

    void quit() {
        // A leader may leave only as the last member: with a MemberCount of 1 the request is sent,
        // with 2 the message appears and the window stays open.
        const bool isAlone = g_GameData::LegionDetail->LegionBaseInfo.MemberCount <= 1;
        if (kLegionHandler->getSelfOffice() == ELegionOfficial::Leader && !isAlone)
            return g_Bubble.bubbleInfo(11523);  // "Hand the guild to another leader first."
        hide();
        send(GS_Legion_Quit_Req{});
    }
};
}

void showLegionNoWnd() { openWnd<tzLegionNoWnd>(); }
void showLegionMemberWnd(const LegionTipsInfo& card) { openWnd<tzLegionMemberWnd>(card); }
void showLegionCreateWnd() { openWnd<tzLegionCreateWnd>(); }
// The flag tells the two uses apart: false shows a wait that is running, true warns of the one to
// come.
void showLegionJoinCdWnd() { openWnd<tzLegionJoinCdClearWnd>(false); }
void showLegionQuitWnd() { openWnd<tzLegionJoinCdClearWnd>(true); }
WINDOW(tzLegionNoWnd, showLegionNoWnd)
WINDOW(tzLegionMemberWnd, [] { send(GS_Legion_TipsInfo_Req{.LegionId = 3}); })
WINDOW(tzLegionCreateWnd, showLegionCreateWnd)
WINDOW(tzLegionJoinCdClearWnd, showLegionQuitWnd)
