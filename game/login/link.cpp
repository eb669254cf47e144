/*
 * Builds addresses on the own site and opens links, adding the login's details to those that
 * isOwnSite accepts. With no site configured, no address is accepted.
 */
#include "game/login/link.h"

#include "engine/base/device.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "engine/net/url.h"
#include "game/login/login.h"
#include "game/text/language.h"

static std::string site() { return qnGameCore::getConfigValue("site"); }
std::string ownSite(const std::string& page) { return site().empty() ? "" : "https://" + site() + page; }

static bool isOwnSite(const std::string& address) {
    auto url = readUrl(address);
    return !site().empty() && url && ("." + url->host).ends_with("." + site());
}

void LinkToURL(std::string address) {
    if (isOwnSite(address))
        address += format("/?imei=%s&guid=%s&channel=%d&version=%s&lang=%d", urlencode(g_Login->device_uuid), urlencode(g_Login->guid),
                          g_Login->channel, urlencode(g_Login->resVersion), g_eLanguage);
    openUrl(address);
}
