// The hero draw, as the player knows it, and how he draws.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "protocol/bar.h"

EVENT(Event_Update_Bar)
EVENT(Event_BarDraw_Ack)
EVENT(Event_BarTarget_Ack)

class qnBarHandler : public Handler {
public:
    // False when nothing was asked for: a moment after the last draw, or without tickets, when it leads to where there are some.
    bool draw(int barType, int count);

    double getSpecialLeftTime() const;  // of the banner; negative once it is over
    bool hasNormalGift() const;         // a free draw, or a target that was reached
    bool hasSpecialGift() const;
    std::string getRareText(int barType) const;  // "An SSR hero comes within 12 calls"
    bool isXinShouBar() const;                   // beginners draw from a pool of their own
    bool hasRedPoint() const;

private:
    double ready_ = 0;
};
HANDLER(18, kBarHandler, qnBarHandler)

int getBarTicket(int barType);  // the money that pays for a draw
// Marks the heroes whom the player had, and second copies of new ones: before the answer's change is applied.
void markOwnedHeroes(AwardList& awards);
