// How far the rich test account has come in treasures and adventures.
#include "protocol/challenge.h"
#include "engine/base/clock.h"
#include "game/common/tables/challenge_tables.h"
#include "game/common/tables/relic_tables.h"
#include "protocol/treasure.h"
#include "server/common/players.h"

RICH_ROLE(challenge) {
    constexpr std::int64_t Day = 24 * 3600;
    auto now = std::int64_t(os_timenow());
    for (auto& boss : qnTrialBossTable) player[g_GameData::TrialBossInfo].BossList.push_back({boss.id, 4 * boss.id});
    player[g_GameData::MirageBaseInfo] = {.RestTm = now + 5 * Day, .Layer = 2};
    player[g_GameData::EndlessMineBaseInfo] = {now - Day, now + 6 * Day};
    for (int type : {EHeroType::AGI, EHeroType::INT, EHeroType::STR}) {
        TreasureHallInfo hall{.HallType = type};
        for (auto& treasure : qnTreasureTable)
            if (treasure.heroType == type && hall.TreasureList.size() < 5)
                hall.TreasureList.push_back({treasure.id, 1 + int(hall.TreasureList.size()) * 3});
        player[g_GameData::TreasureInfo].HallList.push_back(std::move(hall));
    }
}
