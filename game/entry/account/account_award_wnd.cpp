/*
 * Offers the award for linking a guest account and carries out the linking. A tap on a channel's
 * button starts bindAccount(), onFrameUpdate() waits for the bind state to be set and then sends
 * the request, and the acknowledgement logs the player out. The claim itself is a separate
 * request, whose answer refreshes the window.
 */
#include "game/entry/account/account_award_wnd.h"

#include "engine/phone/channel.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/event_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/entry/account/sdk_account_wnd.h"
#include "game/entry/channel/channel_util.h"
#include "game/entry/channel/login_bridge.h"
#include "protocol/directory.h"
#include "protocol/login.h"

ON_ACK(GS_Account_BindAward, change, PUT(AccountAwardInfo), Event_BindAward_Ack)

namespace {
class tzAccountAwardWnd : public qnBaseWnd {
public:
    tzAccountAwardWnd() : qnBaseWnd("entry/accountaward") {
        showChannels(*this, [](const char* kind) {
            if (qnChannelUtil::isVisitorAccount()) bindAccount(kind);
        });
        onEvent(Event_BindAward_Ack, [this] { refresh(); });
        Panel::onEvent(Event_Failed<US_User_VisitorBind_Req>, bindAnew);
        Panel::onEvent(Event_VisitorBind_Ack, [] {
            // "Your account is linked." The next login is the bound one.
            send(GL_Game_LoginOut_Req{.why = getStringTable(10668)});
        });
    }
    void refresh() {
        slots("awards").fill(kAccountAwardTable->accountBind.awardList);
        for (auto channel : {"apple", "google", "huawei"}) enable(channel, qnChannelUtil::isVisitorAccount());
        // As long as no award info has arrived, the award counts as not taken.
        bool taken = g_GameData::AccountAwardInfo && g_GameData::AccountAwardInfo->BindState == 1;
        text("get", getStringTable(taken ? 10213 : 10218));  // "Claimed", "Claim"
        enable("get", !taken);
        if (taken) return;
        // "Guests can't claim this. Link an account first."
        onTap("get", qnChannelUtil::isVisitorAccount() ? 11073 : 0, [] { send(GS_Account_BindAward_Req{}); });
    }
    void onShow() override { bindAnew(); }
    void onFrameUpdate(float) override {
        // The exchange runs only once the bind state is set, and it marks the request as sent, so
        // later frames don't send it again.
        if (getBindState() && !std::exchange(qnChannelUtil_Login::bSendbindInfo, true))
            qnChannelUtil_Login::onBindSdkAccount();
    }

private:
    // Both flags must go together: with the bind state still set, clearing bSendbindInfo alone
    // would make the next frame send the old binding again.
    static void bindAnew() {  // the last binding has failed or ended
        qnChannelUtil_Login::bSendbindInfo = false;
        setBindState(false);
    }
};
}
void showAccountAwardWnd() { openWnd<tzAccountAwardWnd>(); }
WINDOW(tzAccountAwardWnd, showAccountAwardWnd)
