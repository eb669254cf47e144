// A game in which the world map is played by taps.
#pragma once
#include "engine/scene/scroll.h"
#include "game/common/foundation/holdings.h"
#include "game/modes/world/world_windows.h"
#include "tests/modes/campaign_game.h"

struct WorldGame : CampaignGame {
    void openMap() {
        press("menuPanel", "world");
        reaches("tzWorldWnd");
        run(2);  // the fog that is due lifts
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
    // The server lets him have passed so much, and nothing else.
    void standAfter(int levelId) {
        player()[g_GameData::WorldInfo].DungeonInfo = {levelId ? getPassChapterId(levelId) : 0, levelId};
        send(GS_World_Data_Req{});
        run(0.3);
    }
    static std::int64_t gold() { return getResourceMoneyByType(EMoneyType::Gold); }
    static std::int64_t diamonds() { return getResourceMoneyByType(EMoneyType::Diamond); }
};
