// The elf of the city has something new to sell every other hour, for half an hour.
#include "engine/base/clock.h"
#include "protocol/activity_messages.h"
#include "server/common/players.h"
#include "server/common/serve.h"

SERVE(GS_Activity_BubbleGiftRand) {
    auto& gift = player[g_GameData::ActivityInfo].BubbleGift;
    auto now = std::int64_t(os_timenow());
    need(gift && gift->IsOpen && gift->WaitEnd <= now, EErrorCode::NotInOpenTime);
    gift->GoodsItem = BubbleGoods{.Id = 1, .EndTm = now + 1800};
    gift->WaitEnd = now + 7200;
    ack.BubbleGift = gift;
}

RICH_ROLE(bubbleGift) {
    player[g_GameData::ActivityInfo].BubbleGift = BubbleGift{.WaitEnd = std::int64_t(os_timenow())};
}
