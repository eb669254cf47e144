/*
 * Runs the content checks and turns what they log into an exit code: a hook on the log counts the
 * lines that start with "warning:", and a single one makes the answer 1.
 */
#include <iostream>

#include "app/commands.h"
#include "engine/base/log.h"
#include "engine/scene/layout/check.h"
#include "game/tables/check.h"
#include "game/text/check_texts.h"

int check() {
    int faults = 0;
    v_PutoutLog = false;
    g_onLog = [&faults](std::string_view line) { faults += line.starts_with("warning:"); };
    checkTexts();
    for (auto& problem : checkLayouts()) warning("%s", problem);
    checkTables();
    std::cout << (faults ? std::to_string(faults) + " faults" : "All content is sound") << "\n";
    return faults ? 1 : 0;
}
