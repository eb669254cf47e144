// The elf in the city has a new offer every four hours, for half an hour. All take turns, so none is back within a day.
#include "server/common/calendar.h"
#include "server/common/players.h"
#include "server/offers/activity/activities.h"
#include "server/tables/offer_calendar.h"

// Hands out the elf's offers in table order and sells each once. WaitEnd says when the next can be
// drawn, and the offer's own EndTm how long it can be bought.
constexpr std::int64_t OfferEvery = 4 * Hour, OfferLasts = 30 * Minute;
static const Kept<std::size_t> offersMade{"ElfOffers"};

SERVE(GS_Activity_BubbleGiftRand) {
    BubbleGift& gift = needOpen(activitiesOf(player).BubbleGift);
    need(gift.IsOpen && gift.WaitEnd <= serverTime(), EErrorCode::NotInOpenTime);
    // With 7 rows, counts 0 to 6 go through the table and count 7 starts again at the first.
    const ElfOfferRow& offer = qnElfOfferTable.records()[player[offersMade]++ % qnElfOfferTable.size()];
    gift.GoodsItem = {offer.id, serverTime() + OfferLasts, offer.price, offer.discount, offer.awardList};
    // The wait runs from the draw, so buying doesn't bring the next offer sooner.
    gift.WaitEnd = serverTime() + OfferEvery;
    ack.BubbleGift = gift;
}

SERVE(GS_Activity_BubbleGiftBuy) {
    BubbleGift& gift = needOpen(activitiesOf(player).BubbleGift);
    need(gift.GoodsItem && gift.GoodsItem->Id == req.Id, EErrorCode::SoldOut);
    need(serverTime() <= gift.GoodsItem->EndTm, EErrorCode::NotInOpenTime);
    player.pay(EMoneyType::Diamond, gift.GoodsItem->Price);
    player.give(gift.GoodsItem->AwardList);
    // Comes last because the price and awards are read from the offer. A repeated request then
    // finds it sold out.
    gift.GoodsItem.reset();
    ack.BubbleGift = gift;
}

NEW_DAY(bubbleGift) {
    if (auto& gift = activitiesOf(player).BubbleGift; !gift) gift = BubbleGift{.WaitEnd = serverTime() + OfferEvery};
}
RICH_ROLE(bubbleGift) { activitiesOf(player).BubbleGift = BubbleGift{.WaitEnd = serverTime()}; }
