// The walker's way over the board, and how the land changes with each lap.
#include "engine/base/random.h"
#include "server/modes/monopoly/voyage.h"

using Kind = EMonopolyEventType;

constexpr int StartCell = 1, HighestLandLevel = 5;
constexpr int FirstDangers = 3, MostDangers = 7, LandsGrowing = 4;
constexpr int FogDamage = 3;

void Voyage::await(int event, int about) {
    waiting = event;
    subject = about;
    walker().State = ECommonState::NO;
}

// When the guardian is due or the board is passed, the player can't throw: going on leads to the guardian, or home.
void Voyage::settle() {
    waiting = subject = 0;
    here().EventType = eventOfLand(here().LandType);
    bool held = isPassed() || (meetsGuardian() && walker().Step == 0);
    walker().State = held ? ECommonState::NO : ECommonState::END;
}

// Up to `count` random cells that satisfy `fits`, never the start.
static std::vector<int> drawCells(const Voyage& voyage, int count, auto fits) {
    std::vector<int> cells;
    for (int cell : getRandomIndex(MONOPOLY_MAX_CELL, MONOPOLY_MAX_CELL))
        if (cell != StartCell && std::ssize(cells) < count && fits(voyage.board.LandList[cell - 1]))
            cells.push_back(cell);
    return cells;
}

std::vector<int> layDangers(Voyage& voyage) {
    auto before = voyage.board.LandList;
    for (auto& land : voyage.board.LandList) land.EventType = eventOfLand(land.LandType);
    auto lay = [&](int event, int count) {
        bool needsBattleLand = event == Kind::Level4 || event == Kind::FightElite;
        auto fits = [&](const MonopolyLand& land) {
            return needsBattleLand ? land.EventType == Kind::Fight : land.EventType == Kind::Res;
        };
        for (int cell : drawCells(voyage, count, fits)) voyage.land(cell).EventType = event;
    };
    lay(Kind::FightElite, 1);
    lay(random(Kind::Random5, Kind::Random7), 1);
    lay(qnMonopolyTable[voyage.id()].danger, std::min(FirstDangers + voyage.laps, MostDangers));

    std::vector<int> changed;
    for (auto& land : before)
        if (land.EventType != voyage.land(land.Index).EventType) changed.push_back(land.Index);
    return changed;
}

// Reaching the start takes two answers. The step is only counted with the second, so that the client asks for both.
static Message beginLap(Player& player, Voyage& voyage) {
    ++voyage.laps;
    voyage.landsGrow = true;
    GS_Monopoly_EventTrigger_Ack ack;
    ack.ChangeList = layDangers(voyage);
    return landing(player, Kind::Go, ack);
}

static Message growLands(Player& player, Voyage& voyage) {
    voyage.landsGrow = false;
    --voyage.walker().Step;
    voyage.settle();
    GS_Monopoly_UpgradeLand_Ack ack;
    ack.ChangeList = drawCells(voyage, LandsGrowing, [](const MonopolyLand& land) {
        return isResourceLand(land.LandType) && land.LandStar < HighestLandLevel;
    });
    for (int cell : ack.ChangeList) ++voyage.land(cell).LandStar;
    return landing(player, Kind::Go, ack);
}

static Message meetGuardian(Player& player, Voyage& voyage) {
    int across = (voyage.walker().Index - 1 + MONOPOLY_MAX_CELL / 2) % MONOPOLY_MAX_CELL + 1;
    voyage.land(across).EventType = Kind::FightBoss;
    return whiskToFight(player, voyage, across, Kind::FightBoss);
}

Message goOn(Player& player, Voyage& voyage) {
    if (voyage.waiting) return offerLanding(player, voyage);
    if (voyage.landsGrow) return growLands(player, voyage);
    for (MonopolyRoleState& walker = voyage.walker(); walker.Step > 0;) {
        walker.Index = cellAfter(walker.Index);
        if (walker.Index == StartCell) return beginLap(player, voyage);
        int event = voyage.here().EventType;
        if (--walker.Step == 0) return happen(player, voyage, event);
        if (event != Kind::Level5) continue;
        voyage.party.changeHealth(-FogDamage);  // fog hurts those who only pass, too
        return landing<GS_Monopoly_ChangeHero_Ack>(player, event);
    }
    if (voyage.meetsGuardian()) return meetGuardian(player, voyage);
    return landing<GS_Monopoly_EventTrigger_Ack>(player, voyage.here().EventType);
}
