// Exchanging one kind of money for another.
#include "protocol/exchange.h"

#include "game/common/tables/task_tables.h"
#include "game/common/tables/vip_tables.h"
#include "protocol/entry_of.h"
#include "server/common/lottery.h"
#include "server/common/players.h"
#include "server/common/serve.h"
#include "server/common/tasks.h"
#include "server/tables/vip_terms.h"

// Now and then the golden touch pays several times over.
static int drawStrike() { return drawLot(kVipTerms->strikes, &StrikeChance::weight).factor; }

// Emptying both lists starts the exchange counts again from zero and brings back the half price
// for each kind of money.
NEW_DAY(exchange) {
    player[g_GameData::ExchangeList].clear();
    player[g_GameData::DiscountList].clear();
}

SERVE(GS_Exchange_Money) {
    auto& row = need(qnMoneyExchangeTable.getRecord(req.MoneyType));
    need(!row.cost.empty());
    int& today = entryFor(player[g_GameData::ExchangeList], &MoneyExchangeInfo::MoneyType, req.MoneyType).Count;
    int cap = qnVipTable[player[g_GameData::RoleBaseInfo].VipLevel].exchangeMax(req.MoneyType);
    // A cap of 0 means no limit. With a cap of 20 and 18 exchanged today, a request for 2 passes
    // and one for 3 is refused.
    need(!cap || today + req.Count <= cap, EErrorCode::LimitReached);
    // The price depends on the count before this request, so it is paid before `today` is raised.
    player.pay(row.costId, row.costOf(today, req.Count));
    today += req.Count;
    // Several exchanges in one request don't draw: they are paid out with a factor of 1.
    int strike = row.id == EMoneyType::Gold && req.Count == 1 ? drawStrike() : 1;
    player.give(EResourceType::Money, row.id, std::int64_t(row.count) * req.Count * strike);
    ack.Strike = strike;
    if (row.id == EMoneyType::Gold) did(player, ETaskType::ExchangeGold, req.Count);
    if (row.id == EMoneyType::Tili) did(player, ETaskType::ExchangeTili, req.Count);
    ack.ExchangeList = player[g_GameData::ExchangeList];
}

SERVE(GS_Exchange_Discount) {
    auto& row = need(qnMoneyDiscountTable.getRecord(req.MoneyType));
    need(row.cost > 0 && (req.Count == 1 || req.Count == 10));
    int& used = entryFor(player[g_GameData::DiscountList], &MoneyDiscountInfo::MoneyType, req.MoneyType).State;
    // The first single purchase costs half, rounded up: 25 becomes 13. Ten at once cost 250 and
    // leave the half price unused.
    bool half = req.Count == 1 && !used;
    player.pay(EMoneyType::Diamond, half ? (row.cost + 1) / 2 : row.cost * req.Count);
    if (half) used = 1;
    player.give(EResourceType::Money, row.id, req.Count);
    ack.DiscountList = player[g_GameData::DiscountList];
}
