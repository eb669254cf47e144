// Every panel of the account windows, on every kind of phone. SHOTS=folder saves them as pictures.
#include "engine/phone/desktop.h"
#include "engine/scene/layout/check.h"
#include "game/common/text/language.h"
#include "game/entry/account/account_award_wnd.h"
#include "game/entry/account/account_wnd.h"
#include "game/entry/account/sdk_account_wnd.h"
#include "game/entry/login/login.h"
#include "protocol/channel.h"
#include "tests/expect.h"
#include "tests/game.h"

namespace {
// The first element of the loop's list names this type so that the list has one; the others then
// need only braces, in the order width, height, language.
struct Phone {
    int width, height;
    const char* language;
};
}

TEST(AccountWindows, FitEveryPhone) {
    for (auto [width, height, language] :
         {Phone{720, 1480, "en"}, {1080, 1920, "ru"}, {1536, 2048, "ara"}, {1080, 1920, "en"}, {720, 1480, "ru"}}) {
        // Each phone gets its own game, which ends with the loop body.
        Game game({.width = width, .height = height, .language = language});
        // Lets the top window run for half a second before measuring it. Problems are non-fatal,
        // so the remaining panels are still visited. The picture's name holds width and language
        // but not height: two phones that differ only in height would share it.
        auto look = [&](std::string name) {
            SCOPED_TRACE(name);
            game.run(0.5f);
            for (auto& problem : layoutProblems(Windows::top()->root())) ADD_FAILURE() << problem;
            game.shot(name + "_" + std::to_string(width) + language);
        };
        g_Login->account = g_Login->username = "Aurelia_of_the_Dawn_1234";
        // A short, a middling and a long name, the last being the current account.
        for (auto name : {"Ann", "Ben of the Hills", "Aurelia_of_the_Dawn_1234"})
            g_Login->saveLocalAccount({name, "token"});
        showAccount();
        auto& wnd = *findWnd<qnAccountWnd>();
        look("account_login");
        game.tap("pull");
        // Taken directly rather than through look, which would also check the layout.
        game.shot("account_list_" + std::to_string(width) + language);  // the list covers the buttons
        wnd.showFastReg();
        look("account_register");
        wnd.showRegSuc();
        look("account_registered");
        wnd.showAcCenter();
        look("account_center");
        wnd.showMsgPop(getStringTable(10846), [] {});
        look("account_ask");
        wnd.hide();
        for (auto channel : {"googleplay", "huawei", "iOS"}) {
            playChannel(channel);
            // The key and the login's channel are set together, before the window opens, so that
            // both name the same channel.
            g_Login->channel = channelOfKey(channel);
            showSdkAccount();
            look(std::string("sdk_") + channel);
            // look only examines the top window, so each channel's window goes before the next one
            // comes.
            Windows::top()->hide();
        }
        playChannel("huawei");
        showAccountAwardWnd();
        look("award");
        // The loop leaves the login on its last channel and the award on another key; both are put
        // back before the next phone.
        playChannel("");
        g_Login->channel = EChannelType::qn;
        g_Login->visitor_use = false;
    }
}
