// Shares a draw, a hero, a piece of equipment or the player's guild in the world chat.
#include "engine/base/clock.h"
#include "game/common/foundation/message.h"
#include "game/common/window/bubble.h"
#include "game/common/window/message_box.h"
#include "game/heroes/bag/info_panels.h"
#include "game/heroes/growth/openers.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/chat/chat_wnd.h"
#include "protocol/chat_share.h"

template <class Req>
static void askAndShare(const Req& share) {
    if (!g_Self::kChatHandler->isCdEnd(share.ChatType)) return;
    showMessageBoxWnd(getStringTable(11312), [share] {  // "Show this to the whole world?"
        send(share, Quiet{});
        g_Bubble.bubbleInfo(11313);  // "Shared!"
    });
}

void showDrawShare(AwardList cards, bool ofSeason) {
    CS_Chat_BarShare_Req share;
    for (const AwardInfo& card : cards) share.AwardList.push_back({card.Type, card.Id, card.Count});
    if (ofSeason) askAndShare(CS_Chat_SeasonHero_Req{share});
    else askAndShare(share);
}
void showHeroShare(int hero) { askAndShare(CS_Chat_HeroShare_Req{.TemplateId = hero}); }
void showEquipShare(EquipSlot slot) { askAndShare(CS_Chat_EquipShare_Req{.SrcSlot = slot}); }

ON_ACK(CS_Chat_BarShare)
ON_ACK(CS_Chat_SeasonHero)
ON_ACK(CS_Chat_HeroShare)
ON_ACK(CS_Chat_EquipShare)

// Nothing waits for the answer, so the stage would take the second of two quick taps for another post.
template <class Req>
static void post(const Req& share, int toast) {
    constexpr double Hasty = 1;  // seconds
    double& last = g_Self::kChatHandler->postedAt;
    if (getGlobalTime() - last < Hasty || !g_Self::kChatHandler->isCdEnd(share.ChatType)) return;
    last = getGlobalTime();
    send(share, Quiet{});
    g_Bubble.bubbleInfo(toast);
}
void shareLegionInvite() { post(CS_Chat_LegionInvite_Req{}, 10407); }  // "Your invitation has been posted ..."
void shareLineUp() { post(CS_Chat_FormationShare_Req{}, 11313); }      // "Shared!"

ON_ACK(CS_Chat_LegionInvite)
ON_ACK(CS_Chat_FormationShare)
