// The mirage's rules on four pages. On the first visit, the window closes only once all have been seen.
#include "game/common/window/base_wnd.h"
#include "game/common/window/set_handler.h"
#include "game/modes/mirage/mirage_wnds.h"

// Text ids in page order. The number of pages follows from this list, so a further text also needs
// its picture, here mirage_rule5.jpg.
constexpr std::array PageTexts{19401, 11938, 11939, 19402};
constexpr int Pages = PageTexts.size();

namespace {
class tzMirageRuleWnd : public qnBaseWnd {
public:
    tzMirageRuleWnd() : qnBaseWnd("modes/mirage_rule", {.outside = "", .begins = true}) {
        // Pages is added first because the remainder of a negative number is negative in C++. From
        // page 0 this gives (0 + 4 - 1) % 4 = 3, the last page.
        onTap("left", [this] { showPage((page_ + Pages - 1) % Pages); });
        onTap("right", [this] { showPage((page_ + 1) % Pages); });
        onTap("anywhere", [this] { onTouchTest(); });
    }
    void refresh() { showPage(0); }
    void onHide() override { g_Self::kSetHandler->setMirageFirstInState(); }

private:
    void showPage(int page) {
        page_ = page;
        seen_[page] = true;
        picture("picture", format("image/tz_mirage/mirage_rule%d.jpg", page + 1));
        say("text", PageTexts[page]);
        slots("dots").fill(PageTexts, [page](Panel dot, int, int index) {
            dot.picture("", format("image/tz_task/task_point%d.png", int(index == page)));
        });
    }

    // On the first visit, a tap leads to the first page not yet seen: after pages 0 and 3, to page
    // 1. Otherwise it closes the window and has the mirage's screen refresh.
    void onTouchTest() {
        auto unseen = std::ranges::find(seen_, false);
        if (g_Self::kSetHandler->getMirageFirstInState() && unseen != seen_.end())
            return showPage(int(unseen - seen_.begin()));
        hide();
        Event_Update_MirageInfo.send();
    }

    int page_ = 0;
    std::array<bool, Pages> seen_{};
};
}

void showMirageRuleWnd() { openWnd<tzMirageRuleWnd>(); }
WINDOW(tzMirageRuleWnd, showMirageRuleWnd)
