// The shop for the score of a season's draws. It sells one thing at a time.
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/link.h"
#include "game/common/window/set_handler.h"
#include "game/offers/season/season_handler.h"
#include "game/offers/shops/buy_confirm.h"
#include "protocol/season_draw.h"

using namespace g_Self;

constexpr int Bargains = 3;  // the first entries

ON_ACK(GS_Season_HeroScore, change, PUT_IN(SeasonInfo, SeasonHero), Event_Update_Season)
ON_ACK(GS_SeasonNewer_HeroScore, change, PUT_IN(SeasonNewerInfo, SeasonNewerHero), Event_Update_SeasonNewer)

static bool isNewer() { return kSeasonNewerHandler->isSeasonNewer(); }

static void showReminder(Panel row, int goods) {
    // The tap handler keeps the state read when the row was drawn. Sending the event draws the
    // rows anew; without it the next tap would write the same value again.
    bool reminds = kSetHandler->getSeasonHeroScoreState(goods);
    row.picture("tick", reminds ? "ui/check_on" : "ui/check");
    row.onTap("remind", [=] {
        kSetHandler->setSeasonHeroScoreState(goods, !reminds);
        Event_Update_Season.send();
    });
}

namespace {
class tzSeasonScoreWnd : public qnBaseWnd {
public:
    tzSeasonScoreWnd() : qnBaseWnd("offers/season_score") {
        money({EMoneyType::SeasonHeroScore});
        onEvent(Event_Update_Season, [this] { refresh(drawType); });
        onEvent(Event_Update_SeasonNewer, [this] { refresh(drawType); });
    }
    // The other methods ask isNewer() afresh, so the kind of season at opening is kept here for
    // refreshTime to compare with.
    void onShow() override { showsNewer_ = isNewer(); }

    void refresh(int type) {
        drawType = type;
        auto* pool =
            isNewer() ? kSeasonNewerHandler->getSeasonHeroDrawInfo() : kSeasonHandler->getSeasonHeroDrawInfo(type);
        // No draw info gives an empty list. The entries are a copy, so those without goods can be
        // removed; showRow and exchange both take the first award and need one to be there.
        auto entries = pool ? pool->ScoreList : std::vector<SeasonScoreEntry>{};
        std::erase_if(entries, [](auto& entry) { return entry.AwardList.empty(); });
        list("offers").fill(entries, [this](Panel row, const SeasonScoreEntry& entry) { showRow(row, entry); });
        everySecond("time", [this] { refreshTime(); });
    }

private:
    double leftTime(int type) const {
        return isNewer() ? kSeasonNewerHandler->getSeasonLeftTime() : kSeasonHandler->getSeasonLeftTime(type);
    }

    void refreshTime() {
        double left = leftTime(drawType);
        // Two clocks count here. When the time of drawType is up, the text says so but the window
        // stays; it closes once the clock of type 0 falls below zero, or when the player has moved
        // between the newcomer's season and the monthly one. For a newcomer both clocks are the
        // same, as the type is ignored.
        text("time", left > 0 ? getPassTime2(left) : getStringTable(10413));  // "Done"
        if (leftTime(0) < 0 || showsNewer_ != isNewer()) hide();              // the season on screen has ended
    }

    void showRow(Panel row, const SeasonScoreEntry& entry) {
        const AwardInfo& goods = entry.AwardList.front();
        row.item("goods").refreshAward(goods, {.name = false});
        row.text("name", getAwardName(goods.Type, goods.Id));
        row.quality("name", entry.soldOut() ? EQuality::White : getAwardQuality(goods.Type, goods.Id));
        // Compared with the entry's own Index, not its place in the list, so entries dropped in
        // refresh don't shift the bargains.
        row.show("bargain", entry.Index <= Bargains);
        row.show("stock", entry.Count < entry.LimitNum);
        // With a LimitNum of 5 and a Count of 2 it reads 3/5.
        row.text("stock", "%s%d/%d", getStringTable(11433), entry.LimitNum - entry.Count, entry.LimitNum);  // "Left: "
        showReminder(row, goods.Id);
        row.root().grey = entry.soldOut();
        row.cost("exchange", EMoneyType::SeasonHeroScore, entry.Score);
        row.enable("exchange", !entry.soldOut());
        row.badge("exchange", [entry] { return isScoreDue(entry); });
        // The entry is captured by value, since the list it comes from lives only during refresh.
        row.onTap("exchange", [this, entry] { exchange(entry); });
    }

    void exchange(const SeasonScoreEntry& entry) {
        // Checked on the tap, because the clock renews the text and not the buttons.
        if (leftTime(drawType) <= 0) return g_Bubble.bubbleInfo(10240);  // "It is over."
        // Draw type and index are fixed when the dialog opens, but the kind of season is asked
        // when the player confirms. The count is ignored, as one is sold at a time.
        auto buy = [type = drawType, index = entry.Index](int) {
            if (isNewer()) send(GS_SeasonNewer_HeroScore_Req{.Index = index});
            else send(GS_Season_HeroScore_Req{.DrawType = type, .Index = index});
        };
        showShopBuyConfirm({.type = EBuyConfirmType::SeasonScore,
                            .goods = entry.AwardList.front(),
                            .moneyType = EMoneyType::SeasonHeroScore,
                            .price = entry.Score,
                            .answered = &seasonChanged(),
                            .buy = buy});
    }

    int drawType = ESeasonHeroType::First;
    bool showsNewer_ = isNewer();
};
}

void showSeasonScoreWnd(int drawType) { openWnd<tzSeasonScoreWnd>(drawType); }
LINK(season_score) { showSeasonScoreWnd(); }
WINDOW(tzSeasonScoreWnd, [] { showSeasonScoreWnd(); })
