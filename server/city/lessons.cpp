// The first chapter teaches how to play. Whoever skips it has won it.
#include "game/common/tables/force_tables.h"
#include "game/common/tables/progress_tables.h"
#include "protocol/guide.h"
#include "server/common/serve.h"
#include "server/entry/guide.h"
#include "server/modes/campaign.h"

void skipTutorial(Player& player) {
    constexpr int Guided = 1;
    AwardList awards;
    // Each level of the chapter counts as passed with full stars, but only drops with a chance of
    // 1 or more are handed out, merged into one award.
    for (auto level : levelsOfForce[Guided]) {
        passLevel(player, *level, AllStars);
        for (auto& drop : firstDrops(*level))
            if (drop.Chance >= 1) awards.push_back(drop);
    }
    player.give(mergeAwards(awards));
}

SERVE(GS_Game_SkipGuide) {
    // Refused as soon as ForceInfo names a level.
    need(!player.read(g_GameData::ForceInfo).LevelId);
    skipTutorial(player);
    ack.ForceInfo = player.read(g_GameData::ForceInfo);
}
