// A new player's gifts: one for each day of the first week, then seven more during the first month.
#include "game/common/foundation/message.h"
#include "game/common/tables/event_tables.h"
#include "game/common/text/formats.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/offers/activity/activity_handler.h"

using g_Self::kActivityHandler;
using State = ECommonState;
using Days = std::vector<const NoviceLoginRow*>;

// The number of cells on a page, and also the last day of the first page.
constexpr int Cells = 7;

// Returns pointers to the table's rows, in table order. The first page takes days up to 7, the
// later one those above 7, and neither takes more than seven.
static Days daysOf(bool later) {
    Days days;
    for (const NoviceLoginRow& row : qnNoviceLoginTable)
        if ((row.day > Cells) == later && days.size() < Cells) days.push_back(&row);
    return days;
}

static bool waits(const NoviceLoginRow* row) { return kActivityHandler->getNoviceLoginState(row->day) == State::YES; }

// The cell of the day that the countdown leads to, -1 if there is none.
static int markedCell(const Days& days, bool later) {
    int today = kActivityHandler->getCreateDay(), from = later ? kActivityHandler->getNoviceLoginMainDay() : today;
    auto found = std::ranges::find(days, from, &NoviceLoginRow::day);
    // No cell is marked once today has reached the page's last day. In the first week this also
    // keeps the step to the following cell within the page.
    if (found == days.end() || today >= days.back()->day) return -1;
    // In the first week the mark goes to the cell after today: on day 3 that is index 2 + 1, the
    // cell of day 4. On the later page the main day is marked itself, unless its award is waiting;
    // then the cell after it is.
    return int(found - days.begin()) + (!later || waits(*found) ? 1 : 0);
}

static bool hasRoomForNames() {
    using enum ELanguageType;
    return !std::ranges::count(std::array{de, fr, spa, pt}, g_eLanguage);
}

static void showDay(Panel cell, const NoviceLoginRow& row, bool isGreat, bool marked) {
    cell.say("day", 11444, getNumberBig(row.day));  // "Day %s"
    // Only the first award of a day is shown.
    if (!row.awardList.empty()) {
        const AwardInfo& award = row.awardList.front();
        cell.item("award").refreshAward(award, {.name = false, .effect = isGreat});
        cell.text("name", getAwardName(award.Type, award.Id));
    }
    cell.show("name", hasRoomForNames());
    cell.state("", waits(&row) ? "waits" : kActivityHandler->getNoviceLoginState(row.day) == State::END ? "taken" : "");
    // Unmarked cells run this too: their empty time hides a marker left from before the last
    // refresh.
    cell.everySecond("time", [cell, marked] {
        std::string time = marked ? kActivityHandler->getNoviceLoginNextTime() : "";
        cell.show("marker", !time.empty());
        cell.text("time", time);
    });
}

namespace {
// Shows one page of seven days at a time. Claiming day 7 makes the refresh that follows the answer
// switch to the later page, with its own title, slogan and banner.
class tzLoginAwardWnd : public qnBaseWnd {
public:
    tzLoginAwardWnd() : qnBaseWnd("offers/activity/login_award") {
        // The request names no day.
        onTap("get", [] { send(GS_Activity_NoviceLogin_Req{}); });
        onEvent(Event_Activity_Ack, [this] { refresh(); });
    }

    void refresh() {
        bool later = kActivityHandler->isFirstWeekClaimed();
        const OperateClientRow& look =
            qnOperateClientTable[later ? EOperateType::LoginAward30 : EOperateType::LoginAward];
        text("title", look.name);
        text("slogan", look.desc);
        picture("banner", look.banner);
        Days days = daysOf(later);
        int marked = markedCell(days, later);
        for (int place = 0; place < std::ssize(days); ++place) {
            Panel cell = panel(format("day%d", place + 1));
            // The seventh cell stands out on both pages, with an effect on its award.
            bool isGreat = place == Cells - 1;
            cell.picture("sheet", later || isGreat ? "image/tz_activity/loginaward/loginaward_cell30.png" : "ui/cell");
            showDay(cell, *days[place], isGreat, place == marked);
        }
        // Looks only at the days on the page shown; an award waiting on the other page doesn't
        // enable the button.
        bool canClaim = std::ranges::any_of(days, waits);
        enable("get", canClaim);
        badge("get", [canClaim] { return canClaim; });
    }
};
}

void showLoginAwardWnd() { openWnd<tzLoginAwardWnd>(); }
WINDOW(tzLoginAwardWnd, [] { showLoginAwardWnd(); })
