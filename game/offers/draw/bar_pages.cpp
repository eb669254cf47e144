// The pools from which heroes are drawn one or ten at a time: the normal one, the banner's and the seasons'
#include "game/common/foundation/message.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/season_tables.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/item.h"
#include "game/common/window/stroll.h"
#include "game/common/window/task_row.h"
#include "game/offers/draw/bar_handler.h"
#include "game/offers/draw/bar_page.h"
#include "game/offers/season/season_handler.h"

using g_Self::kBarHandler;

// The normal pool's own stages. The other pages take a scene id from their table rows.
constexpr int TavernScene = 129, NoviceScene = 130;

// Every refresh of a page comes through here, and a refresh follows each server answer, so a scene
// that already stands on the stage isn't loaded again.
void BarPage::showScene(int sceneId) const {
    auto& scene = part<qnCombatScene>("scene");
    if (scene.getSceneId() != sceneId) scene.load(sceneId);
}

// A free draw shows price 0 on a green button. Ten draws cost ManyDraws tickets whatever ofOne is,
// and the free draw doesn't lower that.
void BarPage::showPrices(int ofOne) const {
    cost("btnOne", ticket(), isFree() ? 0 : ofOne);
    picture("btnOne", isFree() ? "ui/button_green" : "ui/button_blue");
    cost("btnTen", ticket(), ManyDraws);
}

namespace {
// With a reward each time a number of draws is reached
class TargetPage : public BarPage {
public:
    TargetPage(const Panel& wnd, int barType) : BarPage(wnd), barType_(barType) {}
    int ticket() const override { return getBarTicket(barType_); }
    void onBar(int count) override { kBarHandler->draw(barType_, count); }
    void onPool() override { showBarPoolWnd(barType_, pool().SpecialId); }

protected:
    // A pool missing from the player's data comes back as a default BarPoolInfo, so callers read
    // its fields without a check. The result is a copy, so don't keep references into it.
    BarPoolInfo pool() const { return getBarPool(barType_).value_or(BarPoolInfo{}); }

    // The part of refresh() that the normal and the banner's pool share. Title, state and scene
    // are left to the derived page.
    void showPool(const std::vector<int>& heroes) const {
        part<Stroll>("guests").refresh(heroes);
        part<Stroll>("guests").talkNowAndThen();
        text("rare", kBarHandler->getRareText(barType_));
        showPrices();
        show("target", pool().TargetAward.has_value());
        // The target is copied out, because the pool it comes from is a temporary that is gone
        // before showTarget() runs.
        if (auto target = pool().TargetAward) showTarget(*target);
    }

private:
    void showTarget(const BarTarget& target) const {
        showCappedBar(*this, "progress", target.Count, target.Target);
        text("count", "%d/%d", target.Count, target.Target);
        show("light", target.reached());
        show("claim", target.reached());
        slots("award").fill(target.AwardList);
        // Only the type is captured, so the handler depends on neither the page nor this target.
        // The answer reaches the page through the window, which refreshes it on
        // Event_BarTarget_Ack.
        onTap("claim", [type = barType_] { send(GS_Bar_TargetAward_Req{.BarType = type}); });
    }

    const int barType_;
};

class tzBarWnd_Normal : public TargetPage {
public:
    explicit tzBarWnd_Normal(const Panel& wnd) : TargetPage(wnd, EBarType::Normal) {}
    bool isFree() const override { return pool().DailyFree == ECommonState::YES; }

    // Novices draw from the same pool type, with the same ticket and the same heroes on show. Only
    // the state, title and scene differ.
    void refresh() override {
        bool novice = kBarHandler->isXinShouBar();
        state("", novice ? "novice" : "pool");
        say("title", novice ? 11671 : 11670);  // "First recruits", "Recruit"
        showScene(novice ? NoviceScene : TavernScene);
        showPool(kBarBaseTable->normal.showHeroId);
    }
    // Nothing is written while a draw is free. The line is then blank because the window empties
    // "nextFree" before each refresh().
    void onFrameUpdate() override {
        if (!isFree())
            say("nextFree", 10068, g_Self::kTimeHandler->getRefreshLeftTime());  // "Free recruits return in %s"
    }
};

class tzBarWnd_Special : public TargetPage {
public:
    explicit tzBarWnd_Special(const Panel& wnd) : TargetPage(wnd, EBarType::Special) {}

    // The banner is found by the pool's SpecialId. A banner without a scene of its own leaves the
    // stage as it was.
    void refresh() override {
        const BarSpecialHeroRow& banner = qnBarSpecialHeroTable[pool().SpecialId];
        state("", "special");
        text("title", banner.name);
        if (banner.sceneId > 0) showScene(banner.sceneId);
        showPool(banner.getHeroIdList());
    }
    // No clock is asked: the page is over once the player's data hold no Special pool.
    bool isOver() const override { return !g_GameData::BarInfo->Special; }
};

// The monthly season, or the newcomer's own
class tzBarWnd_Season : public BarPage {
public:
    tzBarWnd_Season(const Panel& wnd, bool newer) : BarPage(wnd), newer_(newer) {}
    int ticket() const override { return EMoneyType::SeasonHeroJade; }

    // Without a pool, or without a row for its list, the heroes and the "rare" line are emptied
    // before the early return, so nothing stays from an earlier season. Past that return
    // season.pool is set, since list is only looked up when there is a pool.
    void refresh() override {
        SeasonDraw season = getSeasonDraw(newer_);
        auto* list = season.pool ? qnSeasonHeroListTable.getRecord(season.list) : nullptr;
        state("", "season");
        say("title", 11774);  // "Season heroes"
        showPrices();
        showHeroes(list ? list->getHeroIdList() : std::vector<int>{});
        text("rare", "");
        if (!list) return;
        showScene(list->sceneId);
        text("rare", getLayoutTable("%s comes within %d calls"), qnHeroTable[list->mainHero].name(),
             season.pool->RareHit);
    }

    void onBar(int count) override { kBarHandler->drawSeason(newer_, count); }
    // The season is fetched anew at the tap, as it may have ended since the last refresh.
    // onScore() does the same.
    void onPool() override {
        SeasonDraw season = getSeasonDraw(newer_);
        if (season.runsOrTip() && season.pool) showBarPoolWnd(EBarType::Season, season.list);
    }
    void onScore() override {
        if (getSeasonDraw(newer_).runsOrTip()) showSeasonScoreWnd();
    }

    bool hasScoreGift() const override {
        return newer_ ? g_Self::kSeasonNewerHandler->hasSeasonHeroScoreNotify()
                      : g_Self::kSeasonHandler->hasSeasonHeroScoreNotify(ESeasonHeroType::First);
    }
    // The two seasons end differently at exactly 0 seconds left: the newcomer's page closes the
    // window, the monthly one stays until the value is negative.
    bool isOver() const override {
        if (newer_) return g_Self::kSeasonNewerHandler->getSeasonLeftTime() <= 0;  // 0: its record is gone
        return g_Self::kSeasonHandler->getSeasonLeftTime() < 0;
    }

private:
    // The first hero has the front of the stage to itself.
    void showHeroes(const std::vector<int>& heroes) const {
        // Adds 1 if there are heroes, else 0, so an empty list is never stepped past its end.
        // Heroes 5, 6, 7 give {5} in front and {6, 7} behind; an empty list gives two empty
        // ranges.
        auto others = heroes.begin() + !heroes.empty();
        part<Stroll>("mainHero").refreshNamed({heroes.begin(), others});
        part<Stroll>("otherHeroes").refreshNamed({others, heroes.end()});
        part<Stroll>("mainHero").talkNowAndThen(&part<Stroll>("otherHeroes"));
    }

    // Picks the handler and the season's data in each method, so one class serves both seasons.
    const bool newer_;
};
}

// The page classes stay private to these lines; the window only knows them as BarPage.
std::unique_ptr<BarPage> createBarNormal(const Panel& wnd) { return std::make_unique<tzBarWnd_Normal>(wnd); }
std::unique_ptr<BarPage> createBarSpecial(const Panel& wnd) { return std::make_unique<tzBarWnd_Special>(wnd); }
std::unique_ptr<BarPage> createBarSeason(const Panel& wnd) { return std::make_unique<tzBarWnd_Season>(wnd, false); }
std::unique_ptr<BarPage> createBarSeasonNewer(const Panel& wnd) { return std::make_unique<tzBarWnd_Season>(wnd, true); }
