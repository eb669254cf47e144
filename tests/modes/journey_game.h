// A game for playing the mirage or a board by taps.
#pragma once
#include "game/common/foundation/holdings.h"
#include "game/common/window/link.h"
#include "game/entry/tutorial/guide.h"
#include "game/modes/event_team/event_team.h"
#include "tests/modes/campaign_game.h"

// Adds to CampaignGame the taps that the mirage and the board share: answering dialogs, confirming
// a team, fighting up to a given window and following a lesson.
struct JourneyGame : CampaignGame {
    // Confirms the dialog on top.
    void agree() {
        run(0.4);
        press(top() == "tzMessageBoxWnd" ? "confirm" : "yellow");
    }
    void confirmTeam() {
        press("confirm");
        agree();
    }
    bool fightTo(std::string_view result) {
        run(1);
        press("btnFight");
        return watchUntil([&] { return top() == result; }) && reaches(result);
    }
    // Follows a lesson to its end; returns the windows that opened.
    std::set<std::string> followGuide() {
        std::set<std::string> seen;
        // The cap of 100 steps keeps a stuck lesson from looping forever; the check after the loop
        // then reports it.
        for (int step = 0; g_Guide->isGuiding() && step < 100; ++step) {
            run(0.6);
            // These two may lie beneath the guide's own window, where top() doesn't see them, so
            // they are looked up by name.
            for (auto* name : {"tzRuleCommonWnd", "tzMonopolySceneInfoWnd"})
                if (auto* wnd = Windows::find(name); wnd && wnd->isShow()) seen.insert(name);
            if (top() == "tzGuideWnd" && shown("finger")) tap(middle("finger"));
            else if (top().starts_with("tzGuide")) tap(Point{360, 740});
            seen.insert(top());
        }
        EXPECT_FALSE(g_Guide->isGuiding()) << top();
        return seen;
    }
};

// Turns the player's standing battle line-up into a choice that the server accepts for either
// journey.
inline EventTeamChoice lineUpChoice(const Player& player) {
    auto& standing = player.read(g_GameData::BattleLayout);
    return {standing.FormationId, standing.Layout};
}
