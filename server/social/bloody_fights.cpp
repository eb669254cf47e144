// The contest's fights: opponents have bought about as much as the player could have, and each fight changes the run.
#include "engine/base/random.h"
#include "game/common/foundation/any_of.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "server/common/battles.h"
#include "server/common/calendar.h"
#include "server/common/population.h"
#include "server/common/world.h"
#include "server/social/bloody_run.h"

// The table's last row applies to all longer streaks.
static const BloodySettleRow& settleOf(int wins) {
    return bloodySettles[std::min(wins, bloodySettles.records().back().win)];
}

// ---- Teams

std::vector<int> pickContestHeroes(int count) {
    std::vector<int> all, picked;
    for (auto& hero : qnHeroTable)
        if (hero.released() && hero.rarity >= ERarityType::SR) all.push_back(hero.id);
    // The drawn numbers count from 1.
    for (int number : getRandomIndex(int(all.size()), count)) picked.push_back(all[number - 1]);
    return picked;
}

// Adds up the food a player gets for each win so far and divides it by the price of a copy. With
// 350 food from wins and a revise of 1, (100 + 350) / 90 gives 5 copies. The result is at least 1,
// so an invented team always has a hero.
static int copiesBoughtBy(const BloodyLevelRow& level, int wins) {
    constexpr double FoodForCopy = 90;  // includes food lost to refreshes, abilities and spoiling
    constexpr double FirstFood = 100;   // the same on every level, while the player gets less on higher ones
    double food = FirstFood;
    for (int won = 0; won < wins; ++won) food += settleOf(won).food;
    return std::max(int(food * level.revise / FoodForCopy), 1);
}

// Spends the copies on different places first, and drops what is left on random heroes of the
// team, which raises their stars. Abilities go to the heroes filled in first, one for every three
// wins: after 7 wins, 7 / 3 = 2 heroes have one.
BloodyTeamInfo inventContestTeam(int level, int wins) {
    constexpr std::array Places{2, 5, 1, 3, 4, 6};  // in the order in which they are filled
    constexpr int WinsForAbility = 3;
    auto& abilities = qnHeroAbilityOtherTable.records();
    const int copies = copiesBoughtBy(bloodyLevels[level], wins), count = std::min(copies, BloodyPlaces);
    std::vector<int> copiesOf(count, 1);
    for (int spare = copies - count; spare > 0; --spare) ++copiesOf[random(0, count - 1)];

    BloodyTeamInfo team;
    for (int i = 0; int hero : pickContestHeroes(count)) {
        auto [star, starLevel] = calFragToStar({}, copiesOf[i]);
        int ability = i < wins / WinsForAbility ? anyOf(abilities).id : 0;
        team.HeroList.push_back({Places[i++], hero, qnHeroTable[hero].avatarId, star, starLevel, ability});
    }
    return team;
}

// Builds the hero as an enemy of the contest's fixed level, so the player's own progress with that
// hero doesn't count. Stars and strength both act through the difficulty factor; the fields set
// afterwards describe the hero as the contest has it.
BattleHeroDetail contestFighter(const BloodyHero& hero, double strength) {
    const double stars = bloodyHeroStars[hero.Star].rate;
    BattleHeroDetail fighter =
        enemyTeam({.lv = BloodyHeroLevel, .diff = stars * strength, .p = {hero.TemplateId}}).HeroList.at(0);
    fighter.Index = hero.Index;
    fighter.Star = hero.Star;
    fighter.QualityLevel = BloodyHeroQuality;
    if (hero.AbilityId) fighter.Arms.AbilityList = {hero.AbilityId};
    return fighter;
}

static BattleTeam sideOf(const Player& owner, const BloodyTeamInfo& team, double strength) {
    BattleTeam side{.RoleBaseInfo = owner.read(g_GameData::RoleBaseInfo)};
    // The owner's usual total doesn't apply here. It is summed again from the contest's fighters.
    side.RoleBaseInfo.FV = 0;
    for (auto& hero : team.HeroList)
        side.RoleBaseInfo.FV += side.HeroList.emplace_back(contestFighter(hero, strength)).FV;
    // The team is listed in the order it was bought or invented, which isn't the order of its
    // places.
    std::ranges::sort(side.HeroList, {}, &BattleHeroDetail::Index);
    return side;
}

// Stars are limited, so after the tenth win opponents simply get stronger.
static double enemyStrength(int wins) {
    // Three wins beyond BloodyPassWins give 1 + 0.01 * 3 = 1.03; up to it the factor stays 1.
    constexpr double PerWin = 0.01;
    return 1 + PerWin * std::max(wins - BloodyPassWins, 0);
}

// Reads the level and the win count, so both must be up to date before the call. The name comes
// from the first half of the invented players, and its id is what a fight's result is checked
// against.
static void findEnemy(Player& player) {
    auto& contest = player.read(g_GameData::BloodyBaseInfo);
    player[bloodyRun].enemy = inventContestTeam(contest.AttackLevelId, contest.WinCount);
    player[bloodyRun].enemyId = inventedId(random(1, InventedPlayers / 2));
}

// ---- The run

void beginRun(Player& player) {
    // Replaces a run that is still under way. The level, the wins and the food are set before the
    // shop opens and the opponent is found, since both depend on them.
    BloodyBaseInfo& contest = player[g_GameData::BloodyBaseInfo];
    contest.AttackLevelId = contest.currentLevel();
    contest.WinCount = 0;
    contest.Shiel = BloodyShields;
    contest.InitFood = bloodyLevels[contest.AttackLevelId].initFood;
    // ResetFood is what the previous run left over. Taking it out here means it counts for one new
    // run only.
    contest.Food = contest.InitFood + std::exchange(contest.ResetFood, 0);
    // Must come before openShop, which appends its slots to the list.
    player[bloodyRun] = {};
    openShop(player);
    findEnemy(player);
}

static void endRun(Player& player) {
    BloodyBaseInfo& contest = player[g_GameData::BloodyBaseInfo];
    // A level of 0 is how the rest of the contest knows that no run is under way. ResetFood stays
    // for the next run.
    contest.AttackLevelId = contest.WinCount = contest.Shiel = contest.Food = 0;
    player[bloodyRun] = {};
}

SERVE(GS_Bloody_FightStart) {
    const BloodyRun& run = runOf(player);
    const BloodyBaseInfo& contest = contestOf(player);
    // Only checked here. The attempt is used up when the result arrives.
    need(contest.AttackNum > 0, EErrorCode::NoAttempts);
    AwardList cost;
    if (req.FoodRetain) cost = {{EResourceType::Money, EMoneyType::Diamond, kBloodyBaseTable->attack.foodRetain}};
    const Player& rival = need(player.world().find(run.enemyId), EErrorCode::PlayerNotFound);
    ack.BattleInfo = openBattle(player, {.type = EFuncType::Bloody,
                                         .subject = run.enemyId,
                                         .enemy = {sideOf(rival, run.enemy, enemyStrength(contest.WinCount))},
                                         .self = {sideOf(player, run.team, 1)},
                                         .cost = cost});
    ack.PlayerId = run.enemyId;
    ack.BloodyInfo = tellContest(player);
}

// Returns whether the win ends the run.
static bool countWin(BloodyBaseInfo& contest) {
    // The win is counted first, so WinBest is compared with the new total.
    contest.WinBest = std::max(contest.WinBest, ++contest.WinCount);
    const bool passed = contest.WinCount >= bloodyLevels[contest.AttackLevelId].win;
    // On the top level a run goes on after the required wins, until the shields are gone.
    const bool ends = passed && contest.AttackLevelId < BloodyTopLevel;
    if (passed) contest.PassLevelId = std::max(contest.PassLevelId, contest.AttackLevelId);
    contest.ResetFood = ends ? 0 : settleOf(contest.WinCount).resetFood;
    return ends;
}

// The answer to a run's last fight still contains that run. Fights that end after the settlement aren't ranked.
SERVE_RESULT(GS_Bloody_FightResult, EFuncType::Bloody) {
    BloodyBaseInfo& contest = contestOf(player);
    // The opponent changes after each fight, so a result for an earlier one is refused.
    need(contest.AttackLevelId && player.read(bloodyRun).enemyId == battle.subject, EErrorCode::FightRefused);
    // Looked up before countWin raises the count: the stake is that of the streak the fight began
    // with.
    const BloodySettleRow& stake = settleOf(contest.WinCount);
    need(contest.AttackNum-- > 0, EErrorCode::NoAttempts);
    if (battle.cost.empty()) contest.Food = 0;  // the player hasn't paid to keep it
    // A lost fight pays half, rounded down: 25 becomes 12.
    ack.SettleFood = battle.won() ? stake.food : stake.food / 2;
    contest.Food += ack.SettleFood;
    if (!battle.won()) contest.Shiel = std::max(contest.Shiel - stake.lose, 0);
    const bool isOver = battle.won() ? countWin(contest) : contest.Shiel == 0;
    // Needs the run's team and wins, so it has to come before endRun clears them.
    if (serverTime() < contest.SettleTm) keepTopRun(player);
    if (!isOver) {
        restockShop(player);
        findEnemy(player);
    }
    ack.BloodyInfo = tellContest(player);
    if (isOver) endRun(player);
}
