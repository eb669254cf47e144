/*
 * Holds the four settings pages in one window and shows one at a time. Selecting a tab switches
 * the visible page and refreshes it from the player's data. Events from the server go to the
 * current page alone, as the others are refreshed when they are selected. The window also
 * remembers how it was opened, which decides what its close button does.
 */
#include "game/city/settings/set_wnd.h"

#include "game/city/settings/set_tabs.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/version.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/link.h"
#include "game/common/window/notices.h"
#include "game/entry/account/account_award_wnd.h"
#include "game/offers/activity/activity_handler.h"
#include "game/social/players/looks.h"

namespace {
class tzSetWnd : public qnBaseWnd {
public:
    tzSetWnd() : qnBaseWnd("city/settings", {.full = true, .retain = Retain::Lv3, .outside = "", .begins = true}) {
        onTap("toHead", [this] { selectTab(ESetTab::Head); });
        onTap("toFrame", [this] { selectTab(ESetTab::HeadFrame); });
        onTap("sound", [this] { selectTab(ESetTab::Music); });
        onTap("code", showCodeWnd);
        onTap("account", showAccountAwardWnd);
        badge("account", [] { return g_Self::kActivityHandler->hasAccountBindNotify(); });
        onTap("rule", [] { showRuleWnd(RuleType_HeadFrame); });
        onTap("close", [this] { close(); });
        // Any of these answers may change what a page shows, so they share one handler instead of
        // being told apart.
        for (auto event : {&Event_Update_BaseInfo, &Event_Bag_HeadFrameActive_Ack, &Event_Activity_Ack,
                           &Event_BindAward_Ack, &Event_Bag_PlayerStyleActive_Ack, &Event_Update_Like})
            onEvent(*event, [this] { onDataUpdateAck(); });
    }
    // Asks for the player's likes each time the window is shown.
    void onShow() override { send(GS_Like_TotalCount_Req{g_Self::getPlayerId()}, Quiet{}); }
    void refresh(ESetTab tab, bool fromMenu) {
        isFromMenu = fromMenu;
        selectTab(tab);
    }

private:
    // currTab must be set before refreshTab(), which reads it. Because the page is refreshed,
    // coming back to the heads or frames starts from the one being worn.
    void selectTab(ESetTab tab) {
        currTab = tab;
        show("info_page", tab == ESetTab::Info);
        show("head_page", tab == ESetTab::Head);
        show("frame_page", tab == ESetTab::HeadFrame);
        show("music_page", tab == ESetTab::Music);
        show("rule", tab == ESetTab::HeadFrame);
        show("code", !g_TSCheck);
        say("title", tab == ESetTab::Music ? 11603 : 11604);  // "Settings", "Settings"
        refreshTab();
    }
    void refreshTab() {
        switch (currTab) {
            case ESetTab::Info: return info_.refresh();
            case ESetTab::Head: return head_.refresh();
            case ESetTab::HeadFrame: return frame_.refresh();
            case ESetTab::Music: return music_.refresh();
        }
    }
    // The heads and frames have a selection that refresh() would reset to the one worn, so they
    // take new data through onNewData(). The other two pages have none and are simply filled
    // again.
    void onDataUpdateAck() {
        if (currTab == ESetTab::Head) head_.onNewData();
        else if (currTab == ESetTab::HeadFrame) frame_.onNewData();
        else refreshTab();
    }
    // Opened on the profile, the window returns there first: from the profile to the heads, one
    // close leads back and a second hides it. Opened from the menu, it hides at once on any tab.
    void close() {
        if (isFromMenu || currTab == ESetTab::Info) hide();
        else selectTab(ESetTab::Info);
    }

    ESetTab currTab = ESetTab::Info;
    bool isFromMenu = false;
    // The pages are built before the constructor's body runs, so the handlers set there can rely
    // on them. They need the base window's layout, which exists by then.
    tzSetWnd_Info info_{panel("info_page")};
    tzSetWnd_Head head_{panel("head_page")};
    tzSetWnd_HeadFrame frame_{panel("frame_page")};
    // The page cannot hide the window itself, so it is handed a way to do so.
    tzSetWnd_Music music_{panel("music_page"), [this] { hide(); }};
};
}

void showSetWnd(ESetTab tab, bool isFromMenu) { openWnd<tzSetWnd>(tab, isFromMenu); }
LINK(head) { showSetWnd(ESetTab::Head); }
WINDOW(tzSetWnd, [] { showSetWnd(); })
WINDOW(tzSetWnd__head, [] { showSetWnd(ESetTab::Head); })
WINDOW(tzSetWnd__headframe, [] { showSetWnd(ESetTab::HeadFrame); })
WINDOW(tzSetWnd__music, [] { showSetWnd(ESetTab::Music); })
