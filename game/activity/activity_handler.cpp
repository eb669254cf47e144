/*
 * Answers yes-or-no questions from the shared activity data, reading it afresh at each call; a
 * missing part of that data counts as no.
 */
#include "game/activity/activity_handler.h"

#include "game/foundation/self_role.h"
#include "game/foundation/time_handler.h"
#include "protocol/enums.h"

bool qnActivityHandler::isZhanlingActive() const {
    auto& pass = g_GameData::ActivityInfo->Zhanling;
    return pass && pass->Active == 1;
}

bool qnActivityHandler::hasSuperCardGift() const {
    auto& card = g_GameData::ActivityInfo->SuperCard;
    // Both comparisons are strict: a card ending this very second has no gift, nor has one whose
    // GetVip equals his level.
    return card && card->EndTm > g_Self::kTimeHandler->getServerTime() && card->GetVip < g_Self::getVipLevel();
}

bool qnActivityHandler::getNoviceLoginNotify() const {
    auto& login = g_GameData::ActivityInfo->NoviceLogin;
    return login && std::ranges::count(login->DayList, ECommonState::YES, &LoginDay::State);
}
