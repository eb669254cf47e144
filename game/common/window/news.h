// What opens without a tap: an award, a new hero, a level, an offer. It opens in the next frame or, while something must
// not be interrupted, afterwards: one after the other, in the order announced.
//
//     news([=] { openWnd<tzShowNewTechWnd>(legend); });
//
// News wait while an answer is awaited, for the end of a lesson, and for each window that `holdsNews`: a battle, a reveal,
// a question, the news themselves.
#pragma once
#include "engine/std.h"

class qnBaseWnd;

void news(std::function<void()> show);
struct OfTap {
};  // what the player's own tap has brought waits neither for a lesson nor for an offer in which he bought it
void news(std::function<void()> show, OfTap);

// What leads to a place instead of telling something: not for a player who has gone elsewhere meanwhile, or who was told to
// try again before the answer came.
std::function<void()> ifStillHere(std::function<void()> enter);

// A place that has ended closes with all that was opened in it. A battle there goes on.
void closeAbove(const qnBaseWnd& place);

void forgetNews();  // for who needs an empty screen: a test, a measurement
