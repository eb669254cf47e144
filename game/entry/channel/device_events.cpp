/*
 * Reports a few milestones of the client to a web service, each as a signed form post. The three
 * public functions differ only in event and area, and IOS_PostData() adds the device's data.
 * Without a configured address nothing is sent.
 */
#include "engine/base/clock.h"
#include "engine/base/digest.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "engine/net/http.h"
#include "game/entry/channel/report.h"
#include "game/entry/login/login.h"

namespace qnChannelPostUtil {

static void IOS_PostData(std::string_view event, std::string_view area = "0") {
    auto setting = [](const char* name) { return qnGameCore::getConfigValue(name); };
    std::string service = setting("device_event_url");
    if (service.empty()) return;
    // The order matters: the signature joins the values in just this sequence.
    const std::pair<std::string_view, std::string> fields[] = {{"appid", setting("device_event_appid")},
                                                               {"area", std::string(area)},
                                                               {"device", g_Login->device},
                                                               {"deviceUUID", g_Login->device_uuid},
                                                               {"dkey", std::string(event)},
                                                               {"dtype", "1"},
                                                               {"dvalue", "0"},
                                                               {"from", "200002"},
                                                               {"fun", "PostData"},
                                                               {"os", g_Login->os},
                                                               {"osvers", g_Login->os_vers},
                                                               {"time", format("%d", std::ceil(os_timenow()))}};
    std::string body, sign;
    // The body gets the encoded values, the signature the raw ones. A value "a b" is therefore
    // escaped in the body but signed with its space.
    for (auto& [name, value] : fields) {
        body += format("%s=%s&", name, urlencode(value));
        sign += value;
    }
    // The secret enters only the digest and isn't sent itself. Results are ignored, so a lost
    // report goes unnoticed and isn't repeated.
    httpPost(service + "/OAuth1/Game/PostData", body + "sign=" + md5(sign + setting("device_event_secret")),
             [](HttpResult) {});
}

void IOS_PostLoginData() { IOS_PostData("activition"); }
void IOS_PostResUpdateData() { IOS_PostData("updateres"); }
void IOS_PostEnterGameData() {
    // The server id is padded to four digits: area 3 and server 7 give "30007". With no area known
    // it is "0007".
    std::string area = g_Login->areaInfo ? std::to_string(g_Login->areaInfo->AreaID) : "";
    IOS_PostData("enterGame", area + format("%04d", g_Login->selectServerId));
}

}
