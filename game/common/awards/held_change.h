// Keeps a prize secret until a wheel has stopped or a chest has opened. The player's data changes at once, so that
// nothing can get lost, but the money bars show only what was paid, and the award windows wait.
//
//     ON_ACK(GS_Wheel_Spin, [](auto& ack) { holdChange(ack, findWnd<tzWheelWnd>()); }, Event_Wheel_Spun)
//     run().play("wheel", "spin").then(showHeldChange);
#pragma once
#include "game/common/foundation/holdings.h"

class qnBaseWnd;

// Holds the change back until showHeldChange, or until that window is closed. With Awards::Hidden, the window shows the
// awards itself. `kept` is a price that the money bars deduct only then.
void holdChange(const Changed& answer, const qnBaseWnd* wnd, Awards awards = Awards::Show, AwardInfo kept = {});
void showHeldChange();
