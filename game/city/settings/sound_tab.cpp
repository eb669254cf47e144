// Volumes and language, in the game and on the login screen; in the game also which questions to ask the player
#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "engine/phone/device.h"
#include "engine/scene/slider.h"
#include "game/city/settings/languages.h"
#include "game/city/settings/set_tabs.h"
#include "game/city/settings/set_wnd.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/set_handler.h"

// The setting is kept as a whole percentage, while the audio system takes a fraction. A slider
// dragged to 42.3 is rounded up to 43, so the system gets 0.43 and the settings keep 43. With
// nothing kept yet, the slider stands at 100. The handler outlives this call, so it captures
// copies of `key` and `set`.
static void showVolume(Slider& slider, const std::string& key, void (qnAudioSystem::*set)(float)) {
    std::string kept = qnGameCore::getConfigValue(key);
    slider.setValue(kept.empty() ? 100 : float(tonumber(kept)));
    slider.onChange = [=](float dragged) {
        float value = std::ceil(dragged);
        // Without an audio system the value is still kept.
        if (g_Audio) (g_Audio.get()->*set)(value / 100);
        qnGameCore::setConfigValue(key, int(value));
    };
}
static void showVolumes(Panel panel) {
    showVolume(panel.part<Slider>("music"), CONFIG_KEY_MUSIC_VALUE, &qnAudioSystem::setMusicVolume);
    showVolume(panel.part<Slider>("effects"), CONFIG_KEY_EFFECT_VALUE, &qnAudioSystem::setEffectVolume);
}

// Handlers are attached once, here; refresh() then only brings the switches up to date. A switch
// hands its new state to kSetHandler at once, so leaving the tab has nothing left to save.
tzSetWnd_Music::tzSetWnd_Music(Panel page, std::function<void()> leave) : Panel(page) {
    showLanguages(panel("languages"), std::move(leave));
    part<Toggle>("askPoints").onChange = [](bool on) { g_Self::kSetHandler->setOlvanePointNotifyState(on); };
    part<Toggle>("hearEffects").onChange = [](bool on) { g_Self::kSetHandler->setHeroVoiceNotifyState(on); };
    part<Toggle>("askHomeland").onChange = [](bool on) { g_Self::kSetHandler->setHomeLandNotifyState(on); };
}

void tzSetWnd_Music::refresh() const {
    // Only the row is hidden while the homeland is locked; its switch is still given its state
    // below.
    show("homelandRow", !isLockNoTip(EFuncType::Homeland));
    part<Toggle>("askPoints").setSelected(g_Self::kSetHandler->getOlvanePointNotifyState());
    part<Toggle>("hearEffects").setSelected(g_Self::kSetHandler->getHeroVoiceNotifyState());
    part<Toggle>("askHomeland").setSelected(g_Self::kSetHandler->getHomeLandNotifyState());
    showVolumes(*this);
}

namespace {
class tzSetMusicWnd : public qnBaseWnd {
public:
    tzSetMusicWnd() : qnBaseWnd("city/login_settings") {
        show("checkTexts", getTargetPlatform() == "win32");
        onTap("checkTexts", [this] { closeAfter(showSetLanguageTestWnd); });  // it may leave another language active
    }
    void refresh() {
        // Here the languages are filled in anew at each refresh, and leaving them closes the whole
        // window.
        showLanguages(panel("languages"), [this] { hide(); });
        showVolumes(*this);
    }
};
}
void showSetMusicWnd() { openWnd<tzSetMusicWnd>(); }
WINDOW(tzSetMusicWnd, showSetMusicWnd)
