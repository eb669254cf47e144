// The arena's fights: the player's challenges and sweeps, attacks by others, and each evening's award for the rank.
#include "protocol/arena.h"

#include "game/battle/system/driver.h"
#include "game/common/tables/contest_tables.h"
#include "server/common/attempts.h"
#include "server/common/battles.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/mail.h"
#include "server/common/players.h"
#include "server/common/population.h"
#include "server/common/tasks.h"
#include "server/common/world.h"
#include "server/social/arena_ladder.h"
#include "server/social/marquee.h"
#include "server/social/replays.h"

constexpr Cycle ArenaDays{.every = Day, .begins = 16 * Hour};  // eight hours before the player's day
constexpr std::int64_t BetweenAttacks = 8 * Hour;
constexpr std::size_t KeptRecords = 20;
constexpr int Announced = 3;  // ranks that make the news

static const Kept<std::vector<ArenaFightRecord>> records{"ArenaRecords"};  // newest first
static const Kept<std::int64_t> paidUntil{"ArenaPaidUntil"}, nextAttack{"ArenaNextAttack"};

// A rank of 0 stands for a player who isn't on the ladder yet.
static int rankOf(const Player& player) { return player.read(g_GameData::ArenaInfo).Rank; }

// Refuses players without the arena and puts the others on the ladder before handing out their
// info, so callers can count on a rank.
static ArenaInfo& arenaOf(Player& player) {
    needFunction(player, EFuncType::Arena);
    joinArena(player);
    return player[g_GameData::ArenaInfo];
}

// The client names both the rank and the player it saw there. If someone else has taken the rank
// since, the request is refused, so nobody fights a rival other than the one shown.
static Player& rivalAt(Player& player, int rank, std::int64_t roleId) {
    Player& rival = need(arenaHolder(player.world(), rank));
    need(rival.id() == roleId, EErrorCode::DataChanged);
    need(&rival != &player);
    return rival;
}

static void record(Player& player, ArenaFightRecord fight) {
    if (isInvented(player.id())) return;
    auto& kept = player[records];
    kept.insert(kept.begin(), std::move(fight));
    // Cuts the oldest records beyond 20. The minimum is needed because resize alone would fill a
    // shorter list up with empty records.
    kept.resize(std::min(kept.size(), KeptRecords));
}

// A winner with the lower rank takes the loser's.
static void settle(Player& attacker, Player& defender, const std::string& uuid, bool won) {
    // Worked out before the swap changes the ranks. Rank 50 beating rank 30 gains 20 and they
    // swap; rank 30 beating rank 50 gives -20, which becomes 0, and both stay.
    const int gain = won ? std::max(rankOf(attacker) - rankOf(defender), 0) : 0;
    if (gain) swapArenaRanks(attacker, defender);
    // The records hold the change in rank number: going from 50 to 30 is -20 for the attacker and
    // +20 for the defender.
    record(attacker, {uuid, serverTime(), EFightType::Fight, won, -gain, defender.read(g_GameData::RoleBaseInfo)});
    record(defender, {uuid, serverTime(), EFightType::Defend, !won, gain, attacker.read(g_GameData::RoleBaseInfo)});
    defender.sync<GS_Arena_RecordList_Req>();
    if (!gain) return;
    // Read after the swap, so this is the rank just won. Only a fight that moved someone gets this
    // far, so defending a top rank makes no news.
    if (rankOf(attacker) <= Announced)
        announce(attacker.world(), EScrollTemplate::ArenaRank, {nameOf(attacker), std::to_string(rankOf(attacker))});
    defender.sync<GS_Arena_CombatList_Req>();
    attacker.sync<GS_Arena_CombatList_Req>();
}

// ---- Without the player's doing

// An invented player from just below attacks. No client fights this battle, so the server does.
static void sufferAttack(Player& player) {
    constexpr int Reach = 20;  // ranks
    World& world = player.world();
    // The attacker stands 1 to 20 ranks below, so a win always swaps. Near the end of the ladder
    // there may be nobody at that rank, and then no attack takes place.
    Player* attacker = arenaHolder(world, rankOf(player) + random(1, Reach));
    BattleTeam defence = teamOf(player);
    // Only invented players are made to attack; a real player at that rank is left alone.
    if (!attacker || !isInvented(attacker->id()) || defence.HeroList.empty()) return;

    // The player's team is the enemy side here and the attacker's is self, so a winning result
    // below means that the player has lost.
    BattleInfo info = buildBattle(world, {.type = EFuncType::Arena, .enemy = {defence}, .self = {teamOf(*attacker)}});
    Battle battle(info, {.combatType = COMBAT_TYPE_ARENA});
    BattleDriver(battle).runToEnd();
    // Result and replay are kept under the UUID that settle writes into the records, which is how
    // the player finds them later.
    keepResult(world, info, battle.result());
    keepReplay(world, info.UUID, toJson(BattleReplay{.reports = battle.log.codes()}));
    settle(*attacker, player, info.UUID, battle.result().Result >= EBattleResult::Win1);
}

static void meetChallengers(Player& player) {
    if (player.read(nextAttack) > serverTime()) return;
    // Set before the attack and even if none takes place, so the next attempt is eight hours away
    // in either case. A long absence brings one attack, not one for each eight hours missed.
    player[nextAttack] = serverTime() + BetweenAttacks;
    sufferAttack(player);
}

// Pays the evenings that the player has missed, up to a week.
static void payEvenings(Player& player) {
    const std::int64_t lastEvening = ArenaDays.current().start, paid = player.read(paidUntil);
    if (paid >= lastEvening) return;
    // Moved on before the checks below. The first time, with nothing on record, this only sets the
    // starting point, and evenings at a rank without an award aren't paid later.
    player[paidUntil] = lastEvening;
    auto tier = arenaDailyAwards.from(rankOf(player));
    if (!paid || !tier) return;
    // Last paid three evenings ago means three mails; ten evenings ago is cut to a week and gives
    // seven. All are paid by the rank held now.
    for (auto evenings = std::min(lastEvening - paid, Week) / Day; evenings > 0; --evenings)
        sendMail(player, {.templateId = EMailTemplate::ArenaRank,
                          .params = {std::to_string(rankOf(player))},
                          .awards = {{EResourceType::Money, EMoneyType::Arena, tier->rankMoney}}});
}

TIME_PASSES(arena) {
    if (rankOf(player)) payEvenings(player);
    // Zero until GS_Arena_Data has let the first challenger in, so time alone doesn't start the
    // attacks.
    if (player.read(nextAttack)) meetChallengers(player);
}

NEW_DAY(arena) {
    ArenaInfo& arena = player[g_GameData::ArenaInfo];
    arena.CombatCount = arena.BuyCombat = 0;
    arena.DailyCount = kArenaBaseTable->dailyCombatNum;
}

// ---- Requests

// Players who have fought attract challengers from their next visit on.
SERVE(GS_Arena_Data) {
    // Asks hasFunction first because arenaOf would refuse the request, and players without the
    // arena should still get an answer. The attack comes before the info is read, so the answer
    // shows the rank after it.
    if (hasFunction(player, EFuncType::Arena) && arenaOf(player).FightCount) meetChallengers(player);
    ack.ArenaInfo = player.read(g_GameData::ArenaInfo);
}

// The tutorial sends newcomers to their best rival, and the first fight should be won, so a beginner takes that rank.
static void seatBeginner(World& world, const std::set<int>& ranks) {
    // The set is sorted, so its first entry is the best rank on offer. If a real player holds it,
    // nothing is moved.
    Player& best = need(arenaHolder(world, *ranks.begin()));
    if (!isInvented(best.id())) return;
    // Goes down from the last invented player to one whose rank isn't among those offered.
    // Swapping with a player from the list would only reorder the rivals shown.
    int place = InventedPlayers;
    while (ranks.contains(rankOf(need(world.find(inventedId(place)))))) --place;
    swapArenaRanks(best, need(world.find(inventedId(place))));
}

SERVE(GS_Arena_CombatList) {
    ack.ArenaInfo = arenaOf(player);
    auto ranks = pickArenaRanks(rankOf(player), lastArenaRank(player.world()));
    // Has to come before the rivals are read, so that the list names the new holder of the best
    // rank.
    if (!ack.ArenaInfo->FightCount) seatBeginner(player.world(), ranks);
    auto& rivals = ack.PlayerList.emplace();
    for (int rank : ranks)
        rivals.push_back({rank, need(arenaHolder(player.world(), rank)).read(g_GameData::RoleBaseInfo)});
}

SERVE(GS_Arena_FightPreview) {
    needAttempt(arenaOf(player));
    ack = {teamOf(rivalAt(player, req.Rank, req.PlayerId)), req.PlayerId, req.Rank};
}

SERVE(GS_Arena_FightStart) {
    needAttempt(arenaOf(player));
    Player& rival = rivalAt(player, req.Rank, req.PlayerId);
    // The rival's id is kept as the subject of the battle, since his rank may change before the
    // result arrives. No attempt is used up yet.
    ack.BattleInfo = openBattle(player, {.type = EFuncType::Arena, .subject = rival.id(), .enemy = {teamOf(rival)}});
    ack.PlayerId = req.PlayerId;
    ack.Rank = req.Rank;
}

// For each rank above the old best one, including those that were skipped.
static int bestRankDiamonds(int oldBest, int newBest) {
    static const Steps bands{qnArenaBestRankAwardTable, &ArenaBestRankAwardRow::rank};
    double diamonds = 0;
    // The sum runs from the new best rank up to just before the old one: from 5 to 3 it pays for
    // ranks 3 and 4. The rows may hold fractions, so rounding waits for the total. Two ranks at
    // 0.2 make 0.4, which rounds to 0 and is raised to 1, so each improvement pays something.
    for (int rank = newBest; rank < oldBest; ++rank) diamonds += need(bands.reached(rank)).diamond;
    return oldBest > newBest ? std::max(int(std::lround(diamonds)), 1) : 0;
}

SERVE_RESULT(GS_Arena_FightResult, EFuncType::Arena) {
    ArenaInfo& arena = arenaOf(player);
    // Checked again because the start of a fight doesn't use up an attempt. Several could be
    // opened with one left, but each result takes its own.
    needAttempt(arena);
    ++arena.CombatCount;
    // Read before settle, because a won rank can improve BestRank in this same info, and the
    // difference is what gets paid.
    const int oldBest = arena.BestRank;
    // The ranks compared are those at the time of the result. A rival who has fallen below the
    // player in the meantime brings no gain.
    settle(player, need(player.world().find(battle.subject)), battle.info.UUID, battle.won());
    ++arena.FightCount;
    did(player, ETaskType::Arena);
    player.give(battle.won() ? kArenaBaseTable->winAwardList : kArenaBaseTable->failAwardList);
    if (int diamonds = bestRankDiamonds(oldBest, arena.BestRank))
        player.give(EResourceType::Money, EMoneyType::Diamond, diamonds);
    ack.ArenaInfo = arena;
}

SERVE(GS_Arena_SaoDang) {
    ArenaInfo& arena = arenaOf(player);
    needAttempt(arena);
    // A sweep pays like a win without a battle, so it asks for someone below the player and a team
    // that could fight.
    need(arena.Rank < lastArenaRank(player.world()) && !teamOf(player).HeroList.empty(), EErrorCode::FightRefused);
    // Uses an attempt and counts for the tasks, but leaves FightCount alone, so sweeps by
    // themselves don't attract challengers.
    ++arena.CombatCount;
    did(player, ETaskType::Arena);
    player.give(kArenaBaseTable->winAwardList);
    ack.ArenaInfo = arena;
}

SERVE(GS_Arena_BuyCombat) {
    ArenaInfo& arena = arenaOf(player);
    buyAttempts(player, arena, req.Count, kArenaBaseTable->buyDiamond, vipOf(player).arenaBuy);
    ack.ArenaInfo = arena;
}

SERVE(GS_Arena_RecordList) { ack.RecordList = player.read(records); }

SERVE(GS_Arena_BattleResult) {
    // Results are given out only for fights in the player's own records. A fight that has dropped
    // out of the last 20 can't be asked for any more.
    need(std::ranges::count(player.read(records), req.UUID, &ArenaFightRecord::UUID) > 0);
    ack.ResultInfo = need(findResult(player.world(), req.UUID), EErrorCode::Expired);
}

MEASURE(ArenaRank) {
    const int best = player.read(g_GameData::ArenaInfo).BestRank;
    // A best rank of 0 means none yet and mustn't pass as better than first. The best rank is
    // measured, so losing it later doesn't undo the task.
    return best > 0 && best <= n;
}

// At a rank with stronger players just above.
RICH_ROLE(arena) {
    constexpr int Rank = 1200, Fights = 40;
    // Must come before the swap, which needs a rank to give in exchange.
    joinArena(player);
    swapArenaRanks(player, need(arenaHolder(player.world(), Rank)));
    // Any number above 0 marks the player as no beginner, so challengers come and the list of
    // rivals isn't rearranged.
    player[g_GameData::ArenaInfo].FightCount = Fights;
}
