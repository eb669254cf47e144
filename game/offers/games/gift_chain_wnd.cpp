// An endless chain of free and paid gifts that winds down the window, two to a line. They are taken in order, and their
// points fill the bar above.
#include "engine/base/random.h"
#include "game/common/tables/event_tables.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/task_row.h"
#include "game/entry/channel/pay.h"
#include "game/offers/events/event_rules.h"
#include "game/offers/games/game_wnd.h"
#include "game/offers/vip/store_price.h"

// A line scrolls by in about 0.43 seconds and a flight takes 1.3, so a flight outlasts the scroll.
constexpr float LineHeight = 260, ScrollTime = LineHeight / 600, FlightTime = 3 * ScrollTime;
constexpr float FirstLineY = 628, LeftX = 160, RightX = 500;
constexpr int ScoreSymbols = 10;

// The chain runs to the right in odd lines, and back in even ones.
static bool runsRight(int clientIndex) { return (clientIndex - 1) / 2 % 2 == 0; }
static bool closesLine(int clientIndex) { return clientIndex % 2 == 0; }
// Gives a winding path: gift 1 stands left, 2 and 3 right, 4 and 5 left. The last gift of a line
// is thus right above the first of the next.
static bool standsRight(int clientIndex) { return runsRight(clientIndex) == closesLine(clientIndex); }

static int placeOfCurrent(const InfiniteGiftEvent& chain) {  // index in its list; past the end if all are taken
    const ChainGoods* current = getInfiniteGiftCurGood(chain);
    // The subtraction works because the pointer points into this chain's own list.
    return int(current ? current - chain.GoodsList.data() : std::ssize(chain.GoodsList));
}

static void showGoods(Panel cell, const ChainGoods& goods, bool isCurrent, bool isPast) {
    // A gift is locked if it is neither the current one nor taken. Without a GoodsId there is
    // nothing to buy, so it is free.
    bool locked = !isCurrent && goods.State != ECommonState::END, isFree = !goods.GoodsId;
    cell.picture("card", format("image/tz_operate/infinitegift/infinitegift_cell%d.png", isFree ? 1 : 2));
    cell.part("card").grey = isPast;
    cell.show("frame", isCurrent);
    cell.show("lock", locked);
    cell.picture("take", isFree && !locked ? "ui/button_green" : "ui/button_orange");
    // Past goes before price, so a paid gift that was taken says "Claimed" too.
    if (isPast || isFree) cell.say("take", isPast ? 10213 : 10245);  // "Claimed", "Free"
    else cell.text("take", storePriceText(goods.GoodsId, {}, Won::Bare));
    cell.slots("awards").fill(goods.AwardList);
    cell.show("score", goods.Score > 0);
    cell.text("points", goods.Score);
}

static void fly(Node& symbol, Point from, Point to, float side) {
    // Two random bends make each path different: the symbol first swings up and to its side, then
    // reaches the target from below.
    Point rise{side * float(random(1, 200)), float(random(1, 200))};
    Point fall{side * float(random(1, 200)), float(random(-200, 0))};
    // The symbols are used again for each flight, and the last one left them hidden, at half
    // opacity and at the target.
    symbol.position = from;
    symbol.opacity = 1;
    symbol.visible = true;
    auto flight = together(bezierTo(FlightTime, from + rise, to + fall, to), fadeTo(FlightTime, 0.5f));
    symbol.run(sequence(std::move(flight), show(false)), "flight");
}

namespace {
// A tap on the current gift sets `isReq` and sends a request or starts a payment. When fill() then
// sees a higher BuyCount than in `shown_`, playTake() animates the old contents before the new
// ones replace them. Any other update is drawn at once.
class tzOperate_InfiniteGift : public RevealWnd<InfiniteGiftEvent> {
public:
    tzOperate_InfiniteGift() : RevealWnd("offers/games/gift_chain", &OperateInfo::InfiniteGiftList, WndOptions{}) {
        for (int at = 0; at < ChainGoodsSent; ++at) makeCell(at);
        for (int n = 0; n < ScoreSymbols; ++n) {
            Sprite& symbol = part("flight").add<Sprite>("games/score");
            symbol.visible = false;
        }
        onTap("daily", [this] { onDailyFree(); });
        onEvent(Event_InfiniteGiftFree_Ack, [this] { update(); });
        onEvent(Event_InfiniteGiftTarget_Ack, [this] { update(); });
        // After a failure nothing is awaited, so a later rise of BuyCount must not play as if it
        // belonged to this tap.
        onEvent(Event_Failed<GS_Operate_InfiniteGiftAward_Req>, [this] { isReq = false; });
        onEvent(Event_Pay_Failed, [this] { isReq = false; });
    }
    void onHide() override {
        RevealWnd::onHide();
        isReq = false;
    }

private:
    void makeCell(int at) {
        Panel cell = chain_.put("offers/games/gift_chain_cell", {});
        cell.root().id = format("goods%d", at + 1);
        cell.onTap("take", [this, at] { onTouchs(at); });
        cell.onTap("score", [] { g_Bubble.bubbleInfo(13021); });  // "These points fill the bar above."
        cells_.push_back(cell);
    }

    void fill(const InfiniteGiftEvent& chain) override {
        // The comparison needs the old `shown_`, which showChain() overwrites, so it comes first.
        if (isReq && chain.BuyCount > shown_.BuyCount) return playTake();
        countdown("time", double(chain.BaseInfo.EndTm), {.text = 13019});  // "Ends in %s"
        text("title", qnOperateClientTable[EOperateType::InfiniteGift].name);
        showChain(chain);
        refreshTarget(chain);
        showHeldChange();  // from an answer that arrived when nothing waited for it any more
    }

    void showChain(const InfiniteGiftEvent& chain) {
        shown_ = chain;
        refreshDailyFree(chain);
        int current = placeOfCurrent(chain);
        for (int at = 0; at < ChainGoodsSent; ++at) {
            Panel cell = cells_[at];
            cell.show("", at < std::ssize(chain.GoodsList));
            if (!cell.root().visible) continue;
            int index = chain.ClientIndex(at);
            // Stops a scroll that still runs, as it would move the cell away from its new place.
            cell.root().stopActions();
            // Cells 0 and 1 are at y = 628, 2 and 3 at 368. Counting by pairs fits the lines as
            // long as the list starts with the first gift of a line.
            cell.root().position = {standsRight(index) ? RightX : LeftX, FirstLineY - float(at / 2) * LineHeight};
            // Points to the next gift: down at the end of a line, otherwise along it.
            cell.state("", closesLine(index) ? "down" : runsRight(index) ? "right" : "left");
            showGoods(cell, chain.GoodsList[at], at == current, at < current);
        }
    }

    void refreshDailyFree(const InfiniteGiftEvent& chain) const {
        show("daily", chain.DailyFreeState == 0 && !chain.DailyFreeAward.empty());
        if (chain.DailyFreeAward.empty()) return;
        const AwardInfo& gift = chain.DailyFreeAward.front();
        picture("dailyIcon", getAwardIconPath(gift.Type, gift.Id));
        text("dailyCount", "x%d", gift.Count);
    }

    void refreshTarget(const InfiniteGiftEvent& chain) const {
        auto [last, current, allClaimed] = getInfiniteGiftLastCurTarget(chain);
        show("target", current);
        if (!current) return;
        // The bar covers the stretch from the last target to the current one. With targets at 100
        // and 250, a total of 180 shows as 80/150.
        std::int64_t from = last ? last->Target : 0, score = chain.TotalScore - from, goal = current->Target - from;
        showCappedBar(*this, "bar", double(score), double(goal), 99.9);
        text("progress", allClaimed ? "MAX" : format("%d/%d", score, goal));
        // Keeps the index by value, because `current` may no longer be valid when the player taps.
        showPrize(panel("prize"), current->AwardList, current->State, [this, index = current->Index] {
            if (event()) send(GS_Operate_InfiniteGiftTarget_Req{uuid, index});
        });
    }

    void onDailyFree() const {
        if (!event() || !event()->DailyFreeState) return;
        if (event()->DailyFreeState != 0) return g_Bubble.bubbleInfo(11083);  // "Already claimed"
        send(GS_Operate_InfiniteGiftFree_Req{uuid});
    }

    void onTouchs(int at) {
        if (!event() || at >= std::ssize(shown_.GoodsList)) return;
        // Read from `shown_`, so the tap counts for the gift that the player sees, even if the
        // event has newer data.
        const ChainGoods goods = shown_.GoodsList[at];
        if (goods.State == ECommonState::END) return;
        if (at != placeOfCurrent(shown_)) return g_Bubble.bubbleInfo(13020);  // "Take the earlier gifts first."
        // Set before the request goes out, so that fill() recognises its result.
        isReq = true;
        if (goods.GoodsId) qnChannelUtil_Pay::onPay(goods.GoodsId);
        else send(GS_Operate_InfiniteGiftAward_Req{uuid, goods.Index});
    }

    // Plays the taking of the gift that is still shown as the current one.
    void playTake() {
        // Cleared first, so that the updates below take the plain way through fill() and do not
        // start this again.
        isReq = false;
        int at = placeOfCurrent(shown_);
        // With no current gift among the cells there is nothing to animate.
        if (at >= std::min<int>(ChainGoodsSent, std::ssize(shown_.GoodsList))) return update();
        bool flies = shown_.GoodsList[at].Score > 0 && !getInfiniteGiftLastCurTarget(shown_).allClaimed;
        // The lines move up only when the taken gift was the last of its line; otherwise the other
        // one still has to be taken.
        float scroll = closesLine(shown_.ClientIndex(at)) ? ScrollTime : 0;
        if (flies) playeBezier(cells_[at].part("score"));
        if (scroll > 0)
            for (Panel cell : cells_) cell.root().run(moveBy(scroll, {0, LineHeight}));
        // The new contents replace the old when the scroll ends, at the places where the scroll
        // began. The second wait is the rest of the flight: about 0.87 seconds after a scroll, the
        // full 1.3 without one.
        reveal().wait(scroll).then([this] { refreshScrollEnd(); }).wait(flies ? FlightTime - scroll : 0).then([this] {
            endReveal();
        });
    }

    void refreshScrollEnd() {
        // The event may have gone during the scroll; the old contents then stay.
        if (event()) showChain(*event());
        showHeldChange();
    }

    void playeBezier(const Node& badge) const {
        Node& field = part("flight");
        // Badge and bar lie in different parts of the window, so both centres are converted to the
        // coordinates of the flight layer.
        Point from = field.ownPoint(badge.screenRect().center());
        Point to = field.ownPoint(part("progress").screenRect().center());
        float side = 1;
        // The side changes with each symbol, so five of the ten swing to the left and five to the
        // right.
        for (Node* symbol : field.children()) fly(*symbol, from, to, side = -side);
    }

    Playfield& chain_ = part<Playfield>("chain");
    std::vector<Panel> cells_;
    // A copy of what is on the screen, which the animation still needs when the event has already
    // moved on.
    InfiniteGiftEvent shown_;
    bool isReq = false;  // a taken gift waits for the server's answer
};
}

ON_ACK(GS_Operate_InfiniteGiftAward, revealIn<tzOperate_InfiniteGift>(Event_InfiniteGiftAward_Ack, Awards::Show),
       PUT_IN(OperateInfo, InfiniteGiftList), Event_Update_Operate)

void showOperateInfiniteGiftWnd(GivenId uuid) { openEvent<tzOperate_InfiniteGift>(uuid); }
WINDOW(tzOperate_InfiniteGift, [] { showOperateInfiniteGiftWnd(firstOf(&OperateInfo::InfiniteGiftList)); })
