// A player's card: who they are, the heroes of their line-up, and what the viewer can do with them. Opens with the
// answer to GS_Formation_TipsInfo_Req.
#include "game/social/players/player_card.h"

#include "game/battle/line_up/formation_wnd.h"
#include "game/battle/line_up/player_head.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/player_tables.h"
#include "game/common/text/markup.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/message_box.h"
#include "game/common/window/tip_talk.h"
#include "game/heroes/tips/tip_parts.h"
#include "game/social/arena/arena_handler.h"
#include "game/social/arena/arena_windows.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/chat/chat_wnd.h"
#include "game/social/friends/friend_handler.h"
#include "game/social/guild/legion_handler.h"
#include "game/social/guild/legion_windows.h"
#include "game/social/players/likes.h"
#include "game/social/players/team_hero.h"

static int getKindOf(std::int64_t roleId) {
    return g_Self::kFriendHandler->isFriendByRoleId(roleId) ? EFormationTip::Friend : EFormationTip::Stranger;
}

namespace {
class tzTipPlayerWnd : public qnBaseWnd {
public:
    tzTipPlayerWnd() : qnBaseWnd("social/tip_player", TipOptions) {
        // "The finer your buildings, the greater your prosperity."
        onTap("scoreInfo", [this] { showTextTip(getStringTable(13219), &part("scoreInfo")); });
        onTap("visit", [this] { showHomelandVisit(role()); });
        onTap("guildInfo", [this] { showLegionTips(info_.RoleAuxInfo.LegionId); });
        onTap("lineUp", [this] { showChatFormationInfoWnd(info_, false); });
        onTap("arenaFight", [this] { showArenaChallenge(role().RoleId, int(param_)); });
        onTap("arenaSweep", [this] {
            if (sweepArena()) hide();
        });
        onTap("chat", [this] { onFriendChat(); });
        onTap("challenge", [this] { challengeFriend(role().RoleId); });
        onTap("unfriend", [this] { onFriendDelete(); });
        onTap("block", [this] { onShiled(); });

        onEvent(Event_Update_Like, [this] { text("likes", g_Self::state().CurLikeCount); });
        onEvent(Event_Update_ArenaInfo, [this] { refreshArena(); });
        // Once the preview of a fight has arrived, the card makes way for it.
        onEvent(Event_FightPreview_Ack, [this] { hide(); });
        onEvent(Event_GS_Arena_FightPreview_Ack, [this] { hide(); });
    }

    void refresh(const TipsInfo& info, int kind, std::int64_t param) {
        // The buttons bound in the constructor read info_ and param_ when tapped, and the show
        // methods below read them too, so both are stored first.
        info_ = info;
        param_ = param;
        showBanner();
        showFacts();
        // Runs after showFacts() because it rewrites the same rows. The kind is then replaced, so
        // that a guild member gets the buttons of a friend or a stranger.
        if (kind == EFormationTip::Legion) {
            refreshLegion();
            kind = getKindOf(role().RoleId);
        }
        // 0 stands for no kind, so the player's own card offers neither arena nor social actions.
        showActions(isSelf() ? 0 : kind);
        auto heroes = info.HeroList;
        // Heroes placed beyond slot 9 are dropped from this copy only; info_ keeps the full list
        // for the "lineUp" button.
        std::erase_if(heroes, [](auto& hero) { return hero.Index > LastFieldSlot; });
        slots("heroes").fill(heroes, showTeamHero);
        // Blank until the count arrives through Event_Update_Like, as CurLikeCount may still
        // belong to another player.
        text("likes", "");
        bindLike(*this, role().RoleId);
        send(GS_Like_TotalCount_Req{role().RoleId}, Quiet{});
    }

private:
    static constexpr int LastFieldSlot = 9;
    const RoleBaseInfo& role() const { return info_.RoleBaseInfo; }
    bool isSelf() const { return role().RoleId == g_Self::getPlayerId(); }

    void showBanner() {
        auto style = qnPlayerStyleTable.getRecord(role().StyleId);
        // A style id without a record falls back to the first style in the table.
        picture("style", (style ? *style : qnPlayerStyleTable.records().front()).icon);
        showPlayer(panel("banner"), role());
        text("vip", "VIP%d", role().VipLevel);
        text("fv", role().FV);
        // Only the last four digits count: 20013 % 10000 gives "S-13".
        text("server", "S-%d", role().ServerId % 10000);
        part<tzTipTalk>("slogan").resetBubbleState();
        part<tzTipTalk>("slogan").refreshSlogan(qnSloganTable[role().SloganId].desc);
    }

    void showFacts() {
        const RoleAuxInfo& aux = info_.RoleAuxInfo;
        show("visit", !isLockNoTip(EFuncType::Homeland));
        // A missing score hides this part, and the 0 in the next line merely fills the hidden
        // text.
        show("homeScore", aux.HomeScore.has_value());
        text("score", aux.HomeScore.value_or(0));
        say("guildTitle", 10607);                                                             // "Guild"
        plainText("guild", aux.LegionName.empty() ? getStringTable(10296) : aux.LegionName);  // "None"
        show("guildInfo", !aux.LegionName.empty());

        bool online = info_.RoleStateInfo.State == ERoleState::Online;
        // If the login time lies ahead of the clock, the difference is negative; the floor of 0
        // keeps it from showing as such.
        double away = std::max(0., secondsSince(info_.RoleStateInfo.LoginTm));
        say("seenTitle", 11476);                                                // "Last seen"
        text("seen", online ? getStringTable(10206) : getPassTimeShort(away));  // "Online"
        state("seenRow", online ? "online" : "away");
    }

    // Members of the player's own guild show different details.
    void refreshLegion() {
        say("guildTitle", 10397);  // "Activity"
        text("guild", param_);
        show("guildInfo", false);
        say("seenTitle", 11477);  // "Role"
        // An office other than these two shows as a plain member.
        int office = g_Self::kLegionHandler->getOfficeById(role().RoleId);
        bool leads = office == ELegionOfficial::Leader, advises = office == ELegionOfficial::Adviser;
        text("seen", getLayoutTable(leads ? "Leader" : advises ? "Adviser" : "Member"));
        state("seenRow", leads ? "leader" : advises ? "adviser" : "member");
    }

    void showActions(int kind) {
        // Friends can be removed, strangers added or blocked, and an arena opponent gets the arena
        // part instead of the social one.
        bool isFriend = kind == EFormationTip::Friend, isStranger = kind == EFormationTip::Stranger;
        show("arena", kind == EFormationTip::Arena);
        show("social", isFriend || isStranger);
        show("unfriend", isFriend);
        for (auto id : {"addFriend", "block"}) show(id, isStranger);
        // "Your friend list is full."
        onTap("addFriend", g_Self::kFriendHandler->isFull() ? 10739 : 0, [this] { onAddFriend(); });
        // Adds to the flag instead of overwriting it, so a button that is already grey stays grey.
        // onAddFriend() reads the same flag to tell whether a request was made before.
        part("addFriend").grey |= g_Self::kFriendHandler->bInAddFriendsList(role().RoleId);
        refreshArena();
    }

    void refreshArena() {
        // Shown only against players ranked below: with the player at rank 20, it appears for rank
        // 50 and not for rank 10.
        show("arenaSweep", param_ > g_GameData::ArenaInfo->Rank);
        part("arena").grey = !g_Self::kArenaHandler->hasArenaCanFight();
    }

    void onFriendChat() {
        if (isLockAndTip(EFuncType::Chat)) return;
        hide();
        showChatPrivate(role());
    }

    void onFriendDelete() {
        // The card closes before the box is answered, so the id is copied into the callback, and
        // nothing is deleted until that callback runs.
        hide();
        // "Remove %s from your friends? (%d left today)"
        showMessageBoxWnd(
            getStringTable(10845, withoutMarkup(role().RoleName), g_Self::kFriendHandler->getDeletesLeft()),
            [id = role().RoleId] { deleteFriend(id); });
    }

    void onAddFriend() const {
        if (isLockAndTip(EFuncType::Friends)) return;
        g_Bubble.bubbleInfo(13100);  // "Your request is on its way."
        // exchange() returns the old value and sets the button grey. The first tap finds false and
        // sends the request; a later one finds true and gets just the bubble.
        if (std::exchange(part("addFriend").grey, true)) return;
        applyForFriend(role().RoleId);
        // Remembered so that showActions() greys the button when this player's card is opened
        // again.
        g_Self::kFriendHandler->addFreindsList.push_back(role().RoleId);
    }

    void onShiled() const {
        blockPlayer(role());
        g_Bubble.bubbleInfo(10686);  // "You won't hear from this player again."
    }

    TipsInfo info_;
    std::int64_t param_ = 0;  // rank in the arena, or activity in the guild
};
}

void showTipPlayerWnd(TipsInfo info, int kind, std::int64_t param) { openWnd<tzTipPlayerWnd>(info, kind, param); }
// The kind and the param come from the request, so the card shows what its opener asked for.
// Without TipsInfo no card opens.
ON_ACK(GS_Formation_TipsInfo, [](auto& ack, auto& req) {
    if (ack.TipsInfo) showTipPlayerWnd(*ack.TipsInfo, req.kind, req.param);
    else warning("GS_Formation_TipsInfo_Ack tells nothing of player %d", req.PlayerId);
})

WINDOW(tzTipPlayerWnd, [] { send(GS_Formation_TipsInfo_Req{.PlayerId = g_Self::getPlayerId()}); })
