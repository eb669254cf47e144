// The feast: at set hours a dish of stamina is served, and waits until the player collects it.
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/offers/activity/activity_handler.h"
#include "game/offers/events/event_wnd.h"

// From a full day up the time has another format than hours, minutes and seconds.
static std::string timeLeft(double seconds) {
    return seconds >= SecondsOfADay ? getPassTime1(seconds) : SprintfHHMMSS(seconds);
}

static void showPack(Panel dish, const TiliPack& pack) {
    constexpr int Dishes = 5;
    // The hour picks the picture, so a pack keeps its dish wherever it stands in the list. Hour 12
    // gives 12 % 5 + 1 = 3.
    dish.picture("food", format("activity/dish/%d", pack.TiliTm / SecondsOfAnHour % Dishes + 1));
    dish.text("amount", "+%d", pack.TiliCount);
    // Runs again each second, so a cooking dish turns ready without a refill. The time left is
    // held at 0 once the hour has passed.
    dish.everySecond("time", [=] {
        dish.state("", secondsUntil(pack.TiliTm) > 0 ? "cooking" : "");
        dish.text("left", timeLeft(std::max(0., secondsUntil(pack.TiliTm))));
    });
    // The time is checked at the tap, not at the fill. A tap on a dish that still cooks sends
    // nothing.
    dish.onTap("take", [pack] {
        if (secondsUntil(pack.TiliTm) <= 0) send(GS_Activity_TiliBankAward_Req{pack.TiliTm});
    });
}

namespace {
class tzActivityWnd_Tili : public qnBaseWnd {
public:
    tzActivityWnd_Tili() : qnBaseWnd("offers/activity/tili", {.full = true, .outside = ""}) {
        money({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
        showEventHead(*this, EOperateType::DailyTili);
        onTap("getAll", [] { send(GS_Activity_TiliBankAwardAll_Req{}); });
        onEvent(Event_Activity_Ack, [this] { refresh(); });
        // When the next dish is due, the refresh moves it to those that wait and picks a new one.
        // The test is strict like the one in refresh, so the dish is no longer chosen as next.
        everySecond("next", [this] {
            if (next_ && secondsUntil(next_->TiliTm) < 0) refresh();
        });
    }

    // Shows the dishes that wait, and the next one to come.
    void refresh() {
        auto& bank = g_GameData::ActivityInfo->TiliBank;
        std::vector<TiliPack> shown;
        next_.reset();
        // Without a bank the list is empty. Of the packs still to come, only the first in list
        // order is kept.
        for (const TiliPack& pack : bank.value_or(TiliBank{}).TiliList)
            if (secondsUntil(pack.TiliTm) < 0) shown.push_back(pack);
            else if (!next_) next_ = pack;
        // Count and button come before next_ is added to the list, so they cover only dishes that
        // can be collected.
        if (bank) text("count", "%d/%d", shown.size(), bank->MaxCount);
        enable("getAll", !shown.empty());
        if (next_) shown.push_back(*next_);
        list("packs").fill(shown, [](Panel dish, const TiliPack& pack, int place) {
            dish.root().id = format("pack%d", place + 1);
            showPack(dish, pack);
        });
    }

private:
    // A copy, so it stays valid when ActivityInfo is replaced.
    std::optional<TiliPack> next_;
};
}

void showActivityTiliWnd() { openWnd<tzActivityWnd_Tili>(); }
WINDOW(tzActivityWnd_Tili, [] { showActivityTiliWnd(); })
