// The board game's requests: opening and leaving a board, throwing the dice, and answering landings.
#include "engine/base/random.h"
#include "game/common/tables/season_tables.h"
#include "protocol/entry_of.h"
#include "server/common/battles.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/common/tasks.h"
#include "server/common/things.h"
#include "server/modes/monopoly/voyage.h"

using Kind = EMonopolyEventType;

// Added to each party member's health at a camp, whether or not a hero was chosen for nursing.
constexpr int CampHealth = 10;      // for everybody, besides nursing one hero
constexpr int GuardianRetreat = 5;  // throws until the guardian returns, if the fight was skipped
constexpr double BlindedStrength = 0.85;

// Board 1 counts as passed with its award still unclaimed, so board 2 can be opened as far as
// progress is concerned.
RICH_ROLE(monopoly) { player[passedBoards] = {{1, ETrueORFalse::True, ECommonState::YES}}; }

TIME_PASSES(dice) {
    constexpr std::int64_t OneEvery = 48 * Minute;
    static const Kept<Refill> refill{"DiceRefill"};
    static const Kept<bool> hasCup{"DiceCup"};  // the first cup of dice is full
    // Leaves before the cup is marked, so the first full cup is given once the function is open,
    // not earlier.
    if (!hasFunction(player, EFuncType::Monopoly)) return;
    std::int64_t cap = kMonopolyBaseTable->dice.recoverLimit;
    std::int64_t held = player.count(EResourceType::Money, EMoneyType::Dice);
    Refill wait = player.read(refill);
    // The first time, the player is filled up to the limit: with a limit of 10 and 3 dice held, 7
    // are due. Holding more than the limit makes this negative, and the check at the end then
    // gives nothing. Afterwards, dice come one every 48 minutes.
    std::int64_t due = player.read(hasCup) ? wait.take(held, cap, OneEvery) : cap - held;
    if (!player.read(hasCup)) player[hasCup] = true;
    if (wait.since != player.read(refill).since) player[refill] = wait;
    if (due > 0) player.give({{EResourceType::Money, EMoneyType::Dice, due}}, false);
}

// Gives null for a board that was never passed. The entry can be changed through the pointer, but
// don't keep it while the list grows.
static MonopolyEntry* findPassed(Player& player, int boardId) {
    auto& passed = player[passedBoards];
    return entryOf(passed, &MonopolyEntry::MonopolyId, boardId);
}

// An id of 0 means that no board is open, which is also the state closeBoard leaves behind.
static Voyage& voyageOf(Player& player) {
    need(player.read(keptVoyage).id() != 0, EErrorCode::DataChanged);
    return player[keptVoyage];
}

// Guards each answer: it is accepted only while the voyage waits for that kind of event, so
// repeated or late answers are refused. With nothing to answer, waiting is 0, and each test passed
// in must reject that.
static Voyage& voyageAt(Player& player, bool (*isAwaited)(int event)) {
    need(isAwaited(player.read(keptVoyage).waiting), EErrorCode::DataChanged);
    return voyageOf(player);
}

// ---- The boards

SERVE(GS_Monopoly_Data) { tellVoyage(player, ack); }

SERVE(GS_Monopoly_Open) {
    needFunction(player, EFuncType::Monopoly);
    auto& board = need(qnMonopolyTable.getRecord(req.MonopolyId));
    // One voyage at a time; the open board has to be closed first.
    need(!player.read(keptVoyage).id(), EErrorCode::InUse);
    // Board 1 is open to all, and each later one needs the board before it: board 4 needs board 3.
    need(board.id == 1 || findPassed(player, board.id - 1), EErrorCode::NotCleared);
    need(player.level() >= board.roleLvl, EErrorCode::LevelTooLow);
    Voyage& voyage = player[keptVoyage] = {.board = makeBoard(board.id), .party = Party::chosenBy(player, req)};
    layDangers(voyage);
    for (auto& hero : voyage.party.heroes) didChallenge(player, ESeasonChallengeType::Voyage, hero.TemplateId);
    tellVoyage(player, ack);
}

static GS_Monopoly_Close_Ack closeBoard(Player& player) {
    // Overwrites the voyage with an empty one, party and wounds included, so another board can be
    // opened. Passed boards are kept elsewhere and stay.
    voyageOf(player) = {};
    GS_Monopoly_Close_Ack ack;
    tellVoyage(player, ack);
    return ack;
}
SERVE(GS_Monopoly_Close) { ack = closeBoard(player); }

SERVE(GS_Monopoly_PassAward) {
    MonopolyEntry& entry = need(findPassed(player, req.MonopolyId), EErrorCode::NotCleared);
    // The first claim finds YES and leaves END behind; a second one finds END and is refused.
    need(std::exchange(entry.PassAward, ECommonState::END) == ECommonState::YES, EErrorCode::AwardTaken);
    player.give(qnMonopolyTable[entry.MonopolyId].awardList);
    tellVoyage(player, ack);
}

// ---- Moving

SERVE(GS_Monopoly_GoStart) {
    Voyage& voyage = voyageOf(player);
    // A step of 0 asks for a random throw. Any other value is the number the player wants, and
    // costs ChosenThrowCost.
    need(req.Step >= 0 && req.Step <= DieFaces);
    need(voyage.walker().mayThrow(), EErrorCode::DataChanged);
    player.pay(EMoneyType::Dice, req.Step ? ChosenThrowCost : ThrowCost);
    voyage.walker().Step = ack.RandStep = req.Step ? req.Step : random(1, DieFaces);
    // Counts throws, not cells: a throw of 6 adds 1.
    ++voyage.board.BossInfo.MoveStep;
    tellVoyage(player, ack);
}

SERVE_CHOOSING(GS_Monopoly_GoContinue) {
    Voyage& voyage = voyageOf(player);
    // Once the board is passed, going on closes it instead of moving the walker.
    return voyage.isPassed() ? answer(player, closeBoard(player)) : goOn(player, voyage);
}

// ---- Landings

SERVE_CHOOSING(GS_Monopoly_RandomTrigger) {
    Voyage& voyage = voyageAt(player, [](int event) { return event == Kind::Random; });
    // The surprise was already drawn on landing and stored as the subject. It now runs through
    // happen as an event of its own, so an Ambush or OldMaster makes the voyage wait again, this
    // time for a different answer.
    return happen(player, voyage, voyage.subject);
}

SERVE(GS_Monopoly_AbilitySet) {
    // Recognises ability offers by ruling out the other kinds, which covers both the Ability cell
    // and OldMaster. A new kind of waiting event must be excluded here too.
    Voyage& voyage = voyageAt(player, [](int event) {
        return event && !isFightEvent(event) && event != Kind::Random && event != Kind::Recover;
    });
    // A hero id of 0 turns the ability down; the event is settled either way.
    if (req.HeroTid) teach(need(voyage.party.find(req.HeroTid)), voyage.subject);
    voyage.settle();
    tellVoyage(player, ack);
}

SERVE(GS_Monopoly_RecoverSet) {
    Voyage& voyage = voyageAt(player, [](int event) { return event == Kind::Recover; });
    // Nursing is optional: with a hero id of 0, the party still gets its shared healing.
    if (req.HeroTid) changeHealth(need(voyage.party.find(req.HeroTid)), FullPct);
    voyage.party.changeHealth(CampHealth);
    voyage.settle();
    tellVoyage(player, ack);
}

// ---- Fights. Lost ones are never reported: they leave no wounds, and the fight still waits.

SERVE(GS_Monopoly_SetLayout) {
    Party& party = voyageOf(player).party;
    party.lineUp(req.Layout);
    ack.SelfTeam = party.team(player);
}

SERVE_CHOOSING(GS_Monopoly_FightSkip) {
    Voyage& voyage = voyageAt(player, isFightEvent);
    // Copied because the event is still needed for the answer after the voyage is settled.
    int event = voyage.waiting;
    player.pay(EMoneyType::Dice, kMonopolyBaseTable->fight.skipCost);
    // Takes back five counted throws: from 12 the count falls to 7, and five more throws bring it
    // to 12 again. Skipping gives no loot, doesn't pass the board and leaves the party blinded if
    // it was.
    if (event == Kind::FightBoss) voyage.board.BossInfo.MoveStep -= GuardianRetreat;
    voyage.settle();
    return landing<GS_Monopoly_ChangeRes_Ack>(player, event);
}

// Lowers only the two attack values, rounded to whole numbers: 1001 becomes 850.85 and then 851.
// It works on the team built for one fight, so the heroes in the party keep their own values.
static void blind(BattleTeam& team) {
    for (auto& hero : team.HeroList)
        for (auto& attribute : hero.AttrList)
            if (attribute.Attr == EAttrType::PhysicAttack || attribute.Attr == EAttrType::MagicAttack)
                attribute.Value = double(roundHalfUp(attribute.Value * BlindedStrength));
}

SERVE(GS_Monopoly_FightStart) {
    Voyage& voyage = voyageAt(player, isFightEvent);
    BattleTeam own = voyage.party.team(player);
    if (voyage.blinded) blind(own);
    ack.BattleInfo = openBattle(
        player, {.type = EFuncType::Monopoly, .subject = voyage.subject, .enemy = {enemiesOf(voyage)}, .self = {own}});
}

static void passBoard(Player& player, Voyage& voyage) {
    // A board beaten again keeps its entry, so an award already claimed isn't offered a second
    // time.
    if (!findPassed(player, voyage.id()))
        player[passedBoards].push_back({voyage.id(), ETrueORFalse::True, ECommonState::YES});
    // Looked up again, because the entry may have just been added.
    voyage.board.OpenInfo = *findPassed(player, voyage.id());
}

SERVE_RESULT(GS_Monopoly_FightResult, EFuncType::Monopoly) {
    Voyage& voyage = voyageAt(player, isFightEvent);
    // Compares the enemies fought with those now waiting, so a result from an earlier fight can't
    // settle a different one.
    need(battle.subject == voyage.subject, EErrorCode::FightRefused);
    if (battle.won()) {
        // Loot, wounds and the guardian check all belong before settle, as they depend on the cell
        // and the event that is still waiting.
        BoardLoot loot = lootOfFight(voyage.id(), voyage.here().LandId, voyage.waiting);
        player.give(loot.fixed);
        if (!loot.possible.empty()) player.give({drawFromBox(loot.randBox)});
        voyage.party.carryWounds(battle.info, req.BattleResult);
        // Blindness lasts until a fight is won, however many are skipped or lost before.
        voyage.blinded = false;
        if (voyage.waiting == Kind::FightBoss) passBoard(player, voyage);
        voyage.settle();
    }
    tellVoyage(player, ack);
}
