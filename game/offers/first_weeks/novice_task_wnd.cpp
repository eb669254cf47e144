// The windows of both tracks, and their messages.
#include "game/common/awards/target_track.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/sync.h"
#include "game/common/text/percent.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/common/window/money.h"
#include "game/common/window/task_row.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/offers/first_weeks/novice_task_handler.h"
#include "protocol/novice_task.h"

namespace {
// The requests of the two tracks have different types, so each window hands its own to the shared
// base. They are plain function pointers and can't capture the window.
struct Asks {
    void (*data)();
    void (*award)(int taskId);
    void (*target)(int score);
};

// Draws either track from its tables and the server's record. The derived windows change only
// which tasks are listed, when a day gets its check mark, and what is shown besides. The tabs, the
// track's event and the countdown's data all meet in fill.
class NoviceTaskWnd : public qnBaseWnd {
public:
    NoviceTaskWnd(NoviceTrack& track, std::string_view title, Asks asks)
        : qnBaseWnd("offers/novicetask", {.full = true, .retain = Retain::Lv3, .outside = "", .newTag = track.newTag}),
          track_(track),
          asks_(asks),
          hero_(getNoviceHero(track.targets)) {
        text("title", getLayoutTable(title));
        money({EMoneyType::Diamond});
        auto& row = qnHeroTable[hero_];
        part<qnHeroAvatar>("hero").refresh(hero_);
        text("heroName", row.name);
        picture("rarity", format("image/tz_icon/herotag/rarity%d.png", row.rarity));
        onTap("avatar", [this] { part<qnHeroAvatar>("hero").playRandomAnimation(); });
        onTap("introduce", [this] { showHeroIntroduceWnd(hero_); });
        // Tabs count from 0 and days from 1, hence the shift. The second function answers whether
        // the day may be opened.
        tabRow("days", [this](int) { fill(); }, [this](int day) { return opens(day + 1); });
        onEvent(track.changed, [this] {
            part<qnHeroAvatar>("hero").playShowOrWinAnimation();
            fill();
        });
    }
    // Relies on the tab row to call fill. The clamp matters when the day is outside the track: day
    // 9 selects the last tab, and day 0 or less the first.
    void refresh() { panel("days").selectTab(std::clamp(track_.today(), 1, 7) - 1); }
    void onRestoreRender() override { asks_.data(); }  // tasks may have been completed in the window above

protected:
    // 0 while no tab is selected, which fill checks for.
    int day() const { return panel("days").selectedTab() + 1; }
    virtual int showType() const { return 0; }
    virtual bool isDone(int day) const {
        // Also true for a day that has no tasks at all. Type 0 takes in the tasks of each type.
        return std::ranges::all_of(tasksOf(day, 0),
                                   [this](auto row) { return track_.task(row->id).State == ECommonState::END; });
    }
    virtual void fill() {
        // The first week's constructor selects a type, and so calls fill, before refresh has
        // selected a day.
        if (!day()) return;
        auto [owned, need] = std::pair(getResourceByType(EResourceType::HeroFrag, hero_),
                                       g_Self::kHeroFragHandler->getHeroNextNeeds(hero_));
        text("fragCount", "%d/%d", owned, need);
        bar("frags", double(owned), need);
        // Has to come before the code below, which reads the server's record without testing it.
        // The fragments above don't depend on the track and are updated even when it is over.
        if (!track_.isOpen()) return g_Bubble.bubbleInfo(10240);  // "It is over."
        countdown("time", double(track_.info->BaseInfo.EndTm));
        showTargets();
        showDays();
        list("tasks").fill(tasksOf(day(), showType()), [this](Panel cell, auto row) { showTask(cell, *row); });
        // Set only after an open track has been drawn, so a window that merely says that it is
        // over doesn't switch off the red point.
        track_.seen = true;
    }

    NoviceTrack& track_;

private:
    bool opens(int day) const {
        // On day 3, day 4 can be opened, and day 5 only brings the message.
        bool open = day <= track_.today() + 1;       // tomorrow's tasks can already be viewed
        if (!open) g_Bubble.bubbleInfo(11628, day);  // "Day %d isn't open yet."
        return open;
    }

    // The pointers lead into the table, so the rows aren't copied. Type 0 lets all types through.
    std::vector<const NoviceTaskRow*> tasksOf(int day, int type) const {
        std::vector<const NoviceTaskRow*> rows;
        for (auto& row : track_.tasks)
            if (row.day == day && (!type || row.showtype == type)) rows.push_back(&row);
        // Sorted by the rank of the state and then by id, so tasks of equal rank keep a fixed
        // order from one fill to the next.
        std::ranges::sort(rows, {},
                          [this](auto row) { return std::pair(taskRank(track_.task(row->id).State), row->id); });
        return rows;
    }

    void showTargets() {
        auto& reached = track_.info->TaskTarget;
        // Built anew at each fill, so the points and the boxes already taken always come from the
        // current record.
        TargetTrack way{.points = reached.Score, .taken = reached.ScoreRecord, .claim = asks_.target, .previews = true};
        for (auto& row : track_.targets) way.targets.push_back({row.score, row.awardList});
        showTargetTrack(panel("track"), way);
    }

    void showDays() {
        slots("days").fill(std::vector{1, 2, 3, 4, 5, 6, 7}, [this](Panel tab, int number) {
            // On day 3, days 5 to 7 are locked and day 4 is neither locked nor done. The test for
            // the day comes before isDone, so a coming day without tasks doesn't get a check mark.
            bool locked = number > track_.today() + 1, done = number <= track_.today() && isDone(number);
            bool named = number == day() && !done;  // beside the check mark there is only room for the number
            tab.text("", named ? getStringTable(11444, getNumberBig(number)) : std::to_string(number));  // "Day %s"
            tab.root().grey = locked;
            tab.part<Button>("").setIcon(locked ? "icon/lock" : done ? "icon/check" : "");
            tab.badge("", [this, number] { return track_.hasTaskNotify(number); });
        });
    }

    void showTask(Panel cell, const NoviceTaskRow& row) {
        // A task of tomorrow is listed but marked as later. The claim keeps only the task's id.
        showTaskRow(cell, track_.task(row.id),
                    {.desc = getTaskDesc(row.type, formatBossHurt(row.targetN), formatBossHurt(row.targetM)),
                     .awards = row.awardList,
                     .points = row.score,
                     .cap = 99,
                     .later = row.day > track_.today(),
                     .claim = [this, id = row.id] { asks_.award(id); }});
    }

    const Asks asks_;
    const int hero_;
};

// Adds tabs for the type of task. The third type has a discount offer, shown over the shared
// content for the selected day.
class tzNoviceTask7Wnd : public NoviceTaskWnd {
public:
    tzNoviceTask7Wnd()
        : NoviceTaskWnd(g_Self::kNoviceTaskHandler->week1, "First week",
                        {[] { send(GS_NoviceTask7_Data_Req{}); }, [](int id) { send(GS_NoviceTask7_Award_Req{id}); },
                         [](int score) { send(GS_NoviceTask7_TargetAward_Req{score}); }}) {
        // Selecting the tab runs fill at once. In this constructor's body the call already reaches
        // this class's own fill, whereas in the base's constructor it would not.
        tabRow("types", [this](int) { fill(); }).selectTab(0);
        for (int type : {1, 2})
            badge("type" + std::to_string(type), [this, type] { return track_.hasTaskNotify(day(), type); });
        // Shown until the offer has been looked at once in this window, and only for a day that
        // has come and whose offer isn't bought.
        badge("type3", [this] { return !offerSeen_ && day() <= track_.today() && !bought(day()); });
        onTap("buy", [this] { buy(); });
    }
    void onRestoreRender() override {
        // Only the first type asks the server again when the window comes back into view.
        if (showType() == 1) NoviceTaskWnd::onRestoreRender();
    }

protected:
    int showType() const override { return panel("types").selectedTab() + 1; }
    // Claiming all tasks isn't enough in this week: without the day's offer bought, the tab gets
    // no check mark.
    bool isDone(int day) const override { return NoviceTaskWnd::isDone(day) && bought(day); }
    void fill() override {
        // The base goes first and may stop early, when no day is selected or the track is over.
        // The offer's part below still runs, so it must not rely on the base having drawn its
        // content.
        NoviceTaskWnd::fill();
        bool offer = showType() == 3;
        show("offer", offer);
        if (!offer) return;
        // One flag for the whole window: looking at the offer of one day also quiets the mark on
        // the others.
        offerSeen_ = true;
        auto& goods = qnNoviceDiscount7Table[day()];
        // A day without goods has nothing to show, and the code below reads the first award.
        if (goods.awardList.empty()) return;
        state("offer", bought(day()) ? "sold" : "");
        item("goods").refreshAward(goods.awardList[0], {.effect = true});
        // A price of 300 instead of 1000 reads as 70 percent saved. The lower bound of 1 avoids a
        // division by zero when no old price is given.
        text("saved", "-" + percent(100 * (goods.showDiamond - goods.saleDiamond) / std::max(1, goods.showDiamond)));
        text("old", goods.showDiamond);
        cost("buy", EMoneyType::Diamond, goods.saleDiamond);
    }

private:
    static bool bought(int day) { return g_Self::kNoviceTaskHandler->isNoviceDiscountBought(day); }
    void buy() {
        // Tomorrow's tab can be opened, so its offer is in sight before it may be bought.
        if (day() > track_.today()) return g_Bubble.bubbleInfo(10237);  // "This opens tomorrow."
        if (afford(EMoneyType::Diamond, qnNoviceDiscount7Table[day()].saleDiamond))
            send(GS_NoviceTask7_Discount_Req{day()});
    }
    bool offerSeen_ = false;
};

class tzNoviceTask14Wnd : public NoviceTaskWnd {
public:
    tzNoviceTask14Wnd()
        : NoviceTaskWnd(g_Self::kNoviceTaskHandler->week2, "Second week",
                        {[] { send(GS_NoviceTask14_Data_Req{}); }, [](int id) { send(GS_NoviceTask14_Award_Req{id}); },
                         [](int score) { send(GS_NoviceTask14_TargetAward_Req{score}); }}) {
        // Both windows use the same layout, and this week has neither types nor an offer. As
        // showType stays 0, each day lists all its tasks.
        show("types", false);
        show("offer", false);
    }

protected:
    // Stricter than the base: on day 3, only days 1 and 2 can get a check mark, even if all of day
    // 3 has been claimed.
    bool isDone(int day) const override { return day < track_.today() && NoviceTaskWnd::isDone(day); }
};
}

template <class Wnd>
static void openOrTell(const auto& req, Event<>& changed) {
    // The request itself says what its answer is for: opening the window, or only new data, which
    // a window already open learns of through the track's event.
    if (req.open) openWnd<Wnd>();
    else changed.send();
}
// Only the data answers go through openOrTell. Those to claims and purchases raise the track's
// event directly and so don't open a window.
SYNC(GS_NoviceTask7_Data)
SYNC(GS_NoviceTask14_Data)
ON_ACK(GS_NoviceTask7_Data, PUT(NoviceTask7Info),
       [](auto&, auto& req) { openOrTell<tzNoviceTask7Wnd>(req, Event_Update_NoviceTask7Info); })
ON_ACK(GS_NoviceTask7_Award, change, PUT(NoviceTask7Info), Event_Update_NoviceTask7Info)
ON_ACK(GS_NoviceTask7_TargetAward, change, PUT(NoviceTask7Info), Event_Update_NoviceTask7Info)
ON_ACK(GS_NoviceTask7_Discount, change, PUT(NoviceTask7Info), Event_Update_NoviceTask7Info)
ON_ACK(GS_NoviceTask14_Data, PUT(NoviceTask14Info),
       [](auto&, auto& req) { openOrTell<tzNoviceTask14Wnd>(req, Event_Update_NoviceTask14Info); })
ON_ACK(GS_NoviceTask14_Award, change, PUT(NoviceTask14Info), Event_Update_NoviceTask14Info)
ON_ACK(GS_NoviceTask14_TargetAward, change, PUT(NoviceTask14Info), Event_Update_NoviceTask14Info)

WINDOW(tzNoviceTask7Wnd, [] { openWnd<tzNoviceTask7Wnd>(); })
WINDOW(tzNoviceTask14Wnd, [] { openWnd<tzNoviceTask14Wnd>(); })
