/*
 * Shows the news pages that apply to the given time and the last server, one per tap, and then
 * lets the offers follow. Opening the window starts at the first row of subjectTable. A tap on the
 * button or outside moves on, and when no page is left the window hides, which hands the offers to
 * news().
 */
#include "game/city/main_screen/news_wnd.h"

#include "game/common/foundation/time_handler.h"
#include "game/common/tables/common_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/main_screen.h"
#include "game/common/window/news.h"
#include "game/entry/login/login.h"
#include "game/entry/tutorial/guide.h"
#include "game/modes/campaign/force_handler.h"
#include "game/offers/activity/activity_handler.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_wnds.h"

constexpr std::size_t Pages = 5;

// Each condition sits inside its function, so it is checked when that function runs, not when it
// is handed over. An offer that no longer applies by then shows nothing.
static void announceOffers() {
    news([] {
        if (!g_Self::kVipHandler->isNoviceRecharge()) showNoviceRechargeWnd(mainPlace("vip"));
    });
    news([] {
        auto& vip = g_Self::kVipHandler;
        if (!vip->getGrowthGiftList().empty() && !vip->bnewGrowGift) showGrowthGiftWnd();
    });
    news([] {
        if (g_Self::kActivityHandler->getNoviceLoginNotify()) showLoginAwardWnd();
    });
}

namespace {
class tzSubjectWnd : public qnBaseWnd {
public:
    tzSubjectWnd() : qnBaseWnd("city/subject", {.retain = Retain::Lv1, .holdsNews = true}) {
        onTap("know", [this] { onKnow(); });
    }
    void refresh(const std::string& now) {
        now_ = now;
        next = 0;
        onKnow();
    }
    void onTapOutside() override { onKnow(); }
    void onHide() override {
        if (g_Self::kForceHandler->getCurForceLevelId().level >= GUIDE_STEP_Force009) g_Guide->stopCurGuideStep();
        announceOffers();
    }

private:
    // `next` also moves past skipped rows, so no row comes twice in one opening. Only the first
    // five rows count: with seven in the table, the last two are not looked at.
    void onKnow() {
        auto& pages = subjectTable->list;
        while (next < std::min(Pages, pages.size())) {
            auto& page = pages[next++];
            if (!page.spritePath.empty() && page.holds(now_, g_Login->lastServerId)) return showPage(page);
        }
        hide();
    }
    void showPage(const SubjectEntry& page) {
        picture("picture", page.spritePath);
        text("name", getSubjectStringTable(page.stringTableId));
        text("desc", page.descStringTableId ? getSubjectStringTable(page.descStringTableId) : "");
    }
    std::string now_;
    std::size_t next = 0;
};
}

void showSubjectWnd() { openWnd<tzSubjectWnd>(g_Self::kTimeHandler->getServerDateTime()); }
WINDOW(tzSubjectWnd, [] { openWnd<tzSubjectWnd>(subjectTable->list.front().startTime); })
