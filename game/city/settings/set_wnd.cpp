#include "game/city/settings/set_wnd.h"

#include "engine/base/settings.h"
#include "engine/scene/slider.h"
#include "game/city/main_screen/head_panel.h"
#include "game/city/main_screen/openers.h"
#include "game/city/settings/languages.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/text/formats.h"
#include "game/common/window/base_wnd.h"
#include "game/entry/account/account_award_wnd.h"
#include "game/entry/login/login.h"
#include "game/offers/activity/activity_handler.h"
#include "protocol/account.h"
#include "protocol/login.h"

namespace {
class tzSetWnd : public qnBaseWnd {
public:
    tzSetWnd() : qnBaseWnd("city/settings", {.retain = Retain::Lv3}) {
        showHead(panel("head"));
        onTap("face", nullptr);  // he is here already
        onTap("sound", [this] { selectTab(ESetTab::Music); });
        onTap("code", showCodeWnd);
        onTap("account", showAccountAwardWnd);
        badge("account", [] { return g_Self::kActivityHandler->hasAccountBindNotify(); });
        onTap("logout", [] { send(GL_Game_LoginOut_Req{}); });
        onTap("close", [this] { close(); });
        volume("music", CONFIG_KEY_MUSIC_VALUE, &qnAudioSystem::setMusicVolume);
        volume("effects", CONFIG_KEY_EFFECT_VALUE, &qnAudioSystem::setEffectVolume);
        showLanguages(panel("languages"), [this] { hide(); });
    }
    void refresh(ESetTab tab, bool fromMenu) {
        isFromMenu = fromMenu;
        text("playerId", format("ID %s", g_Self::getPlayerId()));
        text("server", setServerString(g_Login->lastServerId));
        show("account", g_GameData::AccountAwardInfo && g_GameData::AccountAwardInfo->BindState != 1);
        selectTab(tab);
    }

private:
    void selectTab(ESetTab tab) {
        currTab = tab;
        bool sound = tab == ESetTab::Music;
        show("info_page", !sound);
        show("music_page", sound);
        say("title", sound ? 11603 : 11604);  // "Sound", "Settings"
    }
    void close() {
        if (isFromMenu || currTab == ESetTab::Info) hide();
        else selectTab(ESetTab::Info);
    }
    void volume(std::string_view id, const std::string& key, void (qnAudioSystem::*set)(float)) {
        auto& slider = part<Slider>(id);
        std::string kept = qnGameCore::getConfigValue(key);
        slider.setValue(kept.empty() ? 100 : float(tonumber(kept)));
        slider.onChange = [=](float value) {
            if (g_Audio) (g_Audio.get()->*set)(value / 100);
            qnGameCore::setConfigValue(key, int(std::ceil(value)));
        };
    }

    ESetTab currTab = ESetTab::Info;
    bool isFromMenu = false;
};
}

void showSetWnd(ESetTab tab, bool isFromMenu) { openWnd<tzSetWnd>(tab, isFromMenu); }
WINDOW(tzSetWnd, [] { showSetWnd(); })
