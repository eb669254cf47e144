// The offer of the city's elf: a gift springs open and shows the offer until it expires.
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/offers/activity/activity_handler.h"

// At exactly 3600 seconds the longer form is used; 3599 is shown as minutes and seconds.
static std::string timeLeft(double seconds) {
    return seconds >= SecondsOfAnHour ? getPassTime1(seconds) : SprintfMMSS(seconds);
}

namespace {
// Works on its own copy of the offer. Expiry empties that copy, after which buy() does nothing.
class tzActivityBubbleGiftWnd : public qnBaseWnd {
public:
    tzActivityBubbleGiftWnd() : qnBaseWnd("offers/activity/bubble_gift") { money({EMoneyType::Diamond}); }

    void refresh(const std::optional<BubbleGoods>& offer) {
        giftInfo_ = offer;
        // An absent offer closes the window before anything below reads it.
        if (!offer) return hide();
        showPrices(*offer);
        slots("awards").fill(offer->AwardList, {.name = g_eLanguage != ELanguageType::ru});
        run("gift").wait(1 / 6.f).then([] { g_Audio->playSound(AudioDefine::UI_OPEN_GIFT); });
        everySecond("time", [this] { countDown(); });
    }

private:
    void showPrices(const BubbleGoods& offer) {
        constexpr int Tenths = 10;
        cost("buy", EMoneyType::Diamond, offer.Price, [this] { buy(); });
        // Discount is the number of tenths taken off, so the full price is the price times 10
        // divided by the tenths paid. The division rounds up: 50 at a discount of 3 gives 506 / 7
        // = 72. The 64-bit product keeps a large price from overflowing.
        int paid = Tenths - offer.Discount;
        show("before", paid > 0);
        // With 10 tenths or more off, the division would be by zero or by a negative number, so
        // the old price stays hidden.
        if (paid <= 0) return warning("the elf's offer %d has a discount of %d tenths", offer.Id, offer.Discount);
        text("full", (std::int64_t(offer.Price) * Tenths + paid - 1) / paid);
    }

    void countDown() {
        double left = giftInfo_ ? secondsUntil(giftInfo_->EndTm) : 0;
        if (left > 0) return text("time", timeLeft(left));
        giftInfo_.reset();
        hide();
    }

    void buy() {
        if (!giftInfo_) return;
        send(GS_Activity_BubbleGiftBuy_Req{giftInfo_->Id});
        // Closes at once, without waiting for the server's answer.
        hide();
    }

    std::optional<BubbleGoods> giftInfo_;
};
}

void showActivityBubbleGiftWnd() {
    // If there is no record, a default one supplies the offer; an empty offer makes refresh()
    // close the window.
    openWnd<tzActivityBubbleGiftWnd>(g_GameData::ActivityInfo->BubbleGift.value_or(BubbleGift{}).GoodsItem);
}

// Opens with a sample offer that runs for 25 minutes. Its price of 60 at 5 tenths off shows a full
// price of 604 / 5 = 120.
WINDOW(tzActivityBubbleGiftWnd, [] {
    openWnd<tzActivityBubbleGiftWnd>(BubbleGoods{.Id = 2,
                                                 .EndTm = serverSecond() + 1500,
                                                 .Price = 60,
                                                 .Discount = 5,
                                                 .AwardList = {{EResourceType::Money, EMoneyType::Gold, 150'000},
                                                               {EResourceType::Money, EMoneyType::Tili, 60}}});
})
