// What the client tells others about itself: its own report service of installations and first logins, the channel's
// statistics of what a role has reached, and on iOS the service that counts devices.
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
std::string getReportPostData(const std::map<std::string, std::string>& fields);  // signed, as the service reads it
void submitRoleInfoByChannel(int kind);

// Where an advertiser's own counting would begin. No advertiser of ours counts.
inline void submitAdjustEvent(int /*kind*/, std::string_view /*values*/) {}

}

// The game calls none of these by itself: whoever has such a service decides when a device is counted.
namespace qnChannelPostUtil {

void IOS_PostLoginData();
void IOS_PostResUpdateData();
void IOS_PostEnterGameData();

}
