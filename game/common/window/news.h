// Windows that open without a tap: an award, a new hero, a new level, an offer. They open in the next frame or, if
// something must not be interrupted, afterwards: one at a time, in the order in which they were announced.
//
//     news([=] { openWnd<tzShowNewTechWnd>(legend); });
//
// News waits while an answer is pending, for the end of a lesson, for whatever a window's `run` plays, and for every
// window with `holdsNews`: a battle, a reveal, a question, or other news.
#pragma once
#include "engine/std.h"

class qnBaseWnd;

void news(std::function<void()> show);
// For results of the player's own tap, which wait neither for a lesson, nor for the offer that was bought, nor for what
// lies beneath the window that was tapped.
struct OfTap {};
void news(std::function<void()> show, OfTap);

// What the player has paid for: opens at once, or as news if they were told to try again and have gone elsewhere.
void reveal(std::function<void()> show);

// For news that takes the player somewhere: does nothing if the player has gone elsewhere meanwhile, or was told to try
// again before the answer came.
std::function<void()> ifStillHere(std::function<void()> enter);

// Closes everything above a place that has ended. A battle there goes on.
void closeAbove(const qnBaseWnd& place);

std::size_t waitingNews();
void forgetNews();  // for tests and measurements that need an empty screen
