// The world events that are encounters: a box, a rider who bars the way, and a pedlar.
#include "game/battle/line_up/player_head.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/common/window/message_box.h"
#include "game/modes/world/event_wnd.h"
#include "game/offers/shops/buy_confirm.h"

using g_Self::kWorldHandler;

namespace {
// One tap on the button or on the box itself leads through a fixed sequence: rattle, request, open
// box, close. From that tap on isFinishing is set, so follow() leaves the window alone when
// Event_Update_WorldEventInfo arrives just ahead of Event_WorldEvent_Box_Ack; without it the
// window could close before the box is seen open.
class tzWorldBoxWnd : public WorldEventWnd {
public:
    tzWorldBoxWnd() : WorldEventWnd("modes/world_box", EWorldEventType::Box) {
        for (auto button : {"btnOpen", "box"})
            onTap(button, [this] {
                // exchange() returns the old value: the first tap gets false and goes on, a second
                // one on either target gets true and stops. The flag is set here rather than
                // through finishWith() because the request leaves only after the rattle, and taps
                // during the rattle must not start it again.
                if (std::exchange(isFinishing, true)) return;
                run().play("place", "rattle").then([this] { send(GS_WorldEvent_Box_Req{node}); });
            });
        resumeIfRefused<GS_WorldEvent_Box_Req>();
        onEvent(Event_WorldEvent_Box_Ack, [this] {
            constexpr float StandsOpen = 1;
            state("place", "open");
            run().wait(StandsOpen).then([this] { hide(); });
        });
    }

private:
    void begin() override { state("place", "shut"); }
};

// The event list doesn't supply the rider's details, so begin() asks for them and the window is
// drawn twice: first with the rider hidden, then again when the answer has filled horsePlayerInfo.
class tzWorldHorseWnd : public WorldEventWnd {
public:
    tzWorldHorseWnd() : WorldEventWnd("modes/world_horse", EWorldEventType::Horse) {
        slots("awards").fill(kEventBaseTable->horse);
        onTap("btnFight", [this] { send(GS_WorldEvent_HorseFightStart_Req{node}); });
        // The request carries a copy of the node taken at the tap, so a late answer to the
        // question still concerns the rider it was asked about, even if this window has been
        // opened for another node.
        onTap("btnGiveUp", [this] {
            // "He will ride off with his purse. Give up?"
            showMessageNewBoxWnd(getStringTable(18036), {}, [at = node] { send(GS_WorldEvent_HorseGiveup_Req{at}); });
        });
        onEvent(Event_WorldEvent_HorseTips_Ack, [this] { showEvent(); });
    }

private:
    void begin() override {
        // Forgets the rider of an earlier visit. follow() runs right after begin() and would
        // otherwise show the old one until the new answer is in.
        kWorldHandler->horsePlayerInfo.erase(node.NodeId);
        send(GS_WorldEvent_HorseTips_Req{node});
    }

    void showEvent() override {
        auto known = kWorldHandler->horsePlayerInfo.find(node.NodeId);
        // An answer without heroes counts as unknown too, because front() below needs at least
        // one.
        bool isKnown = known != kWorldHandler->horsePlayerInfo.end() && !known->second.HeroList.empty();
        part("opponent").opacity = part("rider").opacity = isKnown ? 1 : 0;
        if (!isKnown) return;
        const TipsInfo& rider = known->second;
        showPlayer(panel("opponent"), rider.RoleBaseInfo);
        text("power", foramatCurrency(rider.RoleBaseInfo.FV));
        part<qnHeroAvatar>("rider").refresh(rider.HeroList.front().TemplateId);
        showDefenders(slots("defenders"), rider.HeroList);
    }
};

class tzWorldShopWnd : public WorldEventWnd {
public:
    tzWorldShopWnd() : WorldEventWnd("modes/world_shop", EWorldEventType::Shop) {
        money({EMoneyType::Diamond, EMoneyType::Gold});
    }

private:
    // Runs again after a purchase, since that answer raises Event_Update_WorldEventInfo, and so
    // picks up the new bought counts.
    void showEvent() override {
        auto* shop = eventIn(&WorldEventInfo::ShopList);
        if (!shop) return;
        // Holds pointers to the table's own rows, not copies: the tap handlers set in showGoods()
        // keep referring to a row after this function has returned and the vector is gone.
        std::vector<const EventShopRow*> stock;
        for (auto& goods : qnEventShopTable)
            if (!goods.function || !isLockNoTip(goods.function)) stock.push_back(&goods);
        slots("goods").fill(stock,
                            [&](Panel cell, auto* goods) { showGoods(cell, *goods, shop->boughtOf(goods->index)); });
    }

    // A limit of 0 means unlimited: the label is hidden and the cell doesn't sell out. With a
    // limit of 5 and 2 bought the label reads 3/5; with 5 bought the state becomes "soldOut".
    void showGoods(Panel cell, const EventShopRow& goods, int bought) const {
        cell.item("item").refreshAward(goods.award, {.name = false});
        cell.show("off", goods.off);
        if (goods.off) cell.picture("off", getOffPath(goods.off));
        cell.show("limit", goods.limit);
        cell.say("limit", 18037, goods.limit - bought, goods.limit);  // "Left: %d/%d"
        cell.cost("price", goods.cost);
        cell.state("", goods.limit && bought >= goods.limit ? "soldOut" : "");
        cell.onTap("buy", [&goods, bought, at = node] { buy(at, goods, bought); });
    }

    // Static, with the node passed in, so the confirmation works on the node and count of the
    // moment of the tap and needs nothing from the window afterwards.
    static void buy(AtNode at, const EventShopRow& goods, int bought) {
        showShopBuyConfirm(
            {.type = EBuyConfirmType::WorldShop,
             .goods = goods.award,
             .moneyType = goods.cost.Id,
             .price = goods.cost.Count,
             .limit = goods.limit,
             .bought = bought,
             .answered = &Event_WorldEvent_ShopBuy_Ack,
             .buy = [at, &goods](int count) { send(GS_WorldEvent_ShopBuy_Req{at, goods.index, count}); }});
    }
};
}

void showWorldBoxWnd(int nodeId) { openWnd<tzWorldBoxWnd>(nodeId); }
void showWorldHorseWnd(int nodeId) { openWnd<tzWorldHorseWnd>(nodeId); }
void showWorldShopWnd(int nodeId) { openWnd<tzWorldShopWnd>(nodeId); }
WINDOW(tzWorldBoxWnd, [] { showWorldBoxWnd(sampleEventNode(EWorldEventType::Box)); })
WINDOW(tzWorldHorseWnd, [] { showWorldHorseWnd(sampleEventNode(EWorldEventType::Horse)); })
WINDOW(tzWorldShopWnd, [] { showWorldShopWnd(sampleEventNode(EWorldEventType::Shop)); })
