/*
 * Keeps the player's switches and seen reminders as text in the device's config. A switch is
 * stored as 1 or 0 and a reminder as the server's day on which it was last seen, while a missing
 * value means on, or still due. The player id goes in front of personal keys, so that two accounts
 * on one device don't share them.
 */
#include "game/common/window/set_handler.h"

#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/text/formats.h"
#include "game/common/window/tip_talk.h"

qnSetHandler::qnSetHandler() {
    using g_Self::kSetHandler;
    // Asked at every use, not read once, and without a handler nothing is muted.
    if (g_Audio) g_Audio->muted = [] { return kSetHandler && !kSetHandler->getHeroVoiceNotifyState(); };
    tzTipTalk::isOn = [] { return !kSetHandler || kSetHandler->getTipTalkNotifyState(); };
}

std::string qnSetHandler::own(const std::string& family) { return format("%d_%s", g_Self::getPlayerId(), family); }
std::string qnSetHandler::own(const std::string& family, int index) { return format("%s_%d", own(family), index); }

// A switch turned off holds "0", which still counts as set: this is how the one-time flags are
// stored with turn(key, false).
bool qnSetHandler::isSet(const std::string& key) { return !qnGameCore::getConfigValue(key).empty(); }
bool qnSetHandler::isOn(const std::string& key) {
    return !isSet(key) || tonumber(qnGameCore::getConfigValue(key)) == 1;
}
void qnSetHandler::turn(const std::string& key, bool on) { qnGameCore::setConfigValue(key, on ? 1 : 0); }

static std::string today() { return SprintfMMDD(serverNow()); }
// Any other day than the stored one makes it due, also an empty value.
bool qnSetHandler::isDue(const std::string& key) { return qnGameCore::getConfigValue(key) != today(); }
void qnSetHandler::setSeen(const std::string& key) { qnGameCore::setConfigValue(key, today()); }
