// The ways into the chat
#pragma once
#include "protocol/holdings.h"
#include "protocol/role.h"

void showChat(int channel = 0);  // an EChatType; 0 for the last one used
void hideChat();
void openChat(int channel = 0);              // for buttons: on OneStore it shows the rules first, once per device
void showChatPrivate(RoleBaseInfo partner);  // replaces the friends' window, if that is open
void shareLegionInvite();                    // invites other players to the guild
void shareLineUp();                          // in the world chat
void showDrawShare(AwardList cards, bool ofSeason);  // asks, then posts what the player has drawn
