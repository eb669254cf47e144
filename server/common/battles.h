// Battles of every mode. The server builds the record, the client fights it and reports the result:
//
//     SERVE(GS_Force_FightStart) {
//         ack.BattleInfo = openBattle(player, {.type = EFuncType::Force, .subject = level.id,
//                                              .enemy = enemyWaves(qnForceNpcTable, level.npcList)});
//     }
//     SERVE_RESULT(GS_Force_FightResult, EFuncType::Force) {  // the types of battle that it ends
//         if (battle.won()) player.give(awardsOf(battle.subject));
//     }
//
// A player has one open battle; opening another abandons it. The rule for its result runs once, with `ack.ResultInfo`
// already filled in. A result that is sent again gets the same answer, and one for any other battle is refused. Record
// and result are signed, so send the record exactly as `openBattle` made it.
//
// Whatever a fight uses up, attempts too, is taken with its result: one that never opens on the phone costs nothing.
// Leaving a fight is no way out of a defeat either, as it begins again with the same random seed.
#pragma once
#include "game/common/tables/force_tables.h"
#include "protocol/combat.h"
#include "server/common/serve.h"

// For real and invented players, with their legend and flag.
BattleTeam teamOf(const Player& player);
BattleTeam teamOf(const Player& player, const std::vector<int>& layout);  // leaves out heroes the player doesn't own
BattleFormation legendOf(const Player& player, int formationId);          // empty if the player hasn't woken it

// A mode without a table of line-ups fills a row itself: enemyTeam({.lv = 30, .diff = 1.2, .p = {11192, 0, 11591}}).
BattleTeam enemyTeam(const LineUpRow& row);
std::vector<BattleTeam> enemyWaves(const Table<LineUpRow>& table, const std::vector<int>& ids);

struct BattlePlan {
    int type = 0;              // EFuncType
    std::int64_t subject = 0;  // the level, floor or rival at stake. Use this, not the result's request.
    std::vector<BattleTeam> enemy;
    std::vector<BattleTeam> self;   // empty: the player's line-up
    std::vector<BattleBuff> buffs;  // team buffs for the player's side
    AwardList cost;                 // the player must have it now, and pays it with the result
    int maxRound = 20;
};
BattleInfo openBattle(Player& player, BattlePlan plan);  // refuses a side without heroes
const BattleInfo& openBattleOf(const Player& player);    // without a UUID if there is none
BattleInfo buildBattle(World& world, BattlePlan plan);   // for a battle that no client fights

struct FoughtBattle {
    BattleInfo info;
    std::int64_t subject = 0;
    AwardList cost;
    int result = EBattleResult::Fail;  // also the stars
    FIELDS(FoughtBattle, info, subject, cost, result)
    bool won() const { return result >= EBattleResult::Win1; }
};

// Called with the result of every battle, whatever its mode: BATTLE_ENDS(name) { ... }, with `player` and `battle`.
bool addBattleWatcher(void (*watcher)(Player&, const FoughtBattle&));
#define BATTLE_ENDS(name)                                                               \
    static void watch_##name(Player&, const FoughtBattle&);                             \
    [[maybe_unused]] static const bool watches_##name = addBattleWatcher(watch_##name); \
    static void watch_##name(Player& player, const FoughtBattle& battle)

// The world keeps the latest results, so that shared statistics can be opened.
ResultInfo keepResult(World& world, const BattleInfo& battle, const BattleResult& result);
const ResultInfo* findResult(const World& world, std::string_view uuid);

using ResultRule = std::function<Message(const FoughtBattle&, ResultInfo)>;
Message endBattle(Player& player, const BattleResult& result, const std::vector<int>& types, const ResultRule& rule);

template <class Req, class Ack>
bool serveResult(void (*rule)(Player&, const Req&, Ack&, const FoughtBattle&), std::vector<int> types) {
    return addRule({recordType<Req>, [rule, types](Player& player, const Json& message) {
                        auto req = readRequest<Req>(message);
                        return endBattle(player, req.BattleResult, types, [&](auto& battle, ResultInfo result) {
                            Ack ack{};
                            ack.ResultInfo = std::move(result);
                            rule(player, req, ack, battle);
                            return answer(player, std::move(ack));
                        });
                    }});
}

#define SERVE_RESULT(Name, ...)                                                                       \
    static void serve_##Name(Player&, const Name##_Req&, Name##_Ack&, const FoughtBattle&);           \
    [[maybe_unused]] static const bool served_##Name = serveResult(serve_##Name, {__VA_ARGS__});      \
    static void serve_##Name([[maybe_unused]] Player& player, [[maybe_unused]] const Name##_Req& req, \
                             [[maybe_unused]] Name##_Ack& ack, [[maybe_unused]] const FoughtBattle& battle)
