// The windows that show awards. What an answer brings is shown by itself: see show_awards.cpp for the order.
#pragma once
#include "protocol/holdings.h"

// Up to five float over the middle of the screen, or so far below it: the usual way.
void showAwardWnd(const AwardList& awards, float below = 0);
void showAwardTenWnd(const AwardList& awards);   // up to ten, until the player taps
void showAwardMuchWnd(const AwardList& awards);  // any number, in a list
void showAwardFoldWnd(const AwardList& awards);  // up to ten, revealed one after another

// Fine equipment and skills that have just come, one after another.
void showNewEquipWnd(const std::vector<int>& ids);
void showNewSkillWnd(const std::vector<int>& ids);

// Marks the heroes whom the player had, and second copies of new ones: before the answer's change is applied.
void markOwnedHeroes(AwardList& awards);

// Chooses the windows for what an answer brings, before its change is applied. What it gives shows them.
std::function<void()> planAwards(AwardList awards);
void showReceived(AwardList awards);  // and this shows them at once

// What could be won. With a random box, each shows its chance instead of its count.
void showAwardPreviewWnd(const AwardList& awards, std::optional<int> randBox = {});
void showOnlineAwardWnd(const AwardList& awards, std::string_view title = {});  // what a box or a target holds

// The next awards wait for an animation that is still to come: `AwardDelay later(1); applyChange(ack);`
inline float g_AwardShowDelayTime = 0;
struct AwardDelay {
    explicit AwardDelay(float seconds) { g_AwardShowDelayTime = seconds; }
    ~AwardDelay() { g_AwardShowDelayTime = 0; }
};
