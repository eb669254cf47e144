// The game login through the gate, and the messages for entering and leaving the game.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/login.h"

inline RoleState g_GameRole;  // as reported by the last game login

EVENT(Event_Update_RoleReady)

void reqGameLogin();  // sends GL_Game_Login_Req with the account and server that the player has chosen
void setGameEnv(const GameEnv& env);
