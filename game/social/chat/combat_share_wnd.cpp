// Shares a battle with the world, the guild or one friend. The toast appears at once, without waiting for an answer.
#include "game/battle/results/results.h"
#include "game/battle/results/sample_battle.h"
#include "game/common/foundation/message.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/message_box.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/friends/friend_handler.h"
#include "game/social/guild/legion_handler.h"
#include "game/social/guild/legion_windows.h"
#include "game/social/ranks/rank_row.h"
#include "protocol/chat_share.h"
#include "protocol/replay.h"

namespace {

// Carries one battle from a results screen to a chat channel. showCombatShareWnd packs the result
// and an optional log into this struct, which then travels by value through the prompts for world
// and guild or through a second window for one friend. The three ways end in share(), which sends
// the request and raises Event_Chat_BattleCollect, and on that event the sharing window closes.
// The world's prompt can also be opened directly, without the window.
struct SharedBattle {
    ResultInfo result;
    std::string replay;  // empty: readers ask the server for the log

    SharedBattle(const ResultInfo& result = {}, const std::optional<BattleReplay>& log = {})
        : result(result), replay(log ? toJson(*log) : "") {}
};

}

// The target is Json because its type depends on the channel: an empty string for the world, the
// guild's id for the guild, and the partner's role id for a private talk.
static void share(const SharedBattle& battle, int channel, Json target) {
    send(
        CS_Chat_BattleCollect_Req{channel, std::move(target), battle.result.UUID, toJson(battle.result), battle.replay},
        Quiet{});
    Event_Chat_BattleCollect.send();
    g_Bubble.bubbleInfo(11313);  // "Shared!"
}
ON_ACK(CS_Chat_BattleCollect)

static void shareWithWorld(const SharedBattle& battle) {
    // Checked before the question, so that the player isn't asked about a post that can't be made
    // yet. The prompt is answered after this function has returned, which is why its callback
    // holds a copy of the battle.
    if (!g_Self::kChatHandler->isCdEnd(EChatType::EWorld)) return;
    // "Share this battle in the world chat?"
    showMessageBoxWnd(getStringTable(13000), [battle] { share(battle, EChatType::EWorld, ""); });
}
void shareWithWorld(const ResultInfo& result, const std::optional<BattleReplay>& replay) {
    shareWithWorld(SharedBattle(result, replay));
}

static void shareWithGuild(const SharedBattle& battle) {
    if (!g_Self::kChatHandler->isCdEnd(EChatType::ELegion) || isLockAndTip(EFuncType::Legion)) return;
    // Needs the guild's loaded details as well as the membership; if either is lacking, the player
    // gets the window for those without a guild instead of the prompt.
    if (!g_Self::kLegionHandler->isJoinedLegion() || !g_GameData::LegionDetail) return showLegionNoWnd();
    // "Share this battle with your guild?"
    showMessageBoxWnd(getStringTable(13001),
                      [battle] { share(battle, EChatType::ELegion, g_GameData::LegionInfo->LegionId); });
}

// The server doesn't send a player's own private messages back.
static ChatInfo ownLine(const ResultInfo& result, const RoleBaseInfo& partner) {
    ChatInfo line = textLine(EChatType::EPrivate, std::to_string(EChatTemplate::SavedBattle));
    // RoleBaseInfo is the partner here and SendRoleBaseInfo the player. The chat window's sendMsg
    // does it differently, with the player in RoleBaseInfo and the partner's id in TargetId.
    line.RoleBaseInfo = partner;
    line.SendRoleBaseInfo = *g_GameData::RoleBaseInfo;
    // The battle is written as JSON text and parsed again, because the action takes a generic Json
    // value and not the struct.
    line.Action = {EChatId::BattleCollect, GivenId(result.UUID), fromJson<Json>(toJson(ChatBattle::of(result)))};
    return line;
}

namespace {
class tzCombatShareDetailWnd : public qnBaseWnd {
public:
    tzCombatShareDetailWnd() : qnBaseWnd("social/combat_sharedetail") {}
    void refresh(const RoleBaseInfo& partner, const SharedBattle& battle) {
        showPlayerPlate(*this, partner);
        // Set anew on each refresh, with copies of the partner and the battle, so that a reused
        // window doesn't send the previous choice. While the cooldown runs, a tap does nothing and
        // the window stays open.
        onTap("confirm", [=, this] {
            if (!g_Self::kChatHandler->isCdEnd(EChatType::EPrivate)) return;
            g_Self::kChatHandler->onNewChatNtf({ownLine(battle.result, partner)});
            share(battle, EChatType::EPrivate, partner.RoleId);
            hide();
        });
    }
};

class tzCombatShareWnd : public qnBaseWnd {
public:
    tzCombatShareWnd() : qnBaseWnd("social/combat_share") {
        onTap("world", [this] { shareWithWorld(battle_); });
        onTap("guild", [this] { shareWithGuild(battle_); });
        onEvent(Event_FriendsReferesh, [this] { listFriends(); });
        onEvent(Event_Chat_BattleCollect, [this] { hide(); });
    }
    void refresh(SharedBattle battle) {
        battle_ = std::move(battle);
        // Only asks for the list; the cards are filled in listFriends when Event_FriendsReferesh
        // arrives. While friends are locked, no request goes out.
        if (!isLockNoTip(EFuncType::Friends)) send(GS_Friends_List_Req{});
    }

private:
    void listFriends() {
        // A copy, so that sorting for this window leaves the order of the shared list alone.
        auto friends = *g_GameData::FriendsList;
        g_Self::kFriendHandler->sortFriendList(friends);
        show("empty", friends.empty());
        list("friends").fill(friends, [this](Panel card, const FriendsDetail& partner, int index) {
            card.root().id = format("friend%d", index + 1);
            showPlayerPlate(card, partner.RoleBaseInfo);
            card.onTap("card", [this, role = partner.RoleBaseInfo] { openWnd<tzCombatShareDetailWnd>(role, battle_); });
        });
    }

    SharedBattle battle_;
};
}

void showCombatShareWnd(const ResultInfo& result, const std::optional<BattleReplay>& replay) {
    openWnd<tzCombatShareWnd>(SharedBattle(result, replay));
}

WINDOW(tzCombatShareWnd, [] { showCombatShareWnd(sampleResult(), {}); })
WINDOW(tzCombatShareDetailWnd,
       [] { openWnd<tzCombatShareDetailWnd>(*g_GameData::RoleBaseInfo, SharedBattle(sampleResult())); })
