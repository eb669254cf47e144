// Links to the game's pages on the web. Each address is a setting: "site_discord", "site_vk" and so on.
#include "engine/base/settings.h"
#include "game/city/settings/set_wnd.h"
#include "game/common/foundation/web.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"

static void visit(const std::string& service) {
    if (!openPageOn(service)) g_Bubble.bubbleInfo(10274);  // "Coming soon!"
}

// An address in the settings takes precedence; without one the community page is opened by its
// path.
static void onCommunity() {
    std::string address = qnGameCore::getConfigValue("site_community");
    if (address.empty()) openCommunity("/community/#/home");
    else LinkToURL(address);
}

namespace {
struct Network {
    std::string service, title;
    bool isHot = true;
};

// Russian and Korean have a network of their own, and every other language falls back to the last
// line, the one entry without the "hot" mark.
Network localNetwork() {  // the social network for the player's language
    if (g_eLanguage == ELanguageType::ru) return {"vk", "VK"};
    if (g_eLanguage == ELanguageType::ko) return {"naver", "Naver"};
    return {"tiktok", "Tiktok", false};
}

class tzCommunityWnd : public qnBaseWnd {
public:
    tzCommunityWnd() : qnBaseWnd("city/community") {
        onTap("btnDiscord", [] { visit("discord"); });
        onTap("btnX", [] { visit("x"); });
        onTap("btnYoutube", [] { visit("youtube"); });
        onTap("btnFacebook", [] { visit("facebook"); });
        // The button keeps its layout name whatever network it stands for. The network is looked
        // up at the tap, so it follows the current language.
        onTap("btnTiktok", [] { visit(localNetwork().service); });
        onTap("btnCommunity", onCommunity);
    }
    void refresh() {
        Network network = localNetwork();
        // Icon and title replace those of the layout: for Korean the picture is "network/naver".
        panel("btnTiktok").picture("icon", "network/" + network.service);
        panel("btnTiktok").text("name", network.title);
        show("hot", network.isHot);
    }
};
}
void showCommunityWnd() { openWnd<tzCommunityWnd>(); }
WINDOW(tzCommunityWnd, showCommunityWnd)
