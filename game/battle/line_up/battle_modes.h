// What the screens before and after a battle leave to the game mode. A mode defines it next to its own code, and names
// only what it needs:
//
//     BATTLE_MODE(tower, {COMBAT_TYPE_PATA}, {
//         .fight = [](const Fight&) { send(GS_Pata_FightStart_Req{}); },
//         .next = [] { send(GS_Pata_Forward_Req{.goOn = true}); },
//         .closed = [] { send(GS_Pata_Forward_Req{.goOn = false}); },
//     })
//
// The answer to a preview request puts the enemy into g_GameData::EnemyTeam and calls showEmbattleNormal. The answer to
// a fight request calls enterBattle.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/line_up.h"

EVENT(Event_BalanceOver_Win)   // the player has left the win window,
EVENT(Event_BalanceOver_Lose)  // or returned from the lose window
EVENT(Event_Update_EnemyTeam)  // an answer to `renewEnemy`

struct Fight {
    int combatType = 0;
    std::int64_t param1 = -1, param2 = 0;  // defined by the mode: a level, or an opponent and their rank
};

struct WinProgress {
    std::string text;
    bool reached = false;  // shown in green
};

struct BattleMode {
    // The line-up window
    void (*fight)(const Fight&) = nullptr;  // asks the server for the battle
    int (*baseScene)(const Fight&) =
        nullptr;                           // the backdrop, unless qnRandomSceneTable lists some for this kind of battle
    int (*scene)(const Fight&) = nullptr;  // the backdrop, whatever that table says
    int (*onlyBoss)(const Fight&) = nullptr;     // the template id of the only enemy shown
    void (*renewEnemy)(const Fight&) = nullptr;  // requests the enemy again, as it follows the player's line-up

    // The win window. By the time `next` or `closed` runs, it has closed and the battle is finished.
    void (*won)() = nullptr;              // as it opens
    bool (*showsOwnWin)() = nullptr;      // true: the mode has opened its own window instead
    WinProgress (*progress)() = nullptr;  // a line under the title
    bool (*hasNext)() = nullptr;          // not set: whenever `next` is
    void (*next)() = nullptr;             // "Next"
    bool (*nextSkipsEvent)() = nullptr;   // true: this "Next" leads into a fight without Event_BalanceOver_Win
    void (*closed)() = nullptr;           // when left in any other way

    // The lose window, which has also closed by then
    void (*retry)() = nullptr;     // not set: there is no such button
    void (*returned)() = nullptr;  // after Event_BalanceOver_Lose
};

const BattleMode& battleMode(int combatType);  // an empty mode if none is defined
bool addBattleMode(std::initializer_list<int> combatTypes, const BattleMode& mode);
#define BATTLE_MODE(name, ...) [[maybe_unused]] static const bool battleMode_##name = addBattleMode(__VA_ARGS__);

void showEmbattleNormal(int combatType, std::int64_t param1 = 0, std::int64_t param2 = 0);
void showEmbattleReplay();  // for the same fight again
const Fight& lastFight();   // what the line-up window was opened for
