// A game in which the campaign is played by taps.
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

    // The server forgets what he has won, and lets him have passed so much with all stars.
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

    // From the line-up to a result window, through whatever pops up on the way.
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
            if (top().starts_with("tzBalance") && until(is, 2)) return true;  // what it brings comes once it has played
            if (top().starts_with("tzBalance")) break;
            if (top() == "qnCombatWnd") g_CombatSystem->setAutoCombat(true);
            else back();
        }
        ADD_FAILURE() << "the battle has left " << top() << " on top";
        return false;
    }
};
