// The hero draw, as the player knows it, and how he draws.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/bar.h"
#include "protocol/season.h"

EVENT(Event_Update_Bar)
EVENT(Event_BarDraw_Ack)
EVENT(Event_BarTarget_Ack)

class qnBarHandler : public Handler {
public:
    // False when nothing was asked for: a moment after the last draw, or without tickets, when it leads to where there are some.
    bool draw(int barType, int count);
    bool drawSeason(bool newer, int count);  // from the newcomer's pool, or from the month's

    double getSpecialLeftTime() const;  // of the banner; negative once it is over
    bool hasNormalGift() const;         // a free draw, or a target that was reached
    bool hasSpecialGift() const;
    std::string getRareText(int barType) const;  // "An SSR hero comes within 12 calls"
    bool isXinShouBar() const;                   // beginners draw from a pool of their own
    bool lacksDraws() const;                     // too few normal ones for the featured pool
    bool isSpecialOpen() const;
    bool hasLimitGift() const;  // in any of the pools that come and go
    bool hasRedPoint() const;

private:
    bool takeTurn(double coolDown);
    double ready_ = 0;
};
HANDLER(kBarHandler, qnBarHandler)

namespace ENewTagType {
inline constexpr int Bar = 1;
}
namespace ERedPointType {
inline RedPoint Bar;
}

const std::optional<BarPoolInfo>& getBarPool(int barType);
int getBarTicket(int barType);  // the money that pays for a draw

// What the tavern needs of a season's pool: the newcomer's, or the month's.
struct SeasonDraw {
    const SeasonHeroPool* pool = nullptr;  // null: none runs now
    int list = 0;                          // its row of qnSeasonHeroListTable
    double left = 0;                       // seconds
    bool runsOrTip() const;                // if it is over, the player is told
};
SeasonDraw getSeasonDraw(bool newer);
