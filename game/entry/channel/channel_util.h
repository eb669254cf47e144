// What the phone's channel is told and asked once the player is in the game.
#pragma once

namespace qnChannelUtil {
bool isVisitorAccount();  // he plays as a guest
void onEnterGame();
}
