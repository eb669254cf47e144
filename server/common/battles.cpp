// A battle from its record to its result.
#include "server/common/battles.h"

#include "engine/base/random.h"
#include "protocol/tamper.h"
#include "server/common/calendar.h"
#include "server/common/world.h"

namespace {
// The last answer sent to a player, kept word for word so that endBattle can repeat it without
// running the rule again.
struct EndedBattle {
    std::string uuid, answer, text;
    int type = 0;
    FIELDS(EndedBattle, uuid, answer, text, type)
};
}

static const Kept<FoughtBattle> openOne{"OpenBattle"};
static const Kept<EndedBattle> endedOne{"EndedBattle"};
static const Kept<int> legendEnergy{"LegendEnergy"};
static const Kept<std::map<std::string, std::int64_t>> seeds{"BattleSeeds"};  // of fights without a result yet
static const Kept<std::int64_t> battlesMade{"BattlesMade"};
static const Kept<ResultInfo> results{"BattleResult"};  // a ring buffer, by the battle's number

// Battle 1234 is kept in place 234, until battle 1734 overwrites it.
constexpr int ResultsKept = 500;

// Template ids aren't unique: a hero may stand on both sides, and an enemy in every wave.
static void numberHeroes(BattleInfo& battle) {
    // The numbers run on through all waves, the player's side first: two heroes against two waves
    // of three get 1 and 2, then 3 to 5 and 6 to 8. resultsOf finds the client's rows by these
    // numbers.
    int number = 0;
    for (auto* side : {&battle.Self, &battle.Enemy})
        for (BattleTeam& wave : *side)
            for (BattleHeroDetail& hero : wave.HeroList) hero.HeroId = ++number;
}

BattleInfo buildBattle(World& world, BattlePlan plan) {
    // Only the first wave of each side is checked for heroes.
    need(!plan.self.empty() && !plan.self.front().HeroList.empty(), EErrorCode::FightRefused);
    need(!plan.enemy.empty() && !plan.enemy.front().HeroList.empty(), EErrorCode::FightRefused);
    // Team buffs grow with the wave's factor, the same one that resultsOf later divides the
    // attributes by.
    for (BattleTeam& wave : plan.self)
        for (auto& [id, first, second] : plan.buffs)
            wave.BuffList.push_back({id, first * wave.Factor, second * wave.Factor});
    // The middle part of the UUID is the battle's number, from which placeOfResult finds the place
    // to keep the result. Keep the order of the parts.
    BattleInfo battle{.UUID = format("%d:%d:%d", world.serverId, ++world[battlesMade], serverTime()),
                      .BattleType = plan.type,
                      .RandomSeed = random(1, std::numeric_limits<int>::max()),
                      .MaxRound = plan.maxRound,
                      .Self = std::move(plan.self),
                      .Enemy = std::move(plan.enemy)};
    numberHeroes(battle);
    return battle;
}

static std::string fightOf(int type, std::int64_t subject) { return format("%d/%d", type, subject); }

BattleInfo openBattle(Player& player, BattlePlan plan) {
    for (auto& part : plan.cost) need(player.count(part.Type, part.Id) >= part.Count, EErrorCode::MoneyNotEnough);
    if (plan.self.empty()) plan.self = {teamOf(player)};
    // The energy left from the last finished fight goes only to the player's own waves, not to
    // those of others on his side.
    for (BattleTeam& wave : plan.self)
        if (wave.RoleBaseInfo.RoleId == player.id()) wave.Formation.Energy = player.read(legendEnergy);
    // Subject and cost are copied here because the plan is moved away on the next line.
    FoughtBattle& open = player[openOne] = {.subject = plan.subject, .cost = plan.cost};
    open.info = buildBattle(player.world(), std::move(plan));
    std::string fight = fightOf(open.info.BattleType, open.subject);
    // An earlier seed for the same type and subject wins over the fresh one. It stays until
    // endBattle accepts a result, so starting again doesn't change the luck.
    open.info.RandomSeed = player[seeds].try_emplace(fight, open.info.RandomSeed).first->second;
    // Signed last, when the heroes' numbers, the energy and the seed are settled. endBattle checks
    // the result against this sign.
    open.info.Sign = fightReqAckSign(open.info);
    return open.info;
}

const BattleInfo& openBattleOf(const Player& player) { return player.read(openOne).info; }

static HurtData hurtOf(const HeroFightRow& row) {
    constexpr std::int64_t Most = 1'000'000'000'000;  // beyond any fight; a guild's sums can't overflow
    constexpr std::size_t MostSkills = 4;  // endless lists would make the records too long for others to read
    HurtData hurt{.Damage = std::clamp<std::int64_t>(row.Damage, 0, Most),
                  .Behit = std::clamp<std::int64_t>(row.Behit, 0, Most),
                  .Cure = std::clamp<std::int64_t>(row.Cure, 0, Most),
                  .IsDie = row.IsDie ? ECommonState::YES : ECommonState::NO,
                  .IsBest = row.IsBest ? ECommonState::YES : ECommonState::NO};
    // Skills after the fourth are dropped, not refused.
    const std::size_t skills = std::min(row.SkillList.size(), MostSkills);
    for (auto [skill, uses] : std::span(row.SkillList).first(skills)) hurt.SkillList.push_back({skill, uses});
    return hurt;
}

// The waves whose heroes the client has reported come last. The others only name the heroes of the log.
static std::vector<ResultTeam> resultsOf(const std::vector<BattleTeam>& side, const std::vector<HeroFightRow>& rows) {
    std::vector<ResultTeam> teams, others;
    for (const BattleTeam& wave : side) {
        ResultTeam team{wave.RoleBaseInfo}, other{wave.RoleBaseInfo};
        // A copy, as its attributes change below. `other` takes it first, with the values as they
        // were in the fight.
        for (BattleHeroDetail hero : wave.HeroList) {
            auto row = std::ranges::find_if(rows, [&](auto& row) { return row.HeroId.isSame(hero.HeroId); });
            other.HeroList.push_back({hero});
            if (row == rows.end()) continue;
            // Takes the wave's factor out again: with a factor of 1.5, an attack of 1500 is
            // recorded as 1000.
            for (AttrTriple& attr : hero.AttrList) attr.Value /= wave.Factor;
            team.HeroList.push_back({std::move(hero), hurtOf(*row)});
        }
        if (!team.HeroList.empty()) teams.push_back(std::move(team));
        else others.push_back(std::move(other));
    }
    if (teams.empty()) return teams;
    // If only the second of three waves was reported, the order becomes first, third, second.
    others.insert(others.end(), teams.begin(), teams.end());
    return others;
}

// A text without a readable number leads to place 0. That does no harm to findResult, which also
// compares the whole UUID.
static Kept<ResultInfo> placeOfResult(std::string_view uuid) {
    auto fields = split(uuid, ":");
    std::int64_t number = 0;
    if (fields.size() > 1) readNumber(fields[1], number);
    return results(number % ResultsKept);
}

ResultInfo keepResult(World& world, const BattleInfo& battle, const BattleResult& result) {
    return world[placeOfResult(battle.UUID)] = {.UUID = battle.UUID,
                                                .BattleType = battle.BattleType,
                                                .Result = result.Result,
                                                .Self = resultsOf(battle.Self, result.Self),
                                                .Enemy = resultsOf(battle.Enemy, result.Enemy)};
}

const ResultInfo* findResult(const World& world, std::string_view uuid) {
    const ResultInfo& result = world.read(placeOfResult(uuid));
    return !uuid.empty() && result.UUID == uuid ? &result : nullptr;
}

// BATTLE_ENDS registers while the program's static objects are being set up, in no fixed order
// between files. A static inside the function exists by the time of the first call.
static auto& watchers() {
    static std::vector<void (*)(Player&, const FoughtBattle&)> all;
    return all;
}
bool addBattleWatcher(void (*watcher)(Player&, const FoughtBattle&)) { return watchers().emplace_back(watcher); }

// Checks the result against the open battle, takes the cost, then lets watchers and the mode's
// rule act, and keeps the answer for a repeat.
Message endBattle(Player& player, const BattleResult& result, const std::vector<int>& types, const ResultRule& rule) {
    // Comes before the open battle is touched, so a result sent again doesn't abandon a battle
    // opened since. The type must fit too, or the stored answer would belong to another request.
    if (auto& ended = player.read(endedOne); ended.uuid == result.UUID && std::ranges::count(types, ended.type))
        return {ended.answer, ended.text};

    // Moved out at once, so a rule that opens the next battle doesn't have it wiped afterwards.
    FoughtBattle battle = std::exchange(player[openOne], {});
    const BattleInfo& info = battle.info;
    need(std::ranges::count(types, info.BattleType) && result.UUID == info.UUID && result.RandomSeed == info.RandomSeed,
         EErrorCode::FightRefused);
    need(result.Sign == fightResultReqSign(result, info.Sign), EErrorCode::FightRefused);
    need(result.Result >= EBattleResult::Fail && result.Result <= EBattleResult::Win3);
    battle.result = result.Result;
    // Each part is a copy, so the rule still sees the full cost. If 10 were due and 7 are left, 7
    // are paid.
    for (AwardInfo part : battle.cost) {
        part.Count = std::min(part.Count, player.count(part.Type, part.Id));  // some of it may have run out meanwhile
        player.pay({part});
    }
    // Only an accepted result gets this far. The next fight over the same subject draws a new
    // seed.
    player[seeds].erase(fightOf(info.BattleType, battle.subject));
    // Where openBattle finds the energy for the next fight.
    player[legendEnergy] = std::max(result.Energy, 0);
    // Before the rule, so that its answer can already show what the watchers changed.
    for (auto watch : watchers()) watch(player, battle);
    Message served = rule(battle, keepResult(player.world(), info, result));
    player[endedOne] = {info.UUID, served.name, served.text, info.BattleType};
    return served;
}
