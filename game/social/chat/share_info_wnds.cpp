// A closer look at what players have shared: battles, the cards of a draw, and comments on a hero.
#include "game/battle/results/results.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/link.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/collection/intro_handler.h"
#include "game/heroes/collection/introduce.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/chat/chat_lines.h"
#include "game/social/chat/chat_wnd.h"
#include "game/social/guild/legion_windows.h"
#include "protocol/chat_share.h"

// Each of these messages answers CS_Chat_ActionData_Req.
#define ON_ACTION(Name, ...) static const OnAck<Name##_Ack, NoRequest> on_##Name{__VA_ARGS__};

// Opens the closer look at a shared thing once the server has answered the request for it. Each
// handler checks that its optional content came along and otherwise opens nothing. Battles, guilds
// and heroes go to windows defined elsewhere; the cards of a draw and the comments on a hero have
// their own windows here, opened through the two functions declared in chat_lines.h.
static void showBattle(const CS_Chat_ActionBattleResult_Ack& ack, bool mayShare) {
    // An empty replay means there is no log. The result is still shown, just without one.
    auto log = ack.BattleReplay.empty() ? std::nullopt : readReplay(ack.BattleReplay);
    if (ack.ResultInfo) showComBalanceDataWnd(*ack.ResultInfo, std::move(log), mayShare);
}

ON_ACTION(CS_Chat_ActionLegion, [](auto& ack) {
    if (ack.LegionTipsInfo) showLegionMemberWnd(*ack.LegionTipsInfo);
})
ON_ACTION(CS_Chat_ActionHero, [](auto& ack) {
    if (!ack.HeroDetail) return;
    // Removed before the tip is built, so it shows the hero without equipment.
    ack.HeroDetail->EquipList.clear();
    showTipHeroWnd(*ack.HeroDetail, false, 1);
})
ON_ACTION(CS_Chat_ActionHeroComment, [](auto& ack) {
    if (ack.CommentDetail) showChatHeroCommentInfoWnd(*ack.CommentDetail);
})
ON_ACTION(CS_Chat_ActionBattleResult, [](auto& ack) { showBattle(ack, false); })
ON_ACTION(CS_Chat_ActionBattleCollect, [](auto& ack) {
    auto& chat = g_Self::kChatHandler;
    // Reads the sender and resets it to -1 in one step, so it counts for a single answer. If
    // sender and player are both 42, the battle may be shared on; the next answer finds -1 and may
    // not, unless a new sender has been set.
    if (chat) showBattle(ack, std::exchange(chat->senderRoleId, -1) == g_Self::getPlayerId());
})

static void showCard(Panel card, const AwardInfo& award) {
    // The empty id stands for the card itself. A card with an unknown hero is hidden, and the
    // return below keeps that id away from the hero table.
    card.show("", isKnownHero(award.Id));
    if (!card.root().visible) return;
    const HeroRow& hero = qnHeroTable[award.Id];
    card.picture("portrait", getHeroHandbookPath(hero.avatarId));
    card.picture("rarity", getHeroRarityPath(hero.id));
    card.quality("frame", getAwardQuality(EResourceType::Hero, hero.id));
    card.text("name", hero.name);
}

namespace {
class tzChatBarInfoWnd : public qnBaseWnd {
public:
    tzChatBarInfoWnd() : qnBaseWnd("social/chat_barinfo", {.outside = ""}) {
        onTap("sure", [this] { hide(); });
        onTap("try", [this] { onTry(); });
    }
    void refresh(const AwardList& cards, bool ofSeason) {
        isSeasonDraw = ofSeason;
        slots("cards").fill(cards, showCard);
        g_Audio->playSound("audio/sound/tz_rise_normal.mp3");
    }

private:
    // Hides the chat too, since the link leads to another part of the game: to the season for a
    // season draw, otherwise to the bar.
    void onTry() {
        hide();
        hideChat();
        if (isSeasonDraw) execLink("season");
        else execLink("bar");
    }
    bool isSeasonDraw = false;
};

class tzChatHeroCommentInfoWnd : public qnBaseWnd {
public:
    tzChatHeroCommentInfoWnd() : qnBaseWnd("social/chat_herocommentinfo") {
        item("hero").needTip = false;
        onEvent(Event_Update_IntroHero, [this] {
            // The event doesn't say which comment has changed, so the shown one is looked up again
            // by its id. If the handler doesn't have it, the old words stay.
            if (auto comment = g_Self::kIntroHandler->getCommentDetail(commentId_)) showCommentWords(*this, *comment);
        });
    }
    void refresh(const IntroComment& comment) {
        // Relies on a known hero id, which showChatHeroCommentInfoWnd checks before it opens the
        // window.
        const HeroRow& hero = qnHeroTable[comment.TemplateId];
        commentId_ = comment.CommentId;
        item("hero").refreshAward({EResourceType::Hero, hero.id}, {.name = false, .count = false});
        for (auto id : {"title", "name"}) text(id, hero.name);
        picture("rarity", getHeroRarityPath(hero.id));
        picture("type", getHeroTypeIconPath(hero.heroType));
        picture("country", tzHeroCountryTable[hero.country].icon);
        showCommentWords(*this, comment);
        onTap("go", [id = hero.id] { showHeroIntroduceTab(id, EIntroduceTab::Squad); });
    }

private:
    std::int64_t commentId_ = 0;
};
}

void showChatBarInfoWnd(const AwardList& cards, bool isSeasonDraw) { openWnd<tzChatBarInfoWnd>(cards, isSeasonDraw); }
void showChatHeroCommentInfoWnd(const IntroComment& comment) {
    if (isKnownHero(comment.TemplateId)) openWnd<tzChatHeroCommentInfoWnd>(comment);
}

WINDOW(tzChatBarInfoWnd, [] {
    AwardList cards;
    // Ten sample heroes, so that the window can be opened without a real draw.
    for (int hero : {1001, 1192, 1291, 1304, 1091, 1191, 1591, 1401, 1891, 1292})
        cards.push_back({EResourceType::Hero, hero, 1});
    showChatBarInfoWnd(cards, false);
})
WINDOW(tzChatHeroCommentInfoWnd,
       [] { showChatHeroCommentInfoWnd({1, 1001, "Marigold", "Worth every fragment", 25, 3, ELikeState::Like}); })
