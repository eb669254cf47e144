// A game for playing the contests. Its battles end at once, with the result that the test wants.
#pragma once
#include "game/battle/rules/battle.h"
#include "game/battle/system/combat_system.h"
#include "game/city/map/city_map.h"
#include "game/common/foundation/holdings.h"
#include "server/common/hero_values.h"
#include "server/common/world.h"
#include "tests/entry/tutorial/pupil.h"

struct ContestGame : Pupil {
    ContestGame() : Pupil({.start = Start::InGame}) {}

    void enterBuilding(int building) {
        auto& city = dynamic_cast<CityMap&>(part("city"));
        city.gotoPointPos(building);
        run(1);
        tap(city.mapNodeMgr.nodelist.at(building)->spriteBg->screenRect().center());
    }

    // Fights the next battle to its end without showing it.
    void fightOut() {
        ASSERT_TRUE(until(g_isFighting));
        g_CombatSystem->takeFatigueNotice();  // its box would cover the result
        while (!g_CombatSystem->battle().isFinished()) g_CombatSystem->update(0.25f);
    }

    void confirm() {
        ASSERT_TRUE(top().find("MessageBox") != std::string::npos) << top();
        press("confirm");
    }

    void change(const std::function<void(Player&)>& deed) {  // on the server
        ASSERT_EQ(player().world().transact([&] { deed(player()); }), 0);
    }

    static std::int64_t diamonds() { return getResourceMoneyByType(EMoneyType::Diamond); }
};
