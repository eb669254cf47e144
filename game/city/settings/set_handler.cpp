/*
 * Keeps the player's switches and reminders as text in the settings store. Switches hold 1 or 0
 * under a key shared by all players of the device, while the other keys begin with the player's
 * id. A reminder stores the day it was last seen and is due again when the server's date differs.
 */
#include "game/city/settings/set_handler.h"

#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/text/formats.h"

static const std::string HeroVoice = "herovoice_notify", OlvanePoint = "olvanepoint_notify";

static bool isOn(const std::string& key) { return tonumber(qnGameCore::getConfigValue(key)) == 1; }

qnSetHandler::qnSetHandler() {
    // Fills in the default for a missing value alone, so a 0 the player has chosen survives the
    // next start.
    for (auto& key : {HeroVoice, OlvanePoint})
        if (qnGameCore::getConfigValue(key).empty()) qnGameCore::setConfigValue(key, 1);
    // Asked whenever audio needs it, so a change of the switch takes effect without telling
    // g_Audio. It goes through the global handler, which may be absent; then nothing is muted.
    if (g_Audio) g_Audio->muted = [] { return g_Self::kSetHandler && !g_Self::kSetHandler->getHeroVoiceNotifyState(); };
}

bool qnSetHandler::getHeroVoiceNotifyState() const { return isOn(HeroVoice); }
void qnSetHandler::setHeroVoiceNotifyState(bool on) { qnGameCore::setConfigValue(HeroVoice, on ? 1 : 0); }
bool qnSetHandler::getOlvanePointNotifyState() const { return isOn(OlvanePoint); }
void qnSetHandler::setOlvanePointNotifyState(bool on) { qnGameCore::setConfigValue(OlvanePoint, on ? 1 : 0); }

static std::string own(const char* key) { return std::to_string(g_Self::getPlayerId()) + key; }
bool qnSetHandler::getSRUniversalGetState() const { return !qnGameCore::getConfigValue(own("_SRUniversal")).empty(); }
// The 0 is a mere mark: the getter tests whether any value is stored, so this means "yes".
void qnSetHandler::setSRUniversalGetState() { qnGameCore::setConfigValue(own("_SRUniversal"), 0); }
bool qnSetHandler::getSSRUniversalGetState() const { return !qnGameCore::getConfigValue(own("_SSRUniversal")).empty(); }
void qnSetHandler::setSSRUniversalGetState() { qnGameCore::setConfigValue(own("_SSRUniversal"), 0); }

// For player 1001, a reminder "_Gift" with index 2 gives "1001_Gift2".
static std::string keyOf(const char* reminder, int index) { return own(reminder) + std::to_string(index); }
static std::string today() { return SprintfMMDD(g_Self::kTimeHandler->getServerTime()); }

// A reminder that was never seen has no value, which differs from any date, so it is due.
bool qnSetHandler::isDue(const char* reminder, int index) const {
    return qnGameCore::getConfigValue(keyOf(reminder, index)) != today();
}
void qnSetHandler::setSeen(const char* reminder, int index) {
    qnGameCore::setConfigValue(keyOf(reminder, index), today());
}
