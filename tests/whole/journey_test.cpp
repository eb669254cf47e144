// Plays the whole game by taps on a new account: morning and evening, day after day, without a purchase.
//
//     ./test WholeGame                                       the first days
//     WHOLE=1 build/dev/tests --gtest_filter='WholeGame*'    until every function has been used: some minutes
//
// The highest role levels would take a year, so after the first days the player gets experience and gold as if weeks
// went by. Reports how each day went. STEPS=1 reports every tap; SHOTS=folder saves the screen when the player is
// stuck; SEED=2 plays another game. PROBE=1 tells how many times stronger the enemies of the next level could be before
// the player would lose.
#include "game/common/foundation/self_role.h"
#include "game/common/tables/function_tables.h"
#include "game/common/tables/player_tables.h"
#include "game/common/window/function_lock.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/modes/campaign/force_handler.h"
#include "protocol/force_fights.h"
#include "protocol/tower.h"
#include "protocol/world.h"
#include "server/common/battles.h"
#include "tests/whole/chores.h"

constexpr int Morning = 8, Evening = 20;  // o'clock

static std::string stage(int level) { return format("%d-%d", level / 1000, level % 1000); }
static int nextLevel() { return g_Self::kForceHandler->getCurForceLevelId().level; }

static void tellHeadroom(Player& player) {
    auto& level = qnForceLevelTable[nextLevel()];
    BattleInfo battle{.Self = {teamOf(player)}, .Enemy = enemyWaves(qnForceNpcTable, level.npcList)};
    std::cout << format("%s: x%.3g\n", stage(level.id),
                        headroomIn(battle, {.combatType = COMBAT_TYPE_FORCE, .playerLevel = player.level()}));
}

namespace {
class WholeGame : public testing::Test {
protected:
    WholeGame() {
        for (auto some : {awardChores, heroChores, fightChores}) std::ranges::copy(some(), std::back_inserter(chores_));
    }

    void playDay() {
        ++day;
        visit(true);
        game.comeBackAt(Evening);
        visit(false);
        game.comeBackAt(Morning);
        if (std::getenv("PROBE")) game.changeOnServer(tellHeadroom);
        if (nextLevel() != reached_) {
            reached_ = nextLevel();
            lastAdvance_ = day;
        }
        Fights fights = std::exchange(game.fights, {});
        std::cout << format(
                         "day %2d: role level %2d, before %s, elite %s, tower %d, dungeon %s; power %d, %d functions, "
                         "%d battles won (%d close), %d lost, health left %d%%\n",
                         day, g_Self::getLevel(), stage(reached_), stage(g_GameData::ForceEliteInfo->LevelId),
                         g_GameData::PataInfo->Level, stage(g_GameData::WorldInfo->DungeonInfo.PassLevel),
                         g_Self::kFormation->getCombatPower(), int(opened.size()), fights.won, fights.close,
                         fights.lost, int(100 * fights.healthLeft / std::max(fights.all(), 1)))
                  << std::flush;
    }
    void speedUp() {
        constexpr int LevelsADay = 6, GoldForEach = 100'000;
        game.changeOnServer([](Player& player) {
            for (int levels = 0; levels < LevelsADay; ++levels) {
                player.give(EResourceType::Money, EMoneyType::RoleExp, getExpNeed(player.level()));
                player.give(EResourceType::Money, EMoneyType::Gold, GoldForEach);
            }
        });
    }
    int daysAtTheSameLevel() const { return day - lastAdvance_; }
    bool hasUsedAll() const { return used.size() == qnFunctionUnlockTable.size(); }

    void TearDown() override {
        for (auto [function, since] : opened)
            std::cout << format("%s (%d): opened on day %d, %s\n", std::string(qnFunctionUnlockTable[function].name),
                                function, since,
                                used.contains(function) ? format("used on day %d", used[function]) : "not used");
    }

    Regular game;
    int day = 0;
    std::map<int, int> opened, used;  // day by function

private:
    void visit(bool morning) {
        for (const Chore& chore : chores_)
            if (isDue(chore, morning)) play(chore);
    }
    bool isDue(const Chore& chore, bool morning) const {
        constexpr int Week = 7;
        if (chore.function && isLockNoTip(chore.function)) return false;
        if (auto defeat = beaten_.find(&chore); defeat != beaten_.end() && day <= defeat->second + 2) return false;
        if (chore.habit == Habit::Always) return true;
        if (chore.habit == Habit::Daily) return morning;
        auto last = done_.find(&chore);
        return last == done_.end() || (chore.habit == Habit::Weekly && day >= last->second + Week);
    }
    void play(const Chore& chore) {
        game.goHome();
        const int lost = game.fights.lost;
        chore.play(game);
        if (chore.habit == Habit::Daily && game.fights.lost > lost) beaten_[&chore] = day;
        const int proofs = game.count(chore.proof), before = std::exchange(proofs_[&chore], proofs);
        if (chore.function && proofs > before) {  // even if a guide has led there since the last time
            done_[&chore] = day;
            used.emplace(chore.function, day);
        }
        for (auto& row : qnFunctionUnlockTable)
            if (!isLockNoTip(row.id)) opened.emplace(row.id, day);
    }

    std::vector<Chore> chores_;
    std::map<const Chore*, int> done_;    // last day on which it worked
    std::map<const Chore*, int> proofs_;  // how many there were when it was last done
    std::map<const Chore*, int> beaten_;  // last day on which the player lost, and then leaves it alone for two days
    int reached_ = 0, lastAdvance_ = 0;   // campaign level, and the day it was reached
};
}

// Whatever the luck. The slot for learned skills needs a high quality, and comes late.
static bool belongsToFirstDays(const FunctionRow& row) {
    constexpr int EarlyLevel = 16;
    return row.id != EFuncType::HeroSkill && (row.unlockType == EUnlockType::MainLevel || row.unlockVal <= EarlyLevel);
}

TEST_F(WholeGame, ANewPlayerComesToUseEveryFunction) {
    constexpr int FirstDays = 10, MostDays = 45, LongestHalt = 6;
    const char* days = std::getenv("DAYS");
    const bool whole = std::getenv("WHOLE");
    game.passTutorial();
    if (const char* seed = std::getenv("SEED")) seedRandom(std::strtoull(seed, nullptr, 10));
    while (days ? day < std::atoi(days) : day < (whole ? MostDays : FirstDays) && !hasUsedAll()) {
        playDay();
        if (days) continue;
        if (whole && day >= FirstDays) speedUp();
        else ASSERT_LE(daysAtTheSameLevel(), LongestHalt) << "a wall before level " << nextLevel();
    }
    auto couldUse = [&](int function) { return opened.contains(function) && opened[function] < day; };
    for (auto& row : qnFunctionUnlockTable)
        if (!used.contains(row.id) && (whole ? couldUse(row.id) : belongsToFirstDays(row)))
            ADD_FAILURE() << "the player hasn't used " << std::string(row.name);
}
