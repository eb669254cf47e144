// What the client reports about itself.
#include "game/entry/channel/report.h"
#include "engine/base/digest.h"
#include "engine/phone/desktop.h"
#include "game/common/foundation/self_role.h"
#include "game/entry/connection/http_msg_handler.h"
#include "game/entry/login/login.h"
#include "protocol/activity.h"
#include "protocol/channel.h"
#include "tests/game.h"

// Checks the two kinds of report that the client makes: signed form data for the service, and
// short steps handed to the shop through g_onRoleData. The form escapes its values, but the sign
// is made from the plain ones, joined by "#" in the order of their keys. For the steps, the tests
// set channel and role data and compare what the callback heard.
TEST(Report, IsSignedAsTheServiceChecksIt) {
    Game game({.start = Start::Empty});
    std::map<std::string, std::string> fields{{"channelid", "3"}, {"device", "My phone & I"}, {"os", ""}};
    EXPECT_EQ(qnChannelUtil_Report::getReportPostData(fields),
              "channelid=3&device=My%20phone%20%26%20I&os=&sign=" +
                  md5("channelid=3#device=My phone & I#os=#" + appSecret()));
}

TEST(Report, EachChannelHearsOfAFewStepsInItsOwnWords) {
    Game game({.start = Start::Empty});
    std::string told;
    g_onRoleData = [&](std::string_view first, std::string_view second) {
        // The space ends each call, so "= " stands for one call with two empty texts, and "" for
        // no call.
        told += std::string(first) + "=" + std::string(second) + " ";
    };
    struct Case {
        int channel, kind, level, vip, day;
        std::string told;
    };
    using Kind = ESubRoleInfoType;
    // Level 10 is told to googleplay but 11 isn't, and the same level 10 is told to nobody on qn.
    for (auto& [channel, kind, level, vip, day, expected] :
         {Case{EChannelType::googleplay, Kind::E_LVX, 10, 0, 1, "2=olvane_lv_10 "},
          {EChannelType::googleplay, Kind::E_LVX, 11, 0, 1, ""},
          {EChannelType::iOS, Kind::E_ENTER_GAME, 1, 0, 1, "1=ios_512 "},
          {EChannelType::onestore, Kind::E_VIPX, 1, 3, 1, "3=olvane_vip_3 "},
          {EChannelType::huawei, Kind::E_VIPX, 1, 1, 1, ""},
          {EChannelType::huawei, Kind::E_LOGINX, 1, 1, 2, "login_day=day;2; "},
          {EChannelType::huawei, Kind::E_ENTER_GAME, 1, 0, 1, "= "},
          {EChannelType::qn, Kind::E_LVX, 10, 0, 1, ""}}) {
        g_Login->channel = channel;
        g_GameData::RoleBaseInfo.edit() = {.RoleId = 512, .Level = level, .VipLevel = vip};
        g_GameData::ActivityInfo.edit().DailySign = DailySignInfo{.SignDay = day};
        told.clear();
        qnChannelUtil_Report::submitRoleInfoByChannel(kind);
        EXPECT_EQ(told, expected) << channel << " " << kind;
    }
    told.clear();
    g_Login->channel = EChannelType::huawei;
    g_GameData::RoleBaseInfo.edit().Level = 9;
    // Passes level 11 without a word and reports 20, this time through the role's own update.
    for (int level : {11, 20}) g_Self::updateBaseInfo({.Level = level});
    EXPECT_EQ(told, "Lv=lv;20; ");
    // The callback refers to a local variable, so it must not outlive the test.
    g_onRoleData = {};
}
