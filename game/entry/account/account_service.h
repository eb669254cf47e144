// Accounts of our own: the posts to the account service, and what follows from its replies. Refusals are told by the way.
#pragma once
#include "game/common/foundation/event.h"

EVENT(Event_Account_Login)           // g_Login->account may play: the channel's state says so, too
EVENT(Event_Account_VisitorReg_Ack)  // a quick account has been made
EVENT(Event_Account_Register)        // it has got its name and password

void loginAccount();  // with the account and password of g_Login
void makeQuickAccount();
void registerAccount();  // gives the quick account the account and password of g_Login
void refreshAccount(const std::string& userId, const std::string& token);  // logs in as on the last day
