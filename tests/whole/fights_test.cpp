// Whether another line-up pays: how often the automatic one wins a fight of the campaign, how often one that follows
// the line-up window's arrows, and how often the best that a player finds by changing three heroes, places or the
// legend. For authors of fights:
//
//     FIGHTS="5005 9" build/dev/tests --gtest_filter='Fights*'    fight 5-5 and all of chapter 9
//     PLAYERS=8                                                   so many players try; usually two
//     QUICK=1                                                     looks for no better line-up
//
// "x1.2" means that the enemies could be 1.2 times as strong before half of the battles would be lost. With the same
// figure for each squad, none is harder than the others: see tools/content/squads.py. "40 s" is how long the player
// watches, at the second speed.
#include "tests/whole/fights.h"
#include "game/battle/line_up/team_parts.h"
#include "game/battle/system/driver.h"
#include "game/common/tables/force_tables.h"
#include "game/heroes/collection/formation_handler.h"
#include "protocol/formation.h"
#include "server/common/battles.h"
#include "server/common/grown_team.h"
#include "tests/server/ask.h"

using Waves = std::vector<BattleTeam>;

namespace {
struct LineUp {
    std::vector<int> slots = std::vector<int>(FieldSlots);
    int legend = FirstFormation;
};

struct Outcome {
    double wins = 0, margin = 0, length = 0;  // averages
};

// Someone who has come to a fight of this level, and has raised their heroes after every few fights. So in the first
// days they are stronger than the regular player of journey_test.cpp, who does that twice a day. They own a dozen
// better heroes and all common soldiers, all raised alike: a reset gives back what a hero has cost.
class Owner : public TestPlayer {
public:
    Owner(int fightLevel, int seed) {
        constexpr std::size_t Drawn = 12;
        constexpr int SecondDay = 10, SecondWeek = 24;  // the levels of the fights that players have then reached
        constexpr int RareHeroes = 25;                  // the level whose usual heroes players own on the second day
        // Later, what heroes need is scarce, and chapters wait for the role's level.
        const bool beginner = fightLevel < SecondWeek;
        Seeded seeded(seed);
        role().Level = beginner ? fightLevel : fightLevel - 1;
        auto add = [this](int hero) {
            if (hero && !std::ranges::count(heroes_, hero)) heroes_.push_back(hero);
        };
        const int luck = fightLevel < SecondDay ? FieldSlots : std::max(fightLevel, RareHeroes);
        while (heroes_.size() < Drawn) std::ranges::for_each(pickHeroes(luck), add);
        for (auto& hero : qnHeroTable)
            if (hero.released() && hero.rarity == ERarityType::R) add(hero.id);
        growTeam(*this, heroes_, beginner ? 0.4 : 0.2);
        workOut(*this);
    }

    // As the line-up window's button "Auto" does it.
    LineUp automatic() const {
        auto heroes = read(g_GameData::HeroList);
        std::ranges::stable_sort(heroes, std::greater(), [](auto& hero) { return hero->HeroBaseInfo.FV; });
        LineUp line{.legend = read(g_GameData::BattleLayout).FormationId};
        placeByLiking(line.slots, heroes, FieldSlots);
        return line;
    }

    BattleInfo against(const Waves& enemy, const LineUp& line) {
        (*this)[g_GameData::BattleLayout].FormationId = line.legend;
        return {.Self = {teamOf(*this, line.slots)}, .Enemy = enemy};
    }
    BattleSetup setup() const { return {.combatType = COMBAT_TYPE_FORCE, .playerLevel = level()}; }

    Outcome fight(const LineUp& line, const Waves& enemy, int battles, int firstSeed = 1) {
        BattleInfo info = against(enemy, line);
        Outcome sum;
        for (info.RandomSeed = firstSeed; info.RandomSeed < firstSeed + battles; ++info.RandomSeed) {
            Battle battle(info, setup());
            BattleDriver(battle).runToEnd();
            sum.wins += battle.result().Result >= EBattleResult::Win1;
            sum.margin += marginOf(battle);
            sum.length += lengthOf(battle);
        }
        return {sum.wins / battles, sum.margin / battles, sum.length / battles};
    }

    // Makes the line-up window's arrows greener, change by change, but gives up no rare hero for a common one, and
    // sends nobody to the front who belongs behind.
    LineUp byTheArrows(const Waves& enemy) const {
        const std::map<int, int> enemies = templatesBySlot(enemy.back());
        auto arrows = [&](const LineUp& line) {
            constexpr int Matters = 9, FrontSlots = FieldSlots / 2;
            int sum = 0;
            for (int slot = 1; slot <= FieldSlots; ++slot) {
                auto hero = qnHeroTable.getRecord(line.slots[slot - 1]);
                if (!hero) continue;
                sum += getArmsScore(enemies, hero->armsType, slot);
                sum += Matters * hero->rarity;
                if (slot <= FrontSlots && hero->position[0] > FrontSlots) sum -= Matters;
            }
            return sum;
        };
        LineUp best = automatic();
        for (int change = 0; change < Changes; ++change) {
            const auto changed = changesOf(best);
            if (auto greener = std::ranges::max_element(changed, {}, arrows); arrows(*greener) > arrows(best))
                best = *greener;
        }
        return best;
    }

    // Improves the line-up change by change, as a player would who tries again after each defeat.
    LineUp answer(const Waves& enemy) {
        constexpr int Glimpse = 1, Look = 8;
        constexpr std::size_t Promising = 8;
        LineUp best = automatic();
        double margin = fight(best, enemy, Look).margin;
        for (int change = 0; change < Changes; ++change) {
            std::vector<std::pair<double, LineUp>> tried;
            for (auto& line : changesOf(best)) tried.emplace_back(fight(line, enemy, Glimpse).margin, line);
            std::ranges::sort(tried, std::greater(), [](auto& line) { return line.first; });
            tried.resize(std::min(tried.size(), Promising));
            for (auto& [_, line] : tried)
                if (double found = fight(line, enemy, Look).margin; found > margin) {
                    margin = found;
                    best = line;
                }
        }
        return best;
    }

private:
    static constexpr int Changes = 3;

    // One hero for another, two places, or the legend.
    std::vector<LineUp> changesOf(const LineUp& line) const {
        std::vector<LineUp> changed;
        for (int slot = 0; slot < FieldSlots; ++slot) {
            for (int other = 0; other < slot; ++other)
                std::swap(changed.emplace_back(line).slots[slot], changed.back().slots[other]);
            for (int hero : heroes_)
                if (!std::ranges::count(line.slots, hero)) changed.emplace_back(line).slots[slot] = hero;
        }
        for (auto& legend : read(g_GameData::FormationInfo).FormationList)
            changed.emplace_back(line).legend = legend.FormationId;
        return changed;
    }

    std::vector<int> heroes_;
};

// Averages over the players.
struct Answered {
    struct Measured {
        double wins = 0, headroom = 0, length = 0;  // share of the battles; logarithm; seconds
    } automatic, arrows, answer;
    std::string example;  // the last player's line-ups
};
}

static std::string namesOf(const std::vector<int>& heroes) {
    std::string names;
    for (int hero : heroes) names += (names.empty() ? "" : ", ") + (hero ? std::string(qnHeroTable[hero].name) : "-");
    return names;
}

static Answered answer(const ForceLevelRow& level, int players, bool quick) {
    constexpr int Battles = 10, NewSeed = 100;
    const Waves enemy = enemyWaves(qnForceNpcTable, level.npcList);
    Answered result;
    for (int seed = 1; seed <= players; ++seed) {
        Owner player(qnForceNpcTable[level.npcList.back()].lv, seed);
        auto measure = [&](const LineUp& line, Answered::Measured& sum) {
            const Outcome outcome = player.fight(line, enemy, Battles, NewSeed);
            sum.wins += outcome.wins / players;
            sum.length += outcome.length / players;
            sum.headroom += std::log(headroomIn(player.against(enemy, line), player.setup())) / players;
        };
        const LineUp usual = player.automatic();
        const LineUp greener = player.byTheArrows(enemy);
        measure(usual, result.automatic);
        measure(greener, result.arrows);
        result.example = format("%s -> %s", namesOf(usual.slots), namesOf(greener.slots));
        if (quick) continue;
        const BattleInfo battle = player.against(enemy, usual);
        const LineUp best = player.answer(withStronger(battle, headroomIn(battle, player.setup())).Enemy);
        measure(best, result.answer);
        result.example += " -> " + namesOf(best.slots);
    }
    return result;
}

static void tell(const ForceLevelRow& level, const Answered& result) {
    std::vector<int> enemies;
    for (int hero : qnForceNpcTable[level.npcList.back()].p) enemies.push_back(hero);
    auto figures = [](const Answered::Measured& measured) {
        return format("%d%% x%.3g %.3g s", int(std::lround(100 * measured.wins)), std::exp(measured.headroom),
                      measured.length);
    };
    std::cout << format("%d-%d: automatic %s, by the arrows %s, answer %s, against ", level.fid, level.index,
                        figures(result.automatic), figures(result.arrows), figures(result.answer))
              << namesOf(enemies) << "; " << result.example << "\n"
              << std::flush;
}

// Each chapter from the third on has such a fight. This looks at one of them.
TEST(Fights, AnotherLineUpPays) {
    constexpr double Pays = 0.3;  // share of battles
    const char* wanted = std::getenv("FIGHTS");
    const char* players = std::getenv("PLAYERS");
    std::istringstream fights(wanted ? wanted : "11004");
    for (int fight; fights >> fight;)
        for (auto& level : qnForceLevelTable) {
            if (level.id != fight && level.fid != fight) continue;
            Answered result = answer(level, players ? std::atoi(players) : 2, std::getenv("QUICK"));
            tell(level, result);
            if (wanted) continue;
            EXPECT_GE(result.answer.wins, result.automatic.wins + Pays);
        }
}

// There is little to decide in them, and at first no speed above the second.
TEST(Fights, UsualOnesAreSoonOver) {
    constexpr int FirstChapter = 3, LastChapter = 8;
    constexpr double LongEnough = 50;  // seconds, on average; it would be 65 without brisk enemies
    double length = 0;
    int fights = 0;
    for (auto& level : qnForceLevelTable) {
        if (level.fid < FirstChapter || level.fid > LastChapter || level.isBig()) continue;
        Owner player(qnForceNpcTable[level.npcList.back()].lv, 1);
        length += player.fight(player.automatic(), enemyWaves(qnForceNpcTable, level.npcList), 1).length;
        ++fights;
    }
    EXPECT_LT(length / fights, LongEnough);
}
