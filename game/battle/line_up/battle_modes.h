// What the screens before and after a battle leave to its game mode. A mode states it beside its own code, and names only
// what it needs:
//
//     BATTLE_MODE(tower, {COMBAT_TYPE_PATA}, {
//         .fight = [](const Fight&) { send(GS_Pata_FightStart_Req{}); },
//         .next = [] { send(GS_Pata_Forward_Req{.goOn = true}); },
//         .closed = [] { send(GS_Pata_Forward_Req{.goOn = false}); },
//     })
//
// The answer to its preview puts the enemy into g_GameData::EnemyTeam and calls showEmbattleNormal. The answer to its fight
// request calls enterBattle.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/line_up.h"

EVENT(Event_BalanceOver_Win)   // the player has left the win window,
EVENT(Event_BalanceOver_Lose)  // or returned from the lose window
EVENT(Event_Update_EnemyTeam)  // an answer to `renewEnemy`

struct Fight {
    int combatType = 0;
    std::int64_t param1 = -1, param2 = 0;  // the mode's own: a level, an opponent and his rank
};

struct WinProgress {
    std::string text;
    bool reached = false;  // it is shown in green
};

struct BattleMode {
    // The line-up window
    void (*fight)(const Fight&) = nullptr;  // asks the server for the battle
    int (*baseScene)(const Fight&) =
        nullptr;                           // the backdrop, unless qnRandomSceneTable lists some for this kind of battle
    int (*scene)(const Fight&) = nullptr;  // the backdrop, whatever that table says
    int (*onlyBoss)(const Fight&) = nullptr;     // the template of the one enemy who is shown
    void (*renewEnemy)(const Fight&) = nullptr;  // asks for him again, as he follows the player's line-up

    // The win window. It has closed, and the battle is finished, when `next` or `closed` runs.
    void (*won)() = nullptr;              // as it opens
    bool (*showsOwnWin)() = nullptr;      // true: it has opened a window of its own, which takes this one's place
    WinProgress (*progress)() = nullptr;  // a line under the title
    bool (*hasNext)() = nullptr;          // not stated: whenever `next` is
    void (*next)() = nullptr;             // "Next"
    bool (*nextSkipsEvent)() = nullptr;   // true: this "Next" leads into a fight without Event_BalanceOver_Win
    void (*closed)() = nullptr;           // left in any other way

    // The lose window, which has closed by then, too
    void (*retry)() = nullptr;     // not stated: there is no such button
    void (*returned)() = nullptr;  // after Event_BalanceOver_Lose
};

const BattleMode& battleMode(int combatType);  // an empty one for a kind that nobody has stated
bool addBattleMode(std::initializer_list<int> combatTypes, const BattleMode& mode);
#define BATTLE_MODE(name, ...) [[maybe_unused]] static const bool battleMode_##name = addBattleMode(__VA_ARGS__);

void showEmbattleNormal(int combatType, std::int64_t param1 = 0, std::int64_t param2 = 0);
void showEmbattleReplay();  // for the same fight once more
const Fight& lastFight();   // what the line-up window was opened for
