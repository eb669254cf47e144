// The tavern's page for limited-time heroes: one on the stage, the others as a row of heads
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/text/percent.h"
#include "game/common/window/count_dialog.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/money.h"
#include "game/offers/draw/bar_page.h"
#include "game/offers/draw/rate_wnd.h"
#include "game/offers/events/operate_handler.h"
#include "protocol/time_hero.h"

using g_Self::kOperateHandler;

// The need is only added while the hero isn't owned: 30 fragments of 80 read "30/80", but plain
// "30" once the player has the hero.
static std::string fragmentsOf(int hero) {
    // "Fragments:"
    auto owned = getStringTable(10069) + std::to_string(getResourceByType(EResourceType::HeroFrag, hero));
    return getHeroByTemplateId(hero) ? owned : format("%s/%d", owned, getHeroComposeNeed(hero).frag);
}

namespace {
class tzBarWnd_Time : public BarPage {
public:
    using BarPage::BarPage;
    int ticket() const override { return EMoneyType::LimitTimeHero; }
    // Compared with the clock at each call, so the draw turns free without any message from the
    // server.
    bool isFree() const override { return timeHeroInfo && secondsUntil(timeHeroInfo->BaseData.NextFreeTm) <= 0; }
    bool hasScoreGift() const override { return kOperateHandler->hasTimeHeroScoreGift(uuid()); }

    // Keeps the selected event as long as the handler still has it, and reads it again for fresh
    // numbers. Otherwise the first event takes its place. With no event at all the selection is
    // emptied, after which taps on the buttons do nothing.
    void refresh() override {
        auto events = kOperateHandler->getTimeHeroes();
        auto* chosen = kOperateHandler->getTimeHeroInfoByActId(uuid());
        if (!chosen && !events.empty()) chosen = events.front();
        state("", chosen ? "time" : "nobody");
        text("title", getLayoutTable("Guest of honour"));
        if (chosen) refreshCurHero(*chosen);
        else timeHeroInfo.reset();
    }

    // Prices are set here and not in refresh(), since the free draw arrives by the clock alone.
    // The window also calls this right after refresh(), so they don't lag by a second.
    void onFrameUpdate() override {
        if (!timeHeroInfo) return;
        showPrices(timeHeroInfo->BaseData.OnceCost);
        const double wait = secondsUntil(timeHeroInfo->BaseData.NextFreeTm);
        if (isFree()) say("nextFree", 10072);                                    // "Free now"
        else text("nextFree", getStringTable(10071) + SprintfHHMMSSNo24(wait));  // "Next free recruit:"
        text("eventTime", getPassTime1(secondsUntil(timeHeroInfo->BaseInfo.EndTm)));
    }

    // The count is ignored: each tap asks for one draw. The checks run in order: an ended event,
    // then a free or affordable draw, then the limit on buying tickets. So a player with too few
    // tickets gets the purchase window only if at least one more can be bought.
    void onBar(int) override {
        if (!timeHeroInfo) return;
        if (!kOperateHandler->isShowTime(timeHeroInfo->BaseInfo))
            return g_Bubble.bubbleInfo(10454);  // "This event is over."
        if (isFree() || hasEnoughMoney(ticket(), timeHeroInfo->BaseData.OnceCost))
            send(GS_Operate_LimitTimeHeroDraw_Req{.UUID = uuid()});
        else if (getExchangeMax(ticket()).left() < 1) g_Bubble.bubbleInfo(10441);  // "You have reached the limit."
        else showBuyMoneyWnd(ticket());
    }

    void onPool() override {
        if (!timeHeroInfo) return;
        std::vector<RateEntry> rates;
        // Each prize is shown with the selected hero's id, whatever its type. The division is done
        // in floating point, so a weight of 25 gives 0.25 and not 0.
        for (auto& prize : TimeHeroPrizes)
            rates.push_back({{prize.type, timeHeroInfo->BaseData.HeroTid, prize.count}, percent(prize.weight / 100.)});
        showRateWnd(rates);
    }

    void onScore() override {
        if (timeHeroInfo) showBarScoreWnd(uuid());
    }

private:
    GivenId uuid() const { return timeHeroInfo ? timeHeroInfo->BaseInfo.UUID : ""; }

    void refreshCurHero(const TimeHeroEvent& event) {
        // Must come before the heads are filled, because showHead() compares each of them with
        // uuid() to mark the chosen one.
        timeHeroInfo = event;
        const TimeHeroData& draws = event.BaseData;
        // A hero without a row hides the guest, but the points and fragments are still filled in.
        auto* hero = qnHeroTable.getRecord(draws.HeroTid);
        show("guest", hero);
        if (hero) showGuest(*hero);
        text("fragments", fragmentsOf(draws.HeroTid));
        text("leftScore", getStringTable(11192) + std::to_string(draws.LeftScore));  // "Points: "
        say("onceScore", 10070, draws.OnceScore);                                    // "+%d points for each recruit"
        auto events = kOperateHandler->getTimeHeroes();
        // With a single event there is nothing to choose from, so the row of heads is hidden.
        show("heads", events.size() > 1);
        slots("heads").fill(events, [this](Panel head, const TimeHeroEvent* other) { showHead(head, *other); });
    }

    void showGuest(const HeroRow& hero) {
        showScene(tzHeroCountryTable[hero.country].sceneid);
        part<qnHeroAvatar>("guestHero").refresh(hero.id);
        picture("guestRarity", getHeroRarityPath(hero.id));
        text("guestName", hero.name());
    }

    void showHead(Panel head, const TimeHeroEvent& event) {
        // The id is copied because the badge and the tap run later, when the event itself may have
        // been replaced.
        std::string id = event.BaseInfo.UUID;
        head.item("icon").refreshAward(EResourceType::Hero, event.BaseData.HeroTid, 1, {.name = false});
        head.show("chosen", id == uuid());
        head.badge(
            "", [id] { return kOperateHandler->hasTimeHeroBarGift(id) || kOperateHandler->hasTimeHeroScoreGift(id); });
        head.onTap("icon", [this, id] {
            // An event that has ended meanwhile leaves the selection as it was. refresh() then
            // works from timeHeroInfo, and onFrameUpdate() is called by hand because the window
            // doesn't know of this tap; prices and clocks would otherwise show the former hero's
            // until the next second.
            if (auto* chosen = kOperateHandler->getTimeHeroInfoByActId(id)) timeHeroInfo = *chosen;
            refresh();
            onFrameUpdate();
        });
    }

    // A copy, so it stays readable when the handler's events change. Empty means that no event is
    // on.
    std::optional<TimeHeroEvent> timeHeroInfo;  // the selected one, as last shown
};
}

std::unique_ptr<BarPage> createBarTime(const Panel& wnd) { return std::make_unique<tzBarWnd_Time>(wnd); }
