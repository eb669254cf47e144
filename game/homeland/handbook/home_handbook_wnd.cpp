// The handbook of buildings: each level reached is worth points, and points earn awards.
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/task_row.h"
#include "game/homeland/building/attributes.h"
#include "game/homeland/windows.h"

static const HomeHandBook& book() { return homeland().HandBook; }

// Shows the level whose points can be collected, or else the highest one collected.
static void showCard(Panel card, const HomeBuildRow* kind) {
    auto* entry = home->getHandBookByType(kind->type);
    // Reach is the level attained and Record the level already collected, so points wait while
    // Reach is ahead.
    bool waits = entry && entry->Reach > entry->Record;
    // The flag adds 0 or 1, so levels are offered one at a time: Record 3 with Reach 5 shows level
    // 4, and with Reach 3 it shows level 3. A kind without an entry shows the picture and points
    // of level 1.
    int level = entry ? entry->Record + waits : 1;
    card.state("", !entry ? "unknown" : waits ? "waits" : "");
    card.text("name", kind->name);
    card.text("level", entry ? format("Lv.%d", level) : "");
    showBuildPicture(card, kind->type, level);
    card.text("points", "+%d", homeBuildUpgradeRecords(kind->type, level).handBook);
    card.badge("face", [waits] { return waits; });
    // The request names the kind of building but not the level.
    card.onTap("collect", [type = kind->type] { send(GS_Homeland_HandBookScore_Req{type}); });
}

static void showTarget(Panel row, const HomeHandBookRow& target) {
    bool reached = target.score <= book().TotalScore;
    // An award already taken counts before the score does. With a total of 120, a target of 100 is
    // YES until it is taken and END afterwards, while a target of 150 is NO.
    int state = home->isGainByScore(target.score) ? ECommonState::END : reached ? ECommonState::YES : ECommonState::NO;
    row.state("", reached ? "" : "short");
    row.text("owned", book().TotalScore);
    row.text("needed", "/" + formatMoney2(target.score));
    row.slots("awards").fill(target.awardList);
    row.claim("get", state, [score = target.score] { send(GS_Homeland_HandBookTargetAward_Req{score}); });
    row.badge("button", [state] { return state == ECommonState::YES; });
}

namespace {
class tzHomeLandAwardWnd : public qnBaseWnd {
public:
    tzHomeLandAwardWnd() : qnBaseWnd("homeland/homeland_award") {
        onEvent(Event_Homeland_HandBook_Ack, [this] { refresh(); });
    }
    void refresh() {
        auto* next = home->getNextRecord();
        // The row's index is its distance from the start of the table, so getNextRecord has to
        // point into that same table. Without a next target the index is 0 and the list is not
        // scrolled.
        int first = next ? int(next - homeHandBookRecords.records().data()) : 0;
        list("targets").fill(homeHandBookRecords, showTarget);
        // Indexes 0 to 6 fit without scrolling. For index 7 the list scrolls to row 2, so rows 2
        // to 8 are in view and the target is the last but one.
        if (first >= RowsInView)
            list("targets").scrollTo(first + 2 - RowsInView);  // the one after it is the last in view
    }

private:
    static constexpr int RowsInView = 7;
};

// This window and the award window listen to the same answer, so collecting in either brings both
// up to date.
class tzHomeLandHandbookWnd : public qnBaseWnd {
public:
    tzHomeLandHandbookWnd() : qnBaseWnd("homeland/homeland_handbook", {.full = true, .outside = ""}) {
        onTap("awards", [] { openWnd<tzHomeLandAwardWnd>(); });
        onEvent(Event_Homeland_HandBook_Ack, [this] { refresh(); });
    }
    void refresh() {
        auto* next = home->getNextRecord();
        // Once there is no next target, the progress text is blank.
        text("progress", next ? format("%d/%d", book().TotalScore, next->score) : "");
        showCappedBar(*this, "bar", book().TotalScore, next ? next->score : 0, 99.9);
        badge("awards", [] { return home->hasHandbookTargetNotify(); });
        list("cards").fill(getHandbookRecords(), showCard);
    }
};
}

void showHomeLandHandbookWnd() { openWnd<tzHomeLandHandbookWnd>(); }

WINDOW(tzHomeLandHandbookWnd, [] { withHomeland(showHomeLandHandbookWnd); })
WINDOW(tzHomeLandAwardWnd, [] { withHomeland([] { openWnd<tzHomeLandAwardWnd>(); }); })
