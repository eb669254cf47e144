// The mine's awards for depth, and what its ore buys.
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/count_dialog.h"
#include "game/common/window/item.h"
#include "game/common/window/set_handler.h"
#include "game/offers/mine/endless_mine_handler.h"

static auto& mine = g_Self::kEndlessMineHandler;

static void showTarget(Panel row, const MineTargetInfo& target) {
    row.slots("awards").fill(target.AwardList);
    row.text("progress", "%d/%d", mine->getEndlessCurDepth(), target.Target);
    // Only the index is captured: the target lies in the handler's data, which the next answer
    // replaces.
    row.claim("claim", target.State, [index = target.Index] { send(GS_EndlessMine_TargetAward_Req{index}); });
    row.say("button", target.State == ECommonState::NO ? 11080 : 10218);  // "Not yet", "Claim"
}

// How many times the offer can be taken now: the smaller of what the limit leaves and what the ore
// pays for. With limit 5, 2 taken, cost 30 and 70 ore, that is min(3, 2) = 2. A limit of 0 means
// no limit, and an offer with neither limit nor cost can be taken once at a time. The test of the
// cost also keeps the division from a zero.
static int exchangeable(const MineExchangeInfo& offer) {
    int left = offer.Limit != 0 ? offer.Limit - offer.Count : offer.Cost != 0 ? INT_MAX : 1;
    return offer.Cost != 0 ? std::min(left, mine->getPropsInfoById(MineOre).Count / offer.Cost) : left;
}

// The dialog starts at the largest possible count. Its callbacks hold their own copy of the offer,
// since an answer may replace the handler's list while the dialog is open.
static void askHowOften(const MineExchangeInfo& offer) {
    showItemBatchWnd(
        {.most = exchangeable(offer),
         .start = exchangeable(offer),
         .awards = offer.AwardList,
         .price = [offer](int count) { return AwardInfo{EResourceType::Props, MineOre, offer.Cost * count}; },
         .confirm = [offer](int count) { send(GS_EndlessMine_ExchangeAward_Req{offer.Index, count}); }});
}

static void showExchange(Panel row, const MineExchangeInfo& offer) {
    // Reads the setting anew at each call, so the badge follows a later change of it.
    auto reminds = [offer] { return g_Self::kSetHandler->getEndlessExchangeTishiState(offer.Index); };
    row.item("price").refreshAward(EResourceType::Props, MineOre, offer.Cost, {.name = false});
    row.slots("awards").fill(offer.AwardList);
    // Without a limit the numbers below would mean nothing, so the text is hidden. With limit 5
    // and 2 taken it reads 3 of 5.
    row.show("left", offer.Limit != 0);
    row.say("left", 18037, offer.Limit - offer.Count, offer.Limit);  // "Left: %d/%d"
    row.say("trade", offer.soldOut() ? 10076 : 10246);               // "Completed", "Exchange"
    row.enable("trade", exchangeable(offer) > 0);
    row.badge("trade", [=] { return exchangeable(offer) > 0 && reminds(); });
    row.onTap("trade", [offer] { askHowOften(offer); });
    row.part<Toggle>("remind").setSelected(reminds());
    row.part<Toggle>("remind").onChange = [row, offer](bool on) {
        g_Self::kSetHandler->setEndlessExchangeTishiState(offer.Index, on);
        // Sets the badge again with the new choice, so it changes at once without a refill of the
        // list.
        row.badge("trade", [=] { return on && exchangeable(offer) > 0; });
    };
}

namespace {
// Common part of the two award windows, which share one layout and differ in the kind of row and
// in how the list is filled. Both events lead to showAll(), so rows follow claims and exchanges as
// well as new mine data.
class MineAwardWnd : public qnBaseWnd {
protected:
    MineAwardWnd(const char* cell, std::function<void()> fill)
        : qnBaseWnd("offers/mine/endlessaward"), fill_(std::move(fill)) {
        list("rows").kinds([cell](int) { return cell; });
        for (Event<>* event : {&Event_EndlessMineBase_Ack, &Event_EndlessMine_Ack})
            onEvent(*event, [this] { showAll(); });
    }
    // Refills the rows without scrolling, so the list isn't moved to another row by this code
    // after a claim.
    void showAll() const {
        fill_();
        countdown("time", double(mine->base().EndTm), {.after = getStringTable(10021)});  // "Ended"
    }

private:
    // Given by the derived class. It uses that window's list, so it is first called from showAll()
    // and not during construction.
    std::function<void()> fill_;
};

class tzEndlessMineTargeWnd : public MineAwardWnd {
public:
    tzEndlessMineTargeWnd()
        : MineAwardWnd("target", [this] { list("rows").fill(mine->base().TargetList, showTarget); }) {}
    void refresh() const {
        showAll();
        auto& targets = mine->base().TargetList;
        // The first target not yet taken, whether claimable or still too deep. With two targets
        // taken, the list scrolls to index 2; when all are taken, it goes back to the top.
        auto untaken = std::ranges::find_if(targets, [](auto& target) { return target.State != ECommonState::END; });
        list("rows").scrollTo(untaken == targets.end() ? 0 : int(untaken - targets.begin()));
    }
};

class tzEndlessMineExchangeWnd : public MineAwardWnd {
public:
    tzEndlessMineExchangeWnd()
        : MineAwardWnd("offer", [this] { list("rows").fill(mine->base().ExchangeList, showExchange); }) {
        // The layout is shared with the targets, so this window sets its own title.
        say("title", 10246);  // "Exchange"
    }
    void refresh() const { showAll(); }
};
}
void showEndlessMineTargeWnd() { openWnd<tzEndlessMineTargeWnd>(); }
void showEndlessMineExchangeWnd() { openWnd<tzEndlessMineExchangeWnd>(); }
WINDOW(tzEndlessMineTargeWnd, showEndlessMineTargeWnd)
WINDOW(tzEndlessMineExchangeWnd, showEndlessMineExchangeWnd)
