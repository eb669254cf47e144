// The super card: bought once, it gives an award for each VIP level that the player has or reaches before it expires.
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/common/window/quality.h"
#include "game/entry/channel/pay.h"
#include "game/offers/activity/activity_handler.h"
#include "game/offers/events/event_openers.h"
#include "game/offers/events/event_wnd.h"
#include "game/offers/vip/store_price.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_wnds.h"

using namespace g_Self;

static AwardInfo diamonds(std::int64_t count) { return {EResourceType::Money, EMoneyType::Diamond, count}; }
// GetVip is compared with the present level, so a claim counts only for the level it was made at.
// A player who claimed at level 3 and rises to 4 is no longer counted as having claimed.
static bool isClaimed(const SuperCardInfo& card) {
    return kActivityHandler->hasSuperCard() && card.GetVip == getVipLevel();
}
static bool canRise() { return getVipLevel() < getMaxVipLevel(); }

// Before the first claim: what each VIP level brings now, the gift, and what each further level will bring.
static AwardList shownAwards(const SuperCardInfo& card) {
    // More than one award marks the state before the first claim. The diamonds in the list are a
    // total for all levels reached, so they are divided by the level: 600 at VIP level 3 is shown
    // as 200 for each. The lower bound of 1 avoids a division by zero at level 0.
    if (card.AwardList.size() > 1) {
        AwardList shown{card.AwardList[0], card.AwardList[1]};
        for (AwardInfo& award : shown)
            if (award.Type == EResourceType::Money && award.Id == EMoneyType::Diamond)
                award.Count /= std::max(1, getVipLevel());
        // This third entry is only for display and isn't part of the server's list.
        shown.push_back(diamonds(SuperCardStep));
        return shown;
    }
    // With nothing to claim, the list is empty and no awards are drawn.
    if (!kActivityHandler->hasSuperCardGift()) return {};
    // One step for each level gained since the last claim: with GetVip 2 and level 5, it is three
    // times SuperCardStep.
    return {diamonds(SuperCardStep * (getVipLevel() - card.GetVip))};
}

// The one button does what the card's state asks for at the moment of the tap. Without a record it
// does nothing, with no end time the card isn't bought yet and payment starts, and otherwise it
// claims if a gift is there.
static void act() {
    auto& card = g_GameData::ActivityInfo->SuperCard;
    if (!card) return;
    if (!card->EndTm) return qnChannelUtil_Pay::onPay(card->GoodsId);
    if (kActivityHandler->hasSuperCardGift()) send(GS_Activity_SuperCardAward_Req{});
}

namespace {
class tzOperate_SuperCard : public qnBaseWnd {
public:
    tzOperate_SuperCard() : qnBaseWnd("offers/events/super_card") {
        onTap("rule", [] { showVipRuleWnd(); });
        for (Event<>* event : {&Event_Update_Operate, &Event_Activity_Ack, &Event_Update_Money})
            onEvent(*event, [this] { fill(); });
    }

    // Marking the event as read happens only here, on opening. The events subscribed to above go
    // straight to fill. With no sale running there is nothing to mark, and fill decides by itself
    // whether the window stays.
    void refresh() {
        auto& events = g_GameData::OperateInfo->SuperCardList;
        auto* event = qnOperateHandler::live(events);
        if (!event) event = qnOperateHandler::live(events, true);  // the card may also be on sale during a holiday
        if (event) kOperateHandler->setActRead(*event);
        fill();
    }

private:
    void fill() {
        // Comes first, because the countdown at the end of this method calls fill again when the
        // time is up, and this check is then what closes the window.
        if (secondsUntil(kOperateHandler->getSuperCardEndTm()) <= 0) return closeOver(*this);
        auto& known = g_GameData::ActivityInfo->SuperCard;
        // An empty record stands in for an absent one, so the code below can read its fields
        // freely. forSale still asks for known, or the empty record could pass for a card not
        // bought yet.
        const SuperCardInfo card = known.value_or(SuperCardInfo{});
        bool forSale = known && !card.EndTm, waits = kActivityHandler->hasSuperCardGift(), claimed = isClaimed(card);
        if (forSale) text("act", storePriceText(card.GoodsId, g_Self::kVipHandler->getGoodsPrice(card.GoodsId)));
        else if (waits || claimed) say("act", waits ? 10218 : 11083);  // "Claim", "Already claimed"
        picture("act", forSale ? "ui/button_orange" : "ui/button_green");
        onTap("act", !claimed ? 0 : canRise() ? 13125 : 11083, act);  // more at the next level, or all claimed
        badge("act", [waits] { return waits; });
        show("rule", forSale);
        show("terms", forSale);
        if (forSale) text("terms", qnVipShopTable[card.GoodsId].goodsDesc);
        // At the highest VIP level there is no further award to wait for, so the hint stays away.
        show("hint", claimed && canRise());
        show("vipTip", card.AwardList.size() > 1);
        slots("awards").fill(shownAwards(card), [](Panel place, const AwardInfo& award) {
            place.item("").refreshAward(award);
            if (Label* name = place.item("").lbName) name->color = FONT_COLOR_GOLD;
        });
        countdown("time", kOperateHandler->getSuperCardEndTm(), {.over = [this] { fill(); }});
    }
};
}

void showOperateSuperCardWnd() { openWnd<tzOperate_SuperCard>(); }
WINDOW(tzOperate_SuperCard, [] {  // on sale, as it is in some weeks
    // Puts a sale of 200,000 seconds, about 55 hours, into the game data before opening, since
    // refresh looks for a running event there.
    g_GameData::OperateInfo.edit().SuperCardList = {{{.StartTm = serverSecond(), .EndTm = serverSecond() + 200'000}}};
    showOperateSuperCardWnd();
})
