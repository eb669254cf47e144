// The windows that show awards. Those in a server's answer open by themselves: see show_awards.cpp for the order.
#pragma once
#include "protocol/holdings.h"

// The usual way: up to five awards float over the middle of the screen, or `below` units further down.
void showAwardWnd(const AwardList& awards, float below = 0);
void showAwardTenWnd(const AwardList& awards);   // up to ten, until the player taps
void showAwardMuchWnd(const AwardList& awards);  // any number, in a list
void showAwardFoldWnd(const AwardList& awards);  // up to ten, revealed one after another

// Presents new high-quality equipment and new skills, one after another.
void showNewEquipWnd(const std::vector<int>& ids);
void showNewSkillWnd(const std::vector<int>& ids);

// Marks heroes that the player owns, and second copies of new ones. Call it before the answer's change is applied.
void markOwnedHeroes(AwardList& awards);

// Chooses the windows for an answer's awards, before its change is applied. The returned function shows them.
std::function<void()> planAwards(AwardList awards);
void showReceived(AwardList awards);  // plans them and shows them at once

// Shows what could be won. With a random box, each award shows its chance instead of its count.
void showAwardPreviewWnd(const AwardList& awards, std::optional<int> randBox = {});
void showOnlineAwardWnd(const AwardList& awards, std::string_view title = {});  // the contents of a box or target

// Delays the next awards until an animation has played: `AwardDelay later(1); applyChange(ack);`
inline float g_AwardShowDelayTime = 0;
struct AwardDelay {
    explicit AwardDelay(float seconds) { g_AwardShowDelayTime = seconds; }
    ~AwardDelay() { g_AwardShowDelayTime = 0; }
};
