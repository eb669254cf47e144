/*
 * Gives the award for binding an account, once and not to guests; BindState 1 marks it as taken
 * and goes back with the answer.
 */
#include "game/common/tables/event_tables.h"
#include "protocol/account.h"
#include "server/common/players.h"
#include "server/common/serve.h"

NEW_ROLE(account_award) { player[g_GameData::AccountAwardInfo]; }

SERVE(GS_Account_BindAward) {
    AccountAwardInfo& info = player[g_GameData::AccountAwardInfo];
    need(!player.guest && info.BindState != 1);
    info.BindState = 1;
    player.give(kAccountAwardTable->accountBind.awardList);
    ack.AccountAwardInfo = info;
}
