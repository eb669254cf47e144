// The bridge between the channel's login and the account service. The channel reports by flags and texts alone, so the
// login window, the login scene and the main scene look here every frame.
#pragma once
#include "game/common/foundation/event.h"

EVENT(Event_Login_Accepted)  // g_Login has the player's guid and his ticket
EVENT(Event_VisitorBind_Ack)

namespace qnChannelUtil_Login {

inline bool bSendbindInfo = false;  // the account service has been asked to bind the guest account

void onSdkLogin();                // starts the login that fits the channel, or takes up the last one
void onLoginReqByChanelType();    // tells the account service who has logged in
void onLoginGameSdkReq();         // the gate is known: on to the game server
void checkSdkLoginStateChange();  // in the game: back to the login when the channel has logged the player out
void update();                    // in the login scene: shows what the channel complains of
void bNeedUpdateApp();            // leads a client that is too old for the servers to its shop
void onBindSdkAccount();          // a guest has chosen the account that he wants to be bound to

}
