/*
 * Shows the player what he has received, or could receive, in a window that suits the number and
 * the occasion. The functions at the end pass a list of awards to openWnd, and the window's
 * refresh() turns it into icons. The strip fades out by itself, while the other windows stay until
 * they are closed. Windows that present fresh awards hold back further news; the strip lets go of
 * it before it has faded. Lists that don't fit the folded window are sent on to the strip or to
 * the large window.
 */
#include "game/common/awards/awards.h"

#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/tables/resource_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/common/window/model_wnd.h"
#include "game/common/window/news.h"

// Only Chinese names are short enough to stand side by side.
static ItemShow shortNames() { return {.name = isLanguageZh()}; }
static void ring() { g_Audio->playSound(AudioDefine::UI_AWARD); }

namespace {
class tzAwardWnd : public qnBaseWnd {
public:
    tzAwardWnd()
        : qnBaseWnd("common/awardshow", {.modal = false, .retain = Retain::Lv3, .back = false, .holdsNews = true}) {}
    void onShow() override { root().touchable = false; }
    // Replaces the fixed option by a state that changes during the animation, so that the next
    // awards needn't wait for the strip to vanish.
    bool holdsNews() const override { return !isRead_; }

    void refresh(const AwardList& awards, float below) {
        // A new list may arrive while the last one is still floating. The old animation is stopped
        // and the strip made invisible first, or its remaining steps would go on moving and hiding
        // the new awards.
        Node& strip = part("strip");
        strip.stop("float");
        strip.opacity = 0;
        isRead_ = false;
        // After the initial delay the strip stands still for 0.9 seconds, then rises by 60 and
        // fades for 1.5 seconds, and closes. It counts as read after the 0.9 seconds if
        // waitingNews() is above 1, otherwise 0.6 seconds into the fading. The awards are captured
        // by copy, because the caller's list may be gone when the delay is over.
        strip.run(
            sequence(delay(g_AwardShowDelayTime), call([=, this, &strip] {
                         slots("awards").fill(awards, shortNames());
                         slots("awards").appear(0.07f);
                         if (strip.home) strip.position.y = strip.home->y - below;
                         strip.opacity = 1;
                         ring();
                     }),
                     delay(0.9f), call([this] { isRead_ = waitingNews() > 1; }),
                     together(sequence(delay(0.6f), call([this] { isRead_ = true; })), fadeTo(1.5f, 0, Ease::In),
                              tween(1.5f, [=](Node& node,
                                              float part) { node.position.y = node.home->y - below + 60 * part; })),
                     call([this] { hide(); })),
            "float");
    }

private:
    bool isRead_ = false;  // the next awards may take its place, sooner if there are several
};

class tzAwardTenWnd : public qnBaseWnd {
public:
    tzAwardTenWnd() : qnBaseWnd("common/awardtenshow", {.back = false, .holdsNews = true}) {}
    void refresh(const AwardList& awards) {
        slots("awards").fill(awards, shortNames());
        slots("awards").appear();
        ring();
    }
};

class tzAwardMuchWnd : public qnBaseWnd {
public:
    tzAwardMuchWnd() : qnBaseWnd("common/awardmuchshow", {.back = false, .holdsNews = true}) {}
    void refresh(const AwardList& awards) {
        constexpr int Columns = 5, RowsInSight = 5;
        // Rounds up to whole rows: 12 awards need 3 rows, and the list becomes 372 high. 40 awards
        // need 8, but the height stops at 5 rows, which is 620.
        int rows = (int(awards.size()) + Columns - 1) / Columns;
        part("awards").setSize({640, 124.f * float(std::min(rows, RowsInSight))});
        list("awards").fill(
            awards, [](Panel cell, const AwardInfo& award) { cell.item("").refreshAward(award, {.name = false}); });
        ring();
    }
};

class tzAwardFoldWnd : public qnBaseWnd {
public:
    tzAwardFoldWnd()
        : qnBaseWnd("common/awardfoldshow", {.back = false, .outside = "title", .holdsNews = true}) {
    }  // closes on a tap anywhere but on an icon

    void refresh(const AwardList& awards) {
        constexpr float Each = 0.125f;
        // Icons per row, from the top
        static constexpr std::array<std::size_t, 3> patterns[] = {
            {}, {1}, {2}, {3}, {4}, {2, 3}, {3, 3}, {3, 4}, {3, 2, 3}, {2, 4, 3}, {3, 4, 3}};
        auto next = awards.begin();
        float wait = 0;
        for (int row = 0; row < 3; ++row) {
            // The number of awards picks the pattern: 8 awards stand in rows of 3, 2 and 3. The
            // counts of a pattern add up to its index, so `next` ends exactly at the end of the
            // list. The patterns stop at 10, and a longer list would read past them, so
            // showAwardFoldWnd() must keep it away. A row with a count of 0 is hidden.
            auto count = patterns[awards.size()][row];
            auto places = slots("row" + std::to_string(row + 1));
            places.places.visible = count > 0;
            places.fill(AwardList(next, next + count), {.name = false, .effect = true});
            // A row starts when the one above has finished: after 3 icons at 0.125 seconds each,
            // the second row waits 0.375 seconds.
            places.appear(Each, wait);
            next += count;
            wait += Each * float(count);
        }
        ring();
        // The model window stays up until the last icon's turn is over, one second for 8 icons.
        // onHide() takes it away as well, in case the player closes this window sooner.
        showModelWnd();
        run().wait(wait).then(hideModelWnd);
    }
    void onHide() override { hideModelWnd(); }
};

class tzAwardPreviewWnd : public qnBaseWnd {
public:
    tzAwardPreviewWnd() : qnBaseWnd("common/award_preview") {}
    void refresh(const AwardList& awards, std::optional<int> randBox) {
        list("awards").fill(awards, [randBox](Panel cell, const AwardInfo& award) {
            tzItem& item = cell.item("");
            // An award with a count of 0 is shown without a number.
            item.refreshAward(award, {.name = false, .count = award.Count > 0});
            // For a random box the number's place shows the chance of the award instead. This
            // follows refreshAward(), which fills the icon from the award.
            if (randBox) item.setItemNumber(getRateString(*randBox, award.Type, award.Id));
        });
    }
};

class tzOnlineAwardWnd : public qnBaseWnd {
public:
    tzOnlineAwardWnd() : qnBaseWnd("common/online_award") {}
    void refresh(const AwardList& awards, std::string_view title) {
        // An empty title stands for the general one.
        text("title", title.empty() ? getStringTable(11057) : title);  // "Your rewards"
        slots("awards").fill(awards, shortNames());
    }
};
}

void showAwardWnd(const AwardList& awards, float below) { openWnd<tzAwardWnd>(awards, below); }
void showAwardTenWnd(const AwardList& awards) { openWnd<tzAwardTenWnd>(awards); }
void showAwardMuchWnd(const AwardList& awards) { openWnd<tzAwardMuchWnd>(awards); }
// The folded window has patterns for 1 to 10 awards. Longer lists go to the scrolling window, and
// an empty one to the strip.
void showAwardFoldWnd(const AwardList& awards) {
    if (awards.size() > 10) showAwardMuchWnd(awards);
    else if (awards.empty()) showAwardWnd(awards);
    else openWnd<tzAwardFoldWnd>(awards);
}
void showAwardPreviewWnd(const AwardList& awards, std::optional<int> randBox) {
    openWnd<tzAwardPreviewWnd>(awards, randBox);
}
void showOnlineAwardWnd(const AwardList& awards, std::string_view title) { openWnd<tzOnlineAwardWnd>(awards, title); }

// Begins with diamonds and a hero, then adds items until there are `count` awards or the table
// ends. The result never has fewer than two. The items' counts grow with their position: the third
// award has 14, the fourth 21.
static AwardList sample(std::size_t count) {
    AwardList awards{{EResourceType::Money, EMoneyType::Diamond, 100},
                     {EResourceType::Hero, qnHeroTable.begin()->id, 1}};
    for (auto& row : qnItemTable)
        if (awards.size() < count) awards.push_back({EResourceType::Item, row.id, std::int64_t(awards.size() * 7)});
    return awards;
}
WINDOW(tzAwardWnd, [] { showAwardWnd(sample(5)); })
WINDOW(tzAwardTenWnd, [] { showAwardTenWnd(sample(10)); })
WINDOW(tzAwardMuchWnd, [] { showAwardMuchWnd(sample(40)); })
WINDOW(tzAwardFoldWnd, [] { showAwardFoldWnd(sample(3)); })
WINDOW(tzAwardPreviewWnd, [] { showAwardPreviewWnd(sample(14)); })
WINDOW(tzOnlineAwardWnd, [] { showOnlineAwardWnd(sample(4)); })
