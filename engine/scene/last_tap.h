// Guards against taps that aren't meant for what lies under the finger by now. The stage asks this for every touch:
// - Right after a tap, or after its answer, its place still belongs to what was tapped. Whatever has come there since
//   accepts no tap: the goods of the next page, a row that has moved up, a window that lay beneath. Nor does the thing
//   itself, if it has sent a request. Whoever taps on at a price there (a button's "cost") has to wait longer: three
//   quick taps on goods don't buy at once in the dialog that the first one has opened.
// - Anything that has only just appeared, or been uncovered, accepts no tap: the finger was already on its way down.
//   Whoever taps fast in different places knows what comes, and has to wait less.
//
// Buttons that players tap quickly on purpose, and where one tap too many costs nothing they would regret, say so in
// their layout: <button eager="yes"/>. They accept the next tap as soon as the answer is there, whatever row they are
// in by then, as long as their title is the same. Their place belongs to them for longer, as whoever taps on and on
// takes a moment to see that something else has come: a window that offers what has run out, for example.
#pragma once
#include "engine/scene/node.h"

// Whether a touch is meant for `taker`, the node that takes it. Ask once for each: a refused one counts for the next.
bool judgeTouch(Node& taker, Point at);
Weak<Node> tappedThing(Node& taker, Point at);
void noteTap(const Weak<Node>& thing, Point at);  // once the tap has been handled
void noteWaiting();                               // in each frame in which the stage ignores touches

void noteChange(Node& place);  // something else lies there now; a window says so until it can be seen
// Call it before a row or slot in sight is filled again. If its words or pictures differ afterwards, it is another
// thing; numbers don't count, since a price, a time or a stock may change while it stays the same. In players' names
// they do.
void noteRefill(Node& place);

void forgetLastTap();  // for tests, which tap faster than any player
