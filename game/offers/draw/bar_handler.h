// The state of the hero draw, and the draws themselves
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
    // False if nothing was sent: too soon after the last draw, or no tickets. Without tickets, shows where to get some.
    bool draw(int barType, int count);
    bool drawSeason(bool newer, int count);  // from the newcomer's pool, or the month's

    double getSpecialLeftTime() const;  // until the banner ends; negative afterwards
    bool hasNormalGift() const;         // a free draw, or a reached target
    bool hasSpecialGift() const;
    std::string getRareText(int barType) const;  // "An SSR hero comes within 12 calls"
    bool isXinShouBar() const;                   // beginners have their own pool
    bool lacksDraws() const;                     // too few normal draws to open the featured pool
    bool isSpecialOpen() const;
    bool hasLimitGift() const;  // in any of the temporary pools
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

// What the tavern needs to know about a season's pool, the newcomer's or the month's
struct SeasonDraw {
    const SeasonHeroPool* pool = nullptr;  // null: none is running
    int list = 0;                          // its row of qnSeasonHeroListTable
    double left = 0;                       // seconds
    bool runsOrTip() const;                // tells the player if it is over
};
SeasonDraw getSeasonDraw(bool newer);
