// A game for playing in a guild by taps. The player starts as an adviser of the first invented guild.
#pragma once
#include "game/common/foundation/holdings.h"
#include "game/common/window/link.h"
#include "game/social/guild/legion_help.h"
#include "server/common/population.h"
#include "server/social/guild/guild.h"
#include "tests/modes/campaign_game.h"

// Drives a guild through its windows, while guild() gives the server's record for preparing and
// checking. The helpers that change the server or the clock run the game on afterwards, to let the
// client catch up.
struct GuildGame : testing::Test, CampaignGame {
    Guild& guild() { return ownGuild(player()); }
    static std::int64_t diamonds() { return getResourceMoneyByType(EMoneyType::Diamond); }

    void open(std::string_view link = "legion", std::string_view window = "tzLegionWnd") {
        execLink(link);
        reaches(window);
    }
    // guild() finds the guild through the player, so whoever needs it afterwards has to keep a
    // reference from before.
    void beExpelled() {
        dismiss(guild(), player());
        player().sync<GS_Legion_Data_Req>();
        run(1.5);
    }
    void passMidnight() {
        clock.advance(double(today().end - serverTime() + 1));
        run(3);
    }
    void dismissAwards(std::string_view window) {
        run(1);
        for (int tries = 0; tries < 10 && top() != window; ++tries, run(1)) back();
        reaches(window);
    }

    void type(std::string_view id, std::string_view typed) {
        Game::type(id, typed);
        run(0.1);
    }

    // Scrolls first and waits a moment, so that the row is in view before its cell is used.
    Panel row(std::string_view list, int index) {
        auto& view = dynamic_cast<ListView&>(part(list));
        view.scrollTo(index);
        run(0.2);
        return Panel(*view.cell(index));
    }
};
