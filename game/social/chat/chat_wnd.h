// The ways into the chat. A private talk begins with showChatPrivate (game/city/tips/leads.h).
#pragma once

void showChat(int channel = 0);  // an EChatType; 0: where he was last
void hideChat();
void openChat(int channel = 0);  // for a button: one shop wants the rules to be seen first, once on each device
void shareLegionInvite();        // the player calls for members of his guild
