// Communication with the phone's channel once the player is in the game.
#pragma once

namespace qnChannelUtil {
bool isVisitorAccount();  // the player is a guest
void onEnterGame();
}
