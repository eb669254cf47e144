// The events and the seasons: what they give, what one draws there, and what one exchanges.
#include "game/common/tables/event_tables.h"
#include "game/common/tables/season_tables.h"
#include "protocol/event_games.h"
#include "protocol/event_messages.h"
#include "protocol/scratch_card.h"
#include "protocol/season_draw.h"
#include "protocol/season_shop.h"
#include "protocol/task_lists.h"
#include "protocol/time_hero.h"
#include "tests/whole/diligent.h"

constexpr int Ten = 10;

void Diligent::playEvents() {
    drawInEvents();
    exchangeInEvents();
    // Read only after the draws and exchanges, so that the states and levels below include what
    // those have changed.
    const OperateInfo events = read(g_GameData::OperateInfo);
    for (auto& chain : events.InfiniteGiftList) {
        may(GS_Operate_InfiniteGiftFree_Req{chain.BaseInfo.UUID});
        for (auto& gift : chain.GoodsList) may(GS_Operate_InfiniteGiftAward_Req{chain.BaseInfo.UUID, gift.Index});
        for (auto& target : chain.TargetList) may(GS_Operate_InfiniteGiftTarget_Req{chain.BaseInfo.UUID, target.Index});
    }
    for (auto& festival : events.HolidayTaskList) {
        // Only tasks that the copy shows as ready are asked for. The level below comes from the
        // same copy, so a level reached through these awards has to wait for the next call.
        for (auto& task : festival.TaskList)
            if (task.State == ECommonState::YES)
                may(GS_Operate_HolidayTaskTaskAward_Req{festival.BaseInfo.UUID, task.TaskId});
        may(GS_Operate_HolidayTaskLevelAward_Req{festival.BaseInfo.UUID, festival.Level});
    }
    for (auto& bag : events.BarrageCmdList) repeat(GS_Operate_BarrageCmd_Req{bag.BaseInfo.UUID, 1});
}

// Every kind of event follows one order: first draw until the server refuses, then ask for the
// scores and targets, so that the draws just made can count towards them.
void Diligent::drawInEvents() {
    const OperateInfo events = read(g_GameData::OperateInfo);
    for (auto& event : events.LimitTimeHeroList) {
        repeat(GS_Operate_LimitTimeHeroDraw_Req{event.BaseInfo.UUID});
        for (auto& goods : event.ScoreList) repeat(GS_Operate_LimitTimeHeroScore_Req{event.BaseInfo.UUID, goods.Index});
    }
    for (auto& event : events.LimitVipHeroList) {
        repeat(GS_Operate_LimitVipHeroDraw_Req{event.BaseInfo.UUID, 1});
        for (auto& target : event.TargetList) may(GS_Operate_LimitVipHeroAward_Req{event.BaseInfo.UUID, target.Index});
    }
    for (auto& event : events.LimitTimeCatcherList) {
        // Has no limit of 100 as repeat() has; it ends with a refusal or with the visit's time.
        // The coins go in before the grab, which names the first hero of the list, so that list
        // must not be empty.
        while (may(GS_Operate_LimitTimeCatcherCoin_Req{event.BaseInfo.UUID, 1})) {
        }
        may(GS_Operate_LimitTimeCatcherGrab_Req{event.BaseInfo.UUID, event.HeroList.front()});
        may(GS_Operate_LimitTimeCatcherAward_Req{event.BaseInfo.UUID});
    }
    for (auto& event : events.ScratchCardList) {
        // The first pass comes before any look at the props, so a card that already lies open is
        // scratched even with none left. After that, another card needs both props in stock and a
        // served reset. The stock is read anew each time, while the event itself is a copy.
        do {
            for (int cell = 1; cell <= ScratchCells; ++cell) may(GS_Operate_ScratchCard_Req{event.BaseInfo.UUID, cell});
            for (auto& target : event.TargetList)
                may(GS_Operate_ScratchCardTarget_Req{event.BaseInfo.UUID, target.Index});
        } while (count(EResourceType::Props, event.PropsId) &&
                 may(GS_Operate_ScratchCardReset_Req{event.BaseInfo.UUID}));
    }
    // The selection is sent before the draws, and the ultimate award is asked for last, when draws
    // and floors have done what they can for it.
    for (auto& event : events.PrayLanternList) {
        may(GS_Operate_PrayLanternSelect_Req{event.BaseInfo.UUID, 1});
        repeat(GS_Operate_PrayLanternDraw_Req{event.BaseInfo.UUID, 1});
        for (auto& floor : event.TargetList) may(GS_Operate_PrayLanternTarget_Req{event.BaseInfo.UUID, floor.Floor});
        may(GS_Operate_PrayLanternUltimate_Req{event.BaseInfo.UUID});
    }
}

// The dearest first, as the best.
void Diligent::exchangeInEvents() {
    const OperateInfo events = read(g_GameData::OperateInfo);
    // Copied by value because sorting changes the list. Each item keeps its own Index, so the
    // request still names the right one. With 60 props and prices of 5, 50 and 20, the player
    // takes the one for 50, can't pay 20, and takes two for 5.
    for (auto event : events.PropsExchangeList) {
        std::ranges::sort(event.ExchangeList, std::greater(), &PropsExchangeItem::PropsNum);
        for (auto& goods : event.ExchangeList)
            repeat(GS_Operate_PropsExchange_Req{event.BaseInfo.UUID, goods.Index, 1});
        for (auto& target : event.TargetList)
            may(GS_Operate_PropsExchangeTarget_Req{event.BaseInfo.UUID, target.Index});
    }
    for (auto& event : events.JiZiList)
        for (auto& goods : event.ExchangeList) repeat(GS_Operate_JiZi_Req{event.BaseInfo.UUID, goods.Index, 1});
    // Every price of an item must be one the player can spare; an item without prices passes. Each
    // is bought once per call, not until the stock is gone.
    for (auto& event : events.ResourceExchangeList)
        for (auto& goods : event.ExchangeList)
            if (std::ranges::all_of(goods.SrcList, [&](auto& price) { return canSpare(price); }))
                may(GS_Operate_ResourceExchange_Req{event.BaseInfo.UUID, goods.Index, 1});
    for (auto& event : events.LimitTimeShopList)
        for (auto& goods : event.ItemList)
            if (canSpare({EResourceType::Money, EMoneyType::Diamond, goods.SalePrice}))
                may(GS_Operate_LimitTimeShop_Req{event.BaseInfo.UUID, goods.Index, 1});
}

void Diligent::followSeason() {
    may(GS_SeasonNewer_PoolSet_Req{qnSeasonHeroListTable.begin()->id});
    // The second draw gets its turn only when the first is refused, and after each success the
    // first is tried again. The loop ends when both are refused in the same round.
    while (may(GS_SeasonNewer_HeroDraw_Req{Ten}) || may(GS_Season_HeroDraw_Req{ESeasonHeroType::First, Ten})) {
    }
    // The score lists are read after the draws, and copied, as buying acts on the same data.
    for (auto& goods : std::vector(read(g_GameData::SeasonNewerInfo).SeasonNewerHero.ScoreList))
        repeat(GS_SeasonNewer_HeroScore_Req{goods.Index});
    for (auto& pool : std::vector(read(g_GameData::SeasonInfo).SeasonHero))
        for (auto& goods : pool.ScoreList) repeat(GS_Season_HeroScore_Req{pool.DrawType, goods.Index});
    for (auto& goods : qnSeasonNewerShopTable)
        if (canSpare(goods.cost)) may(GS_SeasonNewer_ShopBuy_Req{goods.id});
    for (auto& goods : qnSeasonShopTable)
        if (canSpare(goods.cost)) may(GS_Season_ShopBuy_Req{goods.id});
    // The tasks come before the shop, so that what they give can be spent there at once. Unlike
    // the two shops above, this one is not held back by canSpare().
    for (auto& task : qnSeasonChallengeTaskTable) may(GS_SeasonChallengeTask_Award_Req{task.id});
    for (auto& goods : qnSeasonChallengeShopTable) repeat(GS_Season_ChallengeShopBuy_Req{goods.id});
}
