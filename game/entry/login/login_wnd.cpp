/*
 * Drives the login screen from the channel's login to the request for the chosen server's gate.
 * onShow starts the channel's login, onFrameUpdate notices its success and asks the directory for
 * guid and ticket, and the accepted login asks for the server list. A tap on Enter sends
 * US_User_Ready once all that is there. If something is still missing, the tap is remembered in
 * hurry_ for a few seconds and carried out when the server list arrives.
 */
#include "game/entry/login/login_wnd.h"

#include "engine/base/settings.h"
#include "engine/phone/channel.h"
#include "engine/phone/device.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/foundation/version.h"
#include "game/common/foundation/web.h"
#include "game/common/text/language.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/bubble.h"
#include "game/common/window/message_box.h"
#include "game/common/window/set_handler.h"
#include "game/entry/account/account_wnd.h"
#include "game/entry/account/sdk_account_wnd.h"
#include "game/entry/channel/login_bridge.h"
#include "game/entry/channel/report.h"
#include "game/entry/login/exit_wnd.h"
#include "game/entry/login/login.h"
#include "game/entry/login/login_style_wnd.h"
#include "game/entry/login/notice_wnd.h"
#include "game/entry/login/permission_wnd.h"
#include "game/entry/login/server_list_wnd.h"
#include "protocol/channel.h"
#include "protocol/error_code.h"

constexpr int FirstStyle = 501;  // the background whenever this window is created
constexpr double TapPause = 1;   // seconds before another tap on Enter counts
constexpr double Hurry = 5;      // seconds for which a tap on Enter waits for a login under way

namespace {
class qnLoginWnd : public qnBaseWnd {
public:
    qnLoginWnd() : qnBaseWnd("entry/login", {.modal = false, .retain = Retain::Lv3, .outside = ""}) {
        picture("logo", logoPicture());
        onTap("enter", [this] { enter(); });
        onTap("server", showServerList);
        onTap("notice", [] { reqNotices(true); });
        onTap("community", [] { openCommunity("/community/#/home"); });
        onTap("delete", [] { openCommunity("/community/#/account_deletion"); });
        onTap("style", [this] { showLoginStyleWnd(curStyleId, [this](int style) { setLoginStyle(style); }); });
        onTap("settings", showSetMusicWnd);
        onTap("change", [this] { onChangeAccount(); });
        show("community", !g_TSCheck && !g_site.empty());
        show("delete", !g_site.empty());
        newTag("style", hasNewLoginStyle);
        badge("notice", [] { return g_Login->hasNoticeNewTag(); });
        onEvent(Event_Select_Server, [this] { refreshServer(); });
        onEvent(Event_Refresh_ServerList, [this] {
            refreshServer();
            // Continues a tap on Enter that is still waiting. Setting hurry_ to 0 makes sure that
            // one tap leads to one attempt, even if the list is refreshed again soon after.
            if (std::exchange(hurry_, 0) > 0) onLoginGame();
        });
        // The list is requested only now because the request carries the guid, which has just
        // arrived.
        onEvent(Event_Login_Accepted, [this] {
            refreshAccountInfo();
            g_Login->reqAreaList();
        });
        onEvent(Event_Failed<US_User_Login_Req>, [](auto& login, int code) {
            // Only a rejected visitor token is dropped. After other errors, or with another
            // channel, the token stays for the next attempt.
            if (code != EErrorCode::SDKTokenError || login.LoginChannel != EChannelType::visitor) return;
            qnGameCore::setConfigValue(CONFIG_KEY_TOKEN, "");  // this guest no longer exists, so the player starts anew
        });
        setLoginStyle(FirstStyle);
        setresVersion();
        run().wait(0.1f).then(preloadGame);  // once this window has loaded its own pictures
    }

    void onShow() override {
        g_Audio->playSound("audio/sound/tz_rise_normal.mp3");
        qnGameCore::setConfigValue("playformType", g_Login->platform = g_playformType);
        refreshAccountInfo();
        refreshServer();
        // Both flags are set only if the channel's login is done and the directory has been asked.
        // Without this return, the start would be reported again and a second login begun.
        if (getLoginState() && g_Login->bSendLoginServer) return;  // the player is back from the game
        reportStart();
        if (getTargetPlatform() == "win32" || !qnGameCore::getConfigValue(Permitted).empty())
            return qnChannelUtil_Login::onSdkLogin();
        // The login waits for the player's consent, which is stored so that later starts skip the
        // question.
        showPermissionWnd([] {
            qnGameCore::setConfigValue(Permitted, 1);
            qnChannelUtil_Login::onSdkLogin();
        });
    }
    void onFrameUpdate(float dt) override {
        loginTime -= dt;
        hurry_ -= dt;
        show("account", !g_Login->guid.empty());
        // Equal flags mean that there is nothing new. They differ after a login, or when
        // onLoginGame clears bSendLoginServer to have the directory asked again; the next frame
        // then sends the request.
        if (g_Login->bSendLoginServer == getLoginState()) return;  // the directory is asked once for each login
        g_Login->bSendLoginServer = getLoginState();
        if (g_Login->bSendLoginServer) qnChannelUtil_Login::onLoginReqByChanelType();
    }
    void onBackspace() override { showExitGameWnd(); }

private:
    static constexpr const char* Permitted = "permitted";

    static void reportStart() {
        // The setting is empty only until the first start has been reported; the text written to
        // it doesn't matter.
        bool first = qnGameCore::getConfigValue(CONFIG_KEY_FIRST_START_GAME).empty();
        if (first) qnGameCore::setConfigValue(CONFIG_KEY_FIRST_START_GAME, "false");
        qnChannelUtil_Report::reportGameData(first ? EClientLogType::FirstStart : EClientLogType::Start);
    }
    void setLoginStyle(int style) {
        // Choosing the style already shown doesn't load the scene again. curStyleId begins at -1,
        // so the call in the constructor gets through.
        if (style == curStyleId) return;
        curStyleId = style;
        qnGameCore::setConfigValue("loginstyleid", style);
        part<qnCombatScene>("back").load(style);
    }
    void setresVersion() {
        g_Login->resVersion = resourceVersion();
        // The first character of curVersion is left out, so it must have at least one.
        text("version", "Ver:" + g_VersionMgr::curVersion.substr(1) + " (" + g_Login->resVersion + ")");
    }
    void refreshAccountInfo() {
        static const std::map<int, const char*> names{{EChannelType::visitor, "(Visitor)"},
                                                      {EChannelType::googleplay, "(Google)"},
                                                      {EChannelType::huawei, "(HUAWEI)"},
                                                      {EChannelType::qooapp, "(QooApp)"},
                                                      {EChannelType::iOS, "(Apple)"}};
        // Channels without an entry are shown as (QN), among them the game's own accounts.
        auto name = names.find(g_Login->loginChannel);
        text("guid", (name == names.end() ? "(QN)" : name->second) + g_Login->guid);
    }
    void refreshServer() {
        // This applies when no server was chosen yet, or when the chosen one has left the list.
        // While a new list is on its way, areaInfo is empty and the choice is kept. If even the
        // default isn't listed, the button shows a general text instead of a name.
        if (g_Login->areaInfo && !g_Login->getCurServer())
            g_Login->selectServerId = g_Login->lastServerId = g_Login->areaInfo->DefaultSid;
        auto* server = g_Login->getCurServer();
        show("state", server);
        if (server) picture("state", serverStatePicture(server->Status));
        text("serverName", server ? "S-" + std::to_string(server->SortId) : getLayoutTable("Servers"));
    }

    void enter() {
        auto* server = g_Login->getCurServer();
        // Without a known server, the tap goes on as well, since onLoginGame can still start a
        // missing login.
        if (!server || server->Status != EServerStatus::Closed) return onLoginGame();
        hurry_ = Hurry;  // it may have opened since the list came
        g_Login->reqAreaList();
    }
    void onLoginGame() {
        // Taps within a second of the last US_User_Ready are ignored, so a double tap sends one
        // request.
        if (loginTime > 0) return;
        // Two cases are left to wait here. Without a channel login, that login is started; with
        // one but no guid, the directory is asked again. Either way, the accepted login fetches
        // the server list, and its arrival calls this method again if hurry_ hasn't run out.
        if (g_Login->guid.empty() || !getLoginState()) {
            hurry_ = Hurry;
            if (!getLoginState()) return qnChannelUtil_Login::onSdkLogin();
            g_Login->bSendLoginServer = false;  // the directory hasn't answered yet, so it is asked again
            return;
        }
        loginTime = TapPause;
        send(US_User_Ready_Req{.ChannelId = g_Login->channel,
                               .Platform = g_Login->platform,
                               .Guid = g_Login->guid,
                               .Ticket = g_Login->ticket,
                               .Lang = int(g_eLanguage)});
    }
    void onChangeAccount() {
        // The order matters: builds for the game's own channel have their own account window, the
        // others need a finished login, and only a visitor is warned before the change.
        if (g_Login->channel == EChannelType::qn) return showAcCenter();
        if (!getLoginState()) return g_Bubble.bubbleInfo(10985);  // "Log in first."
        if (g_Login->loginChannel != EChannelType::visitor) return showChangeAccount();
        showMessageBoxWnd(getStringTable(10986), showChangeAccount);  // "If you change accounts, you lose your..."
    }

    int curStyleId = -1;
    // Both run on below zero, so they are tested with > 0.
    double loginTime = 0, hurry_ = 0;  // what is left of TapPause and Hurry
};
}
const char* logoPicture() {
    return isLanguageZh() ? "ui/image/tz_login/logo_s_zh.png" : "ui/image/tz_login/logo_s.png";
}
void showLogin() { openWnd<qnLoginWnd>(); }
WINDOW(qnLoginWnd, [] { showLogin(); })
