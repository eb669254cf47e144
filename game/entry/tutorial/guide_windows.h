// The windows with which the tutorial points and speaks.
#pragma once
#include "game/common/window/base_wnd.h"

// The finger. It takes every touch: one on the target runs `touched` instead of the target's own action, and any other
// makes a spotlight close in on the target. Without a target, it is invisible and only blocks touches.
void showGuideWnd(Node* target, std::function<void()> touched = {});
void hideGuideWnd();
void raiseGuideWnd();  // brings it above all others, if it is shown

// A bubble with the pages of a talk, over the darkened screen or around a lit anchor. It closes after the last page.
inline constexpr float UsualTipHeight = 740;
void showGuideTipWnd(Node* anchor, int talkId, float height = UsualTipHeight);

// The same as a scene between heroes. With `roleReady`, it stays after the last page until the player's data is there.
void showGuideTalkWnd(int talkId, std::function<void()> finished = {}, bool roleReady = false);

void showGuideFirstWnd(std::string_view ruleType);  // explains the "season" or the "grade" race
