// The friends' window: friends and their gifts, suggestions, requests, blocked players, and tickets for points.
#include "engine/scene/edit_box.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/resource_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/count_dialog.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/link.h"
#include "game/common/window/money.h"
#include "game/common/window/names.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/task_row.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/chat/chat_wnd.h"
#include "game/social/friends/friend_handler.h"
#include "game/social/ranks/rank_row.h"
#include "protocol/exchange.h"

// Fills four tabs from lists kept elsewhere: friends, applicants and found players come from
// g_GameData, blocked players from the chat handler. Taps on gifts and requests only send
// messages, and the rows change when a registered event fills the lists again. Suggestions and
// search results share one list, so the window keeps a copy of whichever came last. The ids
// already asked live in the friend handler and decide which add buttons still work.
constexpr double RefreshPause = 10;  // seconds between two requests for other players
// Counts from 0, so this is the NotMoney entry in the list given to money() below. If that list
// changes, this has to follow.
constexpr int FriendCountPlace = 2;  // in the money bar

static auto& friends = g_Self::kFriendHandler;

// ---- Rows

static std::string timeSince(std::int64_t time) { return getPassTimeShort(std::max(0., secondsSince(time))); }

// Shared by all four lists; index 0 becomes the id "player1". The tap keeps the role id by value
// because it may run after the record has gone.
static void showWho(Panel row, const RoleBaseInfo& role, int index) {
    row.root().id = format("player%d", index + 1);
    showPlayerPlate(row, role);
    row.onTap("row", [id = role.RoleId] { showPlayerCard(id); });
}

static void showLastSeen(Panel row, const RoleStateInfo& state) {
    const bool online = state.State == ERoleState::Online;
    row.text("note", online ? getStringTable(10206) : timeSince(state.LoginTm));  // "Online"
    row.state("row", online ? "online" : "");
}

static void showGift(Panel row, std::string_view button, int picture, bool waits) {
    row.picture(button, format("image/tz_friend/friend_option%d.png", picture));
    row.enable(button, waits);
}

// ActionMe is the friend's gift to the player, ActionHim the player's gift to the friend. A Given
// gift shows picture 4 and can be collected, a Collected one shows picture 2 and is disabled, and
// None hides the button. Giving works while ActionHim is None, with picture 3; after that the
// button is disabled with picture 2.
static void showFriend(Panel row, const FriendsDetail& one, int index) {
    constexpr int Done = 2, ToGive = 3, ToCollect = 4;  // picture numbers
    showWho(row, one.RoleBaseInfo, index);
    showLastSeen(row, one.RoleStateInfo);
    const bool isGiven = one.ActionHim != EGiftState::None;
    row.show("collect", one.ActionMe != EGiftState::None);
    showGift(row, "collect", one.ActionMe == EGiftState::Collected ? Done : ToCollect,
             one.ActionMe == EGiftState::Given);
    showGift(row, "give", isGiven ? Done : ToGive, !isGiven);
    row.onTap("collect", [id = one.id()] { send(GS_Friends_ActionGain_Req{{id}}); });
    row.onTap("give", [id = one.id()] { send(GS_Friends_ActionGive_Req{{id}}); });
    row.onTap("chat", [role = one.RoleBaseInfo] {
        if (!isLockAndTip(EFuncType::Chat)) showChatPrivate(role);
    });
}

static void showApplicant(Panel row, const FriendsDetail& one, int index) {
    showWho(row, one.RoleBaseInfo, index);
    row.text("note", timeSince(one.ApplyTm));
    row.onTap("accept", [id = one.id()] { send(GS_Friends_ApplyPass_Req{{id}}); });
    row.onTap("refuse", [id = one.id()] { send(GS_Friends_ApplyRefuse_Req{{id}}); });
}

// ---- Points for tickets

static std::int64_t ticketPrice() {  // 0 if there is no exchange
    // The price of one more exchange after those already used. A missing record or an empty cost
    // list gives 0, which has to be ruled out before dividing.
    auto row = qnMoneyExchangeTable.getRecord(EMoneyType::BarSoldier);
    return row && !row->cost.empty() ? row->costOf(getExchangeMax(row->id).used, 1) : 0;
}

// Whole exchanges only: 250 points at a price of 100 give 2. The price is tested first because it
// is also the divisor.
static int exchangeCount() {
    return ticketPrice() > 0 ? int(getResourceMoneyByType(EMoneyType::Friendly) / ticketPrice()) : 0;
}

namespace {
class tzFriendWnd : public qnBaseWnd {
public:
    tzFriendWnd()
        : qnBaseWnd("social/friend",
                    {.full = true, .retain = Retain::Lv3, .outside = "", .newTag = ENewTagType::Friend}),
          money_(money({EMoneyType::Friendly, EMoneyType::BarSoldier, NotMoney})) {
        // The tab number is cast straight to EFriendTab, so the names must stay in the order of
        // that enum.
        tabs({"friends", "find", "applies", "blocked"}, [this](int tab) { doSelectTab(EFriendTab(tab)); });
        for (auto id : {"friends", "giveAll"}) badge(id, [] { return friends->hasFriendsAction(); });
        badge("applies", [] { return friends->hasFriendsApply(); });
        badge("exchange", [] { return exchangeCount() > 0; });

        onTap("giveAll", [] { send(GS_Friends_ActionAll_Req{}); });
        onTap("search", [this] { onSearch(); });
        onTap("others", [this] { onRefresh(); });
        onTap("acceptAll", [] { send(GS_Friends_ApplyPassAll_Req{}); });
        onTap("refuseAll", [] { send(GS_Friends_ApplyRefuseAll_Req{}); });
        picture("pointIcon", getAwardIconPath(EResourceType::Money, EMoneyType::Friendly));
        picture("ticketIcon", getAwardIconPath(EResourceType::Money, EMoneyType::BarSoldier));
        part<EditBox>("input").limit = MAX_ROLENAME_LEN;
        part<EditBox>("input").onReturn = [this] { onSearch(); };
        // Checked once a second with a strict comparison: after a request at 50 s the button is
        // still off at 60 s and comes back at the next check.
        everySecond("others", [this] { enable("others", getGlobalTime() - lastRefreshTime > RefreshPause); });

        // Either event fills all three lists, because an accepted applicant moves into the
        // friends, and a full friend list changes what the add buttons do.
        for (auto* event : {&Event_FriendsReferesh, &Event_FriendApply})
            onEvent(*event, [this] { listAllButBlocked(); });
        onEvent(Event_FriendRecommend, [this] { listFound(*g_GameData::FriendsRecommendList, Recommended); });
        onEvent(Event_FriendSearch, [this] { listFound(*g_GameData::FriendsSearchList, SearchResults); });
        onEvent(Event_Update_Money, [this] { refreshExchangeFriendly(); });
        onEvent(Event_Exchange_Money_Ack, [this] { refreshExchangeFriendly(); });
    }

    void refresh(EFriendTab tab) {
        listAllButBlocked();
        refreshExchangeFriendly();
        selectTab(int(tab));
        // Sent once per window object, whichever tab opens: the badge on the applies tab needs
        // this list even if that tab is not selected.
        if (std::exchange(firstOpen, false)) send(GS_Friends_ApplyList_Req{});
    }

private:
    static constexpr int Recommended = 10207, SearchResults = 10208;  // headings

    void doSelectTab(EFriendTab tab) {
        switch (tab) {
            case EFriendTab::Friends: return send(GS_Friends_List_Req{});
            case EFriendTab::Find:
                if (!isUnasked()) send(GS_Friends_Recommend_Req{});
                return;
            case EFriendTab::Applies: return send(GS_Friends_ApplyList_Req{});
            case EFriendTab::Blocked: return listBlocked();
        }
    }

    void listAllButBlocked() {
        listFriends();
        listCandidates();
        show("noApplies", g_GameData::FriendsApplyList->empty());
        for (auto button : {"refuseAll", "acceptAll"}) enable(button, !g_GameData::FriendsApplyList->empty());
        list("applyList").fill(*g_GameData::FriendsApplyList, showApplicant);
    }

    void listFriends() {
        Friends sorted = *g_GameData::FriendsList;
        friends->sortFriendList(sorted);
        money_.refreshOtherItem(FriendCountPlace, "image/tz_friend/friend_corner.png",
                                format("%d/%d", sorted.size(), MAX_FRIENTS_NUM));
        text("gifts", "%d/%d", g_GameData::FriendsInfo->GainCount, MAX_FRIENTS_ACTION);
        show("noFriends", sorted.empty());
        show("print", !sorted.empty());
        // Gifts can still be given after the day's last one has been collected.
        part("giveAll").grey =
            !friends->hasFriendsAction() &&
            std::ranges::none_of(sorted, [](const FriendsDetail& one) { return one.ActionHim == EGiftState::None; });
        // The list is moved away here, so this must remain the last use of sorted.
        list("friendList").fill(std::move(sorted), showFriend);
    }

    void listBlocked() {
        const auto& blocked = g_Self::kChatHandler->shielding;
        show("noBlocked", blocked.empty());
        list("blockList").fill(blocked, [this](Panel row, const ShieldEntry& entry, int index) {
            showWho(row, entry.role(), index);
            // showWho has just set a tap that opens the player's card. The empty handler takes it
            // away again, so it must come after that call.
            row.onTap("row", {});
            row.part("level").parent()->visible = false;
            row.text("note", setServerString(entry.serverId));
            row.onTap("unblock", [this, id = entry.roleId] {
                g_Self::kChatHandler->delShielding(id);
                // None of the events handled by this window fills the blocked list, so it is
                // filled again by hand after the removal.
                listBlocked();
            });
        });
    }

    // ---- Finding players

    void listFound(const Friends& found, int heading) {
        curList = found;
        say("found", heading);
        show("nobodyFound", found.empty());
        listCandidates();
    }

    void listCandidates() {
        auto isAsked = [](const FriendsDetail& one) { return friends->bInAddFriendsList(one.id()); };
        const int whyNot = friends->isFull() ? 10739 : 0;  // "Your friend list is full."
        // Also true for an empty list, so the button is off when nobody was found. Asked and
        // blocked players may be mixed: two asked and one blocked turn it off too.
        const bool allAsked = std::ranges::all_of(curList, [=](auto& one) { return isAsked(one) || isBlocked(one); });
        enable("applyAll", !allAsked);
        if (!allAsked) onTap("applyAll", whyNot, [this] { onApplyAll(); });
        list("foundList").fill(curList, [=, this](Panel row, const FriendsDetail& one, int index) {
            showWho(row, one.RoleBaseInfo, index);
            showLastSeen(row, one.RoleStateInfo);
            row.text("server", setServerString(one.RoleBaseInfo.ServerId));
            row.enable("add", !isAsked(one));
            if (!isAsked(one)) row.onTap("add", whyNot, [this, id = one.id()] { onAdd(id); });
        });
    }

    void onSearch() const {
        if (std::string name = trim(part<EditBox>("input").text()); !name.empty()) send(GS_Friends_Search_Req{name});
    }
    void onRefresh() {
        lastRefreshTime = getGlobalTime();
        // Turned off at once, because the check in the constructor runs only once a second and
        // would leave time for a second tap.
        enable("others", false);
        send(GS_Friends_Recommend_Req{});
    }
    void onAdd(std::int64_t roleId) {
        // Noted before the redraw, so that the button in this row goes off without waiting for an
        // answer.
        friends->addFreindsList.push_back(roleId);
        listCandidates();
        applyForFriend(roleId);
    }
    void onApplyAll() {
        GS_Friends_ApplyBatch_Req batch;
        for (auto& one : curList)
            if (!isBlocked(one)) batch.IdList.push_back(one.id());
        std::ranges::copy(batch.IdList, std::back_inserter(friends->addFreindsList));
        listCandidates();
        send(batch);
    }

    void refreshExchangeFriendly() {
        const std::int64_t points = getResourceMoneyByType(EMoneyType::Friendly), price = ticketPrice();
        show("exchangeBar", price > 0);
        if (price <= 0) return;
        showCappedBar(*this, "points", double(points), double(price));
        text("pointCount", "%d/%d", points, price);
        // The count is worked out again at the tap, so it follows the points and the price of that
        // moment, not those shown when the button was set up.
        onTap("exchange", exchangeCount() ? 0 : 11926, [] {  // "Not enough friendship points."
            send(GS_Exchange_Money_Req{
                .MoneyType = EMoneyType::BarSoldier, .Count = exchangeCount(), .showsAwards = true});
        });
    }

    qnMoneyPanel& money_;
    Friends curList;  // the suggested players, or the search results
    // Minus infinity makes the time since the last request infinite, so the button works before
    // the first one.
    double lastRefreshTime = -std::numeric_limits<double>::infinity();
    bool firstOpen = true;
};
}

void showFriendWnd(EFriendTab tab) { openWnd<tzFriendWnd>(tab); }
void hideFriendWnd() { hideWnd<tzFriendWnd>(); }
LINK(friend) { showFriendWnd(); }

WINDOW(tzFriendWnd, [] { showFriendWnd(); })
