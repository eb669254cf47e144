// The golden touch: each press buys one portion of a currency for diamonds, now and then with a lucky strike.
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/count_dialog.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/link.h"
#include "game/common/window/money.h"
#include "game/common/window/quality.h"
#include "game/offers/shops/shop_handler.h"

// Strikes from 6 to 10 stand out by colour, with 6 and 7 sharing blue; any other, such as 2 or 5,
// is green.
static LabelColor strikeColor(int strike) {
    switch (strike) {
        case 10: return LABEL_COLOR_RED;
        case 9: return LABEL_COLOR_YELLOW;
        case 8: return LABEL_COLOR_PURPLE;
        case 7:
        case 6: return LABEL_COLOR_BLUE;
    }
    return LABEL_COLOR_GREEN;
}

namespace {

class tzGoldenTouchWnd : public qnBaseWnd {
public:
    tzGoldenTouchWnd() : qnBaseWnd("offers/shops/goldentouch") {
        money({EMoneyType::Diamond});
        onEvent(Event_Exchange_Money_Ack, [this](const GS_Exchange_Money_Ack& ack) {
            // Redrawn even if the answer brings no award, as the price and the number left may
            // have changed. Of several awards only the last is celebrated.
            fill();
            if (ack.AwardList && !ack.AwardList->empty()) celebrate(ack.AwardList->back(), int(ack.Strike));
        });
        onEvent(Event_Role_VipLevelUp, [this](int) { fill(); });  // diamonds bought on the way may bring one
    }

    void refresh(int money) {
        money_ = money;
        fill();
        // Ended before the award is hidden, because the steps of this animation show and hide it
        // themselves.
        run("award").end();
        show("award", false);
    }

private:
    MoneyExchange today() const {
        MoneyExchange today = getExchangeMax(money_);
        // A cap of 0 counts as no daily limit: fill then leaves out the number left and doesn't
        // block the button.
        if (money_ == EMoneyType::BarGeneral) today.cap = 0;
        return today;
    }
    AwardInfo price() const {
        auto& row = qnMoneyExchangeTable[money_];
        // The price of the next press: after 2 exchanges today it is costOf(3). A Count of 0 makes
        // the press free.
        return {EResourceType::Money, row.costId, row.costOf(today().used + 1)};
    }

    void fill() {
        std::string icon = getAwardIconPath(EResourceType::Money, money_);
        for (Node* piece : part("heap").children()) Panel(*piece).picture("", icon);
        picture("gainIcon", icon);
        text("gain", formatMoney(qnMoneyExchangeTable[money_].count));
        text("desc", getAwardDesc(EResourceType::Money, money_));
        text("left", today().cap ? getStringTable(10449, today().left(), today().cap) : "");  // "Left today: %d/%d"
        cost("price", price());
        say("use", price().Count ? 10246 : 10245);  // "Exchange", "Free"
        picture("use", price().Count ? "ui/button_orange" : "ui/button_green");
        const bool allMade = today().cap && !today().left();
        onTap("use", allMade ? 10445 : 0, [this] {  // "No exchanges left today."
            // The price is worked out again on the tap, not taken from what was drawn.
            if (afford(price())) send(GS_Exchange_Money_Req{.MoneyType = money_});
        });
    }

    void celebrate(const AwardInfo& award, int strike) {
        item("gained").refreshAward(award);
        g_Audio->playSound(AudioDefine::UI_AWARD);
        run().play("", "touch");
        run("award").act("", ::show()).play("", "float").act("", ::show(false));
        show("strike", false);
        Sequence& burst = run("strike");
        // A strike of 1 or less is an ordinary exchange, and its label stays hidden.
        if (strike <= 1) return;
        say("strike", 10447, strike);  // "Lucky strike x%d!"
        Label& label = part<Label>("strike");
        TextStyle style = label.style();
        style.color = strikeColor(strike).top;
        style.colorBottom = strikeColor(strike).bottom;
        label.setStyle(style);
        // The label starts at as many times its normal size as the strike is high, so a strike of
        // 8 starts at scale 8. It appears after 0.2 seconds and shrinks to 1 in another 0.2.
        label.scale = {float(strike), float(strike)};
        burst.wait(0.2f).act("", ::show()).act("", scaleTo(0.2f, 1));
    }

    int money_ = EMoneyType::Gold;
};

}

void showGoldenTouch(int money) { openWnd<tzGoldenTouchWnd>(money); }
// Any page but tili leads to gold, an empty one included.
LINK(exchange) { showGoldenTouch(page == "tili" ? EMoneyType::Tili : EMoneyType::Gold); }

WINDOW(tzGoldenTouchWnd, [] { showGoldenTouch(EMoneyType::Gold); })
