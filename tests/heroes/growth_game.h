// A rich player on the screen where heroes are raised.
#pragma once
#include "engine/scene/stage.h"
#include "game/common/tables/hero_rules.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/growth/detail_wnd.h"
#include "tests/heroes/celebration.h"
#include "tests/opened.h"
#include "tests/patient_game.h"

// The fixture holds one game for each growth test, with helpers that open a hero's window on a
// tab, change the player and read back the hero. Changes are made on the player's side, so own and
// edit let time run until the windows have them.
inline constexpr int Caesar = 1001, Crixus = 1011;  // in the line-up, at the player's level
inline constexpr int Leonidas = 1102, Hannibal = 1601, Hamilcar = 1602, Gladiator = 1092;  // not raised yet

class Growth : public testing::Test {
protected:
    // Looks the hero up at each call and must only be given one the player has, as the result is
    // dereferenced unchecked.
    static const HeroInfo& hero(int id) { return *getHeroByTemplateId(id); }
    static const HeroBaseInfo& base(int id) { return hero(id).HeroBaseInfo; }
    static std::int64_t value(int id, int attr) { return qnHeroHelper::getHeroAttributeTable(hero(id))[attr]; }
    static tzHeroDetailWnd& wnd() { return *findWnd<tzHeroDetailWnd>(); }
    static int itemOf(int kind) { return itemsOfType[kind].front()->id; }

    void open(int id, EGrowTab tab) {
        showHeroGrowTab(id, tab);
        game.run(0.6);
    }
    void open(int id, EHeroDetailTab tab) {
        showHeroDetailTab(id, tab);
        game.run(0.6);
    }
    void own(int type, int id, std::int64_t count) {
        game.player().stack(type, id).Count = count;
        game.run(1.2);
    }
    void edit(int id, const std::function<void(HeroInfo&)>& change) {
        change(*game.player().hero(id));
        game.run(1.2);
    }
    // The finger rests for the given seconds before it moves, so the same way can be a quick swipe
    // or a slow one.
    void swipe(float way, double seconds) {
        Point from = game.middle("touch"), to = from + Point{way, 0};
        stage().touchDown(0, from);
        game.run(seconds);
        stage().touchMove(0, to);
        stage().touchUp(0, to);
        game.run(0.5);
    }
    bool shown(std::string_view cell, std::string_view id) { return Panel(game.part(cell)).part(id).shown(); }
    bool hasDot(const std::string& id) { return shown(id, "ui/dot on " + id); }

    MainScreenGame game;
    // Records the calls to showGetWayWnd, so that tests can compare what was sought.
    Opened<int, int, std::int64_t> ways{showGetWayWnd};
};
