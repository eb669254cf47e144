// What the buttons beside a gem do, in the bag and in its tooltip. `sent` lets the caller close once the player has agreed.
#pragma once
#include "protocol/gem.h"

void recastGem(int gemTid, const GemCastInfo& castInfo = {}, std::function<void()> sent = {});
void decomposeGem(int gemTid, std::function<void()> sent = {});
void toggleGemCollect(int gemTid);  // answered by Event_GemCollect_Ack

enum class EGemOption { Cast, Decompose };
void showGemOptionPopWnd(EGemOption kind, std::function<void()> confirmHandle);  // tells the cost, or the gain
