// The first defeat, in the middle of chapter 2, teaches to raise the heroes. It has to come, and two minutes of levels
// and gear have to mend it.
#include "game/battle/system/driver.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/collection/hero_card.h"
#include "game/modes/campaign/force_handler.h"
#include "protocol/bar.h"
#include "protocol/equip.h"
#include "protocol/force_fights.h"
#include "protocol/hero_growth.h"
#include "protocol/line_up.h"
#include "server/common/battles.h"
#include "server/common/grown_team.h"
#include "tests/server/ask.h"
#include "tests/server/battle_result.h"
#include "tests/whole/regular.h"

// A level's id is its chapter times 1000 plus its place there, so the wall is fight 2-5. One of
// the twelve seeded players may get past it unbeaten.
constexpr int Wall = 2005, Players = 12, NearlyAll = 11, LastChapter = 6;

namespace {
// Someone who has followed the tutorial, and then only fought on.
struct Beginner : TestPlayer {
    // Chapter 1 is passed with declared results, so no battle is simulated; what counts is that
    // the shown powers favour the player each time. The draw comes before the levels, so that a
    // hero it brings is raised too.
    explicit Beginner(int seed) : seeded(seed) {
        give(EResourceType::Money, EMoneyType::Tili, 1000);
        for (int level = 1001; level <= 1009; ++level) {
            if (level == 1006) {
                served(*this, GS_Bar_Draw_Req{EBarType::Normal, 1});
                raiseLevels();
            }
            EXPECT_TRUE(fight(level, AllStars));
            EXPECT_TRUE(looksStronger) << "a beginner would think twice about " << level;
        }
    }

    std::vector<int> heroes() const {
        std::vector<int> ids;
        for (auto& hero : read(g_GameData::HeroList)) ids.push_back(hero->HeroBaseInfo.TemplateId);
        return ids;
    }
    void raiseLevels() {
        for (int hero : heroes()) served(*this, GS_Hero_LevelUpgrade_Req{hero, 10});
    }
    void raise() {
        raiseLevels();
        for (int hero : heroes()) served(*this, GS_Hero_EquipTakeon_Req{hero});
    }

    // Whether the battle is won. `stars` decides it without a fight.
    bool fight(int level, int stars = 0) {
        // STR heroes move to the lowest slots, which are the front. The partition is stable, so
        // both groups keep the order of the hero list, and whoever comes after FieldSlots stays
        // out.
        auto team = heroes();
        std::ranges::stable_partition(team, [](int hero) { return qnHeroTable[hero].heroType == EHeroType::STR; });
        GS_Formation_SetLayout_Req line;
        for (std::size_t slot = 0; slot < std::min<std::size_t>(team.size(), FieldSlots); ++slot)
            line.Layout[slot] = team[slot];
        // The line-up has to be set before the fight starts, because the battle info that comes
        // back already holds the team.
        served(*this, line);
        auto info = ask<GS_Force_FightStart_Ack>(*this, GS_Force_FightStart_Req{level}).BattleInfo;
        // Set on each call, also when `stars` decides the result, so callers read it after
        // fight(). The enemies' power is that of their last wave.
        looksStronger = info.Self.front().RoleBaseInfo.FV > info.Enemy.back().RoleBaseInfo.FV;
        BattleResult result = stars ? resultOf(info, stars) : signedResult(watch(info), info);
        served(*this, GS_Force_FightResult_Req{level, result});
        return result.Result >= EBattleResult::Win1;
    }

    Seeded seeded;
    bool looksStronger = false;  // than the enemies of the last fight, by the powers that its line-up shows

private:
    // On auto, but with the legend fired as soon as it is ready.
    BattleResult watch(const BattleInfo& info) const {
        Battle battle(info, {.combatType = COMBAT_TYPE_FORCE, .playerId = id(), .playerLevel = level()});
        BattleDriver driver(battle);
        // Stepping by hand, where runToEnd() would do for plain auto, gives a chance to fire the
        // legend between two steps.
        while (!battle.isFinished()) {
            driver.step();
            if (battle.left.legend.isCanExec()) battle.command(Command::Legend);
        }
        return battle.result();
    }
};
}

TEST(FirstDefeat, ComesInChapterTwoAndIsMendedByRaisingTheHeroes) {
    int beaten = 0, mended = 0;
    for (int seed = 1; seed <= Players; ++seed) {
        Beginner player(seed);
        for (int level = 2001; level < Wall; ++level)
            EXPECT_TRUE(player.fight(level)) << "player " << seed << " is beaten too soon, at " << level;
        // Whoever wins here counts neither as beaten nor as mended, so the last check compares
        // only those who lost.
        if (player.fight(Wall)) continue;
        ++beaten;
        EXPECT_FALSE(player.looksStronger);
        player.raise();
        mended += player.fight(Wall);
        EXPECT_TRUE(player.looksStronger);
    }
    EXPECT_GE(beaten, NearlyAll);
    EXPECT_EQ(mended, beaten);
}

TEST(FirstDefeat, WhoRaisesTheHeroesAfterEachDefeatIsNeverStuck) {
    for (int seed = 1; seed <= Players / 3; ++seed) {
        Beginner player(seed);
        for (int chapter = 2; chapter <= LastChapter; ++chapter)
            for (auto* level : levelsOfForce[chapter]) {
                // The maximum never lowers a level that the player has already gained beyond the
                // chapter's requirement.
                player.role().Level = std::max(player.level(), qnForceTable[chapter].roleLvl);  // from daily tasks
                if (player.fight(level->id)) continue;
                player.raise();
                // One raise has to be enough for the same fight. The assertion ends the test here,
                // as later fights would say nothing about a player who is stuck.
                ASSERT_TRUE(player.fight(level->id)) << "player " << seed << " at " << level->id;
            }
    }
}

TEST(FirstDefeat, ItsFingerLeadsToTheHeroesAndTheCityBackToTheSameLevel) {
    auto next = [] { return g_Self::kForceHandler->getCurForceLevelId().level; };
    Regular game;
    // Has to be set before enter(), which brings the role into the game.
    g_rolesBeginPastTutorial = true;
    game.enter();
    auto fightNext = [&](const std::function<void()>& atResult = {}) {
        game.touch("btnFight");
        // A big level has one more window with its own fight button, so it takes a second tap.
        if (qnForceLevelTable[next()].isBig()) game.touch("buttons/btnFight");
        return game.fight(atResult);
    };
    // Runs at the result of each fight and does nothing unless the defeat window is on top. It
    // tries the locked way first, then leaves for the heroes, which is where the test goes on.
    auto followFinger = [&] {
        if (game.top() != "tzBalanceLoseWnd") return;
        game.shot("first_defeat");
        EXPECT_TRUE(game.shown("finger"));
        game.touch("toLegends");
        game.back();
        game.wait(1);
        EXPECT_EQ(game.top(), "tzBalanceLoseWnd") << "legends are still locked, which is no reason to leave";
        game.touch("toHeroes");
    };
    game.wait(1);  // for the offers that greet newcomers
    game.goHome();
    game.walk({"force", "btnChapter"});
    // Fights on until the first defeat. That one does not advance the current level, so next()
    // must still be the wall afterwards.
    while (fightNext(followFinger)) {
    }
    ASSERT_EQ(next(), Wall);
    ASSERT_EQ(game.top(), "tzHeroWnd");
    // Only the heroes in the line-up are raised. Each round ends in the hero list, where the next
    // card can be tapped.
    for (int hero : g_Self::kFormation->getWorkingHeroId()) {
        EXPECT_TRUE(game.walk({heroCardId(hero), "levelTab", "levelTen", "equipTab", "takeOn", "upgradeAll"}));
        game.backTo("tzHeroWnd");
    }
    game.goHome();
    game.shot("first_defeat_city");
    game.walk({"force", "btnChapter"});
    EXPECT_TRUE(fightNext()) << "with a raised team";
    EXPECT_EQ(next(), Wall + 1);
}
