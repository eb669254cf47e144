#include "game/offers/activity/activity_handler.h"

#include "game/city/settings/set_handler.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/window/new_tag.h"
#include "game/entry/channel/channel_util.h"
#include "protocol/account.h"
#include "protocol/enums.h"

ON_ACK(GS_Activity_BubbleGiftRand, PUT_IN(ActivityInfo, BubbleGift), change)

void qnActivityHandler::update(float) {
    if (!g_GameData::present() || !g_GameStateMachine->isTenSecondPassed()) return;
    if (hasBubbleGiftRandReq()) send(GS_Activity_BubbleGiftRand_Req{}, Quiet{});
    refreshSetState();
}

void qnActivityHandler::refreshSetState() {
    for (int i = 0; i < 3; ++i) tiliRequireNotify[i] = g_Self::kSetHandler->getTiliRequireRed(i + 1);
}

bool qnActivityHandler::hasBubbleGiftRandReq() const {
    auto& gift = g_GameData::ActivityInfo->BubbleGift;
    return gift && gift->IsOpen && gift->WaitEnd && gift->WaitEnd < g_Self::kTimeHandler->getServerTime();
}

bool qnActivityHandler::isZhanlingActive() const {
    auto& pass = g_GameData::ActivityInfo->Zhanling;
    return pass && pass->Active == 1;
}

bool qnActivityHandler::hasAccountBindNotify() const {
    return g_GameData::AccountAwardInfo && g_GameData::AccountAwardInfo->BindState != 1 &&
           !qnChannelUtil::isVisitorAccount();
}

bool qnActivityHandler::hasSuperCardGift() const {
    auto& card = g_GameData::ActivityInfo->SuperCard;
    return card && card->EndTm > g_Self::kTimeHandler->getServerTime() && card->GetVip < g_Self::getVipLevel();
}

bool qnActivityHandler::getNoviceLoginNotify() const {
    auto& login = g_GameData::ActivityInfo->NoviceLogin;
    return login && std::ranges::count(login->DayList, ECommonState::YES, &LoginDay::State);
}

bool qnActivityHandler::isDepositShow() const {
    constexpr int DepositLevel = 30;
    return g_GameData::ActivityInfo->DepositInfo && g_Self::getLevel() >= DepositLevel;
}
NEW_TAG(Deposit) { return g_Self::kActivityHandler->isDepositShow(); }
