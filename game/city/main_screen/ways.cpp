/*
 * Binds each button of a list to what it opens. Badge and new tag are set only if the entry has a
 * condition for them, lock and name only if it has a function.
 */
#include "game/city/main_screen/ways.h"

#include "game/common/tables/function_tables.h"

void showWays(Panel panel, std::span<const Way> ways) {
    for (auto& way : ways) {
        panel.onTap(way.id, way.open);
        Panel entry = panel.panel(way.id);
        if (way.waits) entry.badge("icon", way.waits);
        if (way.isNew) entry.newTag("icon", way.isNew);
        if (!way.function) continue;
        panel.lock(way.id, way.function);
        panel.panel(way.id).text("name", getFuncNameAndDesc(way.function).first);
    }
}
