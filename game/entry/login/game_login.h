// The game login over the gate, and the messages that lead from it into the game and out again.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/login.h"

inline RoleState g_GameRole;  // as the last game login found it

EVENT(Event_Update_RoleReady)

void reqGameLogin();  // GL_Game_Login_Req with the account and server that the player has chosen
void setGameEnv(const GameEnv& env);
