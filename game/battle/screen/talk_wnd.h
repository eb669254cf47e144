// The window for talks before and after a battle. No battle has one, so it closes at once and the battle goes on.
#pragma once

void startTalk();
void finishTalk();
bool isTalking();
