// The frame for a conversation before or after a battle. No battle has one: it closes at once, and the battle goes on.
#pragma once

void startTalk();
void finishTalk();
bool isTalking();
