// Can players of the required level get through a board or the mirage? Their battles are really fought.
#include "game/battle/system/driver.h"
#include "protocol/mirage.h"
#include "protocol/tamper.h"
#include "server/common/battles.h"
#include "server/common/grown_team.h"
#include "server/common/population.h"
#include "server/modes/monopoly/voyage.h"
#include "tests/modes/journey_game.h"
#include "tests/server/ask.h"

// Plays whole boards and mirage layers for invented players, straight against the server and
// without windows, then checks how many get through and how hurt they are. passesBoard and
// layersCrossed both loop over the state that the server keeps: each turn sends the one request
// which that state calls for, until the journey ends. Battles go through fight(), which really
// fights them with the wounds carried so far and signs the outcome. MostMoves caps both loops, so
// a player who gets stuck counts as not having passed instead of hanging the test. The tests seed
// the random numbers first, as the way through the mirage is drawn by chance.
constexpr int Travellers = 10, MostMoves = 300;

// The weakest invented players of that level.
static std::vector<Player*> playersOfLevel(World& world, int level) {
    std::vector<Player*> players;
    // Starts from the last place and moves up. Nothing but the tenth find ends the loop, so at
    // least ten invented players must have reached the level.
    for (int place = InventedPlayers; std::ssize(players) < Travellers; --place)
        if (levelAtPlace(place) >= level) players.push_back(world.find(inventedId(place)));
    return players;
}

static BattleResult fight(const Player& player, const BattleInfo& battle, int combatType, const EventHeroes& heroes) {
    BattleSetup setup{.combatType = combatType, .playerId = player.id()};
    // Without these percentages every battle would begin with a rested team, and wounds would
    // never add up over a journey.
    for (auto& hero : heroes) setup.carried.push_back({hero.TemplateId, double(hero.HPPct), double(hero.MPPct)});
    return signedResult(fightUnseen(battle, setup), battle);
}

static void fightOrSkip(Player& player, const Voyage& voyage) {
    auto battle = ask<GS_Monopoly_FightStart_Ack>(player, GS_Monopoly_FightStart_Req{}).BattleInfo;
    auto result = fight(player, battle, COMBAT_TYPE_MONOPOLY, voyage.party.heroes);
    // A loss is not reported as a result. The skip takes its place, and the player pays for it
    // with a die.
    if (result.Result == EBattleResult::Fail) served(player, GS_Monopoly_FightSkip_Req{});
    else ask<GS_Monopoly_FightResult_Ack>(player, GS_Monopoly_FightResult_Req{result});
}

// With one cup of dice, and as simply as the automatic mode.
static bool passesBoard(Player& player, int board) {
    // The count is set rather than added to, so dice that the player already had don't help.
    player.stack(EResourceType::Money, EMoneyType::Dice).Count = kMonopolyBaseTable->dice.recoverLimit;
    // A board opens only after the one before it: for board 3 this notes board 2 as passed.
    player[passedBoards] = {{board - 1}};
    ask<GS_Monopoly_Open_Ack>(player, GS_Monopoly_Open_Req{lineUpChoice(player), board});
    // This must stay a reference, as the loop sees only through it what each request has changed.
    Voyage& voyage = player[keptVoyage];
    auto hasDice = [&] { return player.count(EResourceType::Money, EMoneyType::Dice) > 0; };
    for (int move = 0; move < MostMoves && !voyage.isPassed() && hasDice(); ++move) {
        int weakest = voyage.party.weakest() ? voyage.party.weakest()->TemplateId : 0;
        // The order matters: the plain test for a waiting event further down takes whatever is
        // neither a fight, Random nor Recover. Only when nothing waits does the player throw or
        // walk on.
        if (isFightEvent(voyage.waiting)) fightOrSkip(player, voyage);
        else if (voyage.waiting == EMonopolyEventType::Random) served(player, GS_Monopoly_RandomTrigger_Req{});
        else if (voyage.waiting == EMonopolyEventType::Recover) served(player, GS_Monopoly_RecoverSet_Req{weakest});
        else if (voyage.waiting) served(player, GS_Monopoly_AbilitySet_Req{weakest});
        else if (voyage.walker().mayThrow()) served(player, GS_Monopoly_GoStart_Req{});
        else served(player, GS_Monopoly_GoContinue_Req{});
    }
    return voyage.isPassed();
}

TEST(JourneyBalance, MostPassABoardButNotUnhurtNowOrLater) {
    constexpr int Later = 15;  // levels above the one that the board asks for
    Seeded same(1);
    TestPlayer host;
    for (auto& board : qnMonopolyTable)
        for (int above : {0, Later}) {
            int passed = 0, wounds = 0;
            for (Player* player : playersOfLevel(host.world(), board.roleLvl + above)) {
                passed += passesBoard(*player, board.id);
                // Adds up the losses of the whole party: one hero at 85 percent and one at 90 add
                // 25.
                for (auto& hero : player->read(keptVoyage).party.heroes) wounds += FullPct - hero.HPPct;
            }
            // With ten travellers, at least six have to pass.
            EXPECT_GT(passed, Travellers / 2) << "board " << board.id << ", " << above << " levels above";
            // The average is per party, not per hero: together its heroes must have lost more than
            // a fifth of one hero's full health.
            EXPECT_GT(wounds / Travellers, FullPct / 5) << "board " << board.id << ", " << above << " levels above";
        }
}

static void enterNode(Player& player, const MirageNode& node, const EventHeroes& heroes) {
    using Kind = EMirageEventType;
    AtMirageNode at{node.Index};
    if (node.isFight()) {
        auto battle = ask<GS_Mirage_FightStart_Ack>(player, GS_Mirage_FightStart_Req{at}).BattleInfo;
        // Unlike on a board, a lost fight is reported too. The caller then asks the server who
        // still lives.
        served(player, GS_Mirage_FightResult_Req{at, fight(player, battle, COMBAT_TYPE_MIRAGE, heroes)});
    } else if (node.Event == Kind::Barrack) {
        auto offer = ask<GS_Mirage_EventBarrack_Ack>(player, GS_Mirage_EventBarrack_Req{at}).BarrackHeroList;
        served(player, GS_Mirage_ChooseBarrackHero_Req{at, offer.at(0).TemplateId});
    } else if (node.isBuff()) {
        // Spreads the abilities over the team: with four living heroes, node 6 serves heroes[2].
        // The list must not be empty, which layersCrossed makes sure of.
        served(player, GS_Mirage_EventBuff_Req{at, 1, heroes.at(node.Index % heroes.size()).TemplateId});
    } else if (node.isBox()) served(player, GS_Mirage_EventBox_Req{at});
    else if (node.Event == Kind::Spring) served(player, GS_Mirage_EventSpring_Req{at});
    else if (node.Event == Kind::Altar) served(player, GS_Mirage_EventAltar_Req{at});
    else served(player, GS_Mirage_EventPortal_Req{at});
}

// The player takes any path and has no potions.
static int layersCrossed(Player& player) {
    ask<GS_Mirage_ChooseHero_Ack>(player, GS_Mirage_ChooseHero_Req{lineUpChoice(player)});
    for (int move = 0;; ++move) {
        // Asked anew on every turn, since the last node may have changed the map, the layer and
        // the heroes.
        auto state = ask<GS_Mirage_Data_Ack>(player, GS_Mirage_Data_Req{});
        auto& [map, season] = *state.MirageInfo;
        auto living = *state.MirageHeroList;
        std::erase_if(living, [](auto& hero) { return !hero.lives(); });
        // Comes before the test for a dead end, so a pass on the last allowed move still counts in
        // full.
        if (season.Pass == ETrueORFalse::True) return MirageLayers;
        // The layer where the player stopped isn't crossed: whoever ends on layer 2 has crossed 1.
        if (living.empty() || move == MostMoves) return season.Layer - 1;

        // RoleSite counts nodes from 1. Row and column are copies, so they outlive the erasing
        // below.
        auto [row, column] = map.MapInfo.at(map.RoleSite - 1).XY;
        // Keeps the nodes one row on and one column aside: from {1, 3} these are {2, 2} and {2,
        // 4}.
        std::erase_if(map.MapInfo,
                      [&](auto& node) { return node.XY[0] != row + 1 || std::abs(node.XY[1] - column) != 1; });
        // An Index of 0 means off the field. When all who stood there have fallen, a living hero
        // has to step in before the next fight.
        if (!std::ranges::any_of(living, &EventHeroInfo::Index))
            served(player, GS_Mirage_SetLayout_Req{{living.front().TemplateId}});
        enterNode(player, map.MapInfo.at(random(1, int(map.MapInfo.size())) - 1), living);
    }
}

TEST(JourneyBalance, TheMirageCanBeCrossedAsSoonAsItOpens) {
    constexpr int OpensAt = 27;
    Seeded same(1);
    TestPlayer host;
    std::vector<int> crossed;
    for (Player* player : playersOfLevel(host.world(), OpensAt)) crossed.push_back(layersCrossed(*player));
    // The minimum binds all ten travellers, while the maximum below asks for just one who gets all
    // the way.
    EXPECT_GE(std::ranges::min(crossed), 1) << "the first chest holds the first potion";
    EXPECT_EQ(std::ranges::max(crossed), MirageLayers);
}
