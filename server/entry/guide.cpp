#include "protocol/guide.h"

#include "game/common/tables/force_tables.h"
#include "game/common/tables/progress_tables.h"
#include "server/common/serve.h"

SECTION(std::string, ProcessName)  // how far a new player has come, for those who run the game

SERVE(GL_Game_Process) {
    need(!req.Name.empty());
    player[g_GameData::ProcessName] = req.Name;
}

// He has won the first chapter, with what its levels surely give.
SERVE(GS_Game_SkipGuide) {
    constexpr int Guided = 1, AllStars = 3;
    ForceInfo& force = player[g_GameData::ForceInfo];
    need(!force.LevelId);
    ForceChapter chapter{.ForceId = Guided};
    AwardList awards;
    for (auto level : levelsOfForce[Guided]) {
        chapter.LevelList.push_back({level->id, AllStars});
        for (auto& drop : level->awardList)
            if (drop.Chance >= 1) awards.push_back(drop);
    }
    player.give(mergeAwards(awards));
    force.LevelId = getMaxForceLevelId(Guided);
    force.ForceList = {std::move(chapter)};
    ack.ForceInfo = force;
}
