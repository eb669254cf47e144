// One journey over a board. A throw leaves steps pending. Each request to go on walks them until something happens, and
// is answered with that landing. If the player has to decide something, the landing is offered again until they do.
#pragma once
#include "game/common/tables/journey_tables.h"
#include "server/common/serve.h"
#include "server/modes/party.h"

struct Voyage {
    MonopolyInfo board;
    Party party;
    int laps = 0;
    bool landsGrow = false;  // the walker is on the start, and the client doesn't know yet
    bool blinded = false;    // by a sandstorm, until after the next battle
    int waiting = 0;         // the EMonopolyEventType that waits for an answer,
    int subject = 0;         // and its ability, or its row of enemies
    FIELDS(Voyage, board, party, laps, landsGrow, blinded, waiting, subject)

    int id() const { return board.OpenInfo.MonopolyId; }
    MonopolyRoleState& walker() { return board.RoleState; }
    MonopolyLand& land(int cell) { return board.LandList.at(cell - 1); }
    MonopolyLand& here() { return land(walker().Index); }
    bool isPassed() const { return board.OpenInfo.Passed == ETrueORFalse::True; }
    bool meetsGuardian() const { return board.BossInfo.MoveStep >= BossSteps; }

    void await(int event, int about = 0);
    void settle();  // ends the landing, and clears what was laid on the cell
};
inline const Kept<Voyage> keptVoyage{"Voyage"};
inline const Kept<std::vector<MonopolyEntry>> passedBoards{"PassedBoards"};

void tellVoyage(const Player& player, auto& ack) {
    ack.MonopolyInfo = player.read(keptVoyage).board;
    ack.MonopolyHeroList = player.read(keptVoyage).party.heroes;
    ack.MonopolyList = player.read(passedBoards);
}

// The answer for an event at the walker's cell.
template <std::derived_from<Landing> Ack>
Message landing(Player& player, int event, Ack ack = {}) {
    ack.Trigger = {player.read(keptVoyage).board.RoleState.Index, event};
    tellVoyage(player, ack);
    return answer(player, std::move(ack));
}

// walk.cpp
std::vector<int> layDangers(Voyage& voyage);  // lays new ones; returns the cells that have changed
Message goOn(Player& player, Voyage& voyage);

// landings.cpp
Message happen(Player& player, Voyage& voyage, int event);
Message offerLanding(Player& player, Voyage& voyage);  // the waiting one
Message whiskToFight(Player& player, Voyage& voyage, int cell, int event);
bool isFightEvent(int event);
BattleTeam enemiesOf(const Voyage& voyage);  // for the waiting fight
