/*
 * Sends two kinds of reports. reportGameData posts a signed form about the device to the service
 * named in the settings, and submitRoleInfoByChannel tells the phone's channel of a role's
 * progress. The latter first lets reached() decide whether the step counts, then words it for the
 * channel. Level and VIP steps arrive through the listeners, while other kinds need a direct call.
 */
#include "game/entry/channel/report.h"

#include "engine/base/at_start.h"
#include "engine/base/digest.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "engine/net/http.h"
#include "engine/phone/channel.h"
#include "game/common/foundation/self_role.h"
#include "game/entry/connection/http_msg_handler.h"
#include "game/entry/login/login.h"
#include "protocol/activity.h"
#include "protocol/channel.h"

namespace qnChannelUtil_Report {

// The signature covers the plain values; the form sends them URL-encoded.
std::string getReportPostData(const std::map<std::string, std::string>& fields) {
    // The map sorts the fields by name, so the signed order is fixed. A field os with the value
    // "a&b" adds "os=a%26b&" to the body, but "os=a&b#" to the signed text.
    std::string body, text;
    for (auto& [name, value] : fields) {
        body += name + "=" + urlencode(value) + "&";
        text += name + "=" + value + "#";
    }
    return body + "sign=" + md5(text + appSecret());
}

void reportGameData(int logType) {
    std::string service = qnGameCore::getConfigValue("report_url");
    // An empty address in the settings turns these reports off.
    if (service.empty()) return;
    httpPost(service,
             getReportPostData({{"channelid", std::to_string(g_Login->channel)},
                                {"device", trim(g_Login->device)},
                                {"deviceid", g_Login->device_uuid},
                                {"log_type", std::to_string(logType)},
                                {"os", g_Login->os},
                                {"osvers", g_Login->os_vers}}),
             [](HttpResult) {});
}

// Only a few steps of a role's progress are reported. 0: this kind has no steps.
static std::optional<int> reached(int kind) {
    // Read before the kind is looked at, so the role's data must be present even for kinds without
    // steps.
    int level = g_Self::getLevel(), vip = g_Self::getVipLevel();
    auto& sign = g_GameData::ActivityInfo->DailySign;
    int day = sign ? sign->SignDay : 1;
    switch (kind) {
        // Only the exact levels count: 10 is reported, 11 is not, and a role that jumps from 9 to
        // 11 reports nothing.
        case ESubRoleInfoType::E_LVX: return level == 10 || level == 20 ? std::optional(level) : std::nullopt;
        case ESubRoleInfoType::E_VIPX: return vip >= 2 ? std::optional(vip) : std::nullopt;
        case ESubRoleInfoType::E_LOGINX: return day == 2 ? std::optional(day) : std::nullopt;
        default: return 0;
    }
}

// These texts are the channels' names for what has happened.
static void submitGPEvent(int kind, int step) {
    std::string name;
    switch (kind) {
        case ESubRoleInfoType::E_LVX: name = format("olvane_lv_%d", step); break;
        case ESubRoleInfoType::E_VIPX: name = format("olvane_vip_%d", step); break;
        case ESubRoleInfoType::E_LOGINX: name = format("olvane_login_day%d", step); break;
        case ESubRoleInfoType::E_WANT_PURCHASE: name = "olvane_want_purchase"; break;
        case ESubRoleInfoType::E_PURCHASE_NEW: name = "olvane_purchase_new"; break;
        case ESubRoleInfoType::E_ENTER_GAME: name = std::to_string(g_GameData::RoleBaseInfo->RoleId); break;
    }
    // Level 10 is sent as "2" with "olvane_lv_10", on iOS with "ios_olvane_lv_10".
    submitRoleData(std::to_string(kind), (g_Login->channel == EChannelType::iOS ? "ios_" : "") + name);
}

static void submitHWEvent(int kind, int step) {
    switch (kind) {
        case ESubRoleInfoType::E_LVX: return submitRoleData("Lv", format("lv;%d;", step));
        case ESubRoleInfoType::E_VIPX: return submitRoleData("vipLv", format("viplv;%d;", step));
        case ESubRoleInfoType::E_LOGINX: return submitRoleData("login_day", format("day;%d;", step));
        case ESubRoleInfoType::E_WANT_PURCHASE: return submitRoleData("want_purchase", "");
        case ESubRoleInfoType::E_PURCHASE_NEW: return submitRoleData("purchase_new", "");
        // Kinds without a case here, such as E_ENTER_GAME, still go out, as two empty texts.
        default: return submitRoleData("", "");
    }
}

void submitRoleInfoByChannel(int kind) {
    auto step = reached(kind);
    // Tests whether there is a step at all, so the 0 of a kind without steps passes.
    if (!step || !g_Login) return;
    switch (g_Login->channel) {
        case EChannelType::googleplay:
        case EChannelType::onestore:
        case EChannelType::iOS: return submitGPEvent(kind, *step);
        case EChannelType::huawei: return submitHWEvent(kind, *step);
    }
}

// Defined ahead of listens, so it is constructed before the listeners are added to it.
static Listeners steps;
static const AtStart listens([] {
    steps.on(Event_Role_LevelUp, [] { submitRoleInfoByChannel(ESubRoleInfoType::E_LVX); });
    steps.on(Event_Role_VipLevelUp, [] { submitRoleInfoByChannel(ESubRoleInfoType::E_VIPX); });
});

}
