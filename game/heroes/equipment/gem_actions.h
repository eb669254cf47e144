// A gem's buttons, in the bag and in its tooltip. `sent` is called once the player has agreed, so the caller can close.
#pragma once
#include "protocol/gem.h"

void recastGem(int gemTid, const GemCastInfo& castInfo = {}, std::function<void()> sent = {});
void decomposeGem(int gemTid, std::function<void()> sent = {});
void toggleGemCollect(int gemTid);  // answered by Event_GemCollect_Ack

enum class EGemOption { Cast, Decompose };
void showGemOptionPopWnd(EGemOption kind, std::function<void()> confirmHandle);  // shows the cost, or the gain
