// The ways into the chat. To start a private talk, call showChatPrivate (game/city/tips/leads.h).
#pragma once

void showChat(int channel = 0);  // an EChatType; 0 for the last one used
void hideChat();
void openChat(int channel = 0);  // for buttons: on OneStore it shows the rules first, once per device
void shareLegionInvite();        // invites other players to the guild
void shareLineUp();              // in the world chat
