// An answer whose prize must stay a surprise until a wheel has stopped or a chest has opened. The player's data changes
// at once, so that nothing can get lost; the money bars show what was paid but not yet what was won, and the award
// windows wait.
//
//     ON_ACK(GS_Wheel_Spin, [](auto& ack) { holdChange(ack, findWnd<tzWheelWnd>()); }, Event_Wheel_Spun)
//     run().play("wheel", "spin").then(showHeldChange);
#pragma once
#include "game/common/foundation/holdings.h"

class qnBaseWnd;

// A step of ON_ACK in place of `change`, where the awards are shown in another way or not at all.
inline void changeQuietly(const Changed& answer) { applyChange(answer, Awards::Hidden); }

// Until showHeldChange, or until that window is closed. Awards::Hidden: the window shows the awards itself. A price that is
// `kept` from the bars, too, seems to be paid only then.
void holdChange(const Changed& answer, const qnBaseWnd* wnd, Awards awards = Awards::Show, AwardInfo kept = {});
void showHeldChange();

std::int64_t getShownMoney(int money);  // what he owns, less what he hasn't been shown yet
EVENT(Event_Shown_Money)
