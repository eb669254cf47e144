#include "game/common/foundation/web.h"

#include "engine/base/log.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "engine/phone/channel.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/text/language.h"
#include "protocol/channel.h"

// "https" and "our.game" from "https://our.game/news"
static std::pair<std::string, std::string> schemeAndHost(std::string_view address) {
    constexpr std::string_view Between = "://";
    auto end = address.find(Between);
    if (end == address.npos) return {};
    std::string_view rest = address.substr(end + Between.size());
    return {std::string(address.substr(0, end)), std::string(rest.substr(0, rest.find_first_of("/?#\\")))};
}

// Checks the host itself, so that no other site can get the account by having our name in its address.
static bool isOurs(std::string_view address) {
    auto [ourScheme, ourHost] = schemeAndHost(g_site);
    auto [scheme, host] = schemeAndHost(address);
    return !ourHost.empty() && scheme == ourScheme && (host == ourHost || host.ends_with("." + ourHost));
}

std::string resourceVersion() {
    std::string code = qnGameCore::getConfigValue("current-version-code");
    return code.empty() || code.size() >= 50 ? "1.1" : code;
}

// Mails and notices name addresses, too, and a phone opens more than pages: it would even dial a number.
static bool isWebPage(std::string_view address) {
    return address.starts_with("http://") || address.starts_with("https://");
}

void LinkToURL(const std::string& address) {
    if (!isWebPage(address)) return warning("not a web page: %s", address);
    std::string who;
    if (isOurs(address)) {
        auto kept = [](const std::string& key) { return urlencode(qnGameCore::getConfigValue(key)); };
        who = "/?imei=" + kept(CONFIG_KEY_UUID) + "&guid=" + kept(CONFIG_KEY_GUID) +
              "&channel=" + std::to_string(channelOfKey(getChannelType())) + "&version=" + resourceVersion() +
              "&lang=" + std::to_string(int(g_eLanguage));
    }
    GameCallSDKFunction("openurl", address + who);
}

void openCommunity(const std::string& page) {
    if (g_site.empty()) echoInfo("this build has no community site: %s", page);
    else LinkToURL(g_site + page);
}

bool openPageOn(const std::string& service) {
    std::string address = qnGameCore::getConfigValue("site_" + service);
    if (!address.empty()) GameCallSDKFunction("openurl", address);
    return !address.empty();
}
