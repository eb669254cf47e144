// A game for playing the campaign by taps.
#pragma once
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/message.h"
#include "game/modes/campaign/force_handler.h"
#include "game/modes/campaign/globe.h"
#include "server/modes/campaign.h"
#include "tests/battle/line_up_game.h"

struct CampaignGame : LineUpGame {
    using LineUpGame::LineUpGame;

    Globe& globe() { return dynamic_cast<Globe&>(part("globe")); }

    // Resets the player's campaign on the server: everything up to `passed` is won with all stars.
    void startAfter(int passed) {
        player()[g_GameData::ForceInfo] = {};
        for (auto& level : qnForceLevelTable)
            if (level.id <= passed) passLevel(player(), level, AllStars);
        send(GS_Force_Data_Req{});
        run(0.3);
    }
    void setTili(std::int64_t count) {
        player().stack(EResourceType::Money, EMoneyType::Tili).Count = count;
        run(1.2);
    }

    // From the main screen to the line-up for the next level.
    bool toLineUp() {
        for (auto id : {"force", "btnChapter", "btnFight"}) press(id);
        if (!reaches("tzLevelWnd")) return false;
        press("btnFight");
        return reaches("tzEmbattleWnd");
    }

    // From the line-up to a result window, past anything that pops up.
    bool fightUntil(std::string_view result) {
        if (!reaches("tzEmbattleWnd")) return false;
        run(1);
        press("btnFight");
        return watchUntil([&] { return top() == result; }) && reaches(result);
    }
    bool watchUntil(const std::function<bool()>& is) {
        constexpr int LongestBattle = 600;  // seconds
        for (int second = 0; second < LongestBattle; ++second) {
            if (until(is, 1)) return true;
            if (top().starts_with("tzBalance") && until(is, 2)) return true;  // what follows waits for its animation
            if (top().starts_with("tzBalance")) break;
            if (top() == "qnCombatWnd") g_CombatSystem->setAutoCombat(true);
            else back();
        }
        ADD_FAILURE() << "the battle has left " << top() << " on top";
        return false;
    }
};
