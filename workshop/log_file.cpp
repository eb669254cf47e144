/*
 * Appends timestamped lines to a log in the user folder, fed by the engine's log, messages,
 * finished battles and crashes. All of these pass through one function and one open file.
 */
#include "workshop/log_file.h"

#include <iostream>

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "game/battle/rules/battle.h"
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/message_log.h"
#include "workshop/crash.h"

static std::FILE* file = nullptr;

static void add(std::string_view line) {
    const auto now = std::time_t(os_timenow());
    char time[32] = "";
    std::strftime(time, sizeof time, "%F %T", std::gmtime(&now));  // like the local server's calendar
    // The length is passed along because a string_view need not end in a zero byte.
    std::fprintf(file, "%s %.*s\n", time, int(line.size()), line.data());
    // Flushed line by line, so that a crash loses nothing already added.
    std::fflush(file);
}

void keepLog() {
    const std::string path = userPath("log.txt");
    std::error_code isFirst;
    std::filesystem::rename(path, userPath("log.before.txt"), isFirst);
    file = std::fopen(path.c_str(), "a");
    if (!file) return;
    // Hooked up only once the file is open, as add() writes to it unchecked.
    g_onLog = g_onMessage = add;
    static Listeners battles;
    battles.on(Event_Combat_Finish,
               [] { add("fought: " + toJson(g_CombatSystem->battle().recording(), Defaults::Skip)); });
    onCrash([](std::string_view line) {
        std::cout << line << std::endl;
        add(line);
    });
}
