// A game for playing on the world map by taps.
#pragma once
#include "engine/scene/scroll.h"
#include "game/common/foundation/holdings.h"
#include "game/modes/world/world_windows.h"
#include "tests/modes/campaign_game.h"

struct WorldGame : CampaignGame {
    void openMap() {
        press("menuPanel", "world");
        reaches("tzWorldWnd");
        run(2);  // until the fog has lifted
    }
    void visit(int nodeId) {
        std::string node = format("node%d", nodeId);
        dynamic_cast<ScrollView&>(part("view")).reveal(part(node), 0);
        run(0.2);
        press(node, "go");
    }
    void openDungeon() {
        openMap();
        visit(currentChapter().bigMapId);
        reaches("tzWorldDungeonWnd");
    }
    // The player has passed that level, and nothing else, on the server.
    void standAfter(int levelId) {
        player()[g_GameData::WorldInfo].DungeonInfo = {levelId ? getPassChapterId(levelId) : 0, levelId};
        send(GS_World_Data_Req{});
        run(0.3);
    }
    static std::int64_t gold() { return getResourceMoneyByType(EMoneyType::Gold); }
    static std::int64_t diamonds() { return getResourceMoneyByType(EMoneyType::Diamond); }
};
