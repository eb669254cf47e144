// The bridge between the channel's login and the account service. The channel reports only through flags and texts, so
// the login window, the login scene and the main scene check here every frame.
#pragma once
#include "game/common/foundation/event.h"

EVENT(Event_Login_Accepted)  // g_Login has the player's guid and ticket
EVENT(Event_VisitorBind_Ack)

namespace qnChannelUtil_Login {

inline bool bSendbindInfo = false;  // the account service has been asked to bind the guest account

void onSdkLogin();                // starts the login of the channel, or resumes the last one
void onLoginReqByChanelType();    // tells the account service who has logged in
void onLoginGameSdkReq();         // the gate is known: connects to the game server
void checkSdkLoginStateChange();  // in the game: returns to the login if the channel has logged the player out
void update();                    // in the login scene: shows the channel's complaints
void bNeedUpdateApp();            // sends a client that is too old for the servers to its store
void onBindSdkAccount();          // a guest has chosen the account to bind to

}
