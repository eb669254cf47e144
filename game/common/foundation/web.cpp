#include "game/common/foundation/web.h"

#include "engine/base/log.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "engine/channel/channel.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/text/language.h"

// By its host alone, so that no other site can ask for the account by naming ours.
static bool isOurs(std::string_view address) {
    auto begin = address.find("://");
    if (g_site.empty() || begin == address.npos) return false;
    std::string host(address.substr(begin + 3, address.find_first_of("/?#\\", begin + 3) - begin - 3));
    return host == g_site || host.ends_with("." + g_site);
}

std::string resourceVersion() {
    std::string code = qnGameCore::getConfigValue("current-version-code");
    return code.empty() || code.size() >= 50 ? "1.1" : code;
}

void LinkToURL(const std::string& address) {
    std::string who;
    if (isOurs(address)) {
        auto kept = [](const std::string& key) { return urlencode(qnGameCore::getConfigValue(key)); };
        who = "/?imei=" + kept(CONFIG_KEY_UUID) + "&guid=" + kept(CONFIG_KEY_GUID) +
              "&channel=" + kept(CONFIG_KEY_CHANNEL) + "&version=" + resourceVersion() +
              "&lang=" + std::to_string(int(g_eLanguage));
    }
    GameCallSDKFunction("openurl", address + who);
}

void openCommunity(const std::string& page) {
    if (g_site.empty()) echoInfo("this build has no community site: %s", page);
    else LinkToURL("https://" + g_site + page);
}
