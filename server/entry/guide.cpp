#include "protocol/guide.h"

#include "game/common/tables/force_tables.h"
#include "game/common/tables/progress_tables.h"
#include "server/common/serve.h"
#include "server/entry/guide.h"
#include "server/modes/campaign.h"

SECTION(std::string, ProcessName)  // how far a new player has come, for whoever runs the game

SERVE(GL_Game_Process) {
    need(!req.Name.empty());
    player[g_GameData::ProcessName] = req.Name;
}

void skipTutorial(Player& player) {
    constexpr int Guided = 1;
    AwardList awards;
    for (auto level : levelsOfForce[Guided]) {
        passLevel(player, *level, AllStars);
        for (auto& drop : firstDrops(*level))
            if (drop.Chance >= 1) awards.push_back(drop);
    }
    player.give(mergeAwards(awards));
}

SERVE(GS_Game_SkipGuide) {
    need(!player.read(g_GameData::ForceInfo).LevelId);
    skipTutorial(player);
    ack.ForceInfo = player.read(g_GameData::ForceInfo);
}
