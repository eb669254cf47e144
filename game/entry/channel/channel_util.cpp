#include "game/entry/channel/channel_util.h"

#include "game/entry/channel/pay.h"
#include "game/entry/channel/report.h"
#include "game/entry/login/login.h"
#include "protocol/channel.h"

bool qnChannelUtil::isVisitorAccount() { return g_Login->loginChannel == EChannelType::visitor; }

void qnChannelUtil::onEnterGame() {
    qnChannelUtil_Pay::bPaying = false;  // whatever the store was doing when the player left
    qnChannelUtil_Report::submitRoleInfoByChannel(ESubRoleInfoType::E_ENTER_GAME);
    qnChannelUtil_Report::submitAdjustEvent(ESubRoleInfoType::E_ADJ_ENTER_GAME, "");
    if (g_Login->channel == EChannelType::iOS) {
        qnChannelUtil_IosPayInfo::loadLoadPayInfo();
        qnChannelUtil_IosPayInfo::takeKeptReceipts();
        qnChannelUtil_Pay::initIOSPayCallback();  // also reports what was bought before a crash
    }
    qnChannelUtil_Pay::verifyLocalPurchaseCache();
}
