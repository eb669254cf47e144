// The client's reports: installations and first logins to the game's own service, a role's progress to the channel, and
// devices to a counting service on iOS.
#pragma once
#include "engine/std.h"

struct ESubRoleInfoType {
    static constexpr int E_ENTER_GAME = 1, E_LVX = 2, E_VIPX = 3, E_LOGINX = 4, E_WANT_PURCHASE = 5, E_PURCHASE_NEW = 6;
    static constexpr int E_ADJ_ENTER_GAME = 101, E_ADJ_CREATEROLE = 102, E_ADJ_PAY_SUC = 103;
};
struct EClientLogType {
    static constexpr int FirstStart = 1, Start = 2, FirstRegister = 3;
};

namespace qnChannelUtil_Report {

void reportGameData(int logType);                                                 // an EClientLogType
std::string getReportPostData(const std::map<std::string, std::string>& fields);  // signed for the service
void submitRoleInfoByChannel(int kind);

// A hook for advertisers' own counting, which none of them uses.
inline void submitAdjustEvent(int /*kind*/, std::string_view /*values*/) {}

}

// The game never calls these. Whoever runs such a service decides when a device is counted.
namespace qnChannelPostUtil {

void IOS_PostLoginData();
void IOS_PostResUpdateData();
void IOS_PostEnterGameData();

}
