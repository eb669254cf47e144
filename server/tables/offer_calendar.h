// The local server's events, with their times and contents, and the awards of its activities.
#pragma once
#include "game/common/tables/table.h"
#include "protocol/operate.h"

struct EventRoundsRow {
    std::string name;             // the UUID of its record in kEventRecords
    int plan = 0;                 // EOpeartePlanType. A new server's event runs once, from the role's first day
    int every = 7;                // days from one round to the next
    int begins = 0, lasts = 0;    // days after a Monday, and days that it lasts; 0: until the next round
    int level = 0, function = 0;  // needed for a player to be invited
    FIELDS(EventRoundsRow, name, plan, every, begins, lasts, level, function)
};
TABLE(EventRoundsRow, qnEventRoundsTable, "config/server/eventRounds", {.keys = 0})
SETTINGS(OperateInfo, kEventRecords, "config/server/eventRecords")  // each event, as each round begins with it

struct ElfOfferRow {
    int id = 0, price = 0, discount = 0;
    AwardList awardList;
    FIELDS(ElfOfferRow, id, price, discount, awardList)
};
TABLE(ElfOfferRow, qnElfOfferTable, "config/server/elfOffers")

struct StaminaTimes {
    std::vector<int> hours;      // hours of the day at which a pack is put aside
    int stamina = 0, packs = 0;  // stamina per pack; most packs that can wait
    FIELDS(StaminaTimes, hours, stamina, packs)
};
struct SuperCardOffer {
    int goodsId = 0, days = 0;
    int firstDiamonds = 0;  // per VIP level at the first claim
    AwardInfo gift;         // comes with the first claim
    FIELDS(SuperCardOffer, goodsId, days, firstDiamonds, gift)
};
struct ActivityBase {
    StaminaTimes staminaBank;
    SuperCardOffer superCard;
    FIELDS(ActivityBase, staminaBank, superCard)
};
SETTINGS(ActivityBase, kActivityBase, "config/server/activities")
