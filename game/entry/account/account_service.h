// The game's own accounts: requests to the account service, and its replies. Refusals are shown to the player.
#pragma once
#include "game/common/foundation/event.h"

EVENT(Event_Account_Login)           // g_Login->account may play; the channel's login state is set, too
EVENT(Event_Account_VisitorReg_Ack)  // a quick account has been created
EVENT(Event_Account_Register)        // the quick account has its name and password

void loginAccount();  // with the account and password of g_Login
void makeQuickAccount();
void registerAccount();  // gives the quick account g_Login's account name and password
void refreshAccount(const std::string& userId, const std::string& token);  // logs in again with a stored token
