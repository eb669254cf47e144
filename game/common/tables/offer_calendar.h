// When the local server runs which event and what it holds, and what its activities give.
#pragma once
#include "game/common/tables/table.h"
#include "protocol/operate.h"

struct EventRoundsRow {
    std::string name;  // the UUID of its record in kEventRecords
    int plan = 0;      // EOpeartePlanType. A new server's event runs once, from the role's first day
    int every = 7, begins = 0, lasts = 0;  // in days; it begins after a Monday; without `lasts` it runs until the next
    int level = 0, function = 0;           // that a player needs to be invited
    FIELDS(EventRoundsRow, name, plan, every, begins, lasts, level, function)
};
TABLE(EventRoundsRow, qnEventRoundsTable, "config/server/eventRounds", {.keys = 0})
SETTINGS(OperateInfo, kEventRecords, "config/server/eventRecords")  // each event as a round of it begins

struct ElfOfferRow {
    int id = 0, price = 0, discount = 0;
    AwardList awardList;
    FIELDS(ElfOfferRow, id, price, discount, awardList)
};
TABLE(ElfOfferRow, qnElfOfferTable, "config/server/elfOffers")

struct StaminaTimes {
    std::vector<int> hours;      // of each day, at which a pack is put aside
    int stamina = 0, packs = 0;  // in each, and how many wait at most
    FIELDS(StaminaTimes, hours, stamina, packs)
};
struct SuperCardOffer {
    int goodsId = 0, days = 0;
    int firstDiamonds = 0;  // for each VIP level that he has at his first claim
    AwardInfo gift;         // comes with that
    FIELDS(SuperCardOffer, goodsId, days, firstDiamonds, gift)
};
struct ActivityBase {
    StaminaTimes staminaBank;
    SuperCardOffer superCard;
    FIELDS(ActivityBase, staminaBank, superCard)
};
SETTINGS(ActivityBase, kActivityBase, "config/server/activities")
